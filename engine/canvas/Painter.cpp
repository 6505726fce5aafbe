/*
 * Walks a canvas's tree depth first, draws an object's components before its children and its
 * DrawOver after them, and notes on the way the visible part of what can be touched. Paint gathers
 * what the objects above the canvas pass down; then Visit surveys each object and works on its own
 * copy of the Heritage, so siblings can't affect each other. Objects lifted over a host wait in
 * the shared list `lifted` until the host's children have been visited. That list serves one walk
 * at a time, and Paint empties it at the end.
 */
#include "engine/canvas/Painter.h"

#include <algorithm>

#include "engine/base/Ahead.h"
#include "engine/canvas/GreyGroup.h"
#include "engine/canvas/MeantSo.h"
#include "engine/canvas/Sightings.h"
#include "engine/draw/Display.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Filters.h"
#include "engine/input/Touchables.h"
#include "engine/math/RectMath.h"
#include "engine/objects/Hooks.h"
#include "engine/view/Visual.h"

COMPONENT(GreyGroup);
COMPONENT(MeantSo);
COMPONENT(Staging);

namespace detail {

namespace {

std::vector<const Staging*> lifted;  // met in this walk, and still to be drawn

constexpr float kOverhang = 64;  // units that a widget may draw beyond its rectangle while that is clipped away

/// Then no picture need be made for it. What has no size may draw anywhere.
bool IsFarOutside(const Pen& pen, Rect clip) {
    // Negative borders widen the rectangle: one of 100 by 50 units is tested as 228 by 178.
    const Borders overhang{-kOverhang, -kOverhang, -kOverhang, -kOverhang};
    return !pen.Whole().IsEmpty() && !Overlaps(pen.OnScreen(overhang.Inside(pen.Whole())), clip);
}

/// Whether Survey has to look at this component. Most classes are of the game, and say nothing to the picture.
bool HasRole(Component& component) {
    enum class Answer : uint8_t { Unknown, No, Yes };
    // The answer depends on the class alone, so the casts are made once for each class. New
    // entries are zero, which is Unknown.
    static std::vector<Answer> answers;  // by class index
    const ComponentClass& itsClass = component.Class();
    if (itsClass.Index() >= answers.size()) answers.resize(ComponentClass::All().size());
    Answer& answer = answers[itsClass.Index()];
    if (answer == Answer::Unknown) {
        const bool hasRole = itsClass.HasPointerHook() || component.As<Canvas>() || component.As<Drawable>() ||
                             component.As<Widget>() || component.As<Staging>() || component.As<CanvasGroup>() ||
                             component.As<GreyGroup>();
        answer = hasRole ? Answer::Yes : Answer::No;
    }
    return answer == Answer::Yes;
}

/// An error is logged, and counts as no answer.
std::optional<Rect> Ask(const Widget& widget, const char* name, std::optional<Rect> (Widget::*question)() const) {
    // Caught here, so that an error in one widget doesn't end the walk over the whole canvas.
    try {
        return (widget.*question)();
    } catch (...) {
        Log::Caught(widget.Class().Name(), name);
        return std::nullopt;
    }
}

/// A battle shows hundreds of numbers side by side.
void FetchAheadOf(std::span<const std::unique_ptr<GameObject>> siblings, size_t present) {
    // Works in two stages: the object is fetched first, and its components at half that distance,
    // since finding them reads the object itself. With 8 steps ahead, child 0 would fetch child 8
    // and the components of child 4.
    constexpr size_t kFewSteps = kStepsAhead / 2;
    if (present + kStepsAhead < siblings.size()) FetchAhead<192>(siblings[present + kStepsAhead].get());
    if (present + kFewSteps >= siblings.size()) return;
    for (const auto& component : siblings[present + kFewSteps]->OwnedComponents()) FetchAhead<64>(component.get());
}

std::optional<Rect> ClipOf(const Widget& widget) { return Ask(widget, "ClipOfChildren", &Widget::ClipOfChildren); }

}  // namespace

// Groups can only narrow what comes from above: an alpha of 0.5 within 0.5 gives 0.25, and a flag
// that is off above stays off below.
void Painter::Heritage::Add(const CanvasGroup& group) {
    alpha *= std::clamp(group.alpha, 0.f, 1.f);
    takesInput &= group.takesInput;
    isInteractable &= group.interactable;
}

Painter::Painter() : _screen(Draw::ScreenSize()), _pixelsPerUnit(Screen::PixelsPerUnit()) {}

void Painter::Paint(const Canvas& canvas) const {
    Heritage heritage{.clip{0, 0, _screen.x, _screen.y}};
    // Survey is called for its effect on the heritage. Alpha, flags and greyness from above count,
    // while the clip stays the whole screen.
    for (Ref<GameObject> above = canvas.Object().Parent(); above; above = above->Parent()) {
        const Staging* staging = Survey(*above, heritage).staging;
        if (staging && staging->isFolded) return;
    }
    // Turn::Top lets the canvas pass the checks that leave out nested canvases and put off lifted
    // objects.
    Visit(canvas.Object(), heritage, Turn::Top);
    // An entry is left when its host wasn't above it in this walk. It stays undrawn, and must not
    // reach the next walk.
    lifted.clear();
}

Pen Painter::PenFor(const GameObject& object, float alpha) const {
    const Vector2 size = object.Size(), pivot = object.GetLayout().pivot;
    const Vector3 scale = object.Scale();
    Vector3 right{scale.x, 0, 0}, down{0, -scale.y, 0};
    if (const Quaternion turn = object.Rotation(); turn != Quaternion{}) right = turn * right, down = turn * down;
    // Goes from the pivot to the left upper corner. The pivot's y counts from the bottom, hence 1
    // - pivot.y: with a size of 100 by 40 and a pivot of 0.5, 0.5 it is 50 units against right and
    // 20 against down.
    const Vector2 corner =
        object.Position().XY() - right.XY() * (size.x * pivot.x) - down.XY() * (size.y * (1 - pivot.y));
    // ToPixels turns y round, and the screen's height moves the origin to the top: at 2 pixels per
    // unit and a height of 1000, a corner 100 units up has y 800.
    return Pen(size, {ToPixels(corner) + Vector2{0, _screen.y}, ToPixels(right.XY()), ToPixels(down.XY())},
               _pixelsPerUnit, alpha);
}

// Changes the heritage as it goes, so it must run once per object in each visit, before anything
// uses that heritage; a second run would multiply the alpha again.
Painter::Roles Painter::Survey(const GameObject& object, Heritage& heritage) {
    Roles roles;
    for (const auto& component : object.OwnedComponents()) {
        if (!HasRole(*component)) continue;
        // Taken even when disabled, because Visit must know of such a canvas to leave out all
        // below it.
        if (const Canvas* canvas = component->As<Canvas>()) roles.canvas = canvas;
        if (!component->IsEnabled()) continue;
        roles.isTouchable |= component->Class().HasPointerHook();
        if (const Widget* widget = component->As<Widget>()) {
            roles.draws = true;
            roles.isTouchable |= widget->catchesTouch;
            // The first widget that names a part decides; without one VisitSeen takes the whole
            // rectangle.
            if (!roles.touchedPart) roles.touchedPart = Ask(*widget, "TouchedPart", &Widget::TouchedPart);
        } else if (const Staging* staging = component->As<Staging>()) {
            roles.staging = staging;
            heritage.alpha *= staging->alpha;
            heritage.takesInput &= staging->takesInput;
        } else if (const CanvasGroup* group = component->As<CanvasGroup>()) {
            heritage.Add(*group);
        } else if (component->As<Drawable>()) {
            roles.draws = true;
        } else if (component->As<GreyGroup>()) {
            heritage.isGrey = true;
        }
    }
    return roles;
}

void Painter::Visit(GameObject& object, Heritage heritage, Turn turn) const {
    const Roles roles = Survey(object, heritage);
    // A nested canvas is drawn in its place only while it is enabled and its order is 0. Otherwise
    // this walk passes over it with all below it.
    if (roles.canvas && turn != Turn::Top && (roles.canvas->order != 0 || !roles.canvas->IsEnabled())) return;
    if (roles.staging) {
        if (roles.staging->isFolded) return;
        // VisitLifted comes back to it with Turn::Lifted and the heritage of the host's children,
        // so groups and clips between the host and this object don't apply to it.
        if (roles.staging->liftedOver && turn == Turn::InPlace) return lifted.push_back(roles.staging);
    }
    // At alpha 0 the walk goes on while input is taken, since what is invisible can still be
    // touched.
    if (heritage.alpha <= 0 && !heritage.takesInput) return;
    VisitStaged(object, heritage, roles);
    if (roles.canvas) Visual::DrawGuestsOf(*roles.canvas);
}

void Painter::VisitStaged(GameObject& object, Heritage heritage, const Roles& roles) const {
    // Declared out here so that the clip lasts until the object and all below it are drawn.
    std::optional<Pen::Clipping> clipping;
    const Widget* clipper = roles.staging ? roles.staging->clippedBy.Get() : nullptr;
    if (const std::optional<Rect> window = clipper ? ClipOf(*clipper) : std::nullopt) {
        // The window is in the clipper's units, so it needs the clipper's pen and not this
        // object's.
        heritage.clip = Intersection(heritage.clip, PenFor(clipper->Object()).OnScreen(*window));
        if (heritage.clip.IsEmpty()) return;
        heritage.isClipped = true;
        clipping.emplace(heritage.clip);
    }
    // Without a widget there is nothing to clip the children either, so the pen can be spared.
    roles.draws || roles.isTouchable ? VisitSeen(object, heritage, roles) : VisitChildren(object, heritage);
}

void Painter::VisitSeen(GameObject& object, Heritage heritage, const Roles& roles) const {
    const Greying greying(heritage.isGrey);
    Pen pen = PenFor(object, heritage.alpha);
    pen.isInteractable = heritage.isInteractable;
    const Rect touched = roles.touchedPart.value_or(pen.Whole());
    if (roles.isTouchable && heritage.takesInput && !touched.IsEmpty()) {
        const Rect visible = Intersection(pen.OnScreen(touched), heritage.clip);
        if (!visible.IsEmpty()) Touchables::Note(object, visible, pen.IsTurned());
    }
    // Must be set before DrawComponents, as Begin copies both into each sight.
    if (Sightings* seen = Sightings::present) seen->clip = heritage.clip, seen->isClipped = heritage.isClipped;
    const bool isShown = heritage.alpha > 0 && !(heritage.isClipped && IsFarOutside(pen, heritage.clip));
    // Alpha 0 stops the drawing but not the question for the window, which the children need even
    // when their parent isn't shown.
    if (const std::optional<Rect> window = DrawComponents(object, pen, isShown ? heritage.alpha : 0)) {
        heritage.isClipped = true;
        // An empty window is a closed mask: then only children with a CoverAroundClip are visited.
        heritage.clip = window->IsEmpty() ? Rect{} : Intersection(heritage.clip, pen.OnScreen(*window));
        const Pen::Clipping clipping(heritage.clip);
        heritage.clip.IsEmpty() ? VisitCovers(object, heritage) : VisitChildren(object, heritage);
    } else {
        VisitChildren(object, heritage);
    }
    // The children's clip has ended with its block, so this may draw across its edge.
    if (isShown) DrawOver(object, pen);
}

void Painter::VisitChildren(const GameObject& object, const Heritage& heritage) const {
    // Entries before this index come from further up or from earlier siblings; only those that the
    // children add can be lifted over this object.
    const size_t first = lifted.size();
    const auto children = object.OwnedChildren();
    for (size_t i = 0; i < children.size(); ++i) {
        FetchAheadOf(children, i);
        if (children[i]->IsActiveInHierarchy()) Visit(*children[i], heritage, Turn::InPlace);
    }
    if (lifted.size() > first) VisitLifted(object, first, heritage);
}

void Painter::VisitCovers(const GameObject& closedMask, Heritage heritage) const {
    // The clip is empty here, so with the flag on IsFarOutside could leave them out.
    heritage.isClipped = false;  // however far they are from it
    for (const auto& child : closedMask.OwnedChildren()) {
        if (child->IsActiveInHierarchy() && child->GetComponent<CoverAroundClip>())
            Visit(*child, heritage, Turn::InPlace);
    }
}

// By index, since each visit may add more.
void Painter::VisitLifted(const GameObject& host, size_t first, const Heritage& heritage) const {
    // Lower levels come first, equal ones in the order they were met: 2, 0, 0 are drawn as 0, 0,
    // 2. Only a higher level waits, so a low one added late is still reached in the same round.
    for (int32_t level = 0; level <= Staging::kHighestLevel; ++level) {
        for (size_t i = first; i < lifted.size(); ++i) {
            const Staging* staging = lifted[i];
            if (!staging || staging->liftedOver.Get() != &host || staging->level > level) continue;
            // Cleared first, so that it is drawn once. Nested calls erase only behind their own
            // `first`, which lies beyond this entry, so the index stays valid.
            lifted[i] = nullptr;
            Visit(staging->Object(), heritage, Turn::Lifted);
        }
    }
    lifted.erase(std::remove(lifted.begin() + ptrdiff_t(first), lifted.end(), nullptr), lifted.end());
}

/// Gives the part to which a widget clips the children.
std::optional<Rect> Painter::DrawComponents(const GameObject& object, const Pen& pen, float alpha) const {
    std::optional<Rect> window;
    // Widgets that are drawn first take the first round; other widgets and all components that are
    // no widgets take the second.
    for (const bool isFirstRound : {true, false}) {
        for (const auto& component : object.OwnedComponents()) {
            const Widget* widget = component->As<Widget>();
            if (!component->IsEnabled() || (widget && widget->IsDrawnFirst()) != isFirstRound) continue;
            // The first window found holds for all children, and without children nobody is asked.
            if (widget && !object.OwnedChildren().empty() && !window) window = ClipOf(*widget);
            if (alpha > 0) DrawComponent(*component, pen, alpha);
        }
    }
    return window;
}

void Painter::DrawComponent(Component& component, const Pen& pen, float alpha) const {
    Sightings* seen = Sightings::present;
    if (seen) seen->Begin(component, pen);
    try {
        if (Widget* widget = component.As<Widget>())
            widget->Draw(pen);
        else if (component.As<Drawable>())
            DrawDrawable(component, alpha);
    } catch (...) {
        Log::Caught(component.Class().Name(), "Draw");
    }
    // Reached after an error too, so that each sight gets its end.
    if (seen) seen->End();
}

void Sightings::Begin(Component& component, const Pen& pen) {
    const size_t command = CommandsOfFrame().size();
    sights.push_back({component, pen.OnScreen(pen.Whole()), clip, isClipped, pen.IsTurned(), command, command});
}

// The last sight is the open one, because a component's drawing ends before the next begins;
// children are drawn outside the pair.
void Sightings::End() { sights.back().endCommand = CommandsOfFrame().size(); }

void Painter::DrawDrawable(Component& component, float alpha) const {
    const GameObject& object = component.Object();
    const Vector2 origin = ToPixels(object.Position().XY()) + Vector2{0, _screen.y};
    // A negative x scale and a half turn about y each mirror, and both together cancel out. The
    // small threshold keeps rounding errors from flipping the picture.
    const bool isMirrored = (object.Rotation() * Vector3{object.Scale().x, 0, 0}).x < -1e-4f;
    // The sign carries the mirroring: 2 pixels per unit with a y scale of 1.5 give 3, or -3 when
    // mirrored.
    const float pixelsPerUnit = _pixelsPerUnit * std::abs(object.Scale().y) * (isMirrored ? -1.f : 1.f);
    const Rgba tint = Rgba{}.Faded(alpha);
    if (Visual* visual = component.As<Visual>()) return visual->DrawFlat(origin, pixelsPerUnit, tint);
    component.As<Drawable>()->OnDraw(origin, pixelsPerUnit, tint);
}

void Painter::DrawOver(const GameObject& object, const Pen& pen) const {
    for (const auto& component : object.OwnedComponents()) {
        if (component->IsEnabled() && component->As<Widget>())
            Hooks::Call(*component, "DrawOver", &Widget::DrawOver, pen);
    }
}

}  // namespace detail
