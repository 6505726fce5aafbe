#pragma once

#include "engine/objects/Component.h"

/// Shows or hides a widget or object. One that the template leaves out is skipped.
template <class T> void Show(const Ref<T>& what, bool isShown = true) {
    if (!what) return;
    if constexpr (std::is_same_v<T, GameObject>)
        what->SetActive(isShown);
    else
        what->Object().SetActive(isShown);
}

void Hide(const auto&... what) { (Show(what, false), ...); }
