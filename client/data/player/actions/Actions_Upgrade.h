/*
 * Holds the data of seven client actions that make a player stronger or change an outfit. Each
 * pairs the ids and indexes of its target with its outcome and has a nested Log for the history of
 * the run. Where there is a failType, it starts as the first entry of its enum, so it means
 * something only once the run has failed.
 */
#pragma once

#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/goods/Asset.h"

// Constellations, exceeding, weapons and the tamer's outfits.

struct ActionItem_Constellation_StarActive : ClientActionItem {
    enum class FailType { NotActive, NotEnoughCost, AlreadyActive };
    // The log names the star by one id, while the action finds it by constellationId and
    // starIndex.
    struct Log : ActionLog {
        bool isSuccess = false;
        std::string starId;
    };
    std::string evolsetId, constellationId;
    int32_t starIndex = 0;
    std::vector<int32_t> neighborStarIndexList;
    bool isSuccess = false;
    FailType failType = {};
};

struct ActionItem_Exceed_LevelUp : ClientActionItem {
    enum class FailType { NotEnoughAsset, MaxLevel };
    struct Log : ActionLog {
        std::string evolSetId;
        int32_t exceedIndex = 0, prevLevel = 0, currLevel = 0;
    };
    std::string evolSetId;
    int32_t exceedIndex = 0;
    FailType failType = {};
};

struct ActionItem_Exceed_Refund : ClientActionItem {
    enum class FailType { ZeroLevel, NotEnoughCost };
    struct Log : ActionLog {
        std::string evolSetId;
        // A list, unlike the single prevLevel of a level-up: the refund takes no exceedIndex.
        std::vector<int32_t> prevExceedLevelList;
    };
    std::string evolSetId;
    AssetList addedAssets;
    FailType failType = {};
};

struct ActionItem_GoddessCloth_LevelUp : ClientActionItem {
    // A lack of means has two entries, one for unlocking and one for levelling, so the two cases
    // can be told apart.
    enum class FailType { NotEnoughCostOnUnlock, NotEnoughCostOnLevelUp, MaxLevel, NotUnlock };
    struct Log : ActionLog {
        std::string clothId;
        int32_t prevLevel = 0, addLevel = 0;
    };
    std::string clothId;
    int32_t addLevel = 0;
    FailType failType = {};
    bool isUnlock = false;
};

struct ActionItem_GoddessCloth_PutOn : ClientActionItem {
    enum class FailType { Lock, SameCloth };
    struct Log : ActionLog {
        std::string clothId;
    };
    std::string clothId;
    FailType failType = {};
};

struct ActionItem_Weapon_Active : ClientActionItem {
    enum class FailType { NotEnoughSkillLevel, AlreadyActive, NotEnoughCost };
    struct Log : ActionLog {
        std::string evolSetId;
    };
    std::string evolSetId;
    FailType failType = {};
};

// This action has no FailType; isSuccess is its only own sign of the outcome. The id is spelt
// evolsetId here but evolutionSetId in the log, which matters when searching by name.
struct ActionItem_Weapon_LevelUp : ClientActionItem {
    struct Log : ActionLog {
        std::string evolutionSetId;
        bool levelUpSuccess = false;
        int32_t prevLevel = 0, afterLevel = 0;
    };
    std::string evolsetId;
    bool isSuccess = false;
    int32_t seed = 0, phase = 0;
};
