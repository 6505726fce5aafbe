/*
 * Formats a translated text and turns a FormatError into a log entry, so that a faulty translation
 * doesn't stop the caller.
 */
#include "client/DOduradira/Util/FormatTranslation.h"

#include "engine/base/Log.h"

std::string FormatTranslation(std::string_view stringId, std::string text, std::span<const FormatArgument> arguments) {
    try {
        return Format(text, arguments);
    } catch (const FormatError& error) {
        Log::Error(Format("[JTableManager] {0}: {1}", {stringId, error.what()}));
        return text;
    }
}
