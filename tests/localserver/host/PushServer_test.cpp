#include "localserver/host/PushServer.h"

#include <ranges>

#include <fmt/core.h>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/JsonInText.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/ChatCommands.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/push/JGameServerSocket.h"
#include "engine/formats/JsonTree.h"
#include "localserver/people/ChatLogs.h"
#include "localserver/people/Chatter.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Followers.h"
#include "localserver/people/Names.h"
#include "localserver/people/People.h"
#include "tests/OnlineTest.h"
#include "tests/localserver/BareRequests.h"
#include "tests/support/HeardLog.h"
#include "tests/support/LoopbackServer.h"

namespace {

using namespace Network::Socket;
using testing::ElementsAre;
using testing::HasSubstr;

/// Another device on the push channel.
class OtherDevice {
public:
    OtherDevice(const LocalServer& server, const ResLogin& login)
        : OtherDevice(server, login.user->uid, login.session_key) {}
    OtherDevice(const LocalServer& server, int64_t uid, std::string sessionKey)
        : _socket("ws://" + server.Address() + "/push/" + std::to_string(uid),
                  {.onMessage =
                       [this](std::string text) {
                           const std::lock_guard lock(_mutex);
                           _frames.push_back(std::move(text));
                       }},
                  {{"SESSION_KEY", std::move(sessionKey)}}) {
        EXPECT_TRUE(Eventually([&] { return _socket.State() != WebSocketState::Connecting; }));
    }

    bool IsOpen() const { return _socket.IsOpen(); }

    /// Sends it, and gives all frames that have come until the server is done with it.
    std::vector<JsonTree> Exchange(std::string frame = "{}") {
        _socket.Send(std::move(frame));
        _socket.Send(R"({"cmd":102})");
        std::vector<JsonTree> frames;
        EXPECT_TRUE(Eventually([&] {
            const std::lock_guard lock(_mutex);
            for (const std::string& text : std::exchange(_frames, {})) frames.push_back(JsonTree::Parse(text));
            return !frames.empty() && frames.back()["cmd"].AsInt() == 102;
        }));
        if (!frames.empty()) frames.pop_back();
        return frames;
    }

private:
    std::mutex _mutex;
    std::vector<std::string> _frames;
    WebSocket _socket;
};

/// The real channel, whose packets leave notes.
class PushOnline : public OnlineTest, public Tracked {
protected:
    using Notes = std::vector<std::string>;

    PushOnline() {
        QuickStart();
        Order("quiet");
        const auto opened = [this] {
            _isChatJoining = true;
            _notes.push_back("opened");
        };
        Channel().RegisterHandler<PacketCmd::Connect>({this, opened});
        Note<PacketCmd::None>("ended");
        Note<PacketCmd::Error>("error");
        Note<PacketCmd::PlunderAttack>("attack");
        Note<PacketCmd::PlunderRaid>("raid");
        Note<PacketCmd::ChatLeave>("left");
        Note<PacketCmd::ClanJoin>("admitted");
        Note<PacketCmd::ClanKick>("expelled");
        const auto joined = [this](const ResJoin& answer) {
            if (!std::exchange(_isChatJoining, false)) _notes.push_back(answer.op + " " + answer.chName);
        };
        const auto said = [this](const ChatMessage& line) { _notes.push_back(line.ch + " " + line.text); };
        Channel().RegisterHandler<PacketCmd::ChatJoin>({this, joined});
        Channel().RegisterHandler<PacketCmd::ChatSend>({this, said});
        Channel().RegisterHandler<PacketCmd::Whisper>({this, said});
    }

    static JGameServerSocket& Channel() { return *JGameServer::Instance()->socket; }

    /// Runs frames until there are so many. The game's clock stands still, so that it can't outrun the network.
    Notes Await(size_t count) {
        Time::SetSpeed(0);
        StepUntil([&] { return _notes.size() >= count; });
        return std::exchange(_notes, {});
    }
    void Open() {
        Channel().Connect();
        EXPECT_EQ(Await(1), Notes{"opened"});
    }
    /// Without the time that an answer needs.
    void PingUntilHeard() {
        for (int ping = 0; ping < 12 && _notes.empty(); ++ping) world.Step(JGameServerSocket::PING_INTERVAL);
    }
    static void Join(int32_t ch, std::string rang = {}) { Channel().SendPacket(Chat{{PacketCmd::ChatJoin}, ch, rang}); }

