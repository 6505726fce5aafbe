#pragma once

#include <concepts>
#include <ranges>
#include <utility>

#include "engine/objects/Component.h"

/// Shows or hides a widget or object. One that the template leaves out is skipped.
template <class T> void Show(const Ref<T>& what, bool isShown = true) {
    if (!what) return;
    if constexpr (std::is_same_v<T, GameObject>)
        what->SetActive(isShown);
    else
        what->Object().SetActive(isShown);
}

/// All of a list.
template <std::ranges::range List> void Show(const List& all, bool areShown = true) {
    for (const auto& one : all) Show(one, areShown);
}

/// Of a list, only what stands at this place, if any does.
template <std::ranges::range List> void ShowOnly(const List& all, std::integral auto place) {
    for (size_t i = 0; const auto& one : all) Show(one, std::cmp_equal(i++, place));
}

void Hide(const auto&... what) { (Show(what, false), ...); }
