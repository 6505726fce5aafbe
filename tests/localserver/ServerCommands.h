/*
 * Starts each test with a quick start and offers shorthands for trading and looking. Buy and
 * PayForGems send a purchase and return its status, while Has, Dragon and Progress read the
 * client's player data without a request.
 */
#pragma once

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ShopCommands.h"
#include "tests/OnlineTest.h"

/// The real client against the real handlers. What is expected is read from the client, so it has also been told.
class ServerCommands : public OnlineTest {
protected:
    using enum PacketEnum;

    static constexpr int64_t kSpinsFor60Gems = 1002;

    ServerCommands() { QuickStart(); }

    static int64_t Has(std::string_view assetId) {
        return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(assetId).ToInt64();
    }
    // The result of the lookup is dereferenced unchecked, so the id must be one that the client
    // knows.
    static const DataEvolutionSet& Dragon(std::string_view id) {
        return *MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
    }
    static const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }

    eStatus Buy(int64_t product, int32_t count = 1) {
        return Ask<BuyProduct>({.product_id = product, .count = count})->GetResult();
    }
    eStatus PayForGems(std::string receipt) {
        return Ask<Iap>({.product_id = 1010, .market_pid = "embernest.gem.1010", .bypass = receipt})->GetResult();
    }
    void Gets(const std::string& itemAndCount) {
        // All mail is collected, so whatever else lies in the mailbox arrives along with the item.
        Order("mail " + itemAndCount);
        ASSERT_TRUE(Ask<MailReceive>({.isAll = true}));
    }
};
