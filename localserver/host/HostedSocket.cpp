/*
 * Runs a WebSocket from its handshake to its end. One chain of calls reads texts and hands them to
 * onText, while another writes the queued frames one by one, each after its delay. End closes the
 * connection, stops the timers and tells the owner. All sockets share a list of places, ordered by
 * when they were last heard from, and when it is too long the one that has been silent longest is
 * ended.
 */
#include "localserver/host/HostedSocket.h"

#include <deque>

#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket/stream.hpp>

#include "engine/base/Log.h"

namespace {

constexpr size_t kMostPlaces = 250;

namespace asio = boost::asio;
namespace http = boost::beast::http;
using Error = boost::system::error_code;
using Tcp = asio::ip::tcp;
using Upgraded = std::function<void(const std::shared_ptr<HttpHost::Socket>&)>;
using hosting::Guarded;
using hosting::Span;

/// It is always reading, which holds it alive.
class HostedSocket final : public HttpHost::Socket, public std::enable_shared_from_this<HostedSocket> {
public:
    // The place can end this socket from outside, when another one needs the room.
    HostedSocket(Tcp::socket socket, hosting::Places& places)
        : _stream(std::move(socket)), _place(places, [this] { End(); }) {
        _stream.read_message_max(kLongestText);
        // Also for peers that ignore the close, or have gone without a word.
        _stream.set_option(boost::beast::websocket::stream_base::timeout::suggested(boost::beast::role_type::server));
    }

    void Accept(const http::request<http::string_body>& request, const Upgraded& onUpgraded) {
        _stream.async_accept(request, [self = shared_from_this(), tell = onUpgraded](Error error) {
            // No place is taken yet and nobody has been told. The socket goes with its last
            // handler.
            if (error) return;
            self->_place.Take();
            // Before the first read, so the owner can set onText before a text arrives.
            Guarded([&] { tell(self); });
            self->Read();
        });
    }

    void Send(HttpHost::Frame frame) override {
        _unsent += frame.text.size();
        _queue.push_back(std::move(frame));
        if (_queue.back().isLast) Dismiss();
        // With more than one, a frame is already on its way, and Written goes on to the next.
        if (_queue.size() == 1) WriteWhenDue();
        // Posted, so that the socket does not end while its owner is still inside Send.
        if (_unsent > kMostUnsent) asio::post(_stream.get_executor(), [self = shared_from_this()] { self->End(); });
    }

private:
    static constexpr size_t kLongestText = 64 << 10;
    static constexpr size_t kMostUnsent = 1 << 20;  // for a peer that does not read

    /// A peer that ignores the last frame or the close would hold one of the files that this process may open.
    void Dismiss() {
        // Two seconds beyond all delays in the queue: frames of 0.5 and 1 second give 3.5.
        double seconds = 2;
        for (const HttpHost::Frame& frame : _queue) seconds += frame.delaySeconds;
        _farewell.expires_after(Span(seconds));
        _farewell.async_wait([self = shared_from_this()](Error cancelled) {
            if (!cancelled) self->End();
        });
    }

    void Read() {
        _stream.async_read(_arrived, [self = shared_from_this()](Error error, size_t) {
            if (error) return self->End();
            // Each message moves the socket to the back of the line, so busy ones are not ended
            // for room.
            self->_place.Take();
            if (self->onText) Guarded([&] { self->onText(boost::beast::buffers_to_string(self->_arrived.data())); });
            // The next read appends to the buffer, so without this the old text would come again
            // in front of the new.
            self->_arrived.clear();
            self->Read();
        });
    }

    void WriteWhenDue() {
        _timer.expires_after(Span(_queue.front().delaySeconds));
        _timer.async_wait([self = shared_from_this()](Error cancelled) {
            if (!cancelled) self->Write(self->_queue.front());
        });
    }

    // The buffer points into the queue's first frame, which therefore stays there until Written.
    // Frames added behind it do not move it in a deque.
    void Write(const HttpHost::Frame& frame) {
        if (frame.sent == HttpHost::Sent::Nothing) return End();
        const bool isWhole = frame.sent == HttpHost::Sent::All;
        const auto bytes = asio::buffer(frame.text, isWhole ? frame.text.size() : frame.text.size() / 2);
        // Half a frame goes out marked as unfinished, and then the connection ends, so the peer
        // never has a whole message.
        _stream.async_write_some(isWhole, bytes, [self = shared_from_this(), isWhole](Error error, size_t) {
            error || !isWhole ? self->End() : self->Written();
        });
    }

    void Written() {
        if (_queue.front().isLast) {  // it stays, so that nothing more is written
            return _stream.async_close(boost::beast::websocket::close_code::normal,
                                       [self = shared_from_this()](Error) {});
        }
        _unsent -= _queue.front().text.size();
        _queue.pop_front();
        if (!_queue.empty()) WriteWhenDue();
    }

    // May run more than once, as closing makes a pending read fail, which leads here again. The
    // owner is told only the first time.
    void End() {
        _place.Leave();
        Error ignored;
        _stream.next_layer().close(ignored);
        _timer.cancel();
        _farewell.cancel();
        onText = nullptr;
        if (onEnd) Guarded(std::exchange(onEnd, nullptr));
    }

    boost::beast::websocket::stream<Tcp::socket, false> _stream;  // false: without compression
    asio::steady_timer _timer{_stream.get_executor()}, _farewell{_stream.get_executor()};
    hosting::Places::Place _place;
    boost::beast::flat_buffer _arrived;
    std::deque<HttpHost::Frame> _queue;  // its first is on its way
    size_t _unsent = 0;                  // bytes in it
};

}  // namespace

void hosting::Places::Place::Take() {
    // A place stands in the list once at most, and taking it again puts it last.
    Leave();
    _places._taken.push_back(this);
    if (_places._taken.size() > kMostPlaces) _places.MakeRoom();
}

bool hosting::Places::MakeRoom() {
    if (_taken.empty()) return false;
    const Place& first = *_taken.front();
    // Out of the list before it is ended, as its End calls Leave on the same place.
    _taken.pop_front();
    first._end();
    return true;
}

// Parts of a millisecond are cut off: 0.0015 seconds become 1 millisecond.
std::chrono::milliseconds hosting::Span(double seconds) { return std::chrono::milliseconds(int64_t(seconds * 1000)); }

// An exception from an owner's callback is logged here instead of leaving the handler that called
// it, which still has to go on reading.
void hosting::Guarded(const std::function<void()>& work) {
    try {
        work();
    } catch (...) {
        Log::Caught("HttpHost");
    }
}

void hosting::BecomeWebSocket(Tcp::socket connection, const http::request<http::string_body>& request,
                              const Upgraded& onUpgraded, Places& places) {
    // Nobody here keeps the socket: its pending operations hold it from now on.
    std::make_shared<HostedSocket>(std::move(connection), places)->Accept(request, onUpgraded);
}
