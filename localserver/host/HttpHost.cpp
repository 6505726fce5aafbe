#include "localserver/host/HttpHost.h"

#include <thread>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/serializer.hpp>
#include <boost/beast/http/span_body.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/http/write.hpp>
#include <fmt/core.h>

#include "engine/base/Log.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "localserver/host/HostedSocket.h"

namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using Error = boost::system::error_code;
using Tcp = asio::ip::tcp;
using Routes = std::vector<HttpHost::Route>;
using hosting::BecomeWebSocket;
using hosting::Guarded;
using hosting::Places;
using hosting::Span;

HttpHost::Answer AnswerTo(http::request<http::string_body>& message, const Routes& routes) {
    if (message.count(http::field::origin) > 0) return {.status = 403};
    const std::string target(message.target());
    const std::string path = UnescapeUrl(target.substr(0, target.find('?')));
    for (const HttpHost::Route& route : routes) {
        const http::verb verb = route.method == HttpMethod::Get ? http::verb::get : http::verb::post;
        if (message.method() != verb || !path.starts_with(route.prefix)) continue;
        if (message.body().size() > route.longestBody) return {.status = 413};

        HttpHost::Request request{.rest = path.substr(route.prefix.size()), .body = std::move(message.body())};
        for (const auto& field : message) {
            request.headers.push_back({std::string(field.name_string()), std::string(field.value())});
        }
        try {
            return route.answer(request);
        } catch (...) {
            Log::Caught("HttpHost", route.prefix);
            return {.status = 500};
        }
    }
    return HttpHost::NotFound();
}

/// N of "bytes=N-". No other range is known here, and whoever asks for one gets all.
std::optional<size_t> StartOfRange(std::string_view range) {
    constexpr std::string_view kUnit = "bytes=";
    if (!range.starts_with(kUnit) || !range.ends_with('-')) return std::nullopt;
    return ParseNumber<size_t>(range.substr(kUnit.size(), range.size() - kUnit.size() - 1));
}

constexpr int kUnread = 256 << 10;      // bytes that the system takes for who doesn't read them
constexpr size_t kUnparsed = 64 << 10;  // bytes of a request that wait for the rest of their line

/// What all connections of a host share.
struct Hosted {
    const Routes routes;
    const double secondsForARequest;
    Places places;
};

/// Whatever is under way holds it alive. What is no HTTP ends it.
class Connection : public std::enable_shared_from_this<Connection> {
public:
    Connection(Tcp::socket socket, Hosted& host) : _socket(std::move(socket)), _host(host) {}

    /// The next one may take its time to begin, but not to end.
    void Read() {
        _request = {};
        if (_buffer.size() > 0) return ReadRequest();
        AwaitPeer(6 * _host.secondsForARequest);
        _socket.async_wait(Tcp::socket::wait_read, [self = shared_from_this()](Error error) {
            self->StopAwaiting();
            if (!error) self->ReadRequest();
        });
    }

private:
    /// Whatever it waits for ends with an error.
    void End() {
        Error ignored;
        _socket.close(ignored);
    }

    /// For so long at most, and with no more right to its place than others who are waited for.
    void AwaitPeer(double seconds) {
        _place.Take();
        _timer.expires_after(Span(seconds));
        _timer.async_wait([self = shared_from_this()](Error cancelled) {
            if (!cancelled) self->End();
        });
    }

    void StopAwaiting() {
        _place.Leave();
        _timer.cancel();
    }

    void ReadRequest() {
        AwaitPeer(_host.secondsForARequest);
        _parser.emplace();
        http::async_read_header(_socket, _buffer, *_parser, [self = shared_from_this()](Error error, size_t) {
            if (error) return self->Refuse(error);
            self->_parser->get()[http::field::expect] == "100-continue" ? self->InviteBody() : self->ReadBody();
        });
    }

    void InviteBody() {
        asio::async_write(
            _socket, asio::buffer("HTTP/1.1 100 Continue\r\n\r\n", 25),
            [self = shared_from_this()](Error error, size_t) { error ? self->StopAwaiting() : self->ReadBody(); });
    }

    void ReadBody() {
        http::async_read(_socket, _buffer, *_parser, [self = shared_from_this()](Error error, size_t) {
            if (error) return self->Refuse(error);
            self->StopAwaiting();
            self->_request = self->_parser->release();
            self->WriteWhenDue(AnswerTo(self->_request, self->_host.routes));
        });
    }

    /// Only who sends a body of more than a megabyte is told so.
    void Refuse(Error error) {
        StopAwaiting();
        _request.keep_alive(false);
        if (error == http::error::body_limit) Write({.status = 413});
    }

    void WriteWhenDue(HttpHost::Answer answer) {
        _timer.expires_after(Span(answer.delaySeconds));
        _timer.async_wait([self = shared_from_this(), due = std::move(answer)](Error) mutable {
            if (due.sent != HttpHost::Sent::Nothing && !self->HasHungUp()) self->Write(std::move(due));
        });
    }

    /// Writing would succeed all the same.
    bool HasHungUp() {
        char next = 0;
        const ssize_t count = recv(_socket.native_handle(), &next, 1, MSG_PEEK | MSG_DONTWAIT);
        return count == 0 || (count < 0 && errno != EAGAIN);
    }

