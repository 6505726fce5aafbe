/*
 * Carries the data of guild boss and conquest battles, from the request to start to the outcome.
 * The end of a conquest holds the result as well as a log type with its own fields for step and
 * battle end, which must be filled separately. None of these types overrides Run.
 */
#pragma once

#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/battles/ContentResult.h"
#include "client/data/player/goods/Asset.h"
#include "client/net/records/GuildTypes.h"

// The battles of a guild.

struct ActionItem_GuildBoss_End : ClientActionItem {
    enum class FailType {};
    FailType failType = {};
};

struct ActionItem_GuildBoss_Start : ClientActionItem {
    enum class FailType { CalcTime, NotEnoughTicket, TeamPresetDuplication, NotEnoughTeamPresetCount };
    FailType failType = {};
};

struct ActionItem_GuildConquest_End : ClientActionItem {
    enum class FailType { NotEnoughTicket, NotEnoughTeamPreset };
    struct Log : ActionLog {
        std::string levelId;
        int32_t stepIndex = 0, clearTime = 0;
        BattleEndType battleEndType = {};
        int32_t cureSeasonTotalBattleCount = 0;
    };
    BattleEndType battleEndType = {};
    int32_t clearMultiplyTime = 0;
    std::string seasonId, difficultyLevelId;
    int32_t difficultyLevelIndex = 0, stepIndex = 0;
    int64_t playerUid = 0;
    AssetList addedAssetList;
    FailType failType = {};
    ContentResult contentResult;
    int32_t prevGuildContributionLevel = 0;
    // Kept as a starting value and a gain, so a reader has to add them: 900 and 150 make 1050.
    int64_t prevGuildContributionExp = 0, addedGuildContributionExp = 0;
    AssetList addedGuildRewardAssets;
};

struct ActionItem_GuildConquest_Start : ClientActionItem {
    // NotEnoughTicket is 1 here but 0 in the end action, so do not pass reasons between the two as
    // numbers.
    enum class FailType { NotBattleTime, NotEnoughTicket, NotEnoughTeamPreset, LevelAllClear, NotDailyChallengeCount };
    struct Log : ActionLog {};
    std::string levelId;
    FailType failType = {};
};
