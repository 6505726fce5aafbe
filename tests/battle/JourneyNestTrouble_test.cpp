#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/battle/merge/CompBattleDragonCombine.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "tests/Journey.h"

namespace {

/// Spins and merges of a player whose server or phone lets him down.
class JourneyNestTrouble : public Journey {
protected:
    JourneyNestTrouble() : Journey("nest") {}

    static bool IsSpinning() {
        return CompBattleController_Main::Instance()->GetComponent<CompBattleEggSpawn>()->IsRunningSlot();
    }
    void ExpectWhatTheServerKeeps() {
        const PlayerData& player = MyPlayerData();
        const Account account = Kept();
        for (const char* id : {AssetId::Asset_SlotTicket, AssetId::Asset_Gem})
            EXPECT_EQ(player.Get<SubPlayerData_Asset>().GetAssetValue(id), account.Count(id).ToInt64()) << id;
        const auto& dragons = player.Get<SubPlayerData_Character>();
        int32_t mine = 0,
                kept = 0;  // merges reach the server with the next request, and two make one of the next grade
        for (int32_t grade = 0; grade < 10; ++grade) {
            const std::string line = fmt::format("common_{:02}", grade);
            if (const auto* own = dragons.Get_DataEvolutionSet(line)) mine += own->count << grade;
            if (const auto* its = account.dragons.Find(line)) kept += its->count << grade;
        }
        EXPECT_EQ(mine, kept);
        EXPECT_GT(kept, 0);
        for (const auto& [line, its] : account.dragons) {
            if (its.evolution > 0) EXPECT_EQ(dragons.Get_DataEvolutionSet(line)->count, its.count) << line;
        }
    }

    // Two of the last grade become a great dragon, which only the server can make.

