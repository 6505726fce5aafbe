/*
 * Adds up counts by key, copies a map's values into a list and draws a random entry, all in terms
 * of OrderedMap.
 */
#pragma once

#include <stdexcept>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "engine/values/Random.h"

template <class Key, std::integral Count>
void Accumulate(OrderedMap<Key, Count>& counts, typename OrderedMap<Key, Count>::KeyView key,
                std::type_identity_t<Count> amount) {
    counts[key] += amount;
}

template <class Key, std::integral Count>
void Accumulate(OrderedMap<Key, Count>& counts, const OrderedMap<Key, Count>& amounts) {
    for (const auto& [key, amount] : amounts) counts[key] += amount;
}

/// Appends its values to what the list holds.
template <class Key, class Value> void ToList(const OrderedMap<Key, Value>& map, std::vector<Value>& result) {
    for (const auto& [key, value] : map) result.push_back(value);
}

/// Throws std::logic_error for an empty map.
template <class Key, class Value> const std::pair<const Key, Value>& GetRandomEntry(const OrderedMap<Key, Value>& map) {
    // Without an entry there is nothing that the returned reference could name.
    if (map.empty()) throw std::logic_error("Dictionary is null or empty.");
    auto entry = map.begin();
    // The map is walked entry by entry, so a draw takes time in proportion to its size. The upper
    // bound is exclusive: 3 entries give 0 to 2 steps, which never reach the end. The reference
    // points into the map and must not outlive it.
    for (int64_t steps = Random().NextInt64(0, std::ssize(map)); steps > 0; --steps) ++entry;
    return *entry;
}
