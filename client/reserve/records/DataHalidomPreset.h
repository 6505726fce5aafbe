/*
 * Keeps a numbered and named preset as a sorted map from 32-bit keys to 64-bit values.
 */
#pragma once

#include "client/data/player/SortedSerializableDictionary.h"

/// A saved choice of treasures.
struct DataHalidomPreset {
    int32_t presetIndex = 0;
    std::string presetName;
    SortedSerializableDictionary<int32_t, int64_t> useHalidomDic;

    // Taken from the map at each call, so it has no place in FIELDS.
    int32_t Count() const { return int32_t(useHalidomDic.size()); }

    FIELDS(DataHalidomPreset, presetIndex, presetName, useHalidomDic);
};
