/*
 * Looks up the whole style for a purpose in one fixed table; an entry with no fourth value keeps
 * the default edge of 0.
 */
#include "engine/draw/TextStyle.h"

TextStyle TextStyle::Of(TextLook look) {
    using namespace Palette;
    constexpr Rgba kWhite;
    switch (look) {
        case TextLook::Title: return {Face::Display, 32, kCream, 3};
        case TextLook::Button: return {Face::Display, 22, kWhite, 2.4f};
        case TextLook::Number: return {Face::Display, 20, kCream, 2};
        case TextLook::Value: return {Face::Display, 22, kText};
        case TextLook::Sentence: return {Face::Text, 20, kText};
        case TextLook::Caption: return {Face::Text, 19, kQuiet};
        case TextLook::Label: return {Face::Text, 19, kWhite, 2.2f};
        case TextLook::Damage: return {Face::Display, 25, kWhite, 3};
        case TextLook::Critical: return {Face::Display, 38, kHoney, 3};
        case TextLook::Dot: return {Face::Display, 14, kWhite};
    }
    // Reached only by a value outside the named looks, which gets the defaults of TextStyle.
    return {};
}
