#include "tests/ScreenTest.h"

#include "engine/content/Content.h"
#include "engine/drive/Shown.h"
#include "engine/templates/Templates.h"

ScreenTest::ScreenTest() : server(StartWithRichPlayer()) {}

World& ScreenTest::StartWithRichPlayer() {
    StartServices();
    LogInRichPlayer();
    return world;
}

Ref<GameObject> ScreenTest::BuildOnCanvas(std::string_view text) { return BuildObject(text, BuildObject("Canvas")); }

void ScreenTest::Tap(std::string_view path) { Do("click " + std::string(path)); }

std::string ScreenTest::TextOf(std::string_view path) { return ValueOf(*ShownAt(path), "text"); }

bool ScreenTest::IsShown(std::string_view path) { return !AllShownAt(path).empty(); }

void ScreenTest::SavePicture(std::string_view name) {
    Do("picture " + Content::InProject("build/pictures/" + std::string(name) + ".png"));
}
