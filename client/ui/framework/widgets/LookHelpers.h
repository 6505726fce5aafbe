#pragma once

#include "engine/canvas/GreyGroup.h"
#include "engine/widgets/Image.h"

/// Greys out all at its object and below, while it is enabled.
class CompGUIGrayScale : public GreyGroup {
    FIELDS(CompGUIGrayScale);
};

/// Is not seen, but touched.
class JEmptyGraphic : public TouchArea {
    FIELDS(JEmptyGraphic);
};

/// A gauge of any shape, mostly a ring, of which an image's fill is the needle.
class JGuiCircleSlider : public Component {
public:
    Ref<Image> circleFillImage;
    Vector2 range{0, 1};  // the fill at 0, and at 1

    float NormalizedValue() const { return normalizedValue; }
    /// Kept between 0 and 1.
    void SetNormalizedValue(float value);
    void Refresh();

    void OnAwake() override { SetNormalizedValue(normalizedValue); }

private:
    float normalizedValue = 0;

    FIELDS(JGuiCircleSlider, circleFillImage, range, normalizedValue);
};
