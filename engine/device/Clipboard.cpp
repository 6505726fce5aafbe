/*
 * Passes each call to the ClipboardSource that Outside yields; Real keeps its text within the
 * program.
 */
#include "engine/device/Clipboard.h"

#include "engine/device/Outside.h"

ClipboardSource& ClipboardSource::Real() {
    static ClipboardSource source;
    return source;
}

std::string Clipboard::Text() { return Outside<ClipboardSource>().Text(); }
void Clipboard::SetText(std::string_view text) { Outside<ClipboardSource>().SetText(text); }
