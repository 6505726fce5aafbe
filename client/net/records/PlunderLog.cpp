/*
 * Turns the texts of a plunder log into typed values, and sorts an attack by its shields. Nothing
 * is cached: each call parses again, so keep the result when it is needed repeatedly.
 */
#include "client/net/records/PlunderLog.h"

#include <algorithm>

#include "client/DOduradira/Util/Extensions/EnumHelper.h"
#include "client/net/JsonInText.h"

ReasonDetail::eAttackState ReasonDetail::GetAttackState() const {
    const auto shielded = std::ranges::count(attackInfos, true, &ReasonAttackInfo::usingShield);
    // Tested first, so an attack without any dragons counts as perfect and not as AllShielded,
    // though 0 equals 0 there too. One shield among three dragons gives NormalAttack.
    if (shielded == 0) return eAttackState::PerfectAttack;
    return shielded == std::ssize(attackInfos) ? eAttackState::AllShielded : eAttackState::NormalAttack;
}

eReason PlunderLog::GetReason() const { return EnumHelper::ParseOrDefault<eReason>(reason); }

ReasonDetail PlunderLog::GetReasonDetailInfo() const { return ReadJsonInText<ReasonDetail>(reasonDetail); }
