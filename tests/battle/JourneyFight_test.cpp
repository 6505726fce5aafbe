/*
 * Plays the main battle through its screens, its server and its field, from the first wave to the
 * last stage. The fixture enters the battle, and its helpers bring it quickly to a full gauge or
 * to a boss. Tests then act by taps and scripted lines, by orders to the server, or directly on
 * the controller, and wait by stepping until the state they need is there. Stages are counted from
 * 0, so a new player's first victory leads to stage 1. The far tests repeat this with a rich
 * player, and log in again after changing the account on the server.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleBoundingBox.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/ui/battle/CompDamageMeter.h"
#include "client/ui/battle/CompGUIDamageMeter.h"
#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Shown.h"
#include "engine/objects/ObjectTree.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "localserver/account/Standing.h"
#include "tests/Journey.h"
#include "tests/support/HeardLog.h"

namespace {

/// The main battle as a player lives it.
class JourneyFight : public Journey {
protected:
    explicit JourneyFight(NewPlayer newPlayer = NewPlayer::Beginner) : Journey("fight", newPlayer) { EnterBattle(); }

    static CompBattleController_Main& Battle() { return *CompBattleController_Main::Instance(); }
    static int32_t Stage() { return MyPlayerData().Get<SubPlayerData_GameInfo>().CampaignId(); }
    void AwaitFullGauge() {
        StepUntil([] { return Battle().MonsterKillGauge() >= 100; });
    }
    // Fills the gauge at once in place of fighting for it. It ends when the boss is on the field,
    // which does not mean that he is alive yet: a test that wants to hit him has to wait for that,
    // too.
    void MeetBoss() {
        StepUntil([] { return Battle().IsPlaying(); });
        Advance(1.5);  // enemies come
        Battle().Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
        Battle().SummonBoss();
        StepUntil([] { return !Battle().GetCompActorList(AllyFlagsType::Evil, CharacterType::Boss).empty(); });
    }
    /// The ground moves under those who walk, and under nobody else.
    static void ExpectWalking(bool walks) {
        EXPECT_EQ(Battle().compBattleGameCamera->GroundSpeed() > 0, walks);
        for (const auto& dragon : Battle().GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon)) {
            EXPECT_NE(dragon->Object().GetComponentInChildren<Figure>()->Clip(), walks ? "idle" : "move");
        }
    }
};

TEST_F(JourneyFight, AWindowCoversTheFightWhichGoesOnAndComesBackWhole) {
    StepUntil([] { return Battle().MonsterKillGauge() > 8; });
    // The list is kept to be compared at the end. Equal lists mean the very same actors, so the
    // team was not sent out anew behind the window.
    const auto dragons = Battle().GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon);
    Do("click money/compGUIHUDItemList[1]/addButton\nwait tapGroup");
    EXPECT_FALSE(Battle().IsActiveUI());
    const int32_t before = Battle().MonsterKillGauge();
    // A rising gauge proves that monsters still fall while the window hides the battle.
    StepUntil([&] { return Battle().MonsterKillGauge() > before; });
    Do("back\nwait no tapGroup\nadvance 0.5");
    EXPECT_TRUE(Battle().IsActiveUI());
    EXPECT_EQ(Battle().GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon), dragons);
    Picture("after_the_shop");
}

TEST_F(JourneyFight, AShortPauseGoesOnAndALongOneStartsAnew) {
    const float before = float(Time::Game());
    Do("background 100\nadvance 0.1");
    EXPECT_TRUE(Battle().IsPlaying());
    // The time away must not be played: after 100 in the background, game time has moved on by
    // less than 1, and the speed is the usual one.
    EXPECT_LT(Time::Game() - before, 1);
    EXPECT_EQ(Time::Speed(), 1);
    // The values 179 and 181 lie on either side of the limit. After the first the controller is
    // still there, and after the second it is gone, because the game begins anew.
    Do("background 179\nadvance 0.1");
    EXPECT_TRUE(CompBattleController::Instance());
    Do("background 181\nadvance 0.5");
    EXPECT_FALSE(CompBattleController::Instance());
}

TEST_F(JourneyFight, AModeWithoutABattleLeadsBackToTheCampaign) {
    const HeardLog failures;
    Heard changes(CompGameMain::Instance()->OnModeChanged);
    Battle().GoOtherMode(ModeId::Experience, {});
    Battle().GoOtherMode(ModeId::AncientRuin, {});  // the first wish counts
    // Two changes are awaited: the one to Experience, and the one back to the campaign.
    // AncientRuin must not be among them, though it was asked for before the first change was
    // done.
    StepUntil([&] { return changes.times == 2; });
    EXPECT_THAT(changes.carried, testing::ElementsAre(ModeId::Experience, ModeId::Campaign));
    AwaitStage();
    EXPECT_EQ(CompGameMain::Instance()->modeId, ModeId::Campaign);
}

TEST_F(JourneyFight, WhoLeavesWhileTheBossFallsHasBeatenHim) {
    MeetBoss();
    Advance(3);
    // Between the fall of the boss and the departure lies only 0.1 seconds, so the victory is
    // still being shown. Stage 1 must be reached all the same.
    Battle().Kill_Ally(AllyFlagsType::Evil);
    Advance(0.1);
    const HeardLog failures;
    Battle().GoOtherMode(ModeId::Experience, {});
    StepUntil([] { return Stage() == 1; });
}

TEST_F(JourneyFight, ADragonFromThePostLandsOnTheField) {
    const auto common = [] { return Battle().GetCompActorList(AllyFlagsType::Good, CharacterType::Common).size(); };
    // Counted before the mail is sent, so that exactly one newcomer can be told from the common
    // dragons already there.
    const size_t before = common();
    Order("mail 39000 1");
    // The client must have no request under way before the mailbox is opened, or the letter might
    // not be in it yet.
    StepUntil([] { return !JGameServer::Instance()->IsWait(); });
    Do("click mailButton\nwait receiveButton\nadvance 1\nclick receiveButton\nwait called\nadvance 2");
    Tap("facts/closeBtn");  // he has read who it is
    StepUntil([&] { return common() == before + 1; });
    Do("back\nadvance 0.5");
    Picture("from_the_post");
}

TEST_F(JourneyFight, ADragonForWhomTheTeamHasNoPlaceShinesForAMomentAndIsGone) {
    // A character who already fights in the team is sent in a second time, and so finds no place.
    const std::string known =
        Battle().GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).front()->GetPartyMember()->characterId;
    const DataCharacter* dragon = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(known);
    const Ref<CompActor> actor = Battle().EnterBattleDragon(InsertDraonEnterInfo::AtRandomPlace(dragon, false, false));
    // The effect is looked for after 0.5 seconds, and 0.7 later, at 1.2 in all, the actor must be
    // switched off.
    Advance(0.5);
    Picture("team_is_full");
    EXPECT_TRUE(actor->Object().FindBelow("Reward")->GetComponent<Effect>()->Now());
    Advance(0.7);
    EXPECT_FALSE(actor->Object().IsActive());
}

TEST_F(JourneyFight, WhoIsAttackedCanBeHealedOnTheField) {
    // The list is read anew at every call, as the actor at its front may change while the test
    // waits.
    const auto hurt = [] {
        return !Battle()
                    .GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon)
                    .front()
                    ->GetPartyMember()
                    ->IsHealthy();
    };
    Order("attack");
    StepUntil(hurt);
    Advance(3);
    Picture("attacked");
    // The actor and the figure below it are separate objects. On moving ground the figure of a
    // fallen dragon can drift away from its actor, and healing him would then bring him up in the
    // wrong place.
    const ActorRef victim = Battle().GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).front();
    EXPECT_EQ(victim->Object().GetComponentInChildren<Figure>()->Object().Position(), victim->Object().Position())
        << "he has been left behind";
    Tap("recoveryButton");
    StepUntil([&] { return !hurt(); });
    Advance(0.4);
    Picture("healed");
    Do("expect message.text ~ " + victim->GetPartyMember()->subTableItem->CharacterName());
    EXPECT_TRUE(Battle().IsAtLeastOne_CompActor(AllyFlagsType::Good));
}

TEST_F(JourneyFight, WavesFillTheGaugeTheBossFallsAndTheNextStageBegins) {
    StepUntil([] { return Battle().MonsterKillGauge() > 8; });
    Picture("1_waves");
    ExpectWalking(true);
    // From here the gauge is filled by real kills and not by a helper, so this also shows that the
    // waves alone lead to the boss.
    AwaitFullGauge();
    Tap("challangeBossBtn");
    StepUntil([] { return Battle().isBossSpawn; });
    Advance(2.1);
    Picture("2_boss");
    ExpectWalking(false);
    StepUntil([] { return !Battle().IsPlaying(); });
    EXPECT_EQ(Battle().stageFailType, StageFailType::None);
    // The menu is opened after the victory but before its result appears. It is still there 3
    // seconds later, and the result then closes it.
    OpenMenu();
    Do("advance 3\nexpect menu/clanButton\nwait within 6 stageResultSuccess\nadvance 1\nexpect no menu");
    Picture("3_clear");
    // Opened once the result is showing, the menu must leave it in place.
    OpenMenu();
    Do("expect stageResultSuccess");
    Picture("3_clear_menu");
    Do("back");
    StepUntil([] { return Battle().IsPlaying(); });
    Picture("4_next");
    // The player's record and the running battle each count the stage, and both must have moved on
    // from 0 to 1, with an empty gauge for the new one.
    EXPECT_EQ(Stage(), 1);
    EXPECT_EQ(Battle().StageIdx(), 1);
    EXPECT_EQ(Battle().MonsterKillGauge(), 0);

    // The next boss comes by itself. Now that he knows how it goes, he may give up, and try again at once.
    Do("wait within 240 giveUpBtn\nadvance 1\nclick giveUpBtn");
    EXPECT_EQ(Battle().stageFailType, StageFailType::GiveUp);
    Do("wait stageResultFail\nadvance 1");
    Picture("5_fail");
    Do("click money/compGUIHUDItemList[1]/addButton\nwait tapGroup");  // the next try begins behind the shop
    // The screen fades in for the next try while the shop is open. Once that is done nothing may
    // cover the screen, or the player would be looking at a dark shop.
    StepUntil([] { return JPop::Instance()->IsFadeIn(); });
    EXPECT_FALSE(JPop::Instance()->IsScreenCovered());
    StepUntil([] { return Battle().IsPlaying(); });
    Do("advance 5\nback\nwait no tapGroup\nadvance 1");
    Picture("6_guide");
    Do("expect stageResultFailGuide\nadvance 6\nexpect no stageResultFailGuide");
    // After a defeat the stage stays the same and the gauge stays full, so the boss can be called
    // again at once. He no longer comes by himself, for giving up has switched that off.
    EXPECT_EQ(Battle().StageIdx(), 1);
    EXPECT_EQ(Battle().MonsterKillGauge(), 100);
    EXPECT_FALSE(UserSettings::autoChallangeBoss.Value());
}

/// Where they stand is saved with their team.
TEST_F(JourneyFight, TheFallenStayBehindWhenTheGroundMovesOn) {
    StepUntil([] { return Battle().IsPlaying(); });
    Advance(2);
    const ActorRef dragon = Battle().GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).front();
    // The place of the actor is noted before the fall. Afterwards only the figure has moved, by
    // more than 1 along z, while the actor stays where he was, so his saved place is not
    // disturbed.
    const Vector3 place = dragon->Object().Position();
    Battle().Kill_Ally(AllyFlagsType::Good);
    Do("wait stageResultFail\nadvance 1.5");
    Picture("fallen");
    EXPECT_LT(dragon->Object().GetComponentInChildren<Figure>()->Object().Position().z, place.z - 1);
    EXPECT_EQ(dragon->Object().Position(), place);
}

TEST_F(JourneyFight, TheLastSecondDecides) {
    // Meets a boss and strikes him with far more than he has, either with 0.1 seconds left or
    // after the time has run out. A late blow must leave him alive. One in time kills him, and
    // giving up afterwards takes nothing back.
    const auto hitInLastMoment = [this](bool isInTime) {
        MeetBoss();
        const ActorRef boss = Battle().GetCompActorList(AllyFlagsType::Evil, CharacterType::Boss).front();
        // The boss may still be appearing, and the blow must not come before he can be hurt.
        StepUntil([&] { return boss->IsAlive(); });
        // No step lies between this and a blow in time, so the 0.1 seconds cannot run out in
        // between.
        Battle().stageElapsedTime = Battle().stageTimeLimit - 0.1f;
        if (!isInTime) StepUntil([] { return !Battle().IsPlaying(); });
        boss->OnDamage({.finalDamage = 1e30, .displayDamage = 1e30}, false);
        EXPECT_EQ(boss->IsAlive(), !isInTime);
        if (isInTime) Do("call bossInfo OnClickGiveUp");  // too late
    };
    hitInLastMoment(false);
    Do("wait stageResultFail");
    // The late blow earned nothing, so the player is still at stage 0. The second call meets the
    // boss of the same stage again, and its victory leads to stage 1.
    EXPECT_EQ(Stage(), 0);
    hitInLastMoment(true);
    StepUntil([] { return Stage() == 1; });
}

TEST_F(JourneyFight, ARefusalCostsNoVictory) {
    // Notes the stage before the fight and waits until it has grown, so each call proves one
    // victory that counted, whatever the server refused on the way.
    const auto win = [this] {
        const int32_t stage = Stage();
        MeetBoss();
        Battle().Kill_Ally(AllyFlagsType::Evil);
        StepUntil([&] { return Stage() > stage; });
    };
    // The refusals are ordered before the fights they concern. The first two victories go past a
    // refused beginning, the third past a refused end.
    Order("refuse game/beginStage Fail 1");  // that of the second stage
    win();
    win();
    Order("refuse game/finishStage Fail 1");
    win();
}

TEST_F(JourneyFight, ShotsReachAcrossAWideScreen) {
    // The size must be changed before the scene is loaded again, so that the field is built for
    // the wide screen.
    Draw::Open(1560, 720);
    Do("load GameMain");
    AwaitStage();
    const auto field = ObjectTree::Top().GetComponentsInChildren<CompBattleBoundingBox>().front();
    // Whatever leaves the box counts as outside. The right edge of what the camera shows must lie
    // within it, or shots would vanish before they reach enemies who can be seen there.
    EXPECT_FALSE(field->IsOutSide({0, 0, CompBattleGameCamera_SkyAndGround::Right()}));
}

/// Far on the road, where all has opened.
struct JourneyFarFight : JourneyFight {
    JourneyFarFight() : JourneyFight(NewPlayer::Rich) {}
};

TEST_F(JourneyFarFight, LevelsAreOfferedAfterADefeatWhileThereAreSomeToBuy) {
    DeclineReview();
    Order("stage 150");
    // First all dragons are at level 1 and there is something to buy, then all are at the highest
    // and the list must stay hidden.
    for (const bool areHighest : {false, true}) {
        server->GetRealm().ChangeAll([&](Account& account) {
            for (auto& [id, dragon] : account.dragons) dragon.level = areHighest ? HighestLevel(account) : 1;
        });
        // The account was changed on the server alone, and the client learns of it by logging in.
        LogInAgain();
        Battle().StageFail(StageFailType::GiveUp);
        Do("wait stageResultFailGuide\nadvance 1");
        Picture(areHighest ? "far_guide_highest" : "far_guide");
        Do("wait no stageResultFailGuide\nadvance 1");
        EXPECT_EQ(IsShown("levelUpDragonList[0]"), !areHighest);
        // Only the first round has a list to close, and it must be gone before the second begins.
        if (!areHighest) Do("back\nwait no levelUpDragonList[0]");
    }
}

TEST_F(JourneyFarFight, TheLastStageSaysThatItGivesItsPrizeOnlyOnce) {
    DeclineReview();
    Order("stage 240");
    LogInAgain();
    Do("load GameMain");
    AwaitStage();
    // The same stage is won twice, as there is none after it. The ending is shown each time, but
    // the note that the reward is taken only the second time.
    for (const bool isFirst : {true, false}) {
        MeetBoss();
        Battle().Kill_Ally(AllyFlagsType::Evil);
        Do("wait stageResultSuccess\nadvance 1\nexpect ending");
        Picture(isFirst ? "last_stage" : "last_stage_again");
        EXPECT_EQ(IsShown("rewardTaken"), !isFirst);
        // The result has to be gone before the next boss is met, or the second round would find
        // the first one's.
        Do("wait no stageResultSuccess");
    }
}

TEST_F(JourneyFarFight, AFullTeamMeetsABoss) {
    DeclineReview();
    Advance(3);
    Picture("far_waves");
    Battle().Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    Tap("challangeBossBtn");
    StepUntil([] { return Battle().isBossSpawn; });
    Advance(3);
    Picture("far_boss");
}

/// When common dragons have long laid down their weapons.
TEST_F(JourneyFarFight, ClonesFightForTheirMaster) {
    Advance(1);
    int32_t clones = 0;
    for (const CompActor* actor : CompActor::Enabled()) {
        // Only clones have a master, so everybody else is passed over. The count at the end keeps
        // the test from passing without a single clone.
        if (!actor->GetPartyMember()->master) continue;
        ++clones;
        EXPECT_TRUE(actor->IsPlayingWeapon());
    }
    EXPECT_EQ(clones, 2);
    Picture("far_clones");
}

TEST_F(JourneyFarFight, WhoIsHealedBesideTheBossHasHisBarAndHisShareAgain) {
    MeetBoss();
    PartyMember& boss = *Battle().GetCompActorList(AllyFlagsType::Evil, CharacterType::Boss).front()->GetPartyMember();
    // With so much health the boss outlives the whole test, even the blow of 1e30 reported below,
    // which is only a tiny part of 1e100.
    boss.hp = boss.maxHp = 1e100;
    const ActorRef dragon = Battle().GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon).front();
    PartyMember& member = *dragon->GetPartyMember();
    const std::string line(member.EvoSetId());
    // The harm is done on the server, and the request after it only serves to bring an answer that
    // tells the client.
    server->GetRealm().Change(MyPlayerData().uid, [&](Account& account) { account.dragons[line].wasAttackCount = 1; });
    Ask<PacketEnum::FrendInfo>();
    // The dragon must be off the field before he is healed, so that it is a return which is
    // tested, with a new bar and a new entry in the meter.
    StepUntil([&] { return dragon->AliveStatus() == AliveStatus::Disappeared; });
    EXPECT_TRUE(Ask<PacketEnum::DragonHeal>({.evoSetIds = {line}}));
    StepUntil([&] { return dragon->IsAlive(); });

    // An odd share that no other bar is likely to show. His own is found by its filling, within
    // 0.001, and there must be exactly one: none would mean it was lost, two that the old one
    // stayed.
    constexpr float kShare = 0.123f;
    member.hp = member.maxHp * kShare;
    dragon->OnBeHit.Raise({});
    const auto isHis = [](const Ref<GameObject>& bar) {
        return std::abs(bar->GetComponent<Image>()->fill - kShare) < 0.001;
    };
    EXPECT_EQ(std::ranges::count_if(AllShownAt("hurtObject/_hp_Images[0]"), isHis), 1);
    // Beside 1e30 the damage of all others vanishes. Had they dealt 1e9 together, his share would
    // still be written as 100.0, so this text appears only if the meter counts him again.
    dragon->onAttack.Raise(*dragon, 1e30f);
    Battle().damageMeter->Refresh();
    std::vector<std::string> shares;
    for (const auto& shown : Battle().Object().GetComponentsInChildren<CompGUIDamageMeterInfo>(Search::AlsoInactive))
        shares.push_back(shown->Object().FindBelow("dealRatioText")->GetComponent<Label>()->text);
    EXPECT_THAT(shares, testing::Contains("100.0"));
}

}  // namespace
