/*
 * Drives the game's request queue against a scripted server and checks what is sent, in which
 * order answers are told, and how failures end. Send puts a command in the queue, which holds
 * input and has one request open at a time; SendAtOnce goes beside it. An answer first changes the
 * player data, then reaches the callback, the listeners, a window if the status calls for one, and
 * last the waiting routine. A failed attempt is repeated after a pause, and a queue that stays
 * blocked ends in a reset, which replaces the sender and clears the player data.
 */
#include "client/net/JGameServer.h"

#include "client/DOduradira/Util/Logging/RemoteLogger.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/DOduradira/Pop/PopTest.h"
#include "tests/TestServer.h"
#include "tests/support/HeardLog.h"

/// Stands for a screen that asks and listens.
class ServerCaller : public Component, public JGameServer::IPacketListener {
public:
    // Passes on only the fact that something was received; a test that needs details reads them
    // from the player data.
    void OnReceive(PacketEnum, const IRequest&, const ResBasic&) override { onReceive(); }

    Callback<> onReceive;
    FIELDS(ServerCaller);
};
COMPONENT(ServerCaller);

namespace {

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::HasSubstr;
using testing::Not;

// Starts each test with real tables, a logged-in player and a known session key. The key is set
// after LogIn because it belongs to the player data of that login.
class JGameServerTest : public PopTest {
protected:
    JGameServerTest() {
        UseRealTables();
        LogIn();
        ChangePlayerData().sessionKey = "s-secret";
        Scene::Keep(caller->Object());
    }

    // Asks for the instance each time, since a reset destroys the sender and a stored reference
    // would dangle.
    static JGameServer& Sender() { return *JGameServer::Instance(); }
    static bool IsInputFree() { return Touches().AllowUIInput() && Touches().AllowRayInput(); }

    /// Notes "callback", and then how it has ended for the routine that waits.
    void Review() {
        caller->StartRoutine([this]() -> Routine {
            const auto answer = co_await Sender().Send<PacketEnum::Review>({}, {this, [this] { Note("callback")(); }});
            // An answer is false both when the server refuses and when nothing usable came, and
            // IsAnswered tells the two apart: status 780 gives "refused", a dead connection "no
            // answer".
            Note(answer ? "done" : answer.IsAnswered() ? "refused" : "no answer")();
        });
    }

    // Each listener gets a component of its own, so that a test can remove or destroy one without
    // touching the others.
    Ref<ServerCaller> Listener(Callback<> onReceive) {
        const auto listener = Make<ServerCaller>();
        listener->onReceive = std::move(onReceive);
        Sender().AddListener(listener.Get());
        return listener;
    }

    TestServer server{world};
    // Refers into server, which therefore has to be declared before it.
    std::vector<HttpRequest>& requests = server.http.requests;
    Ref<ServerCaller> caller = Make<ServerCaller>();
};

// The signatures are those of `openssl sha1 -hmac onlyfortest`.
TEST_F(JGameServerTest, SignsTheWholePathAndTheBody) {
    Sender().SendAtOnce<PacketEnum::Alive>({});
    // The new address has a path of its own. Both requests carry the same body, so the second HMAC
    // differs because of the path alone.
    Sender().Init("http://game.test/live/v%202");
    Sender().Send<PacketEnum::Alive>();

    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[0].method, HttpMethod::Post);
    EXPECT_EQ(requests[0].url, "http://game.test/user/alive");
    EXPECT_EQ(requests[0].body, R"({"uid":1})");
    EXPECT_THAT(requests[0].headers,
                ElementsAre(FieldsAre("Content-Type", "application/json"),
                            FieldsAre("HMAC", "2a5cfb5345d789d0fbdc81efa9e6259671b142a6"),
                            FieldsAre("SESSION_KEY", "s-secret"), FieldsAre("COMMAND_ID", testing::_)));
    EXPECT_NE(HttpHeader::Find(requests[0].headers, "COMMAND_ID"), HttpHeader::Find(requests[1].headers, "COMMAND_ID"));
    EXPECT_EQ(HttpHeader::Find(requests[1].headers, "HMAC"), "9fdaef832d45774286158b3c1a9dacac969ec150");
}

