#pragma once

#include "engine/canvas/Widget.h"

/// `<color=#ff8800>`, `<color=red>`, `<size=24>` and `<b>` are markup, all else is text.
class Label : public Widget {
public:
    std::string text;  // an id of the game's texts is replaced by its text when the label awakes
    Color color;       // of the letters; white leaves them as the look says
    TextLook look = TextLook::Sentence;
    float letterSize = 0;  // 0: as the look says
    Align align = Align::Center;
    Fit fit = Fit::Button;
    float mostWidth = 0;      // that it asks of a Stack; 0: as much as its text needs
    bool hasMarkup = true;    // false for what players have typed
    bool hasOutline = false;  // of its own, in place of the edge that the look has
    float outlineWidth = 2;
    Color outlineColor = Color::Hex(0x3b2440);
    bool outlineFades = true;  // with the letters; else it keeps its own alpha

    TextStyle Style() const;
    /// At this width, or 0 for one line; exactly as drawn, also while hidden.
    Vector2 WantedSize(float width = 0) const override;
    bool IsSizedByContent() const override { return true; }

    void OnAwake() override;
    void OnLateFrame() override;
    void Draw(const Pen& pen) override;

    FIELDS(Label, text, color, look, letterSize, align, fit, mostWidth, hasMarkup, hasOutline, outlineWidth,
           outlineColor, outlineFades);

private:
    // What the layouts above have last heard of
    std::string _toldText;
    TextLook _toldLook = TextLook::Sentence;
    float _toldLetterSize = 0;
};
