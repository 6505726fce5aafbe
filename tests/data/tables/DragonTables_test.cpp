/*
 * Loads small tables written inline as text and checks the rows, links and lookups built from
 * them. Tsv takes a header and rows parted by semicolons, LoadTables builds one set from the named
 * texts, and Get picks a typed subtable. Rows link to other subtables by id, so related tables are
 * loaded together, and each test keeps the set in scope while it reads rows by reference or
 * pointer.
 */
#include "client/data/tables/battles/SubTable_BotData.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_EvolutionCost.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Friendship.h"
#include "client/data/tables/dragons/SubTable_PureStat.h"
#include "client/data/tables/dragons/SubTable_SkillLimitLevel.h"
#include "client/data/tables/dragons/SubTable_Stat.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/people/SubTable_GoddessLevel.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "engine/values/Random.h"
#include "tests/support/Tables.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::IsNull;
using testing::NotNull;

TEST(DragonTables, CharactersFormTheirLinesInTheOrderOfTheFile) {
    // D names the set Lost, which has no EvolutionSet row, and no character names the set Bare, so
    // links come up empty from both sides.
    const auto table = LoadTables(
        {{"Character", Tsv("Id CharacterType EvolutionSetId; A Uncommon L1; B Common L2; C Common L1; D Boss Lost")},
         {"EvolutionSet", Tsv("EvolutionSetId SkinId; L2 _; L1 red; Bare _")},
         {"CharacterSkin", Tsv("SkinId; red")},
         {"CommonStep", Tsv("Id CharacterId; 0 L1; 1 L1; 2 Bare")}});
    const auto& characters = table->Get<SubTable_Character>();
    const auto *a = characters.Get_Item("A"), *c = characters.Get_Item("C"), *d = characters.Get_Item("D");
    const auto& line = *a->EvolutionSetSubTableItem;
    // Members keep the order of the Character rows: A has index 0 and C index 1, as B belongs to
    // L2.
    EXPECT_THAT(line.CharItem_List, ElementsAre(a, c));
    EXPECT_EQ(line.DefaultSkinSubTableItem()->skinId, "red");
    EXPECT_FALSE(a->IsLastIndexInEvolutionSet());
    EXPECT_TRUE(c->IsLastIndexInEvolutionSet());
    EXPECT_THAT(characters.Get_ItemListOfSet("L1"), ElementsAre(a));
    EXPECT_EQ(characters.Get_DragonIndex("C"), 1);
    EXPECT_EQ(characters.Get_DragonIndex("D"), -1);

    EXPECT_FALSE(d->IsLastIndexInEvolutionSet());
    EXPECT_EQ(d->Get_Stat(5), Stat::Zero);
    const auto& steps = table->Get<SubTable_CharacterGradeCommonStep>();
    // Rows 0 and 1 both name L1, and the later one answers the lookup by set.
    EXPECT_EQ(steps.Get_ItemBySetId("L1")->id, 1);
    // The CharacterId column holds a set id here, which CharacterID() resolves to the first
    // character of that set, or to an empty string for Bare.
    EXPECT_EQ(steps.Get_Item(0)->CharacterID(), "A");
    EXPECT_EQ(steps.Get_Item(2)->CharacterID(), "");
}

TEST(DragonTables, TheLinesOfARarityAreListedByElementAndOpenOnlyAfterTheEpoch) {
    const auto table = LoadTables({{"EvolutionSet", Tsv("EvolutionSetId Tag Attribute OpenTime; "
                                                        "w Epic Water 60000; r Rare Fire 0; f Epic Fire -5")}});
    const auto& lines = table->Get<SubTable_EvolutionSet>();
    // The file has w before f, but Fire sorts ahead of Water.
    EXPECT_THAT(lines.Get_ItemList(RarityId::Epic), ElementsAre(lines.Get_Item("f"), lines.Get_Item("w")));
    // OpenTime counts milliseconds from the Unix epoch, so 60000 is one minute past it. Zero and
    // negative values become kMin instead of being converted.
    EXPECT_EQ(lines.Get_Item("w")->openTime, DateTime(1970, 1, 1, 0, 1));
    EXPECT_EQ(lines.Get_Item("r")->openTime, DateTime::kMin);
    EXPECT_EQ(lines.Get_Item("f")->openTime, DateTime::kMin);
}

TEST(DragonTables, OfTwoAwakeningBonusesOnOneStatTheSecondCounts) {
    const auto table = LoadTables(
        {{"Awaken", Tsv("Level StatType_0 StatValue_0 StatType_1 StatValue_1; 1 Damage 5 Hp 2; 2 Damage 5 _ 0")}});
    EXPECT_EQ(table->Get<SubTable_Awaken>().Get_Item(1)->stat, (Stat{.Attack = 5, .MaxHp = 2}));
    // The second pair has no type and lands on the same stat as Damage, so its 0 replaces the 5.
    EXPECT_EQ(table->Get<SubTable_Awaken>().Get_Item(2)->stat, Stat::Zero);
}

