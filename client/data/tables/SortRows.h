#pragma once

#include <algorithm>
#include <functional>
#include <vector>

/// Rows of one table by a rising field, or by what a function makes of them. Equal ones take the order of the file,
/// which is that of their addresses.
template <class Row> void SortRows(std::vector<const Row*>& rows, auto keyOf) {
    std::ranges::sort(rows, {}, [&](const Row* row) { return std::pair(std::invoke(keyOf, *row), row); });
}
