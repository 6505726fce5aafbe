/*
 * Supplies the record that the JSON target reads, prints and reads again.
 */
#pragma once

#include "engine/values/BigInt.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"

enum class SampleGrade : uint8_t { Common, Rare };
NAMES(SampleGrade, Common, Rare);

/// A record with a field of every kind.
struct Sample {
    bool ok = false;
    int level = 0;
    uint64_t uid = 0;
    float speed = 0;
    double rate = 0;
    SampleGrade grade = SampleGrade::Common;
    std::string name;
    BigInt gold;
    DateTime time;
    std::array<int16_t, 2> pair{};
    // Samples within samples let the input nest records to a depth of its own choice.
    std::vector<Sample> pets;
    // A note can be there without a text, which differs from an empty one.
    OrderedMap<int, std::optional<std::string>> notes;

    FIELDS(Sample, ok, level, uid, speed, rate, grade, name, gold, time, pair, pets, notes);
};
