#pragma once

#include <functional>

#include "client/data/tables/summons/SubTable_TreasureSummonGroup.h"
#include "engine/values/DateTime.h"

// Each line of dragons has a treasure of its own, an item that hunts bring. These rules hold on both sides.

/// One thing that a hunt may bring. The screen prints these chances, and the server rolls them.
struct TreasureOutcome {
    int32_t id = 0;      // of its row
    int64_t weight = 0;  // among the outcomes of its hunt
    const SubTableItem_TreasureSummonGroup* row = nullptr;
    FIELDS(TreasureOutcome, id, weight);
};

using OwnsDragon = std::function<bool(std::string_view dragonId)>;

/// Of a line, without blanks; empty for none, which rows also write as "0".
std::string_view NormalizeTreasureDragonId(std::string_view dragonId);
/// Treasures are found of dragons that the player owns, and of ordinary ones that are out.
bool IsTreasureDragonEligible(const Table& tables, std::string_view dragonId, const OwnsDragon& owns, DateTime now);

/// In the order of their rows' ids. The essence has the chance of its row, and all others share what that leaves
/// equally. Without an essence all are alike.
std::vector<TreasureOutcome> TreasureOutcomes(const Table& tables, int32_t groupId, const OwnsDragon& owns,
                                              DateTime now);

inline constexpr int32_t kTreasureEssenceItemId = 10039;

/// Whose treasure an item is; empty for none.
std::string_view TryGetTreasureDragonId(const Table& tables, int32_t treasureItemId);
/// The treasure of a line; 0 for none.
int32_t TryGetTreasureItemId(const Table& tables, std::string_view dragonId);
