/*
 * Plays the battle screen through the Journey fixture and checks what appears on it for a short
 * time, besides the stage clock and the memory that frames take. The fixture enters a battle
 * before a test body runs; the tests then call the battle controller or one of its components
 * directly, let game time pass with scripted commands, and compare texts and pictures. The
 * durations in the scripts belong to the checks, since an element has to be there at one moment
 * and gone at a later one.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/Text.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/battle/CompBattleUIGetDragon.h"
#include "client/ui/battle/CompBattleUILevelUpInfo.h"
#include "client/ui/chat/MessageData.h"
#include "client/ui/results/CompGUIPop_ChapterChange.h"
#include "tests/Journey.h"
#include "tests/support/Allocations.h"

namespace {

/// What the main screen shows only for a moment.
struct JourneyNestHud : Journey {
    JourneyNestHud() : Journey("nest") {
        OpenContent(ContentId::Social);
        EnterBattle();
    }

    static Ref<CompBattleController_Main> Battle() { return CompBattleController_Main::Instance(); }
};

TEST_F(JourneyNestHud, ShowsTheLatestLineOfTheChatAsPlainText) {
    MessageData line;
    line.content.nick = "Wren";
    line.content.text = "Giant at <b>eight</b>?";
    Battle()->Invoke_ReceiveChatMessage(line);
    Do("advance 0.2");
    Picture("chat");
    // The tags have to appear as they were typed, so a player cannot format his line on the
    // screens of others.
    Do("expect chatMessageText.text = Giant at <b>eight</b>?\nexpect no chatNoti");
    Battle()->Invoke_ReceiveWisperMessage("JuniperFeatherington", "Psst! Wake up!", true);
    Do("advance 0.1\nexpect chatNickText.text = JuniperFeatherington\nexpect chatNoti");
    Picture("whisper");

    Tap("chatBar");
    Do("advance 0.6");
    Tap("tab[3]");
    AwaitLink();
    Do("advance 0.1\nexpect no chatNoti");
}

TEST_F(JourneyNestHud, MessagesOfABossComeOneAfterAnother) {
    Battle()->Invoke_ShowBattleMessage("Who wakes me?", 1);
    Battle()->Invoke_ShowBattleMessage("Go home, little ones.", 1);
    Do("advance 0.8\nexpect messageText.text = Who wakes me?");
    Picture("message");
    // Another screen covers the battle for 0.6 seconds. After 2.4 seconds in all the first message
    // still stands, and only 1.4 seconds later has the second one taken its place.
    Tap("dragonButton");
    Do("advance 0.6\nback\nadvance 1\nexpect messageText.text = Who wakes me?");
    Do("advance 1.4\nexpect messageText.text = Go home, little ones.\nadvance 2\nexpect no messagePanel");
}

TEST_F(JourneyNestHud, AnnouncesANewDragonAndANewChapter) {
    const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet("uncommon_000");
    const auto banner = Battle()->Object().GetComponentInChildren<CompBattleUIGetDragon>(Search::AlsoInactive);
    ASSERT_TRUE(banner);
    banner->Set(*line->Get_BestDataCharacter(), 1);
    Do("advance 0.5");
    Picture("new-dragon");
    Do("advance 0.8\nexpect no dragonName");
    // In plain view the banner was gone after 1.3 seconds. Now 3 seconds pass under the settings,
    // and it still has to be there 0.5 seconds after the return.
    banner->Set(*line->Get_BestDataCharacter(), 1);
    Tap("settingButton");
    Do("advance 3\nback\nadvance 0.5\nexpect dragonName\nadvance 1\nexpect no dragonName");

    const auto chapter = Battle()->Object().GetComponentInChildren<CompGUIPop_ChapterChange>(Search::AlsoInactive);
    chapter->Init(10);
    chapter->StartRoutine(chapter->Play());
    Do("advance 1");
    Picture("chapter");
}

TEST_F(JourneyNestHud, TellsAPlayersNewLevelWhenTheStageIsWon) {
    const auto message = Battle()->Object().GetComponentInChildren<CompBattleUILevelUpInfo>();
    message->Show_LevelUpMessage();
    // Nothing may show yet, because no new level has been reported. The event has to be raised
    // before the stage is won for the message to come.
    Do("expect no clearTimeText");
    MyPlayerData().Get<SubPlayerData_Basic>().OnApplied_Level.Raise();
    message->OnStageSuccess(0);
    Do("advance 0.6");
    Picture("level");
    Do("expect messageText.text = " + Text("Str_BattlePopup_PlayerLevelUpTitle"));
    Do("advance 3\nexpect no clearTimeText");
}

/// What changes on the screen may: a text that was never drawn, a new shot's list of whom it has hit.
TEST_F(JourneyNestHud, OfAFarPlayerTakesNoMemoryInMostFrames) {
    Order("stage 200");
    LogInAgain();
    Do("load GameMain");
    AwaitStage();
    Do("advance 10");
    JPop::Instance()->ClosePopupAll();
    Do("advance 2");
    constexpr int32_t kFrames = 240;
    int32_t quiet = 0;
    // The comparison binds tighter than the addition, so a frame adds 1 if it allocated nothing
    // and 0 otherwise. More than 120 of the 240 frames have to be quiet.
    for (int32_t frame = 0; frame < kFrames; ++frame) quiet += CountAllocations([&] { Step(); }) == 0;
    EXPECT_GT(quiet, kFrames / 2);
}

TEST_F(JourneyNestHud, CountsTheLastSecondsOfAStage) {
    Battle()->stopStageTime = false;
    // This leaves 9.5 seconds. After 0.2 more, 9.3 are left and shown as 10; a second later 8.3
    // are shown as 9, so the clock rounds up.
    Battle()->stageElapsedTime = Battle()->stageTimeLimit - 9.5f;
    Do("advance 0.2\nexpect timeText.text = 10\nadvance 1\nexpect timeText.text = 9");
    Picture("hurry");
}

}  // namespace