TEST_F(JGameServerTest, ARequestHasItsOwnLimitsAndItsOwnFields) {
    server.http.On("dayChanged", "", 500);
    Sender().SendAtOnce<PacketEnum::Login>({});
    Sender().SendAtOnce<PacketEnum::DragonEggOpen>({});
    // The request is of a type derived from the command's own. Its body must hold the derived
    // fields too, with the uid filled in by the sender.
    Sender().Send<PacketEnum::FinishStage>(ReqDealBossFinishGame());
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[0].timeoutSeconds, 30);
    EXPECT_EQ(requests[1].timeoutSeconds, INT32_MAX);
    EXPECT_EQ(requests[2].timeoutSeconds, 60);
    ReqDealBossFinishGame derived;
    derived.uid = 1;
    EXPECT_EQ(requests[2].body, ToJson(derived));

    requests.clear();
    Sender().SendAtOnce<PacketEnum::DailyChanged>({});
    Advance(60);
    // This command is more patient than others: ten attempts within a minute, where Review gives
    // up after three.
    EXPECT_EQ(requests.size(), 10u);
}

TEST_F(JGameServerTest, AfterALoginCommandsAreThoseOfItsPlayer) {
    // Sends from inside the login's callback, so uid 77 and the key "s-2" show that the player
    // data were replaced before the callback ran.
    const auto onLogin = [] { Sender().Send<PacketEnum::Alive>(); };
    Sender().Send<PacketEnum::Login>({}, onLogin);
    server.Answer(R"({"serverTime":1760000000000,"session_key":"s-2","user":{"uid":77,"gameInfo":{}}})");
    EXPECT_EQ(server.Sent<PacketEnum::Alive>().uid, 77);
    EXPECT_EQ(HttpHeader::Find(requests.back().headers, "SESSION_KEY"), "s-2");
}

TEST_F(JGameServerTest, MergesGoWithTheNextDragonRequestOnly) {
    ChangePlayerData().Get<SubPlayerData_Character>().ClientCombineList = {{"ember", 2}, {"brook", 1}};
    Sender().Send<PacketEnum::Alive>();
    Sender().Send<PacketEnum::DragonHeal>();
    Sender().Send<PacketEnum::DragonHeal>();
    // Answers Alive, which leaves the merges alone. The first DragonHeal then goes out with both
    // of them, and the second finds the list empty.
    server.Answer();
    const ReqDragonHeal first = server.Sent<PacketEnum::DragonHeal>();
    EXPECT_EQ(first.uid, 1);
    ASSERT_EQ(first.dragonCombines.size(), 2u);
    EXPECT_EQ(first.dragonCombines[0].evoSetId, "ember");
    server.Answer();
    EXPECT_TRUE(server.Sent<PacketEnum::DragonHeal>().dragonCombines.empty());
}

TEST_F(JGameServerTest, AnAnswerReachesDataCallbackListenersWindowAndWaiterInThisOrder) {
    const auto note = [this](std::string who) {
        // Each note holds the score and whether a window is open. The 7 proves that the data came
        // first, and the suffix that only the waiter runs after the window for status 406.
        const bool isLate = Pop().IsPopWindowShow();
        Note(who + " " + std::to_string(MyPlayerData().symbolScore) + (isLate ? " after the window" : ""))();
    };
    Listener({this, [&] { note("listener"); }});
    caller->StartRoutine([&]() -> Routine {
        const auto answer = co_await Sender().Send<PacketEnum::Review>({}, {this, [&] { note("callback"); }});
        note("waiter " + std::to_string(answer->status));
    });
    server.Answer(R"({"status":406,"symbolScore":7})");
    EXPECT_EQ(Noted(), (Notes{"callback 7", "listener 7", "waiter 406 7 after the window"}));
}

