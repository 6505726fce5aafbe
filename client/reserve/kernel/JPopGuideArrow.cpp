/*
 * Keeps an arrow on a labelled target. Activate stores the labels and an end time; then
 * OnLateFrame closes the arrow when time is up, hides it while the screen is busy, has
 * Try_FindAgain choose _target and Update_GuideArrow draw it. Targets on a canvas and in the world
 * get their place and rank in different ways. _target is what was chosen, _shownTarget what was
 * last drawn, and a difference between them starts the fade.
 */
#include "client/reserve/kernel/JPopGuideArrow.h"

#include <algorithm>
#include <limits>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/net/JGameServer.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"
#include "engine/math/VectorMath.h"
#include "engine/view/Camera.h"

COMPONENT(JPopGuideArrow);

namespace {

using ArrowTarget = JGameObject_GuideArrowTarget;
using Edge = JPopGuideArrow::OutOfScreenArrowType;

// Shares of the screen beyond which a target counts as being at that side
constexpr float kLeftBorder = 0.2f, kRightBorder = 0.9f, kBottomBorder = 0.2f, kTopBorder = 0.7f;
constexpr float kEdgeDistance = 56;  // units, of an arrow that points out of the screen

bool IsOnCanvas(const ArrowTarget& target) { return bool(Canvas::TopOf(target.Object())); }

Ref<Camera> MainCamera() { return JCamera::IsNull() ? nullptr : JCamera::Instance()->CachedMainCamera(); }

/// One in the world is aimed at where it stands.
Vector3 AimOf(const ArrowTarget& target) {
    const bool hasCenter = target.useGuideArrowTargetCenter && target.guideArrowTargetCenter && IsOnCanvas(target);
    return (hasCenter ? *target.guideArrowTargetCenter : target.Object()).Position();
}

/// One in the world only while the player may touch the world, and a camera tells where it is seen.
bool IsUsable(const Ref<ArrowTarget>& target) {
    if (!target || !target->IsRunning()) return false;
    // The camera test here lets ScreenPlaceOf and Try_FindAgain use MainCamera() without a null
    // check.
    return IsOnCanvas(*target) || (JTouchInput::Instance()->AllowRayInput() && MainCamera());
}

/// Units from the left bottom.
Vector2 ScreenPlaceOf(const ArrowTarget& target) {
    if (IsOnCanvas(target)) return AimOf(target).XY();
    const Vector3 pixel = MainCamera()->ToScreen(AimOf(target));
    return Screen::ToUnits({pixel.x, pixel.y});
}

Edge EdgeBefore(Vector2 viewportPoint) {
    // Left and right come before bottom and top: (-0.1, 1.2) gives Left.
    if (viewportPoint.x < 0) return Edge::Left;
    if (viewportPoint.x > 1) return Edge::Right;
    if (viewportPoint.y < 0) return Edge::Bottom;
    return viewportPoint.y > 1 ? Edge::Top : Edge::InScreen;
}

bool IsScreenBusy(const JPop& pop) {
    return pop.IsFadeIn() || pop.IsPopWaitingShow() || (!JGameServer::IsNull() && JGameServer::Instance()->IsWait());
}

}  // namespace

void JPopGuideArrow::Activate(std::vector<std::string> labels, float lifeTime) {
    if (labels.empty() || (_isActive && labels == _labels)) return;
    _labels = std::move(labels);
    _endTime = lifeTime != 0 ? Time::Real() + lifeTime : std::numeric_limits<double>::infinity();
    _nextFindTime = 0;
    // Forgetting the shown target too makes the fade start anew, even at the same target.
    _target = _shownTarget = nullptr;
    _isActive = true;
    HideArrows();
    Object().SetActive(true);
}

void JPopGuideArrow::Close() {
    _isActive = false;
    _target = _shownTarget = nullptr;
    canvasGroup->alpha = 0;
    HideArrows();
    Object().SetActive(false);
}

bool JPopGuideArrow::IsShow() const { return _shownTarget && canvasGroup->alpha > 0; }

void JPopGuideArrow::OnLateFrame() {
    if (!_isActive) return;
    const Ref<JPop> pop = JPop::Instance();
    if (!pop || !pop->IsRunning() || Time::Real() > _endTime) return Close();
    // While hidden, neither search nor drawing runs, but the lifetime goes on.
    canvasGroup->alpha = IsScreenBusy(*pop) ? 0 : 1;
    if (canvasGroup->alpha == 0) return;
    // A target that becomes unusable is replaced at once. When none is found, _target is null, so
    // the next try waits for the interval instead of searching every frame.
    if (Time::Real() >= _nextFindTime || (_target && !IsUsable(_target))) Try_FindAgain();
    Update_GuideArrow();
}

