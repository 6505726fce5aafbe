/*
 * Runs the one tooltip panel that all callers share. Opening fills the texts, notes the icon and
 * button and sets a due time. OnFrame waits for that time, takes the button's click away and
 * starts CR_Show, which places the panel beside the icon. Once the panel is hidden again, OnFrame
 * returns the click.
 */
#include "client/ui/framework/widgets/CompToolTipManager.h"

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Show.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/PerWorld.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

COMPONENT(CompToolTipManager);

namespace {

using Location = CompToolTipManager::Location;
using Direction = CompToolTipManager::Direction;

PerWorld<Ref<CompToolTipManager>> instance;

/// The middle of a panel of this size, unless it would stick out of the screen on a side towards which it grows.
std::optional<Vector2> MiddleAt(const CompToolTipManager::EdgeInfo& edge, Rect icon, Vector2 size, Rect screen) {
    const Vector2 half = size / 2;
    // Starts at the middle of the icon's lower edge. For an icon at (100, 200) of 40 by 40 and a
    // panel of 60 by 20, Top and Right without offset give (170, 250), so the panel touches the
    // icon's upper right corner.
    Vector2 middle = edge.offset + Vector2{icon.Center().x, icon.y};
    if (edge.direction == Direction::Left) middle.x -= icon.width / 2 + half.x;
    if (edge.direction == Direction::Right) middle.x += icon.width / 2 + half.x;
    if (edge.location == Location::Top) middle.y += icon.height + half.y;
    if (edge.location == Location::Bottom) middle.y -= half.y;

    const bool fits = (edge.direction == Direction::Right || middle.x - half.x >= screen.x) &&
                      (edge.direction == Direction::Left || middle.x + half.x <= screen.x + screen.width) &&
                      (edge.location == Location::Top || middle.y - half.y >= screen.y) &&
                      (edge.location == Location::Bottom || middle.y + half.y <= screen.y + screen.height);
    return fits ? std::optional(middle) : std::nullopt;
}

}  // namespace

Ref<CompToolTipManager> CompToolTipManager::Instance() {
    // The result of BuildObject is not needed: the new object enters itself in `instance` when it
    // wakes.
    if (!*instance) BuildObject("CompToolTipManager");
    return *instance;
}

void CompToolTipManager::OnAwake() {
    *instance = this;
    JKernel::Instance()->OnPauseApp.Add(this, [this](bool isPaused) {
        if (isPaused) SetActiveToolTip(false);
    });
}

void CompToolTipManager::OpenTooltip(Ref<Button> button, int32_t itemId, Ref<GameObject> icon, bool delay) {
    if (const SubTableItem_Item* item = ItemInfo{itemId}.GetSubTableItem()) {
        itemNameText->text = item->Name();
        itemDescText->text = item->Desc();
        Show(itemDescGo, !itemDescText->text.empty());
    }
    Open(button, icon, delay);
}

void CompToolTipManager::OpenTooltip(std::string_view nameId, std::string_view descId, Ref<GameObject> icon) {
    itemNameText->text = Text(nameId);
    itemDescText->text = Text(descId);
    Show(itemDescGo);
    Open(nullptr, icon, false);
}

void CompToolTipManager::Open(Ref<Button> button, Ref<GameObject> icon, bool delay) {
    SetActiveToolTip(false);  // the one before may still be shown
    // Must come before `_itemButton` changes, or the held click would go to the wrong button.
    GiveClickBack();
    _itemButton = button;
    _icon = icon;
    // SetActiveToolTip reads it, so it is set first.
    _delay = delay;
    SetActiveToolTip(true);
}

void CompToolTipManager::SetActiveToolTip(bool isActive) {
    // Activating only sets the due time, and OnFrame does the showing. An empty time means that
    // nothing is waiting.
    _activeTime = isActive ? std::optional(Time::Unscaled() + (_delay ? delayTime : 0)) : std::nullopt;
    if (!isActive) Hide(toolTip);
}

// The click comes after the release that closes the panel, so it is given back only here.
void CompToolTipManager::OnFrame() {
    const bool isIconGone = !_icon || !_icon->IsActiveInHierarchy();
    // An icon that was hidden or destroyed may get no release, so its panel is closed from here.
    if (isIconGone) SetActiveToolTip(false);
    if (_activeTime && Time::Unscaled() > *_activeTime) {
        _activeTime.reset();
        // The emptied button has nothing to call when this press ends. A click that is already
        // held is kept, because a second move would replace it with the emptied one.
        if (_itemButton && !_itemButtonEvent) _itemButtonEvent = std::move(_itemButton->onClick);
        StartRoutine(CR_Show());
    } else if (!toolTip->IsActive()) {
        // Also reached in the frame after CR_Show gave up without showing anything, so the click
        // is not lost then.
        GiveClickBack();
    }
}

void CompToolTipManager::GiveClickBack() {
    if (_itemButtonEvent && _itemButton) _itemButton->onClick = std::move(*_itemButtonEvent);
    // If the button is gone, its click is dropped, so that it can't end up on the next one.
    _itemButtonEvent.reset();
}

Routine CompToolTipManager::CR_Show() {
    // OnFrame starts this only while the icon exists. An icon outside any canvas gets no panel.
    if (!Canvas::TopOf(*_icon)) co_return;
    const Ref<CanvasGroup> group = toolTip->GetComponent<CanvasGroup>();
    // Keeps the panel unseen for the frame in which it still has its old place and size.
    group->alpha = 0;
    Show(toolTip);
    co_await NextFrame();  // in which it has the size of its texts
    // The icon may have been destroyed during the awaited frame.
    if (_icon) SetToolTipPos();
    group->alpha = 1;
}

// Where no side fits, it stays.
void CompToolTipManager::SetToolTipPos() const {
    const Rect icon = Canvas::RectOf(*_icon), screen = Canvas::RectOf(Object());
    // The order of `edgeInfos` is the order of preference, since the first place that fits is
    // taken.
    for (const EdgeInfo& edge : edgeInfos) {
        if (const std::optional<Vector2> middle = MiddleAt(edge, icon, toolTip->Size(), screen))
            return toolTip->SetPosition({middle->x, middle->y, 0});
    }
}
