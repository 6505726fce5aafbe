#pragma once

#include "client/game/motion/JTransNormalTime.h"
#include "engine/math/Color.h"

class CanvasGroup;
class Image;
class Widget;

// The three that follow a run take the component of their own object where they are given none.

/// Shows its start whenever it is enabled or stopped.
class JUI_ColorAnimation : public JTransNormalTime {
public:
    Color start, end;
    Curve curve = Curve::EaseInOut(0, 0, 1, 1);
    Ref<Widget> graphic;

    void Stop() override;
    void OnEnable() override;

protected:
    void DoUpdate_Main(float t) override;

    FIELDS(JUI_ColorAnimation, start, end, curve, graphic);
};

class JUI_FillAmountAnimation : public JTransNormalTime {
public:
    Ref<Image> image;
    Curve fillAmountCurve;
    float multiply = 1;

protected:
    void DoUpdate_Main(float t) override;

    FIELDS(JUI_FillAmountAnimation, image, fillAmountCurve, multiply);
};

/// How far a target is from an object, as a share of the way from one distance to another.
struct DistanceRange {
    Ref<GameObject> target;
    float startDistance = 0, endDistance = 0;

    /// It then never blends, but leaps at the start.
    bool IsStartLargerThanEnd() const { return startDistance > endDistance; }
    float ShareFor(const GameObject& object) const;

    FIELDS(DistanceRange, target, startDistance, endDistance);
};

class JUI_CanvasGroupAlphaByDistance : public JPlayUpdateMono {
public:
    struct CanvasGroupInfo : DistanceRange {
        Ref<CanvasGroup> ui;
        float startAlpha = 0, endAlpha = 0;

        FIELDS(CanvasGroupInfo, ui, startAlpha, endAlpha);
    };

    std::vector<CanvasGroupInfo> canvasGroupInfo_List;

    void DoUpdate() override;

    FIELDS(JUI_CanvasGroupAlphaByDistance, canvasGroupInfo_List);
};

class JUI_GraphicColorByDistance : public JPlayUpdateMono {
public:
    struct GraphicInfo : DistanceRange {
        Ref<Widget> ui;
        Color startColor, endColor;

        FIELDS(GraphicInfo, ui, startColor, endColor);
    };

    std::vector<GraphicInfo> graphicInfo_List;

    void DoUpdate() override;

    FIELDS(JUI_GraphicColorByDistance, graphicInfo_List);
};
