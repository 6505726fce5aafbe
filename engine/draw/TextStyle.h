#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/draw/Rgba.h"

/// What a text is for, which decides face, size, colour and ink edge.
enum class TextLook { Title, Button, Number, Value, Sentence, Caption, Label, Damage, Critical, Dot };
NAMES(TextLook, Title, Button, Number, Value, Sentence, Caption, Label, Damage, Critical, Dot);

/// The first three stand halfway up their box.
enum class Align { Left, Center, Right, TopLeft, Top, TopRight };
NAMES(Align, Left, Center, Right, TopLeft, Top, TopRight);

/// What a text does when its box is too small.
enum class Fit {
    Button,    // smaller letters, then more lines, then it is cut with "…"
    Sentence,  // more lines, then smaller letters, then it is cut
    Lines,     // as many lines as it takes, whatever the box's height
    None,      // it stands over the edges; only a line feed begins a line
};
NAMES(Fit, Button, Sentence, Lines, None);

enum class Face : uint8_t {
    Display,  // titles, buttons, numbers, names
    Text,     // sentences, captions, small labels
};

/// It stands for so many zeros.
struct NumberUnit {
    size_t zeros;
    std::string name;
};

struct TextStyle {
    Face face = Face::Text;
    float size = 20;
    Rgba color = Palette::kText;  // where markup says no other
    float edge = 0;               // of ink around the letters
    Rgba edgeColor = Palette::kInk;
    bool hasMarkup = true;  // false for what players type

    static TextStyle Of(TextLook look);
    bool operator==(const TextStyle&) const = default;
};
