/*
 * Checks over real HTTP which files the local server hands out and which paths it refuses, and how
 * the host beneath it picks a route. Requests go through Ask, which waits for the transfer to end,
 * so the tests compare finished answers. The server's tests first put files into a temporary
 * folder; the host's test brings its own routes.
 */
#include "localserver/LocalServer.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include "tests/support/HeardLog.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// Uses EXPECT because ASSERT returns without a value and cannot stand in a function that has one.
HttpAnswer Ask(HttpRequest request) {
    const HttpTransfer transfer = Http::Send(std::move(request));
    EXPECT_TRUE(Eventually([&] { return transfer.IsDone(); }));
    return transfer.Answer();
}

class LocalServerTest : public testing::Test {
protected:
    HttpAnswer Get(const std::string& path) const { return Ask({.url = "http://" + server.Address() + path}); }

    TemporaryFolder folder;
    LocalServer server{{.downloadFolder = folder / "served", .cdnNum = 12}};
};

TEST_F(LocalServerTest, ServesTheDownloadsWhereItsConfigurationSays) {
    // Three mebibytes of zero bytes and a last word: an answer cut short, or ended at a zero byte,
    // would not match.
    const std::string sound = std::string(3 << 20, '\0') + "end";
    folder.Put("served/files/sounds/a b.wav", sound);

    EXPECT_THAT(server.Address(), testing::StartsWith("127.0.0.1:"));
    EXPECT_THAT(Get("/connectInfo/android/1.0.0.txt").body, testing::HasSubstr(R"("cdnNum":12)"));
    // The number 12 is padded to five digits in the path, %20 stands for the space in the name,
    // and the query plays no part in finding the file.
    EXPECT_TRUE(Get("/bundle00012/files/sounds/a%20b.wav?t=1").body == sound);
    EXPECT_EQ(Get("/bundle00001/files/sounds/a%20b.wav").status, 404);
}

TEST_F(LocalServerTest, NoPathLeavesTheFolder) {
    folder.Put("served/files/a.txt", "public");
    // The neighbour's name begins with "served" too, so comparing the beginnings of paths as text
    // would not tell the two folders apart.
    folder.Put("served-not/secret.txt", "secret");
    ASSERT_EQ(symlink((folder / "served-not").c_str(), (folder / "served/link").c_str()), 0);

    const std::string paths[] = {"..%2Fserved-not%2Fsecret.txt",
                                 "files%2F%2e%2e%2F%2e%2e%2Fserved-not/secret.txt",
                                 folder / "served-not/secret.txt",
                                 "link/secret.txt",
                                 "files/a.txt%00.png",
                                 "files",
                                 "",
                                 std::string(5000, 'a')};
    for (const std::string& path : paths) EXPECT_EQ(Get("/bundle00012/" + path).status, 404) << path;
}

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
    // The answer joins the path after the route, "a", the header, "b", and the body, "c". The
    // header is sent as "Key" and found as "key".
    EXPECT_EQ(Ask({.url = base + "/echo/a", .method = HttpMethod::Post, .headers = {{"Key", "b"}}, .body = "c"}).body,
              "abc");
}

}  // namespace
