/*
 * Runs AssetCatalog against hosts that answer, stall, break off or send wrong bytes, and checks
 * what becomes visible through Content. The fixture packs files into a host folder, serves them by
 * a scripted transport, and can restart the catalogue while the device folder stays, as between
 * two runs of a game. A catalogue must be initialized before it can download. Later tests use a
 * real connection to a local server that cuts its answers short, to check that downloads go on
 * where they stopped. The last test is about finding files by name alone.
 */
#include "engine/assets/AssetCatalog.h"

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "engine/Component.h"
#include "engine/World.h"
#include "engine/assets/CatalogFile.h"
#include "engine/assets/Resources.h"
#include "engine/content/Content.h"
#include "engine/device/Clock.h"
#include "engine/values/Strings.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/ScriptedHttp.h"
#include "tests/support/TestDevice.h"

namespace {

using testing::HasSubstr;

// Does nothing itself; it carries the routine that awaits the downloads.
class Downloader : public Component {
    FIELDS(Downloader);
};
COMPONENT(Downloader);

class Assets : public testing::Test {
protected:
    Assets() {
        // 4 + 2 + 6 = 12 bytes, the base of the sizes expected below. The third name has
        // characters that mean something in a URL and must be escaped.
        Publish({{"lists/a.txt", "aaaa"}, {"lists/b.txt", "bb"}, {"odd name#?%.txt", "cccccc"}});
        http.On("https://host.test/v7/", [this](const HttpRequest& request) { return Serve(request.url.substr(20)); });
        Restart();
    }

    void Publish(const std::map<std::string, std::string>& files) {
        const TemporaryFolder source;
        for (const auto& [path, bytes] : files) source.Put(path, bytes);
        // The packed copy goes to host, so the source folder may vanish at the end of this method.
        CatalogFile::Pack(std::vector{source.Path()}, "all", host.Path());
    }

    ScriptedHttp::Reply Serve(const std::string& path) const {
        // Cuts at "#" or "?" before unescaping, as a web server would. A name sent unescaped
        // therefore misses its file and gets a 404.
        const auto bytes = Files::Read(host.Path() + UnescapeUrl(path.substr(0, path.find_first_of("#?"))));
        return {bytes.value_or("There is no such page here"), bytes ? 200 : 404};
    }

    // Plays the next start of the game: what Content and the catalogue held in memory is gone, but
    // the files in the device folder remain. Scripted answers stay in force as well.
    void Restart(std::string address = "https://host.test/{Edition}") {
        Content::Reset();
        http.requests.clear();
        catalog = AssetCatalog(std::move(address));
        catalog.SetVariable("Edition", "v7");
    }

    /// Gives its error.
    std::string Finish(const AssetOperation& operation) {
        EXPECT_TRUE(Eventually([&] {
            // Moves the test clock at every look, so waits and timeouts pass without real time.
            device.clock.Advance(0.1);
            return operation.IsDone();
        }));
        return operation.Error();
    }

    void DownloadAll() {
        // A failed ASSERT leaves just this helper; the calling test goes on.
        ASSERT_EQ(Finish(catalog.Initialize()), "");
        ASSERT_EQ(Finish(catalog.Download("all")), "");
    }

