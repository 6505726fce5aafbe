/*
 * Checks that quitting can be refused, happens once and saves preferences, and how a data folder
 * that cannot be had is reported.
 */
#include "engine/device/Application.h"

#include <gtest/gtest.h>

#include "engine/device/Preferences.h"
#include "tests/support/TestDevice.h"

namespace {

TEST(Application, QuitsOnceWhenNobodyObjectsAndSavesTheLastPreferences) {
    TestDevice device;
    Tracked owner;
    bool mayQuit = false;
    Application::WantsToQuit().Add(&owner, [&](bool& isAllowed) { isAllowed = mayQuit; });
    // Nothing here calls Save, so the 1 found after the restart shows that quitting saves after
    // its handlers ran. A second raise would make it 2.
    Application::Quitting().Add(&owner, [] { Preferences::SetInt("quits", Preferences::GetInt("quits") + 1); });
    Application::Quit();
    EXPECT_FALSE(Application::IsQuitting());

    mayQuit = true;
    Application::Quit();
    Application::Quit();
    EXPECT_TRUE(Application::IsQuitting());
    device.Restart();
    EXPECT_EQ(Preferences::GetInt("quits"), 1);
}

TEST(Application, HasNoDataFolderWithoutANameOrWhereNoneCanBeMade) {
    TestDevice device;
    device.dataFolder.Put("file", "");
    // The second folder would lie below a plain file, so it cannot be created.
    for (const std::string& folder : {std::string(), device.dataFolder / "file/below"}) {
        Application::Info() = {.dataFolder = folder};
        EXPECT_EQ(Application::DataFolder(), "");
        EXPECT_THROW(Application::DataFolder("assets"), FileError);
    }
}

}  // namespace
