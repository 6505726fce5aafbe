/*
 * Declares the actions for achievements, quests and the story, with their inputs, reasons for
 * refusal and logs. Those that declare a Run act on the player or write a log, and the rest follow
 * ClientActionItem.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/EnterBattleCharacterInfo.h"
#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/goods/Asset.h"

// Quests, achievements and the story.

struct ActionItem_AchievementGrowth_GroupLevelUp : ClientActionItem {
    // Set only when the group exists; an unknown `groupId` gives Error and leaves `failType` at
    // AlreadyMaxLevel, its zero value.
    enum class FailType { AlreadyMaxLevel, NotEnoughPoint };
    std::string groupId;
    // Run hands this on to the store and does not read it itself, so the checks before a level-up
    // are the same either way.
    bool levelUpWithAllPoints = false;
    FailType failType = {};
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_Dialogue_End : ClientActionItem {
    struct Log : ActionLog {
        std::string dialogueId;
    };
    std::string dialogueId;
};

struct ActionItem_Pass_OnlinePassPointUp : ClientActionItem {};

struct ActionItem_Quest_ShowCharInfomation : ClientActionItem {
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_Quest_ShowCharTotalRefund : ClientActionItem {
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_Quest_TakeReward : ClientActionItem {
    enum class FailType { Hide, NotOpen, NotTermsComplete, MaxStep };
    struct Log : ActionLog {
        std::string questId;
        int32_t step = 0;
    };
    std::string questId;
    FailType failType = {};
    // Run does not fill this list, so it is empty unless other code sets it.
    AssetList rewardAsset_List;
    std::vector<EnterBattleCharacterInfo> enterBattleCharInfoList;
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_SpecialMission_Refresh : ClientActionItem {};

struct ActionItem_SynopsisEnd : ClientActionItem {};

struct ActionItem_WeeklyQuest_Reset : ClientActionItem {
    // Named like the reason of the account's weekly reset but a separate type, so one cannot be
    // assigned to the other.
    enum class FailType { NotYetRefreshDayOfWeek };
    FailType failType = {};
};
