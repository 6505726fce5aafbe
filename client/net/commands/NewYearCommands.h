/*
 * Declares the requests and answers of the New Year event: its general info, the team match and
 * the four steps of the lucky pouch. Each answer adds one optional part to the common updates of
 * ResUpdateBasic, and the executor overloads at the end pass that part to the player's store.
 */
#pragma once

#include "client/net/Records.h"
#include "client/net/records/NewYearInfo.h"

struct ReqNewyearInfo : ReqCommon {
    FIELDS(ReqNewyearInfo);
};

struct ResNewyearInfo : ResUpdateBasic {
    /* Stays empty when the answer has no such part, and the executor passes it on in that state
       too. */
    std::optional<NewYearInfoDto> newyearInfo;
    FIELDS(ResNewyearInfo, newyearInfo);
};

struct ReqNewyearTeamMatchInfo : ReqCommon {
    FIELDS(ReqNewyearTeamMatchInfo);
};

struct ResNewyearTeamMatchInfo : ResUpdateBasic {
    std::optional<NewYearTeamBattleInfoDto> teamBattleInfo;
    FIELDS(ResNewyearTeamMatchInfo, teamBattleInfo);
};

struct ReqNewyearLuckyPouchInfo : ReqCommon {
    FIELDS(ReqNewyearLuckyPouchInfo);
};

struct ResNewyearLuckyPouchInfo : ResUpdateBasic {
    std::optional<NewYearBagInfoDto> newYearBagInfo;
    FIELDS(ResNewyearLuckyPouchInfo, newYearBagInfo);
};

struct ReqNewyearLuckyPouchStart : ReqCommon {
    /* The event must be named here and in the open and upgrade requests, while the info requests
       above carry no field of their own. */
    int64_t eventId = 0;
    FIELDS(ReqNewyearLuckyPouchStart, eventId);
};

struct ResNewyearLuckyPouchStart : ResUpdateBasic {
    std::optional<NewYearBagStartDto> newYearBagStart;
    FIELDS(ResNewyearLuckyPouchStart, newYearBagStart);
};

struct ReqNewyearLuckyPouchOpen : ReqCommon {
    int64_t eventId = 0;
    /* Only opening sends a level; starting and upgrading name just the event. */
    int32_t level = 0;
    FIELDS(ReqNewyearLuckyPouchOpen, eventId, level);
};

struct ResNewyearLuckyPouchOpen : ResUpdateBasic {
    std::optional<NewYearBagOpenDto> newYearBagOpen;
    FIELDS(ResNewyearLuckyPouchOpen, newYearBagOpen);
};

struct ReqNewyearLuckyPouchUpgrade : ReqCommon {
    int64_t eventId = 0;
    FIELDS(ReqNewyearLuckyPouchUpgrade, eventId);
};

struct ResNewyearLuckyPouchUpgrade : ResUpdateBasic {
    std::optional<NewYearBagUpgradeDto> newYearBagUpgrade;
    FIELDS(ResNewyearLuckyPouchUpgrade, newYearBagUpgrade);
};

/* The request is taken as its base ReqCommon, so the answer's type alone picks the overload. A new
   answer needs an overload of its own. */
void RequestExecutor_NewYear(PlayerData& player, const ReqCommon& request, const ResNewyearInfo& answer);
void RequestExecutor_NewYear(PlayerData& player, const ReqCommon& request, const ResNewyearTeamMatchInfo& answer);
void RequestExecutor_NewYear(PlayerData& player, const ReqCommon& request, const ResNewyearLuckyPouchInfo& answer);
void RequestExecutor_NewYear(PlayerData& player, const ReqCommon& request, const ResNewyearLuckyPouchStart& answer);
void RequestExecutor_NewYear(PlayerData& player, const ReqCommon& request, const ResNewyearLuckyPouchOpen& answer);
void RequestExecutor_NewYear(PlayerData& player, const ReqCommon& request, const ResNewyearLuckyPouchUpgrade& answer);
