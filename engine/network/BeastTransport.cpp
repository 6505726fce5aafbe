// The real WebSocketTransport: all connections on one thread. No other source of the engine pays for these headers.

#include <algorithm>
#include <deque>
#include <thread>

#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <boost/beast/websocket/stream.hpp>

#include "engine/network/WebSocketTransport.h"

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
using Error = boost::system::error_code;
using Tcp = asio::ip::tcp;
using Tls = asio::ssl::stream<Tcp::socket>;

// 16 << 20 is 16,777,216 bytes.
constexpr size_t kMostBytes = 16 << 20;  // of one message that arrives, and of all that wait to be sent

/// All but Send and BeginToClose runs on the transport's thread. Whatever is under way holds it alive.
template <class Stream> class Link final : public WebSocketLink, public std::enable_shared_from_this<Link<Stream>> {
public:
    // For a plain socket the tls pack is empty, for Tls it is the shared context, so one
    // constructor serves both streams. The wait is cut to whole milliseconds: 2.5 seconds become
    // 2500.
    Link(Url url, std::vector<HttpHeader> headers, WebSocketEvents events, double waitSeconds, asio::io_context& io,
         auto&... tls)
        : WebSocketLink(std::move(events)),
          _url(std::move(url)),
          _headers(std::move(headers)),
          _wait(int64_t(waitSeconds * 1000)),
          _resolver(io),
          _deadline(io),
          _socket(io, tls...) {
        _socket.read_message_max(kMostBytes);
    }

    // This can't be part of the constructor: Post calls shared_from_this, which works only once a
    // shared_ptr owns the link.
    void Start() {
        Post([this] { Resolve(); });
    }

    bool Send(std::string text) override {
        // The limit is tested before the text is added, so the last one taken may go beyond it.
        // The count is atomic because it grows here on the caller's thread and shrinks in Written
        // on the transport's.
        if (_queuedBytes > kMostBytes) return false;
        _queuedBytes += text.size();
        Post([this, text = std::move(text)]() mutable {
            _queue.push_back(std::move(text));
            // A stream allows only one write at a time. The text that finds the queue empty starts
            // the writing; later ones are picked up by Written.
            if (_queue.size() == 1) WriteNext();
        });
        return true;
    }

private:
    static constexpr bool kIsSecure = std::is_same_v<Stream, Tls>;

    void BeginToClose() override {
        Post([this] {
            // Before the handshake there is nobody to send a close frame to, so the connection is
            // simply cut.
            if (!_hasShakenHands) return End();
            _shallClose = true;
            SetDeadline();
            // With texts still waiting, the chain of Written and WriteNext sends them first and
            // then closes, all within the deadline set above.
            if (_queue.empty()) WriteNext();
        });
    }

    void Post(std::function<void()> work) {
        // The state is looked at when the work runs, not when it is posted, so work that was still
        // waiting when the link closed is dropped.
        asio::post(_resolver.get_executor(), [self = this->shared_from_this(), work = std::move(work)] {
            if (self->State() != WebSocketState::Closed) work();
        });
    }

    /// What follows a step, if that has gone well.
    auto Then(void (Link::*next)()) {
        // The handler's share in the link keeps it alive during the step. The further arguments,
        // such as byte counts or the endpoint, are ignored, so one handler fits all steps. A close
        // by the other side is a regular end and therefore carries no error text.
        return [self = this->shared_from_this(), next](Error error, const auto&...) {
            if (error) return self->End(error == beast::websocket::error::closed ? "" : error.message());
            if (self->State() != WebSocketState::Closed) (*self.*next)();
        };
    }

    void SetDeadline() {
        // Setting a new time cancels the wait before it, whose handler then gets an error and does
        // nothing.
        _deadline.expires_after(_wait);
        _deadline.async_wait([self = this->shared_from_this()](Error cancelled) {
            if (!cancelled) self->End("The server has not answered in time");
        });
    }

    void Resolve() {
        // An address that could not be parsed arrives as an empty Url, whose scheme matches
        // neither, and is refused here.
        if (_url.scheme != (kIsSecure ? "wss" : "ws")) return End("The address is not one of a WebSocket");
        if (!std::ranges::all_of(_headers, &HttpHeader::CanBeSent)) return End("A header holds what can't be sent");
        // This one deadline covers the look-up, connecting, TLS and the handshake together, until
        // Open cancels it.
        SetDeadline();
        const std::string port = !_url.port.empty() ? _url.port : kIsSecure ? "443" : "80";
        // This machine, as for HTTP, also where no hosts file says so.
        const std::string host = _url.host == "localhost" ? "127.0.0.1" : _url.host;
        // The bare this stays valid because the handler also holds then, which has a share in the
        // link.
        _resolver.async_resolve(host, port, [this, then = Then(&Link::Connect)](Error error, auto found) {
            _endpoints = std::move(found);
            then(error);
        });
    }

    void Connect() { asio::async_connect(beast::get_lowest_layer(_socket), _endpoints, Then(&Link::Secure)); }

    void Secure() {
        Error ignored;
        // Short messages would otherwise be held back to be sent together. A failure costs only
        // speed, so it is ignored.
        beast::get_lowest_layer(_socket).set_option(Tcp::no_delay(true), ignored);
        if constexpr (kIsSecure) {
            SSL* const tls = _socket.next_layer().native_handle();
            const char* const host = _url.host.c_str();
            const bool isNumber = X509_VERIFY_PARAM_set1_ip_asc(SSL_get0_param(tls), host);
            if (!isNumber && !(SSL_set1_host(tls, host) && SSL_set_tlsext_host_name(tls, host))) {
                return End("The host's name can't be verified");
            }
            _socket.next_layer().async_handshake(Tls::client, Then(&Link::ShakeHands));
        } else {
            ShakeHands();
        }
    }

    void ShakeHands() {
        // Set replaces a field of the same name, so of two such headers the later one is sent.
        _socket.set_option(beast::websocket::stream_base::decorator([this](beast::websocket::request_type& request) {
            for (const auto& [name, value] : _headers) request.set(name, value);
        }));
        _socket.async_handshake(_url.Authority(), _url.Target(), Then(&Link::Open));
    }

    void Open() {
        // From here on BeginToClose says goodbye with a close frame. The deadline goes, since an
        // open connection may be silent for as long as it likes.
        _hasShakenHands = true;
        _deadline.cancel();
        Opened();
        Read();
    }

    void Read() { _socket.async_read(_arrived, Then(&Link::Deliver)); }

    void Deliver() {
        // Only text messages are passed on; binary ones are dropped.
        if (_socket.got_text()) Received(beast::buffers_to_string(_arrived.data()));
        // A read appends to the buffer, so without this the next message would begin with the last
        // one.
        _arrived.clear();
        // A read has to be under way all the time, as pings and the other side's close frame are
        // handled only within one.
        Read();
    }

    void WriteNext() {
        if (!_queue.empty()) {
            // The buffer only points at the text, so the text stays in the queue until Written. A
            // deque does not move its elements when others are pushed behind them.
            _socket.async_write(asio::buffer(_queue.front()), Then(&Link::Written));
        } else if (_shallClose) {
            _socket.async_close(beast::websocket::close_code::normal, Then(&Link::Closed));
        }
    }

    void Written() {
        _queuedBytes -= _queue.front().size();
        _queue.pop_front();
        WriteNext();
    }

    void Closed() { End(); }

    void End(std::string error = {}) {
        Error ignored;
        // Whatever is still under way then comes back to its handler, and the link's memory goes
        // with the last of these.
        _resolver.cancel();
        _deadline.cancel();
        beast::get_lowest_layer(_socket).close(ignored);
        Ended(std::move(error));
    }

    const Url _url;
    const std::vector<HttpHeader> _headers;
    const std::chrono::milliseconds _wait;
    Tcp::resolver _resolver;
    Tcp::resolver::results_type _endpoints;
    asio::steady_timer _deadline;
    beast::websocket::stream<Stream, false> _socket;  // false: without compression
    beast::flat_buffer _arrived;
    std::deque<std::string> _queue;  // its first is being written
    std::atomic<size_t> _queuedBytes = 0;
    // Plain flags will do, because only the transport's thread touches them.
    bool _hasShakenHands = false, _shallClose = false;
};

