#pragma once

#include <algorithm>

#include "engine/base/Event.h"

struct EventUtil {
    /// Calls every handler, whatever those before it throw. Unlike RaiseGuarded it logs nothing.
    template <class... Args> static void TryInvoke(const Event<Args...>& event, std::type_identity_t<Args>... args) {
        event.RaiseCatching([](const auto&) {}, args...);
    }

    /// Takes out the handlers that code has added. What a template has wired stays.
    template <class... Args> static void ClearAdded(Event<Args...>& event) {
        if (std::ranges::all_of(event.Handlers(), Event<Args...>::WireOf)) return;
        Event<Args...> wired;
        for (const auto& handler : event.Handlers()) {
            if (Event<Args...>::WireOf(handler)) wired.AddUntyped(handler);
        }
        event = std::move(wired);
    }
};
