#include "client/DOduradira/Services/FingerInput.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "engine/draw/Draw.h"
#include "engine/view/Camera.h"

void FingerInput::Update(TouchPhase phase, Vector2 point) {
    const Vector2 matrixPoint = point / jTouchInput->GuiScale();
    const RayHit hit = CastRay(point);
    if (phase == TouchPhase::Began) {
        beganPoint = currentPoint = point;
        beganMatrixPoint = currentMatrixPoint = matrixPoint;
        beganRayhitPosition = currentRayhitPosition = hit.point;
        beganRayhitCollider = currentRayhitCollider = hit.collider;
        currentRealtimeSinceStartup = Time::Real();
    }

    prevPoint = std::exchange(currentPoint, point);
    prevMatrixPoint = std::exchange(currentMatrixPoint, matrixPoint);
    prevRayhitPosition = std::exchange(currentRayhitPosition, hit.point);
    prevRayhitCollider = std::exchange(currentRayhitCollider, hit.collider);
    prevRealtimeSinceStartup = std::exchange(currentRealtimeSinceStartup, Time::Real());

    deltaPoint = currentPoint - prevPoint;
    deltaMatrixPoint = currentMatrixPoint - prevMatrixPoint;
    deltaRayhitPosition = currentRayhitPosition - prevRayhitPosition;
    deltaTime = float(currentRealtimeSinceStartup - prevRealtimeSinceStartup);

    isDragging = (currentMatrixPoint - beganMatrixPoint).Length() > jTouchInput->dragThreshold;
    const bool isSlow = deltaMatrixPoint.Length() < jTouchInput->stationaryThresholdPerSec * deltaTime;
    touchPhase = phase == TouchPhase::Moved && isSlow ? TouchPhase::Stationary : phase;
}

RayHit FingerInput::CastRay(Vector2 point) {
    const Ref<Camera> camera = jTouchInput->raycastCamera;
    if (!camera) return {};
    if (camera->DrawsIntoPicture()) {
        const Vector2 screen = Draw::ScreenSize();
        point = point * Vector2{camera->pictureSize.x / screen.x, camera->pictureSize.y / screen.y};
    }
    const std::optional<RayHit> hit = BoxCollider::Cast(camera->ScreenToRay(point), jTouchInput->RayHitLayer());
    isRayhit = hit.has_value();
    return hit.value_or(RayHit());
}
