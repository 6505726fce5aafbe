#include "localserver/host/HttpHost.h"

#include <atomic>
#include <deque>
#include <thread>

#include <fcntl.h>
#include <fmt/core.h>
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/resource.h>
#include <unistd.h>

#include "tests/support/HeardLog.h"
#include "tests/support/LoopbackServer.h"

namespace {

HttpAnswer Ask(HttpRequest request) { return Await(Http::Send(std::move(request))); }

/// A client that can misbehave. It is connected when the system has taken it, whether the host has or not.
class BareClient {
public:
    explicit BareClient(const std::string& address) {
        const sockaddr_in to{.sin_family = AF_INET,
                             .sin_port = htons(uint16_t(std::stoi(address.substr(address.find(':') + 1)))),
                             .sin_addr = {htonl(INADDR_LOOPBACK)}};
        EXPECT_EQ(connect(_socket, reinterpret_cast<const sockaddr*>(&to), sizeof to), 0);
    }
    ~BareClient() { close(_socket); }

    void Write(std::string_view bytes) const {
        EXPECT_EQ(send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL), std::ssize(bytes));
    }
    /// Whether the host ends the connection before it has taken all of so much.
    bool IsCutOff(std::string_view bytes, int32_t times) const {
        while (times-- > 0) {
            if (send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL) < 0) return true;
        }
        return false;
    }
    /// What comes next.
    std::string Read() const {
        char line[200];
        return {line, size_t(std::max<ssize_t>(recv(_socket, line, sizeof line, 0), 0))};
    }
    bool HasAnswer() const {
        char next = 0;
        return recv(_socket, &next, 1, MSG_PEEK | MSG_DONTWAIT) > 0;
    }
    bool IsGone() const {
        char next = 0;
        return recv(_socket, &next, 1, MSG_PEEK | MSG_DONTWAIT) == 0 || (errno != EAGAIN && errno != 0);
    }

private:
    const int _socket = socket(AF_INET, SOCK_STREAM, 0);
};

constexpr std::string_view kUpgrade =
    "GET / HTTP/1.1\r\nHost: a\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Version: 13\r\n"
    "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\n\r\n";

/// While it lives, this process may open only so many files more.
class FewFiles {
public:
    explicit FewFiles(size_t more) {
        std::vector<int> free(more);
        for (int& file : free) file = open("/dev/null", O_RDONLY);
        for (const int file : free) close(file);
        getrlimit(RLIMIT_NOFILE, &_before);
        const rlimit few{rlim_t(free.back()) + 1, _before.rlim_max};
        setrlimit(RLIMIT_NOFILE, &few);
    }
    ~FewFiles() { setrlimit(RLIMIT_NOFILE, &_before); }

private:
    rlimit _before{};
};

TEST(HttpHost, HandsARequestToItsRouteAndOutlivesOneThatThrows) {
    HeardLog log;
    const HttpHost host({
        {HttpMethod::Post, "/echo/",
         [](const HttpHost::Request& request) {
             return HttpHost::Answer{.body = request.rest + *HttpHeader::Find(request.headers, "key") + request.body};
         }},
        {HttpMethod::Get, "/broken", [](const auto&) -> HttpHost::Answer { throw std::runtime_error("no luck"); }},
    });
    const std::string base = "http://" + host.Address();

    EXPECT_EQ(Ask({.url = base + "/broken"}).status, 500);
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("no luck")));
    EXPECT_EQ(Ask({.url = base + "/echo/a"}).status, 404);
    EXPECT_EQ(Ask({.url = base + "/echo/a", .method = HttpMethod::Post, .body = std::string(2 << 20, 'x')}).status,
              413);
    EXPECT_EQ(Ask({.url = base + "/echo/a", .method = HttpMethod::Post, .headers = {{"Key", "b"}}, .body = "c"}).body,
              "abc");
}

TEST(HttpHost, RestsWhileItMayOpenNoMoreFilesAndServesAgainAfterwards) {
    const HttpHost host({{HttpMethod::Get, "/", [](const auto&) { return HttpHost::Answer{.body = "here"}; }}});
    const auto ask = [&] { return Ask({.url = "http://" + host.Address()}).body; };
    EXPECT_EQ(ask(), "here");
    {
        const FewFiles onlyOne(1);
        const BareClient takesThat(host.Address());
        const clock_t before = clock();
        std::this_thread::sleep_for(std::chrono::milliseconds(500));
        EXPECT_LT(clock() - before, CLOCKS_PER_SEC / 10);
    }
    EXPECT_EQ(ask(), "here");
}

TEST(HttpHost, WhoeverKeepsItWaitingMakesRoomWhenOthersFindNone) {
    const auto hugeBody = std::make_shared<std::string>(32 << 20, 'x');
    const std::vector<HttpHost::Route> routes = {
        {HttpMethod::Get, "/huge", [&](const auto&) { return HttpHost::Answer{.sharedBody = hugeBody}; }},
        {HttpMethod::Get, "/", [](const auto&) { return HttpHost::Answer{.body = "here"}; }}};
    const std::pair<const char*, std::string> cases[] = {
        {"never ends his request", "GET / HT"},
        {"never reads his answer", "GET /huge HTTP/1.1\r\nHost: a\r\n\r\n"},
        {"asks for nothing more", "GET / HTTP/1.1\r\nHost: a\r\n\r\n"},
        {"stays after the last answer", "GET / HTTP/1.1\r\nHost: a\r\nConnection: close\r\n\r\n"}};
    for (const auto& [what, request] : cases) {
        for (const bool isScarce : {false, true}) {  // the sanitizers open files for whatever they see first
            const HttpHost host(routes, 100);        // by itself it ends nobody so soon
            std::optional<FewFiles> forOneMore;
            if (isScarce) forOneMore.emplace(3);
            const BareClient first(host.Address());
            first.Write(request);
            if (request.ends_with("\r\n\r\n")) EXPECT_TRUE(Eventually([&] { return first.HasAnswer(); }));
            const BareClient second(host.Address());
            second.Write("GET / HTTP/1.1\r\nHost: a\r\n\r\n");
            const bool isServed = Eventually([&] { return second.HasAnswer(); });
            forOneMore.reset();
            EXPECT_TRUE(isServed) << what;
        }
    }
}

