/*
 * Fills the icon and the count from an item, then runs one coroutine that scales `root` up, waits,
 * scales it down and deactivates the object.
 */
#include "client/ui/framework/widgets/CompGUIItemNoti.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Show.h"
#include "engine/motion/Tween.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIItemNoti);

void CompGUIItemNoti::Show(const ItemInfo& item) {
    Object().SetActive(true);
    const SubTableItem_Item* row = item.GetSubTableItem();
    if (!row) return;
    itemImg->picture = ResourceManager::Get_Sprite(row->icon);
    if (itemCntText) itemCntText->text = TimesText(item.cnt, "N0");
    // A pop that is still running must end here, or its last step would deactivate the object in
    // the middle of the new one.
    StopAllRoutines();
    StartRoutine(CR_Pop());
}

Routine CompGUIItemNoti::CR_Pop() {
    // A stopped pop may have left `root` at any size.
    root->SetLocalScale({});
    co_await ScaleTo(root, Vector3::kOne, 0.5f, {.ease = Ease::InExpo});
    co_await ScaleTo(root, {}, 0.5f, {.ease = Ease::InExpo, .delay = 1});
    Object().SetActive(false);
}
