/*
 * Holds the messages for what a player does with his dragons: merging, hatching, levelling,
 * evolving, awakening and healing them. A kind of dragon is named by its evoSetId, and an egg by
 * its id. Merging, egg opening and healing have executors, since their answers carry something to
 * apply beyond the common part. A deck in an answer is optional, so that a team untouched by the
 * action needn't be sent.
 */
#pragma once

#include "client/net/Records.h"
#include "client/net/records/DeckInfo.h"
#include "engine/base/Event.h"

struct ReqDragonMerge : ReqCommonDragon {
    std::string evoSetId;
    int32_t count = 0, tutorialIdx = 0;
    FIELDS(ReqDragonMerge, evoSetId, count, tutorialIdx);
};

struct ResDragonMerge : ResUpdateBasic {
    // The executor has work to do when the result is NotEnough, so it must run for a refused
    // merge, too; without this the surplus dragons would stay on the field.
    static constexpr bool kIsAppliedWhenRefused = true;
    std::vector<DragonGachaResult> mergeResultList;
    std::optional<DeckInfo> deckInfo;  // none: no change
    OrderedMap<std::string, int32_t> awakenStoneHistory;
    FIELDS(ResDragonMerge, mergeResultList, deckInfo, awakenStoneHistory);
};

void RequestExecutor_DragonCombine(PlayerData& player, const ReqDragonMerge& request, const ResDragonMerge& answer);

struct ReqDragonEggOpen : ReqCommonDragon {
    // Opening an egg waits for its answer without a time limit.
    static constexpr int32_t kTimeOut = kNoTimeOut;
    std::string id;
    int32_t tutorialIdx = 0;
    // Makes the executor remove the fake egg from the game info store as well.
    bool fakeEgg = false;
    FIELDS(ReqDragonEggOpen, id, tutorialIdx, fakeEgg);
};

struct ResDragonEggOpen : ResUpdateBasic {
    std::vector<DragonGachaResult> dragonOpenList;
    std::string dragonEggRemoveId;
    std::optional<DeckInfo> deckInfo;  // none: no change
    OrderedMap<std::string, int32_t> awakenStoneHistory;
    FIELDS(ResDragonEggOpen, dragonOpenList, dragonEggRemoveId, deckInfo, awakenStoneHistory);
};

void RequestExecutor_DragonEggOpen(PlayerData& player, const ReqDragonEggOpen& request, const ResDragonEggOpen& answer);

struct ReqDragonLevelUp : ReqCommonDragon {
    std::string evoSetId;
    int32_t upgradeCount = 0;
    bool multiple = false;
    FIELDS(ReqDragonLevelUp, evoSetId, upgradeCount, multiple);
};

// Has no fields of its own, so whatever a level-up changes has to arrive through ResUpdateBasic.
struct ResDragonLevelUp : ResUpdateBasic {
    FIELDS(ResDragonLevelUp);
};

struct ReqDragonSkillLevelUp : ReqCommonDragon {
    std::string evoSetId;
    int32_t index = 0;  // of the skill's slot
    int32_t upgradeCount = 0;
    FIELDS(ReqDragonSkillLevelUp, evoSetId, index, upgradeCount);
};

struct ResDragonSkillLevelUp : ResUpdateBasic {
    FIELDS(ResDragonSkillLevelUp);
};

struct ReqDragonEvolution : ReqCommonDragon {
    std::string evoSetId;
    FIELDS(ReqDragonEvolution, evoSetId);
};

struct ResDragonEvolution : ResUpdateBasic {
    bool isNew = false;
    FIELDS(ResDragonEvolution, isNew);
};

struct ReqDragonAwaken : ReqCommonDragon {
    std::string evoSetId;
    FIELDS(ReqDragonAwaken, evoSetId);
};

struct ReqDragonUpdateStory : ReqCommonDragon {
    std::string evoSetId;
    int32_t index = 0;  // of the chapter
    FIELDS(ReqDragonUpdateStory, evoSetId, index);
};

struct ResRewardInfo : ResUpdateBasic {
    std::vector<ItemInfo> rewardAssets;
    FIELDS(ResRewardInfo, rewardAssets);
};

struct ReqDragonHeal : ReqCommonDragon {
    // One request heals several dragons, whereas the requests for levelling and evolving name just
    // one.
    std::vector<std::string> evoSetIds;
    // Listeners of OnHealRequested can still set this, as they get the request by non-const
    // reference.
    bool isTutorial = false;
    FIELDS(ReqDragonHeal, evoSetIds, isTutorial);
};

/// Before a team's healing is asked for, so that the tutorial can say that it belongs to a lesson.
const Event<ReqDragonHeal&>& OnHealRequested();

struct ResHealDragon : ResUpdateBasic {
    std::optional<std::vector<DragonInfo>> healedDragonList;
    FIELDS(ResHealDragon, healedDragonList);
};

void RequestExecutor_DragonHeal(PlayerData& player, const ReqDragonHeal& request, const ResHealDragon& answer);

struct ReqDragonUpdateStat : ReqCommon {
    // The numbers in a vector have no names, so sender and receiver must agree on their order.
    OrderedMap<std::string, std::vector<double>> dragonStats;
    FIELDS(ReqDragonUpdateStat, dragonStats);
};
