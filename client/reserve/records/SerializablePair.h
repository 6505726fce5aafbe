#pragma once

#include "engine/base/Fields.h"

/// A key and its value, as a record of their own.
template <class TKey, class TValue> struct SerializablePair {
    TKey Key = {};
    TValue Value = {};
    FIELDS(SerializablePair, Key, Value);
};
