/*
 * Holds at most one callback with its type, and lets two flags decide whether it may be set or
 * played.
 */
#include "client/game/main/ReservedNextUserActionInfo.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Text.h"

std::string ReservedNextUserActionInfo::ReservedMessage() { return Text(StringId::Str_UI_Etc_ReservedDailyBoss); }

bool ReservedNextUserActionInfo::Set_ReservedNextAction(ReservedNextActionType type, Callback<> action) {
    if (type == ReservedNextActionType::Null || !action || !Can_SetReservedNextAction()) return false;
    _type = type;
    _action = std::move(action);
    return true;
}

bool ReservedNextUserActionInfo::Play_Action() {
    if (!CanPlayAction()) return false;
    // Set before the call, so that an action that comes back here can neither play itself again
    // nor reserve another.
    _isPlaying = true;
    _action();
    return true;
}
