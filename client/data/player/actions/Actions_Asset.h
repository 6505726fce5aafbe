/*
 * Declares actions as plain structs: a caller fills in the public fields, and a rule can leave its
 * reasons in them. Those that declare Run have a rule of their own; the rest inherit one that
 * merely succeeds, so they only carry their fields. A nested Log derives from ActionLog, as
 * MakeLog demands.
 */
#pragma once

#include "client/data/player/actions/ActionItem.h"
#include "client/data/player/goods/Asset.h"

// Currencies, boosts, and what advertisements and days bring.

struct ActionItem_AdCharge : ClientActionItem {
    enum class FailType {
        NotEnoughChargeTicket,
        NotEnoughCost,
        AlreadyAdEggBoost,
        AlreadySuperEggBoost,
        EggBoostMaxTime
    };
    enum class ContentType { Egg, Rush, DailyBoss, DealBoss, SearchDragon, SearchEssence, Roulette, AutoPlay };
    /// What one charge costs and gives.
    struct ContentInfo {
        std::string adChargeTicketAssetId, costAssetId;
        int64_t costAssetCount = 0;
        std::string addAssetId;
        int64_t addAssetCount = 0;
    };
    std::string chargeAssetId;
    bool useCost = false;
    // Starts as the first value, NotEnoughChargeTicket, so it means something only once the result
    // is Fail.
    FailType failType = {};
    // Null until it is set. A recorded copy of the action points at the same Asset.
    std::shared_ptr<Asset> notEnoughAsset;
    // Sets only addAssetId. The other ids stay empty and both counts 0, so the cost and the amount
    // are still to be filled in.
    static ContentInfo CreateContentInfo(std::string assetId) { return {.addAssetId = std::move(assetId)}; }
};

struct ActionItem_Asset_AssetOnTimeRefresh : ClientActionItem {
    std::string assetId;
};

struct ActionItem_Asset_EggBoostAd : ClientActionItem {
    enum class ResultType { Success, Fail_AlreadySuper, Fail_AlreadyGem, Fail_AlreadyAd, Fail_CoolTime };
    static constexpr char BoostingAdTag[] = "Ad";
    struct Log : ActionLog {
        int32_t setDuration = 0;
    };
    ResultType resultType = {};
    static bool Check(const PlayerData&, DateTime) { return false; }
    ActionResultType Run(PlayerData& player) override;
};

struct ActionItem_Asset_EggBoostGem : ClientActionItem {
    static constexpr char BoostingGemTag[] = "Gem";
    struct Log : ActionLog {
        int32_t prevDuration = 0, addDuration = 0;
    };
    int64_t notEnoughGemCount = 0;
};

struct ActionItem_Asset_EggBoostGemFree : ClientActionItem {
    // The same tag as that of ActionItem_Asset_EggBoostGem, so the tag alone does not tell a free
    // boost from a paid one.
    static constexpr char BoostingGemTag[] = "Gem";
    struct Log : ActionLog {
        int32_t prevDuration = 0, addDuration = 0;
    };
    int64_t notEnoughGemCount = 0;
};

struct ActionItem_Asset_EggBoostSuper : ClientActionItem {
    static constexpr char BoostingSuperTag[] = "Super";
    struct Log : ActionLog {
        int32_t prevDuration = 0, addDuration = 0;
    };
};

struct ActionItem_BuffOn : ClientActionItem {
    std::string buffId;
    bool isAdCharge = false;
};

/// An Error unless the payment is due.
struct ActionItem_DailyPay_Pay : ClientActionItem {
    std::string dailyPayId;
    ActionResultType Run(PlayerData& player) override;
};

// Without fields or a rule, it succeeds at once and leaves the player's data as it was.
struct ActionItem_ShowFakeAd : ClientActionItem {};

struct ActionItem_SlotGacha : ClientActionItem {};

struct ActionItem_SpecialAlchemy_ForeCastReset : ClientActionItem {
    ActionResultType Run(PlayerData& player) override;
};
