#include "client/ui/passes/EventPassItems.h"

#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/passes/PassSteps.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Effect.h"

COMPONENT(CompGUIEventPassItem);
COMPONENT(CompGUIEventMissionItem);

void CompGUIEventPassItem::Set(const PassStep& row, int32_t index, const EventPassProgress& progress) {
    step = index;
    stepText->text = FormatValue(index + 1);
    for (size_t track = 0; track < std::min(items.size(), PassStep::kTracks); ++track) {
        const PassState state = StateAt(progress.states[track], index);
        items[track]->Set(PrizeOf(row.prizes[track].itemId, row.prizes[track].cnt));
        itemStats[track]->Apply(NameOf(state == PassState::RECEIVE                              ? eStat::Dim
                                       : state == PassState::UNLOCK && progress.isBought[track] ? eStat::Reciptable
                                                                                                : eStat::Locked));
    }
    idxStateGroup->Apply(StateAt(progress.states[0], index) != PassState::LOCK ? "Active" : "Inactive");
}

void CompGUIEventPassItem::ShowUnLockFX() const { ShowEffect("level-up", &stepText->Object()); }

void CompGUIEventMissionItem::Set(const SubTableItem_DragonPassMission& row, const QuestInfo* quest) {
    _id = row.id;
    const int32_t count = quest ? quest->currCount : 0;
    questText->text = Text(row.str, row.conditionCnt);
    questConditionText->text = Format("{0}/{1}", {count, row.conditionCnt});
    gauge->Set(row.conditionCnt > 0 ? float(count) / float(row.conditionCnt) : 1);
    Fill(items,
         std::vector{PrizeOf(row.firstReward, row.firstRewardCount), PrizeOf(row.secondReward, row.secondRewardCount)});
    const auto status = quest ? eRewardStateType(quest->rewardStatus) : eRewardStateType::NotCompleted;
    stateGroup->Apply(status == eRewardStateType::Received    ? "clamed"
                      : status == eRewardStateType::Completed ? "complete"
                                                              : "notcomplete");
}
