#pragma once

#include "engine/input/Input.h"
#include "engine/view/BoxCollider.h"

class JTouchInput;

/// One finger on the world. Points are pixels from the left bottom, matrix points the same in the reference units of
/// JTouchInput, and times real seconds. A ray that hits nothing gives the origin and no collider.
struct FingerInput {
    int32_t fingerId = -1;

    Vector2 beganPoint, beganMatrixPoint;
    Vector3 beganRayhitPosition;
    Ref<BoxCollider> beganRayhitCollider;

    Vector2 currentPoint, currentMatrixPoint;
    Vector3 currentRayhitPosition;
    Ref<BoxCollider> currentRayhitCollider;
    double currentRealtimeSinceStartup = 0;

    Vector2 prevPoint, prevMatrixPoint;
    Vector3 prevRayhitPosition;
    Ref<BoxCollider> prevRayhitCollider;
    double prevRealtimeSinceStartup = 0;

    float deltaTime = 0;
    Vector2 deltaPoint, deltaMatrixPoint;
    Vector3 deltaRayhitPosition;

    TouchPhase touchPhase = TouchPhase::Began;  // a slow finger is Stationary
    bool isDragging = false;                    // while it is far from where it began
    bool isRayhit = false;
    Ref<JTouchInput> jTouchInput;

    bool IsLifted() const { return touchPhase == TouchPhase::Ended || touchPhase == TouchPhase::Canceled; }
    void Update(TouchPhase phase, Vector2 point);

private:
    RayHit CastRay(Vector2 point);
};
