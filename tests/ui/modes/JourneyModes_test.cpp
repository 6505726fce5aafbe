#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_DealBoss.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/system/SubTable_Sound.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/labels/CompInGameGUIDragonDetail.h"
#include "client/ui/modes/CompGUIWindow_DealBoss.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Shown.h"
#include "engine/input/Screen.h"
#include "engine/objects/ObjectTree.h"
#include "engine/sound/SoundSource.h"
#include "engine/values/Format.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Plunder.h"
#include "tests/Journey.h"
#include "tests/support/Allocations.h"

namespace {

/// Through the slot machine's portals to the nests of others.
struct JourneyModes : Journey {
    JourneyModes() : Journey("modes", NewPlayer::Rich) {
        server->GetRealm().ChangeAll([](Account& account) { account.user.gameInfo.reviewCount = 100; });
        QuickStart();
        neighbour = JourneyModes::Ask<PacketEnum::Login>(LoginOf(1002))->user->uid;
        LogInAgain();
        server->GetRealm().Change([this] {
            Account& account = *server->GetRealm().accounts.Find(MyPlayerData().uid);
            const Account& attacker = *server->GetRealm().accounts.Find(neighbour);
            TellOfPlunder(account, attacker.profile, eReason::Attacked,
                          {.attackInfos = {{"uncommon_000"}}, .isPerfect = true});
            return true;
        });
        Do("load GameMain");
        AwaitStage();
    }

    int64_t neighbour = 0;  // another player, who has attacked him

    static constexpr int32_t kRounds = 3;
    static constexpr int32_t kAttackPortal = 10030, kRaidPortal = 10031;

    static CompBattleController& Battle() { return *CompBattleController::Instance(); }
    static bool IsIn(ModeId mode) {
        return CompGameMain::Instance()->modeId == mode && !CompGameMain::Instance()->nowChangeMode &&
               CompBattleController::IsStagePlaying();
    }
    BigInt Gold() const { return Kept().Count(AssetId::Asset_Gold); }

