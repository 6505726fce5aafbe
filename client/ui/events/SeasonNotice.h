#pragma once

#include "client/DOduradira/SharedWithServer/Define/StringId.h"
#include "client/ui/framework/CompGUIWindow.h"

/// Waits until that Unix time in milliseconds, says that the event is over, and leaves its window when the player has
/// heard it. To be started on that window.
Routine AwaitSeasonEnd(Ref<CompGUIWindow> window, int64_t endTimeMs,
                       std::string text = StringId::Str_UI_Event_SeasonEndDesc);
