/*
 * Holds the last raid info, derives the season's stage from it and turns damage into points.
 * Storing or resetting the info notifies the change listeners.
 */
#include "client/data/player/battles/SubPlayerData_ClanRaid.h"

#include <cmath>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "engine/values/BigInt.h"
#include "engine/values/Numbers.h"

STORE(SubPlayerData_ClanRaid);

constexpr int32_t kStageCount = 4;

int64_t SubPlayerData_ClanRaid::CalcScore(const BigInt& damage) { return CalcScore(damage, Tables()); }

int64_t SubPlayerData_ClanRaid::CalcScore(const BigInt& damage, const Table& tables) {
    // At least 1, because the damage is divided by it.
    const int32_t softCap = std::max(1, tables.Get_ConfigInt(ConfigId::ClanRaidPointSoftCap));
    const int32_t offset = tables.Get_ConfigInt(ConfigId::ClanRaidPointOffset);
    // With a soft cap of 100, an offset of 50 and damage 100, this is ln 2 * 100 = 69.3 and the
    // next line ln 101 * 50 = 230.8, which makes 3 points. The added 1 keeps the logarithm at 0
    // for no damage.
    const float capped = std::log((damage / softCap + 1).ToFloat()) * float(softCap);
    const float plain = std::log((damage + 1).ToFloat()) * float(offset);
    return Saturate<int64_t>((capped + plain) * 0.01f);
}

// Season 1 gives 0, season 4 gives 3 and season 5 gives 0 again, while season 0 gives -1.
int32_t SubPlayerData_ClanRaid::StageIdx() const { return int32_t((SeasonId() - int64_t{1}) % kStageCount); }

const SubTableItem_StageData* SubPlayerData_ClanRaid::SubTableItem_Stage() const {
    if (StageIdx() < 0) return nullptr;
    return playerData->table->Get<SubTable_StageTable>().Get_Stage(WorldId::ClanBoss, StageIdx());
}

void SubPlayerData_ClanRaid::Apply_ClanBossRaidInfo(const ClanRaidInfoDto& info) {
    _raidInfo = info;
    NotifyChanged();
}

void SubPlayerData_ClanRaid::Apply_ClanBossRaidInfoOrNotify(const std::optional<ClanRaidInfoDto>& info,
                                                            ClanBossRaidActionType type) {
    // Stored first, so that listeners to the action already read the new info. Without one the old
    // info stays.
    if (info) Apply_ClanBossRaidInfo(*info);
    NotifyClanBossRaidAction(type, ActionPhase::AfterReceive);
}

void SubPlayerData_ClanRaid::Reset_ClanBossRaidInfo() {
    _raidInfo.reset();
    NotifyChanged();
}
