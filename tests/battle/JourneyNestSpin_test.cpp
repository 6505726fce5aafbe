#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/PartyMember.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/motion/JTransNormalTimeTwoPts.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "engine/widgets/Label.h"
#include "tests/Journey.h"

namespace {

constexpr char kRaidPortal[] = "[JPO]SlotPortal_Prefab";

/// The slot machine below the main battle.
class JourneyNestSpin : public Journey {
protected:
    JourneyNestSpin() : Journey("nest") {}

    static CompBattleEggSpawn& Machine() {
        return *CompBattleController_Main::Instance()->GetComponent<CompBattleEggSpawn>();
    }
    static int64_t Held(const char* asset) { return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(asset); }
    static int64_t Standing() {
        return std::ranges::count_if(CompActor::Enabled(), [](const CompActor* actor) {
            return actor->GetPartyMember()->myAlly == AllyFlagsType::Good && actor->IsAlive();
        });
    }
    static bool StandsOnField(const DataCharacter* dragon) {
        return CompActor::Find_CompActor(dragon->DataEvolSet()->evolSetId) != nullptr;
    }
    /// With that line of the table as its outcome.
    void Spin(int32_t outcome) {
        Order(fmt::format("next slot {}", outcome));
        Tap("slotMachineButton");
        EXPECT_TRUE(Machine().IsRunningSlot());
    }
    void ComeWithoutSpins() {
        server->GetRealm().ChangeAll([](Account& account) {
            EXPECT_TRUE(account.Pay(AssetId::Asset_SlotTicket, account.Count(AssetId::Asset_SlotTicket)));
        });
        LogInAgain();
        Do("advance 1");
    }
    void EnterWithGoldenSpin() {
        server->GetRealm().ChangeAll([](Account& account) { account.user.gameInfo.luckySlotCnt = 1; });
        EnterBattle();
    }
    /// The golden machine waits for that as long as he likes.
    void SpinToToss() {
        Spin(20001);
        StepUntil([] { return IsShown("luckyChangeButton"); });
    }
    /// The golden machine, which has one spin, until its prize has been seen.
    void SpinGolden() {
        SpinToToss();
        Do("advance 1");
        Toss();
    }
    void Toss() {
        Tap("luckyChangeButton");
        StepUntil([] { return IsShown("closeRoot/ok") || JPop::Instance()->IsOpenPopup(JPopupEnum::DragonNewPoup); });
        Do("advance 4\nback");
    }
    /// After the end of a stage.
    void AwaitMoreEnemies() {
        const auto battle = CompBattleController_Main::Instance();
        StepUntil([&] { return !battle->IsPlaying(); });
        StepUntil([&] { return battle->IsPlaying() && !battle->IsAllActorDeath(AllyFlagsType::Evil); });
    }
    void AwaitEnd() {
        StepUntil([] { return !Machine().IsRunningSlot(); });
        EXPECT_FALSE(CompBattleController_Main::Instance()->HoldChangeStage());
    }
};

TEST_F(JourneyNestSpin, DragonsFlyToTheField) {
    EnterBattle();
    const int64_t tickets = Held(AssetId::Asset_SlotTicket), before = Standing();
    Picture("idle");
    Spin(10002);
    Do("advance 0.6");
    Picture("spinning");
    AwaitEnd();
    EXPECT_EQ(Held(AssetId::Asset_SlotTicket), tickets - 1);
    Picture("dragons");
    StepUntil([&] { return Standing() == before + 3; });
    Picture("landed");

    Spin(10003);
    StepUntil([] { return IsShown("[JPO]SlotTrailSpecial_Prefab"); });
    Do("advance 0.15");
    Picture("three-in-a-row");
    AwaitEnd();
    StepUntil([&] { return Standing() >= before + 6; });
}

TEST_F(JourneyNestSpin, SaysHowItSpinsByItselfFromTheMomentOnThatItCan) {
    EnterBattle();
    EXPECT_FALSE(IsShown("slotMachineButton/hint"));
    OpenContent(ContentId::AutoSpin);
    LogInAgain();
    Do("advance 0.1\nexpect slotMachineButton/hint");
}

TEST_F(JourneyNestSpin, AHigherStakeMultipliesThePrize) {
    OpenContent(ContentId::SlotRatioButton);
    Order("give 20000 300");
    EnterBattle();
    const int64_t tickets = Held(AssetId::Asset_SlotTicket), gems = Held(AssetId::Asset_Gem);
    Tap("ticketMulBtn");
    Do("advance 0.4\nexpect multipleDetailGroup/Red");
    Spin(10021);
    AwaitEnd();
    EXPECT_EQ(Held(AssetId::Asset_SlotTicket), tickets - 2);
    EXPECT_EQ(Held(AssetId::Asset_Gem), gems + 10);

    StepUntil([] { return !IsShown("slotResultPopup"); });
    Spin(10012);
    StepUntil([] { return IsShown("slotResultPopup"); });
    Do("advance 0.5");
    Picture("jackpot");
    AwaitEnd();
}

/// Shields and hourglasses that are full bring tickets and gems.
TEST_F(JourneyNestSpin, PaysInAllThatTheReelsName) {
    Order("give 10004 2\ngive 10010 98");
    EnterBattle();
    const struct {
        int32_t outcome;
        const char* asset;
        int64_t gain;
        const char* whenFull;  // what the banner shows
    } cases[] = {
        {10020, AssetId::Asset_SlotTicket, 9, nullptr},      {10023, AssetId::Asset_ChristmasEventCoin, 5, nullptr},
        {10038, AssetId::Asset_Shield, 1, nullptr},          {10038, AssetId::Asset_Shield, 0, "icon/shield"},
        {10022, AssetId::Asset_TimeAccelTicket, 1, nullptr}, {10022, AssetId::Asset_TimeAccelTicket, 0, "icon/gem"}};
    for (const auto& [outcome, asset, gain, whenFull] : cases) {
        const int64_t before = Held(asset);
        Spin(outcome);
        if (whenFull) {
            Do(fmt::format("wait slotResultPopup\nwait m_imgs.picture = {}", whenFull));
            StepUntil([] { return IsShown("subSlotResult"); });
            Do("advance 0.4");
            EXPECT_EQ(IsShown("canvasGroup/itemNoti/root/itemImg"), outcome == 10038);
            Picture(fmt::format("full-{}", outcome));
        }
        AwaitEnd();
        EXPECT_EQ(Held(asset), before + gain) << outcome;
        StepUntil([] { return !IsShown("slotResultPopup") && !IsShown("subSlotResult"); });
    }
}

TEST_F(JourneyNestSpin, NoCounterGivesThePrizeAwayBeforeItFlies) {
    EnterBattle();
    for (const auto& [outcome, asset] : {std::pair(10021, AssetId::Asset_Gem), {10038, AssetId::Asset_Shield}}) {
        SCOPED_TRACE(asset);
        const Ref<Label> count =
            CompGUIHUD::Instance()->CounterOf(asset)->Object().FindBelow("countTmpText")->GetComponent<Label>();
        Do("advance 1");
        const std::string before = count->text;
        const int64_t held = Held(asset);
        Spin(outcome);
        StepUntil([&] { return Held(asset) > held; });
        Do("advance 0.1");
        EXPECT_EQ(count->text, before);
        EXPECT_EQ(count->Object().LocalScale(), Vector3::kOne) << "it flashes";
        AwaitEnd();
        StepUntil([&] { return count->text != before; });
        StepUntil([] { return !IsShown("slotResultPopup"); });
    }
}

TEST_F(JourneyNestSpin, ALongPressLetsItSpinByItselfUntilItIsPressedAgain) {
    Order("stage 8");
    EnterBattle();
    const int64_t tickets = Held(AssetId::Asset_SlotTicket);
    // None of them is a portal, which would lead away.
    const auto spinUntil = [&](const std::function<bool()>& isTrue) {
        StepUntil([&] { return Order("next slot 10021"), isTrue(); });
    };
    Order("next slot 10021");
    Do("hold slotMachineButton 1.2");
    spinUntil([&] { return Held(AssetId::Asset_SlotTicket) <= tickets - 3; });
    spinUntil([] { return !Machine().IsRunningSlot(); });
    Picture("auto");
    Tap("slotMachineButton");
    AwaitEnd();
    const int64_t left = Held(AssetId::Asset_SlotTicket);
    Do("advance 6");
    EXPECT_EQ(Held(AssetId::Asset_SlotTicket), left);
}

TEST_F(JourneyNestSpin, GoesOnByItselfAfterWhatHasComeBetween) {
    Order("stage 8");
    EnterBattle();
    const auto spinUntil = [&](const std::function<bool()>& isTrue) {
        StepUntil([&] { return Order("next slot 10021"), isTrue(); });
    };
    UserSettings::useAutoEggBreak.SetValue(true);
    const std::function<void()> cases[] = {[] { JPop::Instance()->ShowPopup(JPopupEnum::Review); },
                                           [] { JPop::Instance()->PopWindow({.message = "Well?"}); },
                                           [this] {
                                               Order("delay attendance/info 1");
                                               JGameServer::Instance()->Send<PacketEnum::AttendanceInfo>();
                                           }};
    for (const auto& comeBetween : cases) {
        spinUntil([] { return Machine().IsRunningSlot(); });
        spinUntil([] { return !Machine().IsRunningSlot(); });
        const int64_t tickets = Held(AssetId::Asset_SlotTicket);
        comeBetween();
        Do("advance 0.8");
        EXPECT_EQ(Held(AssetId::Asset_SlotTicket), tickets);
        EXPECT_FALSE(Machine().IsRunningSlot());
        JPop::Instance()->ClosePopupAll();
        JPop::Instance()->PopWindowClose();
    }
    spinUntil([] { return Machine().IsRunningSlot(); });
}

/// But a portal would put away what he writes there.
TEST_F(JourneyNestSpin, SpinsByItselfBesideTheChat) {
    Order("stage 8");
    EnterBattle();
    SignIn();
    JPop::Instance()->ShowPopup(JPopupEnum::ChatPop);
    Do("advance 0.6\nclick linkButton\nwait messageInputField\nclick messageInputField\ntext Hello");
    Order("next slot 10030");
    UserSettings::useAutoEggBreak.SetValue(true);
    StepUntil([] { return Machine().IsResolveNextSlot(); });
    AwaitEnd();
    for (int second = 0; second < 5; ++second) {
        Do("advance 1");
        EXPECT_FALSE(Machine().IsRunningSlot()) << "it holds the stage for nothing";
    }
    Tap("sendButton");
    StepUntil([] { return CompGameMain::Instance() && CompGameMain::Instance()->modeId == ModeId::Attack; });
}

TEST_F(JourneyNestSpin, OffersNoMoreSpinsOverWhatHeWritesInTheChat) {
    Order("stage 8");
    EnterBattle();
    ComeWithoutSpins();
    SignIn();
    JPop::Instance()->ShowPopup(JPopupEnum::ChatPop);
    Do("advance 0.6\nclick linkButton\nwait messageInputField\nclick messageInputField\ntext Hello");
    UserSettings::useAutoEggBreak.SetValue(true);
    Do("advance 5\nexpect no confirmButton");
    Tap("sendButton");
    Do("wait confirmButton");
}

TEST_F(JourneyNestSpin, TheChatMakesRoomForAnOfferOfSpins) {
    Order("stage 30");
    EnterBattle();
    ComeWithoutSpins();
    JPop::Instance()->ShowPopup(JPopupEnum::ChatPop);
    Do("advance 0.6");
    UserSettings::useAutoEggBreak.SetValue(true);
    Do("wait jPopSpecialProduct\nexpect no ChatPop");
}

TEST_F(JourneyNestSpin, TellsAPrizeWhenThePlayerLooks) {
    EnterBattle();
    Spin(10012);
    JPop::Instance()->ShowPopup(JPopupEnum::ChatPop);
    AwaitEnd();
    Do("advance 3\nexpect slotResultPopup.alpha = 0");
    JPop::Instance()->ClosePopupAll();
    Do("advance 0.4\nexpect slotResultPopup.alpha = 1");
    Tap("dragonButton");
    Do("advance 0.6\nexpect slotResultPopup.alpha = 0");
    Do("back\nadvance 1\nexpect slotResultPopup.alpha = 1\nadvance 2\nexpect no slotResultPopup");
}

TEST_F(JourneyNestSpin, StandsStillBehindAQuestionThatCameWithTheStage) {
    Order("stage 60");
    EnterBattle();
    UserSettings::useAutoEggBreak.SetValue(true);
    CompGameMain::Instance()->GoHome();
    StepUntil([&] { return Order("next slot 10021"), IsShown("cancleBtn"); });
    EXPECT_FALSE(Machine().IsRunningSlot()) << "its reels might lead away from the question";
    const int64_t tickets = Held(AssetId::Asset_SlotTicket);
    for (const char* meanwhile : {"advance 6", "background 5\nadvance 6"}) {
        Do(meanwhile);
        EXPECT_EQ(Held(AssetId::Asset_SlotTicket), tickets) << meanwhile;
        EXPECT_TRUE(IsShown("cancleBtn")) << meanwhile;
    }
    Picture("question");
    Tap("cancleBtn");
    Tap("cancleBtn");
    StepUntil([&] { return Held(AssetId::Asset_SlotTicket) < tickets; });
}

TEST_F(JourneyNestSpin, AnHourglassMakesTheGameRunTwiceAsFast) {
    Order("give 10010 2");
    EnterBattle();
    const float speed = Time::Speed();
    Tap("speedBtn");
    Do("advance 0.5");
    Tap("btnSpeedTicket");
    Tap("btnMax");
    Do("advance 0.5");
    Picture("hourglass");
    Tap("btnAccept");
    StepUntil([] { return Held(AssetId::Asset_TimeAccelTicket) == 0; });
    Do("advance 1.5");
    Picture("hurried");
    EXPECT_EQ(Time::Speed(), 2 * speed);
}

TEST_F(JourneyNestSpin, ARefusedSpinCostsNothingAndHoldsNobody) {
    EnterBattle();
    const int64_t tickets = Held(AssetId::Asset_SlotTicket);
    Order("refuse game/runSlot Fail");
    Tap("slotMachineButton");
    AwaitEnd();
    EXPECT_EQ(Held(AssetId::Asset_SlotTicket), tickets);
}

TEST_F(JourneyNestSpin, AnEggGrowsAndFliesToTheNest) {
    EnterBattle();
    Spin(10051);  // none has a longer name
    StepUntil([] { return IsShown("animationEggImgs"); });
    Do("advance 1.5");
    Picture("egg");
    StepUntil([] { return IsShown("slotResultPopup"); });
    Do("advance 0.5");
    Picture("egg-found");
    EXPECT_TRUE(IsShown("emptyGroup")) << "it has yet to fly there";
    AwaitEnd();
    Do("wait template[0]/openButton");
    EXPECT_FALSE(IsShown("emptyGroup"));
}

TEST_F(JourneyNestSpin, TheGoldenMachineGivesFreeSpinsForGreatDragons) {
    EnterBattle();
    Spin(10024);
    StepUntil([] { return !Machine().IsRunningSlot(); });
    Do("advance 1");
    Picture("golden");
    const int64_t tickets = Held(AssetId::Asset_SlotTicket);
    Spin(20002);
    StepUntil([] { return IsShown("luckyChangeButton"); });
    for (int toss = 0; toss < 2; ++toss) {
        Do("advance 1");
        Tap("luckyChangeButton");
        Do("advance 0.9");
        Picture(fmt::format("toss-{}", toss));
        Do("advance 1.5");
    }
    StepUntil([] { return IsShown("CompGUIPop_MergeResult"); });
    EXPECT_EQ(Held(AssetId::Asset_SlotTicket), tickets);
    Do("advance 0.6\nexpect item21[0]/shell.picture = summon/egg_epic");  // as on the reels
    Picture("golden-egg");
    Do("advance 4\nback");
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(WorldId::Campaign);
    EXPECT_EQ(team->Count(), 2);
    StepUntil([&] { return std::ranges::all_of(team->Get_DataCharacter_List(), StandsOnField); });
}

TEST_F(JourneyNestSpin, WhatTheGoldenMachineWasAboutToShowWhenTheGameEndedIsShownAtTheNextStart) {
    EnterWithGoldenSpin();
    SpinToToss();
    const std::string dragons = ToJson(Kept().dragons);

    const auto startAgain = [this] {
        LogInAgain();
        Do("load GameMain");
    };
    startAgain();
    StepUntil([] { return IsShown("CompGUIPop_MergeResult"); });
    Do("advance 3");
    Picture("golden-next-start");
    Do("advance 3\nback\nadvance 1");
    startAgain();
    StepUntil(
        [] { return CompBattleController_Main::Instance() && CompBattleController_Main::Instance()->IsPlaying(); });
    EXPECT_FALSE(IsShown("CompGUIPop_MergeResult"));
    EXPECT_EQ(ToJson(Kept().dragons), dragons);
}

TEST_F(JourneyNestSpin, ThePlainMachineThatSpinsByItselfGoesOnAfterTheGoldenOne) {
    Order("stage 8");
    EnterBattle();
    Order("next slot 10024");
    Do("hold slotMachineButton 1.2");
    StepUntil([] { return IsShown("spinGauge") && !Machine().IsRunningSlot(); });
    Do("advance 2.5");
    Picture("golden-waits");
    server->GetRealm().ChangeAll([](Account& account) { account.user.gameInfo.luckySlotCnt = 1; });
    SpinGolden();
    StepUntil([] { return !Machine().IsRunningSlot(); });
    StepUntil([] { return Machine().IsRunningSlot(); });
}

TEST_F(JourneyNestSpin, APortalThatOpensBehindAWindowWaitsForTheNextSpin) {
    EnterBattle();
    StepUntil([] { return CompBattleController_Main::Instance()->IsPlaying(); });
    Order("next slot 10030");
    Tap("slotMachineButton");
    Do("click money/compGUIHUDItemList[1]/addButton\nwait tapGroup\nadvance 8");
    EXPECT_EQ(CompGameMain::Instance()->modeId, ModeId::Campaign);
    const BigInt tickets = Kept().Count(AssetId::Asset_SlotTicket);
    Do("back\nadvance 1");
    Tap("slotMachineButton");
    StepUntil([] { return CompGameMain::Instance() && CompGameMain::Instance()->modeId == ModeId::Attack; });
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), tickets) << "it is paid for";
}