    /// He logs in beside the client.
    ResLogin LogInFriend() const { return ::LogIn(*server, 2002); }

    HeardLog log;

private:
    template <PacketCmd kCmd> void Note(std::string word) {
        Channel().RegisterHandler<kCmd>({this, [this, word] { _notes.push_back(word); }});
    }

    Notes _notes;
    bool _isChatJoining = false;  // the client's chat joins a channel first whenever the link opens
};

TEST_F(PushOnline, TheChannelOutlivesEachFaultOfAFrame) {
    const std::pair<std::string, Notes> cases[] = {
        {"delay push 0.05", {"attack"}},    {"repeat push", {"attack", "attack"}},
        {"refuse push Fail", {"error"}},    {"garble push", {}},
        {"drop push", {"ended", "opened"}}, {"cut push", {"ended", "opened"}},
        {"cut push\nmend", {"attack"}},     {"cut push\ndrop link 2", {"ended", "ended", "ended", "opened"}},
    };
    Open();
    for (const auto& [fault, heard] : cases) {
        SCOPED_TRACE(fault);
        // Nobody hears of a visit that does no harm, as after a few a day.
        server->GetRealm().ChangeAll([](Account& account) { account.ledgers.Reset(); });
        Order("give 10004 1");
        AwaitServer();
        Order(fault + "\nattack");
        EXPECT_EQ(Await(heard.size()), heard);
        AwaitServer();
        Order("raid");
        EXPECT_EQ(Await(1), Notes{"raid"});
    }
    Advance(4);
    EXPECT_FALSE(Application::IsQuitting());
}

TEST_F(PushOnline, ItBacksOffFromAServerThatTurnsItAwayOrIsGone) {
    Order("refuse link Maintenance\ncut link\ngarble link\nrepeat link\ndelay link 0.05");
    const double start = Time::Real();
    Channel().Connect();
    EXPECT_EQ(Await(5), (Notes{"ended", "ended", "ended", "ended", "opened"}));
    EXPECT_GT(Time::Real() - start, 0.8 * (1 + 2 + 4 + 8));

    RestartServer();
    EXPECT_EQ(Await(2), (Notes{"ended", "ended"})) << "it doesn't know this session";
    LogInAgain();
    AwaitLink();
    EXPECT_EQ(Await(1).back(), "opened");
    Order("in 0.01 attack");
    EXPECT_EQ(Await(1), Notes{"attack"});
}

TEST_F(PushOnline, PongsKeepALinkAndOneThatHangsIsReplaced) {
    Open();
    Time::SetSpeed(1);
    world.Step(1.1);
    EXPECT_EQ(Await(1), Notes{"join ch_ko_1"});
    for (int ping = 0; ping < 6; ++ping) {
        Time::SetSpeed(1);
        world.Step(JGameServerSocket::PING_INTERVAL);
        Channel().SendPacket(Chat{{PacketCmd::ChatLeave}});  // answered after the ping
        EXPECT_EQ(Await(1), Notes{"left"});
    }

    Order("delay push 1000\nattack");
    Time::SetSpeed(1);
    PingUntilHeard();
    EXPECT_EQ(Await(2), (Notes{"ended", "opened"}));
    Channel().SendPacket(Chat{{PacketCmd::ChatLeave}});  // the server knows the new link once it answers
    EXPECT_EQ(Await(1), Notes{"left"});
    Order("raid");
    EXPECT_EQ(Await(1), Notes{"raid"});
}

TEST_F(PushOnline, WhoPlaysWithoutACommandIsPaidButNotAway) {
    const ResLogin login = LogInFriend();
    const auto gold = [&] { return server->GetRealm().Find(login.user->uid)->Count(AssetId::Asset_Gold).ToInt64(); };
    const auto told = [](const ResLogin& back) { return std::pair(back.lastRewardGapTime, back.offlineRewards); };
    const auto awayFor = [](int32_t seconds) {
        return std::pair(double(seconds), std::vector<ItemInfo>{{AssetItemId::Gold, seconds * 10}});
    };
    const int64_t before = gold();
    OtherDevice device(*server, login);
    for (int ping = 0; ping < 4; ++ping) {
        Order("advance 50");
        device.Exchange();  // with a ping
    }
    Order("advance 20");
    EXPECT_EQ(told(LogInFriend()), awayFor(20));
    EXPECT_EQ(gold(), before + 2200);

    Order("advance 1200");
    device.Exchange();  // it has slept, and says so before it logs in
    Order("advance 5");
    EXPECT_EQ(told(LogInFriend()), awayFor(1200));
    EXPECT_EQ(gold(), before + 2200 + 12050);
}

TEST_F(PushOnline, NoHasteOfItsOwnIsTakenForASecondSession) {
    Order("delay link 0.1");
    for (int round = 0; round < 20; ++round) {
        Channel().Connect();
        Channel().Disconnect(false);
        Open();
        Do("background 1");
        EXPECT_EQ(Await(1), Notes{"opened"});
    }
    Order("in 0.15 raid");
    EXPECT_EQ(Await(1), Notes{"raid"});
    Advance(4);
    EXPECT_FALSE(Application::IsQuitting());
}

TEST_F(PushOnline, ARealSecondSessionEndsTheFirstAndStays) {
    Open();
    OtherDevice second(*server, ::LogIn(*server, 1001));
    EXPECT_EQ(Await(1), Notes{"ended"});
    EXPECT_TRUE(JPop::Instance()->IsPopWindowShow());
    Time::SetSpeed(1);
    for (int frame = 0; frame < 60; ++frame) world.Step(1);
    EXPECT_TRUE(Application::IsQuitting());

    Order("raid");
    EXPECT_EQ(second.Exchange().at(0)["reason"].AsText(), "Raid");
}

TEST_F(PushOnline, WhoLogsInOnAnotherDeviceIsNoLongerHeardOnTheFirst) {
    Open();
    const auto logInOn = [this](std::string device) {
        ReqLogin request = LoginOf();
        request.did = std::move(device);
        EXPECT_TRUE(::Await(Http::Send(Signed(*server, "user/login", ToJson(request), ""))).IsSuccess());
        Order("raid");
        return Await(1);
    };
    EXPECT_EQ(logInOn(""), Notes{"raid"}) << "it is still the same";
    EXPECT_EQ(logInOn("another"), Notes{"ended"});
    EXPECT_TRUE(JPop::Instance()->IsPopWindowShow());
}

TEST_F(PushOnline, WhoOnlyKnowsAPlayersNumberNeitherHearsHimNorEndsHisGame) {
    const int64_t uid = MyPlayerData().uid;
    const std::string earlierKey = MyPlayerData().sessionKey;
    LogInAgain();
    Open();
    for (const std::string& key : {std::string(), earlierKey, LogInFriend().session_key})
        EXPECT_FALSE(OtherDevice(*server, uid, key).IsOpen());
    Order("raid");
    EXPECT_EQ(Await(1), Notes{"raid"});
    EXPECT_FALSE(JPop::Instance()->IsPopWindowShow());
}

TEST_F(PushOnline, ALineReachesItsChannelAndTheNextLogin) {
    const ResLogin friendsLogin = LogInFriend();
    const int64_t friendUid = friendsLogin.user->uid;
    server->GetRealm().Change(friendUid, [this](Account& account) {
        account.profile.currProfileId = Profile::kOwnPhoto;
        account.profile.profileUrl = "http://" + server->Address() + "/photos/7.png";
    });
    OtherDevice other(*server, friendsLogin);
    const auto friendSays = [&](std::string ch, std::string text) {
        return other.Exchange(ToJson(ChatMessage{{PacketCmd::ChatSend, 1}, ch, text}));
    };
    Open();
    Join(0);
    Join(3, "ko");
    EXPECT_EQ(Await(2), (Notes{"join ch1", "join ch_ko_3"}));

    EXPECT_THAT(friendSays("ch1", "from outside"), ElementsAre());
    other.Exchange(R"({"cmd":301,"ch":1,"rang":""})");
    EXPECT_THAT(other.Exchange(R"({"cmd":303,"ch":"ch1","notiType":1})"), ElementsAre()) << "it poses as the server";
    const JsonTree echo = friendSays("ch1", "hello").at(0);
    EXPECT_EQ(echo["uid"].AsInt64(), friendUid) << "whatever the frame has claimed";
    EXPECT_EQ(echo["ts"].AsInt64(), device.clock.UtcNow().UnixMilliseconds());
    Channel().SendPacket(ChatMessage{{PacketCmd::ChatSend}, "ch_ko_3", "alone"});
    Channel().SendPacket(Chat{{PacketCmd::ChatLeave}, 1, {}, "ch1"});
    EXPECT_EQ(Await(3), (Notes{"ch1 hello", "ch_ko_3 alone", "left"}));
    EXPECT_EQ(friendSays("ch1", "bye").size(), 1);
    Order("raid");
    EXPECT_EQ(Await(1), Notes{"raid"});

    RestartServer();
    const ResLogin login = LogInFriend();
    EXPECT_THAT(login.chatLog, ElementsAre(HasSubstr("bye"), HasSubstr("hello")));
    EXPECT_THAT(login.chatLog, testing::Each(HasSubstr(server->Address() + "/photos/7.png")));
    EXPECT_THAT(login.chatLogKr, ElementsAre());
}

TEST_F(PushOnline, WhoNamesNoChannelComesBackToTheOneThatHeWasInLast) {
    Open();
    for (const auto& [number, language] :
         {std::pair(7, ""), std::pair(0, ""), std::pair(3, "ko"), std::pair(0, "ko"), std::pair(0, "de")})
        Join(number, language);
    EXPECT_EQ(Await(5), (Notes{"join ch7", "join ch7", "join ch_ko_3", "join ch_ko_3", "join ch_de_1"}));
}

/// The second link breaks before he is back in all his channels.
TEST_F(PushOnline, TwoBreaksInARowLoseNoLine) {
    const ResLogin login = LogInFriend();
    const std::string joinGlobal = R"({"cmd":301,"ch":1,"rang":""})", joinLocal = R"({"cmd":301,"ch":3,"rang":"ko"})";
    {
        OtherDevice first(*server, login);
        first.Exchange(joinGlobal);
        first.Exchange(joinLocal);
        OtherDevice(*server, login).Exchange(joinGlobal);
    }
    Open();
    Join(3, "ko");
    Channel().SendPacket(ChatMessage{{PacketCmd::ChatSend}, "ch_ko_3", "anybody here?"});
    EXPECT_EQ(Await(2), (Notes{"join ch_ko_3", "ch_ko_3 anybody here?"}));
    OtherDevice(*server, login).Exchange(joinGlobal);
    EXPECT_EQ(OtherDevice(*server, login).Exchange(joinLocal).back()["text"].AsText(), "anybody here?");
}

TEST_F(PushOnline, AWhisperReachesOnlyItsTargetAndCountsUntilItIsRead) {
    const ResLogin friendsLogin = LogInFriend();
    const int64_t friendUid = friendsLogin.user->uid;
    OtherDevice other(*server, friendsLogin);
    const auto whisper = [&](int64_t targetUid, std::string text) {
        ChatMessage line{{PacketCmd::Whisper}, "ch1", std::move(text)};
        line.targetUid = targetUid;
        EXPECT_THAT(other.Exchange(ToJson(line)), ElementsAre());
    };
    whisper(5, "to nobody");
    whisper(MyPlayerData().uid, "while away");
    Open();
    whisper(MyPlayerData().uid, "psst");
    EXPECT_EQ(Await(1), Notes{" psst"});

    const auto login = Ask<PacketEnum::Login>(LoginOf());
    EXPECT_THAT(login->whisper, ElementsAre(HasSubstr("psst"), HasSubstr("while away")));
    EXPECT_EQ(login->whisperCnt, 2);
    EXPECT_TRUE(Ask<PacketEnum::ReadWhisper>());
    EXPECT_EQ(Kept().chat.unreadWhispers, 0);

    EXPECT_TRUE(Ask<PacketEnum::ChatBlock>({.targetUid = friendUid}));
    whisper(MyPlayerData().uid, "do you hear me?");
    EXPECT_EQ(Kept().chat.unreadWhispers, 0);
    EXPECT_TRUE(Ask<PacketEnum::ChatCancelBlock>({.targetUid = friendUid}));
    for (int line = 0; line < 40; ++line) whisper(MyPlayerData().uid, "hello!");
    EXPECT_EQ(Kept().chat.unreadWhispers, 40);
}

/// They share an address, as all who play on one machine do.
TEST_F(PushOnline, ThreePlayersShareAClanAndWhoBeginsAnewIsAsWelcomeAsBefore) {
    struct Player {
        Player(LocalServer& on, int64_t playerId, const ReqLogin& how = {}) : server(on), request(how) {
            request.playerid = playerId;
            request.token = TokenOf(playerId);
        }
        std::string Send(std::string_view command, const std::string& body) const {
            return ::Await(Http::Send(Signed(server, command, body, login.session_key))).body;
        }
        void LogIn() {
            device.reset();
            login = ReadJsonInText<ResLogin>(Send("user/login", ToJson(request)));
            device = std::make_unique<OtherDevice>(server, login);
        }
        JsonTree Ask(std::string_view command, const std::string& fields = "") const {
            const std::string answer = Send(command, fmt::format(R"({{"uid":{}{}}})", Uid(), fields));
            EXPECT_EQ(ReadJsonInText<ResBasic>(answer).GetResult(), eStatus::Success) << command;
            return JsonTree::Parse(answer);
        }
        int64_t Uid() const { return login.user->uid; }

        LocalServer& server;
        ReqLogin request;
        ResLogin login;
        std::unique_ptr<OtherDevice> device;
    };
    const auto playOn = [this] {
        for (const char* content : {ContentId::Clan, ContentId::Social}) OpenContent(content);
    };
    const auto invitedBy = [](const Player& player) {
        return ReqLogin{.inviterPlayerId = player.login.user->friendCode, .isInvited = true};
    };
    Player mia(*server, 1);
    mia.LogIn();
    Player leo(*server, 2, invitedBy(mia));
    leo.LogIn();
    Player ida(*server, 3, invitedBy(leo));
    ida.LogIn();
    playOn();
    for (const Player* guest : {&leo, &ida}) guest->Ask("user/alive");
    for (const Player* inviter : {&mia, &leo}) EXPECT_EQ(inviter->Ask("friend/info")["inviteCnt"].AsInt(), 1);

    Realm& realm = server->GetRealm();
    realm.Change(mia.Uid(), [](Account& account) { account.Give({AssetItemId::GemFree, 1000}); });
    const JsonTree founded = mia.Ask("clan/create", R"(,"name":"Moths","autoJoin":true)")["clan"];
    const int64_t clan = founded["clanId"].AsInt64(), places = founded["maxCnt"].AsInt64();
    realm.Change(mia.Uid(), [&](const Account& account) {
        for (const Person& rival : Rivals(realm)) {
            if (CardOf(account, *FindClan(realm, clan)).currCnt < places - 2) TakeRival(realm, clan, rival.card.uid);
        }
    });
    const std::string joined = fmt::format(R"(,"id":{})", clan);
    for (const Player* player : {&leo, &ida})
        EXPECT_EQ(player->Ask("clan/join", joined)["clan"]["clanId"].AsInt64(), clan);
    EXPECT_EQ(mia.Ask("clan/mainInfo", joined)["clan"]["currCnt"].AsInt64(), places);

    const auto whispers = [&] {
        leo.device->Exchange(fmt::format(R"({{"cmd":304,"targetUid":{},"text":"psst"}})", ida.Uid()));
        const std::vector<JsonTree> heard = ida.device->Exchange();
        return heard.size() == 1 && heard[0]["uid"].AsInt64() == leo.Uid();
    };
    EXPECT_TRUE(whispers());
    leo.Ask("user/delete_account");
    leo.LogIn();
    playOn();
    EXPECT_TRUE(whispers());
    EXPECT_EQ(leo.Ask("clan/join", joined)["clan"]["clanId"].AsInt64(), clan);
    leo.Ask("friend/request", fmt::format(R"(,"targetUid":{})", mia.Uid()));
    EXPECT_EQ(mia.Ask("friend/info")["acceptFriendList"][size_t{0}]["uid"].AsInt64(), leo.Uid());
    EXPECT_EQ(mia.Ask("friend/info")["inviteCnt"].AsInt(), 1) << "he was counted before";
}

TEST_F(PushOnline, AClansChannelIsForItsMembers) {
    const auto say = [] { Channel().SendPacket(ChatMessage{{PacketCmd::ChatSend}, "ch100001", "hi"}); };
    Open();
    Join(100001);
    EXPECT_EQ(Await(1), Notes{"join_fail "});
    Order("admit");
    Join(100001);
    say();
    EXPECT_EQ(Await(3), (Notes{"admitted", "join ch100001", "ch100001 hi"}));
    Order("expel");
    say();
    Join(100001);
    EXPECT_EQ(Await(2), (Notes{"expelled", "join_fail "}));

    Order("admit");
    Join(100001);
    EXPECT_EQ(Await(2), (Notes{"admitted", "join ch100001"}));
    EXPECT_TRUE(Ask<PacketEnum::ClanLeave>({.id = 1}));
    say();
    Join(100001);
    EXPECT_EQ(Await(1), Notes{"join_fail "}) << "who has left hears no more";
}

TEST_F(PushOnline, WhoWasAwayHearsOnceWhatHasBecomeOfHisClanUnlessItIsNoLongerSo) {
    const ResLogin away = LogInFriend();
    for (const int64_t clan : {1, 0})
        server->GetRealm().Change(away.user->uid, [=](Account& account) { MoveToClan(account, clan); });
    const std::vector<JsonTree> frames = OtherDevice(*server, away).Exchange();
    EXPECT_THAT(frames, ElementsAre(testing::ResultOf([](const JsonTree& it) { return it["cmd"].AsInt(); }, 402)));
    EXPECT_TRUE(OtherDevice(*server, away).Exchange().empty());

    Order("admit");
    EXPECT_TRUE(Ask<PacketEnum::ClanLeave>({.id = 1}));
    Open();
    Join(100001);
    EXPECT_EQ(Await(1), Notes{"join_fail "});
}

TEST_F(PushOnline, OnlyMembersAnswerInAClansChannel) {
    Realm& realm = server->GetRealm();
    realm.Change(MyPlayerData().uid, [](Account& account) { MoveToClan(account, 1); });
    ChatMessage question;
    question.uid = MyPlayerData().uid;
    question.ch = ClanChannel(1);
    question.text = "Which dragon shall I raise?";
    for (int64_t turn = 0; turn < 10; ++turn) {
        realm.Change([&] {
            const auto answer = AnswerOfRival(realm, question, turn);
            if (answer) EXPECT_EQ(FindPerson(realm, answer->uid)->card.clanId, 1);
            return false;
        });
    }
}

TEST_F(PushOnline, RivalsSayNothingTwiceAnswerEachOtherAndAreUnderstood) {
    Realm& realm = server->GetRealm();
    for (const auto& [channel, language] : {std::pair("ch_en_1", "en"), {"ch_de_1", "de"}, {"ch_ko_1", "ko"}}) {
        std::vector<std::string> said;
        int replies = 0;
        for (int64_t turn = 0; turn < 60; ++turn) {
            std::optional<ChatMessage> line, reply;
            realm.Change([&] {
                line = TalkOfRival(realm, channel, MyPlayerData().uid, turn);
                if (line) reply = AnswerOfRival(realm, *line, turn);
                return false;
            });
            ASSERT_TRUE(line) << channel;
            for (const auto& one : {line, reply}) {
                if (!one) continue;
                const auto lately = said | std::views::reverse | std::views::take(50);
                EXPECT_EQ(std::ranges::count(lately, one->text), 0) << one->text;
                EXPECT_EQ(Translated(one->text, language), one->text);
                for (const char* other : {"en", "de", "ko"})
                    EXPECT_EQ(Translated(Translated(one->text, other), language), one->text);
                said.push_back(one->text);
                KeepLine(realm, channel, ToJson(*one));
            }
            if (reply) EXPECT_NE(reply->uid, line->uid);
            replies += reply.has_value();
        }
        EXPECT_GT(replies, 10) << channel;
    }
}

}  // namespace
