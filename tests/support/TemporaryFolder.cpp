/*
 * Makes a folder of its own under the test framework's temporary one, and deletes it at the end.
 */
#include "tests/support/TemporaryFolder.h"

#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/device/Files.h"

TemporaryFolder::TemporaryFolder() : _path(testing::TempDir() + "tests-XXXXXX") {
    // The six X are replaced in place, so _path then holds the real name.
    if (!mkdtemp(_path.data())) throw FileError("Can't create " + _path);
}

TemporaryFolder::~TemporaryFolder() { Files::DeleteFolder(_path); }

void TemporaryFolder::Put(std::string_view path, std::string_view bytes) const {
    const std::string file = *this / path;
    Files::CreateFolderOf(file);
    Files::Write(file, bytes);
}