    TestDevice device;
    TemporaryFolder host;
    ScriptedHttp http;
    // Declared last and so destroyed first, while the device and the transport it uses still
    // exist. The empty address is replaced by Restart.
    AssetCatalog catalog{""};
};

TEST_F(Assets, ALabelIsDownloadedWithProgressAndThenIsContent) {
    // Without a catalogue the size is unknown, which differs from 0, nothing left to fetch.
    EXPECT_EQ(catalog.DownloadSize("all"), std::nullopt);
    ASSERT_EQ(Finish(catalog.Initialize()), "");
    EXPECT_EQ(catalog.DownloadSize("all"), 12);
    EXPECT_EQ(catalog.DownloadSize("unknown"), std::nullopt);
    EXPECT_TRUE(catalog.Has("lists/a.txt"));

    http.Hold();
    // A folder serves as a label for the files in it.
    const AssetOperation download = catalog.Download("lists");
    EXPECT_FALSE(download.IsDone());
    EXPECT_EQ(download.Progress(), 0.5f);
    EXPECT_FALSE(Content::Has("lists/a.txt"));

    const uint32_t revision = Content::Revision();
    http.Release();
    EXPECT_TRUE(download.IsDone() && download.IsSuccess());
    // The revision changes when files arrive, so whoever remembers the old number can tell that
    // Content is different.
    EXPECT_NE(Content::Revision(), revision);
    EXPECT_EQ(Content::Read("lists/a.txt"), "aaaa");
    EXPECT_EQ(catalog.DownloadSize("all"), 6);

    EXPECT_EQ(Finish(catalog.Clear("lists/a.txt")), "");
    EXPECT_FALSE(Content::Has("lists/a.txt"));
    // The 6 bytes of the odd file were still to come, and the 4 of a.txt are missing again.
    EXPECT_EQ(catalog.DownloadSize("all"), 10);
}

TEST_F(Assets, ARoutineAwaitsThemAndItsEndGivesThemUp) {
    World world;
    const auto downloader = GameObject::Create("downloader")->AddComponent<Downloader>();
    http.Hold();
    downloader->StartRoutine([&]() -> Routine {
        co_await catalog.Initialize();
        // Holds again from inside the routine, so that the answers to the download stay pending
        // after the catalogue has been released.
        http.Hold();
        co_await catalog.Download("all");
    });
    EXPECT_FALSE(catalog.IsReady());
    http.Release();
    world.Step(0.02);
    // The catalogue and three files.
    EXPECT_EQ(http.requests.size(), 4u);

    downloader->StopAllRoutines();
    // The answers come after the routine has ended. They must not be kept: the full 12 bytes are
    // still to fetch and no draft is left behind.
    http.Release();
    EXPECT_EQ(catalog.DownloadSize("all"), 12);
    EXPECT_THAT(Files::ListAll(device.dataFolder / "assets/incoming"), testing::IsEmpty());
}

TEST_F(Assets, TheNextRunNeedsNoHostAndTrustsOnlyWhatStillMatches) {
    DownloadAll();
    // As long as the original, so the size does not give it away; the content has to be compared.
    device.dataFolder.Put("assets/files/lists/a.txt", "aaXa");
    device.dataFolder.Put("assets/files/stray.txt", "");
    // An empty pattern matches every address, and status 0 means that no host was reached.
    http.On("", "", 0);
    Restart();

    ASSERT_EQ(Finish(catalog.Initialize()), "");
    EXPECT_NE(Finish(catalog.CheckForUpdate()), "");
    EXPECT_FALSE(catalog.HasUpdate());
    EXPECT_EQ(Content::Read("lists/b.txt"), "bb");
    EXPECT_FALSE(Content::Has("lists/a.txt") || Content::Has("stray.txt"));
    // Just the 4 bytes of the changed file are to be fetched again.
    EXPECT_EQ(catalog.DownloadSize("all"), 4);
}

TEST_F(Assets, AnUpdateFetchesOnlyWhatHasChanged) {
    DownloadAll();
    ASSERT_EQ(Finish(catalog.CheckForUpdate()), "");
    EXPECT_FALSE(catalog.HasUpdate());

    // "lists" was a folder and is now a file, so the old folder has to go before the new file can
    // take its place.
    Publish({{"lists", "now a file"}, {"odd name#?%.txt", "cccccc"}});
    ASSERT_EQ(Finish(catalog.CheckForUpdate()), "");
    EXPECT_TRUE(catalog.HasUpdate());
    ASSERT_EQ(Finish(catalog.Update()), "");
    EXPECT_FALSE(Content::Has("lists/a.txt"));

    http.requests.clear();
    // "now a file" has 10 bytes; the unchanged odd file is not counted, and a single request goes
    // out.
    EXPECT_EQ(catalog.DownloadSize(AssetCatalog::kMissing), 10);
    // Clearing what is missing removes nothing that is there.
    EXPECT_EQ(Finish(catalog.Clear(AssetCatalog::kMissing)), "");
    EXPECT_EQ(Finish(catalog.Download(AssetCatalog::kMissing)), "");
    EXPECT_EQ(http.requests.size(), 1u);
    EXPECT_EQ(Content::Read("lists"), "now a file");
    EXPECT_EQ(Content::Read("odd name#?%.txt"), "cccccc");
}

TEST_F(Assets, AFileThatDoesNotComeRightFailsTheDownloadAndIsNeverShown) {
    ASSERT_EQ(Finish(catalog.Initialize()), "");
    const struct {
        const char* body;
        int32_t status;
        // The first body has the right length but wrong bytes, the second is a byte too long, the
        // third is an error page, and the last stands for no answer.
        const char* error;
    } cases[] = {{"bX", 200, "not what the catalogue says"},
                 {"bbb", 200, "too long"},
                 {"Not found", 404, "404"},
                 {"bb", 0, "Nobody"}};
    for (const auto& [body, status, error] : cases) {
        http.On("b.txt", body, status);
        EXPECT_THAT(Finish(catalog.Download("all")), HasSubstr(error));
        EXPECT_FALSE(Content::Has("lists/b.txt"));
    }
    int32_t wrongOnes = 1;
    // Wrong once and right from then on: one Download asks again by itself and succeeds.
    http.On("b.txt", [&](const HttpRequest&) { return ScriptedHttp::Reply{wrongOnes-- > 0 ? "bX" : "bb"}; });
    EXPECT_EQ(Finish(catalog.Download("lists/b.txt")), "");
    EXPECT_EQ(Finish(catalog.Clear("lists/b.txt")), "");
    http.On("b.txt", "bb");
    // One byte free does not hold the two of b.txt. The files that came earlier stay readable, and
    // the failed attempt leaves no draft.
    device.disk.freeBytes = 1;
    EXPECT_THAT(Finish(catalog.Download("all")), HasSubstr("No space left"));
    EXPECT_EQ(Content::Read("lists/a.txt"), "aaaa");
    EXPECT_THAT(Files::ListAll(device.dataFolder / "assets/incoming"), testing::IsEmpty());

    device.disk.freeBytes = 100;
    EXPECT_EQ(Finish(catalog.Download("all")), "");
    EXPECT_EQ(catalog.DownloadSize("all"), 0);
}

TEST_F(Assets, AFileThatAnUpdateOvertakesIsNotShown) {
    ASSERT_EQ(Finish(catalog.Initialize()), "");
    Publish({{"lists/a.txt", "AAAA"}});
    // Fetches the new catalogue before the host is held, so Update below can finish while the
    // download still waits.
    ASSERT_EQ(Finish(catalog.CheckForUpdate()), "");
    http.On("a.txt", "aaaa");
    http.Hold();
    const AssetOperation download = catalog.Download("lists/a.txt");
    EXPECT_FALSE(download.IsDone());

    ASSERT_EQ(Finish(catalog.Update()), "");
    // The old bytes arrive now and fit what was asked for, but the catalogue in force wants
    // "AAAA", so the download fails instead of showing them.
    http.Release();
    EXPECT_NE(Finish(download), "");
    EXPECT_FALSE(Content::Has("lists/a.txt"));
}

TEST_F(Assets, ABrokenCatalogueIsRefusedAndTheLastOneStays) {
    DownloadAll();
    // Size and hash are well formed by default, so a case fails for the one thing it changes.
    const auto entry = [](std::string_view path, int64_t size = 1) {
        return fmt::format(R"({{"path":"{}","size":{},"hash":"{}"}})", path, size, std::string(64, 'a'));
    };
    std::vector<std::string> broken{"", "{}", "<html>", R"({"format":1,"files":[)"};
    for (const std::string& files :
         {entry("../a"), entry("a/../../b"), entry("/a"), entry(""), entry("a/"), entry("..\\u0000"), entry("a", -1),
          entry("a", INT64_MAX), entry("a") + ',' + entry("a"), entry("a") + ',' + entry("a/b")}) {
        broken.push_back(R"({"format":1,"files":[)" + files + "]}");
    }
    for (const std::string& text : broken) {
        http.On("catalog.json", text);
        EXPECT_THAT(Finish(catalog.CheckForUpdate()), HasSubstr("damaged")) << text;
        EXPECT_FALSE(catalog.HasUpdate());
    }
    // Refusing the new catalogue must leave the last one and its files in use.
    EXPECT_EQ(Content::Read("lists/a.txt"), "aaaa");
}

TEST_F(Assets, AFolderServesAsAHostAndMendsADamagedCatalogue) {
    // A catalogue cut off in the middle, as a crash while writing might leave it. With no host to
    // ask, the start fails; with one, a new catalogue is fetched.
    device.dataFolder.Put("assets/catalog.json", "{\"form");
    // An address without a scheme is a folder on disk.
    Restart(host / "nowhere");
    EXPECT_NE(Finish(catalog.Initialize()), "");
    EXPECT_NE(Finish(catalog.Download("all")), "");

    Restart(host.Path());
    DownloadAll();
    EXPECT_EQ(Content::Read("lists/b.txt"), "bb");
}

TEST_F(Assets, ManyFilesComeOverARealConnection) {
    std::map<std::string, std::string> files{{"empty", ""}, {"용 #?%.txt", "dragon"}};
    // From 0 bytes to 195,000, each filled with its own byte value, so mixed-up answers show.
    for (int i = 0; i < 40; ++i) files["many/" + std::to_string(i)] = std::string(i * 5000, char(i));
    Publish(files);
    const LoopbackServer server([this](Peer& peer) {
        const std::string request = peer.ReadRequest();
        peer.Answer("200 OK", Serve(std::string(Split(request, " ").at(1))).body);
    });
    const Replacement<HttpTransport> real(HttpTransport::Real());
    Restart(server.Address("http"));
    DownloadAll();
    for (const auto& [path, bytes] : files) EXPECT_TRUE(Content::Read(path) == bytes) << path;
}

// Serves a folder but sends at most breaksAfter bytes of an answer, although the header promises
// the rest. It can also stop answering or ignore ranges, and it counts the bytes of the bodies
// sent, so a test can tell whether anything came twice.
class BadHost {
public:
    explicit BadHost(const TemporaryFolder& files) : _files(files) {}

