#include "client/ui/race/CompGUIEventRaceReward.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/tables/events/SubTable_EventSchedule.h"
#include "client/data/tables/events/SubTable_RaceEvent.h"
#include "client/ui/events/EventRankRow.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/race/EventRaceMainRankItem.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIEventRaceReward);

namespace {

/// What one place of a race pays.
class EventRaceRewardItem : public CompGUIView {
public:
    void Set(const SubTableItem_RaceEvent& shown) {
        data = &shown;
        Refresh();
    }
    void Refresh() override {
        if (!data) return;
        if (txtRank) txtRank->text = Text(StringId::Str_Word_Rank, data->rank);
        Fill(rewardGroup, data->itemInfos, [](CompGUI_Item& view, const ItemInfo& item) { view.Set(item); });
    }

private:
    Ref<Label> txtRank;
    Ref<CompElementGroup> rewardGroup;
    const SubTableItem_RaceEvent* data = nullptr;
    FIELDS(EventRaceRewardItem, txtRank, rewardGroup);
};
COMPONENT(EventRaceRewardItem);

}  // namespace

void CompGUIEventRaceReward::Open(const std::any&) {
    const ResEventRaceInfo& info = manager->eventInfo;
    const auto* season =
        info.eventInfo ? Tables().Get<SubTable_EventSchedule>().Get_Item(info.eventInfo->seasonId) : nullptr;
    _eventId = season ? season->eventId : 0;
    auto own = EventRaceMainRankItem::Data::OfPlayer(info.me);
    own.itemInfos = RankRewardsOf(_eventId, own.rank);
    myRankingItem->Set(std::move(own));
    _tabType = TabType::Rank;
    tabGroup->Select_Tab(0, false);
    SelectTab();
}

void CompGUIEventRaceReward::OnTabSelected(int32_t index) {
    if (TabType(index) == _tabType) return;
    _tabType = TabType(index);
    SelectTab();
}

void CompGUIEventRaceReward::SelectTab() {
    const bool isRank = _tabType == TabType::Rank;
    Show(contentRank, isRank);
    Show(contentReward, !isRank);
    Apply(rankGroup, isRank ? "normal" : "dim");
    Apply(rewardGroup, isRank ? "dim" : "normal");
    if (!isRank) {
        return Fill(elementGroup, Tables().Get<SubTable_RaceEvent>().GetRewardList(),
                    [](EventRaceRewardItem& row, const SubTableItem_RaceEvent* place) { row.Set(*place); });
    }
    EventRaceMainRankItem::FillRanking(scrollPooling, manager->eventInfo, _eventId);
}
