/*
 * Keeps one row of bits for each three-metre column of the field and marks there which circles
 * reach into it. Reset must come before Add, with a count above every circle number.
 */
#include "client/battle/shots/CircleColumns.h"

#include <algorithm>

namespace {

constexpr float kColumnWidth = 3, kFieldStart = -48;  // metres
constexpr size_t kColumnCount = 32;

}  // namespace

// z = 0 gives 48 / 3 = column 16; z = 60 gives 36, clamped to 31.
size_t CircleColumns::ColumnOf(float z) {
    return size_t(std::clamp((z - kFieldStart) / kColumnWidth, 0.f, kColumnCount - 1.f));
}

void CircleColumns::Reset(size_t circleCount) {
    // Rounded up: 65 circles need 2 words.
    _wordsPerColumn = (circleCount + 63) / 64;
    _bits.assign(kColumnCount * _wordsPerColumn, 0);
}

void CircleColumns::Add(uint32_t circle, float z, float radius) {
    for (size_t column = ColumnOf(z - radius); column <= ColumnOf(z + radius); ++column) {
        _bits[column * _wordsPerColumn + circle / 64] |= uint64_t{1} << circle % 64;
    }
}
