/*
 * Plays through the buttons around the main battle as a player would, with a local server behind
 * them. Where a test needs a certain account, it changes that on the server first and then logs in
 * again, so that the client takes over the new state. After that it taps, lets time pass, and
 * checks what is shown or what the server has kept.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_relics.h"
#include "client/DOduradira/Text.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "engine/Effect.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Hand.h"
#include "engine/drive/Shown.h"
#include "engine/widgets/Label.h"
#include "localserver/account/Standing.h"
#include "tests/Journey.h"

namespace {

/// The buttons around the main battle.
struct JourneyMenu : Journey {
    JourneyMenu() : Journey("menu") { EnterBattle(); }
};

TEST_F(JourneyMenu, OpensOverTheBattleAndClosesAgain) {
    Picture("closed");
    OpenMenu();
    EXPECT_TRUE(CompBattleUIMenu::OfMainMode()->IsMenuShow());
    Picture("open");
    Tap("menu/close");
    Do("advance 0.6");
    EXPECT_FALSE(IsShown("menu/clanButton"));
}

TEST_F(JourneyMenu, FoldsEventsAwayOnceThereAreSome) {
    Do("advance 1.1\nexpect no showEventButton");
    OpenContent("DragonPass");
    LogInAgain();
    // The events start unfolded, so the first tap folds them away and the second brings them back.
    Do("wait within 2 showEventButton\nexpect dragonPassButton");
    Tap("showEventButton");
    Do("advance 1.1\nexpect no dragonPassButton");
    Tap("showEventButton");
    Do("expect dragonPassButton");
}

TEST_F(JourneyMenu, LeadsANewcomerToHisFriends) {
    OpenRoom("menu/friendButton");
    Do("expect inviteButton");
}

TEST_F(JourneyMenu, LeadsToTheStarRoadForARoomThatWaitsThere) {
    server->GetRealm().ChangeAll([](Account& account) { account.user.gameInfo.starRoadPoint = 20; });
    LogInAgain();
    OpenMenu();
    TapAndWait("dailyBossButton");
    // The button tapped is the daily boss's, yet the window that opens must be the star road.
    EXPECT_EQ(CompGUIWindowManager::Instance()->CurrentWindowId(), WindowId::StarRoad);
}

TEST_F(JourneyMenu, ShowsWhatHeOwnsAndTheBackKeyClosesOneAfterTheOther) {
    OpenMenu();
    Tap("assetListButton");
    Do("advance 0.5");
    Picture("belongings");
    // The first step back may close the list alone; the menu below it has to stay.
    Do("back\nadvance 0.6\nexpect no assetListPop\nexpect menu/clanButton");
    // The second closes the menu, and must not go on to raise a question over the battle.
    Do("back\nadvance 0.6\nexpect no menu/clanButton\nexpect no confirmButton");
}

TEST_F(JourneyMenu, RaisesTheTeamsLevelsByHolding) {
    Order("give 10000 100000");
    LogInAgain();
    Tap("quickLevelUpBtn");
    Do("advance 0.5");
    Picture("level-up");
    EXPECT_TRUE(Hand::Reaches(*ShownAt("slotMachineButton"))) << "who raises levels goes on spinning";
    // A refused level must be taken back: the label has to read 1 again once the answer is in.
    Order("refuse dragon/dragonLevelUp Fail");
    Tap("levelUpDragonList[0]/levelUpBtn");
    AwaitLink();
    Do("advance 0.3\nexpect levelUpDragonList[0]/levelText.text = 1");  // the power has counted back, too
    const auto power = ShownAt("row/teamPowerText")->GetComponent<Label>();
    // Read after the refusal has been undone, so that a later difference can come only from the
    // next tap.
    const std::string before = power->text;
    // With the answer held back, a power that has changed after 0.3 seconds shows that the client
    // counts ahead of the server.
    Order("delay dragon/dragonLevelUp 1 1");
    Tap("levelUpDragonList[0]/levelUpBtn");
    Do("advance 0.3");
    EXPECT_NE(power->text, before) << "it waits for the server";
    AwaitLink();
    // Level 1 and one accepted tap make 2; the refused one has left nothing behind.
    EXPECT_EQ(Kept().dragons.Find("uncommon_000")->level, 2);
    Do("back\nwait within 1 no levelUpDragonList[0]");
    EXPECT_FALSE(JPop::Instance()->IsPopWindowShow()) << "it asks whether to leave the game";
    // Opened afresh, the shelf must not play the stars of the level gained before.
    Tap("quickLevelUpBtn");
    for (const char* stars : {"levelUpDragonList[0]/fx", "row/levelUpFxs"})
        EXPECT_FALSE(ShownAt(stars)->GetComponent<Effect>()->Now()) << "nobody has gained a level";
}

/// The shelf rises over the dock, whose next button he may have meant.
TEST_F(JourneyMenu, RaisesNoLevelByATapBesideTheButtonThatHasJustOpenedTheShelf) {
    Order("give 10000 100000");
    LogInAgain();
    // Opens the shelf, waits, taps once and gives the level the server has kept. It closes the
    // shelf again and lets 3 seconds pass, so that the next call starts from the same state.
    const auto levelAfterATap = [this](double wait) {
        Tap("quickLevelUpBtn");
        Do(fmt::format("advance {}", wait));
        // Measured after the wait, since the button moves with the rising shelf. The tap lands 8
        // units inside its left edge.
        const Rect button = Canvas::RectOf(*ShownAt("levelUpDragonList[0]/levelUpBtn"));
        Do(fmt::format("tap {} {}\nadvance 0.5\nback\nadvance 3", button.x + 8, button.Center().y));
        AwaitLink();
        return Kept().dragons.Find("uncommon_000")->level;
    };
    // Both calls work on the same account. The tap after 0.25 seconds must be ignored, which
    // leaves level 1, so the one after 0.7 seconds leads to exactly 2.
    EXPECT_EQ(levelAfterATap(0.25), 1);
    EXPECT_EQ(levelAfterATap(0.7), 2);
}

TEST_F(JourneyMenu, SaysWhereMoreLevelsComeFromAtTheHighestOne) {
    server->GetRealm().ChangeAll(
        [](Account& account) { account.dragons["uncommon_000"].level = HighestLevel(account); });
    LogInAgain();
    Tap("quickLevelUpBtn");
    Do("advance 0.5\nexpect levelUpDragonList[0]/stateGroup/full");
    EXPECT_FALSE(IsShown("levelUpDragonList[0]/levelUpBtn/costAssetGroup"));
    // The button shows no price any more but still takes a tap, and answers it with the reason.
    Tap("levelUpDragonList[0]/levelUpBtn");
    Do("expect message.text ~ " + Text("Str_ErrorString_DRAGON_MAX_LEVEL"));
    Do("advance 0.4");
    Picture("level-up-highest");
}

TEST_F(JourneyMenu, TheLaboratoryTellsOfBothItsBrewsAndOneStepLeadsBack) {
    // Checks the window and its words together, since each tab of the laboratory is a window of
    // its own.
    const auto shows = [this](WindowId window, const char* words) {
        EXPECT_EQ(CompGUIWindowManager::Instance()->CurrentWindowId(), window);
        Do("expect telling/words.text = " + Text(words));
    };
    OpenRoom("labButton");
    Do("advance 0.6");
    shows(WindowId::Lab0, StringId::Str_UI_Alchemy_TipPopNormalAlchemyDesc);
    Picture("laboratory");
    Tap("tab[1]");
    Do("advance 0.6");
    shows(WindowId::Lab1, StringId::Str_UI_Alchemy_SpecialAlchemyDescText);
    Picture("laboratory-special");
    Tap("tab[0]");
    Do("advance 0.6");
    shows(WindowId::Lab0, StringId::Str_UI_Alchemy_TipPopNormalAlchemyDesc);
    // Three changes of tab and room lie behind, but a single step back must leave no window open.
    Do("back\nadvance 0.6");
    EXPECT_FALSE(CompGUIWindowManager::Instance()->IsShow());
}

TEST_F(JourneyMenu, TheLegendaryPassIsShownBesideTheSeasonsOne) {
    Do("advance 1.1\nexpect no legendarySpecialPassButton");
    // Opening this one content is enough to bring up both passes; before it, the legendary one
    // must be absent.
    OpenContent(ContentId::DragonPass);
    LogInAgain();
    Do("wait within 2 dragonPassButton\nadvance 0.5");
    Picture("events");
    Tap("legendarySpecialPassButton");
    Do("advance 0.6\nexpect telling");
    Picture("legendary-pass");
}

TEST_F(JourneyMenu, MarksTheOpenRoomsThatHoldAFair) {
    OpenContent("DragonSummon");
    LogInAgain();
    OpenMenu();
    EXPECT_TRUE(IsShown("summonBtnEventGroup"));
    // The rune summon has not been opened by this test, so its mark must stay away while the other
    // shows.
    EXPECT_FALSE(IsShown("runeSummonBtnEventGroup"));
    Picture("fair");
}

TEST_F(JourneyMenu, LetsTheCupOfTheFirstHundredShine) {
    // Each pair is a rank and the index of the glow it should light. -1 equals no index, so at
    // rank 101 all five must be dark.
    for (const auto& [rank, glow] : {std::pair(100, 0), {10, 1}, {1, 4}, {101, -1}}) {
        ChangePlayerData().Get<SubPlayerData_GameInfo>().SetRanking(rank);
        // The rank is changed in the client's own data, without a login, so the buttons have to be
        // told to refresh.
        CompBattleController::Instance()->Invoke_OnRefrashUIEvent();
        for (int i = 0; i < 5; ++i) EXPECT_EQ(IsShown("m_rankFxList[" + std::to_string(i) + "]"), i == glow) << rank;
    }
}

}  // namespace
