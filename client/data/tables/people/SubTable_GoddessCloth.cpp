/*
 * Loads the outfits, turns their bonus stat ids into row pointers in Contract, and prices a level
 * on a power curve.
 */
#include "client/data/tables/people/SubTable_GoddessCloth.h"

#include <cmath>

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/tables/dragons/SubTable_PureStat.h"
#include "engine/values/Numbers.h"

TABLE(SubTable_GoddessCloth, .columns = {{"HoldEffect", "holdEffectId"},
                                         {"HoldEffectValue", "holeValuePerLv"},
                                         {"Bonus_Effect_{01-05}", "bonusHoldStats"}});

const SubTableItem_PureStat* SubTableItem_GoddessCloth::GetBonusPairStatTableItem(int32_t index) const {
    return CheckIndex(HoldStatList, index) ? HoldStatList[index] : nullptr;
}

void SubTableItem_GoddessCloth::Contract(const Table& container) {
    for (const std::string_view statId : bonusHoldStats) {
        const SubTableItem_PureStat* stat = container.Get<SubTable_PureStat>().Get_Item(statId);
        // Skipped ids leave no gap, so an index into HoldStatList may differ from the one in
        // bonusHoldStats. The list is not cleared first, so a second run would double it.
        if (stat && !statId.empty()) HoldStatList.push_back(stat);
    }
}

int32_t SubTableItem_GoddessCloth::Get_NormalCost(int32_t level) const {
    // A factor of 100 and an exponent of 2 make level 3 cost 900.
    return Saturate<int32_t>(normalCostAssetFirstValue * std::pow(float(level), normalCostAssetAddValue));
}
