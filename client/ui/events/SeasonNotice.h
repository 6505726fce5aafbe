#pragma once

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/ui/framework/CompGUIWindow.h"

/// For a window that shows what ends: at that Unix time in milliseconds it says so, and leaves the window when the
/// player has heard it. Each call takes the place of the last; 0 for no end.
void LeaveAtSeasonEnd(CompGUIWindow& window, int64_t endTimeMs,
                      std::string_view text = StringId::Str_UI_Event_SeasonEndDesc);
