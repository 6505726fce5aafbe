/*
 * Brings a row of items to rest with one of them on a dock. A drag or a scroll sets the content
 * adrift; each late frame then finds the item nearest to the dock, and once the finger is up and
 * the speed is below the limit it starts a snap. The snap is a routine that collects the items
 * anew, moves the content step by step and raises the event at the end. All of this reckons in
 * positions of the content within its parent, which one subclass translates for a ScrollView and
 * the other applies to the content directly.
 */
#include "client/reserve/framework/SnapCarousel.h"

#include <algorithm>

#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/GUIStateItems.h"
#include "engine/Widgets.h"
#include "engine/math/VectorMath.h"

constexpr int kAfterScrollViews = 1001;

COMPONENT(CompGUISnapItem);
COMPONENT(SnapCarousel);
COMPONENT(CompGUISnapScroll, kAfterScrollViews);
COMPONENT(CompGUISnapSlider);

void CompGUISnapItem::SetGraphics() { graphicArray = Object().GetComponentsInChildren<Widget>(); }

// The widgets are looked up at the first tint and then kept, so one added later stays untinted
// until SetGraphics runs again.
void CompGUISnapItem::Tint(Color color) {
    if (graphicArray.empty()) SetGraphics();
    for (const Ref<Widget>& graphic : graphicArray) GraphicGUIStateItem{.graphic = graphic, .color = color}.Apply();
}

// What both carousels share

SnapCarousel::SnapCarousel(float usualSnapSpeed, float usualVelocityLowerLimit)
    : snapSpeed(usualSnapSpeed), velocityLowerLimit(usualVelocityLowerLimit) {}

void SnapCarousel::OnAwake() {
    if (moveLeftButton) moveLeftButton->onClick.Add(this, [this] { OnMoveButtonClicked(-1); });
    if (moveRightButton) moveRightButton->onClick.Add(this, [this] { OnMoveButtonClicked(1); });
}

// An index counts the active children that carry a CompGUISnapItem, not all children, so it can
// change when a child is switched on or off. Without a dock the list is still filled, but nothing
// is measured.
void SnapCarousel::CollectItems() {
    _items.clear();
    if (!content) return;
    // Snap positions are measured from where the items lie, so the layout has to be up to date
    // before them.
    ArrangeNow(*content);
    for (const auto& child : content->OwnedChildren()) {
        if (const auto item = child->GetComponent<CompGUISnapItem>(); item && child->IsActive()) _items.push_back(item);
    }
    if (!dock || _items.empty()) return;
    OnItemsCollected();
    UpdateConvex();
}

const std::vector<Ref<CompGUISnapItem>>& SnapCarousel::GetItemList(bool forceRefresh) {
    if (forceRefresh || _items.empty()) CollectItems();
    return _items;
}

Ref<CompGUISnapItem> SnapCarousel::GetItem(int32_t index) const {
    return index >= 0 && index < std::ssize(_items) ? _items[size_t(index)] : nullptr;
}

float SnapCarousel::DistanceOf(const CompGUISnapItem& item) const {
    return (SnapPositionOf(item) - ContentPosition()).Length();
}

// Dock and item are compared in the space of the content's parent, and their difference is the way
// the content has to go. With the content at x 10, the dock at 0 and the item at 120 this gives 10
// + (0 - 120) = -110. The content carries its items along, so the result stays the same while it
// moves.
Vector2 SnapCarousel::SnapPositionOf(const CompGUISnapItem& item) const {
    const GameObject& space = *content->Parent();
    return ContentPosition() + (space.ToLocal(dock->Position()) - space.ToLocal(item.Object().Position())).XY();
}

int32_t SnapCarousel::FindClosestItemIndex() const {
    if (!dock || _items.empty()) return currentIndex;
    // An item that is gone counts as infinitely far, so it loses to one that is still there. Of
    // two equally near items the first wins.
    const auto distance = [this](const Ref<CompGUISnapItem>& item) { return item ? DistanceOf(*item) : INFINITY; };
    return int32_t(std::ranges::min_element(_items, {}, distance) - _items.begin());
}

void SnapCarousel::UpdateConvex() {
    if (!useConvex || convexRange <= 0) return;
    for (const Ref<CompGUISnapItem>& item : _items) {
        if (!item) continue;
        // With a range of 200 an item 100 away gets 0.5, for which the default curve gives a scale
        // of 0.75.
        const float distance = DistanceOf(*item) / convexRange;
        ShowConvex(*item, distance, convexCurve.Evaluate(distance));
    }
}

void SnapCarousel::ShowConvex(CompGUISnapItem& item, float distance, float scale) {
    item.Object().SetLocalScale(Vector3::kOne * scale);
    if (useConvexGradient) item.Tint(convexGradient.Evaluate(distance));
}