TEST_F(JourneyNestSpin, TheFightGoesOnWhileTheGoldenMachineHoldsTheStage) {
    EnterWithGoldenSpin();
    const auto battle = CompBattleController_Main::Instance();
    battle->StageFail(StageFailType::AllDead);
    AwaitMoreEnemies();
    battle->StageSuccess();
    AwaitMoreEnemies();
    Do("advance 3");
    EXPECT_EQ(battle->stageIndex, 0);
    EXPECT_EQ(Kept().user.gameInfo.clearStagesInfo.ValueOr(WorldId::Campaign), 1) << "he may leave meanwhile";

    SpinGolden();
    StepUntil([&] { return battle->stageIndex == 1 && battle->IsPlaying(); });

    Spin(10024);
    StepUntil([] { return !Machine().IsRunningSlot(); });
    Do("advance 1");
    Spin(20001);  // its button is there again
}

TEST_F(JourneyNestSpin, TheFightGoesOnWhileTheGoldenMachineWaitsForAToss) {
    EnterWithGoldenSpin();
    const auto battle = CompBattleController_Main::Instance();
    SpinToToss();
    battle->StageSuccess();
    AwaitMoreEnemies();
    Toss();
    StepUntil([&] { return battle->stageIndex == 1 && battle->IsPlaying(); });
}

