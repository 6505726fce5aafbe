// Pillow duels between two players.

#include <gmock/gmock.h>

#include "client/net/commands/ChallengeCommands.h"
#include "client/net/push/Packets.h"
#include "engine/formats/JsonTree.h"
#include "localserver/account/Standing.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/localserver/GamesTest.h"
#include "tests/support/TestDevice.h"

namespace {

using testing::ElementsAre;

// Two players on one server whose clock is moved by hand. What the server pushes is parsed and
// filed in news by uid, so the last entry of a player is his latest news.
struct PillowDuelTest : testing::Test {
    enum Move { kWindUp = 1, kStrike };

    PillowDuelTest() {
        for (const BarePlayer* player : {&wren, &robin})
            player->Change([](Account& account) { StandAtStage(account, 30); });
        server.realm.onPush = [this](int64_t uid, const std::string& packet, double) {
            news[uid].push_back(JsonTree::Parse(packet));
        };
    }

    // Moves the server's clock without waiting, so that being early or late for a match is a
    // matter of numbers.
    void Pass(double seconds) { server.realm.SetTime(server.realm.Now().AddSeconds(seconds)); }
    /// With whom the last news have matched him.
    int64_t RivalOf(const BarePlayer& player) { return news[player.Uid()].back()["targetUid"].AsInt(); }
    // Plays a move in the duel named by match, which a case must have filled from the news
    // beforehand. The text holds bare fields without the braces around them.
    eStatus Act(BarePlayer& player, Move move) {
        return player.Ask("pvpHammer/action", fmt::format(R"("type":{},"matchId":"{}")", int32_t(move), match));
    }
    /// His move, the other's, and the hit points of both; empty while the round goes on.
    static std::vector<int32_t> RoundOf(BarePlayer& player) {
        player.Ask("pvpHammer/getResult");
        const std::string told = JsonTree::Parse(player.Answer())["result"].AsText();
        TamerBattleActionInfo round;
        // An empty result means that the round is undecided; the empty vector passes that on to
        // the caller.
        if (told.empty() || !FromJson(told, round)) return {};
        return {round.p1Action, round.p2Action, round.p1Hp, round.p2Hp};
    }

