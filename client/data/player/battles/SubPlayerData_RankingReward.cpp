/*
 * Keeps a list of rank rewards for each ranking content and finds the ones still to be claimed.
 * AddDataFromTable gives the known contents their empty lists, and the queries read them through
 * RewardsOf, which treats an unknown content like an empty list. Two removals trim a list, one by
 * claim and one by age.
 */
#include "client/data/player/battles/SubPlayerData_RankingReward.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/RankTypes.h"
#include "client/DOduradira/SharedWithServer/Define/RepeatDateTime.h"

STORE(SubPlayerData_RankingReward);

constexpr int32_t kAlwaysKept = 10;
constexpr TimeSpan kRewardLife = TimeSpan::FromTicks(7 * TimeSpan::kTicksPerDay);

bool SubPlayerData_RankingReward::AddDataFromTable(const Table&) {
    using namespace RankRewardContentId;
    // The contents are named here and not read from the table, so a new one has to be added to
    // this list.
    for (const char* contentId : {Campaign_Neutral, Campaign_Fire, Campaign_Water, Campaign_Tree, Campaign_Chaos,
                                  DealBoss_Neutral, RankingPVP, EventDungeon, GuildConquest, GuildActivity}) {
        dataRankRewardDic.Add(contentId, {});
    }
    return true;
}

// The span views the stored list, so a removal from that list makes it invalid.
std::span<const DataRankReward> SubPlayerData_RankingReward::RewardsOf(std::string_view contentId) const {
    if (const Rewards* rewards = GetDataRankRewardList(contentId)) return *rewards;
    return {};
}

const DataRankReward* SubPlayerData_RankingReward::FirstUnclaimed(std::string_view contentId,
                                                                  bool isTotalChannel) const {
    // The lists run from oldest to newest, so the first match is the oldest unclaimed reward.
    for (const DataRankReward& reward : RewardsOf(contentId)) {
        if (!reward.isGetReward && reward.isTotalChannel == isTotalChannel) return &reward;
    }
    return nullptr;
}

bool SubPlayerData_RankingReward::GetPossibleRankReward(std::string_view contentId) const {
    // all_of is true for an empty list, so a content without rewards has nothing to claim, and
    // GetAllRankReward is true for it.
    return !std::ranges::all_of(RewardsOf(contentId), &DataRankReward::isGetReward);
}

const DataRankReward* SubPlayerData_RankingReward::GetCurrentTotalRankResult(std::string_view contentId) const {
    return FirstUnclaimed(contentId, true);
}

const DataRankReward* SubPlayerData_RankingReward::GetCurrentChannelRankResult(std::string_view contentId) const {
    return FirstUnclaimed(contentId, false);
}

bool SubPlayerData_RankingReward::HasSeasonId(std::string_view contentId, std::string_view seasonId) const {
    return std::ranges::count(RewardsOf(contentId), seasonId, &DataRankReward::seasonId) > 0;
}

bool SubPlayerData_RankingReward::CalcRankRewardRemoveTime(DateTime actionUtc, DateTime createdUtc) const {
    const RepeatDateTime midnight{.repeatDateType = RepeatDateType::Daily};
    // Both times are brought back to the player's local midnight, so the hour does not matter.
    // Created on the 1st at 23:00, a reward is still kept on the 8th at 23:30, 7 days apart, and
    // expires on the 9th at 00:00, 8 days apart.
    const auto dayOf = [&](DateTime utc) { return midnight.Get_PrevTime(playerData->ToLocalTime(utc)); };
    return dayOf(actionUtc) - dayOf(createdUtc) > kRewardLife;
}

void SubPlayerData_RankingReward::Apply_Remove_Reward(std::string_view contentId) {
    Rewards* rewards = dataRankRewardDic.Find(contentId);
    // The size check also keeps end() - kAlwaysKept below from reaching before the beginning.
    if (!rewards || rewards->size() <= kAlwaysKept) return;
    // Of 13 rewards only the oldest 3 are looked at. Unclaimed ones among them stay, and the order
    // is kept.
    const auto claimed =
        std::ranges::remove_if(rewards->begin(), rewards->end() - kAlwaysKept, &DataRankReward::isGetReward);
    rewards->erase(claimed.begin(), claimed.end());
}

void SubPlayerData_RankingReward::Apply_Remove_Reward(DateTime actionUtc, std::string_view contentId) {
    Rewards* rewards = dataRankRewardDic.Find(contentId);
    if (!rewards) return;
    // Here the last ten have no protection, so the list can become empty.
    std::erase_if(*rewards, [&](const DataRankReward& reward) {
        return CalcRankRewardRemoveTime(actionUtc, reward.createdUtcTime);
    });
}
