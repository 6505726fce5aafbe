#include "client/data/player/account/SubPlayerData_GameInfo.h"

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "tests/Game.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

int64_t Unix(std::string_view utc) { return Utc(utc).UnixMilliseconds(); }

SubPlayerData_GameInfo& Reaches(const TestPlayer& player, GameInfo progress) {
    auto& info = player.Get<SubPlayerData_GameInfo>();
    info.Apply_UserInfo({.gameInfo = std::move(progress)});
    return info;
}

auto HasId(std::string id) { return testing::Field(&PlunderLog::id, id); }

}  // namespace

TEST(SubPlayerData_GameInfo, PaysTheIdleRewardOfTheRealCampaignUpToItsLimit) {
    const TestPlayer player(kRealTables);
    const double rate = player->table->Get<SubTable_StageTable>().Get_Stage("Campaign", 40)->goldPerSec;
    const int32_t mostMinutes = player->table->Get_ConfigInt(ConfigId::OfflineRewardTimeLimit);
    ASSERT_GT(rate, 0);
    auto& info =
        Reaches(player, {.stageRewardTime = Unix("2025-01-15 12:00:00"), .clearStagesInfo = {{"Campaign", 40}}});
    const auto goldPaidAt = [&](std::string_view utc) {
        const auto& assets = player.Get<SubPlayerData_Asset>();
        const int64_t before = assets.GetAssetValue("Asset_Gold");
        ServerTime(utc);
        info.UpdateStageReward();
        return assets.GetAssetValue("Asset_Gold") - before;
    };

    EXPECT_EQ(goldPaidAt("2025-01-15 12:01:40"), int64_t(100 * rate));
    EXPECT_EQ(goldPaidAt("2025-01-15 12:01:40"), 0);
    EXPECT_EQ(goldPaidAt("2025-01-20 00:00:00"), int64_t(60 * mostMinutes * rate));
    EXPECT_EQ(goldPaidAt("2025-01-19 00:00:00"), 0);
}