bool JPopGuideArrow::Try_FindAgain() {
    _target = nullptr;
    _nextFindTime = Time::Real() + FindInterval;
    for (const std::string& label : _labels) {
        auto targets = JGameObject_Label::Find_List<ArrowTarget>(label);
        std::erase_if(targets, std::not_fn(IsUsable));
        if (targets.empty()) continue;
        // The first usable target decides the measure for all under this label.
        const bool isByHeight = IsOnCanvas(*targets.front());
        _target = std::ranges::min(targets, {}, [&](const auto& target) {
            // Negated, since the minimum is taken: heights 300 and 700 become -300 and -700, and
            // 700 wins.
            return isByHeight ? -ScreenPlaceOf(*target).y : Distance(AimOf(*target), MainCamera()->Object().Position());
        });
        return true;
    }
    return false;
}

ArrowBalloonType JPopGuideArrow::Get_ArrowBallonType(Vector2 viewportPoint) {
    using enum ArrowBalloonType;
    constexpr ArrowBalloonType kByColumnAndRow[3][3] = {
        {LEFT_BOTTOM, LEFT, LEFT_TOP}, {BOTTOM, BOTTOM, TOP}, {RIGHT_BOTTOM, RIGHT, RIGHT_TOP}};
    const auto [x, y] = viewportPoint;
    // Each sum counts the borders passed: (0.95, 0.1) gives column 2, row 0, RIGHT_BOTTOM; (0.5,
    // 0.5) gives column 1, row 1, BOTTOM.
    return kByColumnAndRow[(x >= kLeftBorder) + (x > kRightBorder)][(y >= kBottomBorder) + (y > kTopBorder)];
}

void JPopGuideArrow::Update_GuideArrow() {
    // exchange returns the target drawn last, so this holds just in the frame of a change.
    if (std::exchange(_shownTarget, _target) != _target) _fadeStartTime = Time::Real();
    if (!_target) return HideArrows();
    // 0.3 seconds after the change this is 0.5.
    pointer->alpha = float(std::min((Time::Real() - _fadeStartTime) / FadeInterval, 1.0));

    const Vector2 screen = Screen::Size();
    Vector2 place = ScreenPlaceOf(*_target);
    const Vector2 viewportPoint{place.x / screen.x, place.y / screen.y};
    if (const Edge edge = EdgeBefore(viewportPoint); edge == Edge::InScreen) {
        Refresh_OutOfScreenArrow(edge);
        Refresh_ArrowBalloon(_target->useArrorDirectionOverrride ? _target->arrowBalloonType
                                                                 : Get_ArrowBallonType(viewportPoint));
    } else {
        // InScreen here means that no edge arrow is wanted.
        Refresh_OutOfScreenArrow(_target->showOutOfScreen ? edge : Edge::InScreen);
        Refresh_ArrowBalloon(std::nullopt);
        // On a screen 1000 wide, x 1500 becomes 944 and x -300 becomes 56; a coordinate within the
        // bounds stays.
        place = {std::clamp(place.x, kEdgeDistance, screen.x - kEdgeDistance),
                 std::clamp(place.y, kEdgeDistance, screen.y - kEdgeDistance)};
    }
    pointer->Object().SetPosition({place.x, place.y, 0});
}

void JPopGuideArrow::Refresh_ArrowBalloon(std::optional<ArrowBalloonType> type) {
    for (size_t i = 0; i < arrowBalloon_Array.size(); ++i) {
        // An empty type equals no index, so every panel is hidden.
        Show(arrowBalloon_Array[i].panel_Go, type == ArrowBalloonType(i));
    }
    if (!type) return;
    Label& message = *arrowBalloon_Array.at(size_t(*type)).message_Text;
    message.text = _target->Message();
    Show(message.Object().Parent(), _target->showMessage);
}

void JPopGuideArrow::Refresh_OutOfScreenArrow(OutOfScreenArrowType type) {
    ShowOnly(outOfScreenArrow_Array, int32_t(type));
}

void JPopGuideArrow::HideArrows() {
    Refresh_ArrowBalloon(std::nullopt);
    Refresh_OutOfScreenArrow(Edge::InScreen);
}
