#include "engine/view/Camera.h"

#include <algorithm>

#include "engine/draw/Draw.h"
#include "engine/math/VectorMath.h"
#include "engine/values/Numbers.h"
#include "engine/view/Visual.h"

COMPONENT(Camera);

namespace {

[[clang::no_destroy]] constinit std::vector<Camera*> cameras;
constexpr float kLeastResolution = 0.05f;
float shownResolution = 1;  // while cameras draw into the picture that they share

}  // namespace

void Camera::OnEnable() { cameras.push_back(this); }

void Camera::OnDisable() {
    std::erase(cameras, this);
    Draw::Free(std::exchange(_drawn, {}));
}

std::span<Camera* const> Camera::Running() {
    if (std::ranges::is_sorted(cameras, {}, &Camera::order)) return cameras;
    // By insertion: equal ones keep their order, and nothing is allocated.
    for (auto next = cameras.begin(); next != cameras.end(); ++next) {
        std::rotate(std::ranges::upper_bound(cameras.begin(), next, (*next)->order, {}, &Camera::order), next,
                    next + 1);
    }
    return cameras;
}

Ref<Camera> Camera::Showing(int32_t layer) {
    for (Camera* camera : Running()) {
        if (camera->Shows(layer) && !camera->DrawsIntoPicture()) return camera;
    }
    return nullptr;
}

Ref<Camera> Camera::Main() {
    for (Camera* camera : Running()) {
        if (camera->Object().tag == "MainCamera") return camera;
    }
    return nullptr;
}

Vector2 Camera::TargetSize() const { return DrawsIntoPicture() ? pictureSize : Draw::ScreenSize() * shownResolution; }

Rect Camera::ScreenArea() const {
    const Vector2 size = TargetSize();
    return {viewport.x * size.x, viewport.y * size.y, std::max(1.f, viewport.width * size.x),
            std::max(1.f, viewport.height * size.y)};
}

Sight Camera::Sees() const {
    Rect area = ScreenArea();
    area.y = TargetSize().y - area.y - area.height;
    const bool isPerspective = !(orthographicSize > 0);
    const float halfAngle = ToRadians(std::clamp(fieldOfView, 0.01f, 179.f)) / 2;
    const Quaternion turn = Object().Rotation();
    return {.area = area,
            .eye = Object().Position(),
            .right = turn * Vector3::kRight,
            .up = turn * Vector3::kUp,
            .ahead = turn * Vector3::kForward,
            .zoom = area.height / 2 / (isPerspective ? std::tan(halfAngle) : orthographicSize),
            .isPerspective = isPerspective};
}

Vector3 Camera::ToViewport(Vector3 world) const {
    const Sight sight = Sees();
    const Vector2 inArea = sight.ToPixel(world) - sight.area.Corner();
    return {inArea.x / sight.area.width, 1 - inArea.y / sight.area.height, sight.DistanceOf(world)};
}

Vector3 Camera::FromViewport(Vector3 point) const {
    const Sight sight = Sees();
    return sight.FromPixel(sight.area.Corner() + sight.area.Size() * Vector2{point.x, 1 - point.y}, point.z);
}

Vector3 Camera::ToScreen(Vector3 world) const {
    const Sight sight = Sees();
    const Vector2 pixel = sight.ToPixel(world);
    return {pixel.x, TargetSize().y - pixel.y, sight.DistanceOf(world)};
}

Vector3 Camera::FromScreen(Vector3 point) const {
    return Sees().FromPixel({point.x, TargetSize().y - point.y}, point.z);
}

Ray Camera::ToRay(Vector2 viewportPoint) const {
    const Rect area = ScreenArea();
    return ScreenToRay(area.Corner() + area.Size() * viewportPoint);
}

Ray Camera::ScreenToRay(Vector2 screenPoint) const {
    const Vector3 start = FromScreen({screenPoint.x, screenPoint.y, nearest});
    return {start, Normalized(FromScreen({screenPoint.x, screenPoint.y, furthest}) - start)};
}

void Camera::Show() {
    Draw::Free(std::exchange(_drawn, {}));
    if (!DrawsIntoPicture()) return DrawArea();
    _drawn = Draw::Paint(RoundToInt(pictureSize.x), RoundToInt(pictureSize.y), [this] { DrawArea(); });
}

size_t Camera::ShowNext(std::span<Camera* const> next) {
    Camera& first = *next.front();
    if (first.DrawsIntoPicture()) return 1;
    if (first.resolution >= 1) return first.Show(), 1;

    size_t count = 0;
    const auto draw = [&] {
        for (; count < next.size(); ++count) {
            const Camera& camera = *next[count];
            if (camera.DrawsIntoPicture() || camera.resolution != first.resolution) break;
            camera.DrawArea();
        }
    };
    const Vector2 screen = Draw::ScreenSize();
    shownResolution = std::max(first.resolution, kLeastResolution);
    Draw::Free(std::exchange(first._drawn, {}));
    first._drawn = Draw::Paint(RoundToInt(screen.x * shownResolution), RoundToInt(screen.y * shownResolution), draw);
    shownResolution = 1;
    Draw::Copy(first._drawn, {0, 0, screen.x, screen.y});
    return count;
}

void Camera::DrawArea() const {
    const Rect area = Sees().area;
    Draw::Clip(area);
    if (background.a > 0) Draw::Fill(area, Rgba::Of(background));
    Visual::DrawAllFor(*this);
    Draw::Unclip();
}
