/*
 * Checks reading, writing and listing of files, and which conditions count as errors. Writing goes
 * through a draft that takes the file's place only when committed, so a failed write or a second
 * writer never leaves a mixture.
 */
#include "engine/device/Files.h"

#include <gmock/gmock.h>

#include "tests/support/TestDevice.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;

TEST(Files, KeepsBytesAndDropsAByteOrderMarkOnlyFromText) {
    const TemporaryFolder folder;
    // The zero bytes would end a C string at once, and the length asks for more than a small
    // buffer. The three bytes in front are the UTF-8 byte order mark.
    const std::string text = std::string(200'000, '\0') + "end", marked = "\xEF\xBB\xBF" + text;
    Files::Write(folder / "a", marked);
    EXPECT_EQ(Files::Read(folder / "a"), marked);
    EXPECT_EQ(Files::ReadText(folder / "a"), text);
}

TEST(Files, WhatIsMissingIsNoFailureUnlessItIsNeeded) {
    const TemporaryFolder folder;
    EXPECT_EQ(Files::Read(folder / "none"), std::nullopt);
    EXPECT_THAT(Files::List(folder / "none"), IsEmpty());
    EXPECT_NO_THROW(Files::Delete(folder / "none"));
    EXPECT_NO_THROW(Files::CreateFolderOf("a name without a folder"));
    // A folder does not count as an existing file, and reading one is an error, unlike reading
    // what is missing.
    EXPECT_FALSE(Files::Exists(folder.Path()));
    EXPECT_THROW(Files::Write(folder / "none/a", ""), FileError);
    EXPECT_THROW(Files::Read(folder.Path()), FileError);
}

TEST(Files, AFullDiskReachesTheCallerAndLeavesTheOldFile) {
    TestDevice device;
    const std::string path = device.dataFolder / "a";
    Files::Write(path, "old");
    // Too little for the five bytes of "newer".
    device.disk.freeBytes = 2;
    EXPECT_THAT([&] { Files::Write(path, "newer"); }, ThrowsMessage<FileError>(HasSubstr("No space left")));
    EXPECT_EQ(Files::Read(path), "old");
}

TEST(Files, WritersOfOneFileDoNotMixAndTheirDraftsAreNotListed) {
    const TemporaryFolder folder;
    folder.Put("below/b", "");
    FileWriter first(folder / "a"), second(folder / "a");
    first.Append("the first");
    second.Append("second");
    second.Commit();
    EXPECT_EQ(Files::Read(folder / "a"), "second");
    // The first writer is still open here, so its draft lies somewhere and must not show up. List
    // also leaves out the folder, which only ListAll enters.
    EXPECT_THAT(Files::List(folder.Path()), ElementsAre("a"));
    EXPECT_THAT(Files::ListAll(folder.Path()), ElementsAre("a", "below/b"));
    // The last commit wins, whichever writer was opened first.
    first.Commit();
    EXPECT_EQ(Files::Read(folder / "a"), "the first");
}

}  // namespace
