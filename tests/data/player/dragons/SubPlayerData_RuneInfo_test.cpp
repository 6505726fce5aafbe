/*
 * Checks the player's runes: the stats they add up to, the merging of summoned and rewarded ones,
 * the mastery level with its announcements, the price of a summon and the wording of a bonus.
 * Slots give the equip stats, every owned rune gives its hold effect, and mastery comes on top.
 * Server answers and direct calls feed the same store, but they differ in whether a rise in
 * mastery is announced, kept pending or passed over, so the tests go through both.
 */
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"

#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RuneCommands.h"
#include "tests/Game.h"

using testing::ElementsAre;
using testing::FieldsAre;

namespace {

// A rune gives its start value plus the added value for each level above the first. The mastery
// rows are out of order on purpose: levels are counted by the points needed, so "top" with 90 is
// level 3. Length stands for no stat and a value of 0 gives nothing, and neither appears in the
// totals.
TextsLoader::Texts RuneTables() {
    return {{"Rune", Tsv("Id EquipStatType EquipStatStartValue EquipStatAddValue HoldEffectStatType "
                         "HoldEffectStatStartValue HoldEffectStatAddValue; "
                         "1 Hp 1 0.5 Damage 0.25 0.125; 2 Defense 8 0 Length 9 9; 3 Dodge 1 0 Damage 2 0")},
            {"RuneMastery", Tsv("Id NeedPoint StatType_1 StatValue_1 StatType_2 StatValue_2; "
                                "top 90 Hp 64 Hp 64; 2 50 Damage 32 Length 1; 1 10 Hp 16 Defense 0")}};
}

// Leaves the fourth field open, since only id, level and spare copies matter here.
auto Rune(int32_t id, int32_t level, int64_t spares) { return FieldsAre(id, level, spares, testing::_); }

}  // namespace

TEST(SubPlayerData_RuneInfo, SumsSlotsOwnedRunesAndMastery) {
    const TestPlayer player(RuneTables());
    const auto& runes = player.Get<SubPlayerData_RuneInfo>();
    // Rune 1 at level 3 gives Hp 1 + 2 * 0.5 = 2 from its slot and Damage 0.25 + 2 * 0.125 = 0.5
    // for being owned, to which rune 3 adds 2. The slot's own level of 99 is not used, and rune 77
    // is unknown. With 0 points the first mastery row already applies, which makes Hp 18 in total.
    player.Receives<PacketEnum::RuneDetailInfo>(R"({"masteryInfo":{"sumLv":0},
        "runeItemInfo":{"runeList":[{"id":1,"lv":3},{"id":2,"lv":1},{"id":3,"lv":0},{"id":77,"lv":5}]},
        "runeSlotInfo":{"slotList":[{"idx":0,"runeId":1,"runeLv":99},{"idx":1}]}})");
    EXPECT_THAT(runes.RuneStatTotals(), ElementsAre(FieldsAre(StatType::Damage, 2.5), FieldsAre(StatType::Hp, 2)));
    EXPECT_THAT(runes.RuneMasteryStatTotals(), ElementsAre(FieldsAre(StatType::Hp, 16)));
    EXPECT_EQ(runes.TotalStat(), (Stat{.Attack = 2.5, .MaxHp = 18}));

    // Only rune 1 is sent, and the others stay. At level 5 it gives Hp 3 and Damage 0.75, and the
    // slot shows its new count without being sent again.
    player.Receives<PacketEnum::RuneUpgrade>(R"({"runeItemInfo":{"runeList":[{"id":1,"lv":5,"count":2}]}})");
    EXPECT_EQ(runes.SlotList()[0].runeCount, 2);
    EXPECT_EQ(runes.TotalStat(), (Stat{.Attack = 2.75, .MaxHp = 19}));

    // Rune 1 leaves the slot and takes its Hp along, but its hold effect stays, because it is
    // still owned.
    player.Receives<PacketEnum::RuneEquip>(R"({"runeSlotInfo":{"slotList":[{"idx":0,"runeId":2}]}})");
    EXPECT_EQ(runes.TotalStat(), (Stat{.Attack = 2.75, .Defense = 8, .MaxHp = 16}));
}