    void GoThroughPortal(int32_t outcome, ModeId mode) {
        Order(fmt::format("next slot {}", outcome));
        Tap("slotMachineButton");
        StepUntil([=] { return IsIn(mode); });
    }
    void AwaitReturn() {
        StepUntil([] { return IsIn(ModeId::Campaign); });
    }
    void VisitGiant() {
        OpenContent(ContentId::DealBoss);
        ShowWindow<CompGUIWindow_DealBoss>();
        Do("wait itemPrototype[0]\nadvance 2");
        AwaitInput();
    }
    void FillTeam() {
        Do("click teamPresetButton\nadvance 0.6\nclick buttonAutoSetting\nadvance 0.3");
        TapAndWait("buttonComfirm", 0.6);
    }
    void AwaitInput() {
        StepUntil([] { return JTouchInput::Instance()->AllowUIInput(); });
    }
    /// At the first dragon, without much care.
    void ThrowAcorn() {
        TapOn(*CompActor::Enabled().front());
        Do("advance 1.5\nclick m_attackGaugeButton\nadvance 0.4\nclick m_attackGaugeButton");
    }
    /// With the needle on the star.
    void ThrowAcornPerfectly() {
        TapOn(*CompActor::Enabled().front());
        Do("advance 1.5\nclick m_attackGaugeButton");
        StepUntil([] {
            const float way = ShownAt("needle")->Position().x - ShownAt("m_attackZone")->Position().x;
            return std::abs(way) < 20;
        });
        Tap("m_attackGaugeButton");
    }
    void ExpectPerfectAttack() {
        Do("expect ribbon/words.text = " + Text(StringId::Str_UI_AttackReward_Result_Attack_GreatSuccess));
    }
    void TapOn(const CompActor& dragon) {
        AwaitInput();  // a command that the battle waits for may be on its way
        const Vector2 place = PlaceOf(dragon);
        Do(fmt::format("tap {} {}", place.x, place.y + 30));
    }
};

TEST_F(JourneyModes, AnAcornHitsAnotherPlayersDragon) {
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    const BigInt gold = Gold();
    Do("advance 1.5");
    Picture("1_nest");
    Do("advance 4");
    Picture("2_choice");
    TapOn(*CompActor::Enabled().front());
    Do("advance 1.5");
    Picture("3_aim");
    Tap("m_attackGaugeButton");
    Do("advance 0.4");
    Picture("4_needle");
    Tap("m_attackGaugeButton");
    Do("advance 0.6");
    Picture("5_stopped");
    Do("wait acorn\nadvance 0.25");
    Picture("6_throw");
    Do("advance 0.25\nexpect no acorn");  // it has landed
    StepUntil([&] { return Gold() > gold; });
    Do("advance 0.5");
    Picture("7_hit");
    Do("advance 0.8");
    Picture("8_result");
    Do("wait m_rewardBtn\nadvance 0.6");
    Picture("9_reward");
    Tap("m_rewardBtn");
    AwaitReturn();
}

TEST_F(JourneyModes, WhoHasSleptInAFightPlaysOnAndIsGreetedWithTheNextLogin) {
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    Do("background 14400\nadvance 5.5");
    ThrowAcorn();
    Do("wait m_rewardBtn\nadvance 0.6\nclick m_rewardBtn");
    AwaitReturn();
    AwaitLink();
    Do("advance 2\nbackground 100\nadvance 2");
    EXPECT_TRUE(IsIn(ModeId::Campaign)) << "he was not away for long this time";

    Do("background 180\nwait scene JGameStarter");
    PassTitle();
    const std::string away = Text(StringId::Str_Popup_OfflineReward_OfflineTime, 4, 0, 0);
    Do("load GameMain\nwait getRewardButton\nadvance 1\nexpect offlineGapTimeText.text ~ " +
       away.substr(0, away.rfind(" 0")));  // and a second or none
    Picture("night");
}

TEST_F(JourneyModes, ABossIsHeardWhereverHeComesAndTheGreatOnesSayWhatTheyDo) {
    const std::string roar = Tables().Get<SubTable_Sound>().Get_Item(SoundId::boss_appear)->FullFileName();
    const auto isHeard = [&] {
        return std::ranges::any_of(
            JAudio::Instance()->Object().GetComponentsInChildren<SoundSource>(),
            [&](const Ref<SoundSource>& source) { return source->IsPlaying() && source->clip.Name() == roar; });
    };
    for (const auto& [mode, world] : {std::pair(ModeId::DailyBoss, WorldId::DailyBoss_Neutral),
                                      {ModeId::DealBoss, WorldId::DealBoss},
                                      {ModeId::ClanBoss, WorldId::ClanBoss}}) {
        CompGameMain::Instance()->Change_Mode(mode, {.woridId = world});
        StepUntil([&] { return IsIn(mode) && isHeard(); });
        Do(mode == ModeId::DailyBoss ? "advance 3" : "wait messageText");
    }
}

TEST_F(JourneyModes, ADeviceThatUnfoldsLeavesTheDragonsInTheirNest) {
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    const auto places = [] {
        std::vector<Vector3> all;
        for (const CompActor* dragon : CompActor::Enabled()) all.push_back(dragon->Object().Position());
        return all;
    };
    const std::vector<Vector3> before = places();
    Draw::Open(1280, 960);
    Do("advance 0.2");
    EXPECT_EQ(places(), before);
}

TEST_F(JourneyModes, ANewStartOutOfAnAttackLeavesNothingOverTheTitle) {
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    JKernel::Instance()->ResetAll();
    Do("wait scene EmptyScene\nadvance 0.5");
    EXPECT_THAT(ObjectTree::Top().GetComponentsInChildren<CompGUIHUD>(Search::AlsoInactive), testing::IsEmpty());
}

TEST_F(JourneyModes, WhoChoosesBeforeAllLabelsAreThereThrowsAtOnce) {
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    const auto labels = [] { return ObjectTree::Top().GetComponentsInChildren<CompInGameGUIDragonDetail>().size(); };
    StepUntil([&] { return labels() > 0; });
    TapOn(*CompActor::Enabled().front());
    Do("wait m_attackGaugeButton\nadvance 1");
    EXPECT_EQ(labels(), 0u);
}

TEST_F(JourneyModes, AGoldDragonSleepsOnItsBoxes) {
    GoThroughPortal(kRaidPortal, ModeId::Raid);
    const BigInt gold = Gold();
    Do("advance 1");
    Picture("raid_1_portal");
    Do("advance 1.5");
    Picture("raid_2_keeper");
    Do("wait m_totalAssetValue\nadvance 0.4");
    Picture("raid_3_hoard");
    Do("wait m_arrowTran\nadvance 0.3");
    Picture("raid_4_arrow");
    Order("next boxes 3");
    Tap("m_hitButton");
    StepUntil([&] { return Gold() > gold; });
    Do("wait damageText\nadvance 0.1");
    Picture("raid_5_blow");
    Do("advance 0.3");
    Picture("raid_6_coins");
    while (!IsShown("m_lastRewardTran")) {
        Do("advance 0.3");
        if (IsShown("m_arrowTran")) Tap("m_hitButton");
    }
    Do("advance 1.2");
    Picture("raid_7_relic");
    Do("wait m_rewardBtn\nadvance 0.6");
    Picture("raid_8_reward");
    Tap("m_rewardBtn");
    AwaitReturn();
}

TEST_F(JourneyModes, AnEggLiesUnderTheLastBox) {
    GoThroughPortal(kRaidPortal, ModeId::Raid);
    const size_t eggs = Kept().eggs.size();
    Order("next boxes 4");
    while (!IsShown("m_lastRewardTran")) {
        Do("advance 0.3");
        if (IsShown("m_arrowTran")) Tap("m_hitButton");
    }
    Do("advance 1.2");
    Picture("raid_11_egg");
    Do("wait m_rewardBtn\nadvance 0.6");
    Picture("raid_12_egg_reward");
    EXPECT_EQ(Kept().eggs.size(), eggs + 1);
}

TEST_F(JourneyModes, AGoldDragonWithoutARelicWakesAndThrowsHimOut) {
    GoThroughPortal(kRaidPortal, ModeId::Raid);
    Order("next boxes 0");
    for (int32_t box = 0; box < 4; ++box) {
        Do("wait m_arrowTran\nadvance 0.1");
        Tap("m_hitButton");
        Do("advance 0.3");
    }
    Do("advance 3.4");
    Picture("raid_9_bomb");
    Do("wait m_rewardBtn\nadvance 0.6\nexpect m_attackResult.text = X1");
    Picture("raid_10_no_relic");
    Tap("m_rewardBtn");
    AwaitReturn();
}

TEST_F(JourneyModes, TakesRevengeOnAPlayerWhoHearsOfIt) {
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    Do("advance 4\nclick m_TargetChangeButton\nadvance 0.6\nback\nadvance 0.3");
    EXPECT_FALSE(IsShown("item_revenge[0]"));
    Do("click m_TargetChangeButton\nadvance 0.6");
    Picture("revenge_1_list");
    Tap("item_revenge[0]/m_Button");
    StepUntil([] { return !IsIn(ModeId::Attack); });
    StepUntil([] { return IsIn(ModeId::Attack); });
    Do("advance 4");
    Picture("revenge_2_nest");
    server->GetRealm().Change(neighbour, [](Account& account) {
        account.Give({account.Tables().Get_AssetSubTableItem(AssetId::Asset_Shield)->itemId, 1});
    });
    ThrowAcornPerfectly();
    Do("wait m_InfomationText.text = " +
       Text(StringId::Str_UI_BattleControllerAttackAll_Use_Shield, server->GetRealm().Find(neighbour)->profile.nick));
    Picture("revenge_3_shield");
    Do("wait m_rewardBtn\nadvance 0.6");
    ExpectPerfectAttack();
    Do("click m_rewardBtn");
    AwaitReturn();
    const Account victim = *server->GetRealm().Find(neighbour);
    ASSERT_FALSE(victim.plunderLogs.empty());
    EXPECT_EQ(victim.plunderLogs.back().attackerUid, Kept().user.uid);
    EXPECT_TRUE(Kept().plunderLogs.front().revenged);
}

TEST_F(JourneyModes, ARefusedVisitLeadsBackAndKeepsThePortal) {
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    Order("refuse game/attackUser Fail");
    Do("advance 4");
    ThrowAcorn();
    AwaitReturn();
    Do("advance 1");
    Tap("slotMachineButton");  // the portal is still there, so this is no other spin
    StepUntil([] { return IsIn(ModeId::Attack); });
    Do("advance 4");
    ThrowAcorn();
    Do("wait m_rewardBtn\nadvance 0.6\nclick m_rewardBtn");
    AwaitReturn();

    GoThroughPortal(kRaidPortal, ModeId::Raid);
    ChangePlayerData().Get<SubPlayerData_RaidInfo>().SetLastWorld(WorldId::AncientRuin_Fire);
    Order("refuse game/raidResult Fail");
    Do("wait m_arrowTran\nadvance 0.2\nclick m_hitButton");
    StepUntil([] { return IsIn(ModeId::AncientRuin); });
    EXPECT_EQ(Battle().worldId, WorldId::AncientRuin_Fire);
}
TEST_F(JourneyModes, LooksUpAFriendToVisit) {
    const std::vector<FriendInfo> asking = Ask<PacketEnum::FrendInfo>()->acceptFriendList;
    for (const FriendInfo& one : asking) Ask<PacketEnum::Accept>({.targetUid = one.uid});
    ChangePlayerData().Get<SubPlayerData_GameInfo>().Apply_FriendList({});  // as after a login
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    Do("advance 4\nclick m_TargetChangeButton\nadvance 0.6\nclick tab[1]\nwait item_friend[0]\nadvance 0.3");
    Picture("revenge_4_friends");
    Do("click m_InputField\ntext " + asking.at(1).nickName + "\nadvance 0.3");
    Do("expect no item_friend[0]");
    Tap("item_friend[1]/m_Button");
    StepUntil([] { return !IsIn(ModeId::Attack); });
    StepUntil([] { return IsIn(ModeId::Attack); });
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_AttackInfo>().Get()->userBasic->uid, asking[1].uid);
}

