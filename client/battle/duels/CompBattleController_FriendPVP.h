#pragma once

#include "client/battle/duels/CompBattleController_PVP.h"

class CompBattleUIFriendPVP_Result;

/// A match that counts for nothing. The server hears nothing of its end.
class CompBattleController_FriendPVP : public CompBattleController_PVP {
protected:
    Routine CR_End(bool isWin) override;

private:
    Ref<CompBattleUIFriendPVP_Result> pvpResult;

    FIELDS(CompBattleController_FriendPVP, pvpResult);
};
