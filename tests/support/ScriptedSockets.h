/*
 * Plays the far end of WebSockets in memory. An attempt to connect yields a Link that keeps the
 * address, the headers and the texts sent, while the test raises the events on it. The client and
 * `links` share ownership, so a link can still be looked at after the client has dropped it.
 */
#pragma once

#include <vector>

#include "engine/device/Outside.h"
#include "engine/network/WebSocketTransport.h"

/// While it lives, the test is the server of every WebSocket: `sockets.links.back()->Opened()`, then `Received(text)`
/// and `Ended(error)`.
class ScriptedSockets final : private WebSocketTransport {
public:
    class Link final : public WebSocketLink {
    public:
        Link(Url address, std::vector<HttpHeader> with, WebSocketEvents events)
            : WebSocketLink(std::move(events)), url(std::move(address)), headers(std::move(with)) {}

        const Url url;
        const std::vector<HttpHeader> headers;
        std::vector<std::string> sent;

    private:
        bool Send(std::string text) override {
            sent.push_back(std::move(text));
            return true;
        }
        // There is no far end to agree, so the end is reported within this very call.
        void BeginToClose() override { Ended(); }
    };

    std::vector<std::shared_ptr<Link>> links;  // one for each attempt

private:
    // The time to wait is ignored: an attempt stays pending until the test opens or ends it.
    std::shared_ptr<WebSocketLink> Connect(Url url, std::vector<HttpHeader> headers, WebSocketEvents events,
                                           double) override {
        return links.emplace_back(std::make_shared<Link>(std::move(url), std::move(headers), std::move(events)));
    }

    Replacement<WebSocketTransport> _replacement{*this};
};
