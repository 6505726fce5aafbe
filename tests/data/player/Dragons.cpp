/*
 * Supplies a small, self-consistent set of game tables, as text under each table's name, for tests
 * that need a player or a fight. In each Tsv string the first entry names the columns, and the
 * rows follow after semicolons, with an underscore where a cell has no value. The rows refer to
 * one another by id: a character names its set, stat, hold effect and skills, and a cloth names
 * its bonus in StatPure. Whoever renames an id must therefore change it in every table that uses
 * it.
 */
#include "tests/data/player/Dragons.h"

// Each call builds a new map, so a test may add to its own without touching another's. The
// fractions are 0.5, 0.25 and 0.125, which binary numbers hold exactly, so sums of them can be
// compared without a tolerance. Some rows are odd on purpose of coverage: "claw" has a stat called
// Nonsense, "stray" has no set, and the skill limits know Rare but not the Epic of "brook". The
// limits 2, 4 and 9 differ for each stage, so a result shows which column was read.
TextsLoader::Texts DragonTables() {
    return {
        {"EvolutionSet", Tsv("EvolutionSetId EvolutionSetNum Tag Attribute Limited; common_09 9 None Neutral 0; "
                             "brook 11 Epic Water 1; ember 10 Rare Fire 0")},
        {"Character", Tsv("Id CharacterType StarCount MainAttributeId Class RarityId EvolutionId EvolutionSetId StatId "
                          "AddStatLevel AddCostLevel HoldEffectId Skill0Id Skill1Id; "
                          "common_09 Common 1 Neutral Tanker None Evol_0 common_09 plain 0 0 _ _ _; "
                          "ember1 Uncommon 1 Fire Attacker Rare Evol_1 ember plain 1 4 warm claw _; "
                          "ember3 Uncommon 3 Fire Attacker Rare Evol_2 ember plain 0 0 hot blaze scales; "
                          "ember5 Uncommon 5 Fire Tanker Rare Evol_3 ember plain 0 0 hot _ _; "
                          "brook1 Uncommon 1 Water Healer Epic Evol_1 brook plain 0 0 _ rain _; "
                          "stray Uncommon 1 Tree Healer Epic Evol_1 _ plain 0 0 _ _ _; "
                          "slime Monster 1 Tree Tanker None Evol_0 _ plain 0 0 _ _ _")},
        {"CharacterStat", Tsv("ID Damage_Base Defense_Base Hp_Base; plain 100 10 1000")},
        {"SkillEffect",
         Tsv("Id IsTeamSkill Terms1 Terms2 StringValue1 Value1_First Value1_AddPerLevel MaxLevel "
             "StrId_Value1UnitFormat Cost_Level0Value Cost_AddPerLevel; "
             "claw false _ _ Nonsense 0.5 0.25 5 {0}% 10 5; blaze true Uncommon Fire Defense 2 1 5 _ 1 0; "
             "scales true Common _ Defense 16 0 5 _ 1 0; rain true _ _ Hp 0.25 0 5 _ 1 0")},
        {"HoldEffect", Tsv("Id Terms2 StringValue1 Value1_First MaxLevel StrId_Name; warm _ Damage 0.5 1 Attack+{0}; "
                           "hot Water Damage 1 1 _")},
        {"SkillLimitLevel", Tsv("RarityId Evol_1 Evol_2 Evol_3; Rare 2 4 9")},
        {"Evolution", Tsv("EvolutionId StepCount; Evol_0 0; Evol_1 2; Evol_2 2; Evol_3 2")},
        {"EvolutionCost", Tsv("Id RarityId AttributeId EvolutionId CostCharCount; a Rare Fire 1 2; b Rare Fire 3 5")},
        {"Awaken", Tsv("Level NeedPoint StatType_0 StatValue_0 StatType_1 StatValue_1; 1 35 Damage 0.5 Defense 4")},
        {"AwakenPoint", Tsv("Id Attribute GetPoint Rarity; 1 Fire 10 Rare")},
        {"TreasureEffect", Tsv("DragonId Step StatType StatValue HoldEffectStatType HoldEffectStatValue ExtraSkill "
                               "SynergyLevel; ember 1 Damage 0.25 Damage 0.5 2 0; ember 2 Damage 0.5 Hp 0.125 1 3")},
        {"CharacterChange", Tsv("Id RarityId EvolutionId CostAssetId CostAssetCount RewardAssetId RewardAssetCount; "
                                "a Rare Evol_1 Asset_Gold 50 Points 3; b Rare Evol_2 _ 0 Points 4")},
        {"GoddessCloth", Tsv("Id MainId MaxLevel Bonus_Effect_01; 1 1 100 bold")},
        {"StatPure", Tsv("StatId Damage; bold 2")},
        {"DragonMastery", Tsv("Level StatType_1 StatValue_1 StatType_2; 1 Damage 4 Hp")},
        {"Rune", Tsv("Id HoldEffectStatType HoldEffectStatStartValue; 1 Damage 6")},
        {"Attribute", Tsv("AttributeId SkillPointAssetId; Neutral _; Fire Points; Water Points; Tree _")},
        {"AssetMoney", Tsv("AssetId AssetNum MaxCount; Asset_Gold 1 999999999; Points 2 999; Asset_DragonLevel 3 999")},
        {"GameConfig", Tsv("Id Type Value; CommonDragonMaxLevel int 3; UnCommonDragonMaxLevel int 10; "
                           "AttackDeathCount int 2; InjuryCost int 10; DyingCost int 100; "
                           "DragonMaxAttackSpeed float 3; CPEHPRate float 1; CPDPSRate float 1; "
                           "AncientDragonPartyNumberCondition0 int 3; AncientDragonPartyNumberCondition1 int 8; "
                           "AncientDragonPartyNumberCondition2 int 4; AncientDragonPartyNumberCondition3 int 9; "
                           "AncientDragonPartyNumberCondition4 int 9; AncientDragonPartyNumberCondition5 int 14")},
    };
}