TEST(SubPlayerData_RuneInfo, ARepeatedSummonAddsNothingEvenWithoutMastery) {
    const TestPlayer player(RuneTables());
    auto& runes = player.Get<SubPlayerData_RuneInfo>();
    runes.Apply_RuneStat({.runeSummonInfo = RuneSummonInfoDto{.summonCount = 10}});
    // The first answer raises the summon count from 10 to 14 and brings its runes. The second has
    // the same count, so its runes are not added again, while its free count is still taken. Three
    // copies of rune 2 make one rune and two spares, and rune 3 is listed despite its count of 0.
    for (const int freeCount : {2, 1}) {
        player.Receives<PacketEnum::RuneSummon>(R"({"summonInfo":{"summonCount":14,"freeCount":)" +
                                                std::to_string(freeCount) + R"(,"runeIdAndCountList":[
            {"id":1,"count":1}, {"id":2,"count":2}, {"id":3,"count":0}, {"id":2,"count":1}]}})");
        EXPECT_THAT(runes.RuneList(), ElementsAre(Rune(1, 1, 0), Rune(2, 1, 2), Rune(3, 1, 0)));
        EXPECT_EQ(runes.FreeCount(), freeCount);
    }

    // Rewards change the spares of known runes. Id 0 is dropped, and taking 9 from the 2 spares of
    // rune 2 stops at 0.
    runes.Apply_RuneRewardItems({{1, 1}, {0, 5}, {2, -9}});
    EXPECT_THAT(runes.RuneList(), ElementsAre(Rune(1, 1, 1), Rune(2, 1, 0), Rune(3, 1, 0)));

    player.Receives<PacketEnum::RuneMainInfo>(R"({"info":{"runeSlotInfo":{"slotList":[{"idx":2,"runeId":3}]},
        "runeSummonInfo":{"summonCount":14,"saleRate":30}}})");
    EXPECT_EQ(runes.SaleRate(), 30);
    EXPECT_EQ(runes.TotalStat().Dodge, 1);
}

TEST(SubPlayerData_RuneInfo, OnlyARiseFromAKnownMasteryLevelIsALevelUp) {
    const TestPlayer player(RuneTables());
    auto& runes = player.Get<SubPlayerData_RuneInfo>();
    const auto& levels = player->table->Get<SubTable_RuneMastery>();
    const Heard levelUps(runes.OnRuneMasteryLevelUp);
    // The first 50 points only make level 2 known, and falling back to level 1 is no level-up
    // either.
    for (const int32_t points : {50, 49, 49}) runes.Apply_MasteryInfo({points});
    EXPECT_EQ(runes.RuneMasteryLevel(), 1);
    EXPECT_EQ(levelUps.times, 0);

    // Goes from level 1 straight to 3, which is told once, with the old and the new level. The 95
    // points after it stay in level 3 and add nothing.
    runes.Apply_MasteryInfo({90});
    runes.Apply_MasteryInfo({95});
    EXPECT_THAT(levelUps.carried, ElementsAre(FieldsAre(1, 3, levels.Get_Item("top"))));
    EXPECT_THAT(runes.TryConsumePendingMasteryLevelUp(), testing::Optional(FieldsAre(1, 3, levels.Get_Item("top"))));
    EXPECT_FALSE(runes.HasPendingMasteryLevelUp());

    for (const int32_t points : {10, 50}) runes.Apply_MasteryInfo({points});
    // Level 3 is reached without an announcement here, as the whole state is set anew. The
    // level-up left pending by the 50 points before is cleared as well.
    runes.Apply_RuneStat({.masteryInfo = RuneMasteryInfoDto{90}});
    EXPECT_EQ(levelUps.times, 2);
    EXPECT_FALSE(runes.HasPendingMasteryLevelUp());
}

TEST(SubPlayerData_RuneInfo, ALevelThatNewRunesBringWaitsUntilTheyHaveBeenSeen) {
    const TestPlayer player(RuneTables());
    auto& runes = player.Get<SubPlayerData_RuneInfo>();
    const Heard levelUps(runes.OnRuneMasteryLevelUp);
    runes.Apply_RuneStat({.masteryInfo = RuneMasteryInfoDto{49}});
    // One new rune lifts the 49 points to 50 and so to level 2. The rise is kept pending instead
    // of being announced, and whoever shows the runes has to fetch it with
    // TryConsumePendingMasteryLevelUp.
    runes.Apply_RuneRewardItems({{1, 1}});
    EXPECT_EQ(runes.RuneMasteryLevel(), 2);
    const auto* row = runes.CurrentRuneMasteryItem();
    EXPECT_THAT(runes.TryConsumePendingMasteryLevelUp(), testing::Optional(FieldsAre(1, 2, row)));
    // More points within the same level must not bring back the level-up that was just fetched.
    for (const int32_t points : {51, 52}) runes.Apply_MasteryInfo({points});
    EXPECT_EQ(levelUps.times, 0);
    EXPECT_FALSE(runes.HasPendingMasteryLevelUp());
}

