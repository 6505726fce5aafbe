#pragma once

#include "engine/layout/LayoutRole.h"
#include "engine/widgets/CellList.h"

namespace detail::layout {

/// One tab as it was last shown.
struct WatchedTab {
    Ref<Control> control;
    Ref<HasLayoutRole> group;
    int32_t index = 0;
    bool wasChosen = false;

    bool IsChosen() const;
};

/// What one arrangement leaves to the next.
struct Memory {
    std::vector<WatchedTab> tabs;
    size_t page = 0;  // of the containers that are tabs
    bool mustTurnPage = false;
    std::vector<std::pair<Ref<GameObject>, bool>> beganHidden;  // for each page that it has seen
    std::vector<std::pair<Ref<CellList>, Vector2>> cellSizes;   // that it has chosen

    bool HasOtherTab() const;
};

}  // namespace detail::layout
