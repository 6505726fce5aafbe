#pragma once

#include "engine/canvas/Widget.h"
#include "engine/draw/Picture.h"
#include "engine/layout/LayoutRole.h"

class RawImage;

/// Whenever it begins to run, its object fades in over what lies behind it, as a blurred picture of just that.
class JBlur : public Widget, public HasLayoutRole {
public:
    Ref<RawImage> blurRawImage;

    void OnEnable() override;
    void OnDisable() override;
    /// Takes the picture the first time: by then all that lies behind has been drawn, and nothing that lies over it.
    void Draw(const Pen&) override;
    bool IsDrawnFirst() const override { return true; }
    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }

private:
    Routine CR_FadeIn();

    Picture _picture;

    FIELDS(JBlur, blurRawImage);
};
