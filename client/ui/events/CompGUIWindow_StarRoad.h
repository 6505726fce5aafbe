#pragma once

#include "client/ui/framework/CompGUIWindow.h"

/// The road of the stars that stages give, with its rewards and the contents that it opens.
class CompGUIWindow_StarRoad : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::StarRoad;

    int32_t tutorialGuideId = 0;  // the step to which the tutorial points; 0: none

    FIELDS(CompGUIWindow_StarRoad);
};
