/*
 * Holds the messages for founding, changing, finding and joining clans, for their members, skills
 * and boss raid. Requests name a clan by its id, and answers bring back clans together with the
 * profiles needed to show them. Skill and raid answers have executors, declared next to their
 * structs, which take the request's own type as well as the answer's.
 */
#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "client/net/records/ClanRaidInfo.h"

struct ReqClanCreate : ReqCommon {
    // A name shorter than 4 or longer than 20 is out of range, whereas the notice may be empty.
    static constexpr Limit kLimits[] = {{"name", 4, 20}, {"notice", 0, 200}};
    std::string name, notice;
    bool autoJoin = false;
    int32_t reqStar = 0;
    std::string emblemFlag, emblemSymbol;
    FIELDS(ReqClanCreate, name, notice, autoJoin, reqStar, emblemFlag, emblemSymbol);
};

struct ReqClanModify : ReqCommon {
    // The request has no name field, so a clan can't be renamed with it.
    static constexpr Limit kLimits[] = {{"notice", 0, 200}};
    int64_t id = 0;
    std::string notice;
    bool autoJoin = false;
    int32_t reqStar = 0;
    std::string emblemFlag, emblemSymbol;
    FIELDS(ReqClanModify, id, notice, autoJoin, reqStar, emblemFlag, emblemSymbol);
};

struct ResClanMainInfo : ResUpdateBasic {
    std::optional<ClanInfo> clan;
    std::optional<Profile> leaderProfile;
    FIELDS(ResClanMainInfo, clan, leaderProfile);
};

struct ReqClanSearch : ReqCommon {
    std::string name;
    FIELDS(ReqClanSearch, name);
};

struct ReqClanListInfo : ReqCommon {
    bool autoJoin = false;
    int32_t reqStar = 0;
    FIELDS(ReqClanListInfo, autoJoin, reqStar);
};

struct ResClanListInfo : ResUpdateBasic {
    std::vector<ClanInfo> clanList;
    OrderedMap<int64_t, Profile> leaderProfileMap;
    FIELDS(ResClanListInfo, clanList, leaderProfileMap);
};

/// Serves all commands that name only the clan.
struct ReqClanJoin : ReqCommon {
    int64_t id = 0;
    FIELDS(ReqClanJoin, id);
};

struct ResClanJoin : ResUpdateBasic {
    std::vector<ClanInfo> pendingList;
    // Test this before use, since the answer can bring the pending clans alone.
    std::optional<ClanInfo> clan;
    FIELDS(ResClanJoin, pendingList, clan);
};

/// The leader's decision on one player.
struct ReqClanEvent : ReqCommon {
    int64_t id = 0, targetUid = 0;
    FIELDS(ReqClanEvent, id, targetUid);
};

struct ResClanMembers : ResUpdateBasic {
    std::vector<Profile> members;
    FIELDS(ResClanMembers, members);
};

struct ReqClanGetSkillInfo : ReqCommon {
    int64_t id = 0;
    FIELDS(ReqClanGetSkillInfo, id);
};

struct ReqClanLevelUpSkill : ReqCommon {
    int64_t id = 0;
    int32_t idx = 0;
    FIELDS(ReqClanLevelUpSkill, id, idx);
};

// Answers both skill requests, and nothing in it says which of them was made; the executors know
// that from the request's type.
struct ResClanSkillInfo : ResUpdateBasic {
    std::vector<int32_t> appliedSkills, researchingSkills;
    bool isDone = false;
    FIELDS(ResClanSkillInfo, appliedSkills, researchingSkills, isDone);
};

void RequestExecutor_ClanSkill(PlayerData& player, const ReqClanGetSkillInfo& request, const ResClanSkillInfo& answer);
void RequestExecutor_ClanSkill(PlayerData& player, const ReqClanLevelUpSkill& request, const ResClanSkillInfo& answer);

struct ReqClanBossRaidInfo : ReqCommon {
    // This id has 32 bits, unlike the 64-bit id of the other clan requests, so one taken from
    // those has to be narrowed.
    int32_t clanId = 0;
    FIELDS(ReqClanBossRaidInfo, clanId);
};

struct ResClanBossRaidInfo : ResUpdateBasic {
    std::optional<ClanRaidInfoDto> clanRaidInfo;
    FIELDS(ResClanBossRaidInfo, clanRaidInfo);
};

void RequestExecutor_ClanRaid(PlayerData& player, const ReqClanBossRaidInfo& request,
                              const ResClanBossRaidInfo& answer);