/// The giant: its ranking, the fight, and what that has brought.
TEST_F(JourneyModes, TheGiantIsKnockedDownForAPlaceInTheRanking) {
    VisitGiant();
    Picture("giant_1_window");
    Do("click rankRewardButton\nadvance 0.4");
    Picture("giant_2_prizes");
    Do("click rankRewardPanel/closeBtn\nclick rankRewardButton\nadvance 0.3\nback\nadvance 0.3");
    Do("expect notTheBest");
    FillTeam();
    Do("expect no notTheBest");
    const BigInt tickets = Kept().Count(AssetId::Asset_DealBossTicket);
    Do("click gameBeginButton\nwait buttonComfirm\nadvance 0.6");
    Tap("scrollPoolingSimple/itemPrototype[0]");
    Do("expect scrollPoolingSimple/itemPrototype[0]/selectMark");
    Tap("deckItemList[0]");
    Do("expect no scrollPoolingSimple/itemPrototype[0]/selectMark");
    Do("click buttonAutoSetting\nadvance 0.3\nclick buttonComfirm");
    StepUntil([] { return IsShown("roundInfoGo"); });
    EXPECT_FALSE(Battle().IsPlaying()) << "it is told while the field appears";
    Do("advance 0.4");
    Picture("giant_3_round");
    StepUntil([] { return IsIn(ModeId::DealBoss); });
    StepUntil([] { return Battle().isBossSpawn; });
    Do("expect bossLv.text = LV.1\nadvance 6");
    Picture("giant_4_fight");
    const BigInt score = Battle().As<CompBattleController_DealBoss>()->CurrentScore();
    EXPECT_GT(score, 0);
    Do("expect score.text = " + Format("{0:n0}", {score}));
    Battle().stageElapsedTime = Battle().stageTimeLimit;
    Do("wait goOn\nadvance 1.5");
    EXPECT_EQ(Kept().Count(AssetId::Asset_DealBossTicket), tickets - 1);
    Picture("giant_5_result");
    Do("click goOn\nadvance 2\nclick onComfirm");
    StepUntil([] { return IsIn(ModeId::Campaign); });
    Do("wait gameBeginButton");
    AwaitLink();
    Do("advance 2");
    Picture("giant_6_rank");
    Do("click rankRewardButton\nadvance 0.4");
    Picture("giant_7_own_prize");
    Do("expect rankRewardPopup/elementGroup/template[5].picture = ui/card_on\nback\nadvance 0.3");
    Do("click sweep\nadvance 0.6");
    Tap("plusButton");
    Picture("giant_8_sweep");
    TapAndWait("okButton", 0.6);
    EXPECT_EQ(Kept().Count(AssetId::Asset_DealBossTicket), tickets - 3);
    Picture("giant_9_swept");
    Do("back\nadvance 0.6\nexpect effectAreaTransform/feather\nadvance 1.5\nexpect no effectAreaTransform/feather");
    Tap("money/compGUIHUDItemList[1]/addButton");  // and the week turns while he is in the shop
    Do("advance 1");
    Order("advance 604800");
    Ask<PacketEnum::AttendanceInfo>();
    Do("advance 8");
    AwaitLink();
    Do("back\nadvance 2");
    AwaitLink();
    Picture("giant_10_last_weeks_prize");
    Tap("popRankRewardReceive/receiveButton");
}

