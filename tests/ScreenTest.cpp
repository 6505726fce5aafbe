/*
 * Sets up a logged-in player for screen tests and reaches widgets by path.
 */
#include "tests/ScreenTest.h"

#include "engine/drive/Shown.h"
#include "engine/templates/Templates.h"

ScreenTest::ScreenTest() : server(StartWithRichPlayer()) {}

// Returns the world so that all this runs before TestServer is made, which needs the services.
World& ScreenTest::StartWithRichPlayer() {
    StartServices();
    LogInRichPlayer();
    return world;
}

Ref<GameObject> ScreenTest::BuildOnCanvas(std::string_view text) { return BuildObject(text, BuildObject("Canvas")); }

void ScreenTest::Tap(std::string_view path) { Do("click " + std::string(path)); }

std::string ScreenTest::TextOf(std::string_view path) { return ValueOf(*ShownAt(path), "text"); }