TEST(DragonTables, AClassIsANameOrANumberAndElseATanker) {
    using enum eCharacterClass;
    // Names match by exact case, so healer falls back to Tanker like the empty cell. A number is
    // taken as the enum value: 2 gives Supporter.
    const auto table = LoadTables({{"Character", Tsv("Id Class; a _; b healer; c Healer; d 2; e Attacker")}});
    std::vector<eCharacterClass> classes;
    for (const auto& character : table->Get<SubTable_Character>()) classes.push_back(character.characterClass);
    EXPECT_THAT(classes, ElementsAre(Tanker, Tanker, Healer, Supporter, Attacker));
}

TEST(DragonTables, ACharacterGrowsFromItsStatRowAndKeepsThePlacesOfItsSkills) {
    const auto table = LoadTables({{"Character", Tsv("Id RarityId StarCount StatId AddStatLevel AddStatLevelRatio "
                                                     "Skill0Id Skill1Id Skill2Id; A Epic 3 S 4 0.7 _ lost bite")},
                                   {"CharacterStat", Tsv("ID Damage_Base Defense_Base; S 100 10")},
                                   {"SkillEffect", Tsv("Id; bite")}});
    const auto& character = *table->Get<SubTable_Character>().Get_Item("A");
    EXPECT_EQ(character.Get_StatLevel(10), 20);
    EXPECT_NEAR(character.Get_Stat(10).Attack, 351.3321, 1e-3);
    EXPECT_EQ(character.Get_Stat(10).Defense, 10);
    // The empty Skill0Id takes no place, but the unknown id lost keeps its place as a null, so
    // code that walks this list must allow for null entries.
    EXPECT_THAT(character.SkillSubTableItem_List, ElementsAre(IsNull(), NotNull()));
    EXPECT_EQ(character.StarSpriteName(), "UI_Common_Icon_Star_Epic_2");
}

TEST(DragonTables, CostsRiseInWholeSteps) {
    const auto table = LoadTables(
        {{"CharacterStat",
          Tsv("ID Cost2_Base Cost2_AddPerLevel Cost2_revision1 Cost3_Base Cost3_AddPerLevel; S 100 7 1000 50 9")}});
    const auto& stat = *table->Get<SubTable_Stat>().Get_Item("S");
    // Each step is as wide as Cost2_revision1, 1000, and the first rise comes at twice that: 1999
    // still costs the base of 100, while 2000 adds one 7.
    EXPECT_EQ(stat.Get_Cost2(500), 100);
    EXPECT_EQ(stat.Get_Cost2(1999), 100);
    EXPECT_EQ(stat.Get_Cost2(2000), 107);
    // Cost3 is given no step width and stays at its base in spite of the 9 per level.
    EXPECT_EQ(stat.Get_Cost3(2000), 50);
}

TEST(DragonTables, LookupsBeyondTheRowsHaveHarmlessAnswers) {
    const auto table = LoadTables(
        {{"SkillLimitLevel", Tsv("RarityId Evol_0 Evol_7; Rare 5 20")},
         {"EvolutionCost", Tsv("Id RarityId AttributeId EvolutionId CostCharCount; a Rare Fire 1 3")},
         {"Attribute", Tsv("AttributeId AttributeAddDamage_Water; Neutral 0; Fire -0.25; Water 0; Tree 0; Fifth 0")}});
    const auto& limits = table->Get<SubTable_SkillLimitLevel>();
    // Evolution indexes are clamped to 0 to 7, so -1 reads Evol_0 and 8 reads Evol_7.
    EXPECT_EQ(limits.Get_SkillLimitLevel(RarityId::Rare, -1), 5);
    EXPECT_EQ(limits.Get_SkillLimitLevel(RarityId::Rare, 8), 20);
    EXPECT_EQ(limits.Get_SkillLimitLevel(RarityId::Epic, 0), 0);
    EXPECT_EQ(table->Get<SubTable_EvolutionCost>().GetTotalCostCharCount(RarityId::Rare, "Fire", 1), 3);
    // Evolution 2 has no row. A result of 0 would pass for an evolution that costs nothing.
    EXPECT_EQ(table->Get<SubTable_EvolutionCost>().GetTotalCostCharCount(RarityId::Rare, "Fire", 2), INT32_MAX);
    const auto& fire = *table->Get<SubTable_Attribute>().Get_Item("Fire");
    EXPECT_EQ(fire.Get_AttributeAddDamage("Water"), -0.25f);
    // Fifth has a row but no damage column of its own, and Lost has neither; both add nothing.
    EXPECT_EQ(fire.Get_AttributeAddDamage("Fifth"), 0);
    EXPECT_EQ(fire.Get_AttributeAddDamage("Lost"), 0);
}

