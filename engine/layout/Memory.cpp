/*
 * Tells whether a tab is chosen now, and whether that differs from what was last shown.
 */
#include "engine/layout/Memory.h"

#include <algorithm>

#include "engine/widgets/Toggle.h"

namespace detail::layout {

bool WatchedTab::IsChosen() const {
    if (const int32_t chosen = group ? group->ChosenTab() : -1; chosen >= 0) return chosen == index;
    // Without a control the old answer stands, so this tab reports no change.
    if (!control) return wasChosen;
    const Toggle* toggle = control->As<Toggle>();
    return toggle ? toggle->IsOn() : !control->interactable;
}

bool Memory::HasOtherTab() const {
    return std::ranges::any_of(tabs, [](const WatchedTab& tab) { return tab.IsChosen() != tab.wasChosen; });
}

}  // namespace detail::layout