TEST(SubPlayerData_RuneInfo, TellsTheLevelUpThenOneChangeThenTheEndOfTheRequest) {
    const TestPlayer player(kRealTables);
    auto& runes = player.Get<SubPlayerData_RuneInfo>();
    runes.Apply_RuneStat({.masteryInfo = RuneMasteryInfoDto{29}});
    Tracked screen;
    std::vector<std::string> heard;
    runes.OnRuneMasteryLevelUp.Add(&screen, [&](int32_t, int32_t, const auto*) { heard.push_back("mastery"); });
    runes.OnChanged.Add(&screen, [&] { heard.push_back("changed"); });
    runes.OnRuneAction.Add(&screen, [&](RuneActionType type, ActionPhase) { heard.push_back(PrintValue(type)); });

    // Runes and mastery both change in this answer, yet "changed" comes once, after the level-up
    // and before the end of the request. The two answers below change nothing and report just
    // their end, which a waiting screen still needs.
    player.Receives<PacketEnum::RuneLevelUp>(
        R"({"runeItemInfo":{"runeList":[{"id":90000,"lv":30}]},"masteryInfo":{"sumLv":30}})");
    player.Receives<PacketEnum::RuneEquip>(R"({"runeSlotInfo":{"slotList":[]}})");
    player.Receives<PacketEnum::RuneUpgradeAll>(R"({"runeItemInfo":{"runeList":[]}})");
    EXPECT_THAT(heard, ElementsAre("mastery", "changed", "LevelUp", "Equip", "UpgradeAll"));
    // Level 30 is 29 steps above the first, so the rune gives 0.00147.
    constexpr double kOfRune = 0.0006 + 29 * 0.00003;
    EXPECT_NEAR(runes.TotalStat().Attack, kOfRune + runes.CurrentRuneMasteryItem()->statValue_1, 1e-8);
}

TEST(SubPlayerData_RuneInfo, PricesSummons) {
    const TestPlayer player;
    auto& runes = player.Get<SubPlayerData_RuneInfo>();
    // The columns are sale, gems, count and price. A sale is held between 0 and 100, so 150 makes
    // it free and -5 leaves 1000. A price of 0.99 is cut to 0, two negative numbers do not
    // multiply to a positive price, and a product too large for the type ends at its maximum.
    const std::array<int32_t, 4> prices[] = {{30, 100, 10, 700}, {-5, 100, 10, 1000},
                                             {150, 100, 10, 0},  {1, 1, 1, 0},
                                             {0, -100, -10, 0},  {0, INT32_MAX, INT32_MAX, INT32_MAX}};
    for (const auto& [sale, gems, count, price] : prices) {
        runes.ApplySummonMeta({.saleRate = sale});
        EXPECT_EQ(runes.GetDiscountedGemCost(gems, count), price) << sale << " " << gems;
    }
    // More free summons than the cap are cut to it, 5 becoming 3. A cap of 0 means no cap, and a
    // negative number counts as none left.
    for (const auto& [free, cap, left] : {std::array{5, 3, 3}, {5, 0, 5}, {2, 3, 2}, {-1, 3, 0}}) {
        runes.ApplySummonMeta({.freeCount = free, .maxFreeCount = cap});
        EXPECT_EQ(runes.GetRemainFreeSummonCount(), left) << free << " " << cap;
    }
}

TEST(SubPlayerData_RuneInfo, WordsABonus) {
    const TestPlayer player({{"StatType", Tsv("Id StrName StrFormat; Hp Health {0:0.###}%; Defense _ {0}!")}});
    // Hp has a percent format, so 0.00063 is multiplied by 100 and keeps three decimals. Damage
    // and Dodge have no row and go by their own names, while the name "_" is left out. Without a
    // percent format 0.05 reads as 5, but 1234.567 keeps its size and is rounded to two decimals.
    // Only a positive value gets a plus sign.
    const std::tuple<StatType, double, std::string> cases[] = {{StatType::Hp, 0.125, "Health +12.5%"},
                                                               {StatType::Hp, 0.00063, "Health +0.063%"},
                                                               {StatType::Hp, 1.829384, "Health +182.938%"},
                                                               {StatType::Damage, 0.05, "Damage +5"},
                                                               {StatType::Defense, 1234.567, "+1,234.57"},
                                                               {StatType::Dodge, -2, "Dodge -2"},
                                                               {StatType::Dodge, 0, "Dodge 0"}};
    for (const auto& [type, value, text] : cases) EXPECT_EQ(SubPlayerData_RuneInfo::BuildStatText(type, value), text);
}

/// Also what a share of a hundredth adds: of two small runes the second seemed to give nothing.
TEST(SubPlayerData_RuneInfo, EachStepIsSeen) {
    const TestPlayer player(kRealTables);
    using Runes = SubPlayerData_RuneInfo;
    for (const SubTableItem_Rune& rune : player->table->Get<SubTable_Rune>()) {
        // Goes through value and wording together, because rounding in the text could hide a step.
        // In a percent format 0.0006 and 0.00063 read as 0.06% and 0.063%; with two decimals both
        // would be 0.06%.
        const auto held = [&](int32_t level) {
            return Runes::BuildStatText(
                rune.holdEffectStatType,
                Runes::CalcRuneStatValue(rune.holdEffectStatStartValue, rune.holdEffectStatAddValue, level));
        };
        EXPECT_NE(held(1), held(2)) << rune.id;
    }
}
