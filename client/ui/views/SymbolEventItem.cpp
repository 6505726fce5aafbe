/*
 * Fills one step of a reward track: the points it needs, the picture and amount of its reward, and
 * one of two looks that tells whether it is received.
 */
#include "client/ui/views/SymbolEventItem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/events/SubTable_SymbolPassReward.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(SymbolEventItem);

namespace {

constexpr int32_t kLastStep = 10;

/// Income is rounded here, where ItemInfo::Worth cuts it.
std::string AmountText(const SubTableItem_SymbolPassReward& reward) {
    if (!ItemInfo{reward.itemId}.IsIncome()) return FormatValue(reward.rewardCount, "#,##0");
    // For income the count is a factor: with a GPS of 50 and a count of 3 the text is 150.
    return FormatValue(MyPlayerData().Get<SubPlayerData_GameInfo>().GetGPS() * float(reward.rewardCount), "#,##0");
}

}  // namespace

void SymbolEventItem::SetData(const SubTableItem_SymbolPassReward& data, int32_t currStep) {
    goalCntText->text = FormatValue(data.needPoint, "#,##0");
    rewardCntText->text = AmountText(data);
    const SubTableItem_Item* item = ItemInfo{data.itemId}.GetSubTableItem();
    rewadImg->picture = item ? ResourceManager::Get_Sprite(item->icon) : "";
    // Steps below the current one are received. The last step adds 1: at currStep 10, step 10
    // passes as 10 < 11, while at 9, step 9 fails as 9 < 9.
    stateGroup->Apply(data.step < currStep + (currStep == kLastStep) ? "Received" : "NotReceive");
}
