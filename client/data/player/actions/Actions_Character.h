/*
 * Declares what can be done with dragons, with the data each action needs, the results it reports
 * and the log it may leave. Evolution, skill levels and friendship setup have a Run of their own,
 * while the other types lean on ClientActionItem. The logs for servant slots and skill levels can
 * merge with later ones, so repeated steps on the same slot or skill can become a single entry.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/EnterBattleCharacterInfo.h"
#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/battles/ContentResult.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/goods/Asset.h"

// Only pointers to it appear below, so its full definition is not needed here.
class DataCharacter;

// Dragons: getting them, their stars, skills, servants and friendship.

struct ActionItem_Character_AddCommon : ClientActionItem {
    // Borrowed: this action does not delete it, so the dragon must outlive any use of the pointer.
    // Null until one is set.
    const DataCharacter* addedDataCharacter = nullptr;
    bool isJump = false, isNewChar = false;
    ContentResult contentResult;
    bool ShowLog() const override { return false; }
};

struct ActionItem_Character_AwakeningLevelUp : ClientActionItem {
    enum class FailType { MaxLevel, InvalidRarity, NotEnoughStar, NotEnoughCostChar, NotEnoughCostAsset };
    struct Log : ActionLog {
        std::string evolSetId;
        int32_t prevAwakeningLevel = 0, currAwakeningLevel = 0, costCharEvolIndex = 0, prevCharCount = 0,
                costCharCount = 0;
        // Worked out on demand from the two stored counts: 10 before and 4 spent give 6. Nothing
        // clamps it, so the cost must not exceed the earlier count.
        int32_t currCharCount() const { return prevCharCount - costCharCount; }
    };
    std::string evolSetId;
    int32_t mainCharCount = 0, subCharAssetCount = 0;
    AssetList addedAssetList;
    FailType failType = {};
};

struct ActionItem_Character_EnhanceServantSlot : ClientActionItem {
    enum class FailType { MaxLevel, NotEnoughSkillLevel, NotEnoughCost };
    struct Log : ActionLog {
        std::string masterId;
        // Levels are stored as two end points, unlike the skill log's start and gain, which is why
        // merging takes a minimum and a maximum.
        int32_t slotIndex = 0, prevLevel = 0, currLevel = 0;
        bool IsOverlapable(const ActionLog& later) const override;
        void Overlap(const ActionLog& later) override;
    };
    std::string masterId;
    int32_t slotIndex = 0;
    FailType failType = {};
    std::shared_ptr<Asset> notEnoughAsset;
};

/// Tells the views of a line that the server has given it a star.
struct ActionItem_Character_EvolutionUp : ClientActionItem {
    struct Log : ActionLog {
        std::string charId, createdCharId, evolSetId, prevCharId;
        int32_t prevExpStep = 0;
        std::string nextCharId;
        int32_t nextExpStep = 0;
        std::string costCharId;
        int32_t costCharCount = 0;
    };
    std::string evoSetId;
    // Set it before Run, which reads it to choose between the wide set of change flags and the
    // star alone.
    bool isNew = false;
    /// The stage that the line has reached. Null before it has run, and for an unknown line.
    const DataCharacter* ChangedDragon() const;
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_Character_SaveTeam : ClientActionItem {};

struct ActionItem_Character_SetExtractable : ClientActionItem {
    enum class FailType { MaxLevel, NotEnoughCost };
    std::string evolSetId;
    FailType failType = {};
};

/// One level more, free of charge. `skillIndex` is among the enabled skills of the stage.
struct ActionItem_Character_SkillLevelUp : ClientActionItem {
    // Run leaves `failType` alone and answers Error for an unknown dragon or index, so look at the
    // result before reading a reason.
    enum class FailType { NotEnoughCost, MaxLevel, LimitLevel, NotEnoughEvol };
    struct Log : ActionLog {
        std::string charId;
        // A start and a gain, so merging has only to add up the gains.
        int32_t skillIndex = 0, prevLevel = 0, addLevel = 0;
        int32_t CurrLevel() const { return prevLevel + addLevel; }
        bool IsOverlapable(const ActionLog& later) const override;
        void Overlap(const ActionLog& later) override;
    };
    std::string charId;
    int32_t skillIndex = 0;
    FailType failType = {};
    std::shared_ptr<Asset> notEnoughAsset;
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_Character_SwapServantSlot : ClientActionItem {
    enum class FailType { MasterEqualServant, MasterSlotEquiped, MasterHasMaster, ServantHasMaster, ServantHasServant };
    std::string masterId;
    FailType failType = {};
};

struct ActionItem_ChronicleCharacterGet_SummonStart : ClientActionItem {
    enum class FailType {
        NotEnoughCost,
        NotEnoughCount,
        NotEnoughChronicleShardCost,
        ExistSelectCharacter,
        NotEnoughSelectStone
    };
    struct Log : ActionLog {
        bool isSuccess = false;
        int32_t successCount = 0;
    };
    bool isUseChronicleShard = false, isUseSelectStone = false, isSuccess = false;
    int32_t summonCount = 0;
    AssetList addedAssetList;
    std::vector<EnterBattleCharacterInfo> enterBattleCharacterInfoList;
    FailType failType = {};
};

struct ActionItem_DragonEggOpen : ClientActionItem {
    std::optional<DataDragonEgg> dragonEgg;
    EnterBattleCharacterInfo enterBattleInfo;
    // Must be spelled out, since declaring the constructor below removes the implicit one. It
    // leaves `dragonEgg` empty.
    ActionItem_DragonEggOpen() = default;
    // Takes the egg by value and moves it in, so a temporary need not be copied. `explicit` stops
    // a bare egg from turning into an action unnoticed.
    explicit ActionItem_DragonEggOpen(DataDragonEgg egg) : dragonEgg(std::move(egg)) {}
};

/// Gives every row of the table its record, and every reward its flag. What is there stays.
struct ActionItem_Friendship_Init : ClientActionItem {
    ActionResultType Run(PlayerData& player) override;
};
