#pragma once

#include "client/data/player/PlayerData.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "engine/values/BigInt.h"

struct ResAttackTarget;
struct ResRaidTarget;

/// What the slot machine, or a revenge, hands to a battle at another player's base. An answer without a target
/// changes nothing.
class TargetStore : public SubPlayerData {
public:
    /// Empty unless it is a revenge.
    const std::string& RevengeId() const { return _revengeId; }
    bool IsTutorial() const { return _isTutorial; }
    /// Where the player returns afterwards.
    const std::string& WorldId() const { return _worldId; }
    void SetLastWorld(std::string_view worldId) { _worldId = worldId; }

protected:
    void SetOccasion(std::string_view revengeId, bool isTutorial);

private:
    std::string _revengeId, _worldId;
    bool _isTutorial = false;
    FIELDS(TargetStore, _revengeId, _worldId, _isTutorial);
};

class SubPlayerData_AttackInfo : public TargetStore {
public:
    void Apply(const ResAttackTarget& answer, std::string_view revengeId, bool isTutorial);

    /// The defender. Null before the first attack.
    const NetDataPVPDeck* Get() const { return _targetDeckInfo ? &*_targetDeckInfo : nullptr; }
    int32_t StageIdx() const { return _targetDeckInfo ? _targetDeckInfo->stageIdx : 0; }

private:
    std::optional<NetDataPVPDeck> _targetDeckInfo;
    FIELDS(SubPlayerData_AttackInfo, _targetDeckInfo);
};

class SubPlayerData_RaidInfo : public TargetStore {
public:
    void Apply(const ResRaidTarget& answer, std::string_view revengeId, bool isTutorial);

    /// The owner of the gold. Null before the first raid.
    const NetDataUserBasic* Get() const { return _targetUserInfo ? &*_targetUserInfo : nullptr; }
    /// All that is at stake.
    const BigInt& RewardGold() const { return _totalGold; }
    int32_t TicketCnt() const { return _ticketCnt; }

private:
    std::optional<NetDataUserBasic> _targetUserInfo;
    BigInt _totalGold;
    int32_t _ticketCnt = 0;
    FIELDS(SubPlayerData_RaidInfo, _targetUserInfo, _totalGold, _ticketCnt);
};
