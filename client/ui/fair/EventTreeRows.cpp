/*
 * Fills the rows of the tree's ranking and of its list of seasons. A ranking row takes one
 * player's place, score and profile, looks up the prizes for that place and scales them by the
 * size of the group. The popup of seasons switches itself on, makes a row for each season of the
 * same event and moves its list to the present one; closing only hides it, so that Show can fill
 * it again.
 */
#include "client/ui/fair/EventTreeRows.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/events/SubTable_EventSchedule.h"
#include "client/data/tables/events/SubTable_SymbolRankReward.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(CompGUITreeRankItem);
COMPONENT(EventTreeSchedulePopup);

namespace {

constexpr float kFullGroup = 30;

/// A season, and whether it is the present one.
class EventTreeScheduleItem : public Component {
public:
    void Set(const SubTableItem_EventSchedule& season, bool isOn) {
        const auto day = [](int64_t unixMs) { return DateTime::FromUnixMilliseconds(unixMs).ToString("yyyy.MM.dd"); };
        for (const auto& text : cicleText) text->text = Text(StringId::Str_UI_TreeEvent_Round, season.cycle);
        for (const auto& text : dateText) text->text = day(season.startTime) + " ~ " + day(season.endTime);
        ShowOnly(states, isOn ? 0 : 1);
    }

private:
    std::vector<Ref<Label>> cicleText, dateText;  // of each state
    std::vector<Ref<GameObject>> states;          // the present season, any other
    FIELDS(EventTreeScheduleItem, cicleText, dateText, states);
};
COMPONENT(EventTreeScheduleItem);

}  // namespace

void CompGUITreeRankItem::Set(int32_t eventId, const EventRaceRankerInfo& item, const std::optional<Profile>& profile,
                              int32_t groupCnt) {
    // The number shows only where DrawMedal has drawn nothing.
    rankingText->text = PlaceText(item.rank);
    ::Show(rankingText, !DrawMedal(rankImage, rankSprites, item.rank));
    nameText->text = profile ? profile->nick : "-";
    scoreText->text = FormatValue(item.score, "n0");
    profileItem->SetData(nameText->text, profile);
    // A place of 0 or below is not looked up, so that such a player, like one whose place has no
    // band, gets an empty row of prizes.
    const auto* band =
        item.rank > 0 ? Tables().Get<SubTable_SymbolRankReward>().Get_ItemByRank(eventId, item.rank) : nullptr;
    std::vector<ItemInfo> prizes = band ? band->GetRewards() : std::vector<ItemInfo>();
    const float share = std::min(float(groupCnt) / kFullGroup, 1.0f);
    // Rounds down: with 15 players the share is 0.5, so 5 pieces become 2, and a single piece
    // becomes 0. From 30 players on the share stays 1.
    for (ItemInfo& prize : prizes) prize.cnt = int32_t(share * float(prize.cnt));
    itemGroup->Set(std::move(prizes));
}

void EventTreeSchedulePopup::Show(const SubTableItem_EventSchedule& currentSeason) {
    Object().SetActive(true);
    Fill(itemGroup, Tables().Get<SubTable_EventSchedule>().GetSchedule(currentSeason.eventId),
         [id = currentSeason.id](EventTreeScheduleItem& row, const SubTableItem_EventSchedule* season) {
             row.Set(*season, season->id == id);
         });
    // Cycles count from 1 and rows from 0, so the third cycle is row 2. This needs the schedule in
    // the order of its cycles, without gaps.
    itemGroup->SetPosition({0, itemGroup->GetItemPos(0).y - itemGroup->GetItemPos(currentSeason.cycle - 1).y});
}

void EventTreeSchedulePopup::OnClickClose() { Object().SetActive(false); }
