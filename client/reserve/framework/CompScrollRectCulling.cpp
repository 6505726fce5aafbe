/*
 * Hides the children of list items that lie outside a scroll view. Items enlist with the culler
 * when they are enabled and leave when they are disabled. This, like a move or a resize, only
 * raises flags; the late frame then sorts the items if needed and compares their rectangles with
 * the view's.
 */
#include "client/reserve/framework/CompScrollRectCulling.h"

#include <fmt/format.h>

#include "engine/canvas/Canvas.h"
#include "engine/values/StableSort.h"
#include "engine/widgets/ScrollView.h"

COMPONENT(CompCullingItem);
COMPONENT(CompScrollRectCulling, 1001);  // after the view has moved

// Unlike Overlaps it counts an item without an area, such as one that has shrunk around its hidden children.
static bool Overlap(Rect a, Rect b) {
    // With a view from 0 to 10, an empty item at 5 counts, since 5 < 10 and 0 < 5, but one at 0 or
    // at 10 doesn't.
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

std::pair<int32_t, int32_t> CompCullingItem::Order() const {
    // Pairs compare by their first part first: (0, 5) comes before (1, 0), so sections stay
    // together.
    return {orderTransform ? orderTransform->SiblingIndex() : 0, Object().SiblingIndex()};
}

void CompCullingItem::SetActiveChild(bool isActive) {
    // Only the children are switched. Switching off the item itself would run OnDisable and take
    // it from the list, and nothing here would show it again.
    for (int32_t i = 0; i < Object().ChildCount(); ++i) Object().Child(i)->SetActive(isActive);
}

void CompCullingItem::OnEnable() {
    if (!compScrollRectCulling) compScrollRectCulling = Object().GetComponentInParent<CompScrollRectCulling>();
    compScrollRectCulling->AddItem(this);
}

void CompCullingItem::OnDisable() {
    if (compScrollRectCulling) compScrollRectCulling->RemoveItem(this);
}

void CompScrollRectCulling::AddItem(Ref<CompCullingItem> item) {
    _items.push_back({item});
    _needRefresh = _needCalcIndex = true;
}

void CompScrollRectCulling::RemoveItem(Ref<CompCullingItem> item) {
    std::erase_if(_items, [&](const Entry& entry) { return entry.item == item; });
    _needRefresh = _needCalcIndex = true;
}

void CompScrollRectCulling::OnEnable() {
    Listen(scrollRect->onMove, &CompScrollRectCulling::AskForRefresh);
    _needRefresh = _needCalcIndex = true;
}

void CompScrollRectCulling::OnLateFrame() {
    // Sorting comes first, because it clears what Refresh compares with. Each flag is lowered
    // before its work, so a request raised meanwhile lasts until the next late frame.
    if (std::exchange(_needCalcIndex, false)) CalcIndex();
    if (std::exchange(_needRefresh, false)) Refresh();
}

void CompScrollRectCulling::CalcIndex() {
    Canvases::Arrange();  // new items have no places before
    StableSort(_items, [](const Entry& entry) { return entry.item->Order(); });
    for (Entry& entry : _items) entry.isInSight.reset();
}

// By index, since what is shown may add items.
void CompScrollRectCulling::Refresh() {
    const Rect view = Canvas::RectOf(scrollRect->Object());
    for (size_t i = 0; i < _items.size(); ++i) {
        // This refers to the component, not to the entry, so it stays valid when the vector grows.
        CompCullingItem& item = *_items[i].item;
        const bool isInSight = Overlap(Canvas::RectOf(item.Object()), view);
        // An empty optional equals neither true nor false, so after a sort each item is named and
        // switched anew.
        if (std::exchange(_items[i].isInSight, isInSight) == isInSight) continue;
        item.Object().name = fmt::format("Item{}({})", i, isInSight ? "Active" : "Deactive");
        item.SetActiveChild(isInSight);
    }
}
