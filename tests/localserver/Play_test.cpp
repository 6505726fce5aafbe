// A player's way through the stages, with his dragons and decks.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "localserver/dragons/Stats.h"
#include "localserver/realm/Calendar.h"
#include "tests/OnlineTest.h"

namespace {

using enum PacketEnum;
using testing::IsEmpty;
using testing::SizeIs;

const std::string kCampaign = WorldId::Campaign;

const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }

class PlayTest : public OnlineTest {
protected:
    PlayTest() { QuickStart(); }

    void Changes(const std::function<void(Account&)>& work) { server->GetRealm().Change(MyPlayerData().uid, work); }
    eStatus Begin(int32_t stage, int32_t deck = 0, std::string world = kCampaign) {
        return Ask<BeginStage>({.mode = std::move(world), .index = stage, .deckIndex = deck})->GetResult();
    }
    /// As the main mode does, whose report holds more than the command's own record.
    auto Win(int32_t stage) { return Ask<FinishStage>({.mode = kCampaign, .index = stage, .success = true}); }
    int32_t Has(std::string_view dragon) const { return Kept().dragons.ValueOr(dragon).count; }
};

TEST_F(PlayTest, AWonStagePaysOnceAndLeadsToTheNext) {
    ASSERT_EQ(Begin(0, 1), eStatus::Success);
    EXPECT_EQ(Progress().GetTeamPresetID(kCampaign), 1);
    EXPECT_EQ(Win(0)->rewardAssets, (std::vector<ItemInfo>{{20000, 5}}));
    EXPECT_EQ(std::pair(Progress().GetMaxClearStage(kCampaign), Progress().StarRoadGauge()), std::pair(1, 1));
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), 55);

    EXPECT_EQ(Win(0)->GetResult(), eStatus::InvalidState);
    EXPECT_EQ(Begin(0), eStatus::NotMatchStageIdx);
    EXPECT_EQ(Begin(1, 9), eStatus::NotEnoughTeamPreset);
    EXPECT_EQ(Begin(0, 0, WorldId::AncientRuin_Fire), eStatus::NotOpen);
    EXPECT_EQ(Begin(1), eStatus::Success);
    RestartServer();
    LogInAgain();
    EXPECT_EQ(Win(1)->GetResult(), eStatus::Success);
    EXPECT_EQ(Progress().GetMaxClearStage(kCampaign), 2);
    EXPECT_EQ(Kept().Done(Deed::StageClear, PeriodOf(Every::Day, server->GetRealm().Now())), 2);
}

TEST_F(PlayTest, MergesOnTheFieldAreBookedAlsoWithARefusedCommand) {
    Order("give 39000 9");
    const auto merge = [this](std::vector<CombineInfo> merges) {
        ChangePlayerData().Get<SubPlayerData_Character>().ClientCombineList = std::move(merges);
        EXPECT_EQ(Ask<FinishStage>()->GetResult(), eStatus::InvalidState);
    };
    merge({{"common_00", 2}, {"common_01", 1}, {"common_00", 1, true}});
    EXPECT_EQ(std::tuple(Has("common_00"), Has("common_01"), Has("common_02")), std::tuple(3, 0, 2));
    merge({{"common_00", 5}, {"common_00", -3}, {"common_09", 1}, {"uncommon_000", 1}, {"nobody", 1}});
    EXPECT_EQ(std::tuple(Has("common_00"), Has("common_01")), std::tuple(1, 1));
}

TEST_F(PlayTest, HealingCostsWhatThePanelSays) {
    Changes([](Account& account) { account.dragons.At("uncommon_000").wasAttackCount = 2; });
    const auto heal = [this] { return Ask<DragonHeal>({.evoSetIds = {"uncommon_000"}}); };
    EXPECT_EQ(heal()->healedDragonList.value().at(0).wasAttackCount, 0);
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gold), 2000 - 1800);  // 180 seconds of 10
    Changes([](Account& account) { account.dragons.At("uncommon_000").wasAttackCount = 1; });
    EXPECT_EQ(heal()->GetResult(), eStatus::NotEnoughAsset);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").wasAttackCount, 1);
}

