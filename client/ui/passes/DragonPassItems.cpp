#include "client/ui/passes/DragonPassItems.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/tables/events/SubTable_DragonPass.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/passes/PassSteps.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Effect.h"

COMPONENT(DragonPassItem);
COMPONENT(DragonPassMissionItem);

namespace {

/// What a step counts as its own progress once all are open.
constexpr int32_t kAllOpen = 29;

}  // namespace

// A step

void DragonPassItem::SetData(const SubTableItem_DragonPass& row, int32_t index, const ResDragonPassInfo& pass,
                             bool showCost) {
    _index = index;
    _progress = FirstClosed(pass.normalPass);
    if (_progress == std::ssize(pass.normalPass)) _progress = kAllOpen;
    _normalState = int32_t(StateAt(pass.normalPass, index));
    _premiumState = int32_t(StateAt(pass.premiumPass, index));
    _isPremium = pass.isPremium;

    ::Show(objCost, showCost);
    if (costText) costText->text = FormatValue(row.cost);
    idxText->text = FormatValue(index + 1);
    Show(normalRewardInfo, PrizeOf(row.normalReward, row.normalRewardCount), _normalState);
    Show(passRewardInfo, PrizeOf(row.premiumReward, row.premiumRewardCount), _premiumState);
    if (!_isPremium) unpaidLook.Apply();
    pointStateGroup->Apply(_normalState != 0 ? "Enough" : "NotEnough");
    idxStateGroup->Apply(_normalState != 0 ? "Active" : "Inactive");
}

void DragonPassItem::Show(const RewardInfo& slot, ItemInfo prize, int32_t state) {
    slot.item->Set(prize);
    slot.state->Apply(state == 2 ? "Taked" : state == 1 ? "Takable" : "Normal");
    slot.state->Refresh();  // what it shows may have been hidden until the pass was bought
}

void DragonPassItem::ShowUnlock() const { ShowEffect("level-up", &idxText->Object()); }

void DragonPassItem::OnClickNormal() {
    if (_normalState == int32_t(PassState::UNLOCK)) return OnClickEvent.Raise(_index, kNormal);
    OfferUnlock();
}

void DragonPassItem::OnClickPremium() {
    if (!_isPremium) return PassToast(StringId::Str_DragonPass_CantGetReward);
    if (_premiumState == int32_t(PassState::UNLOCK)) return OnClickEvent.Raise(_index, kPremium);
    OfferUnlock();
}

/// Only the first closed step is for sale.
void DragonPassItem::OfferUnlock() {
    if (_progress < _index) return PassToast(StringId::Str_ToastMsg_NeedGetPreviousStepReward);
    if (_normalState == int32_t(PassState::LOCK)) OnClickEvent.Raise(_index, kUnlock);
}

// A mission

void DragonPassMissionItem::SetData(const SubTableItem_DragonPassMission& row, const QuestInfo* quest) {
    _id = row.id;
    const auto status = quest ? eRewardStateType(quest->rewardStatus) : eRewardStateType::NotCompleted;
    const bool isUnderWay = status == eRewardStateType::NotCompleted;
    const int32_t count = !isUnderWay ? row.conditionCnt : quest ? quest->currCount : 0;
    nameText->text = Text(row.str, row.conditionCnt);
    totalText->text = FormatValue(row.conditionCnt, "N0");
    currCntText->text = FormatValue(count, "N0");
    progressSlider->Set(row.conditionCnt > 0 ? float(count) / float(row.conditionCnt) : 1);
    if (isUnderWay) stateGroup->Apply("Disabled");
    if (status == eRewardStateType::Completed) stateGroup->Apply("Claim");
    if (status == eRewardStateType::Received) stateGroup->Apply("Claimed");
    Fill(rewards,
         std::vector{PrizeOf(row.firstReward, row.firstRewardCount), PrizeOf(row.secondReward, row.secondRewardCount)});
}

void DragonPassMissionItem::OnClickNotComplete() const { PassToast(StringId::Str_ToastMsg_CannotGetReward, 2); }
