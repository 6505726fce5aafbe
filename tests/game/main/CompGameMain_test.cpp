/*
 * Drives the whole main scene through a scripted server, push socket and device, and checks what
 * the player sees and what is sent. Most tests call Enter first, set the server's answer, push a
 * frame and then read the toast, the requests or the player data. Answers must be set before the
 * push, because the push makes the scene fetch them. Player data and the lists of requests and
 * vibrations outlive a single step, so tests clear them where they count.
 */
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/content/Content.h"
#include "engine/drive/Shown.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/motion/Effect.h"
#include "tests/game/main/GameMainTest.h"

namespace {

using testing::ElementsAre;

constexpr char kAttack[] = R"({"cmd":201,"attackerUid":2,"reason":"Attacked"})";
constexpr char kRaid[] = R"({"cmd":202,"attackerUid":2,"reason":"Raid"})";

// The detail travels as JSON text inside the log, hence the ToJson here and another one around the
// whole answer in ServerHas.
PlunderLog LogOf(std::string nick, std::string reason, const ReasonDetail& detail = {}) {
    return {.attackerUid = 2,
            .attackerNickname = nick,
            .attackerProfile = Profile{.uid = 2, .nick = nick},
            .reason = std::move(reason),
            .reasonDetail = ToJson(detail)};
}

class MainScene : public GameMainTest {
protected:
    // A status other than 0 makes the answer a refusal that still carries its logs, so a test can
    // see whether they are used all the same.
    void ServerHas(std::vector<PlunderLog> logs, int32_t status = 0) {
        ResPlunderInfo answer{.plunderLogs = std::move(logs)};
        answer.status = status;
        server.http.On("plunderInfo", ToJson(answer));
    }
};

TEST_F(MainScene, OpensInputAndKeepsTheSessionAliveUntilTheReset) {
    JTouchInput::Instance()->Add_DisallowUIInputLabel("title");
    JTouchInput::Instance()->Add_DisallowRayInputLabel("title");
    ChangePlayerData().profile.clanId = 42;
    Enter();
    EXPECT_TRUE(JTouchInput::Instance()->AllowUIInput() && JTouchInput::Instance()->AllowRayInput());
    EXPECT_EQ(CompGameMain::Instance()->modeId, ModeId::Campaign);

    // Game time stands still from here, yet the session request must go on. It has been sent once
    // after 290 seconds and a second time after 301.
    Time::SetSpeed(0);
    Pass(290);
    EXPECT_EQ(TimesSent("user/alive"), 1);
    Pass(11);
    EXPECT_EQ(TimesSent("user/alive"), 2);

    server.http.On("dayChanged", "", 0);
    JTimer::Instance()->OnDailyChanged.Raise();
    EXPECT_EQ(server.Sent<PacketEnum::DailyChanged>().clanId, 42);
    Pass(30);
    // The request has failed until now and is being repeated. Once it can succeed, just one more
    // may go out in 90 seconds; a higher count would mean that the repeating does not end with an
    // answer.
    server.http.On("dayChanged", "{}");
    const int64_t unanswered = TimesSent("user/dayChanged");
    Pass(90);
    EXPECT_EQ(TimesSent("user/dayChanged"), unanswered + 1) << "until it is answered";

    Reset();
    EXPECT_FALSE(CompGameMain::Instance());
    EXPECT_EQ(sockets.links.back()->State(), WebSocketState::Closed);
}

TEST_F(MainScene, BeginsInTheRuinsIfThePlayerWasLastThere) {
    // The world he was last in has to be known before Enter, since the mode is chosen while the
    // scene starts.
    ChangePlayerData().Get<SubPlayerData_GameInfo>().Apply_UserInfo({.gameInfo{.lastWorldId = "AncientRuin_Fire"}});
    Enter();
    EXPECT_EQ(CompGameMain::Instance()->modeId, ModeId::AncientRuin);
}

TEST_F(MainScene, FindsOutAnewWhoHasInvitedThePlayer) {
    ORLIXEnginePlugin::InitPlugin();
    JPlayerDataManager::LoginFacts& facts = JPlayerDataManager::ForLogin();
    const std::string copiedLink = "Come and play! https://embernest.invalid/invite/F100001.";
    // Each case holds the value kept on the device, the copied text and the inviter expected from
    // them. A kept value wins over the clipboard, and even an empty one keeps the clipboard from
    // being used. The full stop after the link is not part of the code. Codes of 107 and 101
    // characters are refused, whether copied or kept.
    const struct {
        JsonTree kept;
        std::string copied, inviter;
    } cases[] = {{"77", "", "77"},
                 {JsonTree(), copiedLink, "F100001"},
                 {"", copiedLink, ""},  // his own, since he plays
                 {JsonTree(), "https://example.com/invite/F100001", ""},
                 {JsonTree(), copiedLink.substr(0, copiedLink.size() - 1) + std::string(100, '1'), ""},
                 {std::string(101, 'F'), "", ""}};
    for (const auto& [kept, copied, inviter] : cases) {
        LocalSdk::Keep("Promotion", "inviter", kept);
        Clipboard::SetText(copied);
        // The inviter is looked for on entering, so the main of the case before has to go first.
        if (CompGameMain::Instance()) CompGameMain::Instance()->DestroyMe();
        Enter();
        Advance(1);
        EXPECT_EQ(facts.inviterPlayerId, inviter);
        EXPECT_EQ(facts.isInvited, !inviter.empty());
    }
}

TEST_F(MainScene, TapsSparkleWhereTheyAreButOnlyFifteenAtATime) {
    Enter();
    const auto sparkles = [] { return CompGameMain::Instance()->Object().GetComponentsInChildren<Effect>(); };
    for (int tap = 0; tap < 16; ++tap) {
        for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
            // Two steps of a millisecond for each tap put all 16 taps within 0.032 seconds, too
            // short for a sparkle to end by itself. The limit alone explains why 15 are left.
            Input::Feed(Touch{.phase = phase, .place = Screen::ToPixels({300, 200})});
            world.Step(0.001);
        }
    }
    ASSERT_EQ(sparkles().size(), 15);
    EXPECT_EQ(sparkles().back()->Object().Position(), Vector3(300, 200, 0));
    // Sparkles must run out even while game time is halted.
    Time::SetSpeed(0);
    Advance(1);
    EXPECT_THAT(sparkles(), ElementsAre());
}

