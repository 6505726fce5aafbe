/*
 * Checks saving, loading and deleting texts in the data folder, plain or encoded as a flag tells.
 * Loading a file that is absent gives an empty text, while a save that fails throws FileError.
 */
#include "client/DOduradira/Util/PersistentDataPath.h"

#include <gmock/gmock.h>

#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/device/Outside.h"
#include "engine/device/Secrets.h"

namespace {

TEST(PersistentDataPath, LoadsWhatItSaved) {
    EXPECT_EQ(PersistentDataPath::Load_Text("note", true), "");
    EXPECT_FALSE(PersistentDataPath::FileExists("note"));

    PersistentDataPath::Save_Text("note", "\uFEFFplain", false);
    // The byte order mark written at the front is gone after loading.
    EXPECT_EQ(PersistentDataPath::Load_Text("note", false), "plain");
    PersistentDataPath::Save_Text("note", "용", true);
    EXPECT_EQ(PersistentDataPath::Load_Text("note", true), "용");
    EXPECT_EQ(PersistentDataPath::Load_Text("note", false).size(), 64u);

    EXPECT_THROW(PersistentDataPath::Save_Text("missing/note", "", false), FileError);
}

TEST(PersistentDataPath, KeepsTheOldFileWhenItCannotEncode) {
    PersistentDataPath::Save_Text("note", "old", false);
    // These secrets do not suffice for encoding. The encoding must come before the file is opened
    // for writing, or the old text would be lost.
    Secrets incomplete("storagePassword=testing\nstoragePhase=123");
    const Replacement<Secrets> replacement(incomplete);

    EXPECT_THROW(PersistentDataPath::Save_Text("note", "new", true), FileError);
    EXPECT_EQ(PersistentDataPath::Load_Text("note", false), "old");
}

TEST(PersistentDataPath, DeletesNothingWithinFolders) {
    // Save_Text makes no folders, so cache must exist first. DeleteAll then takes a and b but
    // leaves what lies in cache.
    Application::DataFolder("cache");
    for (const char* name : {"a", "b", "cache/c"}) PersistentDataPath::Save_Text(name, "", false);
    PersistentDataPath::Delete("absent");
    PersistentDataPath::DeleteAll();
    EXPECT_THAT(Files::ListAll(Application::DataFolder()), testing::ElementsAre("cache/c"));
}

}  // namespace
