#pragma once

#include <atomic>
#include <mutex>

#include "engine/network/Url.h"
#include "engine/network/WebSocket.h"

/// A transport's side of one WebSocket. It keeps the state and the order of events, so that these are the same with
/// all.
class WebSocketLink {
public:
    explicit WebSocketLink(WebSocketEvents events) : _events(std::move(events)) {}
    virtual ~WebSocketLink() = default;

    // For the socket.
    WebSocketState State() const { return _state; }
    virtual bool Send(std::string text) = 0;
    void Close();
    void Abandon();  // closes it and falls silent in one step, so that an open link never swallows a message

    // For the transport. Once it has ended they do nothing.
    void Opened();
    void Received(std::string text);
    void Ended(std::string error = {});  // empty: in good order

private:
    /// Called once, and leads to Ended.
    virtual void BeginToClose() = 0;

    template <class... Args> void Tell(const std::function<void(Args...)>& event, Args... args);

    const WebSocketEvents _events;
    std::atomic<WebSocketState> _state = WebSocketState::Connecting;
    std::recursive_mutex _telling;  // held during an event, which may destroy its own socket
    bool _isSilent = false;
};

class WebSocketTransport {
public:
    static WebSocketTransport& Real();
    /// Another real one, which trusts these certificates (PEM) in place of the system's. It must outlive its sockets.
    static std::unique_ptr<WebSocketTransport> Trusting(const std::string& certificates);

    virtual ~WebSocketTransport() = default;
    /// `url` is empty for an address that could not be read.
    virtual std::shared_ptr<WebSocketLink> Connect(Url url, std::vector<HttpHeader> headers, WebSocketEvents events,
                                                   double waitSeconds) = 0;
};
