#pragma once

#include "client/net/records/DragonInfo.h"
#include "client/net/records/Profile.h"
#include "engine/values/DateTime.h"

enum class eReason { None, Attacked, Raid, Recovery, ActivityLog };
NAMES(eReason, None, Attacked, Raid, Recovery, ActivityLog);

struct ReasonAttackInfo {
    std::string attackedDragon;
    bool usingShield = false;
    FIELDS(ReasonAttackInfo, attackedDragon, usingShield);
};

/// What an attack or raid has done.
struct ReasonDetail {
    enum class eAttackState { PerfectAttack, NormalAttack, AllShielded };
    std::string comment;
    bool revenge = false;
    std::optional<DragonEggInfo> stolenEgg;
    int64_t stolenGold = 0;
    std::vector<ReasonAttackInfo> attackInfos;
    bool isPerfect = false;

    /// By how many of the attacked dragons had a shield: none, some or all.
    eAttackState GetAttackState() const;

    FIELDS(ReasonDetail, comment, revenge, stolenEgg, stolenGold, attackInfos, isPerfect);
};
NAMES(ReasonDetail::eAttackState, PerfectAttack, NormalAttack, AllShielded);

struct PlunderLog {
    std::string id;
    int64_t playerUid = 0;  // the victim
    int64_t attackerUid = 0;
    std::string attackerNickname;
    std::optional<Profile> attackerProfile;
    std::string reason;        // the name of an eReason
    std::string reasonDetail;  // a ReasonDetail as JSON
    DateTime createdDateTime;
    bool revenged = false, eggStealed = false;

    /// None when `reason` names none, whatever its case.
    eReason GetReason() const;
    /// A new record when the text is empty or unreadable.
    ReasonDetail GetReasonDetailInfo() const;

    FIELDS(PlunderLog, id, playerUid, attackerUid, attackerNickname, attackerProfile, reason, reasonDetail,
           createdDateTime, revenged, eggStealed);
};
