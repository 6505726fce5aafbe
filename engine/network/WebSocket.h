#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/network/Http.h"

class WebSocketLink;

enum class WebSocketState { Connecting, Open, Closing, Closed };

/// They run on the network's thread, one at a time, and shall only hand things on to the main thread. Each may be left
/// out. Every attempt ends with one `onClose`; if it has failed, `onError` comes just before.
struct WebSocketEvents {
    std::function<void()> onOpen;
    std::function<void(std::string text)> onMessage;
    std::function<void(std::string error)> onError;
    std::function<void()> onClose;
};

/// One connection for text messages, without sub-protocol or compression. It begins to connect when it is made. Nothing
/// here waits for the network or throws; certificates and host names are verified.
class WebSocket {
public:
    /// `address` is ws or wss, and `headers` go with the request for it. `waitSeconds` is how long connecting may take,
    /// and closing.
    WebSocket(const std::string& address, WebSocketEvents events, std::vector<HttpHeader> headers = {},
              double waitSeconds = 5);
    WebSocket(const WebSocket&) = delete;
    WebSocket& operator=(const WebSocket&) = delete;
    /// Closes it, and no event comes afterwards. It waits for one that is running, so don't hold a lock which that
    /// takes.
    ~WebSocket();

    WebSocketState State() const;
    bool IsOpen() const { return State() == WebSocketState::Open; }
    /// Whether it was queued: not unless it is open, nor while the server leaves megabytes untaken.
    bool Send(std::string text);
    /// After what is queued.
    void Close();

private:
    std::shared_ptr<WebSocketLink> _link;
};
