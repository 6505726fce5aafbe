#pragma once

#include "engine/base/Event.h"

struct EventUtil {
    /// Calls every handler, whatever those before it throw. Unlike RaiseGuarded it logs nothing.
    template <class... Args> static void TryInvoke(const Event<Args...>& event, std::type_identity_t<Args>... args) {
        event.RaiseCatching([](const auto&) {}, args...);
    }
};
