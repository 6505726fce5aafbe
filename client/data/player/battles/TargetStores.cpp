/*
 * Stores the target of an attack or a raid for the coming battle, together with its occasion.
 */
#include "client/data/player/battles/TargetStores.h"

#include "client/net/commands/PlunderCommands.h"

STORE(SubPlayerData_AttackInfo);
STORE(SubPlayerData_RaidInfo);

void TargetStore::SetOccasion(std::string_view revengeId, bool isTutorial) {
    // Both values are replaced, so an ordinary attack with an empty id ends an earlier revenge.
    _revengeId = revengeId;
    _isTutorial = isTutorial;
}

void SubPlayerData_AttackInfo::Apply(const ResAttackTarget& answer, std::string_view revengeId, bool isTutorial) {
    if (!answer.targetUser) return;
    _targetDeckInfo = answer.targetUser;
    SetOccasion(revengeId, isTutorial);
}

void SubPlayerData_RaidInfo::Apply(const ResRaidTarget& answer, std::string_view revengeId, bool isTutorial) {
    // Checked before anything is written, so that owner, gold and tickets always come from one
    // answer.
    if (!answer.targetUserInfo) return;
    _targetUserInfo = answer.targetUserInfo;
    _totalGold = answer.totalGold;
    _ticketCnt = answer.ticketCount;
    SetOccasion(revengeId, isTutorial);
}
