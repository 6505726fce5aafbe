/*
 * Drives the ranked-match window, its versus scene and its result panel with canned answers, then
 * reads texts and visibility back by element path. Standing builds a season answer and Enter hands
 * it to the window, so a test decides whether the window starts with a standing or has to ask for
 * one. Where a request is expected, the test takes it with Sent before it gives the Answer. Team
 * supplies fighters for the two panels that are built without the window.
 */
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/battle/actors/PartyMember.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/PacketEnum.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/league/CompGUIWindow_RankingPVP.h"
#include "client/ui/league/DuelPanels.h"
#include "client/ui/league/LeagueWidgets.h"
#include "tests/ScreenTest.h"

namespace {

class League : public ScreenTest {
protected:
    // Windows are opened and closed through the manager's instance, so it has to exist before a
    // test body runs.
    League() {
        CompGUIHUD::Create();
        CompGUIWindowManager::Create();
    }

    // The list holds places 1 to 100 with scores from 2480 down to 500, and the rank doubles as
    // the uid. The player stands at 150, outside the list, so his own line can't come from a row.
    // Rewards are empty unless given.
    static ResRankingPVPBasic Standing(int64_t score, std::vector<ItemInfo> rewards = {}) {
        ResRankingPVPBasic standing;
        standing.totalUser = 200;
        for (int64_t rank = 1; rank <= 100; ++rank)
            standing.rankingList.push_back({rank, "Wren", std::nullopt, 2500 - 20 * rank, rank});
        standing.myRankingInfo = {MyPlayerData().uid, "", std::nullopt, score, 150};
        standing.rewardAssets = std::move(rewards);
        standing.prevSeasonID = "1";
        standing.prevTotalUser = 200;
        standing.myPrevRankingInfo = {MyPlayerData().uid, "", std::nullopt, 300, 7};
        return standing;
    }
    void Enter(const ResRankingPVPBasic& standing) {
        // The answer is set inside the callback that ShowWindow gets. Enter({}) passes an empty
        // one, and the window then asks the server itself.
        ShowWindow<CompGUIWindow_RankingPVP>([&](auto& window) { window.rankingRes = standing; });
        Advance(1);
    }
    // Takes the best character of up to `size` uncommon lines. A player who owns fewer gets a
    // smaller team.
    static std::vector<std::shared_ptr<PartyMember>> Team(size_t size) {
        std::vector<std::shared_ptr<PartyMember>> team;
        for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
            const DataCharacter* best = line.Get_BestDataCharacter();
            // The null check has to stand before anything that dereferences `best`, since a line
            // may have no best character.
            if (team.size() < size && best && line.CharacterType() == CharacterType::Uncommon) {
                team.push_back(PartyMember::Create(*best));
                // The size is read after the push, so it is at least 1 and the damages fall:
                // 1000000, 500000, 333333 and so on.
                team.back()->totalRealDamage = 1e6 / double(team.size());
            }
        }
        return team;
    }
};

TEST_F(League, ShowsTheStandingThatItsOpenerBrings) {
    // Without a fixed clock the remaining time of the season, 2D 03H here, would change with the
    // day of the run.
    ServerTime("2025-01-18 04:40:00");
    Enter(Standing(535));
    SavePictures("league/window");
    EXPECT_EQ(TextOf("season/words"), "2D 03H");
    EXPECT_EQ(TextOf("currentScore"), "535");
    EXPECT_EQ(TextOf("league/words"), Text(StringId::Str_UI_RankingPvp_League_Gold));
    EXPECT_EQ(TextOf("txtTargetScores[3]"), "630");
    // A standing that came with the window must leave no request waiting.
    EXPECT_FALSE(JGameServer::Instance()->IsWait());
    Tap("teamButton");
    Advance(0.5);
    SavePictures("league/team");
}

TEST_F(League, AsksForTheSeasonOfATabAndKeepsTheListWhenRefused) {
    Enter(Standing(535));
    Tap("tab[1]");
    EXPECT_EQ(server.Sent<PacketEnum::RankingPVPPrevSeasonList>().end, 99);
    // A score of 0 and a single row both differ from what the window holds: the list must shrink,
    // while the window's own standing must stay at 535.
    ResRankingPVPBasic last = Standing(0);
    last.rankingList.resize(1);
    server.Answer(ToJson(last));
    EXPECT_FALSE(IsShown("itemPrototype[1]"));
    const auto window = CompGUIWindowManager::Instance()->Get_Window<CompGUIWindow_RankingPVP>(WindowId::RankingPVP);
    EXPECT_EQ(window->rankingRes.myRankingInfo->score, 535) << "what the next match starts from";
    Tap("tab[0]");
    server.Sent<PacketEnum::RankingPVPCurrentSeasonList>();
    // After a refusal the rows stay and a message tells why.
    server.Answer(R"({"status":417})");
    EXPECT_TRUE(IsShown("itemPrototype[0]"));
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_UI_RankingPvp_NoRankingPvpData));
}

