/*
 * Plays the server's end of the push channel with scripted links and time moved on by hand, and
 * checks when the channel connects, what it sends and who hears its frames. Connect makes a link,
 * which counts as open once Opened has been told and a frame has passed. Received hands text to a
 * worker, so a test calls Hear before it looks at what the handlers left. Noted and the log are
 * emptied by each look, so a check covers the time since the last one.
 */
#include "client/net/push/JGameServerSocket.h"

#include <thread>

#include "client/DOduradira/DOduradiraConfig.h"
#include "engine/device/ThreadPool.h"
#include "tests/DOduradira/Pop/PopTest.h"
#include "tests/support/HeardLog.h"
#include "tests/support/ScriptedSockets.h"

namespace {

using namespace Network::Socket;
using testing::ElementsAre;
using testing::IsEmpty;

std::string Joined(int64_t clanId) { return ToJson(ClanEvent{{PacketCmd::ClanJoin}, "", clanId}); }

class PushChannelTest : public PopTest {
protected:
    PushChannelTest() {
        UseRealTables();
        LogIn();
        DOduradiraConfig::Instance().serverItemList = {{eServerType::Dev, "", "ws://dev.test/"},
                                                       {eServerType::Local, "", "ws://push.test/of/"}};
        Channel().RegisterHandler<PacketCmd::Connect>({this, Note("opened")});
        Channel().RegisterHandler<PacketCmd::None>({this, Note("ended")});
    }

    static JGameServerSocket& Channel() { return *JGameServer::Instance()->socket; }
    ScriptedSockets::Link& Link() { return *sockets.links.back(); }
    size_t Attempts() const { return sockets.links.size(); }

    /// One frame, once the worker has read all that has come.
    void Hear() {
        // Without this wait the frame could run before the worker has passed its packets on, and a
        // missing note would prove nothing.
        ASSERT_TRUE(ThreadPool::WaitUntilIdle(10));
        Step();
    }
    void Open() {
        Channel().Connect();
        Link().Opened();
        Hear();
        EXPECT_EQ(Noted(), Notes{"opened"});
    }
    void Pass(int seconds) {
        for (int step = 0; step < 4 * seconds; ++step) world.Step(0.25);
    }
    /// A minute at most.
    double SecondsToNextAttempt() {
        const double start = Time::Real();
        // Gives about 60 if no attempt comes, and may be late by one step of 0.05.
        for (const size_t before = Attempts(); Attempts() == before && Time::Real() < start + 60;) world.Step(0.05);
        return Time::Real() - start;
    }
    void KeepClans(double secondsEach = 0) {
        const auto keep = [this, secondsEach](const ClanEvent& event) {
            clans.push_back(event.clanId);
            // Moving the clock makes a handler look slow without a real delay.
            device.clock.Advance(secondsEach);
        };
        Channel().RegisterHandler<PacketCmd::ClanJoin>({this, keep});
    }

    ScriptedSockets sockets;
    HeardLog log;
    std::vector<int64_t> clans;
};

TEST_F(PushChannelTest, SendsInThePlayersNameAndOnlyOverAnOpenLink) {
    ChangePlayerData().sessionKey = "s-secret";
    Pass(30);
    EXPECT_EQ(Attempts(), 0);
    Channel().Connect();
    Channel().Connect();
    // The link is not open yet, so this packet is dropped, not kept for later: sent holds only the
    // ChatJoin.
    Channel().SendPacket(Chat{{PacketCmd::ChatLeave}});
    ASSERT_EQ(Attempts(), 1);
    EXPECT_EQ(Link().url.host + Link().url.path, "push.test/of/1");
    EXPECT_THAT(Link().headers, ElementsAre(testing::FieldsAre("SESSION_KEY", "s-secret")));

    Link().Opened();
    Channel().SendPacket(Chat{{PacketCmd::ChatJoin}, 0, ""});
    EXPECT_THAT(Link().sent, ElementsAre(R"({"cmd":301,"uid":1,"ch":0,"rang":"","chName":null})"));
}

TEST_F(PushChannelTest, ACommandKeepsItsFirstHandlerWhileThatLives) {
    Open();
    const auto kick = [&] {
        Link().Received(R"({"cmd":402})");
        Hear();
        return Noted();
    };
    // An empty handler must not take the command's place, or "first" would be turned away as
    // "second" is.
    Channel().RegisterHandler<PacketCmd::ClanKick>(nullptr);
    Channel().RegisterHandler<PacketCmd::ClanKick>({this, Note("first")});
    Channel().RegisterHandler<PacketCmd::ClanKick>({this, Note("second")});
    EXPECT_EQ(kick(), Notes{"first"});

    Channel().UnregisterHandler(PacketCmd::ClanKick);
    Channel().RegisterHandler<PacketCmd::ClanKick>({screen, [] {}});
    // The end of its owner frees the command without an unregister, so the next registration is
    // accepted.
    DestroyNow(screen);
    // Removes all handlers from within one of them, itself included; the running call must still
    // finish and leave its note.
    const auto once = [this] {
        Channel().UnregisterHandlerAll();
        Note("once")();
    };
    Channel().RegisterHandler<PacketCmd::ClanKick>({this, once});
    EXPECT_EQ(kick(), Notes{"once"});
    EXPECT_THAT(kick(), IsEmpty());
}

TEST_F(PushChannelTest, NoFrameAndNoHandlerStopsTheOthers) {
    Open();
    Channel().RegisterHandler<PacketCmd::Ping>({this, Note("pong")});
    Channel().RegisterHandler<PacketCmd(777)>({this, Note("unknown")});
    Channel().RegisterHandler<PacketCmd::Error>({this, Note("error")});
    Channel().RegisterHandler<PacketCmd::ClanKick>([] { throw std::runtime_error("broken"); });
    for (const char* frame :
         {"", "{]", "\xff", R"({"cmd":102})", R"({"cmd":402})", R"({"cmd":201})", R"({"cmd":777})", R"({"cmd":999})"}) {
        Link().Received(frame);
    }
    log.Take();
    Hear();
    EXPECT_EQ(Noted(), (Notes{"unknown", "error"}));
    EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("broken")));
}

