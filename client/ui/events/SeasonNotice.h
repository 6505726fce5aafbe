#pragma once

#include "client/ui/framework/CompGUIWindow.h"

/// Waits until that Unix time in milliseconds, says that the event is over, and leaves its window when the player has
/// heard it. To be started on that window.
Routine AwaitSeasonEnd(Ref<CompGUIWindow> window, int64_t endTimeMs);
