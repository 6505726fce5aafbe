#pragma once

#include <compare>
#include <cstdint>
#include <string>

/// A key of two parts, ordered by the first and then by the second.
template <class A, class B> struct CompositeKey {
    A value1;
    B value2;

    auto operator<=>(const CompositeKey&) const = default;
};

template <class A, class B> struct std::hash<CompositeKey<A, B>> {
    size_t operator()(const CompositeKey<A, B>& key) const {
        const auto first = uint32_t(hash<A>()(key.value1));
        const auto second = uint32_t(hash<B>()(key.value2));
        return first * uint32_t(-1521134295) + second + uint32_t(-1369935551);
    }
};
