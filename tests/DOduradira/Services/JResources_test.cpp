/*
 * Publishes a small set of files as a packed catalogue, downloads it through a scripted host and
 * checks what can then be loaded and how loads are counted. Publish packs the map of files,
 * Initialize compares the catalogue with what the device has, and Download fetches the difference;
 * a change to the map needs all three in this order to be seen. Loads of downloaded assets raise a
 * count that Release, a hidden owner or an unloaded scene brings down again.
 */
#include "client/DOduradira/Services/JResources.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/ui/framework/states/GUIStateItems.h"
#include "engine/assets/CatalogFile.h"
#include "engine/content/Content.h"
#include "engine/drive/Frames.h"
#include "engine/widgets/Image.h"
#include "tests/support/HeardLog.h"
#include "tests/support/ScriptedHttp.h"
#include "tests/support/TestDevice.h"
#include "tests/support/WorldTest.h"

namespace {

class AssetLoading : public WorldTest {
protected:
    // The number at the end is the bundle version 12 that Initialize passes, padded to five
    // digits. Change both together.
    static constexpr std::string_view kHost = "https://host.test/bundle00012";

    AssetLoading() {
        DOduradiraConfig::Instance().s3Url = "https://host.test";
        Publish();
        http.On(std::string(kHost), [this](const HttpRequest& request) -> ScriptedHttp::Reply {
            // The rest of the address is the path in the packed folder. A file that is not there
            // is answered with 404, so a wrong request shows as a failed download.
            const auto bytes = Files::Read(host.Path() + request.url.substr(kHost.size()));
            return {bytes.value_or(""), bytes ? 200 : 404};
        });
        JResources::Create();
    }

    static JResources& Service() { return *JResources::Instance(); }

    void Publish() {
        const TemporaryFolder source;
        for (const auto& [path, bytes] : files) source.Put(path, bytes);
        CatalogFile::Pack(std::vector{source.Path()}, JResources::ASSET_ALL_LABEL, host.Path());
    }

    void Finish(Routine work) {
        const RoutineHandle running = Service().StartRoutine(std::move(work));
        // The limit turns a routine that never ends into a failed test instead of a hanging one.
        for (int frame = 0; running && frame < 1000; ++frame) ScriptedFrames::Next(world, 0.1);
        EXPECT_FALSE(running);
    }

    /// As after a reset. Answers the size that is missing.
    int64_t Initialize() {
        // The service is made anew but the device keeps its files, so a second call finds what was
        // downloaded before.
        Service().Clear();
        Finish(JResources::Create()->Initialize(false, 12));
        return Service().GetTotalDownloadSize();
    }

    /// Answers the progress that was told.
    std::vector<float> Download() {
        std::vector<float> told;
        Finish(Service().Download({JResources::Instance(), [&](float share) { told.push_back(share); }}));
        return told;
    }