TEST_F(PlayTest, ADeckTakesOnlyDragonsThatCanFightInIt) {
    Order("give 30001 1");
    const auto save = [this](std::vector<std::string> team, int32_t index = 2) {
        DeckInfo deck{kCampaign, index, "Wall"};
        for (const std::string& id : team) deck.deckSetting->push_back({.id = id, .cx = 7});
        return Ask<SaveDeck>({.deckInfo = deck})->GetResult();
    };
    EXPECT_EQ(save({"uncommon_001", "uncommon_000"}), eStatus::Success);
    EXPECT_EQ(save({"uncommon_002"}), eStatus::InvalidDragon);
    EXPECT_EQ(save({"common_00"}), eStatus::InvalidDragon);
    EXPECT_EQ(save({"uncommon_001", "uncommon_001"}), eStatus::InvalidDragon);
    EXPECT_EQ(save(std::vector<std::string>(7, "uncommon_001")), eStatus::NotEnoughSlot);
    EXPECT_EQ(save({}, 99), eStatus::NotEnoughTeamPreset);
    EXPECT_TRUE(Ask<ChangeDeckName>({.worldId = kCampaign, .deckIdx = 2, .deckName = "Gate"}));

    LogInAgain();
    const auto deck = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(kCampaign, 2);
    EXPECT_EQ(deck->name, "Gate");
    EXPECT_EQ(deck->GetEvoSetIdList(), (std::vector<std::string>{"uncommon_001", "uncommon_000"}));
}

TEST_F(PlayTest, StatsOfHisOwnDragonsAreKept) {
    const std::vector<double> stats(Stat::kCount, 2.5);
    Ask<UpdateDragonStat>({.dragonStats = {{"uncommon_000", stats}, {"uncommon_001", stats}}});
    Ask<UpdateDragonStat>({.dragonStats = {{"uncommon_000", {1}}}});
    RestartServer();
    EXPECT_EQ(StatsOf(Kept()), (DragonStats{{"uncommon_000", stats}}));
}

TEST_F(PlayTest, NoRestartRollsAgainAndNoOtherSubjectShiftsTheLuck) {
    const auto roll = [this](std::string_view subject) {
        int32_t row = 0;
        Changes([&](Account& account) {
            const auto& rows = account.Tables().Get<SubTable_SlotMachineResult>();
            row = account.Dice(subject).Pick(rows, &SubTableItem_SlotMachineResult::rate).id;
        });
        return row;
    };
    const auto rollTen = [&](std::string_view noise) {
        std::vector<int32_t> rows;
        for (int turn = 0; turn < 10; ++turn) {
            if (turn == 5) RestartServer();
            if (!noise.empty()) roll(noise);
            rows.push_back(roll("slot"));
        }
        return rows;
    };
    Order("seed 7");
    const std::vector<int32_t> rows = rollTen("");
    Order("seed 7");
    EXPECT_EQ(rollTen("egg"), rows);
    Order("next slot 10004");
    EXPECT_EQ(roll("slot"), 10004);
}

TEST_F(PlayTest, AnOrderPutsHimAtAnyStageWithATeamForIt) {
    for (const int32_t stage : {1, 20, 240}) {
        Order("stage " + std::to_string(stage));
        LogInAgain();
        EXPECT_EQ(Progress().GetMaxClearStage(kCampaign), stage - 1);
        const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(kCampaign, 3);
        EXPECT_THAT(team->EvosetIdList(), SizeIs(stage == 1 ? 1 : 6));
        EXPECT_EQ(Begin(stage - 1), eStatus::Success);
        EXPECT_EQ(Progress().IsOpenContent("Rune"), stage == 240);
    }
}

}  // namespace