TEST_F(JGameServerTest, OneAtATimeWhileInputIsHeld) {
    const DateTime before = JTimer::Instance()->Get_UTCNow();
    caller->StartRoutine([&]() -> Routine {
        const auto answer = co_await Ask<PacketEnum::Review>({.like = true});
        if (answer) Note(answer->message)();
    });
    // Waits behind the routine's Review. Its callback queues a third request, so the queue grows
    // while an answer is being handled.
    Sender().Send<PacketEnum::Alive>({}, {this, [this] { Review(); }});
    EXPECT_TRUE(Sender().IsWait() && Pop().IsPopWaitingShow());
    EXPECT_THAT(Touches().DisallowUIInputArray(), Contains("JGameServerWeb"));
    EXPECT_THAT(Touches().DisallowRayInputArray(), Contains("JGameServerWeb"));
    Advance(1);
    EXPECT_EQ(requests.size(), 1u);

    EXPECT_TRUE(server.Sent<PacketEnum::Review>().like);
    server.Answer(R"({"message":"thanks"})");
    EXPECT_EQ(Noted(), Notes{"thanks"});
    server.Answer();
    // The callback of Alive has just queued another Review, so input must stay held without a gap
    // until that one is answered too.
    EXPECT_FALSE(IsInputFree());
    server.Answer();
    EXPECT_EQ(Noted(), (Notes{"callback", "done"}));
    EXPECT_TRUE(IsInputFree() && !Sender().IsWait());
    // The waiting sign goes a moment later than the hold on input.
    Advance(0.3);
    EXPECT_FALSE(Pop().IsPopWaitingShow());
    EXPECT_TRUE(JTimer::Instance()->Get_UTCNow() >= before) << "an answer without a time leaves the clock alone";
}

TEST_F(JGameServerTest, LeavesTheWaitingSignOfAnother) {
    // This sign was not opened by the sender. The sender may release its own hold on input, but
    // the sign stays for whoever showed it.
    Pop().PopWaiting();
    Review();
    server.Answer();
    Advance(0.3);
    EXPECT_TRUE(Pop().IsPopWaitingShow());
    EXPECT_THAT(Touches().DisallowUIInputArray(), Not(Contains("JGameServerWeb")));
}

TEST_F(JGameServerTest, TriesAgainWithTheSameBytesAlsoWhileTheGameStandsStill) {
    // With game time at a standstill, the pauses between attempts must run on another clock.
    Time::SetSpeed(0);
    Review();
    // Changed after the request was built; each later attempt must still carry the old key.
    ChangePlayerData().sessionKey = "later";
    const std::pair<ScriptedHttp::Reply, double> failures[] = {{{.status = 0}, 0.5}, {{.body = R"({"status":)"}, 5}};
    for (const auto& [failure, pause] : failures) {
        const size_t attempts = requests.size();
        ASSERT_TRUE(server.http.AnswerOpen("Review", failure));
        // Looks just before and just after the pause ends: for 0.5 seconds, nothing new at 0.4 and
        // another attempt by 0.6. The second failure, a body cut short, is followed by 5 seconds.
        Advance(pause - 0.1);
        EXPECT_EQ(requests.size(), attempts);
        Advance(0.2);
    }
    server.Answer();
    EXPECT_EQ(Noted(), (Notes{"callback", "done"}));
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[2].body, requests[0].body);
    EXPECT_EQ(HttpHeader::Find(requests[2].headers, "SESSION_KEY"), "s-secret");
}

