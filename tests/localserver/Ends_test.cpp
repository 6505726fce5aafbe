// Whatever goes up step by step ends somewhere. Who stands there can say again what has led him to it.

#include <functional>

#include <fmt/core.h>
#include <gtest/gtest.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/events/SubTable_Minigame.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "engine/values/Strings.h"
#include "localserver/account/Standing.h"
#include "localserver/events/Events.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/support/TestDevice.h"

namespace {

// One way up. Each round sends the requests of step in their order, given prepares the account
// before the first round, and name says in a failure which way it was.
struct End {
    std::string name;
    std::vector<std::pair<std::string, std::string>> step;  // paths and fields, where $N counts from 1
    std::function<void(Account&)> given = [](Account&) {};
};

// Counts up from stage 1 until the table has no next one, so it relies on stages without gaps. A
// world without a stage 1 gives 0.
int32_t LastStageOf(const Table& tables, std::string_view world) {
    int32_t last = 0;
    while (tables.Get<SubTable_StageTable>().Get_Stage(world, last + 1)) ++last;
    return last;
}

End EndOfWorld(const Table& tables, const std::string& world) {
    const int32_t last = LastStageOf(tables, world);
    // The fields hold no $N, so each round plays the same last stage again. Finishing sends what
    // beginning sent, and adds the success.
    const std::string stage = fmt::format(R"("mode":"{}","index":{})", world, last);
    return {
        world, {{"game/beginStage", stage}, {"game/finishStage", stage + R"(,"success":true)"}}, [=](Account& account) {
            // This puts him past the whole campaign, whichever world is tested. The world's own
            // mark is written after it, so that it has the last word. World and last are captured
            // by copy, since the function is long over when this runs.
            StandAtStage(account, LastStageOf(account.Tables(), WorldId::Campaign) + 1);
            account.user.gameInfo.clearStagesInfo[world] = last;
            for (auto& [id, dragon] : account.dragons) {  // else nobody would believe him
                dragon.skillLv.assign(kSkillsOfALine, 100);
                dragon.awaken = 5;
                dragon.treasureLevel = 30;
            }
            for (const auto& outfit : account.Tables().Get<SubTable_GoddessCloth>())
                account.tamers[outfit.id] = {outfit.id, outfit.maxLevel};
        }};
}

std::vector<End> AllEnds(const Realm& realm) {
    const Table& tables = realm.Tables();
    std::vector<End> ends;
    for (const char* world : {WorldId::Campaign, WorldId::AncientRuin_Neutral, WorldId::AncientRuin_Fire,
                              WorldId::AncientRuin_Water, WorldId::AncientRuin_Tree})
        ends.push_back(EndOfWorld(tables, world));
    // Both roads share this preparation, as their requests differ only in the type.
    const auto walked = [](Account& account) {
        account.user.gameInfo.starRoadPoint = account.user.gameInfo.ancientRuinPoint = 1'000'000;
    };
    ends.push_back({"star road", {{"game/getStarRoadReward", R"("type":0)"}}, walked});
    ends.push_back({"ancient road", {{"game/getStarRoadReward", R"("type":1)"}}, walked});
    // Needs no preparation of its own: unlocking is part of the round, and the gems come from the
    // test.
    ends.push_back({"dragon pass", {{"dragon_pass/unLock", ""}, {"dragon_pass/receive", R"("type":99)"}}});
    ends.push_back({"event pass", {{"dragon_pass/eventUnLock", ""}, {"dragon_pass/eventReceive", R"("type":99)"}}});
    // Here $N is the chapter asked for: round 3 sends "index":3. The account must already hold
    // this dragon when its evolution is set.
    ends.push_back({"a dragon's story",
                    {{"dragon/updateDragonStory", R"("evoSetId":"uncommon_000","index":$N)"}},
                    [](Account& account) { account.dragons.At("uncommon_000").evolution = 5; }});
    ends.push_back({"rune summons", {{"rune/summon/level/reward", R"("summonLevel":$N)"}}, [](Account& account) {
                        account.runes.runeSummonInfo->summonCount = 1'000'000;
                    }});
    ends.push_back(
        {"statue",
         {{"game/dragonChallengeAttack", R"("lv":$N,"isCash":true)"}, {"game/dragonChallengeGetReward", R"("lv":$N)"}},
         [](Account& account) {
             for (const auto& level : account.Tables().Get<SubTable_Minigame>())
                 account.purchases[level.productId].everCount = 100;
         }});
    // The request names its season by number, so the number is worked out from the realm while the
    // list is built, before a player asks for anything.
    const int32_t season = SeasonNumberOf(EventItemType::PAY, SeasonOf(realm, EventItemType::PAY).value().period);
    ends.push_back({"patrons",
                    {{"event/accumpayment/reward", fmt::format(R"("seasonId":{})", season)}},
                    [](Account& account) { account.Did(kCentsPaid, 100'000'000); }});
    return ends;
}

/// All that he can spend, show or open.
std::string BelongingsOf(const Account& account) {
    // Two accounts are compared by this one text. What lies in account.user or account.purchases
    // isn't part of it, so marks and counters there may move without counting as a gain.
    return ToJson(account.money) + ToJson(account.energies) + ToJson(account.dragons) + ToJson(account.eggs) +
           ToJson(account.treasures) + ToJson(account.tamers) + ToJson(account.runes) + ToJson(account.mails) +
           ToJson(account.profile);
}

class EndsTest : public testing::Test {
protected:
    // Counts from 1 on each call, so a second call repeats the first request for request. The
    // statuses are ignored, because requests past the end may well be refused.
    std::string AfterTaking(BarePlayer& player, const End& end, int steps) {
        for (int step = 1; step <= steps; ++step) {
            for (const auto& [path, fields] : end.step)
                player.Ask(path, ReplaceAll(fields, "$N", std::to_string(step)));
        }
        return BelongingsOf(player.Kept());
    }

    TestDevice device;
    BareServer server;
};

TEST_F(EndsTest, PayOnce) {
    // Has to exceed the longest way. Where the fields hold no $N, a second run would otherwise go
    // on from where the first stopped, and be paid rightly.
    constexpr int kMoreThanAnyHas = 60;
    int64_t playerId = 0;
    for (const End& end : AllEnds(server.realm)) {
        // A new player for each end, so nothing gained on one way shows up in the belongings of
        // the next.
        BarePlayer player(server, ++playerId);
        player.Change([&](Account& account) {
            OpenAllContents(account);
            account.Give({AssetItemId::GemFree, 1'000'000});
            end.given(account);
        });
        // Asked before the first look, so that whatever this request brings him isn't mistaken for
        // pay.
        player.Ask("user/alive");
        const std::string before = BelongingsOf(player.Kept());
        const std::string paid = AfterTaking(player, end, kMoreThanAnyHas);
        // Without this an end whose requests were all refused would pass the next check. Comparing
        // inside EXPECT_TRUE keeps two whole accounts out of the message.
        EXPECT_TRUE(paid != before) << end.name;
        EXPECT_TRUE(AfterTaking(player, end, kMoreThanAnyHas) == paid) << end.name;
    }
}

}  // namespace
