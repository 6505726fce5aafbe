/*
 * Plays the duel league from end to end against a simulated server: setting a team, fighting,
 * giving up, healing, shopping and the change of season. The fixture's constructor opens the
 * content and walks into the league, so each test begins there with a rich new player. Taps and
 * scripts act on the screen, Order makes the server misbehave or moves its clock, and Kept shows
 * what the account holds. A duel has its own battle controller, so whether Duel is null tells the
 * helpers where the player is.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/duels/CompBattleController_PVP.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/drive/Shown.h"
#include "tests/Journey.h"

namespace {

/// Into the league, and out of it again.
struct JourneyLeague : Journey {
    JourneyLeague() : Journey("league", NewPlayer::Rich) {
        OpenContent(ContentId::DragonLeague);
        EnterBattle();
        DeclineReview();
        EnterLeague();
    }

    void EnterLeague() {
        OpenMenu();
        Tap("rankingPVPButton");
        Do("wait challengeButton");
        AwaitLink();
        Do("advance 1");
    }

    // Null while another kind of controller is in charge, which is how the waiting helpers notice
    // that a duel has begun or been left.
    static Ref<CompBattleController_PVP> Duel() {
        return CompBattleController::Instance().As<CompBattleController_PVP>();
    }
    int64_t Tickets() const { return Kept().Count(AssetId::Asset_RankingPVPTicket).ToInt64(); }
    int64_t Coins() const { return Kept().Count(AssetId::Asset_PvpCoin).ToInt64(); }

    void BeginDuel() {
        Tap("challengeButton");
        AwaitDuel();
    }
    void AwaitDuel() {
        // The controller exists before the fight starts, so both conditions are needed.
        StepUntil([] { return Duel() && Duel()->IsPlaying(); });
    }
    void AwaitResult() {
        // Needs a running duel, as Duel is used here without a null check.
        StepUntil([] { return !Duel()->IsPlaying(); });
        Do("wait buttonSkip\nadvance 2.6");
    }
    /// So many of his dragons were hurt meanwhile.
    void EndAttacked(size_t hurt) {
        // The wounds are written to the account in the server's realm, not to the player's local
        // data, so the game has to learn of them from the server.
        server->GetRealm().Change(MyPlayerData().uid, [hurt](Account& account) {
            const auto team = account.FindDeck(WorldId::RankingPVP, 0)->deckSetting.value();
            // The bound lets a caller pass SIZE_MAX for the whole team.
            for (size_t i = 0; i < std::min(hurt, team.size()); ++i) account.dragons.At(team[i].id).wasAttackCount = 1;
        });
        // Lets the time run out instead of waiting for the fight to be decided.
        Duel()->stageElapsedTime = Duel()->stageTimeLimit;
        AwaitResult();
    }
    void AwaitLeague() {
        // The league lies over an ordinary stage, so that stage must be running again before its
        // button can be awaited.
        StepUntil([] { return !Duel() && CompBattleController::IsStagePlaying(); });
        Do("wait challengeButton\nadvance 0.6");
    }
};

TEST_F(JourneyLeague, ATeamIsSetFightsAndMeetsTheNextRivalByItself) {
    Picture("1_league");
    Do("click teamButton\nadvance 0.6");
    Picture("2_team");
    Do("click scrollPoolingSimple/itemPrototype[7]\nadvance 0.4");
    Do("drag deckItemList[0] -160 -62\nadvance 0.3");
    Picture("3_moved");
    Do("click btnHalidomShortCut\nadvance 0.5\nclick mainInputField\ntext b");
    TapAndWait("confirmDeckNameButton", 3);
    TapAndWait("buttonComfirm", 0.6);
    const Account kept = Kept();
    const std::vector<DeckSetting> team = kept.FindDeck(WorldId::RankingPVP, 0)->deckSetting.value();
    EXPECT_EQ(team.size(), 6);
    EXPECT_EQ(kept.FindDeck(WorldId::RankingPVP, 0)->deckName, Text(StringId::Str_UI_Dragon_PresetName, 1) + "b");
    EXPECT_EQ(team.front().slotIndex, 0);
    EXPECT_LT(team.front().cx, 200);  // from the right end of the field, where he stood

    const int64_t tickets = Tickets(), coins = Coins();
    BeginDuel();
    // The ticket is taken when the match begins, not when it ends.
    EXPECT_EQ(Tickets(), tickets - 1);
    Picture("4_versus");
    Do("advance 7");
    Picture("5_duel");
    AwaitResult();
    Picture("6_result");
    EXPECT_GT(Coins(), coins);
    // Nothing is clicked: the result closes by itself, the next duel begins and a second ticket
    // goes.
    StepUntil([] { return !IsShown("buttonSkip"); });
    AwaitDuel();
    EXPECT_EQ(Tickets(), tickets - 2);
}

TEST_F(JourneyLeague, WhoGivesUpHasLostAndGoesBackToTheLeague) {
    BeginDuel();
    Do("advance 5\nback\nwait subButton\nadvance 0.5");
    Picture("give_up");
    // The first attempt to leave is taken back, and the duel must run on. The second is confirmed
    // and ends in defeat.
    Do("click subButton\nadvance 0.5");
    EXPECT_FALSE(Duel()->IsGamePaused());
    Do("click backButton\nwait confirmButton\nadvance 0.5\nclick confirmButton\nwait buttonSkip\nadvance "
       "2.6");
    Picture("defeat");
    Do("back");  // else the next match would begin by itself
    AwaitLeague();
    Picture("back");
    // One ticket went at the beginning, and giving up does not bring it back.
    EXPECT_EQ(Kept().Count(AssetId::Asset_RankingPVPTicket), 4);
}

TEST_F(JourneyLeague, WhoseNestIsAttackedMeanwhileHealsHisTeamForTheNextMatch) {
    BeginDuel();
    EndAttacked(1);
    StepUntil([] { return !IsShown("buttonSkip"); });
    AwaitDuel();  // by itself, whether he looks or not
    // The order matters. Confirming heals the team and leads to another duel, which the second
    // round needs in order to end it; closing leads back to the league.
    for (const char* decision : {"confirmButton", "closeButton"}) {
        EndAttacked(1);
        Do("click buttonRetry\nwait PopAlarm\nadvance 0.6");
        Picture("hurt");
        Tap(decision);
        // The std::string makes this a comparison of the text, not of two pointers.
        decision == std::string("confirmButton") ? AwaitDuel() : AwaitLeague();
    }
}

TEST_F(JourneyLeague, NoMatchBeginsByItselfWhileNobodyIsWell) {
    BeginDuel();
    EndAttacked(SIZE_MAX);
    // With the whole team hurt the result still closes by itself, but it leads to the league and
    // takes no second ticket.
    StepUntil([] { return !IsShown("buttonSkip"); });
    AwaitLeague();
    EXPECT_EQ(Tickets(), 4);
}

TEST_F(JourneyLeague, WhoCameFromARuinGoesBackThere) {
    Do("back\nadvance 1");
    CompBattleController_Main::Instance()->GoOtherMode(ModeId::AncientRuin, {.woridId = WorldId::AncientRuin_Fire});
    // The instance can be null while the controllers change, so it is tested before its world is
    // read.
    StepUntil([] {
        return CompBattleController::Instance() &&
               CompBattleController::Instance()->worldId == WorldId::AncientRuin_Fire &&
               CompBattleController::IsStagePlaying();
    });
    EnterLeague();
    BeginDuel();
    Order("refuse ranking_pvp/result Fail");
    Duel()->stageElapsedTime = Duel()->stageTimeLimit;
    // With its result refused the duel may end without a result screen, so this waits for the
    // controller to go rather than for buttonSkip.
    StepUntil([] { return !Duel(); });
    AwaitLeague();
    EXPECT_EQ(CompBattleController::Instance()->worldId, WorldId::AncientRuin_Fire);
}

TEST_F(JourneyLeague, CoinsBuyWaresAndGemsBuyTickets) {
    const int64_t coins = Coins();
    Do("click shopButton\nadvance 0.5");
    Picture("shop");
    TapAndWait("itemPrototype[0]/onBuyBtn", 0.6);
    Picture("shop_count");
    TapAndWait("PopBuyWithAssetMinMax/buy");
    EXPECT_EQ(Coins(), coins - 50);
    Do("click popPVPCoin/closeBtn\nadvance 0.3\nclick tickets/compGUIHUDItemList/addButton\nwait "
       "plusButton\nadvance "
       "2.4\nclick plusButton\nadvance 0.3");
    Picture("tickets");
    TapAndWait("buy");
    EXPECT_EQ(Tickets(), 6);
}

/// Whatever the server does at a match's begin or end, he can go on, and no ticket is lost.
TEST_F(JourneyLeague, FaultsOfTheServerLeaveAWayOutAndCostNoTicket) {
    Order("refuse ranking_pvp/get_net_deck Fail");
    TapAndWait("challengeButton");
    // A refused request for the rival must not leave the stage behind the league paused.
    EXPECT_FALSE(CompBattleController::Instance()->IsGamePaused());
    Do("advance 2.5");

    const int64_t tickets = Tickets();
    // Each round pairs a fault at the begin with one at the end. BeginDuel must still reach a
    // running fight after a garbled answer and after two dropped ones.
    for (const auto& [begin, end] : {std::pair{"garble ranking_pvp/get_net_deck", "refuse ranking_pvp/result Fail"},
                                     {"drop ranking_pvp/get_net_deck 2", "drop ranking_pvp/result"}}) {
        Order(begin);
        BeginDuel();
        Order(end);
        Duel()->stageElapsedTime = Duel()->stageTimeLimit;
        // A fault may either close the duel at once or still show a result, so both ways out are
        // accepted and the button is clicked only if the duel is still there.
        StepUntil([] { return !Duel() || IsShown("buttonSkip"); });
        if (Duel()) Do("advance 2.6\nclick buttonSkip");
        AwaitLeague();
    }
    // Two duels were begun, yet just one ticket is gone in the end.
    EXPECT_EQ(Tickets(), tickets - 1);
}

TEST_F(JourneyLeague, ShowsPrizesRulesAndTheTeamOfARival) {
    Do("click prizesButton\nadvance 0.5");
    Picture("prizes");
    const auto* lowest = Tables().Get<SubTable_RankingPVPLeague>().GetEnabledLeagueTypeList().back();
    EXPECT_EQ(lowest->achieveRewardAssetValue, 0) << "he begins there, so no reward for reaching it comes";
    Do("drag leagueList/itemPrototype[3] 0 3000\nadvance 1");
    Picture("prizes_lowest");
    Do("click popRankReward/closeBtn\nadvance 0.3\nclick leaguesButton\nadvance 0.5");
    Picture("rules");
    Do("click popLeagueInfo/closeBtn\nadvance 0.3");
    TapAndWait("itemPrototype[1]/btnDetailView");
    Picture("rival");
}

TEST_F(JourneyLeague, TheBackKeyLeavesOnlyWhatLiesOnTop) {
    Do("click teamButton\nadvance 0.6\nclick dropDownList\nadvance 0.4\nback\nadvance 0.4\nexpect no DropDownList");
    // The first pair has no button because the team panel is still open: the first back closed
    // just the list above it.
    for (const auto& [button, panel] : {std::pair("", "deckSettingPopup"),
                                        {"prizesButton", "popRankReward"},
                                        {"leaguesButton", "popLeagueInfo"},
                                        {"shopButton", "popPVPCoin"},
                                        {"historyButton", "popBattleRecord"}}) {
        if (*button) Do(fmt::format("click {}\nadvance 0.6", button));
        // That challengeButton is still there proves that the key closed the panel and not the
        // league beneath.
        Do(fmt::format("expect {}\nback\nadvance 0.4\nexpect no {}\nexpect challengeButton", panel, panel));
    }
    Do("back\nadvance 1\nexpect no challengeButton");
}

/// Whether it ends in mid-match or while he looks at the league, the new one has taken part of his score.
TEST_F(JourneyLeague, AVictoryCountsForTheSeasonInWhichItIsWon) {
    Do("back\nadvance 1");
    server->GetRealm().ChangeAll([](Account& account) {
        Gains tickets;
        account.Grant(AssetId::Asset_RankingPVPTicket, 20, tickets);
    });
    // Wins are reported straight to the server, without a fight, until the score reaches 200.
    // There must be some score for the new season to take a part of.
    for (int64_t score = 0; score < 200;) {
        const int64_t rival = Ask<PacketEnum::RankingPVPNetDeck>()->targetNetDeck->userBasic->uid;
        score = Ask<PacketEnum::RankingPVPResult>({.targetUid = rival, .resultType = "Win"})->myRankingInfo->score;
    }
    EnterLeague();
    for (const bool isPlaying : {true, false}) {
        if (isPlaying) BeginDuel();
        // 1209600 seconds are 14 days. The first round moves the clock after the duel has begun,
        // the second before it.
        Order("advance 1209600");
        if (!isPlaying) BeginDuel();
        StepUntil([] {
            Duel()->Kill_Ally(AllyFlagsType::Evil);  // some come back
            return !Duel()->IsPlaying();
        });
        AwaitResult();
        Picture(isPlaying ? "season_ended_in_match" : "season_ended_before");
        EXPECT_THAT(ValueOf(*ShownAt("deltaScoreText"), "text"), testing::StartsWith("(+"));
        Do("click buttonSkip");
        AwaitLeague();
        Picture(isPlaying ? "season_ended_in_match_league" : "season_ended_before_league");
        // The prize is taken here so that its panel does not lie over the league in the next
        // round.
        Do("click receiveButton\nadvance 0.4");
    }
}

/// What is still being fought then counts for the last one.
TEST_F(JourneyLeague, ClosesItsDoorWhileASeasonIsCounted) {
    Do("back\nadvance 1");
    // The rival is asked for before the clock moves, so the match counts as begun while the season
    // was still open.
    const int64_t rival = Ask<PacketEnum::RankingPVPNetDeck>()->targetNetDeck->userBasic->uid;
    Order("clock 2025-02-17T07:55:00Z");
    EXPECT_GT(Ask<PacketEnum::RankingPVPResult>({.targetUid = rival, .resultType = "Win"})->myRankingInfo->score, 0);
    OpenMenu();
    Picture("season_counted");
    // At five minutes to eight, a little less than five minutes are left until the season opens,
    // so both labels show a 4.
    Do("expect dealBossButton/season/seasonRoot/remindTime.text ~ 4\n"
       "expect rankingPVPButton/season/seasonRoot/remindTime.text ~ 4");
    Tap("rankingPVPButton");
    Do("advance 0.4\nexpect message.text = " + Text(StringId::Str_ToastMsg_SeasonRecord) +
       "\nexpect no challengeButton");
    Order("clock 2025-02-17T08:00:00Z");
    Ask<PacketEnum::AttendanceInfo>();
    Do("advance 2\nexpect no remindTime");
    Tap("rankingPVPButton");
    Do("wait receiveButton");
}

TEST_F(JourneyLeague, TheLastSeasonsPrizeIsCollectedOnce) {
    BeginDuel();
    Do("advance 4\nback\nwait confirmButton\nadvance 0.5\nclick confirmButton\nwait buttonSkip\nadvance 2.6\n"
       "click buttonSkip");
    AwaitLeague();
    Do("back\nadvance 1");
    // The season ends and the first check on entering is dropped as well. The prize must still
    // appear, and once received it must not be offered again, neither now nor on the next visit.
    Order("advance 1209600\ndrop ranking_pvp/check_enter");
    EnterLeague();
    Picture("season");
    Do("click receiveButton\nadvance 0.4");
    EXPECT_FALSE(IsShown("popRankRewardReceive"));
    AwaitLink();  // the new day asks for its standing
    Do("back\nadvance 1");
    EnterLeague();
    EXPECT_FALSE(IsShown("popRankRewardReceive"));
}

}  // namespace
