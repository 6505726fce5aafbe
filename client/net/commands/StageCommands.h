/*
 * Carries the messages that begin, finish and skip game modes, and those for star road and
 * tutorial rewards. The finish requests build on a common one and add what their mode needs. The
 * begin and finish answers keep the part that differs by mode as JSON text, which the caller reads
 * with GetInfo. The executors declared here run on the answers to star road and tutorial requests.
 */
#pragma once

#include "client/net/JsonInText.h"
#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "engine/base/Event.h"
#include "engine/values/BigInt.h"

struct ReqBeginGame : ReqCommonDragon {
    std::string mode;
    int32_t index = 0, deckIndex = 0;
    FIELDS(ReqBeginGame, mode, index, deckIndex);
};

// Its FIELDS names only what is added here; the inherited fields are listed by ReqBeginGame. The
// finish requests below follow the same pattern.
struct ReqClanBeginGame : ReqBeginGame {
    int32_t seasonId = 0;
    FIELDS(ReqClanBeginGame, seasonId);
};

struct ResBeginStage : ResUpdateBasic {
    std::string param;  // JSON, whose form depends on the mode

    // Parses the text anew on each call, so keep the result if it is needed more than once. The
    // caller must choose the T that fits the mode he asked for.
    template <class T> T GetInfo() const { return ReadJsonInText<T>(param); }

    FIELDS(ResBeginStage, param);
};

struct ReqFinishGame : ReqCommonDragon {
    // The limit finds its field by name. This struct has no score itself, but the deal boss and
    // clan boss requests inherit the limit along with the rest.
    static constexpr Limit kLimits[] = {{"score", 0, INT64_MAX}};  // of the modes that have one
    std::string mode;
    int32_t index = 0;
    bool success = false;
    OrderedMap<std::string, std::vector<double>> dragonStats;
    FIELDS(ReqFinishGame, mode, index, success, dragonStats);
};

struct ReqCampaignFinishGame : ReqFinishGame {
    bool quickClear = false;
    FIELDS(ReqCampaignFinishGame, quickClear);
};

struct ReqDailyBossFinishGame : ReqFinishGame {
    std::vector<int64_t> helperUids;
    FIELDS(ReqDailyBossFinishGame, helperUids);
};

struct ReqDealBossFinishGame : ReqFinishGame {
    int32_t phase = 0;
    bool isTutorial = false;
    BigInt score;
    std::vector<int64_t> helperUids;
    FIELDS(ReqDealBossFinishGame, phase, isTutorial, score, helperUids);
};

struct ReqClanBossFinishGame : ReqFinishGame {
    int32_t phase = 0, seasonId = 0;
    BigInt score;
    FIELDS(ReqClanBossFinishGame, phase, seasonId, score);
};

struct ResFinishStage : ResUpdateBasic {
    std::string param;  // JSON, whose form depends on the mode
    std::vector<ItemInfo> rewardAssets;

    // As in ResBeginStage, T must match the mode that was finished, since nothing in the answer's
    // own fields names it.
    template <class T> T GetInfo() const { return ReadJsonInText<T>(param); }

    FIELDS(ResFinishStage, param, rewardAssets);
};

struct ReqSkipDealBoss : ReqCommonDragon {
    int32_t count = 0;
    FIELDS(ReqSkipDealBoss, count);
};

struct ReqSkipDailyBoss : ReqCommonDragon {
    std::string worldId;
    int32_t count = 0;
    FIELDS(ReqSkipDailyBoss, worldId, count);
};

struct ResSkipDealBoss : ResUpdateBasic {
    std::vector<ItemInfo> rewardAssets;
    FIELDS(ResSkipDealBoss, rewardAssets);
};

struct ReqGetStarRoadReward : ReqCommon {
    static constexpr int32_t kTimeOut = kNoTimeOut;
    int32_t type = 0;
    FIELDS(ReqGetStarRoadReward, type);
};

struct ResStarRoadReward : ResUpdateBasic {
    std::vector<ItemInfo> rewards;
    FIELDS(ResStarRoadReward, rewards);
};

void RequestExecutor_GetStarRoadReward(PlayerData& player, const ReqGetStarRoadReward& request,
                                       const ResStarRoadReward& answer);
// Raised by RequestExecutor_GetStarRoadReward. It carries no data, so a listener learns only that
// an answer has come.
const Event<>& OnStarRoadRewardApplied();

struct ReqTutorialComplete : ReqCommonDragon {
    int32_t tutorialIdx = 0, tutorialStep = 0;
    FIELDS(ReqTutorialComplete, tutorialIdx, tutorialStep);
};

struct ResTutorial : ResUpdateBasic {
    // Null where the step gives nothing; RequestExecutor_Tutorial then returns at once.
    std::optional<ItemInfo> reward;
    FIELDS(ResTutorial, reward);
};

void RequestExecutor_Tutorial(PlayerData& player, const ReqTutorialComplete& request, const ResTutorial& answer);