    // Atomic, because a test changes them while the server may be answering.
    std::atomic<bool> isThere = true, knowsRanges = true;
    std::atomic<size_t> breaksAfter = 600'000;  // bytes of each answer
    std::atomic<size_t> sentBytes = 0;

    std::string Address() const { return _server.Address("http"); }

private:
    void Serve(Peer& peer) {
        const std::string request = peer.ReadRequest(), range = "\r\nRange: bytes=";
        // Leaves the request unanswered.
        if (!isThere) return;
        std::string bytes = Files::Read(_files.Path() + std::string(Split(request, " ").at(1))).value();
        const size_t asked = knowsRanges ? request.find(range) : std::string::npos;
        // atoi stops at the dash, so "bytes=600000-" drops the first 600,000 bytes.
        if (asked != std::string::npos) bytes.erase(0, std::atoi(&request[asked + range.size()]));
        // Cut before sentBytes grows: a test that sees the count rise may change breaksAfter
        // without touching this answer.
        const std::string sent = bytes.substr(0, breaksAfter);
        sentBytes += sent.size();
        peer.Write(fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\n\r\n{}",
                               asked == std::string::npos ? "200 OK" : "206 Partial Content", bytes.size(), sent));
    }

    const TemporaryFolder& _files;
    // Declared last: it answers with the members above, so it must start after them and end before
    // them.
    const LoopbackServer _server{[this](Peer& peer) { Serve(peer); }};
};

