#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class HttpTransfer;
struct HttpAnswer;
struct ssl_st;

/// Made on the spot, and signed by itself.
struct TestCertificate {
    explicit TestCertificate(const std::string& names = "IP:127.0.0.1,DNS:localhost");

    std::string certificate, key;  // PEM
};

/// One connection, as the server sees it. What is read after the client has gone is empty.
class Peer {
public:
    struct Frame {
        enum Kind { Gone = 0, Text = 1, Binary = 2, Closing = 8, Ping = 9, Pong = 10 } kind = Gone;
        std::string bytes;
    };

    explicit Peer(int socket, ssl_st* tls) : _socket(socket), _tls(tls) {}

    std::string Read(size_t count);
    void Write(std::string_view bytes);
    void WaitUntilGone();

    /// Head and body, as they came.
    std::string ReadRequest();
    void Answer(std::string_view status, std::string_view body, std::string_view headerLines = {});

    /// Gives the request.
    std::string AcceptWebSocket();
    Frame ReadFrame();
    void WriteFrame(const Frame& frame);

private:
    int _socket;
    ssl_st* _tls;
};

/// Listens on a free port of this machine, and serves each connection on a thread of its own. Written on bare sockets,
/// so that it can misbehave in any way and shares no fault with the clients' libraries.
class LoopbackServer {
public:
    explicit LoopbackServer(std::function<void(Peer&)> serve, const TestCertificate* certificate = nullptr);
    ~LoopbackServer();

    /// "http://127.0.0.1:40123"
    std::string Address(std::string_view scheme, std::string_view host = "127.0.0.1") const;

private:
    struct Running;
    std::unique_ptr<Running> _running;
};

/// Waits for another thread. False if it has not come true within 20 seconds.
bool Eventually(const std::function<bool()>& isTrue);
/// The test fails if none has come by then.
HttpAnswer Await(const HttpTransfer& transfer);