TEST_F(PushChannelTest, AFloodIsSpreadOverFramesInItsOrder) {
    Open();
    // A frame stops after 64 packets or when its time is used up, but hears at least one: handlers
    // of 1 ms fit twice, one of 100 ms once. The 128 packets therefore take 2, 64 and 128 frames.
    for (const auto [secondsEach, eachFrame] : {std::pair{0.0, 64}, {0.001, 2}, {0.1, 1}}) {
        Channel().UnregisterHandlerAll();
        KeepClans(secondsEach);
        std::vector<int64_t> sent;
        for (int64_t id = 0; id < 128; ++id) Link().Received(Joined(sent.emplace_back(id)));
        for (int heard = eachFrame; heard <= 128; heard += eachFrame) {
            Hear();
            ASSERT_EQ(clans.size(), heard);
        }
        EXPECT_EQ(std::exchange(clans, {}), sent);
    }
}

TEST_F(PushChannelTest, BacksOffUpToHalfAMinuteAndAnewAfterAnOpening) {
    Time::SetSpeed(0);
    Channel().Connect();
    log.Take();
    for (const double backoff : {1, 2, 4, 8, 16, 30, 30}) {
        Link().Ended("refused");
        Hear();
        const double waited = SecondsToNextAttempt();
        // The wait varies by a fifth either way, and the limit of 30 holds after that: with the
        // tolerance, 16 may give 12.7 to 19.3, and 30 gives 23.9 to 30.1.
        EXPECT_GE(waited, 0.8 * backoff - 0.1);
        EXPECT_LE(waited, std::min(1.2 * backoff, 30.0) + 0.1);
        EXPECT_EQ(Noted(), Notes{"ended"});
        EXPECT_THAT(log.Take(), ElementsAre(testing::HasSubstr("[WS] Error: Not opened / refused")));
    }
    // The opening resets the back-off even though the link has ended before a frame could see it
    // open.
    Link().Opened();
    Link().Ended();
    Hear();
    EXPECT_NEAR(SecondsToNextAttempt(), 1, 0.3);
}

TEST_F(PushChannelTest, WaitsForTheNetworkAndForAnAddress) {
    device.SetOnline(false);
    Channel().Connect();
    Pass(100);
    EXPECT_EQ(Attempts(), 0);
    device.SetOnline(true);
    EXPECT_LT(SecondsToNextAttempt(), 2.4);

    Link().Opened();
    Hear();
    // serverItemList has no entry for Qa. Tries at 0, about 1 and about 3 seconds give the three
    // messages; a fourth, after a wait of 4, comes at 5.6 at the earliest.
    DOduradiraConfig::Instance().connectType = eServerType::Qa;
    log.Take();
    Channel().Connect();
    Pass(5);
    EXPECT_THAT(log.Take(),
                testing::AllOf(testing::SizeIs(3), testing::Each(testing::HasSubstr("[WS] No server info"))));
    DOduradiraConfig::Instance().connectType = eServerType::Dev;
    SecondsToNextAttempt();
    EXPECT_EQ(Link().url.host, "dev.test");
}

