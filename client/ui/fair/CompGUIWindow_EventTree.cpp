/*
 * Shows the tree event: its dates and round, the ranking within the group, and how far the group's
 * score has trimmed the tree. Everything is drawn in Enter from the answer stored by Set, together
 * with the season's row in the schedule table. An answer without event info still draws the
 * ranking and the gauge, but leaves the date and round texts alone and starts no wait for the
 * season's end.
 */
#include "client/ui/fair/CompGUIWindow_EventTree.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/data/player/PlayerData.h"
#include "client/data/tables/events/SubTable_EventSchedule.h"
#include "client/data/tables/events/SubTable_SymbolPassReward.h"
#include "client/ui/events/SeasonNotice.h"
#include "client/ui/fair/EventTreeRows.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/lists/OwnLine.h"
#include "client/ui/shop/CompGUIPopEventShop.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Motion.h"

COMPONENT(CompGUIWindow_EventTree);

namespace {

constexpr int32_t kSteps = 5;

std::string Day(int64_t unixMs) { return DateTime::FromUnixMilliseconds(unixMs).ToString("yy.MM.dd"); }

}  // namespace

// Null both when the answer has no event info and when the table has no row for its season, so
// each caller checks it.
const SubTableItem_EventSchedule* CompGUIWindow_EventTree::Season() const {
    if (!treeEventInfo.eventInfo) return nullptr;
    return Tables().Get<SubTable_EventSchedule>().Get_Item(treeEventInfo.eventInfo->seasonId);
}

void CompGUIWindow_EventTree::Enter(bool) {
    if (treeEventInfo.eventInfo) {
        const EventSeasonInfo& info = *treeEventInfo.eventInfo;
        eventDateText->text = Day(info.seasonStartTime) + " ~ " + Day(info.seasonEndTime);
        LeaveAtSeasonEnd(*this, info.seasonEndTime);
    }
    const auto* season = Season();
    if (season) cicleText->text = Text(StringId::Str_UI_TreeEvent_Round, season->cycle);
    // The number of entries serves as the size of the group for each row, one's own included.
    const int32_t eventId = season ? season->eventId : 0, group = int32_t(treeEventInfo.entries.size());
    // Without an entry of one's own a default one is drawn, so the row at the side is filled
    // either way.
    myRaningItem->Set(eventId, treeEventInfo.me.value_or(EventRaceRankerInfo()), MyPlayerData().profile, group);
    // A copy, which the row filler captures by value like its other data. It can therefore run
    // after Enter has returned without touching dead locals.
    const auto profiles = treeEventInfo.profiles;
    const auto isHis = [uid = MyPlayerData().uid](const EventRaceRankerInfo& entry) { return entry.uid == uid; };
    Fill(scrollPooling, treeEventInfo.entries,
         [eventId, group, isHis, profiles](CompGUITreeRankItem& row, const EventRaceRankerInfo& entry) {
             // Entries and profiles are matched by uid and not by position, and an entry without a
             // profile is drawn with none.
             const auto profile = std::ranges::find(profiles, entry.uid, &Profile::uid);
             row.Set(eventId, entry, profile != profiles.end() ? std::optional(*profile) : std::nullopt, group);
             OwnLine::Gild(row, isHis(entry));
         });
    scrollPooling->GetComponent<OwnLine>()->Follow<EventRaceRankerInfo>(isHis);
    UpdateSymbolReward();
}

void CompGUIWindow_EventTree::UpdateSymbolReward() {
    const auto steps =
        Tables().Get<SubTable_SymbolPassReward>().FindAll(&SubTableItem_SymbolPassReward::eventId, EventId::Tree);
    Fill(achieveRwardItems, steps, [](CompGUI_Item& view, const SubTableItem_SymbolPassReward* step) {
        view.Set({step->itemId, step->rewardCount});
    });
    // The last step's points are taken as the full goal, so the rows must come in rising order of
    // needPoint.
    const float goal = steps.empty() ? 0 : float(steps.back()->needPoint);
    // Without steps the goal is 0 and the share stays 0 instead of dividing by it. A score beyond
    // the goal stops at 1.
    const float share = goal > 0 ? std::clamp(float(treeEventInfo.groupScore) / goal, 0.0f, 1.0f) : 0;
    rewardGauge->value = share;
    // Counts the fifths that are full. A score of 320 with a goal of 500 gives a share of 0.64,
    // which passes 0.2, 0.4 and 0.6 but not 0.8: three marks show and the picture is
    // christmastree_60.
    int32_t reached = 0;
    while (reached < kSteps && share >= float(reached + 1) / kSteps) ++reached;
    for (size_t i = 0; i < stepMarks.size(); ++i) Show(stepMarks[i], int32_t(i) < reached);
    treeImg->picture = fmt::format("christmastree_{}", reached * 100 / kSteps);
    Show(treeImg);
}

void CompGUIWindow_EventTree::OnClickShop() {
    if (const auto shop = ShowPopup<CompGUIPopEventShop>())
        shop->Init(eProductCategory::ornamentshop, AssetId::Asset_ChristmasTreeCoin);
}

void CompGUIWindow_EventTree::OnClickSchedule() {
    // Without a season there is nothing to show, and the click does nothing.
    if (const auto* season = Season()) schedulePopup->Show(*season);
}
