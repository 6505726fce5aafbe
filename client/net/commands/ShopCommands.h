#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"

struct ReqIap : ReqCommon {
    static constexpr Limit kLimits[] = {{"product_id", 0, INT64_MAX}, {"bypass", 0, 100'000}};
    int64_t product_id = 0;
    std::string market_pid;  // the product's id in the store
    std::string store;
    std::string bypass;  // the store's receipt: never log it
    bool test_purchase = false, restore = false, orlix_production = false;
    std::string transaction_id;
    int32_t count = 0;
    FIELDS(ReqIap, product_id, market_pid, store, bypass, test_purchase, restore, orlix_production, transaction_id,
           count);
};

struct ResPruchase : ResUpdateBasic {
    static constexpr bool kIsAppliedWhenRefused = true;
    std::optional<PruchaseHistory> pruchaseHistory;
    std::vector<ItemInfo> rewardItems;  // what he has received at once, and what came in place of it where he was full
    FIELDS(ResPruchase, pruchaseHistory, rewardItems);
};

void RequestExecutor_Purchase(PlayerData& player, const ReqIap& request, const ResPruchase& answer);

struct ResGetBuyCount : ResUpdateBasic {
    int32_t dailyBossTicket = 0, dealBossTicket = 0, rankingPVPTicket = 0;
    FIELDS(ResGetBuyCount, dailyBossTicket, dealBossTicket, rankingPVPTicket);
};

struct ResCanBuyPackage : ResUpdateBasic {
    int64_t productId = 0;
    int32_t buyCount = 0;
    FIELDS(ResCanBuyPackage, productId, buyCount);
};

struct ReqCanBuyProduct : ReqCommon {
    std::string type;
    FIELDS(ReqCanBuyProduct, type);
};

/// Declares the offers again, so that the common executor does not take them for the player's.
struct ResCanBuyTimeLimitPackage : ResUpdateBasic {
    std::optional<SpecialProducts> timeLimitPackage;
    FIELDS(ResCanBuyTimeLimitPackage, timeLimitPackage);
};
