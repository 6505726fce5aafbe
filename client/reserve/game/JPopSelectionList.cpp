/*
 * Fills a pop-up list from data and runs the action of the row that the player confirms. Show
 * reuses the rows it made before, opens the canvas and selects the default row by the same method
 * as a click. A click only marks a row; its action waits for the confirm button. The labels given
 * to JTouchInput on opening are taken back in Hide, and the active state of the canvas tells
 * whether they are held.
 */
#include "client/reserve/game/JPopSelectionList.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "engine/Widgets.h"
#include "engine/motion/Animator.h"

COMPONENT(JPopSelectionItem);
COMPONENT(JPopSelectionList);

namespace {

constexpr std::string_view kLabel = "JPopSelectionList", kIsSelect = "IsSelect";

}  // namespace

void JPopSelectionList::OnAwake() {
    compItemTemplate->Object().SetActive(false);
    canvas->Object().SetActive(false);
}

void JPopSelectionList::Show(std::string title, int32_t defaultIndex, const std::vector<DataItem>& dataItemList) {
    titleText->text = std::move(title);
    const auto count = int32_t(dataItemList.size());
    for (int32_t i = count; i < std::ssize(_items); ++i) _items[i]->Object().SetActive(false);  // they take no room
    SyncCount(_items, count, compItemTemplate, compItemContainer);
    for (int32_t i = 0; i < count; ++i) {
        JPopSelectionItem& row = *_items[i];
        row.nameText->text = dataItemList[i].name;
        row.action = dataItemList[i].action;
        row.image->picture = dataItemList[i].sprite;
        row.image->Object().SetActive(!dataItemList[i].sprite.empty());
        row.Object().SetActive(true);
    }

    // A second Show on an open list only refills it, so the labels are added once for each
    // opening.
    if (!canvas->Object().IsActive()) {
        canvas->Object().SetActive(true);
        JTouchInput::Instance()->Add_DisallowRayInputLabel(kLabel);
        JTouchInput::Instance()->Add_ForceAllowUIInputLabel(kLabel);
    }
    // With 3 rows, an index of -1 or 3 passes null, which also clears the choice left from an
    // earlier Show.
    OnSelectionItemClicked(defaultIndex >= 0 && defaultIndex < count ? _items[defaultIndex] : nullptr);
    ArrangeNow(canvas->Object());
    if (_selectedItem) compScrollSlider->Reveal(_selectedItem->Object());
}

void JPopSelectionList::Hide() {
    if (!canvas || !canvas->Object().IsActive()) return;
    canvas->Object().SetActive(false);
    // The touch service may be gone before this component is disabled; the canvas is hidden by
    // then.
    if (JTouchInput::IsNull()) return;
    JTouchInput::Instance()->Remove_DisallowRayInputLabel(kLabel);
    JTouchInput::Instance()->Remove_ForceAllowUIInputLabel(kLabel);
}

void JPopSelectionList::OnConfirmButtonClicked() {
    if (_selectedItem) _selectedItem->action();
    Hide();
}

void JPopSelectionList::OnSelectionItemClicked(Ref<JPopSelectionItem> item) {
    // A second click on the chosen row skips this, so its flag isn't dropped and raised again.
    if (_selectedItem && _selectedItem != item) _selectedItem->animator->Set(kIsSelect, false);
    _selectedItem = item;
    if (item) item->animator->Set(kIsSelect);
}
