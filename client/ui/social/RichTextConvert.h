#pragma once

#include <string>
#include <string_view>

/// Keeps what a player typed from acting as markup.
struct RichTextConvert {
    /// No tag, no line break, also none that is spelled out, and no loose Korean letters.
    static bool IsCleanMessage(std::string_view message);
    /// Without tags and line breaks. A name also loses loose Korean letters and doubled spaces.
    static std::string RemoveRichTextTags(std::string_view message, bool isChat);
};