TEST(HttpHost, SoDoesASilentWebSocket) {
    std::atomic<int> ended = 0;
    const HttpHost host({{HttpMethod::Get, "/", [&](const auto&) {
                              return HttpHost::Answer{
                                  .onUpgraded = [&](const std::shared_ptr<HttpHost::Socket>& socket) {
                                      socket->onEnd = [&] { ++ended; };
                                  }};
                          }}});
    const auto link = [&] {
        auto client = std::make_unique<BareClient>(host.Address());
        client->Write(kUpgrade);
        EXPECT_TRUE(Eventually([&] { return client->HasAnswer(); }));
        return client;
    };
    link().reset();  // the sanitizers open files for whatever they see first
    ASSERT_TRUE(Eventually([&] { return ended == 1; }));
    std::optional<FewFiles> forOneMore(3);
    const auto first = link();
    const BareClient second(host.Address());
    const bool hasMadeRoom = Eventually([&] { return ended == 2; });
    forOneMore.reset();
    EXPECT_TRUE(hasMadeRoom);
}

TEST(HttpHost, NobodyTakesMoreAndMorePlaces) {
    const HttpHost host({{HttpMethod::Get, "/", [](const auto&) { return HttpHost::Answer{.body = "here"}; }}});
    std::deque<BareClient> idle;
    for (int i = 0; i < 300; ++i) idle.emplace_back(host.Address());
    EXPECT_TRUE(Eventually([&] { return idle.front().IsGone(); }));
    EXPECT_FALSE(idle.back().IsGone());
    EXPECT_EQ(Ask({.url = "http://" + host.Address()}).body, "here");
}

TEST(HttpHost, InvitesABodyThatWaitsForIt) {
    const HttpHost host({{HttpMethod::Post, "/",
                          [](const HttpHost::Request& request) { return HttpHost::Answer{.body = request.body}; }}});
    const BareClient polite(host.Address());
    polite.Write("POST / HTTP/1.1\r\nContent-Length: 5\r\nExpect: 100-continue\r\n\r\n");
    EXPECT_EQ(polite.Read(), "HTTP/1.1 100 Continue\r\n\r\n");
    polite.Write("hello");
    EXPECT_THAT(polite.Read(), testing::EndsWith("hello"));
}

TEST(HttpHost, KeepsNoLineThatNeverEnds) {
    const HttpHost host({{HttpMethod::Post, "/", [](const auto&) { return HttpHost::Answer{.body = "here"}; }}}, 100);
    const std::string_view cases[][2] = {{"", "0"}, {"1;", "a"}, {"0\r\n", "a: b\r\n"}, {"0\r\na: ", "b"}};
    for (const auto& [start, more] : cases) {
        const BareClient endless(host.Address());
        endless.Write(fmt::format("POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n{}", start));
        std::string piece;
        while (piece.size() < 1 << 20) piece += more;
        EXPECT_TRUE(endless.IsCutOff(piece, 24)) << start << more;  // the system itself takes some of them
    }
}

TEST(HttpHost, LetsGoOfWhoeverNeitherReadsNorEnds) {
    std::atomic<bool> hasEnded = false;
    HttpHost host({{HttpMethod::Get, "/",
                    [&](const auto&) {
                        return HttpHost::Answer{.onUpgraded = [&](const std::shared_ptr<HttpHost::Socket>& socket) {
                            socket->onEnd = [&] { hasEnded = true; };
                            for (int i = 0; i < 200; ++i) socket->Send({std::string(64 << 10, 'x')});
                        }};
                    }}},
                  0.2);
    const BareClient deaf(host.Address()), slow(host.Address()), silent(host.Address());
    slow.Write("GET / HTTP/1.1\r\nHost: a\r\n");
    deaf.Write(kUpgrade);
    EXPECT_TRUE(Eventually([&] { return hasEnded.load(); }));
    EXPECT_TRUE(Eventually([&] { return slow.IsGone() && silent.IsGone(); }));
}

TEST(HttpHost, EndsASocketWhosePeerIgnoresItsFarewell) {
    std::atomic<bool> hasEnded = false;
    const HttpHost host({{HttpMethod::Get, "/", [&](const auto&) {
                              return HttpHost::Answer{
                                  .onUpgraded = [&](const std::shared_ptr<HttpHost::Socket>& socket) {
                                      socket->onEnd = [&] { hasEnded = true; };
                                      socket->Send({.text = "bye", .isLast = true});
                                  }};
                          }}});
    const BareClient stays(host.Address());
    stays.Write(kUpgrade);
    EXPECT_TRUE(Eventually([&] { return hasEnded.load(); }));
}

}  // namespace
