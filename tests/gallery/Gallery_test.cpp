#include "engine/content/Content.h"
#include "engine/drive/Drive.h"
#include "engine/templates/Scene.h"
#include "engine/values/Strings.h"
#include "tests/support/WorldTest.h"

namespace {

using GalleryTourTest = WorldTest;

TEST_F(GalleryTourTest, TheTourGoesThroughEveryExhibit) {
    Content::Mount(Content::InProject("tests/gallery"));
    Content::Mount(Content::InProject("tests/gallery/content"));
    Scene::Load("Gallery");
    const std::string tour =
        ReplaceAll(Content::Read("tour.drive").value(), "picture build", "picture " + Content::InProject("build"));
    DriveScript(world, tour, "tour.drive");
}

}  // namespace
