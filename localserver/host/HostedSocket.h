#pragma once

#include <chrono>
#include <functional>
#include <list>

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/http/string_body.hpp>

#include "localserver/host/HttpHost.h"

// The WebSockets of an HttpHost, and what both run their work with.

namespace hosting {

/// So many peers can be waited for at once. For the next one room is made by the network address that has most of them,
/// and there by who has kept the host waiting longest. So nobody can take all places, whatever he leaves undone.
class Places {
public:
    class Place {
    public:
        /// None yet. `end` lets go of the peer.
        Place(Places& places, std::string address, std::function<void()> end)
            : _places(places), _address(std::move(address)), _end(std::move(end)) {}
        Place(const Place&) = delete;
        Place& operator=(const Place&) = delete;
        ~Place() { Leave(); }

        /// The last one, also for who has another.
        void Take();
        /// The first one, so that he makes room before all others from his address.
        void Yield();
        void Leave() { _places._taken.remove(this); }

    private:
        friend Places;
        Places& _places;
        const std::string _address;
        const std::function<void()> _end;
    };

    explicit Places(size_t count) : _count(count) {}

    /// False when nobody is there.
    bool MakeRoom();

private:
    const size_t _count;
    std::list<Place*> _taken;
};

/// Answers a request for a WebSocket from that network address. It holds itself alive while it lasts.
void BecomeWebSocket(boost::asio::ip::tcp::socket connection, const std::string& address,
                     const boost::beast::http::request<boost::beast::http::string_body>& request,
                     const std::function<void(const std::shared_ptr<HttpHost::Socket>&)>& onUpgraded, Places& places);

std::chrono::milliseconds Span(double seconds);

/// What it throws is logged, and the host goes on.
void Guarded(const std::function<void()>& work);

}  // namespace hosting
