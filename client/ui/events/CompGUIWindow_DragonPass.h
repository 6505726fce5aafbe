#pragma once

#include "client/net/commands/PassCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

/// The passes that the player advances by hatching and merging.
class CompGUIWindow_DragonPass : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DragonPass;

    int32_t tabType = 0;

    void SetData(const ResDragonPassInfo& passes, bool isFirst);

    FIELDS(CompGUIWindow_DragonPass);
};
