/*
 * Runs a small real server on this machine, so network code can be tested over true sockets, with
 * or without TLS. The constructor finds a port and starts a thread that accepts connections; each
 * connection gets its own thread, which hands a Peer to the test's function. Peer reads and writes
 * raw bytes, HTTP messages or WebSocket frames on top of the same two calls. The destructor ends
 * it all in a fixed order, and the two waiting helpers serve the client's side.
 */
#include "tests/support/LoopbackServer.h"

#include <chrono>
#include <csignal>
#include <thread>
#include <vector>

#include <arpa/inet.h>
#include <fmt/core.h>
#include <gtest/gtest.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <unistd.h>

#include "engine/formats/Base64.h"
#include "engine/formats/Hash.h"
#include "engine/network/Http.h"

namespace {

template <class T> std::unique_ptr<T, void (*)(T*)> Own(T* made, void (*free)(T*)) { return {made, free}; }

std::string Printed(const std::function<void(BIO*)>& print) {
    // BIO_vfree returns nothing, as Own demands; BIO_free returns an int and would not fit.
    const auto memory = Own(BIO_new(BIO_s_mem()), BIO_vfree);
    print(memory.get());
    char* bytes = nullptr;
    const size_t count = BIO_get_mem_data(memory.get(), &bytes);
    // The bytes belong to the BIO, so they are copied before it is freed.
    return {bytes, count};
}

SSL_CTX* MakeContext(const TestCertificate& identity) {
    const std::string both = identity.certificate + identity.key;
    // The BIO reads from the string without copying it, so the string must outlive it. The
    // certificate stands first because it is read first.
    const auto text = Own(BIO_new_mem_buf(both.c_str(), -1), BIO_vfree);
    SSL_CTX* const context = SSL_CTX_new(TLS_server_method());
    // The context takes its own reference, so the temporary may go. The caller owns the context.
    SSL_CTX_use_certificate(context, Own(PEM_read_bio_X509(text.get(), nullptr, nullptr, nullptr), X509_free).get());
    SSL_CTX_use_PrivateKey(context,
                           Own(PEM_read_bio_PrivateKey(text.get(), nullptr, nullptr, nullptr), EVP_PKEY_free).get());
    return context;
}

std::string HeaderOf(const std::string& head, const std::string& name) {
    const size_t line = head.find("\r\n" + name + ": ");
    if (line == std::string::npos) return {};
    // The 4 covers the line break before the name and the colon and space after it. The name must
    // match in case too.
    const size_t start = line + name.size() + 4;
    return head.substr(start, head.find('\r', start) - start);
}

}  // namespace

