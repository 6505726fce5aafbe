#pragma once

#include "engine/Component.h"
#include "engine/draw/Picture.h"
#include "engine/layout/LayoutRole.h"

class RawImage;

/// Whenever it begins to run, its object fades in over a blurred picture of what was on the screen.
class JBlur : public Component, public HasLayoutRole {
public:
    Ref<RawImage> blurRawImage;

    void OnEnable() override;
    void OnDisable() override { Keep({}); }
    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }

private:
    Routine CR_Blur();
    /// In place of the one before, which it frees.
    void Keep(Picture picture);

    Picture _picture;

    FIELDS(JBlur, blurRawImage);
};