    void Write(HttpHost::Answer answer) {
        if (answer.onUpgraded) return BecomeWebSocket(std::move(_socket), _request, answer.onUpgraded, _host.places);
        _body = answer.sharedBody ? answer.sharedBody : std::make_shared<std::string>(std::move(answer.body));
        _response = {static_cast<http::status>(answer.status), _request.version(), *_body};
        _response.set(http::field::content_type, answer.contentType);
        _response.keep_alive(_request.keep_alive());
        if (answer.sharedBody) KeepRange();
        _response.prepare_payload();
        const size_t size = _response.body().size();
        const size_t most = answer.sent == HttpHost::Sent::Half ? size / 2 : answer.mostBytes;
        const bool isWhole = answer.sent == HttpHost::Sent::All && size <= most;
        if (!isWhole) _response.body() = _response.body().first(most);
        _serializer.emplace(_response);
        AwaitPeer(3 * _host.secondsForARequest);
        WriteOn(isWhole, std::move(answer.onDelivered));
    }

    /// Of the response, if the request names one.
    void KeepRange() {
        const std::optional<size_t> start = StartOfRange(_request[http::field::range]);
        if (!start) return;
        const size_t size = _body->size();
        const bool isWithin = *start < size;
        _response.result(isWithin ? http::status::partial_content : http::status::range_not_satisfiable);
        _response.set(http::field::content_range, isWithin ? fmt::format("bytes {}-{}/{}", *start, size - 1, size)
                                                           : fmt::format("bytes */{}", size));
        _response.body() = _response.body().subspan(isWithin ? *start : size);
    }

    /// Who goes on reading has his place anew.
    void WriteOn(bool isWhole, std::function<void()> onDelivered) {
        http::async_write_some(_socket, *_serializer, [=, self = shared_from_this()](Error error, size_t) {
            if (!error && !self->_serializer->is_done()) {
                self->_place.Take();
                return self->WriteOn(isWhole, onDelivered);
            }
            self->StopAwaiting();
            self->_body.reset();
            if (error || !isWhole) return;
            if (onDelivered) onDelivered();
            if (self->_response.keep_alive()) return self->Read();
            self->_socket.shutdown(Tcp::socket::shutdown_send, error);
            self->AwaitPeer(self->_host.secondsForARequest);
            self->PassOver();
        });
    }

    /// Until the peer hangs up: closing while he still sends would take the answer from him.
    void PassOver() {
        _buffer.clear();
        _socket.async_read_some(_buffer.prepare(kUnparsed), [self = shared_from_this()](Error error, size_t) {
            if (error) return self->StopAwaiting();
            self->PassOver();
        });
    }

    Tcp::socket _socket;
    asio::steady_timer _timer{_socket.get_executor()};
    Hosted& _host;
    Places::Place _place{_host.places, [this] { End(); }};
    boost::beast::flat_buffer _buffer{kUnparsed};  // the parser's own limits leave out a chunk's line and the trailers
    std::optional<http::request_parser<http::string_body>> _parser;
    http::request<http::string_body> _request;
    std::shared_ptr<const std::string> _body;  // of the response
    http::response<http::span_body<const char>> _response;
    std::optional<http::response_serializer<http::span_body<const char>>> _serializer;
};

}  // namespace

class HttpHost::Listener {
public:
    Listener(Routes routes, double secondsForARequest) : _host{std::move(routes), secondsForARequest} {
        _endpoint = _acceptor.local_endpoint();
        _acceptor.non_blocking(true);
        Accept();
        _thread = std::thread([this] { _io.run(); });
    }

    ~Listener() {
        _io.stop();
        _thread.join();
    }

    std::string Address() const { return _endpoint.address().to_string() + ':' + std::to_string(_endpoint.port()); }

    void Post(std::function<void()> work, double delaySeconds) {
        asio::post(_io, [this, work = std::move(work), delaySeconds] {
            if (delaySeconds <= 0) return Guarded(work);
            const auto timer = std::make_shared<asio::steady_timer>(_io, Span(delaySeconds));
            timer->async_wait([timer, work](Error) { Guarded(work); });
        });
    }

private:
    /// Asks for a file only when somebody has come: without one it would fail even if nobody has.
    void Accept() {
        _acceptor.async_wait(Tcp::acceptor::wait_read, [this](Error error) {
            Tcp::socket socket = _acceptor.accept(error);
            if (error == asio::error::would_block) return Accept();
            if (error) return MakeRoom();
            socket.set_option(Tcp::no_delay(true), error);
            socket.set_option(Tcp::socket::send_buffer_size(kUnread), error);
            std::make_shared<Connection>(std::move(socket), _host)->Read();
            Accept();
        });
    }

    /// When this process may open no more files. With nobody to make room, the next attempt would fail at once too.
    void MakeRoom() {
        if (_host.places.MakeRoom()) return Accept();
        _pause.expires_after(Span(0.1));
        _pause.async_wait([this](Error cancelled) {
            if (!cancelled) Accept();
        });
    }

    Hosted _host;
    asio::io_context _io;
    Tcp::acceptor _acceptor{_io, {asio::ip::address_v4::loopback(), 0}};
    asio::steady_timer _pause{_io};
    Tcp::endpoint _endpoint;
    std::thread _thread;
};

HttpHost::HttpHost(std::vector<Route> routes, double secondsForARequest)
    : _listener(std::make_unique<Listener>(std::move(routes), secondsForARequest)), _address(_listener->Address()) {}

HttpHost::~HttpHost() = default;

void HttpHost::Post(std::function<void()> work, double delaySeconds) { _listener->Post(std::move(work), delaySeconds); }