TEST_F(JGameServerTest, EachFailureEndsAsItShould) {
    const struct {
        ScriptedHttp::Reply reply;
        size_t attempts;
        Notes notes;
        std::string shown;
        // goesOn means that the Alive queued behind is still sent, and resets that confirming the
        // window starts the game afresh. Status 406 does both: the queue moves on, yet the
        // confirmation resets.
        bool hasWindow, goesOn, resets;
    } cases[] = {
        {{"{}", 0}, 3, {"no answer"}, "expect messageText.text ~ does not answer", true, false, true},
        {{"{}", 503}, 3, {"no answer"}, "expect messageText.text ~ does not answer", true, false, true},
        {{"<html>"}, 3, {"no answer"}, "expect no message", false, true, false},
        {{R"({"status":0,"ranking":[]})"}, 3, {"no answer"}, "expect no message", false, true, false},
        {{""}, 1, {"no answer"}, "expect no message", false, true, false},
        {{R"({"status":780,"message":"wit"})"},
         1,
         {"callback", "refused"},
         "expect message.text = Not enough: wit",
         false,
         true,
         false},
        {{R"({"status":406})"},
         1,
         {"callback", "refused"},
         "expect messageText.text ~ not be verified",
         true,
         true,
         true},
        {{R"({"status":-5})"},
         1,
         {"callback", "refused"},
         "expect messageText.text ~ does not answer",
         true,
         true,
         false},
    };
    server.http.On("alive", "{}");
    for (const auto& one : cases) {
        SCOPED_TRACE(one.reply.body + " " + std::to_string(one.reply.status));
        // Turns false when the sender is destroyed, which shows that a reset has really replaced
        // it.
        const Ref<JGameServer> sender = JGameServer::Instance();
        requests.clear();
        server.http.On("Review", one.reply.body, one.reply.status);
        Review();
        Sender().Send<PacketEnum::Alive>();
        // Three attempts need the pauses 0.5 + 5 = 5.5 seconds, so 6 are enough.
        Advance(one.attempts > 1 ? 6 : 1.8);
        EXPECT_EQ(Noted(), one.notes);
        // A true goesOn counts as 1 for the Alive: an unreadable page gives 3 + 1 = 4 requests, a
        // dead connection 3 + 0 = 3.
        EXPECT_EQ(requests.size(), one.attempts + one.goesOn);
        EXPECT_FALSE(Sender().IsWait());
        Do(one.shown);
        ASSERT_EQ(Pop().IsShowLabel("JWWWITEM"), one.hasWindow);

        if (one.hasWindow) Do("click confirmButton\nadvance 1");
        EXPECT_EQ(!sender, one.resets);
        EXPECT_EQ(JPlayerDataManager::IsNull(), one.resets);
        EXPECT_TRUE(IsInputFree());
        if (!one.resets) continue;
        // The reset took tables, player and the sender's address with it, and the next case needs
        // all three.
        UseRealTables();
        LogIn();
        Sender().Init(TestServer::kUri);
    }
}

TEST_F(JGameServerTest, ABlockedQueueAlwaysEndsInAReset) {
    server.http.On("Review", "", 0);
    Review();
    Advance(6);
    // Another window comes over the one about the blocked queue. The next Review must bring that
    // one back, or the player could not get on.
    Pop().PopWindow({.message = "Something else"});
    Review();
    EXPECT_TRUE(Pop().IsShowLabel("JWWWITEM"));
    Advance(59);
    EXPECT_EQ(Noted(), Notes{"no answer"});
    // Left alone, the window resets the game between 59 and 61 seconds after the second Review.
    // That Review ends only then and was never sent, hence 3 requests in all.
    Advance(2);
    EXPECT_TRUE(JPlayerDataManager::IsNull());
    EXPECT_EQ(Noted(), Notes{"no answer"});
    EXPECT_EQ(requests.size(), 3u);
}

TEST_F(JGameServerTest, ALongWaitIsExplainedAndNoScreenNamesAReasonForNoAnswer) {
    Review();
    Advance(7);
    EXPECT_FALSE(Pop().IsPopMessageShow());
    // The explanation appears between 7 and 9 seconds of waiting and is gone once the answer has
    // come.
    Advance(2);
    Do("expect lines/message.text ~ slow to answer");
    Photograph("slow-server");
    server.Answer();
    Advance(9);
    EXPECT_FALSE(Pop().IsPopMessageShow());

    server.http.On("Review", "", 0);
    caller->StartRoutine([]() -> Routine {
        if (!co_await Sender().Send<PacketEnum::Review>({})) Toast("You have said that already.");
    });
    // With a life of 60 seconds it cannot have expired by the check, so it is the window that
    // removes it. The toast of the screen above must not show either.
    Pop().PopMessage({.message = "It goes on trying.", .lifeTime = 60});
    Advance(7);
    EXPECT_TRUE(Pop().IsPopWindowShow());
    EXPECT_FALSE(Pop().IsPopMessageShow());
    EXPECT_FALSE(Pop().IsPopMessageRiseShow());
}

