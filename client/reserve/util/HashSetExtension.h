#pragma once

#include "engine/values/OrderedSet.h"

template <class Key, class Keys> void AddRange(OrderedSet<Key>& set, const Keys& keys) {
    for (const auto& key : keys) set.Add(key);
}

/// Those of the first, then those that only the second has.
template <class Key> OrderedSet<Key> Merge(OrderedSet<Key> first, const OrderedSet<Key>& second) {
    AddRange(first, second);
    return first;
}
