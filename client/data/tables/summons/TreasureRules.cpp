/*
 * Decides what a treasure hunt can bring and links treasures with their dragon lines.
 * TreasureOutcomes filters the rows of a group by reward and eligibility, sorts them by id and has
 * Weigh set the odds. The two lookups go from item to line and back over the same rows through
 * FindFirst. Dragon ids from rows and callers pass through NormalizeTreasureDragonId before they
 * are compared, so blanks and "0" make no difference.
 */
#include "client/data/tables/summons/TreasureRules.h"

#include <algorithm>

#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "engine/values/Strings.h"

namespace {

constexpr int64_t kAllWeights = 10'000;

bool IsReward(const Table& tables, const ItemInfo& item) {
    return item.itemId >= 1 && item.cnt >= 1 && tables.Get<SubTable_Item>().ContainsKey(item.itemId);
}

// Whole numbers keep the odds exact. With a share of 4,000 and three others, each other weighs
// 6,000 and the essence 4,000 * 3 = 12,000; of the total of 30,000 that is 40% for the essence and
// 20% for each other.
void Weigh(std::vector<TreasureOutcome>& outcomes) {
    const auto essence = std::ranges::find(outcomes, kTreasureEssenceItemId,
                                           [](const TreasureOutcome& one) { return one.row->items[0].itemId; });
    const auto others = std::ssize(outcomes) - 1;
    // The weights of 1 from TreasureOutcomes stay here. An essence on its own would otherwise
    // weigh share * 0, which is nothing.
    if (essence == outcomes.end() || others == 0) return;
    const int64_t share = std::clamp<int64_t>(essence->row->summonProbability, 0, kAllWeights);
    for (TreasureOutcome& outcome : outcomes) outcome.weight = kAllWeights - share;
    essence->weight = share * others;
}

/// Of the rows that pass, the one with the smallest id.
const SubTableItem_TreasureSummonGroup* FindFirst(const Table& tables, auto passes) {
    const SubTableItem_TreasureSummonGroup* first = nullptr;
    for (const auto& row : tables.Get<SubTable_TreasureSummonGroup>()) {
        // The smallest id wins whatever the order of the table, so both lookups give the same
        // answer each time.
        if ((!first || row.id < first->id) && passes(row)) first = &row;
    }
    return first;
}

}  // namespace

std::string_view NormalizeTreasureDragonId(std::string_view dragonId) {
    const std::string_view id = Trim(dragonId);
    return id == "0" ? std::string_view() : id;
}

bool IsTreasureDragonEligible(const Table& tables, std::string_view dragonId, const OwnsDragon& owns, DateTime now) {
    const std::string_view id = NormalizeTreasureDragonId(dragonId);
    const auto* line = tables.Get<SubTable_EvolutionSet>().Get_Item(id);
    // Owning the dragon waives both its opening time and its type, but the line must still be in
    // the table.
    return line && (owns(id) || (line->openTime <= now && line->dragonType == DragonType::Normal));
}

std::vector<TreasureOutcome> TreasureOutcomes(const Table& tables, int32_t groupId, const OwnsDragon& owns,
                                              DateTime now) {
    auto rows =
        tables.Get<SubTable_TreasureSummonGroup>().FindAll(&SubTableItem_TreasureSummonGroup::groupIndex, groupId);
    std::ranges::sort(rows, {}, &SubTableItem_TreasureSummonGroup::id);
    std::vector<TreasureOutcome> outcomes;
    for (const auto* row : rows) {
        // One valid item is enough to keep a row.
        if (!IsReward(tables, row->items[0]) && !IsReward(tables, row->items[1])) continue;
        // A row without a dragon needs a known first item, even when the second is its reward.
        const bool isThere = NormalizeTreasureDragonId(row->dragonId).empty()
                                 ? tables.Get<SubTable_Item>().ContainsKey(row->items[0].itemId)
                                 : IsTreasureDragonEligible(tables, row->dragonId, owns, now);
        if (isThere) outcomes.push_back({row->id, 1, row});
    }
    Weigh(outcomes);
    return outcomes;
}

std::string_view TryGetTreasureDragonId(const Table& tables, int32_t treasureItemId) {
    const auto* row = FindFirst(tables, [&](const SubTableItem_TreasureSummonGroup& one) {
        return treasureItemId > 0 && one.items[0].itemId == treasureItemId &&
               !NormalizeTreasureDragonId(one.dragonId).empty();
    });
    const std::string_view dragonId = row ? NormalizeTreasureDragonId(row->dragonId) : std::string_view();
    // Checked after the row is chosen, so an unknown line gives empty and no later row is tried.
    return tables.Get<SubTable_EvolutionSet>().ContainsKey(dragonId) ? dragonId : std::string_view();
}

int32_t TryGetTreasureItemId(const Table& tables, std::string_view dragonId) {
    const std::string_view id = NormalizeTreasureDragonId(dragonId);
    const auto* row = FindFirst(tables, [&](const SubTableItem_TreasureSummonGroup& one) {
        return !id.empty() && one.items[0].itemId > 0 && NormalizeTreasureDragonId(one.dragonId) == id;
    });
    return row ? row->items[0].itemId : 0;
}