void SnapCarousel::OnDragBegin(const Pointer&) {
    StopSnap();
    CollectItems();
    // This has to follow StopSnap, which clears the adrift flag. While the finger is down,
    // OnLateFrame keeps the index and the convex look up to date but does not snap.
    _isDragging = _isAdrift = true;
}

void SnapCarousel::OnDragEnd(const Pointer&) {
    _isDragging = false;
    SetAdrift();
}

void SnapCarousel::OnLateFrame() {
    if (!_isAdrift || !dock || _items.empty()) return;
    UpdateConvex();
    currentIndex = FindClosestItemIndex();
    // Snap clears the adrift flag through StopSnap, so it is not started again in each slow frame.
    if (!_isDragging && Speed() < velocityLowerLimit) Snap(currentIndex, true);
}

void SnapCarousel::Snap(int32_t index, bool tells) {
    StopSnap();
    // Speed left over from a drag would go on pushing the content against the routine.
    StopInertia();
    if (IsRunning())
        _snap = StartRoutine(CR_Snap(index, tells));
    else
        currentIndex = index;
}

Routine SnapCarousel::CR_Snap(int32_t index, bool tells) {
    // Items added or removed later in the same frame are still counted, because the list is
    // collected only after this wait.
    co_await EndOfFrame();
    CollectItems();
    if (!dock || _items.empty()) co_return;
    // With five items an index of 7 becomes 4 and one of -1 becomes 0, so a move button may ask
    // for a step beyond the ends. The event reports the clamped index.
    currentIndex = index = std::clamp(index, 0, int32_t(_items.size()) - 1);
    co_await CR_MoveContent(SnapPositionOf(*GetItem(index)));
    if (tells) Snapped().Raise(index);
}

Routine SnapCarousel::CR_MoveContent(Vector2 end) {
    const Vector2 start = ContentPosition();
    const float way = (end - start).Length();
    // Lerp takes the same time for any way, while Speed takes 3 seconds for 600 units at 200 a
    // second. A way of 0.01 or less skips the loop.
    const float seconds = way <= 0.01f ? 0 : snapType == SnapType::Lerp ? snapDuration : way / snapSpeed;
    for (float time = 0; time < seconds; time += Time::UnscaledDelta()) {
        PutContent(Lerp(start, end, snapType == SnapType::Lerp ? snapCurve.Evaluate(time / seconds) : time / seconds));
        UpdateConvex();
        co_await NextFrame();
    }
    // The loop stops before the share reaches 1, so the exact end is set here.
    PutContent(end);
    UpdateConvex();
}

// The one on a scroll view

void CompGUISnapScroll::OnAwake() {
    SnapCarousel::OnAwake();
    // The view may also report moves that a snap makes. SetAdrift leaves the flag off while a snap
    // runs, so these do not start another one.
    GetComponent<ScrollView>()->onMove.Add(this, [this] { SetAdrift(); });
}

void CompGUISnapScroll::OnEnable() {
    if (playOnEnable) PlaySnap(currentIndex, true);
}

void CompGUISnapScroll::OnResize() { CollectItems(); }

void CompGUISnapScroll::OnPointerClick(const Pointer& pointer) {
    // The end of a drag is left to OnLateFrame, which waits for the inertia to run down.
    if (!pointer.isDrag) PlaySnap(currentIndex, true);
}

void CompGUISnapScroll::AddItemList(const std::vector<Ref<CompGUISnapItem>>& items) {
    for (const Ref<CompGUISnapItem>& item : items) {
        item->Object().SetParent(content);
        Show(item);
    }
    CollectItems();
}

Ref<CompGUISnapItem> CompGUISnapScroll::CreateAndAddItem(Ref<CompGUISnapItem> original) {
    const Ref<CompGUISnapItem> item = Instantiate(original->Object(), content)->GetComponent<CompGUISnapItem>();
    AddItem(item);
    return item;
}

void CompGUISnapScroll::RemoveItem(Ref<CompGUISnapItem> item) {
    Hide(item);
    Destroy(item->Object());
    CollectItems();
}

Vector2 CompGUISnapScroll::ContentPosition() const { return Object().ChildShift(); }

void CompGUISnapScroll::PutContent(Vector2 position) {
    // The view counts its position rightwards and downwards, so content shifted to x -300 is a
    // view position of 300, while y keeps its sign.
    GetComponent<ScrollView>()->SetPosition({-position.x, position.y});
}

// Beyond its ends the view is on its way back, however slowly.
float CompGUISnapScroll::Speed() const {
    const ScrollView& view = *GetComponent<ScrollView>();
    const Vector2 at = view.Position(), end = view.End();
    // An infinite speed is never below the limit, so no snap starts until the view is back between
    // 0 and its end on both axes.
    return at.x < 0 || at.y < 0 || at.x > end.x || at.y > end.y ? INFINITY : view.Velocity().Length();
}

