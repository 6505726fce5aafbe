/*
 * Plays the clans' hall and the clan raid through the real screens, with the local server in the
 * same process. A test acts in three ways: it taps as the player, it sends packets as a neighbour
 * who logs in for a moment, or it changes the realm directly behind the client's back. Results are
 * read from the screen and from the server's own records. Most tests let LeadNeighbour build a
 * clan of two and then enter the hall as a member; the raid tests go on from there to the raid
 * page and into battles.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_ClanBoss.h"
#include "client/battle/field/CompBattleGameCamera.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/battles/SubPlayerData_ClanRaid.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/canvas/Canvas.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Shown.h"
#include "engine/widgets/Label.h"
#include "localserver/people/Applicants.h"
#include "localserver/people/Clan.h"
#include "localserver/people/People.h"
#include "localserver/realm/Calendar.h"
#include "tests/Journey.h"

namespace {

// The number with which LoginOf logs the neighbour in. His uid is another matter and is taken from
// the answer to that login.
constexpr int64_t kNeighbour = 1002;

/// Into the clans' hall.
struct JourneyClans : Journey {
    JourneyClans() : Journey("clans", NewPlayer::Rich) {
        OpenContent(ContentId::Clan);
        EnterBattle();
        DeclineReview();
    }

    void EnterHall() {
        OpenMenu();
        Tap("clanButton");
        Do("wait tapGroup\nadvance 0.6");
        AwaitLink();
        Do("advance 0.6");
    }
    // Pages are the hall's main sections, while tabs are the divisions within a page; both count
    // from 0.
    void ChoosePage(int page) { TapAndWait(fmt::format("tapGroup/compTabButtonGroup/tab[{}]", page)); }
    void ChooseTab(int tab) { TapAndWait(fmt::format("tabGroup/compTabButtonGroup/tab[{}]", tab)); }
    void Type(const std::string& field, const std::string& text) {
        Do("click " + field + "\ntext " + text + "\nkey Enter\nadvance 1");
    }
    /// The question that has come up.
    void SayYes() {
        // Waits until the question has come up and settled before it taps, and afterwards until it
        // has gone. It may be called only where a question is sure to come.
        Do("wait PopAlarm\nadvance 0.7");
        TapAndWait("PopAlarm/confirmButton", 1.4);
    }
    /// Where the list of members has him, below the leader.
    static std::string RowOf(std::string_view name) {
        // Place 0 is the leader's, so the search begins at 1. The loop has no bound of its own:
        // the name must be in the list, written as its label shows it.
        for (int32_t place = 1;; ++place) {
            std::string row = fmt::format("memberList/itemPrototype[{}]", place);
            for (const Ref<Label>& label : ShownAt(row)->GetComponentsInChildren<Label>()) {
                if (label->text == name) return row;
            }
        }
    }
    // A fresh copy at each call, so it shows the realm as it is now. To alter the clan a test goes
    // through ChangeClan, since changes to this copy would reach nobody.
    std::optional<Clan> MyClan() const { return FindClan(server->GetRealm(), Kept().profile.clanId); }
    /// He leads a clan, in which the neighbour is too.
    int64_t LeadNeighbour() {
        // Logging in as the neighbour takes over the connection. LogInAgain brings the player
        // back, for the clan has to be founded in his name.
        const int64_t neighbour = Ask<PacketEnum::Login>(LoginOf(kNeighbour))->user->uid;
        LogInAgain();
        // With autoJoin the neighbour is in as soon as he asks; without it his ClanJoin would
        // merely leave a request.
        const int64_t clan = Ask<PacketEnum::ClanCreate>({.name = "Toastwings",
                                                          .autoJoin = true,
                                                          .emblemFlag = "UI_ClanEmblem_Flag_1",
                                                          .emblemSymbol = "UI_ClanEmblem_Symbol_1"})
                                 ->clan->clanId;
        EXPECT_TRUE(Ask<PacketEnum::Login>(LoginOf(kNeighbour)));
        EXPECT_TRUE(Ask<PacketEnum::ClanJoin>({.id = clan}));
        LogInAgain();
        return neighbour;
    }
    void EnterHallAsMember() {
        // The first visit of a member begins with a gift, which has to be taken and closed before
        // the hall can be used. Without a gift to take, the wait would find nothing.
        EnterHall();
        Do("wait take\nadvance 0.5\nclick take\nadvance 0.8\nclick closeBtn\nadvance 0.8");
    }
};

TEST_F(JourneyClans, APlayerFoundsAClanWithAnEmblemOfHisOwnAndTakesANeighbourIn) {
    EnterHall();
    ChoosePage(2);
    TapAndWait("editEmblem");
    TapAndWait("flagList/itemPrototype[2]/choose");
    TapAndWait("symbolList/itemPrototype[3]/choose");
    Picture("1_emblem");
    TapAndWait("done");
    // Turned off so that the neighbour's ClanJoin further down becomes a request, which the
    // pending list can then show.
    TapAndWait("acceptJoinToggle/offToggle");
    Type("nameInput", "Toast wingsofthewest");  // no name is longer
    Type("noticeInput", "Giant at eight. Bring biscuits!");
    Picture("2_founding");
    Tap("costGroup");
    SayYes();
    Do("advance 3");
    Picture("3_gift");
    TapAndWait("take");
    Picture("4_bonuses");
    Do("click closeBtn\nadvance 0.6");
    Picture("5_hall");
    ASSERT_TRUE(MyClan());
    // Twenty characters were typed, one of them a space. The space is dropped, which leaves
    // nineteen.
    EXPECT_EQ(MyClan()->info.name, "Toastwingsofthewest");
    // Entries 2 and 3 were chosen in the lists, and the names carry the same numbers.
    EXPECT_EQ(MyClan()->info.emblem, (std::vector<std::string>{"UI_ClanEmblem_Flag_2", "UI_ClanEmblem_Symbol_3"}));
    EXPECT_FALSE(MyClan()->info.autoJoin);

    const int64_t clan = Kept().profile.clanId;
    const int64_t neighbour = Ask<PacketEnum::Login>(LoginOf(kNeighbour))->user->uid;
    // Twenty letters, to see in the pictures how the rows bear a long name.
    server->GetRealm().Change(neighbour, [](Account& account) { account.profile.nick = "BartholomewThornbell"; });
    EXPECT_TRUE(Ask<PacketEnum::ClanJoin>({.id = clan}));
    LogInAgain();
    // The waiting request has to show as a dot on both before he has opened the list.
    Do("expect top/dot/notiObj\nexpect book/dot/notiObj");
    ChooseTab(1);
    Picture("6_members");
    TapAndWait("pendingButton");
    Picture("7_requests");
    TapAndWait("pendingList/itemPrototype[0]/stateGroup/accept");
    SayYes();
    Do("click pendingPop/closeBtn\nadvance 0.6");
    Picture("8_two");
    EXPECT_EQ(MembersOf(server->GetRealm(), *MyClan()).size(), 2u);
    ChooseTab(0);
    Do("expect people/value.text ~ 2/");

    // The same connection now belongs to the neighbour, so MyPlayerData is his: he must find
    // himself in the clan as well.
    ASSERT_TRUE(Ask<PacketEnum::Login>(LoginOf(kNeighbour)));
    EXPECT_EQ(MyPlayerData().uid, neighbour);
    EXPECT_EQ(MyPlayerData().profile.clanInfo->name, "Toastwingsofthewest");
}

TEST_F(JourneyClans, APlayerAsksOneClanAndJoinsAnother) {
    EnterHall();
    Picture("10_suggested");
    ChooseTab(1);
    Picture("11_ranking");
    ChooseTab(2);
    EXPECT_FALSE(IsShown("noClans/words"));  // before he has looked
    Type("searchInput", "ember guard");
    TapAndWait("go");
    TapAndWait("clanScroll/itemPrototype[0]/choose");
    Picture("12_clan");
    // Ordered right before the tap, so that it meets this join. The second try below goes through
    // and leaves a request.
    Order("refuse clan/join Locked 1");
    TapAndWait("joinButton");
    SayYes();
    Picture("12_turned_down_before");
    Do("expect message.text ~ " + Text(StringId::Str_ToastMsgClan_CantApplyClan) + "\nadvance 4");
    TapAndWait("joinButton");
    SayYes();
    // Asking is not joining: he stays without a clan until somebody accepts him.
    EXPECT_EQ(Kept().profile.clanId, 0);
    ChooseTab(3);
    Do("advance 2");
    Picture("13_asked");
    TapAndWait("clanScroll/itemPrototype[0]/choose");
    TapAndWait("cancelButton");
    SayYes();
    EXPECT_FALSE(IsShown("clanScroll/itemPrototype[0]"));
    Picture("13_none_asked");

    // The first of the suggested clans takes him at once, unlike the one he had searched for.
    ChooseTab(0);
    TapAndWait("clanScroll/itemPrototype[0]/choose");
    TapAndWait("joinButton");
    SayYes();
    Do("wait take\nadvance 0.5\nclick take\nadvance 0.8\nclick closeBtn\nadvance 0.8");
    EXPECT_EQ(MyClan()->info.name, "Morning Wings");
    ChooseTab(1);
    Picture("14_member");
    // A plain member sees neither the requests nor the button that expels.
    EXPECT_FALSE(IsShown("pendingButton"));
    EXPECT_FALSE(IsShown("deport"));
    ChooseTab(0);
    TapAndWait("leave");
    SayYes();
    Do("advance 3");
    Picture("15_waiting");
    EXPECT_EQ(Kept().profile.clanId, 0);
    // Who has left of his own will has to wait before the next clan. The founding page is closed
    // to him for that time too, so the tap on the price brings up no question.
    EXPECT_TRUE(IsShown("timeGroup"));
    ChoosePage(2);
    TapAndWait("costGroup");
    EXPECT_FALSE(IsShown("PopAlarm")) << "nor may he found one";
    Picture("16_no_founding");
    ChoosePage(1);

    TapAndWait("clanScroll/itemPrototype[0]/choose");
    // Back closes one layer at a time, first the clan's page and then the whole hall.
    Do("back\nadvance 0.6");
    EXPECT_FALSE(IsShown("popClanInfo"));
    EXPECT_TRUE(CompGUIWindowManager::Instance()->IsShow());
    Do("back\nadvance 0.8");
    EXPECT_FALSE(CompGUIWindowManager::Instance()->IsShow());
}

TEST_F(JourneyClans, OnAWideScreenTheShieldOfAnEmptyListHangsWhereTheEmblemsDo) {
    Draw::Open(1560, 720);
    EnterHall();
    // Measured before the tab changes, because the emblem is gone once the empty list is shown.
    const Vector2 emblem = Canvas::RectOf(*ShownAt("hall/emblem")).Center();
    ChooseTab(2);
    EXPECT_LT((Canvas::RectOf(*ShownAt("standard")).Center() - emblem).Length(), 5) << "but the emblem sways";
    EXPECT_FALSE(IsShown("hall/emblem"));
}

TEST_F(JourneyClans, AClanThatHasChangedWhileItsPageWasOpenIsJoinedAsItIsNow) {
    const auto join = [this](int64_t clan, bool isOpenNow) {
        TapAndWait("clanScroll/itemPrototype[0]/choose");
        // Changed while the page is already open, so the client still shows the old state when he
        // taps. What counts is what the server says then.
        server->GetRealm().Change([&] {
            Clan& shown = ChangeClan(server->GetRealm(), clan);
            // The exchange returns what was there before. If the clan had been in the wanted state
            // already, the test would prove nothing, and this tells so.
            EXPECT_NE(std::exchange(shown.info.autoJoin, isOpenNow), isOpenNow);
            return true;
        });
        TapAndWait("joinButton");
        SayYes();
    };
    EnterHall();
    // Clan 2 was open and closes under his hand, so the same tap leaves a request and no
    // membership.
    join(2, false);
    EXPECT_EQ(Kept().profile.clanId, 0);
    Do("expect lines/message.text = " + Text(StringId::Str_UI_Guild_SimpleMsgSuccessSignUpRequestCompleteMsg));
    ChooseTab(3);
    EXPECT_TRUE(IsShown("clanScroll/itemPrototype[0]"));
    server->GetRealm().Change(MyPlayerData().uid, DropApplications);  // on a slow machine he would be accepted by now

    ChooseTab(2);
    Type("searchInput", "ember guard");
    TapAndWait("go");
    // The other way round: clan 1 was closed and has opened, so he is in at once.
    join(1, true);
    EXPECT_EQ(MyClan()->info.name, "Ember Guard");
    EXPECT_TRUE(IsShown("clanMain/card"));
}

TEST_F(JourneyClans, ALeaderResearchesEditsHandsOverAndIsExpelled) {
    const int64_t neighbour = LeadNeighbour();
    EnterHallAsMember();
    ChoosePage(3);
    Picture("20_skills");
    TapAndWait("cards[0]/detail");
    Picture("21_research");
    TapAndWait("research");
    EXPECT_EQ(MyClan()->researched[0], 1);
    Picture("22_researched");
    Do("click closeBtn\nadvance 0.8");
    ChoosePage(2);
    Type("noticeInput", "Biscuits: www.club.example");
    Type("reqStarInput", "1500");
    // One tap on more adds 1 to the number typed, hence the 1501 below.
    TapAndWait("more");
    TapAndWait("save", 4);
    Picture("23_edited");
    EXPECT_EQ(MyClan()->info.notice, "Biscuits: www.club.example");
    EXPECT_EQ(MyClan()->info.reqStar, 1501);
    ChoosePage(0);
    TapAndWait("info");
    Picture("24_levels");
    Do("click closeBtn\nadvance 0.8");

    ChooseTab(1);
    // Read from the server, because the row is found by the nick as it is shown.
    const std::string name = server->GetRealm().Find(neighbour)->profile.nick;
    TapAndWait(RowOf(name) + "/stateGroup/delegate");
    Do("wait PopAlarm\nadvance 0.7\nexpect PopAlarm/content.text ~ " + name);
    Picture("24_hand_over");
    SayYes();
    EXPECT_EQ(MyClan()->info.leaderUid, neighbour);
    // Tab 2 belongs to the leader and goes away with the lead.
    EXPECT_FALSE(IsShown("tapGroup/compTabButtonGroup/tab[2]"));
    // The clan has had its research for today, so a day has to pass before the next. The client
    // must have noticed this before the button will serve.
    Order("advance 86400");
    StepUntil([] { return !MyPlayerData().Get<SubPlayerData_ClanSkill>().IsDone(); });  // he hears of the new day
    ChoosePage(3);
    TapAndWait("cards[1]/detail");
    TapAndWait("research");
    EXPECT_EQ(MyClan()->researched[1], 1) << "though another leads";
    Do("click closeBtn\nadvance 0.8");
    ASSERT_TRUE(Ask<PacketEnum::Login>(LoginOf(kNeighbour)));
    // The leader goes and the lead falls to the player. He learns of it by the message and gets
    // tab 2 back.
    ASSERT_TRUE(Ask<PacketEnum::ClanLeave>({.id = MyClan()->info.clanId}));
    LogInAgain();
    ChoosePage(1);
    ChoosePage(0);
    Do("expect lines/message.text = " + Text(StringId::Str_ToastMsgClan_AutoGranted));
    EXPECT_TRUE(IsShown("tapGroup/compTabButtonGroup/tab[2]"));
    // Clan 0 means none. Nobody taps anything here: the hall has to close by itself when the news
    // arrives.
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { MoveToClan(account, 0); });
    StepUntil([] { return !CompGUIWindowManager::Instance()->IsShow(); });
    EXPECT_EQ(MyPlayerData().profile.clanId, 0);
    Do("advance 0.6");
    Picture("25_expelled");
}

TEST_F(JourneyClans, SkillsAreShownAsTheClanHasThemNow) {
    LeadNeighbour();
    EnterHallAsMember();
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {  // as with another device
        // The research is entered on the server with today's number, while the hall is open and
        // the client knows nothing of it. Page 3 must then count it as today's one research and
        // show the level it gave.
        Clan& clan = ChangeClan(*account.realm, account.profile.clanId);
        clan.researched[0] = 1;
        clan.lastResearch = account.Today().number;
    });
    ChoosePage(3);
    Do("expect txtResearchCount.text = 1/1\nexpect cards[0]/txtLevel.text = LV.1");
    TapAndWait("cards[0]/detail");
    Do("expect research.look = button_off");
    Order("advance 86400");
    StepUntil([] { return !MyPlayerData().Get<SubPlayerData_ClanSkill>().IsDone(); });  // he hears of the new day
    Do("advance 0.2\nexpect research.look = button_honey");
}

/// His line for news was down, so that any answer is the first to tell him.
TEST_F(JourneyClans, WhoComesToAClanThatHeIsNoLongerInFindsTheOthers) {
    LeadNeighbour();
    // Makes sure that the client has taken him for a member before he is removed behind its back;
    // otherwise there would be no wrong belief to correct.
    ASSERT_NE(MyPlayerData().profile.clanId, 0);
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { LeaveClan(account); });
    // Not EnterHallAsMember, since he is no member any more and no gift awaits him.
    EnterHall();
    Do("advance 2");
    EXPECT_TRUE(IsShown("clanScroll/itemPrototype[0]"));
    EXPECT_FALSE(IsShown("tapGroup/compTabButtonGroup/tab[0]"));
}

TEST_F(JourneyClans, ALeaderExpelsAMemberWhoIsGoneFromTheListForGood) {
    LeadNeighbour();
    EnterHallAsMember();
    ChooseTab(1);
    // Place 0 is his own as the leader, so 1 is the first member who can be expelled.
    TapAndWait("memberList/itemPrototype[1]/stateGroup/deport");
    SayYes();
    // Two are left, he and a rival, so the place of the expelled neighbour does not stay empty.
    EXPECT_EQ(MembersOf(server->GetRealm(), *MyClan()).size(), 2u);
    EXPECT_TRUE(IsShown("memberList/itemPrototype[1]"));  // a rival, who has moved up
    EXPECT_FALSE(IsShown("memberList/itemPrototype[2]"));
}

TEST_F(JourneyClans, WhoLeavesWhenHeHasBeenExpelledNeedNotWait) {
    LeadNeighbour();
    EnterHallAsMember();
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { EnterClan(account, 0); });  // unheard
    // The client still believes in the clan and offers the button. The server has removed him
    // already, so this does not count as leaving and no waiting time may appear.
    TapAndWait("leave");
    SayYes();
    Do("advance 2\nexpect clanList");
    EXPECT_FALSE(IsShown("timeGroup"));
}

// The raid

struct JourneyRaid : JourneyClans {
    void EnterRaid() {
        LeadNeighbour();
        EnterHallAsMember();
        // The page opens with info_obj lying over it. A test has to close that before it can reach
        // the buttons beneath.
        ChoosePage(4);
    }
    void FillTeam(int team) {
        TapAndWait(fmt::format("changeTeamButtons[{}]", team), 0.6);
        Do("click buttonAutoSetting\nadvance 0.3");
        TapAndWait("buttonComfirm", 0.6);
    }
    void AwaitBattle(ModeId mode) {
        StepUntil([mode] {
            // Asked for anew at each step, because the controller changes with the mode and there
            // may be none in between.
            const auto battle = CompBattleController::Instance();
            return battle && battle->modeId == mode;
        });
        AwaitStage();
    }
    void Fight() {
        Tap("gameStartButton");
        AwaitBattle(ModeId::ClanBoss);
    }
    void AwaitHall() {
        // Behind the hall runs the campaign. The raid page counts as back when its start button is
        // there again.
        AwaitBattle(ModeId::Campaign);
        Do("wait gameStartButton\nadvance 2");
    }
    void EndTime() {
        const auto battle = CompBattleController::Instance();
        // Puts the clock of the battle at its limit, so the stage ends by its own rule and the
        // test need not play it out.
        battle->stageElapsedTime = battle->stageTimeLimit;
    }
};

TEST_F(JourneyRaid, AClanRaidsItsBossesWithTwoTeams) {
    EnterRaid();
    Picture("30_tactics");
    TapAndWait("btnInfoRight");
    Picture("31_tactics");
    TapAndWait("info_obj/closeBtn");
    Picture("32_before");
    TapAndWait("scoreButton");
    Picture("33_tiers");
    Do("click tabGroup/compTabButtonGroup/tab[1]\nadvance 0.5");
    Picture("34_clan_tiers");
    Do("click closeBtn\nadvance 0.8");
    FillTeam(0);
    FillTeam(1);
    Picture("35_teams");
    TapAndWait("changeTeamButtons[0]", 0.6);
    Picture("35_team_a");
    // Left by back and not by buttonComfirm, so the team stays as it was filled.
    Do("back\nadvance 0.6");
    Fight();
    Do("advance 0.6");
    Picture("36_round");
    Do("advance 8");
    Picture("37_fight");
    EndTime();
    Do("wait goOn\nadvance 1.5");
    Picture("38_result");
    Do("click goOn");
    AwaitHall();
    Picture("39_after");
    TapAndWait("rankingButton");
    Picture("40_ranking");
    Do("click tabGroup/compTabButtonGroup/tab[1]\nadvance 0.5");
    Picture("41_clans");
}

TEST_F(JourneyRaid, APageThatLiesOpenAsTheSeasonEndsTellsOfItAndOfNewFights) {
    const auto expectFightsLeft = [this](int count) {
        Do("expect fightsText.text = " + Text(StringId::Str_Caption_FightsLeft, count));
    };
    EnterRaid();
    TapAndWait("info_obj/closeBtn");
    FillTeam(0);
    FillTeam(1);
    Fight();
    EndTime();
    Do("wait goOn\nadvance 1.5\nclick goOn");
    AwaitHall();
    // One fight of three is used up. When the new season begins, all three are there again, which
    // the last line expects.
    expectFightsLeft(2);
    const ClanRaidInfoDto& season = *MyPlayerData().Get<SubPlayerData_ClanRaid>().RaidInfo();
    const DateTime end = DateTime::FromUnixMilliseconds(season.seasonEndTimeMsUtc);
    // One second before the end: the season then runs out during the advance below, while the raid
    // page lies open and nobody touches it.
    Do("time " + end.AddSeconds(-1).ToString("yyyy-MM-dd HH:mm:ss"));
    Ask<PacketEnum::ClanMembers>();
    Do("advance 8");
    AwaitLink();
    Do("wait CompGUIPopClanRaidReward\nadvance 2");
    Picture("42_season_end");
    Do("back\nadvance 1");
    expectFightsLeft(3);
}

TEST_F(JourneyRaid, DragonsStandWhereHeLeavesThem) {
    const auto team = [] {
        return CompBattleController::Instance()->GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon);
    };
    const auto places = [&] {
        std::vector<Vector3> found;
        for (const ActorRef& dragon : team()) found.push_back(dragon->Object().Position());
        return found;
    };
    const auto closest = [](const std::vector<Vector3>& found) {
        // The shortest distance between any two dragons. With fewer than two it stays at the
        // largest float, so the test makes sure first that there are more than six.
        float metres = std::numeric_limits<float>::max();
        for (size_t i = 1; i < found.size(); ++i) {
            for (size_t other = 0; other < i; ++other) metres = std::min(metres, (found[i] - found[other]).Length());
        }
        return metres;
    };
    // Ends the fight, begins the next and counts the dragons that stand more than 0.2 from where
    // they were. They are compared by index, so both fights must list the team in the same order.
    const auto fightAgain = [&] {
        const auto left = places();
        EndTime();
        Do("wait goOn\nadvance 1.5\nclick goOn");
        AwaitHall();
        Fight();
        int moved = 0;
        for (size_t i = 0; i < left.size(); ++i) moved += (places()[i] - left[i]).Length() > 0.2f;
        return moved;
    };
    EnterRaid();
    TapAndWait("info_obj/closeBtn");
    FillTeam(0);
    FillTeam(1);
    Fight();
    EXPECT_GT(places().size(), 6u);
    EXPECT_GT(closest(places()), 3);

    Do("advance 3");
    // Dragons 0 and 2 are put where dragon 1 stands. They begin more than 3 apart, so a distance
    // below 1 shows that the move has worked.
    for (const size_t index : {0, 2}) {  // not by a finger, which may meet others on its way
        const auto& camera = CompBattleController::Instance()->compBattleGameCamera;
        camera->Set_CompDraggablePositionInScreen(*team()[index], team()[1]->Object().Position(), true);
    }
    Do("advance 0.5");
    EXPECT_LT(closest(places()), 1);
    // None may have gone back to its first place, though the hall and a new battle lie in between.
    EXPECT_EQ(fightAgain(), 0);
}

TEST_F(JourneyRaid, WhatTheServerRefusesTakesNoFightAndLeadsBackToTheHall) {
    // Asks the server itself, so the count does not rest on what the client believes.
    const auto fightsToday = [this] { return Ask<PacketEnum::ClanBossRaidInfo>()->clanRaidInfo->playCnt; };
    EnterRaid();
    TapAndWait("info_obj/closeBtn");
    // Meets the first tap on start, after which he is still on the page. The order is used up by
    // then, so Fight can begin as usual.
    Order("refuse game/beginStage Fail");
    TapAndWait("gameStartButton", 3);
    Fight();
    // Both the report of the fight and the news after it go wrong. He must get back to the hall
    // even so, without a result to click away.
    Order("refuse game/finishStage Fail\ndrop clan/bossRaidInfo");
    EndTime();
    AwaitHall();
    EXPECT_EQ(fightsToday(), 0);

    // Giving up by the back button must not cost a fight either.
    Fight();
    Do("click backButton\nadvance 1");
    Picture("50_give_up");
    Do("click confirmButton");
    AwaitHall();
    EXPECT_EQ(fightsToday(), 0);
    ChoosePage(0);
    // Without the raid's data page 4 cannot open, so he lands on the clan's main page. The second
    // try is answered and opens it.
    Order("refuse clan/bossRaidInfo Fail");
    ChoosePage(4);
    EXPECT_TRUE(IsShown("clanMain/card"));
    EXPECT_FALSE(IsShown("gameStartButton"));
    ChoosePage(4);
    EXPECT_TRUE(IsShown("gameStartButton"));
}

TEST_F(JourneyRaid, ASeasonEndsWithPrizesAndWhoIsExpelledIsLedOut) {
    EnterRaid();
    TapAndWait("info_obj/closeBtn");
    Fight();
    Do("advance 3");
    EndTime();
    Do("wait goOn\nadvance 1.5\nclick goOn");
    AwaitHall();
    // Seven times 86400, so a whole week passes. Leaving the raid page and coming back then brings
    // up the prizes of the season that has ended.
    Order("advance 604800");
    ChoosePage(0);
    ChoosePage(4);
    Do("advance 2");
    Picture("60_season");
    Do("click CompGUIPopClanRaidReward/closeBtn\nadvance 0.8");
    Picture("61_next_season");
    // The ranking is opened so that two things lie on top of each other when he is expelled. Both
    // have to close, not just the hall.
    TapAndWait("rankingButton");
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) { MoveToClan(account, 0); });
    StepUntil([] { return !CompGUIWindowManager::Instance()->IsShow(); });
    Do("advance 0.6");
    EXPECT_FALSE(IsShown("CompGUIPopClanRaidRanking"));
    Picture("62_expelled");
}

}  // namespace
