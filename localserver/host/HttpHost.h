#pragma once

#include <functional>
#include <memory>

#include "engine/network/Http.h"

/// Answers HTTP and WebSockets on a free port of the loopback address, on a thread of its own, for as long as it lives.
class HttpHost {
public:
    struct Request {
        std::string rest;  // of the path, behind the prefix: unescaped, without the query, and not to be trusted
        std::vector<HttpHeader> headers;
        std::string body;
    };

    /// How much of an answer goes out. After less than all, the connection ends.
    enum class Sent { All, Half, Nothing };

    /// One text for a WebSocket.
    struct Frame {
        std::string text;
        double delaySeconds = 0;  // those after it wait too
        Sent sent = Sent::All;
        bool isLast = false;  // the socket is then closed in good order
    };

    /// A WebSocket, for the host's thread. The host holds it while it lasts; others keep no more than a weak_ptr.
    class Socket {
    public:
        virtual ~Socket() = default;
        virtual void Send(Frame frame) = 0;

        std::function<void(std::string_view text)> onText;
        std::function<void()> onEnd;  // never from within Send
    };

    struct Answer {
        int32_t status = 200;
        std::string contentType = "application/json";
        std::string body;
        /// In its place, for what many may be sent at once. "Range: bytes=N-" asks for the rest of it, with a 206.
        std::shared_ptr<const std::string> sharedBody;
        double delaySeconds = 0;  // other requests are served meanwhile
        Sent sent = Sent::All;
        size_t mostBytes = std::string::npos;  // of the body; a longer one breaks off there, and the connection ends
        std::function<void()> onDelivered;     // all of it has left, for a client that had not hung up
        /// With this the connection becomes a WebSocket, if the request asks for one.
        std::function<void(const std::shared_ptr<Socket>&)> onUpgraded;
    };

    struct Route {
        HttpMethod method;
        std::string prefix;  // of the path
        std::function<Answer(const Request&)> answer;
        size_t longestBody = 20'000;  // of a request, up to a megabyte; beyond it the status is 413
    };

    /// The first route that fits answers. Without one the status is 404, and 500 when it throws.
    /// A request with an Origin gets 403: so browsers mark the posts and WebSockets of a web page, and any page can
    /// reach this machine.
    /// A request that has begun and does not end in time ends its connection. So does whoever doesn't read its answer
    /// in three times that, or asks for nothing in six times. When the next one finds no room, whoever has kept the
    /// host waiting longest goes earlier.
    explicit HttpHost(std::vector<Route> routes, double secondsForARequest = 20);
    ~HttpHost();

    static Answer NotFound() { return {.status = 404}; }

    /// Runs it on the host's thread, unless the host ends before. For any thread; what it throws is logged.
    void Post(std::function<void()> work, double delaySeconds = 0);

    /// "127.0.0.1:40123"
    const std::string& Address() const { return _address; }

private:
    class Listener;

    std::unique_ptr<Listener> _listener;
    std::string _address;
};