TEST_F(JourneyModes, ARefusedGiantLeadsBackToItsWindow) {
    VisitGiant();
    FillTeam();
    const BigInt tickets = Kept().Count(AssetId::Asset_DealBossTicket);
    Do("click gameBeginButton\nwait buttonComfirm\nadvance 0.6\nclick buttonAutoSetting\nadvance 0.3");
    Order("refuse game/beginStage Fail");
    TapAndWait("buttonComfirm", 3);
    EXPECT_TRUE(IsIn(ModeId::Campaign));
    EXPECT_EQ(Kept().Count(AssetId::Asset_DealBossTicket), tickets);

    Tap("buttonComfirm");
    StepUntil([] { return IsIn(ModeId::DealBoss); });
    Order("refuse game/finishStage Fail");
    Battle().stageElapsedTime = Battle().stageTimeLimit;
    StepUntil([] { return IsIn(ModeId::Campaign); });
    Do("wait gameBeginButton");
    EXPECT_EQ(Kept().Count(AssetId::Asset_DealBossTicket), tickets);
}

TEST_F(JourneyModes, WithASkilledClanBothPlayByThemselves) {
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        constexpr int64_t kClan = 2;
        MoveToClan(account, kClan);
        Clan& clan = ChangeClan(*account.realm, kClan);
        clan.info.leaderUid = account.user.uid;
        clan.skills = clan.researched = {0, 10, 10};
    });
    Ask<PacketEnum::ClanGetSkillInfo>({.id = Kept().profile.clanId});
    UserSettings::useAttackAutoMode.SetValue(true);
    UserSettings::useRaidAutoMode.SetValue(true);
    GoThroughPortal(kAttackPortal, ModeId::Attack);
    Do("advance 3");
    Picture("auto_1_attack");
    Do("wait m_rewardBtn");
    ExpectPerfectAttack();
    AwaitReturn();
    GoThroughPortal(kRaidPortal, ModeId::Raid);
    Do("wait m_rewardBtn");
    AwaitReturn();
}

