#pragma once

#include "client/net/commands/EventCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

/// A row of offers, each of which opens the next.
class CompGUIWindow_RelayShop : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::RelayShop;

    void SetData(int64_t eventId, std::vector<RelayEventInfo> eventInfo);

    FIELDS(CompGUIWindow_RelayShop);
};
