#pragma once

#include "engine/canvas/Widget.h"

namespace detail::layout {

/// Something that is drawn, and is no object: a frame, a chip, a caption.
struct Ornament {
    enum class Kind : uint8_t { Surface, Icon, Text, Stage };

    Kind kind;
    std::string content;  // a name, or the text
    Rect place;
    TextLook look = TextLook::Caption;
    Align align = Align::Left;
    float alpha = 1;

    void Draw(const Pen& pen) const;
};

}  // namespace detail::layout

/// The ornaments of one object. They scroll with its children.
class LayoutTrimming : public Widget {
public:
    std::vector<detail::layout::Ornament> ornaments;
    bool isDrawnFirst = false;

    /// What the layout has last given to the object's button: while they are there, no code has said otherwise.
    std::string look = "button_cream", icon;

    static LayoutTrimming& Of(GameObject& object);

    void Draw(const Pen& pen) override;
    bool IsDrawnFirst() const override { return isDrawnFirst; }

    FIELDS(LayoutTrimming, look, icon);
};
