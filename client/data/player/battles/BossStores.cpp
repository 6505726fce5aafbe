/*
 * Answers questions about the chosen helpers of a boss battle and about the ranking season of the
 * deal boss. The helper methods filter the one list that the window has set and return copies. The
 * best score is kept with the id of its season, and both are written together, so that reading it
 * can tell whether it still counts.
 */
#include "client/data/player/battles/BossStores.h"

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "client/data/tables/battles/SubTable_StageTable.h"

STORE(SubPlayerData_DailyBoss);
STORE(SubPlayerData_DealBoss);

std::vector<NetDataCharacter> BossStore::HelperDragons() const {
    std::vector<NetDataCharacter> dragons;
    for (const HelperFriendInfo& helper : HelperDragonList) {
        // A helper may lend no dragon and is then skipped, so this list can be shorter than
        // HelperUids and the indexes of the two need not match.
        if (helper.helperDragon) dragons.push_back(*helper.helperDragon);
    }
    return dragons;
}

std::vector<int64_t> BossStore::HelperUids() const {
    std::vector<int64_t> uids;
    for (const HelperFriendInfo& helper : HelperDragonList) uids.push_back(helper.uid);
    return uids;
}

std::vector<HelperFriendInfo> BossStore::GetFriendRequestUidList() const {
    std::vector<HelperFriendInfo> strangers;
    for (const HelperFriendInfo& helper : HelperDragonList) {
        if (helper.recommandUser) strangers.push_back(helper);
    }
    return strangers;
}

const SubTableItem_StageData* SubPlayerData_DealBoss::SubTableItem_Stage() const {
    return playerData->table->Get<SubTable_StageTable>().Get_Stage(WorldId::DealBoss, StageIdx);
}

bool SubPlayerData_DealBoss::IsSeasonReadyTime() const {
    return !playerData->table->Get<SubTable_RankingSeason>().GetCurrentSeasonData();
}

TimeSpan SubPlayerData_DealBoss::GetRemindSeasonOpenTime() const {
    return playerData->table->Get<SubTable_RankingSeason>().TimeUntilNextSeason();
}

void SubPlayerData_DealBoss::SetBestScore(int64_t score) {
    // Replaces the old score without comparing: 900 after 1000 leaves 900.
    _bestScore = score;
    _seasonOfBest = playerData->table->Get<SubTable_RankingSeason>().GetCurrentSeasonID();
}

int64_t SubPlayerData_DealBoss::BestScore() const {
    // Nothing is erased when a season ends. The stored score just reads as 0 once its season is
    // over.
    return playerData->table->Get<SubTable_RankingSeason>().IsOver(_seasonOfBest) ? 0 : _bestScore;
}
