#pragma once

#include "client/data/player/ChangeNotifier.h"
#include "client/data/player/PlayerData.h"
#include "client/net/records/ClanRaidInfo.h"

class BigInt;
struct SubTableItem_StageData;

enum class ClanBossRaidActionType { None, Info };
NAMES(ClanBossRaidActionType, None, Info);

/// The season of the clan's raid on its boss.
class SubPlayerData_ClanRaid : public SubPlayerData, public ChangeNotifier {
public:
    /// The raid points that so much damage earns. They grow with its logarithm.
    static int64_t CalcScore(const BigInt& damage);
    static int64_t CalcScore(const BigInt& damage, const Table& tables);

    void SetInitialData() override { _raidInfo.reset(); }

    /// Null until the server has told; each answer replaces it.
    const ClanRaidInfoDto* RaidInfo() const { return _raidInfo ? &*_raidInfo : nullptr; }
    bool HasRaidInfo() const { return _raidInfo.has_value(); }
    int32_t SeasonId() const { return _raidInfo ? _raidInfo->seasonId : 1; }
    int64_t BestScore() const { return _raidInfo ? _raidInfo->myBestScore : 0; }
    /// The seasons take turns among four stages. Before the first it is negative, and there is no stage.
    int32_t StageIdx() const;
    const SubTableItem_StageData* SubTableItem_Stage() const;

    void Apply_ClanBossRaidInfo(const ClanRaidInfoDto& info);
    /// The request has come to its end even when its answer has no record.
    void Apply_ClanBossRaidInfoOrNotify(const std::optional<ClanRaidInfoDto>& info, ClanBossRaidActionType type);
    void Reset_ClanBossRaidInfo();

    void NotifyClanBossRaidAction(ClanBossRaidActionType type, ActionPhase phase) const {
        OnClanBossRaidAction.Notify(type, phase);
    }
    ActionEvent<ClanBossRaidActionType> OnClanBossRaidAction;

private:
    std::optional<ClanRaidInfoDto> _raidInfo;
    FIELDS(SubPlayerData_ClanRaid, _raidInfo);
};
