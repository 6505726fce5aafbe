#pragma once

#include "client/net/commands/FriendCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

/// Friends, requests and the search for new ones.
class FriendPop : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Friend;

    void setServerData(const ResFriendInfo& friends);

    FIELDS(FriendPop);
};