class BeastTransport final : public WebSocketTransport {
public:
    explicit BeastTransport(std::string trusted) : _trusted(std::move(trusted)) {}

    ~BeastTransport() override {
        // Run returns after the handler it is in, and the join makes sure that the thread has left
        // the members before they are destroyed.
        _io.stop();
        _thread.join();
    }

    std::shared_ptr<WebSocketLink> Connect(Url url, std::vector<HttpHeader> headers, WebSocketEvents events,
                                           double waitSeconds) override {
        // Any scheme but wss gets a plain link, which refuses all but ws in Resolve. A wrong
        // address is thus reported like any other failure.
        if (url.scheme == "wss")
            return Start<Tls>(std::move(url), std::move(headers), std::move(events), waitSeconds, _io, _tls);
        return Start<Tcp::socket>(std::move(url), std::move(headers), std::move(events), waitSeconds, _io);
    }

private:
    template <class Stream, class... Args> static std::shared_ptr<WebSocketLink> Start(Args&&... args) {
        const auto link = std::make_shared<Link<Stream>>(std::forward<Args>(args)...);
        link->Start();
        return link;
    }

    static asio::ssl::context StrictTls() {
        asio::ssl::context tls(asio::ssl::context::tls_client);
        SSL_CTX_set_min_proto_version(tls.native_handle(), TLS1_2_VERSION);
        tls.set_verify_mode(asio::ssl::verify_peer);
        return tls;
    }

    /// Reading those of the system takes longer than a frame, so the thread does it before its first handshake.
    void LoadTrusted() {
        // No error is reported from here. If no certificate could be loaded, the TLS handshakes
        // fail.
        Error leavesNobodyTrusted;
        if (_trusted.empty()) {
            _tls.set_default_verify_paths(leavesNobodyTrusted);
        } else {
            _tls.add_certificate_authority(asio::buffer(_trusted), leavesNobodyTrusted);
        }
    }

    const std::string _trusted;  // certificates; empty for those of the system
    asio::ssl::context _tls = StrictTls();
    asio::io_context _io{1};
    // Without this, run would return as soon as there is nothing to do, which is before the first
    // connection.
    asio::executor_work_guard<asio::io_context::executor_type> _staysAwake{_io.get_executor()};
    // Members are made in the order of their declaration. The thread uses those above, so it has
    // to stay the last.
    std::thread _thread{[this] {
        LoadTrusted();
        _io.run();
    }};
};

}  // namespace

WebSocketTransport& WebSocketTransport::Real() {
    static BeastTransport transport("");
    return transport;
}

std::unique_ptr<WebSocketTransport> WebSocketTransport::Trusting(const std::string& certificates) {
    return std::make_unique<BeastTransport>(certificates);
}
