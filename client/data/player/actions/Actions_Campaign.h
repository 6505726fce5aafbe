/*
 * Holds the campaign's requests and the results that go with them. Each type here that overrides
 * Run answers Fail at once, without reading the player's data or writing its own fields. Its
 * optionals therefore stay empty and its `failType` stays at the first name unless other code sets
 * them. The rank refresh has no override and follows its base class.
 */
#pragma once

#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/actions/CampaignResults.h"
#include "client/data/player/battles/ContentResult.h"

// The campaign. Only the server moves it on, so all that would do so fail.

struct ActionItem_Campaign_ChapterSelect : ClientActionItem {
    enum class FailType { NotClearStage, AlreadySameStage, NotExistBestStageInfo, NotExistBestChapterInfo };
    struct Log : ActionLog {
        int32_t stageIndex = 0;
    };
    int32_t stageIndex = 0;
    FailType failType = {};
    // No reason comes with this Fail: `failType` still reads NotClearStage, its zero value,
    // whatever `stageIndex` was asked for.
    ActionResultType Run(PlayerData&) override { return Fail; }
};

struct ActionItem_Campaign_OfflineRepeatReward : ClientActionItem {
    enum class FailType { FirstChapterInFirstArea };
    struct Log : ActionLog {
        std::string worldId;
        bool getOfflineReward = false;
        int32_t clearedStageIndexStart = 0, clearedStageIndexEnd = 0, repeatedLastStageCount = 0;
        int64_t realElapseTimeSec = 0, trimElapseTimeSec = 0;
    };
    // Being optional, it keeps "no result" apart from a result whose counts are zero.
    std::optional<Campaign_OfflineReward_RepeatResultInfo> campaign_OfflineRepeatReward_ResultInfo;
    ContentResult contentResult;
    FailType failType = {};
    ActionResultType Run(PlayerData&) override { return Fail; }
};

struct ActionItem_Campaign_RefreshRank : ClientActionItem {
    std::string worldId;
    int64_t rankIndex = 0;
};

struct ActionItem_Campaign_RepeatRush : ClientActionItem {
    enum class FailType { NotEnoughAsset, NeverCleared, FirstChapterInFirstArea };
    std::optional<DataRepeatRushResult> rushInfo;
    FailType failType = {};
    ActionResultType Run(PlayerData&) override { return Fail; }
};

struct ActionItem_Campaign_Rush : ClientActionItem {
    enum class FailType { NotEnoughAsset, NowBestStage };
    using Log = RushLog;
    // Still empty after Run, so test it before use.
    std::optional<RushInfo> rushInfo;
    FailType failType = {};
    ActionResultType Run(PlayerData&) override { return Fail; }
};
