/*
 * Wraps text in markup tags, strips them again, and turns pairs of marking symbols into colour
 * tags. Each function builds a new string and leaves its input as it was.
 */
#include "client/DOduradira/Util/TextUtil.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"

std::string TextUtil::RichText(std::string_view text, bool bold, std::string_view color, int32_t size, bool italic) {
    std::string rich(text);
    // Each step wraps the one before, so colour ends up innermost and bold outermost.
    if (!color.empty()) rich = Format("<color={0}>{1}</color>", {color, rich});
    if (size != kNoSize) rich = Format("<size={0}>{1}</size>", {size, rich});
    if (italic) rich = Format("<i>{0}</i>", {rich});
    if (bold) rich = Format("<b>{0}</b>", {rich});
    return rich;
}

std::string TextUtil::WithoutTags(std::string_view text) {
    std::string plain;
    while (true) {
        // Without a "<" the search for ">" starts at npos and fails too, so one test covers both
        // and the rest is kept as it is.
        const size_t open = text.find('<'), close = text.find('>', open);
        if (close == text.npos) return plain.append(text);
        // From "a<>b" this keeps "a<>", while from "a<i>b" it keeps "a".
        plain += text.substr(0, close == open + 1 ? close + 1 : open);  // "<>" is no tag
        text.remove_prefix(close + 1);
    }
}

std::string TextUtil::Get_Marking_TextColorWithSymbol(std::string_view text, char symbol, std::string_view colorCode) {
    std::string marked;
    bool isWithin = false;
    // Each symbol switches the state: in "a*b*c" only "b" lies within.
    for (const std::string_view piece : Split(text, {&symbol, 1})) {
        marked += isWithin ? Format("<color=#{0}>{1}</color>", {colorCode, piece}) : piece;
        isWithin = !isWithin;
    }
    return marked;
}

std::string TextUtil::Get_Marking_TextColor(std::string_view text) {
    // White comes first, since the tags for red contain its symbol.
    return Get_Marking_TextColorWithSymbol(Get_Marking_TextColorWithSymbol(text, '#', "FFFFFF"), '*', "FF0000");
}
