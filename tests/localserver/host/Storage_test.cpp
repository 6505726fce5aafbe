/*
 * Puts files below served/ in the fixture's folder, fetches them over HTTP as /bundle00012/...,
 * and compares status, body and headers. The last test asks a Storage directly, as it has to see
 * the shared body itself. The CarryOut orders change how the running server answers, so what
 * follows "break" depends on it until "mend".
 */
#include "localserver/host/Storage.h"

#include <unistd.h>

#include "localserver/Orders.h"
#include "tests/localserver/LocalServerTest.h"

namespace {

TEST_F(LocalServerTest, ServesTheDownloadsWhereItsConfigurationSays) {
    const std::string sound = std::string(3 << 20, '\0') + "end";
    // The end marker stands behind 3,145,728 zero bytes, so a body that is cut short or stops at a
    // null byte doesn't match.
    folder.Put("served/files/sounds/a b.wav", sound);

    EXPECT_THAT(server.Address(), testing::StartsWith("127.0.0.1:"));
    EXPECT_THAT(Get("/connectInfo/android/1.0.0.txt").body, testing::HasSubstr(R"("cdnNum":12)"));
    // Compared inside EXPECT_TRUE so that a mismatch doesn't print megabytes. The file is found
    // only if %20 is decoded and the query is dropped.
    EXPECT_TRUE(Get("/bundle00012/files/sounds/a%20b.wav?t=1").body == sound);
    EXPECT_EQ(Get("/bundle00001/files/sounds/a%20b.wav").status, 404);
}

TEST_F(LocalServerTest, ADownloadGoesOnFromWhereItBroke) {
    folder.Put("served/files/a.txt", "0123456789");
    const auto get = [&](const char* range) {
        return Ask({.url = "http://" + server.Address() + "/bundle00012/files/a.txt", .headers = {{"Range", range}}});
    };
    // A single open range is honoured: of ten bytes, "bytes=7-" leaves 7 to 9. A start of 10 is
    // already past the end, hence 416. Other forms get the whole file with 200.
    const struct {
        const char* range;
        int32_t status;
        std::string body, contentRange;
    } cases[] = {{"bytes=0-", 206, "0123456789", "bytes 0-9/10"},
                 {"bytes=7-", 206, "789", "bytes 7-9/10"},
                 {"bytes=10-", 416, "", "bytes */10"},
                 {"bytes=2-5", 200, "0123456789", ""},
                 {"bytes=-5", 200, "0123456789", ""},
                 {"bytes=2-,5-", 200, "0123456789", ""},
                 {"lines=2-", 200, "0123456789", ""}};
    for (const auto& [range, status, body, contentRange] : cases) {
        const HttpAnswer answer = get(range);
        EXPECT_EQ(answer.status, status) << range;
        EXPECT_EQ(answer.body, body) << range;
        EXPECT_EQ(HttpHeader::Find(answer.headers, "Content-Range").value_or(""), contentRange) << range;
    }

    // The whole ten bytes now fail, while the four from offset 6 still arrive.
    CarryOut(server, "break 4");
    EXPECT_FALSE(get("bytes=0-").IsSuccess());
    EXPECT_EQ(get("bytes=6-").body, "6789");
    CarryOut(server, "mend");
    EXPECT_EQ(get("bytes=0-").body, "0123456789");
}

TEST_F(LocalServerTest, NoPathLeavesTheFolder) {
    folder.Put("served/files/a.txt", "public");
    folder.Put("served-not/secret.txt", "secret");
    // The link lies inside the served folder but leads out of it, so looking for ".." in the path
    // is not enough. Without the link its case would get 404 merely because nothing is there,
    // hence ASSERT.
    ASSERT_EQ(symlink((folder / "served-not").c_str(), (folder / "served/link").c_str()), 0);

    // A path cut at %00 would name the existing a.txt, and "files" is a folder, not a file.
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

TEST_F(LocalServerTest, WhoeverIsSentAFileSharesOneCopyOfIt) {
    folder.Put("served/files/a.txt", "before");
    Storage storage(folder / "served", 12);
    const HttpHost::Answer first = storage.Download("files/a.txt"), second = storage.Download("files/a.txt");
    EXPECT_EQ(*first.sharedBody, "before");
    // Compares the pointers, not the texts: both answers must hold the same copy.
    EXPECT_EQ(first.sharedBody, second.sharedBody);
    folder.Put("served/files/a.txt", "afterwards");
    EXPECT_EQ(*storage.Download("files/a.txt").sharedBody, "afterwards");
}

}  // namespace
