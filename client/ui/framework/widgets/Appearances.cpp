/*
 * Runs three timed appearances as routines that go on from frame to frame. The toast and the item
 * notice stop their running routine before they start a new one, and at its end switch their own
 * object off. The activator works the other way round: its routine only shows groups, and
 * OnDisable hides them.
 */
#include "client/ui/framework/widgets/Appearances.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Show.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/Scalars.h"
#include "engine/motion/Tween.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompUIToastPopup);
COMPONENT(CompGUIItemNoti);
COMPONENT(CompInorderActivator);

void CompUIToastPopup::OnAwake() {
    _canvasGroup = GetComponent<CanvasGroup>();
    // Without the group OnEnable starts nothing, so the toast neither fades nor hides itself.
    if (!_canvasGroup) Log::Error("[CompUIToastPopup] a CanvasGroup must be attached to " + Object().Path());
}

void CompUIToastPopup::OnEnable() {
    if (!_canvasGroup) return;
    // A fade that was cut short may have left the group half transparent.
    _canvasGroup->alpha = 1;
    StopAllRoutines();
    StartRoutine(CR_FadeOut());
}

Routine CompUIToastPopup::CR_FadeOut() {
    co_await Seconds(showDuration);
    for (float elapsed = 0; elapsed < fadeOutDuration;) {
        elapsed += Time::Delta();
        // The last frame may overshoot: 0.6 of 0.5 seconds is 1.2, which is clamped so that alpha
        // ends at 0.
        _canvasGroup->alpha = 1 - Clamp01(elapsed / fadeOutDuration);
        co_await NextFrame();
    }
    _canvasGroup->alpha = 1;
    Object().SetActive(false);
}

void CompGUIItemNoti::Show(const ItemInfo& item) {
    Object().SetActive(true);
    const SubTableItem_Item* row = item.GetSubTableItem();
    if (!row) return;
    itemImg->picture = ResourceManager::Get_Sprite(row->icon);
    if (itemCntText) itemCntText->text = TimesText(item.cnt, "N0");
    // An item that arrives during the pop starts it again from the beginning.
    StopAllRoutines();
    StartRoutine(CR_Pop());
}

Routine CompGUIItemNoti::CR_Pop() {
    // From nothing to full size in 0.5 seconds, 1 second of rest and 0.5 seconds back, so about 2
    // in all.
    root->SetLocalScale({});
    co_await ScaleTo(root, Vector3::kOne, 0.5f, {.ease = Ease::InExpo});
    co_await ScaleTo(root, {}, 0.5f, {.ease = Ease::InExpo, .delay = 1});
    Object().SetActive(false);
}

void CompInorderActivator::InorderItem::SetActive(bool isActive) const { Show(inorderObjectList, isActive); }

Routine CompInorderActivator::CR_Activate() {
    for (const InorderItem& group : inorderItemList) {
        group.SetActive(true);
        co_await NextFrame();
    }
}

void CompInorderActivator::OnDisable() {
    // Covers groups that were not reached yet, too.
    for (const InorderItem& group : inorderItemList) group.SetActive(false);
}