TEST_F(JourneyNestSpin, ALostStageGivesNoDragonAwayForWhomHeStillTosses) {
    EnterWithGoldenSpin();
    const int64_t before = Standing();
    SpinToToss();
    CompBattleController_Main::Instance()->StageFail(StageFailType::AllDead);
    Do("advance 8");
    EXPECT_EQ(Standing(), before);
    Toss();
    StepUntil([&] { return CompBattleController_Main::Instance()->IsPlaying() && Standing() > before; });
}

TEST_F(JourneyNestSpin, TheGoldenMachineStopsTheClockOfABossWhoComesMeanwhileToo) {
    EnterWithGoldenSpin();
    const auto battle = CompBattleController_Main::Instance();
    StepUntil([&] { return battle->IsPlaying() && battle->isMachineGolden; });
    Do("advance 2");
    battle->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    battle->SummonBoss();
    StepUntil([&] { return battle->isBossSpawn; });
    Do("advance 3");
    const float elapsed = battle->stageElapsedTime = battle->stageTimeLimit - 8;
    Do("advance 2\nexpect no hurryUp/panel");
    EXPECT_EQ(battle->stageElapsedTime, elapsed);
}

TEST_F(JourneyNestSpin, TheLastSecondsOfABossAreCountedOnlyWhileHisClockRuns) {
    EnterBattle();
    const auto battle = CompBattleController_Main::Instance();
    StepUntil([&] { return battle->IsPlaying(); });
    Do("advance 2");
    battle->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    battle->SummonBoss();
    StepUntil([&] { return battle->isBossSpawn && !battle->stopStageTime; });
    battle->stageElapsedTime = battle->stageTimeLimit - 9;
    Do("advance 0.1\nexpect hurryUp/panel");
    battle->EnterLuckySlotMachine(true);
    Do("advance 0.1\nexpect no hurryUp/panel");
    battle->EnterLuckySlotMachine(false);
    Do("advance 0.1\nexpect hurryUp/panel");
}

