/*
 * Holds the data of event dungeons, puzzles, reward boxes and the roulette: what was asked, what
 * came of it and, for some, a log. No type here overrides Run, so the structs serve as carriers of
 * fields and control stays with their base class. Puzzle moves share a common base that outside
 * code cannot create by itself.
 */
#pragma once

#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/events/DataPuzzle.h"
#include "client/data/player/goods/Asset.h"
#include "client/net/records/NetDataRankSummary.h"

// The dungeons and games of events.

struct ActionItem_BingoDungeon_End : ClientActionItem {
    enum class FailType { NotEnoughTeamCount };
    struct Log : ActionLog {
        std::string cellId, assetId;
        int32_t assetCount = 0;
    };
    bool isWin = false;
    FailType failType = {};
    AssetList addedAssetList;
};

struct ActionItem_BingoDungeon_Match : ClientActionItem {
    enum class FailType { NotEnoughMatchCount, CalcTime };
    // Adds no fields but is a type of its own, so a dynamic_cast can tell it from other logs.
    struct Log : ActionLog {};
    std::vector<NetDataUserDealBossRankSummary> enemyList;
    FailType failType = {};
    int32_t clearCellCount = 0, clearBingoCount = 0;
    bool isFirstChallenge = false;
    std::vector<std::string> teamPresetEvolsetIdList;
};

struct ActionItem_BingoDungeon_RefreshTeamPreset : ClientActionItem {
    // No reasons are named, yet `failType` is still valid, since an enum without names can hold
    // zero.
    enum class FailType {};
    FailType failType = {};
};

struct ActionItem_BingoDungeon_Start : ClientActionItem {
    enum class FailType { NotEnoughTeamPreset, NotEnoughChallengeCount, CalcTime, NotSelectCell };
    struct Log : ActionLog {
        // A plain number cannot say that no cell was chosen; the optional below can.
        int32_t cellIndex = 0;
    };
    // Test for a value before reading it: empty is not the same as 0, which is an index like any
    // other.
    std::optional<int32_t> cellIndex;
    FailType failType = {};
};

struct ActionItem_DrawEventPickReward : ClientActionItem {};

struct ActionItem_EventDungeon_RefreshTeamPreset : ClientActionItem {
    std::vector<std::string> removeEvolSetIdList;
};

struct ActionItem_EventDungeon_Reset : ClientActionItem {
    enum class FailType { NotEnoughCount };
    struct Log : ActionLog {};
    FailType failType = {};
};

struct ActionItem_EventDungeon_Start : ClientActionItem {
    enum class FailType { NotInPeriod, NotEnoughTeamPreset, NotEnoughChallengBossCount, AlreadyUseCharacter };
    struct Log : ActionLog {
        std::string eventDungeonId;
        int32_t stageIndex = 0;
    };
    std::string eventDungeonId;
    FailType failType = {};
};

struct ActionItem_EventPuzzleTurn_ChargeAsset : ClientActionItem {
    enum class FailType { NotEnoughChargeCount, NotEnoughCost };
    FailType failType = {};
    std::shared_ptr<Asset> notEnoughAsset;
};

/// What the moves of all puzzles share.
struct ActionItem_Puzzle_MoveBlock : ClientActionItem {
    // This list begins with NoFail, unlike the others here that name reasons, so a fresh
    // `failType` means no failure. Keep that name first, or new moves would start out with a
    // reason to fail.
    enum class FailType { NoFail, NotEnoughTicket, NotThreeMatch_CannotMove };
    int32_t swapBlockFromIndex = 0, swapBlockToIndex = 0;
    // Shared and read-only: the action keeps the puzzle alive but cannot change it through this
    // pointer. Null until set.
    std::shared_ptr<const DataPuzzle> dataPuzzle;
    FailType failType = {};
    std::shared_ptr<const DataPuzzleTurn> dataPuzzleTurn;
    bool isPeverAttack = false;
    AssetList addedAssetList;

protected:
    // Protected, so a move can be created only as part of a derived type.
    ActionItem_Puzzle_MoveBlock() = default;
};

struct ActionItem_EventPuzzle_MoveBlock : ActionItem_Puzzle_MoveBlock {};

struct ActionItem_EventTerm_RefreshNoti : ClientActionItem {
    std::string eventId;
};

struct ActionItem_RewardBox_EventRewardBox : ClientActionItem {
    struct Log : ActionLog {};
};

struct ActionItem_Roulette_Pick : ClientActionItem {
    struct Log : ActionLog {
        std::string groupId;
    };
};
