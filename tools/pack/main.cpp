// pack TARGET LABEL FOLDER...: makes the folder that a download host serves.

#include <fmt/core.h>

#include "engine/assets/CatalogFile.h"
#include "engine/device/Files.h"

int main(int count, char** arguments) {
    if (count < 4) {
        fmt::print(stderr, "Usage: pack TARGET LABEL FOLDER...\n");
        return 2;
    }
    try {
        CatalogFile::Pack(std::vector<std::string>(arguments + 3, arguments + count), arguments[2], arguments[1]);
    } catch (const FileError& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
