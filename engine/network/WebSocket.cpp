/*
 * Wraps a link from the transport for its owner, who sends and closes through it. An address that
 * can't be parsed goes on as an empty Url, for the transport to refuse.
 */
#include "engine/network/WebSocket.h"

#include "engine/device/Outside.h"
#include "engine/network/WebSocketTransport.h"

WebSocket::WebSocket(const std::string& address, WebSocketEvents events, std::vector<HttpHeader> headers,
                     double waitSeconds)
    : _link(Outside<WebSocketTransport>().Connect(Url::Parse(address).value_or(Url()), std::move(headers),
                                                  std::move(events), waitSeconds)) {}

WebSocket::~WebSocket() { _link->Abandon(); }

WebSocketState WebSocket::State() const { return _link->State(); }
bool WebSocket::Send(std::string text) { return IsOpen() && _link->Send(std::move(text)); }
void WebSocket::Close() { _link->Close(); }