class AssetsOverABadLine : public Assets {
protected:
    AssetsOverABadLine() {
        // Varied bytes, so that a piece repeated or set down 600,000 bytes off spoils the
        // comparison; one repeated value would hide it.
        for (size_t i = 0; i < big.size(); ++i) big[i] = char(i * i >> 8);
        Publish({{"big", big}});
        Restart(badHost.Address());
        EXPECT_EQ(Finish(catalog.Initialize()), "");
        // The catalogue has been counted by now; from here on just the bytes of the file are.
        badHost.sentBytes = 0;
    }

    const Replacement<HttpTransport> real{HttpTransport::Real()};
    std::string big = std::string(2'000'000, '\0');
    BadHost badHost{host};
};

TEST_F(AssetsOverABadLine, EachByteComesOnceHoweverOftenItBreaks) {
    const AssetOperation cut = catalog.Download("all");
    // Waits for the first bytes, so there is a draft to go on from when the host disappears.
    ASSERT_TRUE(Eventually([&] { return cut.IsDone() || badHost.sentBytes > 0; }));
    badHost.isThere = false;
    EXPECT_NE(Finish(cut), "") << "after a minute without a byte";

    badHost.isThere = true;
    Restart(badHost.Address());
    DownloadAll();
    EXPECT_TRUE(Content::Read("big") == big);
    // 2,000,000 bytes in pieces of at most 600,000 take several answers, yet their sum is the
    // exact size. The restart therefore keeps its draft and takes the catalogue from disk.
    EXPECT_EQ(badHost.sentBytes, big.size());
}

