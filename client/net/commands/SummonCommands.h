/*
 * Holds the messages of the dragon summon: its state and reset, the summon itself, the choice of a
 * dragon, buying an egg and the multiple. Only the state answer has an executor here, which keeps
 * the next reset time; the other values are there for whoever receives the answer.
 */
#pragma once

#include "client/net/Records.h"

struct ReqSummonReset : ReqCommon {
    bool pass = false;
    FIELDS(ReqSummonReset, pass);
};

struct ResDragonSummonInfo : ResUpdateBasic {
    int32_t resetCnt = 0, selectDragonId = 0, multiple = 0;
    bool isGetSelectDragon = false, isReset = false;
    /* nextResetAtMsUtc is the one value that RequestExecutor_SummonDragonInfo stores. It is a
       point in time in milliseconds UTC, unlike weeklyResetRemainTime below, which is a remaining
       time. */
    int64_t lastResetSlot = 0, nextResetAtMsUtc = 0;
    std::vector<int32_t> summonIdList, getList, addFragment;
    OrderedMap<std::string, int32_t> fragmentBuyCnt;
    int64_t weeklyResetRemainTime = 0;
    std::vector<int32_t> buyFragmentDragons;
    FIELDS(ResDragonSummonInfo, resetCnt, selectDragonId, multiple, isGetSelectDragon, isReset, lastResetSlot,
           nextResetAtMsUtc, summonIdList, getList, addFragment, fragmentBuyCnt, weeklyResetRemainTime,
           buyFragmentDragons);
};

void RequestExecutor_SummonDragonInfo(PlayerData& player, const ReqCommon& request, const ResDragonSummonInfo& answer);

struct ReqDragonSummmon : ReqCommon {
    int32_t multiple = 0;
    FIELDS(ReqDragonSummmon, multiple);
};

struct ResDragonSummon : ResUpdateBasic {
    std::vector<int32_t> getList;
    int32_t summonId = 0;
    OrderedMap<std::string, int32_t> awakenStoneHistory;
    /* Null when the answer brings no result, so check it before use. */
    std::optional<DragonGachaResult> summonResult;
    FIELDS(ResDragonSummon, getList, summonId, awakenStoneHistory, summonResult);
};

struct ReqDragonSummmonSelect : ReqCommon {
    int64_t id = 0;
    FIELDS(ReqDragonSummmonSelect, id);
};

struct ReqDragonSummmonBuyEgg : ReqCommon {
    int64_t eggId = 0;
    FIELDS(ReqDragonSummmonBuyEgg, eggId);
};

struct ResDragonSummonBuyEgg : ResUpdateBasic {
    /* Has the same form as the field in ResDragonSummonInfo, but no executor here merges the two. */
    OrderedMap<std::string, int32_t> fragmentBuyCnt;
    FIELDS(ResDragonSummonBuyEgg, fragmentBuyCnt);
};

struct ResSummonIncMutiple : ResUpdateBasic {
    int32_t multiple = 0;
    FIELDS(ResSummonIncMutiple, multiple);
};
