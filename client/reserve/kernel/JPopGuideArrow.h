#pragma once

#include "client/ui/framework/scene/JGameObject_Label.h"

class CanvasGroup;
class Label;

/// Points the player at a JGameObject_GuideArrowTarget, or to the edge beyond which it lies. Its object is a canvas.
class JPopGuideArrow : public Component {
public:
    /// Says where on the screen the target is; the balloon stands towards the middle from there.
    using ArrowBalloonType = ::ArrowBalloonType;
    enum class OutOfScreenArrowType { Top, Bottom, Left, Right, InScreen };

    static constexpr double FindInterval = 0.3, FadeInterval = 0.6;  // real seconds

    /// The first label that has a usable target counts. The same labels again change nothing, not even the lifetime:
    /// real seconds, 0 for no limit.
    void Activate(std::vector<std::string> labels, float lifeTime = 0);
    void Close();
    bool IsActive() const { return _isActive; }
    /// It points at something, and nothing covers the screen.
    bool IsShow() const;

    /// Of several the highest on the screen, or in the world the nearest to the main camera.
    bool Try_FindAgain();
    Ref<JGameObject_GuideArrowTarget> Target() const { return _target; }
    /// From 0 to 1, beginning at the left bottom.
    static ArrowBalloonType Get_ArrowBallonType(Vector2 viewportPoint);

    void OnLateFrame() override;

private:
    struct ArrowBalloon {
        Ref<GameObject> panel_Go;
        Ref<Label> message_Text;  // its parent is the frame
        FIELDS(ArrowBalloon, panel_Go, message_Text);
    };

    void Update_GuideArrow();
    void Refresh_ArrowBalloon(std::optional<ArrowBalloonType> type);
    void Refresh_OutOfScreenArrow(OutOfScreenArrowType type);
    void HideArrows();

    Ref<CanvasGroup> canvasGroup;
    Ref<CanvasGroup> pointer;  // goes to the target, and fades in at a new one
    std::vector<ArrowBalloon> arrowBalloon_Array;
    std::vector<Ref<GameObject>> outOfScreenArrow_Array;

    std::vector<std::string> _labels;
    Ref<JGameObject_GuideArrowTarget> _target, _shownTarget;
    double _endTime = 0, _nextFindTime = 0, _fadeStartTime = 0;
    bool _isActive = false;

    FIELDS(JPopGuideArrow, canvasGroup, pointer, arrowBalloon_Array, outOfScreenArrow_Array);
};