    std::map<std::string, std::string> files{{"tables/Fish.tsv", "Id\npike\n"},
                                             {"templates/lake/Boat.txt", "Boat : JPoolObject"},
                                             {"scenes/Lake.txt", "Lake"}};
    TemporaryFolder host;
    ScriptedHttp http;
};

TEST_F(AssetLoading, DownloadsOnlyWhatIsMissingOrHasChanged) {
    // The sizes of the three files: 8 for the table, 18 for the boat and 4 for the scene.
    EXPECT_EQ(Initialize(), 30);
    EXPECT_FALSE(Service().LoadOBJ("Boat"));
    const std::vector<float> told = Download();
    EXPECT_TRUE(told.front() == 0 && told.back() == 1 && std::ranges::is_sorted(told));
    EXPECT_EQ(*JResources::LoadAsset<TextAsset>("tables/Fish").text, "Id\npike\n");

    EXPECT_EQ(Initialize(), 0);
    EXPECT_THAT(Download(), testing::IsEmpty());

    files["tables/Fish.tsv"] = "Id\neel\n";
    Publish();
    // Just the changed table is missing, now with 7 bytes.
    EXPECT_EQ(Initialize(), 7);
    Download();
    EXPECT_EQ(*JResources::LoadAsset<TextAsset>("tables/Fish").text, "Id\neel\n");
    EXPECT_FALSE(Service().HasFailed());

    Service().Clear();
    // The files are on the device, but a service that was not initialised does not know of them.
    EXPECT_FALSE(JResources::Create()->LoadOBJ("Boat"));
}

TEST_F(AssetLoading, ShowsTheShareThatHasCome) {
    files = {{"tables/Big.tsv", std::string(1800, 'x')}, {"tables/Late.tsv", std::string(200, 'x')}};
    Publish();
    Initialize();
    http.On("Big", [&](const HttpRequest&) { return ScriptedHttp::Reply{files["tables/Big.tsv"]}; });
    http.On("Late", [&](const HttpRequest&) {
        http.Hold();
        return ScriptedHttp::Reply{files["tables/Late.tsv"]};
    });
    float shown = -1;
    Service().StartRoutine(Service().Download({JResources::Instance(), [&](float share) { shown = share; }}));
    Step(10);
    // Big brings 1800 of 2000 bytes, a share of 0.9. The expected 0.95 also counts half of the 200
    // bytes of Late, whose answer is held back.
    EXPECT_NEAR(shown, 0.95, 0.001);
    // The routine would otherwise go on with a reference to the local variable.
    Service().StopAllRoutines();
}

TEST_F(AssetLoading, RemembersWhatHasFailed) {
    http.On("Fish", "", 500);
    Initialize();
    // A failure is that of the current service: the new one starts without it, and only the
    // download meets the broken file.
    EXPECT_FALSE(Service().HasFailed());
    Download();
    EXPECT_TRUE(Service().HasFailed());

    http.On("catalog", "", 0);
    EXPECT_GT(Initialize(), 0) << "by the catalogue of the last run";
    EXPECT_FALSE(Service().HasFailed());

    // A fresh device has no earlier catalogue to fall back on, so nothing is known to be missing
    // and the failure has to be told.
    const TestDevice anotherTelephone;
    EXPECT_EQ(Initialize(), 0);
    EXPECT_TRUE(Service().HasFailed());
}

TEST_F(AssetLoading, AStateGivesBackThePictureThatItReplaces) {
    files["pictures/day.svg"] = files["pictures/night.svg"] = *Content::Read("pictures/icon/gold.svg");
    Publish();
    Initialize();
    Download();
    const Ref<RawImage> sky = Make<RawImage>("sky");
    // The second "night" must not count as another load, and changing from "day" has to give its
    // load back: 0 and 1.
    for (const char* name : {"day", "night", "night"}) RawImageStateItem{sky, name}.Apply();
    EXPECT_EQ(sky->ShownName(), "night");
    EXPECT_EQ(std::pair(Service().ReferenceCount("day"), Service().ReferenceCount("night")), std::pair(0, 1));
}

TEST_F(AssetLoading, CountsTheLoadsOfWhatWasDownloaded) {
    Initialize();
    Download();
    const Ref<GameObject> boat = Service().LoadOBJ("Boat"), screen = GameObject::Create("screen");
    EXPECT_EQ(Service().LoadAssetInBundle<Ref<GameObject>>("Boat", screen), boat);
    EXPECT_EQ(JResources::LoadTexture("Boat", screen), "");
    // Three loads, also counting the one that asked for a picture and got none. Two of them belong
    // to the screen and are given back when it is hidden.
    EXPECT_EQ(Service().ReferenceCount("Boat"), 3);
    screen->SetActive(false);
    EXPECT_EQ(Service().ReferenceCount("Boat"), 1);
    // One release more than there are loads: the count stops at 0.
    for (int i = 0; i < 2; ++i) Service().Release("Boat");
    EXPECT_EQ(Service().ReferenceCount("Boat"), 0);

    for (int i = 0; i < 2; ++i) Service().LoadOBJ("Boat");
    // By object instead of by name, one call gives back both loads.
    JResources::ReleaseAsset(boat);
    EXPECT_EQ(Service().ReferenceCount("Boat"), 0);

    EXPECT_EQ(JResources::LoadTexture("icon/gold"), "icon/gold");
    // What is not downloaded is loaded without being counted.
    EXPECT_EQ(Service().ReferenceCount("icon/gold"), 0);
}

TEST_F(AssetLoading, TheOneSceneTakesAllPoolsAndTheirLoadsWithIt) {
    Initialize();
    Download();
    for (const char* name : {"Nowhere", "Lake", "EmptyScene"}) Finish(Service().LoadScene(name));
    EXPECT_TRUE(Scene::Find("Lake") && !Scene::Find("EmptyScene"));
    for (int count : {1, 5}) JPool::Create()->Create_Pool("Boat", count);
    // A pool holds one load of its template, however many copies it makes and however often it is
    // asked to grow.
    EXPECT_EQ(Service().ReferenceCount("Boat"), 1);

    Finish(Service().UnloadScene());
    EXPECT_FALSE(Scene::Find("Lake") || Service().IsSceneLoaded() || JPool::Instance()->IsPoolExists("Boat"));
    EXPECT_EQ(Service().ReferenceCount("Boat"), 0);
}

TEST_F(AssetLoading, MakesObjectsOnlyOfNames) {
    Content::Put("templates/Buoy.txt", "Buoy");
    Content::Put("templates/Wreck.txt", "Wreck\n  depth = 3");
    const Ref<GameObject> lake = GameObject::Create("lake");
    // The folders before the name are dropped, so old paths still lead to the template.
    EXPECT_EQ(Service().Load("GUI/Prefab/Buoy", lake)->Parent(), lake);
    EXPECT_TRUE(Service().LoadOBJ("GUI/Prefab/Buoy") && Service().Load("JPoolObject"));
    HeardLog log;
    EXPECT_FALSE(Service().LoadIfThere("Raft"));
    EXPECT_THAT(log.Take(), testing::IsEmpty());
    // A name with a colon would be template text, and such text must not become an object here.
    // Each refusal leaves one line in the log, unlike LoadIfThere.
    EXPECT_FALSE(Service().Load("Raft") || Service().Load("Buoy : JKernel"));
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Raft"), testing::HasSubstr("Buoy : JKernel")));
    // The template exists, but its second line sets a field that no component has. No half-made
    // object comes back, and the log names file and line.
    EXPECT_FALSE(Service().Load("Wreck") || Service().LoadOBJ("Wreck"));
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("Wreck.txt:2")));
}

}  // namespace
