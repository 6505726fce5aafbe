#pragma once

#include "client/DOduradira/Services/FingerInput.h"
#include "engine/canvas/Canvas.h"

/// Lets fingers move a panel within its parent, pinch it larger, and flick it away. Neither it nor what lies on it may
/// take the touches.
class JUI_ZoomPan : public Component {
public:
    /// How far its middle may go.
    struct Limits {
        float left = 0, right = 0, top = 0, bottom = 0;
        FIELDS(Limits, left, right, top, bottom);
    };

    // What its template may have wrong. The log tells of the first, and the second is mended.
    /// It can be zoomed, but its own scale lies beyond the limits.
    bool IsMinMaxScaleNotValid() const;
    /// Its places are counted from the parent's middle, and its layout isn't.
    bool IsAnchorMinMaxNotValid() const;

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    /// In the parent's space.
    struct Finger {
        Vector2 place, delta;
        TouchPhase phase = TouchPhase::Began;
    };

    std::vector<Finger> ReadFingers() const;
    void Pan(const std::vector<Finger>& fingers);
    void Drag(const Finger& finger);
    void Glide();
    void Zoom(const Finger& one, const Finger& other);
    void ZoomTo(Vector3 scale, float ratio, Vector2 center);
    float ZoomNormalizedFromMinToMax() const;
    Limits PresentLimits() const;

    bool allowPan = true, allowSwipe = true;
    float swipeDamping = 2;  // 1 / the seconds until a flick has ended
    bool panLimit = true, panLimitRectFromParent = true;
    Limits addPanLimit, addPanLimitByMaxZoom;  // beyond the parent's edges
    bool isLerpAddPanByMaxZoom = false;
    Limits fixedPanLimit{-100, 100, 100, -100}, fixedPanLimitByMaxZoom{-100, 100, 100, -100};
    bool isLerpPanByMaxZoom = false;
    bool resetPanOnEnable = true, allowZoom = true, resetZoomOnEnable = true;
    Vector3 minLocalScale = Vector3::kOne, maxLocalScale = Vector3::kOne * 2;

    Vector3 _originalScale;
    Vector2 _originalPos, _calculatingPos;
    bool _isX_maxlimit = false;  // the axis that comes to its limit first measures the zoom
    bool _isSwiping = false;
    Vector2 _swipeDirection;
    float _swipeSpeed = 0, _swipeCurrentSpeed = 0;  // units a second
    size_t _prevInputCount = 0;
    bool _prevMultiTouchEnabledValue = false;  // the game knows only one finger, except here
    double _prevDragTime = 0;
    int32_t _framesSinceZoom = 0;
    float _prevZoom_TwoInputsDistance = 0;

    FIELDS(JUI_ZoomPan, allowPan, allowSwipe, swipeDamping, panLimit, panLimitRectFromParent, addPanLimit,
           addPanLimitByMaxZoom, isLerpAddPanByMaxZoom, fixedPanLimit, fixedPanLimitByMaxZoom, isLerpPanByMaxZoom,
           resetPanOnEnable, allowZoom, resetZoomOnEnable, minLocalScale, maxLocalScale);
};
