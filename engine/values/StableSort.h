#pragma once

#include <algorithm>
#include <functional>
#include <vector>

/// By a rising key, which is a field or what a function makes of an item. Equal ones keep their order.
/// In place of std::stable_sort, in which clang 19 finds a deprecated call of Debian 12's own library.
template <class T, class KeyOf> void StableSort(std::vector<T>& items, KeyOf keyOf) {
    std::vector<std::pair<std::decay_t<std::invoke_result_t<KeyOf&, const T&>>, size_t>> order;
    order.reserve(items.size());
    for (const T& item : items) order.emplace_back(std::invoke(keyOf, item), order.size());
    std::sort(order.begin(), order.end());

    std::vector<T> sorted;
    sorted.reserve(items.size());
    for (const auto& [key, index] : order) sorted.push_back(std::move(items[index]));
    items = std::move(sorted);
}
