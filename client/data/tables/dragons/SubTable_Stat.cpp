/*
 * Maps the CharacterStat file onto a nested base stat, attack delays and three sets of cost
 * values, and works out what levels cost. The first cost comes from the curve in Stat; the other
 * two rise in steps, counted by a shared helper from their own starting level.
 */
#include "client/data/tables/dragons/SubTable_Stat.h"

#include "engine/values/Numbers.h"

TABLE(SubTable_Stat, .files = {"CharacterStat"},
      .columns = {{"ID", "statId"},
                  {"Damage_Base", "baseStat.Attack"},
                  {"Defense_Base", "baseStat.Defense"},
                  {"Hp_Base", "baseStat.MaxHp"},
                  {"CriticalChance_Base", "baseStat.CriticalChance"},
                  {"CriticalDamage_Base", "baseStat.CriticalDamage"},
                  {"IgnoreArmor_Base", "baseStat.IgnoreArmor"},
                  {"IgnoreDamage_Base", "baseStat.IgnoreDamage"},
                  {"ReinforceAttribute_Base", "baseStat.ReinforceAttribute"},
                  {"IgnoreArmorResistance_Base", "baseStat.IgnoreArmorResistance"},
                  {"BaseAttackSpeed", "baseStat.BaseAttackSpeed"},
                  {"AttackSeed_Base", "baseStat.AttackSpeed"},
                  {"Stagger", "baseStat.Stagger"},
                  {"StaggerHP", "baseStat.StaggerHP"},
                  {"Attack_DelayMin", "attackDelayMin"},
                  {"Attack_DelayMax", "attackDelayMax"},
                  {"Cost_Base", "baseCost"},
                  {"Cost_AddPerLevel", "addCost"},
                  {"Cost_revision1", "costRevision1"},
                  {"Cost2_Base", "baseCost2"},
                  {"Cost2_AddPerLevel", "addCost2"},
                  {"Cost2_revision1", "cost2Revision1"},
                  {"Cost3_Base", "baseCost3"},
                  {"Cost3_AddPerLevel", "addCost3"},
                  {"Cost3_revision1", "cost3Revision1"}});

// A step size of 0 means that the cost doesn't rise: it gives 0 steps instead of dividing by zero,
// and the caller is left with its base cost.
static int32_t WholeSteps(int32_t levels, double levelsInStep) {
    return levelsInStep == 0 ? 0 : Saturate<int32_t>(levels / levelsInStep);
}

// The `Stat::` is essential, as the bare name would make this method call itself without end.
int64_t SubTableItem_Stat::Get_Cost(int32_t costLevel) const { return Saturate<int64_t>(Stat::Get_Cost(costLevel)); }

// Expects a level from 1000 on. With a step of 100 levels, level 1200 is 2 steps in and costs
// baseCost2 + 2 * addCost2. The 64-bit addCost2 widens the product, so large costs don't overflow
// 32 bits.
int64_t SubTableItem_Stat::Get_Cost2(int32_t charLevel) const {
    return baseCost2 + WholeSteps(charLevel - 1000, cost2Revision1) * addCost2;
}

int64_t SubTableItem_Stat::Get_Cost3(int32_t charLevel) const {
    return baseCost3 + WholeSteps(charLevel - 1500, cost3Revision1) * addCost3;
}
