#pragma once

#include <stdexcept>

#include "engine/values/OrderedMap.h"

/// An OrderedMap in all but its XML, where the entries stand by key.
template <class Key, class Value> class SortedSerializableDictionary : public OrderedMap<Key, Value> {
public:
    using OrderedMap<Key, Value>::OrderedMap;
};

template <class Key, class Value> struct TypeOf<SortedSerializableDictionary<Key, Value>> {
    static constexpr Type kValue = [] {
        Type type = kType<OrderedMap<Key, Value>>;
        type.isSortedInXml = true;
        return type;
    }();
};

/// One entry for each element, in their order. Throws std::invalid_argument when two have the same key.
auto ToSortedSerializableDictionary(const auto& source, const auto& keyOf, const auto& valueOf) {
    using Key = std::remove_cvref_t<decltype(keyOf(*source.begin()))>;
    using Value = std::remove_cvref_t<decltype(valueOf(*source.begin()))>;
    SortedSerializableDictionary<Key, Value> map;
    for (const auto& element : source) {
        if (!map.Add(keyOf(element), valueOf(element))) throw std::invalid_argument("two elements have the same key");
    }
    return map;
}