TEST_F(League, TellsOfTheLatestMatches) {
    ServerTime("2025-01-18 04:40:00");
    ResRankingPVPBasic standing = Standing(535);
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    // Even hours are wins and odd hours losses. Record [1] is the match of two hours ago, hence
    // +18; its neighbours would show -12.
    for (int32_t hours = 1; hours <= 8; ++hours) {
        standing.battleRecords.push_back({.evilPlayer = {.nickName = "Wren", .goddessClothId = "50001"},
                                          .isWin = hours % 2 == 0,
                                          .utcTime = now.AddSeconds(-3600 * hours),
                                          .addedWinPoint = hours % 2 == 0 ? 18 : -12});
    }
    Enter(standing);
    Tap("historyButton");
    Advance(0.5);
    SavePictures("league/history");
    EXPECT_EQ(TextOf("recordList/itemPrototype[1]/points"), "+18");
}

TEST_F(League, KnocksWhenNobodyHasAskedAndLeavesWhenItIsRefused) {
    Enter({});
    server.Sent<PacketEnum::RankingPVPCheckEnter>();
    server.Answer(ToJson(Standing(0, {{10006, 100}})));
    Advance(0.5);
    EXPECT_TRUE(IsShown("popRankRewardReceive"));
    // The window has to be closed first, so that the second Enter opens it anew and asks again.
    CompGUIWindowManager::Instance()->Close_Window();
    Enter({});
    server.Sent<PacketEnum::RankingPVPCheckEnter>();
    server.Answer(R"({"status":1})");
    Advance(0.5);
    EXPECT_FALSE(CompGUIWindowManager::Instance()->IsShow());
}

TEST_F(League, LetsBothTeamsFaceEachOther) {
    // The nickname carries a tag that must appear as plain text. A score of 535 lies in Gold, as
    // in the window test.
    NetDataPVPDeck deck{.userBasic = NetDataUserBasic{.nickname = "<size=90>Wren"}, .rankingScore = 535};
    for (const auto& member : Team(8))
        deck.netDataTeamPreset.netDataCharacter_List.push_back({.characterId = std::string(member->EvoSetId())});
    Build<CompBattleUIRankingPVP_StartInfo>()->Init(deck, deck);
    Advance(0.8);
    SavePictures("league/versus");
    EXPECT_EQ(TextOf("enemy/txtName"), "<size=90>Wren");
    EXPECT_EQ(TextOf("player/txtLeague"), "Gold");
}

TEST_F(League, ShowsWhatAMatchHasChanged) {
    const auto result = Build<CompBattleUIRankingPVP_Result>();
    result->Init(true, Team(6), Team(6));
    // From 620 to 635 is +15, and the two scores lie on either side of the 630 that the window
    // test reads as a target.
    result->ShowStanding(620, {.score = 635}, {{10006, 10}, {10002, 80}}, true);
    std::vector<bool> answers;
    // Seconds are rounded up: 7.2 reads as 8s, and the 0.3 further down as 1s.
    result->timer->SetTimer(7.2f, true, {result, [&](bool isRetry) { answers.push_back(isRetry); }});
    EXPECT_EQ(TextOf("timeText"), "Next match in 8s");
    Advance(2);
    SavePictures("league/result");
    EXPECT_EQ(TextOf("txtLeague"), "Platinum III");
    EXPECT_EQ(TextOf("deltaScoreText"), "(+15)");
    // Two taps must give exactly one answer, and it is false: who skips declines the next match.
    Tap("buttonSkip");
    Tap("buttonSkip");
    EXPECT_EQ(answers, std::vector{false});
    // The same panel is timed again. When 0.3 seconds run out untouched, the answer is whatever
    // was allowed: true goes on to the next match, false leaves.
    for (const bool isAllowed : {true, false}) {
        result->timer->SetTimer(0.3f, isAllowed, {result, [&](bool isRetry) { answers.push_back(isRetry); }});
        EXPECT_EQ(IsShown("buttonRetry"), isAllowed);
        EXPECT_EQ(TextOf("timeText"), isAllowed ? "Next match in 1s" : "Leaving in 1s");
        Advance(0.5);
        EXPECT_EQ(answers.back(), isAllowed);
    }
}

}  // namespace
