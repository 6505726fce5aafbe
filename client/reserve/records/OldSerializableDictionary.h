#pragma once

#include "engine/values/OrderedMap.h"

/// An OrderedMap, with the same XML. Records of old have it.
template <class Key, class Value> class OldSerializableDictionary : public OrderedMap<Key, Value> {
public:
    using OrderedMap<Key, Value>::OrderedMap;
    OldSerializableDictionary() = default;
    explicit OldSerializableDictionary(OrderedMap<Key, Value> entries) : OrderedMap<Key, Value>(std::move(entries)) {}

    /// Only an editor looks for the key, and names the table where it is missing.
    bool Check_ContainsKey_forEditorOnly(const Key& /*key*/, std::string_view /*tableName*/) const { return true; }
    OrderedMap<Key, Value> Clone() const { return *this; }
};

template <class Key, class Value>
struct TypeOf<OldSerializableDictionary<Key, Value>> : TypeOf<OrderedMap<Key, Value>> {};
