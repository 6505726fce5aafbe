/*
 * Decides whether a red dot is lit. IsRedDot takes the logged-in player, and IsLitFor searches the
 * tree below the node, children first and then the node's own Check, until one reason is found.
 * The nodes store no result: each question reads the player's stores and tables again, so a dot
 * goes out once its reason is gone. Children are held as plain pointers, so they must outlive
 * their parent, and none may lead back to a node above it, or the search could run without end.
 */
#include "client/data/player/account/DataNoti.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/battles/BossStores.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/events/SubPlayerData_AccumPaymentInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/events/SubTable_PayEventStep.h"
#include "client/data/tables/goods/SubTable_AncientRoad.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "engine/values/Numbers.h"

namespace {

bool Has(const PlayerData& player, std::string_view assetId) {
    return player.Get<SubPlayerData_Asset>().GetAssetValue(assetId) > 0;
}

bool IsOpen(const PlayerData& player, std::string_view contentId) {
    return player.Get<SubPlayerData_GameInfo>().IsOpenContent(contentId);
}

// The member pointer lets evolution, awakening and story reward share one lookup. A line that the
// player has no record of can do nothing.
bool LineCan(const PlayerData& player, std::string_view evoSetId, bool (DataEvolutionSet::*can)() const) {
    const DataEvolutionSet* line = player.Get<SubPlayerData_Character>().Get_DataEvolutionSet(evoSetId);
    return line && (line->*can)();
}

/// The first level needs no summons, whatever its row says. None without rows.
std::optional<int32_t> RuneSummonLevel(const SubTable_RuneSummonLevel& table, int64_t summonCount) {
    if (table.empty()) return std::nullopt;
    // The loop below relies on this order: the last row whose need is met is the one reached.
    const auto rows = table.SortedBy(&SubTableItem_RuneSummonLevel::needCount);

    int32_t reached = 0, highest = INT32_MIN;
    for (int32_t position = 0; const SubTableItem_RuneSummonLevel* row : rows) {
        // An id that isn't a number gives way to the row's place, counted from 0: the third row
        // then means level 2.
        const int32_t level = ParseNumber<int32_t>(row->id).value_or(position);
        // The position must be tested first, as it also counts the rows. With needs of 10, 20 and
        // 30 for levels 1, 2 and 3, a count of 5 gives level 1 and a count of 25 level 2.
        if (position++ == 0 || summonCount >= row->needCount) reached = level;
        highest = std::max(highest, level);
    }
    // Past the last need the highest id wins, even if it stands in an earlier row: levels 1, 3, 2
    // in order of need end at 3, not 2.
    return summonCount >= rows.back()->needCount ? highest : reached;
}

}  // namespace

bool DataNoti::IsRedDot() const {
    const PlayerData* player = JPlayerDataManager::MyPlayerData();
    return player && IsLitFor(*player);
}

bool DataNoti::IsLitFor(const PlayerData& player) const {
    const auto isLit = [&](const DataNoti* child) { return child->IsLitFor(player); };
    return std::ranges::any_of(childNotis, isLit) || Check(player);
}

// What the server says

bool DataNoti_RedDotKey::Check(const PlayerData& player) const {
    return player.Get<SubPlayerData_GameInfo>().IsRedDot(_redDotKey);
}

bool DataNoti_MultiEventPass::Check(const PlayerData& player) const {
    // Ids below 1 name no pass, so the store isn't asked.
    if (_passId < 1) return false;
    const auto dots = player.Get<SubPlayerData_EventPass>().GetRedDot(_passId);
    // The type Reward reads the field `pass`; Any reads `any`.
    return _type == eType::Mission ? dots.mission : _type == eType::Reward ? dots.pass : dots.any;
}

// Something to spend

bool DataNoti_AssetCount::Check(const PlayerData& player) const { return Has(player, _assetId); }

bool DataNoti_Contents::Check(const PlayerData& player) const {
    if (!IsOpen(player, _contentsId)) return false;
    // Only these two contents wait for a season here. For the others, being open and having the
    // ticket is enough.
    if (_contentsId == ContentId::DealBoss && player.Get<SubPlayerData_DealBoss>().IsSeasonReadyTime()) return false;
    if (_contentsId == ContentId::DragonLeague && player.Get<SubPlayerData_RankingPVP>().IsSeasonReadyTime()) {
        return false;
    }
    // Named with its class to reach the base's test of the asset; a plain Check would call this
    // method again without end.
    return DataNoti_AssetCount::Check(player);
}

bool DataNoti_TreasureTicket::Check(const PlayerData& player) const {
    return Has(player, AssetId::Asset_TreasureSummonTicket_0) || Has(player, AssetId::Asset_TreasureSummonTicket_1);
}

