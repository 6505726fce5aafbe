/*
 * Feeds the input to the HTML decoder and to the reader of translation answers, and aborts when an
 * answered text still holds tags.
 */
#include <cstdlib>
#include <stdexcept>

#include "client/DOduradira/Util/TextUtil.h"
#include "client/ui/chat/GTranslateV2.h"
#include "engine/formats/Html.h"
#include "fuzz/Fuzz.h"

FUZZ(Translations) {
    DecodeHtml(input);
    try {
        for (const std::string& text : GTranslateV2::ReadAnswer(input)) {
            if (TextUtil::WithoutTags(text) != text) std::abort();
        }
    } catch (const std::runtime_error&) {
    }
}