    TestDevice device;
    // The server must be declared before the players, whose initializers take it.
    BareServer server;
    BarePlayer wren{server, 1001}, robin{server, 1002};
    std::map<int64_t, std::vector<JsonTree>> news;
    std::string match;
};

TEST_F(PillowDuelTest, PlayersWhoLookAtTheSameMomentMeetAndChooseInSecret) {
    EXPECT_EQ(wren.Ask("pvpHammer/enqueue"), eStatus::Success);
    // The first to come is matched with somebody else at once; when robin comes at the same
    // moment, newer news pairs the two.
    EXPECT_NE(RivalOf(wren), robin.Uid());
    EXPECT_EQ(robin.Ask("pvpHammer/enqueue"), eStatus::Success);
    EXPECT_EQ(std::pair(RivalOf(wren), RivalOf(robin)), std::pair(robin.Uid(), wren.Uid()));
    match = news[wren.Uid()].back()["matchId"].AsText();

    EXPECT_EQ(Act(wren, kStrike), eStatus::Success);
    // Only one has chosen, and he is told nothing, not even his own move.
    EXPECT_THAT(RoundOf(wren), testing::IsEmpty());
    EXPECT_EQ(Act(robin, kWindUp), eStatus::Success);
    // The one who asks comes first, so the same round reads mirrored for robin below.
    EXPECT_THAT(RoundOf(wren), ElementsAre(kStrike, kWindUp, 3, 2));
    EXPECT_THAT(RoundOf(robin), ElementsAre(kWindUp, kStrike, 2, 3));

    EXPECT_EQ(Act(robin, kStrike), eStatus::Success);
    robin.Ask("pvpHammer/gamePing");  // the time is up
    // Wren made no move in time and counts as winding up, so robin's strike takes him from 3 to 2.
    EXPECT_THAT(RoundOf(wren), ElementsAre(kWindUp, kStrike, 2, 2));

    robin.Ask("pvpHammer/leave");
    constexpr int32_t kDeserted = 3;
    EXPECT_EQ(news[wren.Uid()].back()["resultType"].AsInt(), kDeserted);
    EXPECT_EQ(news[wren.Uid()].back()["winCount"].AsInt(), 1);
    EXPECT_EQ(news[robin.Uid()].back()["loseCount"].AsInt(), 1);
}

TEST_F(PillowDuelTest, WhoHaveMissedEachOtherMeetAsSoonAsTheyPressTogether) {
    wren.Ask("pvpHammer/enqueue");
    // Three seconds apart is too far for the two to be paired.
    Pass(3);
    robin.Ask("pvpHammer/enqueue");
    EXPECT_NE(RivalOf(robin), wren.Uid());
    Pass(3);
    // Both leave their duels with others first, so that the next enqueue looks for a rival anew.
    for (BarePlayer* player : {&wren, &robin}) player->Ask("pvpHammer/leave");
    Pass(3);
    for (BarePlayer* player : {&wren, &robin}) player->Ask("pvpHammer/enqueue");
    EXPECT_EQ(std::pair(RivalOf(wren), RivalOf(robin)), std::pair(robin.Uid(), wren.Uid()));
}

TEST_F(PillowDuelTest, NobodyIsBeatenInAMatchThatBothHaveForgotten) {
    for (BarePlayer* player : {&wren, &robin}) player->Ask("pvpHammer/enqueue");
    // Two days later the old pairing must not be taken up again: wren gets another rival.
    Pass(2 * 86'400);
    wren.Ask("pvpHammer/enqueue");
    EXPECT_NE(RivalOf(wren), robin.Uid());
}

/// His move, the rival's, and the hit points that are left of three.
TEST_F(GamesTest, PillowsMeetByTheirRules) {
    // One round that starts at three points each. A strike takes one from somebody winding up and
    // none from a block or another strike; a wallop takes one through a block and two from
    // somebody winding up.
    struct Case {
        int32_t own, rivals, ownHp, rivalsHp;
    };
    enum { kWindUp = 1, kStrike, kBlock, kWallop };
    for (const auto& [own, rivals, ownHp, rivalsHp] :
         {Case{kStrike, kWindUp, 3, 2}, Case{kStrike, kBlock, 3, 3}, Case{kStrike, kStrike, 3, 3},
          Case{kWindUp, kStrike, 2, 3}, Case{kBlock, kWallop, 2, 3}, Case{kWindUp, kWallop, 1, 3}}) {
        ASSERT_EQ(Ask<TamerBattleEnqueue>()->GetResult(), eStatus::Success);
        // The id is put together from the uid and the account's last id, so it must be read right
        // after the enqueue: uid 7 and last id 42 give "duel-7-42".
        const std::string match = "duel-" + std::to_string(MyPlayerData().uid) + "-" + std::to_string(Kept().lastId);
        // A wallop can't open a duel. The refusal must not use up the round, so the result stays
        // empty and the real move is still accepted.
        EXPECT_EQ(Ask<TamerBattleAction>({.type = kWallop, .matchId = match})->GetResult(), eStatus::NotEnough);
        EXPECT_EQ(Ask<TamerBattleGetActionInfo>()->result, "");
        // Fixes the rival's move; it has to come before the player's own, which decides the round.
        Order("next duel " + std::to_string(rivals));
        ASSERT_EQ(Ask<TamerBattleAction>({.type = own, .matchId = match})->GetResult(), eStatus::Success);
        TamerBattleActionInfo round;
        ASSERT_TRUE(FromJson(Ask<TamerBattleGetActionInfo>()->result, round));
        EXPECT_EQ(std::pair(round.p1Hp, round.p2Hp), std::pair(ownHp, rivalsHp)) << own << " meets " << rivals;
    }
}

TEST_F(GamesTest, WhoLeavesADuelHearsHowItHasEnded) {
    const auto match = [this] {
        EXPECT_EQ(Ask<TamerBattleEnqueue>()->GetResult(), eStatus::Success);
        return "duel-" + std::to_string(MyPlayerData().uid) + "-" + std::to_string(Kept().lastId);
    };
    std::vector<int32_t> outcomes;
    // Keeps only the packets that tell how a duel ended, in the order in which they arrive.
    server->GetRealm().onPush = [&](int64_t, const std::string& packet, double) {
        const JsonTree told = JsonTree::Parse(packet);
        if (told["cmd"].AsInt() == int32_t(PacketCmd::TamerBattleLeaveResult))
            outcomes.push_back(int32_t(told["resultType"].AsInt()));
    };
    const std::string unplayed = match();
    Ask<TamerBattleLeave>();
    EXPECT_EQ(match(), unplayed) << "the news of the first may still be on its way";
    for (int32_t blow = 0; blow < 3; ++blow) {
        Order("next duel 1");  // the rival winds up
        // The first strike is free, but the later ones must be wound up first. Three strikes at a
        // rival who only winds up take his points from 3 to 2, 1 and 0.
        if (blow > 0) ASSERT_TRUE(Ask<TamerBattleAction>({.type = 1, .matchId = unplayed}));
        Order("next duel 1");
        ASSERT_TRUE(Ask<TamerBattleAction>({.type = 2, .matchId = unplayed}));
    }
    Ask<TamerBattleLeave>();
    // Leaving a second time must not add another outcome to the list.
    Ask<TamerBattleLeave>();
    EXPECT_EQ(outcomes, (std::vector{2, 1}));  // lost before it began, won
}

}  // namespace