TEST_F(MainScene, AnAttackMarksEachDragonAndTellsOfTheNewestLog) {
    Enter();
    // Marks already there after the entry would mix with those of this push.
    ChangePlayerData().Get<SubPlayerData_Character>().attackerProfileList.clear();
    // A log without a profile leaves no mark, so "d" must not turn up below.
    PlunderLog faceless = LogOf("Nobody", "Attacked", {.attackInfos = {{"d"}}});
    faceless.attackerProfile.reset();
    ServerHas({LogOf("Ada", "Attacked", {.attackInfos = {{"a"}, {"b"}}}), faceless,
               LogOf("Bo", "Attacked", {.comment = "<size=400>Ha", .attackInfos = {{"b"}, {""}, {"c"}}})});
    Push(kAttack);

    std::vector<std::string> marks;
    for (const Profile& attacker : MyPlayerData().Get<SubPlayerData_Character>().attackerProfileList) {
        marks.push_back(attacker.evoSetId + " " + attacker.nick);
    }
    // Dragon "b" was hurt by both and carries the mark of the later log alone. The empty id in
    // Bo's list is passed over.
    EXPECT_THAT(marks, testing::UnorderedElementsAre("a Ada", "b Bo", "c Bo"));
    // The last log in the list is the one told of. Its comment appears letter for letter, tag
    // included, and the next check makes sure that the label does not read it as markup.
    EXPECT_EQ(Notice(), "Bo : \"<size=400>Ha\": Attacked your nest and hurt your dragons.");
    Do("expect lines/title.hasMarkup = false");
    EXPECT_THAT(device.vibrations, ElementsAre(VibrationPulse{20, 0.5f}));
}

