/*
 * Draws one line of a ranking and supplies the order and the rewards that such lines need. SetData
 * stores the ranker, the profile and the rewards before it calls Refresh, which redraws the whole
 * row from those three fields alone. ClearView takes the same path with a ranker that has no uid,
 * so an emptied row keeps nothing of its last holder.
 */
#include "client/ui/events/EventRankRow.h"

#include <tuple>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/PlayerData.h"
#include "client/data/tables/events/SubTable_SymbolRankReward.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(EventRankRow);
COMPONENT(CompGUINewyearRankingItem);
COMPONENT(CompGUIPayEventRankingItem);

void EventRankRow::SetData(const RankerInfoDto& ranker, const Profile* shown, std::vector<ItemInfo> rewards) {
    _ranker = ranker;
    _profile = shown ? std::optional(*shown) : std::nullopt;
    _rewards = std::move(rewards);
    Refresh();
}

void EventRankRow::ClearView(int32_t place) { SetData({.rank = place}, nullptr, {}); }

void EventRankRow::Refresh() {
    const bool isHeld = _ranker.uid != 0, hasMedal = DrawMedal(rankImage, rankSprites, _ranker.rank);
    Show(profile, isHeld);
    Show(scoreIcon, isHeld);
    rankText->text = !isHeld || hasMedal ? "" : PlaceText(_ranker.rank);
    scoreText->text = isHeld ? FormatValue(_ranker.score, "N0") : "";
    profile->SetData(_profile ? _profile->nick : "", _profile);
    // The null check has to come before MyPlayerData is read. isHeld keeps an empty row, whose uid
    // is 0, from counting as one's own.
    const bool isMe = isHeld && !JPlayerDataManager::IsNull() && _ranker.uid == MyPlayerData().uid;
    stateGroup->Apply(isMe ? "Me" : "Other");
    Fill(rewardItemList, _ranker.rank > 0 ? _rewards : std::vector<ItemInfo>());
}

bool IsRankedBefore(const RankerInfoDto& one, const RankerInfoDto& other) {
    // Tuples compare from left to right and false sorts before true, so ranked entries lead; the
    // negated score puts the higher one first. Ranks below 1 all become 0, so score decides among
    // them: rank -1 with 80 points comes before rank 0 with 50.
    const auto order = [](const RankerInfoDto& it) {
        return std::tuple(it.rank < 1, std::max(it.rank, 0), -it.score, it.uid);
    };
    return order(one) < order(other);
}

std::vector<ItemInfo> RankRewardsOf(int64_t eventId, int64_t rank) {
    if (eventId < 1 || rank < 1) return {};
    const auto* row = Tables().Get<SubTable_SymbolRankReward>().Get_ItemByRank(int32_t(eventId), rank);
    return row ? row->GetRewards() : std::vector<ItemInfo>();
}