TEST_F(JourneyModes, TheGiantsTicketsAreSoldWhereTheyAreCounted) {
    server->GetRealm().ChangeAll([](Account& account) { EXPECT_TRUE(account.Pay(AssetId::Asset_DealBossTicket, 3)); });
    LogInAgain();
    VisitGiant();
    const Vector2 counter = Screen::Size() - Vector2{490, 27};
    const std::string open = fmt::format("tap {} {}\nwait maxButton\nadvance 0.8", counter.x, counter.y);
    Do(open + "\nback\nexpect no maxButton\nexpect gameBeginButton\nadvance 1");
    Do(open);
    Tap("maxButton");
    Do("advance 1");
    Picture("giant_7_tickets");
    TapAndWait("buy");
    EXPECT_EQ(Kept().Count(AssetId::Asset_DealBossTicket), 3);
}

TEST_F(JourneyModes, ComeAndGoAndLeaveNothingBehind) {
    ChangePlayerData().Get<SubPlayerData_AttackInfo>().Apply(*JourneyModes::Ask<PacketEnum::FindAttackTarget>(), "",
                                                             false);
    ChangePlayerData().Get<SubPlayerData_RaidInfo>().Apply(*JourneyModes::Ask<PacketEnum::FindRaidTarget>(), "", false);
    const auto goRound = [&](int32_t rounds) {
        for (int32_t round = 0; round < rounds; ++round) {
            for (const ModeId mode : {ModeId::DealBoss, ModeId::Campaign, ModeId::Attack, ModeId::Raid}) {
                CompGameMain::Instance()->Change_Mode(mode, {.woridId = std::string(NameOf(mode))});
                StepUntil([=] { return IsIn(mode); });
            }
        }
    };
    // Each of these is kept once it has been drawn.
    for (int32_t i = 0; i < 5; ++i) JResources::Instance()->LoadOBJ(fmt::format("Formation7_{}_Prefab", i));
    goRound(3);
    const size_t objects = CountObjects().first;
    const auto bytes = double(HeapBytes());
    goRound(kRounds);
    // By chance a pool still grows now and then. A scene that stayed would be hundreds.
    EXPECT_LT(CountObjects().first, objects + 100);
    EXPECT_LT((double(HeapBytes()) - bytes) / (4 * kRounds), 10'000) << "bytes for each change";
}

}  // namespace
