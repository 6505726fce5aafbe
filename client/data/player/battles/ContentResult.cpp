/*
 * Folds the gains of several successful results into one, key by key.
 */
#include "client/data/player/battles/ContentResult.h"

static void AddChanges(auto& sums, const auto& changes) {
    for (const auto& [key, change] : changes) {
        // Add refuses a known key, so prev stays the first one: 5 plus 2, then 7 plus 3, gives
        // prev 5 and add 5.
        if (!sums.Add(key, change)) sums.At(key).add += change.add;
    }
}

ContentResult ContentResult::Merge(std::span<const ContentResult> results) {
    ContentResult merged{.isSuccess = true};
    for (const ContentResult& result : results) {
        if (!result.isSuccess) continue;
        AddChanges(merged.stackBonus.changeInfoDic, result.stackBonus.changeInfoDic);
        AddChanges(merged.pass.changeInfoDic, result.pass.changeInfoDic);
    }
    return merged;
}
