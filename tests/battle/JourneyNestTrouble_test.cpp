#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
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

}  // namespace