    static constexpr char kLastGrade[] = "common_09";
    void OwnDragonsOfTheLastGrade(int32_t count) {
        server->GetRealm().ChangeAll([count](Account& account) {
            account.dragons[kLastGrade] = {.evoSetId = kLastGrade, .count = count};
            account.user.gameInfo.reviewCount = 100;
        });
    }
    int32_t Left() const { return Kept().dragons[kLastGrade].count; }
    void MergeTwo() {
        std::vector<const CompActor*> pair;
        for (const CompActor* actor : CompActor::Enabled()) {
            if (actor->GetPartyMember()->EvoSetId() == kLastGrade && actor->IsAlive()) pair.push_back(actor);
        }
        DragOnto(*pair.at(0), *pair.at(1));
    }
    /// The player closes whatever he is told.
    void AwaitRest() {
        StepUntil([] {
            JPop::Instance()->ClosePopupAll();
            return !CompBattleDragonCombine::IsCombining() && !JGameServer::Instance()->IsWait() &&
                   !CompBattleController_Main::Instance()->HoldChangeStage();
        });
    }
};

TEST_F(JourneyNestTrouble, ASpinEndsWhateverTheServerDoes) {
    EnterBattle();
    for (const char* trouble : {"drop game/runSlot", "cut game/runSlot", "garble game/runSlot 2", "repeat game/runSlot",
                                "delay game/runSlot 4", "refuse game/runSlot Fail"}) {
        SCOPED_TRACE(trouble);
        Order(std::string(trouble) + "\nnext slot 10002");
        Tap("slotMachineButton");
        ASSERT_TRUE(IsSpinning());
        StepUntil([] { return !IsSpinning(); });
        EXPECT_FALSE(CompBattleController_Main::Instance()->HoldChangeStage());
        ExpectWhatTheServerKeeps();
    }
}

TEST_F(JourneyNestTrouble, ASpinOfADeadPhoneIsPaidOnceAndKeepsItsPrize) {
    ColdStart();
    for (const double seconds : {0.05, 0.6, 2.}) {
        SCOPED_TRACE(seconds);
        AwaitStage();
        const int64_t tickets = Kept().Count(AssetId::Asset_SlotTicket).ToInt64();
        Order("next slot 10002");
        Tap("slotMachineButton");
        StepUntil([&] { return Kept().Count(AssetId::Asset_SlotTicket).ToInt64() == tickets - 1; });
        Do(fmt::format("advance {}", seconds));
        KillAndRelaunch();
        PressStart();
        AwaitMainScene();
        AwaitStage();
        EXPECT_FALSE(IsSpinning());
        ExpectWhatTheServerKeeps();
    }
}

TEST_F(JourneyNestTrouble, AThrowOfADeadPhoneIsMade) {
    const auto comeToNest = [this] {
        Tap("slotMachineButton");
        StepUntil([] {
            return CompGameMain::Instance()->modeId == ModeId::Attack && CompBattleController::IsStagePlaying();
        });
        Do("advance 5");
        const Vector2 dragon = PlaceOf(*CompActor::Enabled().front());
        Do(fmt::format("tap {} {}\nadvance 1.5", dragon.x, dragon.y + 30));
    };
    ColdStart();
    AwaitStage();
    Order("next slot 10030");
    comeToNest();
    Do("click m_attackGaugeButton\nadvance 0.05\nclick m_attackGaugeButton\nadvance 0.1");
    KillAndRelaunch();
    PressStart();
    AwaitMainScene();
    AwaitStage();
    comeToNest();
    EXPECT_FALSE(IsShown("m_attackGaugeButton"));
    Picture("thrown_before");
    Do("wait m_rewardBtn\nexpect ribbon/words.text = " + Text(StringId::Str_UI_AttackReward_Result_Attack_Success));
    EXPECT_EQ(UserSettings::acornThrow.Value(), AcornThrow::None);
}

TEST_F(JourneyNestTrouble, AMergeEndsWhateverTheServerDoes) {
    OwnDragonsOfTheLastGrade(14);
    EnterBattle();
    Do("advance 1.5");
    for (const auto& [trouble, used] : {std::pair{"drop dragon/dragonMerge", 2},
                                        {"cut dragon/dragonMerge", 2},
                                        {"repeat dragon/dragonMerge", 2},
                                        {"delay dragon/dragonMerge 4", 2},
                                        {"refuse dragon/dragonMerge Fail", 0}}) {
        SCOPED_TRACE(trouble);
        const int32_t before = Left();
        Order(trouble);
        MergeTwo();
        AwaitRest();
        EXPECT_EQ(Left(), before - used);
        ExpectWhatTheServerKeeps();
    }
}

TEST_F(JourneyNestTrouble, AMergeOfADeadPhoneHappensOnce) {
    OwnDragonsOfTheLastGrade(8);
    ColdStart();
    for (const double seconds : {0.05, 1., 3.}) {
        SCOPED_TRACE(seconds);
        AwaitStage();
        Do("advance 1.5");
        const int32_t before = Left();
        MergeTwo();
        StepUntil([&] { return Left() == before - 2; });
        Do(fmt::format("advance {}", seconds));
        KillAndRelaunch();
        PressStart();
        AwaitMainScene();
        AwaitStage();
        EXPECT_EQ(Left(), before - 2);
        ExpectWhatTheServerKeeps();
    }
}

TEST_F(JourneyNestTrouble, ASpinGoesOnBelowAWindowAndAfterAPause) {
    EnterBattle();
    for (const char* disturbance : {"click money/compGUIHUDItemList[1]/addButton\nwait tapGroup\nadvance 3\nwait no "
                                    "blockUI\nback\nwait no tapGroup",
                                    "background 100"}) {
        SCOPED_TRACE(disturbance);
        Order("next slot 10002");
        Tap("slotMachineButton");
        Do("advance 0.3");
        Do(disturbance);
        StepUntil([] { return !IsSpinning(); });
        StepUntil([] { return CompBattleController::IsStagePlaying(); });
        EXPECT_FALSE(CompBattleController_Main::Instance()->HoldChangeStage());
        ExpectWhatTheServerKeeps();
    }
}

TEST_F(JourneyNestTrouble, WithoutALineTheBattleStandsStillAlsoAfterAPause) {
    EnterBattle();
    Order("drop any 100");
    Tap("slotMachineButton");
    StepUntil([] { return JGameServer::Instance()->StandsStill(); });
    EXPECT_EQ(Time::Speed(), 0);
    Do("background 5\nadvance 0.5");
    EXPECT_EQ(Time::Speed(), 0) << "what he wins behind that window is lost";
    JKernel::Instance()->ResetAll();
    Reset();
}

TEST_F(JourneyNestTrouble, HasteThatTheServerRefusesCostsNothing) {
    Order("give 10010 2");
    EnterBattle();
    const float speed = Time::Speed();
    Order("refuse game/useTimeScaleTicket Fail");
    Tap("speedBtn");
    Do("advance 0.5");
    Tap("btnAccept");
    StepUntil([] { return !IsShown("btnAccept") && !JGameServer::Instance()->IsWait(); });
    EXPECT_EQ(Time::Speed(), speed);
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_TimeAccelTicket), 2);
    EXPECT_EQ(Kept().Count(AssetId::Asset_TimeAccelTicket).ToInt64(), 2);
}

TEST_F(JourneyNestTrouble, WhoIsOutOfSpinsFindsTheShopWhenThereIsNoOffer) {
    EnterBattle();
    server->GetRealm().Change(MyPlayerData().uid, [](Account& account) {
        EXPECT_TRUE(account.Pay(AssetId::Asset_SlotTicket, account.Count(AssetId::Asset_SlotTicket)));
    });
    LogInAgain();
    AwaitStage();
    Order("refuse shop/can_buy_limit_time_package Fail");
    TapAndWait("slotMachineButton", 0.5);
    Picture("no-spins");
    EXPECT_FALSE(IsSpinning());
    Tap("confirmButton");
    Do("wait tapGroup");
}

}  // namespace
