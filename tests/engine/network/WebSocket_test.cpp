#include "engine/network/WebSocket.h"

#include <future>

#include <gmock/gmock.h>

#include "engine/device/Outside.h"
#include "engine/network/WebSocketTransport.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/ScriptedSockets.h"

namespace {

using Frame = Peer::Frame;
using testing::ElementsAre;

class Client {
public:
    explicit Client(const std::string& address, double waitSeconds = 15, std::vector<HttpHeader> headers = {})
        : socket(address,
                 {.onOpen = [this] { Note("open"); },
                  .onMessage = [this](std::string text) { Note(std::move(text)); },
                  .onError = [this](std::string) { Note("error"); },
                  .onClose = [this] { Note("close"); }},
                 std::move(headers), waitSeconds) {}

    std::vector<std::string> HeardUntil(const std::string& event) {
        std::vector<std::string> heard;
        EXPECT_TRUE(Eventually([&] {
            const std::lock_guard lock(_mutex);
            heard = _heard;
            return std::count(heard.begin(), heard.end(), event) > 0;
        }));
        return heard;
    }

private:
    void Note(std::string event) {
        const std::lock_guard lock(_mutex);
        _heard.push_back(std::move(event));
    }

    std::mutex _mutex;
    std::vector<std::string> _heard;

public:
    WebSocket socket;  // last, since its events use the others
};

/// Says the request's first line, then what it hears.
void EchoFrames(Peer& peer) {
    const std::string request = peer.AcceptWebSocket();
    peer.WriteFrame({Frame::Text, request.substr(0, request.find(" HTTP"))});
    for (Frame frame{Frame::Text}; frame.kind == Frame::Text;) peer.WriteFrame(frame = peer.ReadFrame());
}

TEST(WebSocket, CarriesMessagesBothWaysInOrder) {
    const LoopbackServer server(EchoFrames);
    Client client(server.Address("ws") + "/push?uid=7");
    client.HeardUntil("open");
    const std::string large(200'000, 'x');
    EXPECT_TRUE(client.socket.Send(large) && client.socket.Send("용"));
    client.HeardUntil("용");
    client.socket.Close();
    EXPECT_FALSE(client.socket.Send("late"));
    EXPECT_THAT(client.HeardUntil("close"), ElementsAre("open", "GET /push?uid=7", large, "용", "close"));
    EXPECT_EQ(client.socket.State(), WebSocketState::Closed);
}

TEST(WebSocket, AsksWithItsHeadersButNotWithOneThatSaysMore) {
    std::promise<std::string> request;
    const LoopbackServer server([&](Peer& peer) { request.set_value(peer.AcceptWebSocket()); });
    Client client(server.Address("ws"), 15, {{"SESSION_KEY", "k"}});
    EXPECT_THAT(request.get_future().get(), testing::HasSubstr("\r\nSESSION_KEY: k\r\n"));
    Client forger(server.Address("ws"), 15, {{"SESSION_KEY", "k\r\nOrigin: elsewhere"}});
    EXPECT_THAT(forger.HeardUntil("close"), ElementsAre("error", "close"));
}

TEST(WebSocket, OneThatIsDroppedSendsWhatIsQueuedAndSaysGoodbye) {
    std::atomic<int> messages = 0;
    std::atomic<Frame::Kind> last = Frame::Text;
    const LoopbackServer server([&](Peer& peer) {
        peer.AcceptWebSocket();
        while ((last = peer.ReadFrame().kind) == Frame::Text) ++messages;
    });
    {
        Client client(server.Address("ws"));
        client.HeardUntil("open");
        for (int i = 0; i < 100; ++i) client.socket.Send(std::string(10'000, 'x'));
    }
    EXPECT_TRUE(Eventually([&] { return last != Frame::Text; }));
    EXPECT_EQ(last, Frame::Closing);
    EXPECT_EQ(messages, 100);
}

TEST(WebSocket, EveryAttemptEndsWithOneClose) {
    const struct {
        const char* name;
        void (*serve)(Peer&);
        std::vector<std::string> heard;
    } cases[] = {{"refuses", [](Peer& peer) { peer.Answer("403 No", peer.ReadRequest()); }, {"error", "close"}},
                 {"vanishes", [](Peer& peer) { peer.AcceptWebSocket(); }, {"open", "error", "close"}},
                 {"garbles",
                  [](Peer& peer) { peer.AcceptWebSocket(), peer.WriteFrame({Frame::Text, "\xff"}); },
                  {"open", "error", "close"}},
                 {"closes",
                  [](Peer& peer) { peer.AcceptWebSocket(), peer.WriteFrame({Frame::Closing}), peer.ReadFrame(); },
                  {"open", "close"}}};
    for (const auto& [name, serve, heard] : cases) {
        EXPECT_EQ(Client(LoopbackServer(serve).Address("ws")).HeardUntil("close"), heard) << name;
    }
    const LoopbackServer silent([](Peer& peer) { peer.WaitUntilGone(); });
    const std::string abandoned = LoopbackServer(EchoFrames).Address("ws");
    for (const std::string& address : {silent.Address("ws"), silent.Address("http"), abandoned, std::string()}) {
        EXPECT_THAT(Client(address, 0.1).HeardUntil("close"), ElementsAre("error", "close")) << address;
    }
    Client impatient(silent.Address("ws"), 60);
    impatient.socket.Close();
    EXPECT_THAT(impatient.HeardUntil("close"), ElementsAre("close"));
}

TEST(WebSocket, AcceptsOnlyATrustedCertificateOfTheRightHost) {
    const struct {
        const char *certified, *host;
        bool isTrusted, opens;
    } cases[] = {{"IP:127.0.0.1", "127.0.0.1", true, true},
                 {"DNS:localhost", "localhost", true, true},
                 {"IP:127.0.0.1", "127.0.0.1", false, false},
                 {"DNS:other.test", "localhost", true, false},
                 {"IP:127.0.0.2", "127.0.0.1", true, false}};
    for (const auto& [certified, host, isTrusted, opens] : cases) {
        const TestCertificate certificate(certified);
        const LoopbackServer server(EchoFrames, &certificate);
        const auto trusting = WebSocketTransport::Trusting(certificate.certificate);
        const Replacement<WebSocketTransport> replacement(isTrusted ? *trusting : WebSocketTransport::Real());
        Client client(server.Address("wss", host));
        EXPECT_EQ(client.HeardUntil(opens ? "GET /" : "close").at(0), opens ? "open" : "error") << certified;
    }
}

TEST(WebSocket, AnEventMayDestroyItsSocketAndNoneComesAfterwards) {
    ScriptedSockets server;
    std::optional<WebSocket> socket;
    socket.emplace("ws://push.test",
                   WebSocketEvents{.onError = [&](std::string) { socket.reset(); }, .onClose = [] { ADD_FAILURE(); }});
    server.links.at(0)->Ended("broken");
    EXPECT_FALSE(socket);
}

}  // namespace
