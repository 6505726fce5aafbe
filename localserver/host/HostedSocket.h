#pragma once

#include <chrono>

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/http/string_body.hpp>

#include "localserver/host/HttpHost.h"

// The WebSockets of an HttpHost, and what both run their work with.

namespace hosting {

/// Answers a request for a WebSocket, which holds itself alive while it lasts.
void BecomeWebSocket(boost::asio::ip::tcp::socket connection,
                     const boost::beast::http::request<boost::beast::http::string_body>& request,
                     const std::function<void(const std::shared_ptr<HttpHost::Socket>&)>& onUpgraded);

std::chrono::milliseconds Span(double seconds);

/// What it throws is logged, and the host goes on.
void Guarded(const std::function<void()>& work);

}  // namespace hosting
