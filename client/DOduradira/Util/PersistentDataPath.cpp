/*
 * Keeps named text files in the data folder, as plain text or encoded. Each operation first builds
 * its path through PathOf, which throws when there is no data folder, so nothing is written or
 * deleted elsewhere. Saving and loading use the same password, phase and flag, so a file must be
 * loaded with the same choice of encoding with which it was saved.
 */
#include "client/DOduradira/Util/PersistentDataPath.h"

#include "client/DOduradira/Util/EncodeUtil.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/values/Unicode.h"

namespace {

std::string Folder() {
    std::string folder = Application::DataFolder();
    if (folder.empty()) throw FileError("There is no data folder");
    return folder;
}

std::string PathOf(std::string_view fileName) { return Folder().append("/").append(fileName); }

}  // namespace

void PersistentDataPath::Save_Text(std::string_view fileName, std::string_view text, bool encode) {
    // Found before the encoding, so that a missing data folder throws before that work is done.
    const std::string path = PathOf(fileName);
    if (!encode) return Files::Write(path, text);
    const std::string encoded =
        EncodeUtil::Encode(text, EncodeUtil::StoragePassword(), EncodeUtil::StoragePhase(), true);
    if (encoded.empty()) throw FileError("Can't encode " + path);  // the old file is worth more than an empty one
    Files::Write(path, encoded);
}

std::string PersistentDataPath::Load_Text(std::string_view fileName, bool encoded) {
    const std::optional<std::string> text = Files::ReadText(PathOf(fileName));
    if (!text) return "";
    if (!encoded) return ToValidUtf8(*text);
    return EncodeUtil::Decode(*text, EncodeUtil::StoragePassword(), EncodeUtil::StoragePhase(), true);
}

bool PersistentDataPath::FileExists(std::string_view fileName) { return Files::Exists(PathOf(fileName)); }

void PersistentDataPath::Delete(std::string_view fileName) { Files::Delete(PathOf(fileName)); }

void PersistentDataPath::DeleteAll() {
    // Files::List gives names within the folder, and Delete puts the folder before each again.
    for (const std::string& name : Files::List(Folder())) Delete(name);
}
