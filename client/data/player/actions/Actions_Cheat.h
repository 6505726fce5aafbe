/*
 * Declares the developer's actions, which derive from CheatActionItem and so differ by type from
 * what players do. The caller fills in the fields and Run then applies them to the player. The
 * stage success and the immediate rush answer Fail at once, and the types without a Run follow
 * their base class.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/StageTypes.h"
#include "client/data/player/actions/ActionItem.h"

// The developer's tools.

/// For the first group.
struct CheatActionItem_AchievementGrowthGroupPointUp : CheatActionItem {
    // Added to the group's current points, not put in their place: 50 on top of 120 gives 170.
    int32_t addPoint = 0;
    ActionResultType Run(PlayerData& player) override;
};

struct CheatActionItem_AssetCountable_Add : CheatActionItem {};

struct CheatActionItem_Campaign_StageSuccess : CheatActionItem {
    int32_t addStageCount = 0;
    int16_t multipliedSuccessDuration = 0;
    StageClearTotalReward totalReward;
    bool isFirstClear = false, isGoddessLevelUp = false, isChallengeGradeUp = false,
         isUpdatedFarthestStage_ForAllWorld = false, isNewRecord = false, isFarthestClearedStage = false;
    // Run neither reads nor fills the fields above, so they keep whatever the caller put there.
    ActionResultType Run(PlayerData&) override { return Fail; }
};

struct CheatActionItem_Character_AwakeningLevelUp : CheatActionItem {
    // The same first three reasons, in the same order, as the player's own awakening action; the
    // ones about cost are left out.
    enum class FailType { MaxLevel, InvalidRarity, NotEnoughStar };
    std::string evolSetId;
    int32_t levelUpCount = 0;
    FailType failType = {};
};

struct CheatActionItem_Character_ConstellationStarActive : CheatActionItem {
    enum class FailType { NotActive, AlreadyActive };
    std::string evolsetId, constellationId;
    int32_t starIndex = 0;
    FailType failType = {};
};

struct CheatActionItem_Character_LevelUp : CheatActionItem {
    // Run refuses with MaxLevel alone, as it takes no payment. An unknown stage gives Error and
    // leaves `failType` untouched.
    enum class FailType { MaxLevel, NotEnoughCost };
    std::string charId;
    // The number of levels to add, not the level to reach.
    int32_t addLevel = 0;
    FailType failType = {};
    ActionResultType Run(PlayerData& player) override;
};

struct CheatActionItem_Character_Remove : CheatActionItem {
    std::string characterId;
};

/// For all skills of the line of this stage.
struct CheatActionItem_Character_SkillLevelUp : CheatActionItem {
    int32_t addLevel = 0;
    // Any stage of the line will do, since Run uses it just to find the line.
    std::string charId;
    ActionResultType Run(PlayerData& player) override;
};

struct CheatActionItem_Character_SkillLevelUpAll : CheatActionItem {
    int32_t addLevel = 0;
    ActionResultType Run(PlayerData& player) override;
};

/// Either kind of gems stands for all gems.
struct CheatActionItem_ConsumeAll : CheatActionItem {
    // Run may rewrite this, so keep a copy if the original id is needed afterwards.
    std::string assetId;
    ActionResultType Run(PlayerData& player) override;
};

struct CheatActionItem_Content_UnlockAll : CheatActionItem {};

struct CheatActionItem_DialogueCheck : CheatActionItem {};

struct CheatActionItem_EggBoost : CheatActionItem {};

struct CheatActionItem_Error : CheatActionItem {};

struct CheatActionItem_FakeCombineCharacter : CheatActionItem {
    // Added to the running counter: 5 on a count of 20 gives 25.
    int64_t addCount = 0;
    ActionResultType Run(PlayerData& player) override;
};

struct CheatActionItem_FakeSortie : CheatActionItem {
    int64_t addCount = 0;
    ActionResultType Run(PlayerData& player) override;
};

struct CheatActionItem_GoddessCloth_AddLevel : CheatActionItem {};

struct CheatActionItem_Inbox_Add : CheatActionItem {};

struct CheatActionItem_LogIn_TimeAdd : CheatActionItem {
    int64_t addSceonds = 0;
};

struct CheatActionItem_RepeatRushImmediate : CheatActionItem {
    ActionResultType Run(PlayerData&) override { return Fail; }
};

struct CheatActionItem_SelectQuest : CheatActionItem {
    std::string questId;
};
