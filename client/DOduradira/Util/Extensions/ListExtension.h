#pragma once

#include <stdexcept>
#include <vector>

#include "engine/values/Random.h"

// Where an empty list has no element to give, these answer T(): 0, false or null.

template <class List> constexpr bool CheckIndex(const List& list, int64_t index) {
    return index >= 0 && index < std::ssize(list);
}

namespace detail {

template <class List> size_t RandomIndex(const List& list) { return Random::Shared().NextInt64(0, std::ssize(list)); }

template <class T> T TakeAt(std::vector<T>& list, size_t index) {
    T taken = std::move(list[index]);
    list.erase(list.begin() + index);
    return taken;
}

}  // namespace detail

template <class T> T Dequeue(std::vector<T>& list) { return list.empty() ? T() : detail::TakeAt(list, 0); }

template <class List> auto SelectRandom(const List& list) {
    using T = std::iter_value_t<decltype(std::begin(list))>;
    return std::empty(list) ? T() : list[detail::RandomIndex(list)];
}

template <class T> T SelectRandomDequeue(std::vector<T>& list) {
    return list.empty() ? T() : detail::TakeAt(list, detail::RandomIndex(list));
}

/// In place of the first element with the same key, or at the end.
template <class T, class Key> void ReplaceOrAdd(std::vector<T>& list, const T& item, Key T::* key) {
    for (T& known : list) {
        if (known.*key != item.*key) continue;
        known = item;
        return;
    }
    list.push_back(item);
}

/// The last element takes its place. Nothing happens for an index that the list lacks.
template <class T> void RemoveUnorderedAt(std::vector<T>& list, int64_t index) {
    if (!CheckIndex(list, index)) return;
    std::swap(list[index], list.back());
    list.pop_back();
}

/// Exchanges so many random pairs. For an even shuffle there is Random::Shuffle.
template <class T> void Shuffle(std::vector<T>& list, int32_t swapCount) {
    for (int32_t i = 0; i < swapCount && !list.empty(); ++i) {
        const size_t first = detail::RandomIndex(list);
        std::swap(list[first], list[detail::RandomIndex(list)]);
    }
}

/// Never removes.
template <class T> void FillCount(std::vector<T>& list, int32_t count) {
    if (std::ssize(list) < count) list.resize(count);
}

template <class T> void SetCount(std::vector<T>& list, int32_t count) {
    if (count < 0) throw std::out_of_range("A list can't have a negative count");
    list.resize(count);
}

/// Every element becomes T().
template <class Array> void Reset(Array& array) {
    for (auto&& element : array) element = {};
}

struct ArrayUtil {
    /// At an index from 0 to the size; any other throws std::out_of_range.
    template <class T> static bool Insert(std::vector<T>& array, std::type_identity_t<T> item, int64_t index) {
        if (index < 0 || index > std::ssize(array)) throw std::out_of_range("The array has no such place");
        array.insert(array.begin() + index, std::move(item));
        return true;
    }

    // Beside the first element that matches. False when none does.
    template <class T> static bool InsertBefore(std::vector<T>& array, std::type_identity_t<T> item, auto matches) {
        return InsertBeside<T>(array, item, matches, 0);
    }
    template <class T> static bool InsertAfter(std::vector<T>& array, std::type_identity_t<T> item, auto matches) {
        return InsertBeside<T>(array, item, matches, 1);
    }

private:
    template <class T> static bool InsertBeside(std::vector<T>& array, T& item, auto& matches, int64_t offset) {
        for (int64_t i = 0; i < std::ssize(array); ++i) {
            if (matches(array[i])) return Insert(array, std::move(item), i + offset);
        }
        return false;
    }
};
