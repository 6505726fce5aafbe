/*
 * Starts each test with a player at stage 30 and sends the shop's requests for him. Take and Pay
 * return just the status, Trail and Called the part of the answer that the tests compare. What
 * they change stays with the server, so a test's later calls build on its earlier ones.
 */
#pragma once

#include <fmt/core.h>

#include "client/net/PacketEnum.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "tests/OnlineTest.h"

class OffersTest : public OnlineTest {
protected:
    using enum PacketEnum;

    static constexpr int64_t kTrail = 1;

    OffersTest() {
        Order("stage 30");
        QuickStart();
    }

    eStatus Take(int32_t step) { return Ask<BuyRelayShop>({.eventId = kTrail, .group = 1, .step = step})->GetResult(); }
    eStatus Pay(int64_t product, std::string receipt) {
        return Ask<Iap>({.product_id = product,
                         .market_pid = fmt::format("embernest.relaya.{}", product),
                         .bypass = std::move(receipt)})
            ->GetResult();
    }
    /* at throws when the answer holds no event. */
    RelayEventInfo Trail() { return Ask<RelayShopInfo>({.eventId = kTrail})->eventInfo.at(0); }
    std::vector<int64_t> Called(std::string type) {
        std::vector<int64_t> products;
        const auto answer = Ask<CanBuyTimeLimitPackage>({.type = std::move(type)});
        for (const auto& [id, offer] : *answer->timeLimitPackage) products.push_back(id);
        return products;
    }
};
