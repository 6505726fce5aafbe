#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/push/Packets.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/drive/Shown.h"
#include "tests/support/HeardLog.h"
#include "tests/ui/events/EventsJourney.h"

namespace {

/// Pillows at dawn.
struct JourneyGamesDuel : EventsJourney {
    JourneyGamesDuel() : EventsJourney("games") {
        Enter();
        OpenEvent(kDuel);
    }

    void FindRival() {
        Tap("btnMatching");
        Do("wait matchInfo\nwait getEnergyState\nadvance 0.2");
    }
    static std::string TextOf(std::string_view path) { return ValueOf(*ShownAt(path), "text"); }
    /// While the rival winds up.
    void Play(const std::string& move) {
        Order("next duel 1");
        const std::string round = TextOf("txtRound");
        Tap(move);
        StepUntil([&] { return TextOf("txtRound") != round; });
        Do("advance 1.1");
    }
};

TEST_F(JourneyGamesDuel, IsFoughtToItsEnd) {
    const BigInt spins = Kept().Count(AssetId::Asset_SlotTicket);
    Picture("duel_1_lobby");
    Order("delay push 3");  // or the rival may come while the pictures are taken
    Tap("btnMatching");
    Do("advance 0.3");
    Picture("duel_2_queue");
    Do("wait matchInfo\nadvance 1");
    SavePictures("games/duel_3_versus");
    Do("wait getEnergyState\nadvance 1");
    Picture("duel_4_round");
    Tap("specialAttackState");
    Do("advance 0.3");
    Picture("duel_5_lacks_energy");
    Play("attackState");
    for (const char* move : {"getEnergyState", "attackState", "getEnergyState"}) Play(move);
    Order("next duel 1");
    Tap("attackState");
    Do("wait energyToHitEffects[1]\nadvance 0.1");
    Picture("duel_6_blow");
    Do("wait goWin\nadvance 1");
    Picture("duel_7_won");
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), spins + 10);
    Do("click leave\nwait btnMatching\nadvance 0.5");
    Picture("duel_8_reward");

    // The next day begins while he waits for another rival.
    const DateTime today = JTimer::Instance()->Get_UTCNow().AddHours(-8).Date().AddHours(8);
    Do("time " + today.AddDays(1).AddSeconds(-1).ToString("yyyy-MM-dd HH:mm:ss"));
    Ask<PacketEnum::AttendanceInfo>();
    Order("delay push 20 1");
    Tap("btnMatching");
    Do("advance 8\nexpect txtNextRewardWinConut.text ~ 1/");
    TapAndWait("btnCancelMatching");
    Do("expect txtNextRewardWinConut.text ~ 0/\nback\nadvance 0.5");
    EXPECT_FALSE(IsShown("btnMatching"));
}

TEST_F(JourneyGamesDuel, WaitsForNobodyWhoHasLeftTheQueue) {
    Tap("btnMatching");
    Do("advance 0.3");
    TapAndWait("btnCancelMatching", 8);
    Do("expect btnMatching\nexpect no matchInfo");
    FindRival();
}

TEST_F(JourneyGamesDuel, IsGivenUp) {
    FindRival();
    Do("back\nadvance 0.5");
    Play("getEnergyState");
    Tap("giveUp");
    Do("wait confirmButton\nadvance 0.6\nback\nadvance 0.5\nexpect no confirmButton\nback\nadvance 0.5");
    Tap("giveUp");
    Do("wait confirmButton\nadvance 0.6");
    Picture("duel_9_give_up");
    Tap("confirmButton");
    Do("wait goLose\nadvance 1");
    Picture("duel_10_lost");
    Do("click leave\nwait btnMatching\nadvance 0.5\nexpect txtLoseCount.text = 1\nclick edges/closeBtn\nadvance "
       "0.5");
    EXPECT_FALSE(IsShown("btnMatching"));
    EXPECT_FALSE(CompGUIPop::IsBlockBackButton());
}

TEST_F(JourneyGamesDuel, EndsForWhoPutsTheGameAway) {
    const auto seeNotice = [] {
        return "wait confirmButton\nadvance 0.6\nclick confirmButton\nwait btnMatching\nadvance 0.6";
    };
    Tap("btnMatching");
    Do("background 5\nwait confirmButton\nadvance 0.6");
    Picture("duel_11_called_off");
    Do(seeNotice());
    FindRival();
    Do("background 5\nwait confirmButton\nadvance 0.6\nexpect no message");
    Picture("duel_12_put_away");
    Do(seeNotice());
    Do("back\nadvance 0.5");
    EXPECT_FALSE(IsShown("btnMatching"));
}

TEST_F(JourneyGamesDuel, FindsTheRivalOfWhomTheLineHasLostTheNews) {
    HeardLog log;
    Order("drop push");
    FindRival();
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("Lost")));
}

/// What the server says over the push channel may get lost, or come twice.
TEST_F(JourneyGamesDuel, GoesOnWithoutTheServersCall) {
    FindRival();
    Order("refuse push BadRequest 1");
    Play("getEnergyState");
    Do("expect txtRound.text = 02");

    const int64_t uid = MyPlayerData().uid;
    server->GetRealm().Change(uid, [uid](Account& account) {
        account.realm->Push(uid, Network::Socket::BasePacket{PacketCmd::TamerBattleAction, uid});
    });
    Do("advance 2\nexpect txtRound.text = 02");
    Order("refuse push BadRequest 9");
    Tap("giveUp");
    Do("wait confirmButton\nadvance 0.6\nclick confirmButton\nwait btnMatching\nadvance 0.5\nclick "
       "edges/closeBtn");
    EXPECT_FALSE(CompGUIPop::IsBlockBackButton());
}

}  // namespace
