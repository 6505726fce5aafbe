/*
 * Sits in front of the real HTTP and WebSocket transports and lets through what is addressed to
 * this machine. Both are replaced from construction on, and an address is checked before the real
 * transport sees it.
 */
#pragma once

#include "engine/device/Outside.h"
#include "engine/network/HttpTransport.h"
#include "engine/network/WebSocketTransport.h"

/// While it lives, the real network ends at this machine: all others can't be reached.
class OnlyLoopback final : private HttpTransport, private WebSocketTransport {
    void Start(std::shared_ptr<HttpExchange> exchange) override {
        if (!exchange->url.IsLoopback()) return exchange->Fail("Tests reach no other machine");
        HttpTransport::Real().Start(std::move(exchange));
    }

    std::shared_ptr<WebSocketLink> Connect(Url url, std::vector<HttpHeader> headers, WebSocketEvents events,
                                           double waitSeconds) override {
        // The caller is owed a link either way, so a foreign address gives way to an empty Url
        // instead of an early return.
        return WebSocketTransport::Real().Connect(url.IsLoopback() ? url : Url(), std::move(headers), std::move(events),
                                                  waitSeconds);
    }

    Replacement<HttpTransport> _asHttp{*this};
    Replacement<WebSocketTransport> _asSockets{*this};
};
