/*
 * Runs chat input through its checks and conversions, and aborts when normalizing twice differs
 * from once or when removing tags leaves invalid UTF-8.
 */
#include <cstdlib>

#include "client/net/push/ChatGuard.h"
#include "client/ui/social/RichTextConvert.h"
#include "engine/values/Unicode.h"
#include "fuzz/Fuzz.h"

/// What players type at each other.
FUZZ(TypedText) {
    ChatGuard::ContainsUrl(input);
    const std::string normalized = ChatGuard::Normalize(input);
    if (ChatGuard::Normalize(normalized) != normalized) std::abort();
    RichTextConvert::IsCleanMessage(input);
    if (!IsValidUtf8(RichTextConvert::RemoveRichTextTags(input, false))) std::abort();
}
