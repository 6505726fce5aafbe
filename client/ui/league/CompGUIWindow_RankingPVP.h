#pragma once

#include "client/net/commands/RankingCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

/// The league: opponents, the player's standing, and what the last season has brought.
class CompGUIWindow_RankingPVP : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::RankingPVP;

    ResRankingPVPBasic rankingRes;  // as the server has answered at the door

    FIELDS(CompGUIWindow_RankingPVP);
};
