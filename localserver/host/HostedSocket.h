#pragma once

#include <chrono>
#include <functional>
#include <list>

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/http/string_body.hpp>

#include "localserver/host/HttpHost.h"

// The WebSockets of an HttpHost, and what both run their work with.

namespace hosting {

/// Of the peers that a host waits for. When there are too many, whoever has kept it waiting longest makes room: so
/// nobody can take all places, whatever he leaves undone.
class Places {
public:
    class Place {
    public:
        /// None yet. `end` lets go of the peer.
        Place(Places& places, std::function<void()> end) : _places(places), _end(std::move(end)) {}
        Place(const Place&) = delete;
        Place& operator=(const Place&) = delete;
        ~Place() { Leave(); }

        /// The last one, also for who has another.
        void Take();
        void Leave() { _places._taken.remove(this); }

    private:
        friend Places;
        Places& _places;
        const std::function<void()> _end;
    };

    /// False when nobody is there.
    bool MakeRoom();

private:
    std::list<Place*> _taken;
};

/// Answers a request for a WebSocket. It holds itself alive while it lasts.
void BecomeWebSocket(boost::asio::ip::tcp::socket connection,
                     const boost::beast::http::request<boost::beast::http::string_body>& request,
                     const std::function<void(const std::shared_ptr<HttpHost::Socket>&)>& onUpgraded, Places& places);

std::chrono::milliseconds Span(double seconds);

/// What it throws is logged, and the host goes on.
void Guarded(const std::function<void()>& work);

}  // namespace hosting