void CompGUISnapScroll::StopInertia() { GetComponent<ScrollView>()->Stop(); }

// The view begins with the first item on the dock, and ends with the last.
void CompGUISnapScroll::OnItemsCollected() {
    const Vector2 first = SnapPositionOf(*_items.front());
    Rect place = PlaceInParent(*content);
    // Moving the content's own place by the first item's snap position makes that position zero,
    // where the view begins. The place counts y downwards, hence the minus.
    place.x += first.x, place.y -= first.y;
    SetPlaceInParent(*content, place);

    ScrollView& view = *GetComponent<ScrollView>();
    // Measured only now, because the new place of the content has changed it.
    const Vector2 last = SnapPositionOf(*_items.back());
    // The padding makes the view's end the position that docks the last item. For a view 300 wide,
    // content 500 wide that begins at 100 and a last snap position of -400, it is 300 + 400 - 100
    // - 500 = 100.
    const Vector2 missing = Object().Size() + Vector2{-last.x, last.y} - place.Corner() - place.Size();
    view.padding = view.isHorizontal ? missing.x : missing.y;
    view.MarkGiven(&view.padding);
}

void CompGUISnapScroll::ShowConvex(CompGUISnapItem& item, float distance, float scale) {
    SnapCarousel::ShowConvex(item, distance, scale);
    if (!useConvexOrderInLayer || !item.canvas) return;
    // With the default multiplier a scale of 0.75 adds 7500 to the origin. An item beyond the
    // range gets the origin alone.
    item.canvas->order =
        convexOrderInLayerOrigin + (distance <= 1 ? int32_t(scale * float(convexOrderInLayerMultiply)) : 0);
}

// The one that moves its content itself

void CompGUISnapSlider::OnMoveButtonClicked(int32_t addIndex) {
    // During a glide the step counts from the item now nearest to the dock. During a snap the
    // velocity is zero, so it counts from the target, and two quick clicks from item 2 lead to 4.
    currentIndex = (Speed() > 0 ? FindClosestItemIndex() : currentIndex) + addIndex;
    PlaySnap();
}

void CompGUISnapSlider::OnDragBegin(const Pointer& pointer) {
    SnapCarousel::OnDragBegin(pointer);
    StopInertia();
    _positionAtDragStart = ContentPosition();
    _dragStartTime = Time::Game();
}

void CompGUISnapSlider::OnDrag(const Pointer& pointer) {
    // Each move is reckoned from where the drag began, so the steps add up no error.
    PutContent(ClampContentPos(_positionAtDragStart + WayOf(pointer)));
}

void CompGUISnapSlider::OnDragEnd(const Pointer& pointer) {
    SnapCarousel::OnDragEnd(pointer);
    const float seconds = float(Time::Game() - _dragStartTime);
    // This is the mean speed of the whole drag, not that of its last moment: 300 units in half a
    // second give 600 a second.
    _velocity = seconds > 0 ? WayOf(pointer) / seconds : Vector2{};
}

void CompGUISnapSlider::OnFrame() {
    if (IsDragging() || Speed() == 0) return;
    PutContent(ClampContentPos(ContentPosition() + _velocity * Time::Delta()));
    // With the default drag a speed of 500 is used up in 0.2 seconds. It also runs down while the
    // clamp holds the content at an end, and the snap waits for that.
    _velocity = MoveTowards(_velocity, {}, drag * Time::Delta());
}

Vector2 CompGUISnapSlider::WayOf(const Pointer& pointer) const {
    const auto inParent = [this](Vector2 place) { return content->Parent()->ToLocal({place.x, place.y, 0}).XY(); };
    const Vector2 axis = slideType == SlideType::Horizontal ? Vector2{1, 0} : Vector2{0, 1};
    // Both points are converted before they are subtracted, so the parent's scale is accounted
    // for. The axis then drops the movement across the slide.
    return (inParent(pointer.place) - inParent(pointer.start)) * axis;
}

Vector2 CompGUISnapSlider::ClampContentPos(Vector2 position) const {
    if (!dock || _items.empty() || !_items.front() || !_items.back()) return ContentPosition();
    const Vector2 first = SnapPositionOf(*_items.front()), last = SnapPositionOf(*_items.back());
    const auto along = slideType == SlideType::Horizontal ? &Vector2::x : &Vector2::y;
    // Reaching a later item usually pushes the content back, say to -400 for the last against 0
    // for the first. Sorting the two gives clamp its bounds in the right order whichever way the
    // row runs.
    const auto [least, most] = std::minmax(first.*along, last.*along);
    position.*along = std::clamp(position.*along, least, most);
    return position;
}
