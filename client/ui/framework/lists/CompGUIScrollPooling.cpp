#include "client/ui/framework/lists/CompGUIScrollPooling.h"

COMPONENT(CompGUIScrollPooling, 1000);  // after those who fill it

void CompGUIScrollPooling::OnAwake() {
    CellList::OnAwake();
    Init();
}

// A list may be filled before it has ever been shown.
void CompGUIScrollPooling::Init() {
    isHorizontal = direction == Direction::Horizontal;
    isVertical = !isHorizontal;
    if (itemPrototype) itemPrototype->SetActive(false);
}

void CompGUIScrollPooling::OnEnable() {
    CellList::OnEnable();
    onEnableAction.Raise(this);
}

void CompGUIScrollPooling::OnDisable() {
    CellList::OnDisable();
    onDisableAction.Raise(this);
}

void CompGUIScrollPooling::ShowItems(std::unique_ptr<AnyItems> items, ListLook howTo) {
    limitedOption = {.enabled = true, .max = items->Count()};
    _items = std::move(items);
    roomAtEnd = howTo.roomAtEnd;
    if (howTo.isFromTop) ResetPosition();
    Refresh(howTo.isAsyncLoad);
}

void CompGUIScrollPooling::Refresh(bool isAsyncLoad) {
    Init();
    Show(
        itemPrototype, limitedOption.enabled ? limitedOption.max : kEndless,
        [this](GameObject& cell, int32_t index) { InvokeOnUpdateItem(index, cell); },
        isAsyncLoad ? Pace::CellByCell : Pace::AtOnce);
}

void CompGUIScrollPooling::InvokeOnUpdateItem(int32_t itemIndex, GameObject& cell) {
    if (!limitedOption.enabled) cell.SetActive(false);
    if (const auto items = _items; items && itemIndex >= 0 && itemIndex < items->Count())
        items->FillRow(cell, itemIndex);
    onUpdateItem.Raise(itemIndex, cell);
}

Vector2 CompGUIScrollPooling::GetItemPos(int32_t index) const {
    const Rect place = PlaceOfLine(index);
    return {place.x, -place.y};
}

float CompGUIScrollPooling::ItemSize() const {
    const Rect place = PlaceOfLine(0);
    return direction == Direction::Vertical ? place.width : place.height;
}