TEST_F(JourneyNestSpin, APortalWithoutATargetWaitsForTheNextSpin) {
    EnterBattle();
    Order("refuse game/findRaidTarget Fail");
    Spin(10031);
    StepUntil([] { return IsShown(kRaidPortal); });
    Do("advance 0.4");
    Picture("portal-raid");
    AwaitEnd();
    EXPECT_FALSE(IsShown(kRaidPortal));
    EXPECT_TRUE(Machine().IsResolveNextSlot());
    StepUntil([] { return CompBattleController_Main::Instance()->IsPlaying(); });
}

TEST_F(JourneyNestSpin, TheGroundRushesPastOnTheWayToARaid) {
    EnterBattle();
    const auto view = Machine().GetComponent<CompBattleGameCamera_SkyAndGround>();
    const auto flight = view->SkyFieldCamera()->Object().GetComponentInChildren<JTrans_PositionTwoPoints>();
    const Ref<CompGroundFieldCamera> ground = view->GroundFieldCamera();
    Spin(10031);
    StepUntil([&] { return flight->IsPlaying(); });
    Do("advance 2");
    EXPECT_EQ(ground->Speed(), 3 * ground->cameraSpeed);
}

TEST_F(JourneyNestSpin, APortalWaitsForTheEndOfTheBossAndSaysSo) {
    Order("give 39000 10");  // of whom some can merge at once
    EnterBattle();
    const auto battle = CompBattleController_Main::Instance();
    battle->Apply_AddMonsterGauge(CompBattleController_Main::kFullGauge);
    Spin(10030);
    battle->SummonBoss();
    AwaitEnd();
    Do("advance 0.6");
    EXPECT_TRUE(IsShown("resolveAttackOrRaid"));
    Picture("portal-waits");
    OpenMenu();
    Picture("portal-waits-menu");
    EXPECT_THROW(Tap("combineButtonGroup/tipButton"), std::runtime_error) << "lies over the menu";
    Do("back\nwait stageResultSuccess\nadvance 1");
    Picture("portal-waits-win");
}

TEST_F(JourneyNestSpin, APortalOverTheMachineLeadsToAnAttack) {
    EnterBattle();
    Spin(10030);
    StepUntil([] { return IsShown("attackFx"); });
    Do("advance 0.4");
    Picture("portal-attack");
    StepUntil([] { return IsShown("targetPowerText"); });
}

}  // namespace
