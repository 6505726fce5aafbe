#pragma once

#include <string>
#include <vector>

#include "engine/draw/TextStyle.h"

namespace detail {

/// A text without its tags, in the UTF-16 that the rules of Unicode work on.
struct MarkedText {
    struct Mark {
        uint32_t byte;  // in the text as it was given
        Rgba color;
        float size;
        bool isBold;
    };

    std::u16string units;
    std::vector<Mark> marks;  // one for each unit

    /// Bytes that are no UTF-8 become U+FFFD, tabs become spaces, and other controls but the line feed are left out.
    static MarkedText Parse(std::string_view text, const TextStyle& style);
};

/// The nearest size that letters can have.
constexpr float PossibleSize(float size) { return size > 400 ? 400 : size > 1 ? size : 1; }

}  // namespace detail
