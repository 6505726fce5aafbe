#pragma once

#include "engine/base/Event.h"

/// Of all windows that an AutoLayout shows in motion, for whoever lets them be heard.
struct WindowEvents {
    static const Event<>& OnOpen();
    static const Event<>& OnClose();  // also of one that is hidden or destroyed at once, if it could be seen
};
