#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Touchables.h"

/// The side from which a partly filled picture is seen. Round goes clockwise from the top.
enum class FillFrom { Left, Right, Bottom, Top, Round };
NAMES(FillFrom, Left, Right, Bottom, Top, Round);

/// A picture of the content. A missing one is replaced by the icon that its name speaks of.
class Image : public Widget, public TouchSieve {
public:
    std::string picture;  // "icon/gold", "ui/card"; "" is none
    Color color;
    float fill = 1;  // the share of it that is seen
    FillFrom fillFrom = FillFrom::Left;
    bool keepsForm = true;  // else it is stretched over the rectangle, as surfaces with borders always are
    bool covers = false;    // it keeps its form and fills the rectangle, which cuts it

    float leastTouchedAlpha = 0;  // touches go through what is more transparent; 0: through nothing

    /// The size that the picture has by itself.
    Vector2 WantedSize(float width = 0) const override;
    void Draw(const Pen& pen) override;
    bool LetsThrough(Vector2 place) const override;

    FIELDS(Image, picture, color, fill, fillFrom, keepsForm, covers, leastTouchedAlpha);

private:
    bool IsStretched() const;
    Rect PlaceOfPicture(Rect whole) const;
};

/// What code has made or downloaded. Whoever has made the picture frees it.
class RawImage : public Widget {
public:
    Picture picture;
    Color color;
    bool keepsForm = false;

    /// In place of `picture`, and while that is none, one of the content; "" is none.
    void ShowNamed(std::string name) { picture = {}, _name = std::move(name); }
    const std::string& ShownName() const { return _name; }

    Vector2 WantedSize(float /*width*/ = 0) const override { return picture.Size(); }
    void Draw(const Pen& pen) override;

    FIELDS(RawImage, color, keepsForm);

private:
    std::string _name;
};
