/*
 * Sums assets by key into new ones, and scales the counts of existing ones in place.
 */
#include "client/reserve/records/AssetExtension.h"

#include "client/DOduradira/Util/Extensions/DictionaryExtension.h"
#include "client/reserve/records/AssetItems.h"

AssetList AssetExtension::Merge(const AssetList& assets, bool exceptZero) {
    OrderedMap<std::string, std::shared_ptr<Asset>> byKey;
    for (const std::shared_ptr<Asset>& asset : assets) {
        if (const AssetCountable* entry = AsCountable(asset.get())) {
            // Must come before the lookup below, which would leave a null entry for a skipped key.
            // Counts of 5, 0 and -2 give 5 with exceptZero and 3 without.
            if (exceptZero && entry->Count() <= 0) continue;
            std::shared_ptr<Asset>& merged = byKey[entry->Key()];
            if (!merged) merged = entry->CreateEmpty();
            // The cast is unchecked and relies on countable and uncountable assets never sharing a
            // key.
            auto& sum = static_cast<AssetCountable&>(*merged);
            sum.Apply_Set(sum.Count() + entry->Count());
        } else if (const auto* unique = dynamic_cast<const AssetUncountable*>(asset.get())) {
            byKey.Add(unique->Key(), unique->Clone());
        }
    }
    AssetList merged;
    ToList(byKey, merged);
    return merged;
}

void AssetExtension::Multiply(const AssetList& assets, int32_t factor) {
    for (const std::shared_ptr<Asset>& asset : assets) {
        // The list is const but the assets behind its pointers aren't. One listed twice is
        // multiplied twice: 5 by 2 becomes 20.
        if (AssetCountable* entry = AsCountable(asset.get())) entry->Apply_Set(entry->Count() * factor);
    }
}
