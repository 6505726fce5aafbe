/*
 * Gives each test its own device and a server without a state file, on which players act by direct
 * calls. Prepare is handed to a player's Change to open all contents for him and give him an item.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/support/TestDevice.h"

/// For players who need no client.
class BareTest : public testing::Test {
protected:
    BareTest() {
        // The seed is the test run's own flag, so the same flag seeds the realm alike.
        server.realm.SetSeed(GTEST_FLAG_GET(random_seed));
        server.push.later = [](const auto&, double) {};  // with it, rivals speak
    }

    static void Prepare(Account& account) {
        OpenAllContents(account);
        account.Give({30001, 1});
    }

    /// Of the bosses.
    std::string SeasonNow() const {
        const auto& seasons = server.realm.Tables().Get<SubTable_RankingSeason>();
        return std::string(seasons.GetCurrentSeasonData(server.realm.Now())->id);
    }

    // Declared before the server, so it is built first and destroyed last.
    TestDevice device;
    BareServer server;
};