/// While the game was put away.
TEST_F(AssetsOverABadLine, AFileThatCameWholeBeforeTheGameEndedIsThereAtTheNextStart) {
    // The whole file fits in one answer.
    badHost.breaksAfter = big.size();
    {
        const AssetOperation download = catalog.Download("all");
        ASSERT_FALSE(download.IsDone());
        // Looks at the folder alone and does not drive the download, so the file has arrived whole
        // but has not been put in its place when the handle goes.
        ASSERT_TRUE(Eventually([this] {
            const auto names = Files::List(device.dataFolder / "assets/incoming");
            return names.size() == 1 && names[0].find('.') == std::string::npos;  // no draft any more
        }));
    }
    Restart(badHost.Address());
    DownloadAll();
    EXPECT_TRUE(Content::Read("big") == big);
    // The finished file is taken over at the next start; a second download would double the count.
    EXPECT_EQ(badHost.sentBytes, big.size());
}

TEST_F(AssetsOverABadLine, TheCatalogueComesInPiecesToo) {
    // The real clock runs on by itself, so pauses between attempts take real time here.
    const Replacement<ClockSource> running{ClockSource::Real()};
    badHost.breaksAfter = 100;
    EXPECT_EQ(Finish(catalog.CheckForUpdate()), "");
    // One answer carries at most 100 bytes, so more than that means a second one went on from the
    // first.
    EXPECT_GT(badHost.sentBytes, 100u);
}

TEST_F(AssetsOverABadLine, AHostThatSendsAllOfItBeginsTheFileAnew) {
    badHost.knowsRanges = false;
    const AssetOperation download = catalog.Download("all");
    ASSERT_TRUE(Eventually([&] { return download.IsDone() || badHost.sentBytes > 0; }));
    // Raised after the first answer was cut. The second begins at byte 0 in spite of the range
    // asked for, so adding it to the draft would spoil the file.
    badHost.breaksAfter = big.size();
    EXPECT_EQ(Finish(download), "");
    EXPECT_TRUE(Content::Read("big") == big);
}

TEST(Resources, FindsAFileWithoutItsEnding) {
    // Near misses: "Sound.old" and "Sounds" are other names, and just the last ending may be left
    // off. A mere beginning such as "Sou" finds nothing.
    Content::Put("lists/Sound.old.tsv", "");
    // LoadText drops the byte order mark.
    Content::Put("lists/Sound.tsv", "\xEF\xBB\xBFid");
    Content::Put("lists/Sounds.csv", "");
    Content::Put("top.txt", "");
    EXPECT_EQ(Resources::LoadText("lists/Sound"), "id");
    EXPECT_EQ(Resources::Find("top"), "top.txt");
    EXPECT_EQ(Resources::Find("top.txt"), "top.txt");
    EXPECT_EQ(Resources::LoadText("lists/Sou"), std::nullopt);
}

}  // namespace