TEST(SubPlayerData_GameInfo, OpenRuinsEarnShardsWithWaterAndTreeCrossed) {
    const TestPlayer player({{"GameConfig", Tsv("Id Type Value; OfflineRewardTimeLimit int 720")},
                             {"StageTable", Tsv("Id GoldPerSec; 100000 65536.125; 300002 2; 310000 3; 320001 4.55")}});
    GameInfo progress{.clearStagesInfo = {{"AncientRuin_Fire", 2}, {"AncientRuin_Tree", 1}}};
    const DateTime later = DateTime::kUnixEpoch.AddSeconds(10);
    EXPECT_THAT(Reaches(player, progress).GetRewardValue(later), ElementsAre(Pair("Asset_Gold", 655'361)));

    progress.openContents = {"AncientDungeon"};
    const auto& info = Reaches(player, progress);
    EXPECT_THAT(
        info.GetRewardValue(later),
        ElementsAre(Pair("Asset_Gold", 655'361), Pair("Asset_RuneShard_Neutral", 0), Pair("Asset_RuneShard_Fire", 20),
                    Pair("Asset_RuneShard_Water", 45), Pair("Asset_RuneShard_Tree", 30)));
    EXPECT_EQ(info.GetGPS(), 65536.12f);
    EXPECT_NEAR(info.GetMaxRewardValue(), 2'831'160'600, 256);
    EXPECT_EQ(Reaches(player, {.clearStagesInfo = {{"Campaign", 1}}}).GetGPS(), 0);
}

TEST(SubPlayerData_GameInfo, AMasteryLevelReplacesTheBonusAndIsNewsUntilShown) {
    const TestPlayer player({{"DragonMastery", Tsv("Level StatType_1 StatValue_1 StatType_2 StatValue_2; "
                                                   "1 Damage 0.5 Defense 4; 2 Damage 0.75 Hp 0.25")}});
    auto& info = Reaches(player, {.dragonMasteryLevel = 1});
    EXPECT_FALSE(info.IsChangeDragonMateryLevel());
    EXPECT_EQ(info.TotalStat(), (Stat{.Attack = 0.5, .Defense = 4}));

    Reaches(player, {.dragonMasteryLevel = 2});
    EXPECT_EQ(info.TotalStat(), (Stat{.Attack = 0.75, .MaxHp = 0.25}));
    Reaches(player, {.dragonMasteryLevel = 2, .dragonMasteryPoint = 30});
    EXPECT_TRUE(info.IsChangeDragonMateryLevel());
    EXPECT_EQ(info.BeforeDragonMasteryLevel(), 1);
    info.RefreshDaraonMasteryInfo();
    EXPECT_FALSE(info.IsChangeDragonMateryLevel());

    EXPECT_EQ(Reaches(player, {.dragonMasteryLevel = 3}).TotalStat(), Stat::Zero);
}

TEST(SubPlayerData_GameInfo, FindsItsPlaceOnTheRealRoads) {
    const TestPlayer player(kRealTables);
    EXPECT_FALSE(player.Get<SubPlayerData_GameInfo>().IsOpenContent("Mail"));

    const auto& info = Reaches(player, {.starRoadPoint = 2, .ancientRuinPoint = 9, .openContents = {"Mail"}});
    EXPECT_TRUE(info.IsOpenContent("Mail"));
    EXPECT_FALSE(info.IsOpenContent("Shop"));
    EXPECT_EQ(info.GetOpenEnablePoint("AutoMerge"), 3);
    EXPECT_EQ(info.GetOpenEnablePoint("Shop"), 0) << "no step of the road opens it";
    EXPECT_EQ(info.GetOpenEnablePoint("NoSuchContent"), 0);
    EXPECT_EQ(info.GetNextStarRoadRewardId(0), 2);
    EXPECT_EQ(info.GetNextStarRoadRewardId(1), 3);
    EXPECT_EQ(Reaches(player, {.starRoadPoint = 1'000'000}).GetNextStarRoadRewardId(0), -1);
}

TEST(SubPlayerData_GameInfo, ChoosesOnlyAmongTheDecksOfKnownModes) {
    const TestPlayer player;
    auto& info = Reaches(player, {.modeDeckInfo = {{"Campaign", 0}}});
    for (const auto& [chosen, read] : {std::pair{1, 1}, {-1, 0}, {99, 0}}) {
        info.SetTeamPresetID("Campaign", chosen);
        EXPECT_EQ(info.GetTeamPresetID("Campaign"), read) << chosen;
    }
    info.SetTeamPresetID("DealBoss", 1);
    EXPECT_FALSE(info.UserInfo()->gameInfo.modeDeckInfo.Contains("DealBoss"));
}

TEST(SubPlayerData_GameInfo, TheDaysOfAReturningPlayerTurnAtEight) {
    const TestPlayer player;
    auto& info = player.Get<SubPlayerData_GameInfo>();
    const int64_t start = Unix("2025-01-15 07:30:00"), end = Unix("2025-01-22 07:30:00");
    info.Apply_UserType("RETURN", start, end);
    EXPECT_EQ(info.UserType(), UserType::Return);
    for (const auto& [now, day] :
         {std::pair{"2025-01-10 00:00:00", 1}, {"2025-01-16 07:59:59", 2}, {"2025-01-16 08:00:00", 3}}) {
        ServerTime(now);
        EXPECT_EQ(info.GetUserTypeCurrentDay(), day) << now;
    }

    info.Apply_UserType("new", end, start);
    EXPECT_EQ(info.GetUserTypeCurrentDay(), 0);
    info.Apply_UserType("veteran", start, end);
    EXPECT_EQ(info.UserType(), UserType::Normal);
    EXPECT_EQ(info.UserTypeEndDate(), 0);
    EXPECT_EQ(info.GetUserTypeCurrentDay(), 0);
}

TEST(SubPlayerData_GameInfo, KeepsWhatTheLoginLeftUntilItIsShown) {
    const TestPlayer player;
    auto& info = player.Get<SubPlayerData_GameInfo>();
    info.Apply_OfflineReward(90, {{10000, 5}});
    EXPECT_THAT(info.UpdateOfflineRewards(), ElementsAre(ItemInfo{10000, 5}));
    EXPECT_FALSE(info.HasOffLineReward());
    EXPECT_EQ(info.GetLastLoginGapTime(), TimeSpan(0, 1, 30));

    info.SetRunSlotInfo(SlotResult{.tableId = 7, .usingCount = 8, .slot = {1, 1, 2}});
    EXPECT_EQ(info.GetRunSlotInfo()->GetSlotResultCnt(1), 2);
    EXPECT_EQ(UserSettings::GetUsingTicketCount(), 8);
}

TEST(SubPlayerData_GameInfo, PlunderLogsStandNewestFirstAndNameStolenEggsUntilOneIsOpened) {
    const TestPlayer player;
    auto& info = player.Get<SubPlayerData_GameInfo>();
    const Heard news(player.Get<SubPlayerData_DragonEgg>().OnDragonEggChanged);
    player.Receives<PacketEnum::PlunderList>(R"({"logList":[{"id":"old"}]})");
    player.Receives<PacketEnum::PlunderInfo>(R"({"plunderLogs":[]})");
    player.Receives<PacketEnum::PlunderInfo>(R"({"plunderLogs":[
        {"id":"a","reasonDetail":"{\"stolenEgg\":{\"count\":1}}"}, {"id":"b","reasonDetail":"{\"stolenGold\":5}"}]})");
    EXPECT_THAT(info.PlunderLogList(), ElementsAre(HasId("b"), HasId("a"), HasId("old")));
    EXPECT_EQ(news.times, 2);

    info.Update_PlanderInfoRevenge("a");
    EXPECT_TRUE(info.PlunderLogList()[1].revenged);

    player.Receives<PacketEnum::DragonEggOpen>("{}");
    EXPECT_THAT(info.GetPlunderEggData(), ElementsAre(HasId("a")));
    player.Receives<PacketEnum::DragonEggOpen>("{}", {.fakeEgg = true});
    EXPECT_TRUE(info.GetPlunderEggData().empty());
}
