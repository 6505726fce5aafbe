// How far the server believes what only a client knows.

#include <array>
#include <functional>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "engine/formats/JsonTree.h"
#include "localserver/account/Standing.h"
#include "localserver/dragons/Merges.h"
#include "localserver/people/Clan.h"
#include "tests/localserver/BareTest.h"

namespace {

using enum eStatus;
using BelievedTest = BareTest;

/// What players have done to the bosses who had just reached that stage of the campaign, and fought with all whom the
/// real client offered them.
struct Fought {
    int32_t stage;
    int64_t damage, points;  // to the giant; in the raid
    int32_t risen;           // how often the giant
};
// Each row is a stage with what honest play has brought there; the test below measures its forged
// fights against it.
constexpr Fought kFought[] = {{20, 59'000, 84, 4},
                              {30, 95'000, 96, 5},
                              {60, 350'000, 118, 11},
                              {120, 780'000, 128, 15},
                              {240, 1'800'000, 138, 21}};

// The stage serves as the player's id too, so each row has a fresh account on the same server. He
// reports the highest score an int64_t can hold, and what the server has kept of it is compared
// with the honest row.
TEST_F(BelievedTest, AForgedFightWithABossIsWorthALittleMoreThanAnHonestOne) {
    for (const Fought& honest : kFought) {
        BarePlayer attacker(server, honest.stage);
        attacker.Change(Prepare);
        attacker.Change([&](Account& account) { StandAtStage(account, honest.stage); });
        EXPECT_EQ(attacker.Ask("friend/helperFriend"), Success);
        std::string helpers;
        const JsonTree offered = JsonTree::Parse(attacker.Answer());
        // Gives a list such as "5,7," whose last comma is then taken off. At least one helper must
        // be offered, for pop_back needs a string that is not empty.
        for (const JsonTree& one : offered["recommandFriendList"].Items()) helpers += one["uid"].ToString() + ',';
        helpers.pop_back();
        EXPECT_EQ(attacker.Ask("clan/join", R"("id":2)"), Success);
        const std::string season = R"("seasonId":)" + SeasonNow();
        for (const char* boss : {R"("mode":"DealBoss")", R"("mode":"ClanBoss","index":1)"}) {
            // The same mode and season have to stand in the beginning and the end of a fight, so
            // both requests share this text.
            const std::string fight = fmt::format("{},{}", boss, season);
            EXPECT_EQ(attacker.Ask("game/beginStage", fight), Success);
            EXPECT_EQ(attacker.Ask("game/finishStage", fmt::format(R"({},"phase":59,"score":{},"helperUids":[{}])",
                                                                   fight, INT64_MAX, helpers)),
                      Success);
        }
        const JsonTree kept = JsonTree::Parse(ToJson(attacker.Kept().ledgers));
        // At stage 20 the giant's honest damage is 59'000, so the server may keep more than
        // 147'500 and less than 354'000 of the forged one.
        const double times = double(kept["GiantLedger"]["score"]["score"].AsInt64()) / double(honest.damage);
        EXPECT_TRUE(times > 2.5 && times < 6) << times << " times the damage at stage " << honest.stage;
        // These are differences, not multiples: with 84 honest points at stage 20, the best may be
        // 95 to 118.
        const int64_t points = kept["RaidLedger"]["now"]["best"].AsInt64() - honest.points;
        EXPECT_TRUE(points > 10 && points < 35) << points << " more points at stage " << honest.stage;
        // Likewise for the giant's lives: 4 honest ones at stage 20 allow 8 to 15.
        const int64_t risen = kept["GiantLedger"]["phase"].AsInt64() - honest.risen;
        EXPECT_TRUE(risen > 3 && risen < 12) << risen << " more lives at stage " << honest.stage;
    }
}

// Plays a hundred days of merging twice, once with honest luck and once with luck claimed where it
// pays most. Beside the server's account it counts what the client would expect to own, and
// compares the two at the highest grade.
TEST_F(BelievedTest, LuckyMergesAreBelievedAsLuckBringsThemAndHardlyWhoChoosesThem) {
    constexpr int32_t kCommon = 39000;  // the first grade's item
    constexpr int32_t kGrades = 9;      // that merge by themselves
    const auto play = [&](int64_t playerId, const std::function<bool(int32_t grade)>& isLucky) {
        BarePlayer player(server, playerId);
        player.Change(Prepare);
        EXPECT_EQ(player.Ask("clan/join", R"("id":2)"), Success);
        // One place more than there are grades to merge, for the ninth grade, where everything
        // ends up.
        std::array<int32_t, kGrades + 1> expected = {};
        player.Change([&](Account& account) {
            ChangeClan(server.realm, 2).researched = {10, 10, 5};
            for (int day = 0; day < 100; ++day) {
                // What is given each day goes to the account and to the expected counts alike, or
                // the two could not be compared.
                for (const auto& [grade, count] : {std::pair(0, 66), {5, 18}, {8, 2}}) {
                    account.Give({kCommon + grade, count});
                    expected[size_t(grade)] += count;
                }
                for (int32_t grade = 0; grade < kGrades; ++grade) {
                    std::vector<CombineInfo> merges;
                    // Each merge uses up two: on the first day the 66 of grade 0 make 33 merges.
                    // An odd one stays in its place and is merged on a later day.
                    for (; expected[size_t(grade)] > 1; expected[size_t(grade)] -= 2) {
                        merges.push_back({fmt::format("common_0{}", grade), 1, isLucky(grade)});
                        // Luck skips a grade, but not beyond the last: a lucky merge of grade 7
                        // gives grade 9, and so does any of grade 8.
                        ++expected[size_t(std::min(grade + (merges.back().isLucky ? 2 : 1), kGrades))];
                    }
                    BookMerges(account, merges);
                }
            }
        });
        return std::pair(player.Kept().dragons.At("common_09").count, expected.back());
    };
    // A fixed seed makes both players' claims the same in each run.
    Dice dice(1);
    // Luck that falls on all grades alike, at a chance of 4, must be believed to the last item.
    const auto [honest, said] = play(1, [&](int32_t) { return dice.Chance(4); });
    EXPECT_EQ(honest, said) << "all of it was luck";
    // He claims luck for each merge of grade 7, which jumps to 9 at once, and for some of grade 5,
    // and for no other.
    const auto [chosen, wanted] = play(2, [&](int32_t grade) { return grade == 7 || (grade == 5 && dice.Chance(30)); });
    // If the honest player has 100, the chooser must have claimed more than 150 and been given
    // fewer than 125.
    EXPECT_GT(wanted, honest * 3 / 2);
    EXPECT_LT(chosen, honest * 5 / 4);
}

// Sends 600 receipts with different numbers, 200 on each of three days. The mailbox must stay
// under 250 letters, and yet opening it must bring all 600 × 100 = 60'000 gems, so many receipts
// have to share a letter without loss.
TEST_F(BelievedTest, ReceiptsWithoutEndFillNoMailboxAndBringAllThatTheySay) {
    constexpr int64_t kDays = 3, kADay = 200, kGems = 100;
    BarePlayer forger(server, 1);
    for (int64_t receipt = 0; receipt < kDays * kADay; ++receipt) {
        // Receipts 0, 200 and 400 each begin a new day.
        if (receipt % kADay == 0) device.clock.Advance(86'400);
        const std::string gems = R"("product_id":1010,"market_pid":"embernest.gem.1010","bypass":)";
        EXPECT_EQ(forger.Ask("shop/iap", fmt::format("{}\"{}\"", gems, receipt)), Success);
    }
    EXPECT_LT(forger.Kept().mails.size(), 250);
    const BigInt before = forger.Kept().Count(AssetId::Asset_Gem);
    EXPECT_EQ(forger.Ask("mail/receive", R"("isAll":true)"), Success);
    EXPECT_EQ(forger.Kept().Count(AssetId::Asset_Gem), before + kDays * kADay * kGems);
}

TEST_F(BelievedTest, EachWhoWasInvitedCountsOnceHeHasPlayed) {
    // A server of its own, because the fixture's does not start its players as newcomers.
    BareServer young(NewPlayer::Newcomer);
    BarePlayer inviter(young, 1);
    std::vector<BarePlayer> guests;
    // The guests report themselves first and the inviter asks afterwards, so his count is taken
    // after their latest request.
    const auto counted = [&] {
        for (BarePlayer& guest : guests) EXPECT_EQ(guest.Ask("user/alive"), Success);
        EXPECT_EQ(inviter.Ask("friend/info"), Success);
        return JsonTree::Parse(inviter.Answer())["inviteCnt"].AsInt64();
    };
    for (int64_t guest = 2; guest < 6; ++guest) {
        guests.emplace_back(young, guest,
                            ReqLogin{.inviterPlayerId = inviter.Kept().user.friendCode, .isInvited = true});
    }
    // Logging in and being alive is not enough to count.
    EXPECT_EQ(counted(), 0);
    for (BarePlayer& guest : guests) guest.Change(Prepare);
    // Asked twice, since the second round must still give four and not eight.
    for (int times = 0; times < 2; ++times) EXPECT_EQ(counted(), std::ssize(guests));
}

}  // namespace