bool DataNoti_Rune::Check(const PlayerData& player) const {
    if (Has(player, AssetId::Asset_RuneSummonTicket)) return true;
    const auto& runes = player.Get<SubPlayerData_RuneInfo>();
    const bool isFestival = player.Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::RuneSummon) != nullptr;
    // Free summons count only while the event is open; outside it the remaining ones light
    // nothing.
    if (isFestival && runes.GetRemainFreeSummonCount() > 0) return true;
    const auto level = RuneSummonLevel(player.table->Get<SubTable_RuneSummonLevel>(), runes.SummonCount());
    // Lit while the level reached is above the one rewarded: level 4 against 3 lights it, 4
    // against 4 doesn't. Without rows there is no level and no dot.
    return level && *level > runes.SummonRewardLevel();
}

bool DataNoti_DragonSummon::Check(const PlayerData& player) const {
    return IsOpen(player, ContentId::DragonSummon) &&
           JTimer::Instance()->Get_UTCNow() > player.Get<SubPlayerData_GameInfo>().SummonDragonResetTime();
}

// Something to grow

bool DataNoti_DragonEvo::Check(const PlayerData& player) const {
    return LineCan(player, _evoSetId, &DataEvolutionSet::IsEnableEvolution);
}

bool DataNoti_DragonAwaken::Check(const PlayerData& player) const {
    return LineCan(player, _evoSetId, &DataEvolutionSet::IsEnableAwaken);
}

bool DataNoti_TamerLevelUp::Check(const PlayerData& player) const {
    if (!IsOpen(player, ContentId::Tamer)) return false;
    const DataGoddessCloth* cloth = player.Get<SubPlayerData_GoddessCloth>().Get_DataCloth(_tamerId);
    // A cloth at level 0 or at its maximum stays dark, whatever IsEnableLevelUp would say.
    return cloth && cloth->level != 0 && !cloth->IsMaxLevel() && cloth->IsEnableLevelUp();
}

// Something to take

bool DataNoti_DragonStory::Check(const PlayerData& player) const {
    return LineCan(player, _evoSetId, &DataEvolutionSet::IsEnableStoryReward);
}

bool DataNoti_Attendance::Check(const PlayerData& player) const {
    const DataAttendance* attendance = player.Get<SubPlayerData_Attendance>().GetAttendanceInfo(_id);
    return attendance && attendance->CanReward();
}

// The clan's attendance has a fixed id, so the base's lookup serves it too.
DataNoti_ClanAttendance::DataNoti_ClanAttendance()
    : DataNoti_Attendance(SubPlayerData_Attendance::CLAN_ATTENDANCE_ID) {}

bool DataNoti_ClanAttendance::Check(const PlayerData& player) const {
    // A clanId of 0 means no clan and hides the dot even when the attendance record could give a
    // reward.
    return player.profile.clanId != 0 && DataNoti_Attendance::Check(player);
}

bool DataNoti_ShopFreeItem::Check(const PlayerData& player) const {
    return player.Get<SubPlayerData_Shop>().HasFreeItem(_category);
}

bool DataNoti_StarRoad::Check(const PlayerData& player) const {
    const auto& info = player.Get<SubPlayerData_GameInfo>();
    // Rewards are taken in order of index, so one number tells what is gone. At index 3 with a
    // point of 40, a gauge of 50 and last taken 2 light the dot; once 3 is taken, 3 < 3 fails.
    const auto isWaiting = [&](const SubTable_StarRoad& road, int32_t gauge, int32_t lastTaken) {
        const SubTableItem_StarRoad* row = road.Get_Item(_index);
        return row && gauge >= row->point && lastTaken < _index;
    };
    const Table& table = *player.table;
    // Any type but kStarRoad is read as the ancient road, with its own gauge and last index.
    return _type == kStarRoad
               ? isWaiting(table.Get<SubTable_StarRoad>(), info.StarRoadGauge(), info.StarRoadGetRewardLastIdx())
               : isWaiting(table.Get<SubTable_AncientRoad>(), info.AncientRoadGauge(),
                           info.AncientRoadGetRewardLastIdx());
}

bool DataNoti_PayEvent::Check(const PlayerData& player) const {
    const auto& payments = player.Get<SubPlayerData_AccumPaymentInfo>();
    const auto hasReachedAStep = [&](const auto& progress) {
        return std::ranges::any_of(payments.GetStepTableItems(), [&](const SubTableItem_PayEventStep* step) {
            // Negative progress counts as 0. With step 2 rewarded and 500 points, step 3 lights
            // the dot if it needs 400, but not if it needs 600. A step with id 0 never does.
            return step->id > std::max(progress.rewardedStep, 0) && step->needPoint <= std::max(progress.point, 0);
        });
    };
    // A current event decides alone: even when it has nothing to give, the last reward info isn't
    // asked.
    if (payments.EventInfo()) return hasReachedAStep(*payments.EventInfo());
    return payments.LastRewardInfo() && hasReachedAStep(*payments.LastRewardInfo());
}
