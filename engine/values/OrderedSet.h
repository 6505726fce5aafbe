#pragma once

#include "engine/values/OrderedMap.h"

/// The keys of an OrderedMap alone, in the same order.
template <class Key> class OrderedSet {
    struct Nothing {};
    using Map = OrderedMap<Key, Nothing>;

public:
    using value_type = Key;
    using const_iterator = detail::SlotIterator<const typename Map::value_type, const Key>;

    OrderedSet() = default;
    OrderedSet(std::initializer_list<Key> keys) {
        for (const Key& key : keys) Add(key);
    }

    bool Contains(Map::KeyView key) const { return _map.Contains(key); }
    /// False when it was there already.
    bool Add(Map::KeyView key) { return _map.Add(key, {}) != nullptr; }
    /// False when it was not there.
    bool Remove(Map::KeyView key) { return _map.Remove(key); }
    void clear() { _map.clear(); }

    size_t size() const { return _map.size(); }
    bool empty() const { return _map.empty(); }
    const_iterator begin() const { return _map.begin().template Showing<const Key>(); }
    const_iterator end() const { return {}; }

private:
    Map _map;
};
