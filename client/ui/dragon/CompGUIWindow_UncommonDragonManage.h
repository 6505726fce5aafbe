#pragma once

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/ui/framework/CompGUIWindow.h"

/// All dragons of the player, and his deck for one mode.
class CompGUIWindow_UncommonDragonManage : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::UncommonDragonManage;
    struct Param {
        ModeId modeId = ModeId::Campaign;
        std::string teamPresetId;
    };

    Param param;

    FIELDS(CompGUIWindow_UncommonDragonManage);
};
