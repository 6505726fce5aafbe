/*
 * Poses a rig's parts and draws them, and moves worn objects along with them. FindRig fetches the
 * rig that `figure` names, and PlacedParts carries the pose down from the root to each part.
 * OnDraw does this in pixels and draws a quad for each part that is seen. ShowPose does it in the
 * rig's units and turns the result into places in the world. Both use SeenPose, so what is worn
 * stays with the part it belongs to.
 */
#include "engine/motion/Figure.h"

#include <algorithm>

#include "engine/draw/Draw.h"
#include "engine/math/Scalars.h"
#include "engine/motion/ClipRun.h"
#include "engine/motion/MotionTexts.h"
#include "engine/motion/Rig.h"
#include "engine/motion/Tween.h"
#include "engine/values/Numbers.h"
#include "engine/view/Overlay.h"

using detail::Pose;
using detail::Rig;

COMPONENT(Figure);

namespace {

const detail::PartKey kRootKey = detail::PartKey::Of("root");

constexpr float kFlash = 0.7f, kFlashSeconds = 0.15f;
constexpr float kShadowOfFoot = 0.6f, kShadowMargin = 48;  // units
constexpr float kLeap = 160;                               // units that clips take a figure beyond its reach
constexpr float kBeforeWearer = 0.2f;                      // units

/// Where the points of a part go, and how much of it is seen. Without values, since most of a list stays unused.
struct Placing {
    float xx, xy, yx, yy;  // what a step to the right becomes, and one down
    float x, y;
    float alpha;

    // A negative `wide` mirrors everything below it, turns included.
    static Placing At(Vector2 origin, float wide, float tall) { return {wide, 0, 0, tall, origin.x, origin.y, 1}; }

    Vector2 Way(Vector2 way) const { return {xx * way.x + yx * way.y, xy * way.x + yy * way.y}; }
    Vector2 Point(Vector2 point) const { return Vector2{x, y} + Way(point); }

    // The pivot is the point that turning and scaling leave in place, so the origin is found
    // backwards from it. A pivot at (10, 0) turned by 90 degrees puts the origin at (10, -10), and
    // the pivot itself is still at (10, 0). Alpha multiplies downwards: half of a half is a
    // quarter.
    Placing OfChild(Vector2 pivot, const Pose& pose) const {
        const float turn = ToRadians(pose.turn);
        const Vector2 along = turn != 0 ? Vector2{std::cos(turn), std::sin(turn)} : Vector2{1, 0};
        const Vector2 right = Way(along) * pose.wide, down = Way({-along.y, along.x}) * pose.tall;
        const Vector2 origin = Point(pivot + Vector2{pose.x, pose.y}) - right * pivot.x - down * pivot.y;
        return {right.x, right.y, down.x, down.y, origin.x, origin.y, alpha * Clamp01(pose.alpha)};
    }
};

class PlacedParts {
public:
    PlacedParts(const Rig& rig, const detail::Posing& posing, const Placing& whole) {
        _placings[0] = whole.OfChild({}, posing.Of(kRootKey));
        // A part is placed within its parent, whose placing must be filled in by then. An order
        // that is not parents first would read values that were never set.
        for (const int32_t number : rig.parentsFirst) {
            const Rig::Part& part = rig.parts[number];
            const Pose pose = posing.Of(part.key, part.isHidden ? 0 : 1, part.delay);
            _placings[number - Rig::kRoot] = Of(part.parent).OfChild(part.pivot, pose);
        }
    }

    // Numbers count from kRoot, so the root has the first slot and the parts follow.
    const Placing& Of(int32_t part) const { return _placings[part - Rig::kRoot]; }

private:
    Placing _placings[Rig::kMostParts + 1];
};

// Widens the area on all sides: with a distance of 300, one from 0 to 1920 accepts points from
// -300 to 2220.
bool IsNear(Vector2 point, float distance, Rect area) {
    return Rect{area.x - distance, area.y - distance, area.width + 2 * distance, area.height + 2 * distance}.Contains(
        point);
}

}  // namespace

Figure::Figure() {
    clips = "figure";
    start = "idle";
}

void Figure::OnDisable() {
    Animator::OnDisable();
    // A flash that is broken off midway would otherwise leave the figure whitish when it is shown
    // again.
    flash = 0;
}

void Figure::Show(std::string_view otherFigure) {
    // The name comes first, since the search for clips and the pose both take the rig from it.
    figure = otherFigure;
    FindClipsAnew();
    ShowPose();
}

Playing Figure::Flash() {
    if (!IsRunning()) return {};
    // White at once, then back to 0. The ease starts slowly: after half of the time it is still at
    // 0.525.
    flash = kFlash;
    return Tween(this, &Figure::flash, 0, kFlashSeconds, {.ease = Ease::InQuad, .pace = pace});
}

float Figure::Height() const { return FindRig() ? _rig->height * _rig->size : 0; }

Ref<GameObject> Figure::Part(std::string_view name) {
    Ref<GameObject> part = Object().Find(name);
    if (!part) {
        part = GameObject::Create(std::string(name), Object());
        part->layer = Object().layer;
    }
    // An object is listed once however often its part is asked for. ShowPose then puts it in place
    // at once.
    if (std::ranges::count(_parts, part) == 0) _parts.push_back(part);
    ShowPose();
    return part;
}