TEST_F(JGameServerTest, AResetDropsWhatIsOnItsWay) {
    Review();
    Review();
    caller->StartRoutine([this]() -> Routine {
        if (!co_await Sender().SendAtOnce<PacketEnum::Review>({})) Note("none beside the queue")();
    });
    // Three requests are pending, but only two were sent, as the second Review still waits in the
    // queue. The reset ends all three without an answer, and replies that arrive later must not
    // touch the new player's data.
    Reset();
    UseRealTables();
    LogIn();
    while (server.http.AnswerOpen("Review", {R"({"symbolScore":7})"})) Step(2);
    EXPECT_EQ(Noted(), (Notes{"no answer", "no answer", "none beside the queue"}));
    EXPECT_EQ(requests.size(), 2u);
    EXPECT_EQ(MyPlayerData().symbolScore, 0);
    EXPECT_TRUE(IsInputFree() && !Sender().IsWait());
}

TEST_F(JGameServerTest, TheDataFollowAlsoWhenTheScreenIsGone) {
    Review();
    // The waiting routine ends with its component, so "done" is never noted. The callback belongs
    // to the test and still runs.
    DestroyNow(caller->Object());
    server.Answer(R"({"symbolScore":7})");
    EXPECT_EQ(Noted(), Notes{"callback"});
    EXPECT_EQ(MyPlayerData().symbolScore, 7);
}

TEST_F(JGameServerTest, ListenersMayComeGoAndFailWhileTheyAreTold) {
    HeardLog log;
    Ref<ServerCaller> removed, destroyed;
    const auto meddle = [&] {
        // The reference is empty once its object is destroyed, so the listener meddles in the
        // first round only.
        if (!destroyed) return;
        Sender().RemoveListener(removed.Get());
        DestroyNow(destroyed->Object());
        Listener(Note("late"));
        throw std::runtime_error("broken listener");
    };
    Listener({this, meddle});
    removed = Listener(Note("removed"));
    destroyed = Listener(Note("destroyed"));
    // Stands behind the meddler in the list, so hearing "stays" proves that the round went on
    // after the exception. "late" joined during that round and is told from the next one.
    Sender().AddListener(Listener(Note("stays")).Get());

    Sender().Send<PacketEnum::Alive>({}, [] { throw std::runtime_error("broken callback"); });
    Sender().Send<PacketEnum::Alive>();
    server.Answer();
    EXPECT_EQ(Noted(), Notes{"stays"});
    server.Answer();
    EXPECT_EQ(Noted(), (Notes{"stays", "late"}));
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("broken callback"), HasSubstr("broken listener")));
    EXPECT_TRUE(IsInputFree());
}

TEST_F(JGameServerTest, BesideTheQueueOnlyTheExecutorsHear) {
    Listener(Note("listener"));
    // In the queue, status 406 would open a window and listeners would be told. Here the data
    // change and nothing else happens.
    Sender().SendAtOnce<PacketEnum::Review>({});
    EXPECT_TRUE(IsInputFree() && !Sender().IsWait() && !Pop().IsPopWaitingShow());
    server.Answer(R"({"status":406,"symbolScore":7})");
    EXPECT_EQ(MyPlayerData().symbolScore, 7);
    EXPECT_EQ(Noted(), Notes{});
    EXPECT_FALSE(Pop().IsPopWindowShow());
}

