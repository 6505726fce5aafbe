#pragma once

#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/Stat.h"

/// The stats that a character grows from, and what its levels cost.
struct SubTableItem_Stat {
    std::string_view statId;
    Stat baseStat;
    float attackDelayMin = 0, attackDelayMax = 0;  // seconds

    // Three curves of cost: a base, what each step adds, and the levels in a step.
    int64_t baseCost = 0, addCost = 0;
    double costRevision1 = 0;
    int64_t baseCost2 = 0, addCost2 = 0;
    double cost2Revision1 = 0;
    int64_t baseCost3 = 0, addCost3 = 0;
    double cost3Revision1 = 0;

    Stat Get_Stat(int32_t statLevel) const { return Stat::Get_Stat(statLevel, baseStat); }
    float GetAttackDelay() const { return (attackDelayMin + attackDelayMax) * 0.5f; }

    /// By the curve that all dragons share, not by the first one here.
    int64_t Get_Cost(int32_t costLevel) const;
    /// The second curve starts at level 1000, the third at 1500.
    int64_t Get_Cost2(int32_t charLevel) const;
    int64_t Get_Cost3(int32_t charLevel) const;
    FIELDS(SubTableItem_Stat, statId, baseStat, attackDelayMin, attackDelayMax, baseCost, addCost, costRevision1,
           baseCost2, addCost2, cost2Revision1, baseCost3, addCost3, cost3Revision1);
};

class SubTable_Stat : public KeyedTable<&SubTableItem_Stat::statId> {};
