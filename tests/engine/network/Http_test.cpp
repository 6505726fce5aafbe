#include "engine/network/Http.h"

#include <future>

#include <gmock/gmock.h>

#include "engine/network/HttpTransport.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/TestDevice.h"

namespace {

using enum HttpResult;
using testing::AllOf;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

HttpAnswer Fetch(HttpRequest request) { return Await(Http::Send(std::move(request))); }

void Echo(Peer& peer) { peer.Answer("200 OK", peer.ReadRequest(), "X-Mood: fine\r\n"); }

LoopbackServer Saying(std::string bytes) {
    return LoopbackServer([=](Peer& peer) {
        peer.ReadRequest();
        peer.Write(bytes);
    });
}

TEST(Http, SendsWhatItIsGivenAndGivesWhatHasCome) {
    const LoopbackServer server(Echo);
    const std::string body = std::string(2'000'000, '\0') + "end", url = server.Address("http") + "/a b/é?c=%20";
    const HttpAnswer answer = Fetch({.url = url,
                                     .method = HttpMethod::Post,
                                     .headers = {{"SESSION_KEY", ""}, {"Content-Type", "application/json"}},
                                     .body = body,
                                     .timeoutSeconds = INT32_MAX});
    EXPECT_EQ(answer.result, Success) << answer.error;
    EXPECT_EQ(HttpHeader::Find(answer.headers, "x-mood"), "fine");
    EXPECT_THAT(answer.body.substr(0, 300),
                AllOf(StartsWith("POST /a%20b/%C3%A9?c=%20 HTTP"), HasSubstr("\r\nSESSION_KEY:\r\n"),
                      HasSubstr("\r\nContent-Type: application/json\r\n")));
    EXPECT_TRUE(answer.body.ends_with("\r\n\r\n" + body));
    EXPECT_EQ(Url::Parse(url)->path, "/a%20b/%C3%A9");  // what a caller signs is what is sent
}

TEST(Http, TellsTheKindsOfAnswersApart) {
    const struct {
        std::string said;
        HttpResult result;
        std::string body;
    } cases[] = {{"HTTP/1.1 204 None\r\n\r\n", Success, ""},
                 {"HTTP/1.1 503 Busy\r\nContent-Length: 5\r\n\r\nlater", ProtocolError, "later"},
                 {"HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\ncut", ConnectionError, ""},
                 {"HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n3\r\ncut\r\n", ConnectionError, ""},
                 {"HTTP/1.1 200 OK\r\nContent-Length: 11\r\n\r\nmuch longer", DataProcessingError, ""},
                 {"HTTP/1.1 302 Go\r\nLocation: file:///etc/passwd\r\n\r\n", ConnectionError, ""},
                 {"nonsense", ConnectionError, ""},
                 {"", ConnectionError, ""}};
    for (const auto& [said, result, body] : cases) {
        const HttpAnswer answer = Fetch({.url = Saying(said).Address("http"), .mostBytes = 10});
        EXPECT_EQ(answer.result, result) << said;
        EXPECT_EQ(answer.body, body) << said;
        EXPECT_EQ(answer.error.empty(), result == Success) << said;
    }
}

TEST(Http, WhatCannotBeSentOrReachedIsAConnectionError) {
    const LoopbackServer server(Echo);
    const std::string abandoned = LoopbackServer(Echo).Address("http");
    for (const std::string& url :
         {abandoned, server.Address("ftp"), std::string("file:///etc/passwd"), std::string()}) {
        EXPECT_EQ(Fetch({.url = url}).result, ConnectionError) << url;
    }
    EXPECT_EQ(Fetch({.url = server.Address("http"), .headers = {{"A", "b\r\nC: d"}}}).result, ConnectionError);
}

TEST(Http, ASilentServerRunsOutOfTimeAndHoldsUpNobodyElse) {
    const LoopbackServer silent([](Peer& peer) { peer.WaitUntilGone(); }), echo(Echo);
    const HttpTransfer patient = Http::Get(silent.Address("http"));
    const HttpTransfer timed = Http::Send({.url = silent.Address("http"), .timeoutSeconds = 1});
    const HttpTransfer listening = Http::Send({.url = silent.Address("http"), .silenceSeconds = 1});
    EXPECT_EQ(Fetch({.url = echo.Address("http")}).result, Success);
    EXPECT_TRUE(Eventually([&] { return timed.IsDone() && listening.IsDone(); }));
    EXPECT_EQ(timed.Answer().result, ConnectionError);
    EXPECT_EQ(patient.Answer().result, InProgress);
}

/// As in a tunnel: nobody has hung up, but nothing arrives there any more.
TEST(Http, GivesUpALineThatTakesNothing) {
    std::promise<void> end;
    const LoopbackServer server([over = end.get_future().share()](Peer&) { over.wait(); });
    const HttpTransfer transfer =
        Http::Send({.url = server.Address("http"), .method = HttpMethod::Post, .body = std::string(30'000'000, 'x')});
    EXPECT_TRUE(Eventually([&] { return transfer.IsDone(); }));
    EXPECT_EQ(transfer.Answer().result, ConnectionError);
    end.set_value();
}

TEST(Http, FollowsARedirectionOnlyWithoutHeaders) {
    const LoopbackServer echo(Echo);
    const LoopbackServer sign = Saying("HTTP/1.1 302 Go\r\nLocation: " + echo.Address("http") + "/there\r\n\r\n");
    EXPECT_THAT(Fetch({.url = sign.Address("http")}).body, StartsWith("GET /there"));
    EXPECT_EQ(Fetch({.url = sign.Address("http"), .headers = {{"SESSION_KEY", "k"}}}).result, ProtocolError);
}

TEST(Http, ShowsProgressAndHangsUpWhenItsLastHandleGoes) {
    std::atomic<bool> hasHungUp = false;
    const LoopbackServer server([&](Peer& peer) {
        peer.ReadRequest();
        peer.Write("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nx");
        peer.WaitUntilGone();
        hasHungUp = true;
    });
    std::optional<HttpTransfer> first = Http::Get(server.Address("http")), copy = first;
    first.reset();
    EXPECT_TRUE(Eventually([&] { return copy->Progress() == 0.25f; }));
    EXPECT_FALSE(copy->IsDone());
    copy.reset();
    EXPECT_TRUE(Eventually([&] { return hasHungUp.load(); }));
}

TEST(Http, SavesOnlyAWholeSuccess) {
    TestDevice device;
    const std::string path = device.dataFolder / "saved";
    const auto save = [&](const std::string& said) {
        return Fetch({.url = Saying(said).Address("http"), .saveTo = path}).result;
    };
    EXPECT_EQ(save("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\ngood"), Success);
    EXPECT_EQ(save("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\ncut"), ConnectionError);
    EXPECT_EQ(save("HTTP/1.1 404 No\r\nContent-Length: 4\r\n\r\ngone"), ProtocolError);
    device.disk.freeBytes = 2;
    EXPECT_EQ(save("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nfull"), DataProcessingError);
    EXPECT_EQ(Files::Read(path), "good");
}

TEST(Http, AcceptsOnlyATrustedCertificateOfTheRightHost) {
    const TestCertificate certificate("IP:127.0.0.1");
    const LoopbackServer server(Echo, &certificate);
    EXPECT_THAT(Fetch({.url = server.Address("https")}).error, HasSubstr("certificate"));

    const auto trusting = HttpTransport::Trusting(certificate.certificate);
    const Replacement<HttpTransport> replacement(*trusting);
    EXPECT_THAT(Fetch({.url = server.Address("https")}).body, EndsWith("\r\n\r\n"));
    EXPECT_EQ(Fetch({.url = server.Address("https", "localhost")}).result, ConnectionError);
}

}  // namespace