const Rig* Figure::FindRig() const {
    // The name is remembered even if no rig was found, so a missing figure is not looked up again
    // on each call.
    if (figure != _nameOfRig) {
        _nameOfRig = figure;
        _rig = figure.empty() ? nullptr : detail::MotionTexts::Figure(figure);
    }
    return _rig.get();
}

// The clips belong to _rig, so this pointer is good only until `figure` changes. Show therefore
// has them looked for anew.
Animator::Extras Figure::OwnExtras() const { return FindRig() ? Extras{_rig->ownClips.get(), _rig->weight} : Extras(); }

// Only what it wears is moved here. A figure faces whoever sees it, so that is placed as the first of them does.
void Figure::ShowPose() {
    if (_parts.empty() || !FindRig()) return;
    // Refs that have become null are dropped before the loop uses them.
    std::erase(_parts, nullptr);
    const Sight sight = SightOf(Object()).value_or(Sight());
    const Stand stand = Stand::Of(Object());
    const float side = stand.IsMirroredFor(sight) ? -1 : 1;
    const PlacedParts placed(*_rig, SeenPose(), Placing::At({}, _rig->size, _rig->size));
    for (const Ref<GameObject>& object : _parts) {
        // A name that the rig does not know goes by the root, and so moves with the whole figure.
        const int32_t number = _rig->Find(object->name).value_or(Rig::kRoot);
        const Placing& placing = placed.Of(number);
        const Vector2 place = placing.Point(number == Rig::kRoot ? Vector2() : _rig->parts[number].pivot);
        const Vector2 right = placing.Way({1, 0}), down = placing.Way({0, 1});
        // The pose has y down, hence the minus before `up`. The small step against `ahead` brings
        // it nearer to the viewer, so that the wearer does not cover it.
        const Vector3 way = sight.right * (place.x * side) - sight.up * place.y - sight.ahead * kBeforeWearer;
        // Mirroring reverses the turn as well as the x. The lengths below have no sign, so what is
        // worn is itself not mirrored.
        const float turn = ToDegrees(std::atan2(right.y, right.x)) * side;
        object->SetPosition(stand.position + way * (stand.Size() * sight.unit));
        object->SetLocalScale({right.Length(), down.Length(), 1});
        object->SetRotation(Quaternion::AngleAxis(-turn, sight.ahead) * stand.rotation);
    }
}

void Figure::OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) {
    if (!FindRig()) return;
    // The width keeps its sign, since a mirrored figure has a negative one; sizes and distances
    // need the absolute value.
    const float wide = pixelsPerUnit * _rig->size, tall = std::abs(wide);
    // Written as a negation so that NaN is turned away too. With a reach of 200 units at 0.5
    // pixels each, the figure is drawn up to 180 pixels outside of the area.
    if (!(tall > 0) || !IsNear(origin, (_rig->reach + kLeap) * tall, Seen().area)) return;

    const PlacedParts placed(*_rig, SeenPose(), Placing::At(origin, wide, tall));
    const std::span<const Picture> pictures = _rig->PicturesFor(tall);
    // Pictures have the numbers of their parts, and later ones cover earlier ones.
    for (int32_t i = 0; i < std::ssize(pictures); ++i) {
        const Placing& placing = placed.Of(i);
        // Alpha includes that of the parents, so what hangs on an unseen part is skipped as well.
        if (placing.alpha <= 0) continue;
        const Rect place = _rig->parts[i].place;
        const Vector2 corner = placing.Point(place.Corner());
        const Vector2 right = placing.Way({place.width, 0}), down = placing.Way({0, place.height});
        Draw::Quad(pictures[i], {corner, corner + right, corner + right + down, corner + down},
                   tint.Faded(placing.alpha), flash);
    }
}

void Figure::OnDrawGround(Vector2 origin, float pixelsPerUnit, Rgba tint) {
    if (!hasShadow || !FindRig()) return;
    // Only the root's width and alpha count. Its place is left out, so the shadow stays on the
    // ground while a clip lifts the figure.
    const Pose root = SeenPose().Of(kRootKey);
    // A foot width of 200 units at size 1 and 0.5 pixels a unit gives 84 pixels.
    const float width = (_rig->footWidth * kShadowOfFoot + kShadowMargin) * _rig->size * std::abs(pixelsPerUnit);
    // The limits concern only the picture that is loaded; the quad below keeps the full width.
    const Picture square = Draw::Load("fx/shadow", CeilToInt(SizeStep(std::clamp(width, 16.f, 512.f))));
    const int32_t margin = square.height / 3;  // above and below, where nothing is to be filled
    // Of 96 rows this cuts 32 at the top and 32 at the bottom.
    const Picture shadow = square.Part(0, margin, square.width, square.height - 2 * margin);
    const Vector2 half = shadow.Size() * (width * root.wide / shadow.Size().x / 2), other{half.x, -half.y};
    // Takes only the alpha of the tint, so a coloured figure does not colour its shadow.
    Draw::Quad(shadow, {origin - half, origin + other, origin + half, origin - other},
               Rgba{.a = tint.a}.Faded(root.alpha));
}
