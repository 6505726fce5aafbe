/*
 * Lists the boss and PVP tickets sold for gems, each row joining a product id with the names of
 * its texts and settings and with the counter of today's purchases. One piece of code can thus
 * serve all rows.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_items.h"
#include "client/net/commands/ShopCommands.h"

/// A kind of tickets that gems buy one by one, so many a day, outside the table of products.
struct TicketSale {
    int64_t productId;
    const char *assetId, *titleId, *costKey, *limitKey;
    // A pointer to a member, read as answer.*sale.boughtToday: for product 9090200008 that gives
    // dealBossTicket of a ResGetBuyCount.
    int32_t ResGetBuyCount::* boughtToday;
};

inline constexpr TicketSale kTicketSales[] = {
    {9090200007, AssetId::Asset_DailyBossTicket, StringId::Str_Asset_DailyBossTicket, ConfigId::DailyBossTicket_GemCost,
     ConfigId::DailyBossTicket_MaxBuyCount, &ResGetBuyCount::dailyBossTicket},
    {9090200008, AssetId::Asset_DealBossTicket, StringId::Str_Asset_LegendaryBossTicket,
     ConfigId::DealBossTicket_GemCost, ConfigId::DealBossTicket_MaxBuyCount, &ResGetBuyCount::dealBossTicket},
    {9090200009, AssetId::Asset_RankingPVPTicket, StringId::Str_Asset_PVP, ConfigId::RankingPVPTicket_GemCost,
     ConfigId::RankingPVPTicket_MaxBuyCount, &ResGetBuyCount::rankingPVPTicket},
};
