/*
 * Checks the arithmetic of Stat: access by type, merging, filling from a list, growth by level,
 * cost and power. The expected numbers pin the curves and limits down, so a change to a formula
 * shows here.
 */
#include "client/data/tables/dragons/Stat.h"

#include "tests/support/Tables.h"

namespace {

TEST(Stat, ItsFieldsStandInTheOrderOfTheTypes) {
    const std::vector<Field>& fields = RecordOf<Stat>().fields;
    ASSERT_EQ(fields.size(), Stat::kCount);
    for (const Field& field : fields) {
        const std::string_view name = field.name == "Attack" ? "Damage" : field.name == "MaxHp" ? "Hp" : field.name;
        // A fresh Stat each time, so a 7 from an earlier field cannot hide a wrong order. Attack
        // and MaxHp go by other names among the types and are translated first.
        Stat stat;
        stat.Set_Value(FromName<StatType>(name).value(), 7);
        EXPECT_EQ(*static_cast<const double*>(field.In(&stat)), 7) << name;
    }
}

TEST(Stat, MergingScalesAttackAndHitPointsAndAddsTheRest) {
    Stat stat{.Attack = 10, .Defense = 40, .MaxHp = 1000, .StaggerHP = 8};
    // Attack, MaxHp and StaggerHP grow by a share: 1000 * (1 + 0.5) = 1500 and 8 * (1 + 1) = 16.
    // Defense is a plain sum, 40 + 10.
    stat.Merge(Stat{.Defense = 10, .MaxHp = 0.5, .StaggerHP = 1});
    EXPECT_EQ(stat, (Stat{.Attack = 10, .Defense = 50, .MaxHp = 1500, .StaggerHP = 16}));
    // Merging a bare number multiplies the same three fields, but 0 leaves them as they are
    // instead of wiping them out.
    EXPECT_EQ(stat.Merge(0).Merge(2), (Stat{.Attack = 20, .Defense = 50, .MaxHp = 3000, .StaggerHP = 32}));
    // 50 - 53 stops at 0.
    stat.Subtract_Value(StatType::Defense, 53);
    EXPECT_EQ(stat.Defense, 0);
}

TEST(Stat, AServersListOfAnyLengthLiesOverTheBasicValues) {
    // Three values cover the first three fields, and the rest keep the 1 of the basis.
    const Stat stat = Stat::FromList(std::vector{5., 6., 7.}, Stat::One());
    EXPECT_EQ(stat.MaxHp, 7);
    EXPECT_EQ(stat.CriticalChance, 1);
    EXPECT_EQ(Stat::FromList(std::vector(40, 2.), stat), Stat::One() + 1);
}

TEST(Stat, GrowthAndCostFollowTheirCurves) {
    for (const auto& [level, factor] :
         {std::pair(0, 0.345862), {1, 0.345862}, {10, 1.293621}, {30, 4.248885}, {100, 8.202445}}) {
        EXPECT_NEAR(Stat::Get_Stat(level, Stat::One()).Attack, factor, 2e-6) << level;
    }
    EXPECT_EQ(Stat::Get_Cost(1, 0), 500);
    EXPECT_EQ(Stat::Get_Cost(100, 100), 33024);
    EXPECT_EQ(Stat::Get_Cost(100, 150), 1651);
    EXPECT_EQ(Stat::Get_Cost(100, 5000), 3);
    EXPECT_EQ(Stat::Get_Cost(-1, 0), 0);
}

TEST(Stat, PowerWeighsCappedDamageAgainstToughness) {
    const auto table = LoadTables(
        {{"GameConfig", Tsv("Id Type Value; CPDPSRate float 2; CPEHPRate float 0.5; DragonMaxAttackSpeed float 2")}});
    const Stat stat{.Attack = 100,
                    .Defense = 150,
                    .MaxHp = 100,
                    .CriticalChance = 0.5,
                    .CriticalDamage = 9,
                    .AttackSpeed = 4,
                    .DefenseRatio = 1};
    EXPECT_EQ(stat.Get_PowerAmount(*table), 200);
    // No table is passed, so the configured limit of 2 has no say; the 4 comes back as 3.
    EXPECT_EQ(stat.GetAttackSpeed(), 3);
}

}  // namespace