TEST_F(MainScene, OnlySoundNewsOfPlunderIsFetchedAndShown) {
    const std::string raided = "Raided by Ada!: Raided your nest and took 1,500 of your gold.";
    const auto refused = int32_t(eStatus::NotEnoughAsset);
    // The push and the log are judged apart. A push with an unknown reason or with attacker 0
    // fetches nothing. A fetched log with an unknown reason, such as "raid" in small letters,
    // neither vibrates nor shows, while "Recovery" vibrates without a toast. Reasons may also come
    // as numbers: "2" reads like "Raid". After a refusal, command 202 still shows its log and
    // command 201 does not.
    const struct {
        std::string push, reason;
        int32_t status, fetches, vibrations;
        std::string notice;
    } cases[] = {
        {kRaid, "Raid", 0, 1, 1, raided},
        {kRaid, "Raid", refused, 1, 1, raided},
        {kAttack, "Raid", refused, 1, 0, ""},
        {kAttack, "Recovery", 0, 1, 1, ""},
        {kAttack, "raid", 0, 1, 0, ""},
        {R"({"cmd":201,"attackerUid":2,"reason":"1"})", "2", 0, 1, 1, raided},
        {R"({"cmd":201,"attackerUid":2,"reason":"attacked"})", "Raid", 0, 0, 0, ""},
        {R"({"cmd":202,"attackerUid":0,"reason":"Raid"})", "Raid", 0, 0, 0, ""},
    };
    Enter();
    for (const auto& one : cases) {
        SCOPED_TRACE(one.push + one.reason + std::to_string(one.status));
        // Six seconds let the toast of the case before leave the screen; otherwise Notice would
        // still read it where none is expected.
        Pass(6);
        server.http.requests.clear();
        device.vibrations.clear();
        ServerHas({LogOf("Ada", one.reason, {.stolenGold = 1500})}, one.status);
        Push(one.push);
        EXPECT_EQ(TimesSent("plunderInfo"), one.fetches);
        EXPECT_EQ(device.vibrations.size(), one.vibrations);
        EXPECT_EQ(Notice(), one.notice);
    }
}

TEST_F(MainScene, WhatHappenedInTheBackgroundIsShownOnReturn) {
    Enter();
    // No frame is pushed in this test, so the scene has to fetch the log by itself after its time
    // in the background.
    ServerHas({LogOf("Ada", "Raid")});
    Do("background 20\nwait within 1 lines/title.text = Raided by Ada!");
}

TEST_F(MainScene, AClanTakesThePlayerInAndThrowsHimOut) {
    PutTemplate("GUIWindow_Clan_Prefab", "CompGUIWindow_Empty");
    const std::string clan = R"({"clan":{"clanId":42,"name":"Embers"},"leaderProfile":{"nick":"Ada"}})";
    server.http.On("clan/mainInfo", clan);
    server.http.On("clan/getSkillInfo", R"({"appliedSkills":[2]})");
    Enter();
    const Profile& profile = MyPlayerData().profile;
    const auto& skills = MyPlayerData().Get<SubPlayerData_ClanSkill>();
    // Both frames must also close the clan window, which shows a membership that has just changed.
    const auto pushOverTheClanWindow = [&](const char* frame) {
        ASSERT_TRUE(CompGUIWindowManager::Instance()->Change_Window(WindowId::Clan));
        Push(frame);
        EXPECT_FALSE(CompGUIWindowManager::Instance()->IsShow());
    };

    pushOverTheClanWindow(R"({"cmd":401,"clanId":42})");
    EXPECT_EQ(TextOf("lines/message"), "Welcome to your new clan!");
    EXPECT_EQ(server.Sent<PacketEnum::ClanGetSkillInfo>().id, 42);
    ASSERT_TRUE(profile.clanInfo);
    EXPECT_EQ(profile.clanInfo->leaderProfile.value().nick, "Ada");
    // Levels are looked up by position: the list [2] gives skill 0 the level 2.
    EXPECT_EQ(skills.GetAppliedSkillLevel(0), 2);

    pushOverTheClanWindow(R"({"cmd":402})");
    EXPECT_EQ(TextOf("lines/message"), "You have been removed from the clan.");
    EXPECT_FALSE(profile.clanInfo || profile.clanId || skills.GetAppliedSkillLevel(0));

    // The request stays unanswered so that the expulsion can overtake it. The clan id is taken
    // from the frame at once, the rest would come with the answer. When that arrives after command
    // 402, neither may be set again.
    server.http.LeaveOpen("clan/mainInfo");
    Push(R"({"cmd":401,"clanId":42})");
    EXPECT_EQ(profile.clanId, 42);
    Push(R"({"cmd":402})");
    EXPECT_EQ(server.Sent<PacketEnum::ClanMainInfo>().id, 42);
    server.Answer(clan);
    EXPECT_FALSE(profile.clanInfo || profile.clanId) << "a late answer must not undo the expulsion";
}

}  // namespace