TEST_F(PushChannelTest, PingsAndGivesUpASilentServerAtTheSecondMiss) {
    Open();
    Pass(75);  // one miss, which the pong forgives
    Link().Received(R"({"cmd":102})");
    Hear();
    Pass(99);
    EXPECT_TRUE(Channel().IsOpen());
    // Pings leave every 25 seconds: three before the pong, then at 100, 125 and 150. The turn at
    // 175 finds the second miss and closes the link.
    EXPECT_EQ(std::ranges::count(Link().sent, R"({"cmd":102,"uid":1})"), 6);

    Pass(1);
    EXPECT_EQ(Link().State(), WebSocketState::Closed);
    EXPECT_EQ(Noted(), Notes{"ended"});
    EXPECT_NEAR(SecondsToNextAttempt(), 1, 0.3);
}

TEST_F(PushChannelTest, DisconnectingLastsToTheNextPingOrForARestartToConnect) {
    Open();
    Channel().Disconnect(false);
    EXPECT_NEAR(SecondsToNextAttempt(), 25, 0.1);

    Link().Ended("refused");
    // This has to cancel the retry that the refusal would bring. Neither kind of disconnect may
    // tell "ended", or the Open below would fail.
    Channel().Disconnect(true);
    Hear();
    Pass(100);
    EXPECT_EQ(Attempts(), 2);
    Open();
}

TEST_F(PushChannelTest, AReplacedLinkIsAbortedAndCannotEndTheNextOne) {
    KeepClans();
    Channel().Connect();
    Channel().Disconnect(false);
    EXPECT_EQ(Link().State(), WebSocketState::Closed);

    Open();
    Link().Received(Joined(5));
    // This end is still unread when Open replaces the link, so it must neither be told nor close
    // the new link, while packet 5 is still delivered.
    Link().Ended("cut");
    Open();
    Pass(10);
    EXPECT_TRUE(Channel().IsOpen());
    EXPECT_EQ(Attempts(), 3);
    EXPECT_THAT(clans, ElementsAre(5));
}

TEST_F(PushChannelTest, ComesBackFromTheBackgroundAtOnceOnlyIfItWasOpen) {
    Open();
    world.SetPaused(true);
    EXPECT_EQ(Link().State(), WebSocketState::Closed);
    world.SetPaused(false);
    EXPECT_EQ(Attempts(), 2);

    Do("background 5");
    EXPECT_EQ(Link().State(), WebSocketState::Closed);
    EXPECT_NEAR(SecondsToNextAttempt(), 25, 0.2);
}

TEST_F(PushChannelTest, AnotherSessionEndsTheGameAndIsNeverThrownOutInReturn) {
    Open();
    KeepClans(0.1);  // so that the news waits longer than any back-off would
    for (int i = 0; i < 100; ++i) Link().Received(Joined(i));
    Link().Received(R"({"cmd":900})");
    Link().Ended();
    Do("background 1");
    Time::SetSpeed(0);
    // At 0.1 seconds each, one packet is heard per frame, so the news behind 100 joins needs the
    // 101st. Reconnecting must be held back well before that, because the link's end and the
    // return from the background come earlier.
    for (int i = 0; i <= 100; ++i) Hear();
    EXPECT_TRUE(Pop().IsPopWindowShow());

    Advance(2.9);
    EXPECT_FALSE(Application::IsQuitting());
    Advance(0.2);
    EXPECT_TRUE(Application::IsQuitting());
    Time::SetSpeed(1);
    Pass(60);
    EXPECT_EQ(Attempts(), 1);
}

TEST_F(PushChannelTest, PausesAndAResetMeetAWorkerInFullFlight) {
    KeepClans();
    Open();
    int64_t next = 0;
    const auto flood = [&] {
        // Holds its own copy of the pointer, since reconnecting adds to sockets.links meanwhile.
        // The counter next has no lock, so a flood must be joined before another starts or next is
        // read.
        return std::jthread([&next, link = sockets.links.back()] {
            for (int i = 0; i < 3000 && link->State() == WebSocketState::Open; ++i) link->Received(Joined(next++));
        });
    };
    for (int round = 0; round < 10; ++round) {
        std::jthread network = flood();
        for (const size_t before = clans.size(); clans.size() == before;) Step();
        Do("background 1");
        network.join();
        while (Link().State() == WebSocketState::Closed) Hear();
        Link().Opened();
    }
    EXPECT_TRUE(std::ranges::adjacent_find(clans, std::greater_equal()) == clans.end()) << "in order, and once each";
    EXPECT_GE(std::ssize(clans), next - 10) << "all but the frame that each pause has met on the wire";

    const std::jthread network = flood();
    JKernel::Instance()->ResetAll();
    Do("wait scene EmptyScene");
    // From here on no packet may reach the old handlers, and no new link may be tried.
    const size_t heard = clans.size();
    Do("wait scene JGameStarter\nadvance 1");
    EXPECT_EQ(clans.size(), heard);
    EXPECT_EQ(Link().State(), WebSocketState::Closed);
    EXPECT_EQ(Attempts(), 11);
}

}  // namespace