TEST(DragonTables, TheTamersLevelCapsTheDragons) {
    using enum CharacterType;
    const auto table = LoadTables(
        {{"GoddessLevel",
          Tsv("goddessLevel CommonDragonLimitLevel UncommonEpicDragonLimitLevel; 1 10 15; 2 20 25; 3 30 35")}});
    const auto& levels = table->Get<SubTable_GoddessLevel>();
    EXPECT_EQ(levels.Get_CharacterLimitLevel(2, Uncommon, RarityId::Epic), 25);
    // Boss has no limit column here and level 4 has no row; both fall back to 1.
    EXPECT_EQ(levels.Get_CharacterLimitLevel(2, Boss, RarityId::Epic), 1);
    EXPECT_EQ(levels.Get_CharacterLimitLevel(4, Common, RarityId::None), 1);
    // The first row whose limit lies above the dragon's level is needed: 9 is under 10, but 10
    // already needs the row with 20. No limit exceeds 30, so the last row answers.
    for (const auto& [dragonLevel, needed] : {std::pair(9, 1), {10, 2}, {30, 3}}) {
        EXPECT_EQ(levels.Get_NeedGoddessLevel(dragonLevel, Common, RarityId::None), needed);
    }
    // With no rows there is no last one to fall back on, which gives 0.
    EXPECT_EQ(LoadTables({})->Get<SubTable_GoddessLevel>().Get_NeedGoddessLevel(1, Common, RarityId::None), 0);
}

TEST(DragonTables, OutfitsCloseTheirGapsButFriendshipsEndAtTheFirst) {
    const auto table =
        LoadTables({{"GoddessCloth", Tsv("Id Bonus_Effect_02 Bonus_Effect_03; 1 lost hp")},
                    {"StatPure", Tsv("StatId Hp; _ 1; hp 0.5")},
                    {"Friendship",
                     Tsv("Id Point0 Point1 Point2 FeedAssetId0 FeedGetPoint0 FeedAssetId1; F 100 0 300 Gold 2 Gem")}});
    const auto& outfit = *table->Get<SubTable_GoddessCloth>().Get_Item(1);
    // Bonus 02 names an unknown row and is dropped, so 03 moves up to index 0.
    EXPECT_EQ(outfit.GetBonusPairStatTableItem(0)->stat, Stat{.MaxHp = 0.5});
    EXPECT_EQ(outfit.GetBonusPairStatTableItem(1), nullptr);
    // The 0 in Point1 ends the list before the 300, and Gem, without a point value, ends the
    // feeds.
    EXPECT_THAT(table->Get<SubTable_Friendship>().Get_Item("F")->pointList, ElementsAre(100));
    EXPECT_THAT(table->Get<SubTable_Friendship>().Get_Item("F")->feedList, ElementsAre(FieldsAre("Gold", 2)));
}

TEST(DragonTables, ABotsDeckIsWholeOrEmpty) {
    // The JSON holds no spaces or semicolons, since Tsv splits cells and rows at them.
    const auto table = LoadTables(
        {{"BotData", Tsv(R"(Id DeckData; 1 [{"id":"ember","skillLV":[2],"cz":3}]; 2 [{"id":"ember"},oops])")}});
    const auto& deck = table->Get<SubTable_BotData>().Get_Item(1)->dragonBattleInfos;
    EXPECT_EQ(deck.at(0).id, "ember");
    EXPECT_EQ(deck.at(0).cz, 3);
    // The first entry is well formed, but the bad token after it empties the whole deck.
    EXPECT_THAT(table->Get<SubTable_BotData>().Get_Item(2)->dragonBattleInfos, IsEmpty());
}

TEST(DragonTables, TheSlotMachinePicksItsAnimationByWeight) {
    const auto table = LoadTables(
        {{"SlotMachineResult", Tsv("Id SymbolAni Effect_1 Rate; 1 3:70|5|4:30 a|b,c 0.25; 2 3:0|4:0 _ 0; 3 _ _ 0")}});
    const auto& results = table->Get<SubTable_SlotMachineResult>();
    EXPECT_THAT(results.Get_Item(1)->animationsType1, ElementsAre(ElementsAre("a", "b"), ElementsAre("c")));
    EXPECT_EQ(results.Get_Item(1)->rate, 25);
    // When the weights are all 0 the last symbol is taken; with no symbols the id is 0.
    EXPECT_EQ(results.Get_Item(2)->SelectSymbol().id, 4);
    EXPECT_EQ(results.Get_Item(3)->SelectSymbol().id, 0);

    // The fixed seed makes the draws repeatable.
    Random::Shared() = Random(1);
    OrderedMap<int32_t, int> picks;
    for (int i = 0; i < 2000; ++i) ++picks[results.Get_Item(1)->SelectSymbol().id];
    // Weights 70 and 30 give 1400 expected picks in 2000. The standard deviation is about 20.5, so
    // 80 allows nearly four of them.
    EXPECT_NEAR(picks[3], 1400, 80);
    // Symbol 5 carries no weight and is not drawn.
    EXPECT_EQ(picks[3] + picks[4], 2000);
}

}  // namespace
