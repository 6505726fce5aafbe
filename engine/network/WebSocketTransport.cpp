/*
 * Keeps a link's state and passes its events on. The state only moves forward, towards Closed, and
 * atomic exchanges decide who wins when the socket and the transport act at once.
 */
#include "engine/network/WebSocketTransport.h"

#include "engine/base/Log.h"

using enum WebSocketState;

template <class... Args> void WebSocketLink::Tell(const std::function<void(Args...)>& event, Args... args) {
    const std::lock_guard lock(_telling);
    try {
        if (event && !_isSilent) event(std::move(args)...);
    } catch (...) {
        Log::Caught("WebSocket");
    }
}

void WebSocketLink::Close() {
    // A failed exchange reloads `state`, so the loop ends once another caller has moved it to
    // Closing or Closed, and BeginToClose runs once at most.
    for (WebSocketState state = _state; state == Connecting || state == Open;) {
        if (_state.compare_exchange_weak(state, Closing)) return BeginToClose();
    }
}

void WebSocketLink::Abandon() {
    const std::lock_guard lock(_telling);
    _isSilent = true;
    Close();
}

void WebSocketLink::Opened() {
    if (WebSocketState connecting = Connecting; _state.compare_exchange_strong(connecting, Open)) Tell(_events.onOpen);
}

void WebSocketLink::Received(std::string text) {
    if (_state != Closed) Tell(_events.onMessage, std::move(text));
}

void WebSocketLink::Ended(std::string error) {
    const WebSocketState before = _state.exchange(Closed);
    if (before == Closed) return;
    // After a Close() an error is no longer news, so only onClose follows.
    if (before != Closing && !error.empty()) Tell(_events.onError, std::move(error));
    Tell(_events.onClose);
}
