/*
 * Replays every script in the tours folder as a test of its own, from the first scene into the
 * gallery. While a test runs, a listener turns log lines about missing pictures into failures.
 */
#include "tests/gallery/Gallery.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/drive/Drive.h"
#include "engine/values/Strings.h"
#include "tests/Game.h"

namespace {

std::vector<std::string> Tours() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(Content::InProject("tests/gallery/tours")))
        names.push_back(file.path().stem());
    // The directory gives no certain order; sorting keeps the tests in the same one.
    std::ranges::sort(names);
    return names;
}

/// What is no widget shows a missing picture's stand-in, and only the log says so. One sheet shows it on purpose.
class FailOnStandIns final : private LogListener {
public:
    FailOnStandIns() { Log::AddListener(*this); }
    ~FailOnStandIns() override { Log::RemoveListener(*this); }

private:
    void OnLog(LogType, std::string_view text) override {
        if (text.starts_with("[Draw] The picture") && text.find("missing_timer") == text.npos) ADD_FAILURE() << text;
    }
};

struct GalleryTour : GameTest, testing::WithParamInterface<std::string> {
    // A member, so it listens from the fixture's construction to its end.
    FailOnStandIns failOnStandIns;
};

TEST_P(GalleryTour, GoesThroughItsExhibits) {
    Content::Mount(Content::InProject("tests/gallery/tours"));
    PutGalleryForTitle();
    Scene::Load("Launch");
    const std::string file = GetParam() + ".drive";
    const std::string tour = Content::Read(file).value();
    // Scripts name picture paths that begin with build; this turns them into paths within the
    // project.
    DriveScript(world, ReplaceAll(tour, "picture build", "picture " + Content::InProject("build")), file);
}
INSTANTIATE_TEST_SUITE_P(Gallery, GalleryTour, testing::ValuesIn(Tours()), [](const auto& tour) { return tour.param; });

}  // namespace
