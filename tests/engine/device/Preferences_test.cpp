/*
 * Checks that saved preferences come back exactly after a restart and that damage, a full disk or
 * a killed process costs no more than what was not yet saved. Restart stands between writing and
 * reading, so that values come from the file and not from memory. A file that cannot be understood
 * is moved aside under another name and defaults are used.
 */
#include "engine/device/Preferences.h"

#include <csignal>

#include <gmock/gmock.h>
#include <sys/wait.h>

#include "tests/support/HeardLog.h"
#include "tests/support/TestDevice.h"

namespace {

TEST(Preferences, WhatIsSavedOutlastsTheRunExactly) {
    TestDevice device;
    // Line breaks, a zero byte and a byte that is not valid UTF-8; the length of 10 keeps what
    // follows the zero.
    const std::string awkward("3:a\nend\n\0\xff", 10);
    Preferences::SetInt("least", INT32_MIN);
    Preferences::SetFloat("third", 1.f / 3);
    Preferences::SetString(awkward, awkward);
    Preferences::SetString("empty", "");
    Preferences::SetInt("deleted", 1);
    ASSERT_TRUE(Preferences::Save());
    Preferences::DeleteKey("deleted");
    ASSERT_TRUE(Preferences::Save());
    Preferences::SetInt("unsaved", 1);

    device.Restart();

    EXPECT_EQ(Preferences::GetInt("least"), INT32_MIN);
    EXPECT_EQ(Preferences::GetFloat("third"), 1.f / 3);
    EXPECT_EQ(Preferences::GetString(awkward), awkward);
    EXPECT_EQ(Preferences::GetString("empty", "fallback"), "");
    // The key exists but holds a float, so asking for an int gives the fallback.
    EXPECT_EQ(Preferences::GetInt("third", 7), 7);
    EXPECT_FALSE(Preferences::HasKey("deleted") || Preferences::HasKey("unsaved"));
}

TEST(Preferences, AFileCutAnywhereIsPutAsideAndGivesDefaults) {
    TestDevice device;
    const std::string whole = PreferenceStore::Print({{"a", 12}, {"b", "text"}});
    // Runs from the empty file to one that lacks only its last byte; each must be recognised as
    // damaged.
    for (size_t length = 0; length < whole.size(); ++length) {
        device.dataFolder.Put("preferences/values", whole.substr(0, length));
        device.Restart();
        // The value is asked for before the damaged file is looked for, as the restart alone need
        // not have read anything.
        EXPECT_EQ(Preferences::GetInt("a", -1), -1) << length;
        EXPECT_EQ(Files::Read(device.dataFolder / "preferences/values.damaged"), whole.substr(0, length));
    }
}

TEST(Preferences, WhatCannotBeReadIsPutAsideToo) {
    TestDevice device;
    HeardLog log;
    device.dataFolder.Put("preferences/values/within", "kept");  // a folder is unreadable for every user
    Preferences::SetInt("a", 1);
    EXPECT_TRUE(Preferences::Save());
    EXPECT_EQ(Files::Read(device.dataFolder / "preferences/values.damaged/within"), "kept");
}

TEST(Preferences, ASaveThatFailsSaysSoAndIsMadeUpLater) {
    TestDevice device;
    HeardLog log;
    Preferences::SetInt("a", 1);
    device.disk.freeBytes = 0;
    EXPECT_FALSE(Preferences::Save());
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("No space left")));

    device.disk.freeBytes = 1000;
    // Nothing was set since the failure, so the store must remember that its values are still
    // unsaved.
    EXPECT_TRUE(Preferences::Save());
    device.Restart();
    EXPECT_EQ(Preferences::GetInt("a"), 1);
}

// Writes the first half of the bytes for real and then kills its own process, which leaves a
// half-written draft.
struct DeadlyDisk final : Disk {
    int64_t Write(int descriptor, std::string_view bytes) override {
        Disk::Real().Write(descriptor, bytes.substr(0, bytes.size() / 2));
        return raise(SIGKILL);
    }
    int Sync(int) override { return 0; }
};

TEST(Preferences, AWriterThatIsKilledLeavesTheLastValues) {
    TestDevice device;
    Preferences::SetString("a", "before");
    Preferences::Save();
    // The kill must hit a child, not the test itself. The child starts with the saved "before" in
    // its data folder.
    const pid_t writer = fork();
    if (writer == 0) {
        DeadlyDisk disk;
        const Replacement<Disk> replacement(disk);
        Preferences::SetString("a", std::string(1000, 'x'));
        Preferences::Save();
        // Reached only if Save never wrote to the disk; the parent then sees a normal exit and the
        // assertion on the signal fails.
        _exit(1);
    }
    int status = 0;
    waitpid(writer, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status));

    device.Restart();
    EXPECT_EQ(Preferences::GetString("a"), "before");

    // If the old draft were written over without being emptied, its remaining letters would follow
    // the new values.
    Preferences::SetString("a", "after");  // shorter than the draft that was left
    Preferences::Save();
    device.Restart();
    EXPECT_EQ(Preferences::GetString("a"), "after");
}

}  // namespace
