/*
 * Describes the starts, ends, ticket purchases and deck copies of battles as action objects, in
 * which the request, its outcome and the reason for a refusal travel together. Apart from the end
 * of a friendly match, these types declare no Run and rely on what ClientActionItem gives them. A
 * `failType` starts at zero, which is already a named reason, so it means something only beside a
 * failed result.
 */
#pragma once

#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/battles/DataBattleRecord.h"
#include "client/data/player/goods/Asset.h"
#include "client/net/records/NetDataPVPDeck.h"

// Battles against bosses and other players, and their tickets.

struct ActionItem_Attack_Start : ClientActionItem {};

struct ActionItem_DailyBoss_ChargeTicket : ClientActionItem {
    // The numbers behind these names are local to this type: NotEnoughCost is 2 here, but 1 for
    // the deal boss. Compare by name, not by a cast value.
    enum class FailType { NotEnoughChargeCount, NotEnoughAdChargeTicket, NotEnoughCost };
    FailType failType = {};
    // Null from the start, so test it before asking which asset was short.
    std::shared_ptr<Asset> notEnoughAsset;
};

struct ActionItem_DealBoss_ChargeTicket : ClientActionItem {
    enum class FailType { NotEnoughChargeCount, NotEnoughCost };
    FailType failType = {};
    std::shared_ptr<Asset> notEnoughAsset;
};

struct ActionItem_FriendlyPVP_CopyDeck : ClientActionItem {
    enum class FailType { InvalidTeamPreset };
    std::string teamPresetId;
    FailType failType = {};
};

struct ActionItem_FriendlyPVP_End : ClientActionItem {
    DataBattleRecord dataBattleRecord;
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_FriendlyPVP_Start : ClientActionItem {
    enum class FailType { TeamPresetDuplication, NotEnoughTeamPresetCount };
    FailType failType = {};
};

struct ActionItem_Journey_ChargeTicket : ClientActionItem {
    enum class FailType { Closed, NotEnoughChargeCount, NotEnoughCost };
    FailType failType = {};
    std::shared_ptr<Asset> notEnoughAsset;
};

struct ActionItem_Raid_Start : ClientActionItem {};

struct ActionItem_RankingPVP_ChargeTicket : ClientActionItem {
    enum class FailType { NotEnoughChargeCount, NotEnoughCost };
    FailType failType = {};
    std::shared_ptr<Asset> notEnoughAsset;
};

struct ActionItem_RankingPVP_ConfirmSeasonResult : ClientActionItem {
    std::string teamPresetId;
};

struct ActionItem_RankingPVP_CopyDeck : ClientActionItem {
    enum class FailType { InvalidTeamPreset };
    std::string teamPresetId;
    FailType failType = {};
};

struct ActionItem_RankingPVP_Start : ClientActionItem {
    enum class FailType {
        CalcTime,
        NotEnoughTicket,
        NotEnoughChallengeableCount,
        NeedUpdateDragon,
        NeedUpdateSkin,
        TeamPresetDuplication,
        NotEnoughTeamPresetCount
    };
    // Both are empty until set, and one can be present without the other, so check each by itself.
    std::optional<NetDataPVPDeck> goodNetDataPVPDeck, evilNetDataPVPDeck;
    int32_t goodRankIndex = 0, evilRankIndex = 0;
    std::vector<int64_t> foughtUidArray, fightableUidArray, poolUidArray;
    bool middle_AlreadyFoughtAll = false, middle_NoMatched = false;
    FailType failType = {};
};

struct ActionItem_WorldBoss_Start : ClientActionItem {
    enum class FailType { NotEnoughPlayerLevel, NotEnoughTicket, NotEnoughTeamPreset };
    // The log has its own copy of the stage, so whoever fills the log must copy the field below
    // into it.
    struct Log : ActionLog {
        std::string worldBossId;
        int32_t stageIndex = 0;
    };
    int32_t stageIndex = 0;
    FailType failType = {};
};