TEST_F(JGameServerTest, WithoutAKeyNothingIsSent) {
    HeardLog log;
    Secrets none("");
    // Replaces the secrets until the end of the test, so none, declared before it, outlives the
    // replacement.
    const Replacement<Secrets> asSecrets(none);
    Review();
    Advance(0.1);
    EXPECT_EQ(Noted(), Notes{"no answer"});
    EXPECT_TRUE(requests.empty());
    EXPECT_TRUE(Pop().IsShowLabel("JWWWITEM") && !Sender().IsWait());
    EXPECT_THAT(log.Take(), Contains(HasSubstr("hmacKey")));
}

TEST_F(JGameServerTest, NoSecretReachesTheLog) {
    HeardLog log;
    // The body lacks its closing brace, so reading it fails and the error is logged. Token, key
    // and values all contain "secret", which makes one search enough.
    server.http.On("login", R"({"session_key":"new-secret","isNew":"secret","user":"secret")");
    Sender().Send<PacketEnum::Login>({.token = "t-secret"});
    Advance(2);
    const std::vector<std::string> lines = log.Take();
    EXPECT_THAT(lines, Contains(HasSubstr("user/login")));
    EXPECT_THAT(lines, Each(Not(HasSubstr("secret"))));
}

TEST_F(JGameServerTest, AnUploadOfTheLogBeforeTheLoginBothersNobody) {
    HeardLog log;
    // The new sender has no address yet, so the logged error cannot be uploaded and nothing may be
    // sent.
    Reset();
    Log::Error("before the address is known");
    Advance(6);
    EXPECT_TRUE(requests.empty());

    Sender().Init(TestServer::kUri);
    server.http.On("clientdata/log", "Not found", 404);
    Log::Error("trouble");
    // Goes frame by frame, because a window or a hold on input that lasted a single frame would be
    // missed by one long advance.
    for (int frame = 0; frame < 400; ++frame) {
        Step();
        ASSERT_TRUE(IsInputFree() && !Pop().IsPopWindowShow() && !Pop().IsPopWaitingShow());
    }
    // One upload with its three attempts. If the failure were logged and uploaded as well, more
    // requests would follow.
    ASSERT_EQ(requests.size(), 3u) << "its failure must not be uploaded in turn";
    EXPECT_EQ(HttpHeader::Find(requests[0].headers, "SESSION_KEY"), "");
    const ReqGameLog sent = server.Sent<PacketEnum::Log>();
    EXPECT_EQ(sent.uid, 0);
    LogPayload payload;
    ASSERT_TRUE(FromJson(sent.log, payload));
    EXPECT_EQ(payload.logs.back().message, "trouble");
}

TEST_F(JGameServerTest, ATeamIsHealedOnlyWhenPlayerAndServerAgree) {
    // Only uncommon_001 has been attacked, so the question counts 1 dragon and the request names
    // that one alone.
    ChangePlayerData().Get<SubPlayerData_Character>().UpdateDragon(
        {{.evoSetId = "uncommon_000"}, {.evoSetId = "uncommon_001", .wasAttackCount = 1}}, false);
    const auto askThenClick = [&](const std::string& button) {
        // The team lives only until the click is done, while the answer comes later; the healing
        // must not depend on it.
        DataTeamPreset team(0, ChangePlayerData());
        team.Apply_Set(std::vector<DeckSetting>{{"uncommon_000"}, {"uncommon_001"}});
        team.RecoveryTeam(Note("healed"));
        Do("advance 0.6\nexpect content.text ~ : 1");
        Photograph("alarm");
        Do("click " + button + "\nadvance 0.1");
        EXPECT_FALSE(Pop().IsOpenPopup());
    };
    askThenClick("closeButton");
    EXPECT_TRUE(requests.empty());

    askThenClick("confirmButton");
    // The player has agreed but the server refuses, so the callback must stay silent.
    server.Answer(R"({"status":400})");
    EXPECT_EQ(Noted(), Notes{});

    askThenClick("confirmButton");
    EXPECT_THAT(server.Sent<PacketEnum::DragonHeal>().evoSetIds, ElementsAre("uncommon_001"));
    server.Answer();
    EXPECT_EQ(Noted(), Notes{"healed"});
}

}  // namespace
