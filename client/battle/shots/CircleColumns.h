#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <vector>

/// Circles by the columns of the field that they reach into, so that a shot looks only at those near it.
class CircleColumns {
public:
    void Reset(size_t circleCount);
    void Add(uint32_t circle, float z, float radius);

    /// Those that may reach into this stretch, by rising numbers.
    template <class F> void VisitNear(float z, float radius, F visit) const {
        const size_t first = ColumnOf(z - radius), last = ColumnOf(z + radius);
        for (size_t word = 0; word < _wordsPerColumn; ++word) {
            uint64_t bits = 0;
            for (size_t column = first; column <= last; ++column) bits |= _bits[column * _wordsPerColumn + word];
            for (; bits; bits &= bits - 1) visit(uint32_t(64 * word) + std::countr_zero(bits));
        }
    }

private:
    /// What lies beyond the field belongs to its outermost columns.
    static size_t ColumnOf(float z);

    std::vector<uint64_t> _bits;  // column by column, one for each circle
    size_t _wordsPerColumn = 0;
};
