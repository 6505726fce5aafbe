/*
 * Plays the daily lairs from the door through team, helper, fight and reward back to the door, and
 * checks depth and keys on the way. The constructor stops at the first lair's door; FillTeam and
 * then EnterLair lead into the fight, and AwaitReturn waits until the campaign plays again and the
 * door is back. The other tests leave this path at one point each: giving up, a refused victory, a
 * defeat, a closed lair, or a message in between. Fights run by themselves, so tests wait on
 * conditions rather than for fixed times.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/game/main/CompGameMain.h"
#include "engine/drive/Shown.h"
#include "engine/widgets/Label.h"
#include "tests/Journey.h"

namespace {

/// Down into a lair, and out again.
struct JourneyLairs : Journey {
    JourneyLairs() : Journey("lairs", NewPlayer::Rich) {
        OpenContent(ContentId::DailyBoss);
        EnterBattle();
        DeclineReview();
        OpenRoom("dailyBossButton");
        Picture("1_doors");
        Do("click template[0]/go\nadvance 1");
    }

    // Looked up on every call, so a condition that waits across a change of mode holds no
    // reference from before it.
    static CompBattleController& Battle() { return *CompBattleController::Instance(); }
    // Depth and Keys read the kept account, not the labels, so a test can compare what is stored
    // with what the door shows.
    int32_t Depth() const { return Kept().user.gameInfo.clearStagesInfo.ValueOr(WorldId::DailyBoss_Neutral); }
    BigInt Keys() const { return Kept().Count(AssetId::Asset_DailyBossTicket); }

    // Needs the door on screen. It returns when the last popup has gone, because the next click is
    // meant for the door.
    void FillTeam() {
        Do("click deckSettingButton\nadvance 0.6\nclick buttonAutoSetting\nadvance 0.3\nclick buttonComfirm");
        StepUntil([] { return !JPop::Instance()->IsOpenPopup(); });
        Do("advance 0.5");
    }
    // Expects a filled team and returns when the fight is running. Mode and IsPlaying are both
    // checked, since the campaign plays too.
    void EnterLair() {
        Do("click buttonPlay\nwait buttonComfirm\nadvance 0.6\nclick buttonAutoSetting\nadvance 0.3");
        Picture("4_helpers");
        EXPECT_NE(ShownAt("owner/nickName")->GetComponent<Label>()->text, "");
        Tap("buttonComfirm");
        StepUntil([] { return CompGameMain::Instance()->modeId == ModeId::DailyBoss && Battle().IsPlaying(); });
    }
    // Wins a campaign stage at once while the lair's window stays open.
    void WinStageBehindWindow() {
        const auto won = [] { return MyPlayerData().Get<SubPlayerData_GameInfo>().CampaignId(); };
        const int32_t before = won();
        auto& campaign = *CompBattleController_Main::Instance();
        campaign.Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
        campaign.SummonBoss();
        // The boss has to be on the field before the kill, or he would come afterwards and the
        // stage would go on.
        StepUntil([&] { return !campaign.GetCompActorList(AllyFlagsType::Evil, CharacterType::Boss).empty(); });
        campaign.Kill_Ally(AllyFlagsType::Evil);
        StepUntil([&] { return won() > before; });
    }
    /// To the same lair's door.
    void ExpectToKeep(const BigInt& keys) {
        // The return is awaited first, as the step is read from the door. Step 1 means that no
        // depth was gained.
        AwaitReturn();
        Do("expect stepText.text ~ 1");
        EXPECT_EQ(Keys(), keys);
    }
    void AwaitReturn() {
        // The campaign must be playing again before the door's button is awaited.
        StepUntil([] { return CompGameMain::Instance()->modeId == ModeId::Campaign && Battle().IsPlaying(); });
        Do("wait buttonPlay\nadvance 1");
    }
};

TEST_F(JourneyLairs, TheGuardianFallsAndTheNextDepthOpens) {
    Picture("2_lair");
    const Color power = ShownAt("shelf/power/might/amount")->GetComponent<Label>()->color;
    EXPECT_LT(power.r, 2 * power.b) << "red, although this depth suggests less";
    FillTeam();
    Picture("3_team");
    // Counted before entering, so the later differences hold exactly what this test spends: one
    // key for the fight and one for the sweep.
    const BigInt keys = Keys();
    EnterLair();
    StepUntil([] { return Battle().isBossSpawn; });
    Do("advance 2.4");
    Picture("5_fight");
    StepUntil([] { return !Battle().IsPlaying(); });
    // None stands for a victory; the fight can also end by a failure.
    EXPECT_EQ(Battle().stageFailType, StageFailType::None);
    Do("wait goOn\nadvance 1");
    Picture("6_damage");
    Do("click goOn\nadvance 2");
    Picture("7_friends");
    Do("click onComfirm\nwait confirmButton\nadvance 0.6");
    Picture("8_reward");
    Tap("confirmButton");
    AwaitReturn();
    Picture("9_next_depth");
    Do("expect stepText.text ~ 2");
    // One victory is stored as depth 1, while the door already offers step 2.
    EXPECT_EQ(Depth(), 1);
    EXPECT_EQ(Keys(), keys - 1);

    Do("click buttonAutoPlay\nwait okButton\nadvance 0.6");
    Picture("10_sweep");
    Order("drop game/skipDailyBoss");  // the answer is lost, and comes with the next attempt
    Do("click okButton\nwait confirmButton\nadvance 0.6\nclick confirmButton\nadvance 0.6");
    // The lost answer and the repeated attempt together may cost one key, not two.
    EXPECT_EQ(Keys(), keys - 2);
    // The campaign must still be able to finish a stage after the sweep.
    WinStageBehindWindow();
}

struct JourneyLairsAbroad : Journey {
    JourneyLairsAbroad() : Journey("lairs", NewPlayer::Rich) {
        // The language is set before the room is opened, so that the day names are built in
        // Korean. The constructor stops at the list of doors, where these names stand.
        device.facts.language = SystemLanguage::Korean;
        OpenContent(ContentId::DailyBoss);
        EnterBattle();
        DeclineReview();
        OpenRoom("dailyBossButton");
    }
};

TEST_F(JourneyLairsAbroad, EachDayIsItsWholeFirstLetter) {
    Picture("korean");
    // This letter takes three bytes in UTF-8; a name cut after its first byte would be unreadable.
    Do("expect template[0]/dayOfWeekText_Array[1].text = 월");
}

/// The campaign goes on behind the window. A stage that it began now would take the place of his fight at the server.
TEST_F(JourneyLairs, WhoEntersBetweenTwoStagesHasLeftTheCampaign) {
    FillTeam();
    // The same clicks as in EnterLair, but stopped before the confirmation, so that a stage can be
    // won in between.
    Do("click buttonPlay\nwait buttonComfirm\nadvance 0.6\nclick buttonAutoSetting\nadvance 0.3");
    WinStageBehindWindow();
    Do("advance 0.7\nclick buttonComfirm");
    StepUntil([] { return CompGameMain::Instance()->modeId == ModeId::DailyBoss && Battle().IsPlaying(); });
    StepUntil([] { return !Battle().IsPlaying(); });
    // The victory has to be stored as well: a campaign stage begun in the meantime would have cost
    // him the fight.
    StepUntil([this] { return Depth() == 1; });
}

TEST_F(JourneyLairs, WhoGivesUpKeepsHisKey) {
    FillTeam();
    const BigInt keys = Keys();
    EnterLair();
    Do("click backButton\nwait subButton\nadvance 0.6");
    Picture("give_up");
    // Declining the question must let the fight go on. The second attempt comes by the back key
    // and is confirmed.
    Do("click subButton\nadvance 0.5");
    EXPECT_FALSE(Battle().IsGamePaused());
    Do("back\nwait confirmButton\nadvance 0.6\nclick confirmButton");
    ExpectToKeep(keys);
}

/// A message of the program takes the place of what he was asked, and then of his reward.
TEST_F(JourneyLairs, NoMessageThatComesInBetweenHoldsHimInTheLair) {
    const auto interrupt = [] { JPop::Instance()->PopWindow({.message = "The line is busy."}); };
    FillTeam();
    EnterLair();
    Do("click backButton\nwait subButton\nadvance 0.6");
    // The message covers the question, so the click on confirmButton answers the message. The
    // fight must not stay paused for a question that is gone.
    interrupt();
    Do("advance 0.6\nclick confirmButton\nadvance 0.6");
    EXPECT_FALSE(Battle().IsGamePaused());
    StepUntil([] { return !Battle().IsPlaying(); });
    Do("wait goOn\nadvance 1\nclick goOn\nadvance 2\nclick onComfirm\nwait confirmButton\nadvance 0.6");
    // This time nothing is clicked afterwards: the way back mustn't depend on the reward being
    // confirmed.
    interrupt();
    AwaitReturn();
}

TEST_F(JourneyLairs, ARefusedVictoryLeadsBackAndKeepsTheKey) {
    FillTeam();
    const BigInt keys = Keys();
    EnterLair();
    // Ordered while the fight is running, so that it meets the report of its end.
    Order("refuse game/finishStage Fail");
    StepUntil([] { return !Battle().IsPlaying(); });
    // For the client the fight is won, yet the refused report leaves depth and keys as they were.
    EXPECT_EQ(Battle().stageFailType, StageFailType::None);
    ExpectToKeep(keys);
}

TEST_F(JourneyLairs, ALairThatIsClosedTodayCanOnlyBeLookedAt) {
    // Asks the table for the weekday in the server's local time, so the test doesn't depend on the
    // day it is run.
    const auto isOpen = [](std::string_view element) {
        return Tables().Get<SubTable_DailyBossAttribute>().Get_Item(element)->IsEnableDay(
            JTimer::Instance()->Get_ServerLocalNow().Weekday());
    };
    // Picks the first closed door among 1 to 3. With Fire open and Water closed it is 2; with both
    // open, 3 is taken to be closed.
    const int32_t closed = !isOpen("Fire") ? 1 : !isOpen("Water") ? 2 : 3;
    Do(fmt::format("back\nadvance 1\nclick template[{}]/go\nadvance 1", closed));
    Tap("buttonPlay");
    Do("advance 0.4");
    Picture("closed");
    EXPECT_FALSE(IsShown("buttonComfirm"));
}

TEST_F(JourneyLairs, WhoWouldRatherNotGoAloneIsBackAtTheHelpers) {
    FillTeam();
    // Auto setting is left out, so no helper is chosen and the confirmation brings up a further
    // question. Going back must close that one and leave the helpers open.
    Do("click buttonPlay\nwait buttonComfirm\nadvance 0.6\nclick buttonComfirm\nadvance 0.3");
    Picture("alone");
    Do("back\nadvance 0.3\nexpect no popHelperInfo\nexpect buttonComfirm");
}

TEST_F(JourneyLairs, ADefeatIsShownAndCostsNothing) {
    FillTeam();
    const BigInt keys = Keys();
    EnterLair();
    // The time limit is reached at once, which loses the fight without waiting for it.
    Battle().stageElapsedTime = Battle().stageTimeLimit;
    StepUntil([] { return !Battle().IsPlaying(); });
    Do("wait goOn\nadvance 1\nexpect lost/words\nexpect lost/kept");
    Picture("defeat");
    Tap("goOn");
    ExpectToKeep(keys);
}

}  // namespace