// The names are in OpenSSL's form for alternative names, such as DNS:localhost. The certificate
// signs itself and is valid for an hour either way, which allows for clocks that differ a little.
TestCertificate::TestCertificate(const std::string& names) {
    const auto pair = Own(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const auto made = Own(X509_new(), X509_free);
    X509_set_version(made.get(), X509_VERSION_3);
    X509_gmtime_adj(X509_getm_notBefore(made.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(made.get()), 3600);
    X509_NAME* const subject = X509_get_subject_name(made.get());
    X509_NAME_add_entry_by_txt(subject, "O", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("Tests"), -1, -1, 0);
    X509_set_issuer_name(made.get(), subject);
    X509_set_pubkey(made.get(), pair.get());
    const auto hosts =
        Own(X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, names.c_str()), X509_EXTENSION_free);
    X509_add_ext(made.get(), hosts.get(), -1);
    // The signature covers all that was set above, so it must come last.
    X509_sign(made.get(), pair.get(), EVP_sha256());
    certificate = Printed([&](BIO* text) { PEM_write_bio_X509(text, made.get()); });
    key =
        Printed([&](BIO* text) { PEM_write_bio_PrivateKey(text, pair.get(), nullptr, nullptr, 0, nullptr, nullptr); });
}

// Gives all the bytes or none: a call may bring fewer than wanted, so it repeats, and an end or
// error on the way drops what came before.
std::string Peer::Read(size_t count) {
    std::string bytes(count, '\0');
    for (size_t done = 0; done < count;) {
        const int wanted = int(count - done);
        const ssize_t got = _tls ? SSL_read(_tls, &bytes[done], wanted) : read(_socket, &bytes[done], wanted);
        if (got <= 0) return {};
        done += got;
    }
    return bytes;
}

void Peer::Write(std::string_view bytes) {
    while (!bytes.empty()) {
        const int count = int(bytes.size());
        const ssize_t written = _tls ? SSL_write(_tls, bytes.data(), count) : write(_socket, bytes.data(), count);
        // A client that has gone is no error here; the rest is dropped.
        if (written <= 0) return;
        bytes.remove_prefix(written);
    }
}

void Peer::WaitUntilGone() {
    while (!Read(1).empty()) continue;
}

std::string Peer::ReadRequest() {
    std::string head;
    while (!head.ends_with("\r\n\r\n")) {
        // One byte at a time, so that nothing after the blank line is taken from the body.
        const std::string next = Read(1);
        if (next.empty()) return {};
        head += next;
    }
    // Without the header this reads 0 bytes.
    return head + Read(std::atoi(HeaderOf(head, "Content-Length").c_str()));
}

// The header lines must each end with a line break, since only the blank line is added after them.
void Peer::Answer(std::string_view status, std::string_view body, std::string_view headerLines) {
    Write(fmt::format("HTTP/1.1 {}\r\nConnection: close\r\nContent-Length: {}\r\n{}\r\n{}", status, body.size(),
                      headerLines, body));
}

std::string Peer::AcceptWebSocket() {
    std::string request = ReadRequest();
    // The client checks this proof, the hash of its own key and the protocol's fixed suffix.
    const std::string proof =
        ToBase64(Sha1(HeaderOf(request, "Sec-WebSocket-Key") + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11"));
    Write("HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: " +
          proof + "\r\n\r\n");
    return request;
}

// Joins the parts of a message until one has the final bit. An empty frame is returned if the
// client goes before a part starts.
Peer::Frame Peer::ReadFrame() {
    Frame frame;
    for (bool isWhole = false; !isWhole;) {
        const std::string start = Read(2);
        if (start.empty()) return {};
        size_t length = start[1] & 0x7F;
        // Lengths from 126 on follow in 2 or 8 bytes, highest first: 300 comes as 126, 1, 44, and
        // 1 << 8 | 44 is 300 again.
        if (length >= 126) {
            const std::string digits = Read(length == 126 ? 2 : 8);
            length = 0;
            for (const unsigned char digit : digits) length = length << 8 | digit;
        }
        const std::string mask = Read(4), masked = Read(length);
        // Clients must mask what they send, so the four mask bytes are always expected.
        for (size_t i = 0; i < masked.size(); ++i) frame.bytes += char(masked[i] ^ mask[i % 4]);
        // A continuation has kind 0 and must not replace the kind of the first part.
        if (const int kind = start[0] & 0x0F) frame.kind = static_cast<Frame::Kind>(kind);
        isWhole = start[0] & 0x80;
    }
    return frame;
}

void Peer::WriteFrame(const Frame& frame) {
    const size_t length = frame.bytes.size();
    const int digits = length < 126 ? 0 : length < 65536 ? 2 : 8;
    // Always one whole, unmasked frame, as a server sends it.
    std::string head{char(0x80 | frame.kind), char(digits == 0 ? length : digits == 2 ? 126 : 127)};
    for (int digit = digits - 1; digit >= 0; --digit) head += char(length >> 8 * digit);
    Write(head + frame.bytes);
}

struct LoopbackServer::Running {
    void Accept() {
        // Writing to a closed connection would otherwise end the whole test program; with the
        // signal blocked, the write just fails.
        sigset_t brokenPipe{};
        sigaddset(&brokenPipe, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &brokenPipe, nullptr);  // for the threads that this one makes, too

        std::vector<int> sockets;
        std::vector<std::thread> threads;
        // Runs until the destructor shuts the listener down, which makes accept fail.
        for (int socket; (socket = accept(listener, nullptr, nullptr)) >= 0;) {
            sockets.push_back(socket);
            threads.emplace_back([=, this] { Serve(socket); });
        }
        // Shutting down wakes the threads still reading. The sockets are closed only after the
        // joins, so a number can't be reused while a thread holds it.
        for (const int socket : sockets) shutdown(socket, SHUT_RDWR);
        for (std::thread& thread : threads) thread.join();
        for (const int socket : sockets) close(socket);
    }

    void Serve(int socket) const {
        const auto tls = Own(context ? SSL_new(context) : nullptr, SSL_free);
        Peer peer(socket, tls.get());
        // Without TLS the function is called at once, with it only after a successful handshake.
        if (!tls || (SSL_set_fd(tls.get(), socket) && SSL_accept(tls.get()) > 0)) serve(peer);
        if (tls) SSL_shutdown(tls.get());
        shutdown(socket, SHUT_RDWR);
    }

    // The first two fields are filled by position when this is made, so they must stay first and
    // in this order.
    std::function<void(Peer&)> serve;
    SSL_CTX* context = nullptr;
    int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // The port is left at 0, so the system picks a free one.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    std::thread acceptor;
};

LoopbackServer::LoopbackServer(std::function<void(Peer&)> serve, const TestCertificate* certificate)
    : _running(std::make_unique<Running>(std::move(serve), certificate ? MakeContext(*certificate) : nullptr)) {
    auto* const address = reinterpret_cast<sockaddr*>(&_running->address);
    socklen_t size = sizeof _running->address;
    const int listener = _running->listener;
    // Each call gives nonzero on failure. The last writes the chosen port back into the address,
    // where Address finds it.
    if (bind(listener, address, size) || listen(listener, 64) || getsockname(listener, address, &size)) {
        throw std::runtime_error("There is no port to listen on");
    }
    _running->acceptor = std::thread(&Running::Accept, _running.get());
}

LoopbackServer::~LoopbackServer() {
    // The order matters: wake the acceptor, wait for it and its connections, then close the
    // listener and free the context they used.
    shutdown(_running->listener, SHUT_RDWR);
    _running->acceptor.join();
    close(_running->listener);
    SSL_CTX_free(_running->context);
}

std::string LoopbackServer::Address(std::string_view scheme, std::string_view host) const {
    return fmt::format("{}://{}:{}", scheme, host, ntohs(_running->address.sin_port));
}

bool Eventually(const std::function<bool()>& isTrue) {
    using Clock = std::chrono::steady_clock;
    // The limit is generous for slow machines; a condition that holds returns at once, else it is
    // asked again every millisecond.
    const auto end = Clock::now() + std::chrono::seconds(20);
    while (!isTrue()) {
        if (Clock::now() > end) return false;
        usleep(1000);
    }
    return true;
}

HttpAnswer Await(const HttpTransfer& transfer) {
    // A timeout fails the test but does not stop it.
    EXPECT_TRUE(Eventually([&] { return transfer.IsDone(); }));
    return transfer.Answer();
}
