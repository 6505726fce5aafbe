#pragma once

#include "engine/layout/Part.h"

// The last stage: looks, icons and captions. What a template or code has said is never changed.

namespace detail::layout {

/// Where a text stands. Its look for each is a row in Dress.cpp.
enum class TextUse {
    Ribbon,
    Heading,
    Sentence,
    LongText,
    FactValue,
    OfControl,
    Amount,
    OnChip,
    OnGauge,
    OnButton,
    OnPaperButton,
    Price,
    LineHeading,
    LineSentence,
    LineFact,
    TileCorner,
    TileName,
    OnMark,
};

void DressText(const Part& text, TextUse use);
/// A tab's text changes with each choice.
void DressTabText(const Part& text, bool isChosen);
/// A button's look follows its place, so that a window never has two main actions.
void DressButton(const Part& part, std::string_view look, std::string_view icon = {});
/// Gives an image without a picture this one; "" is none.
void DressPicture(const Part& part, std::string_view picture);
/// Gives an image without a picture this icon.
void DressIcon(const Part& part, std::string_view icon);
void DressList(const Part& list);

/// From the game's texts, else the name's words.
std::string CaptionOf(const std::string& name);
std::string EmptyListSentence();
/// A picture that has something to show.
bool HasPicture(const Part* part);
/// Its button shows a cost on a second line.
bool IsPrice(const Part& inButton, const Part& button);
bool HasPrice(const Part& button);
std::string_view LookInFooter(const Part& action, bool isMain);
std::string_view LookInLine(const Part& action, bool isMain);

}  // namespace detail::layout
