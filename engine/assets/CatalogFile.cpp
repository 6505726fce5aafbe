#include "engine/assets/CatalogFile.h"

#include <algorithm>
#include <map>

#include "engine/device/Files.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/formats/Json.h"
#include "engine/values/Strings.h"

namespace {

constexpr int64_t kLargestFile = 256 << 20;

bool StaysInside(std::string_view path) {
    const auto isOdd = [](unsigned char letter) { return letter < ' ' || letter == '\\'; };
    const auto isNoName = [](std::string_view step) { return step.empty() || step == "." || step == ".."; };
    return !path.empty() && std::ranges::none_of(path, isOdd) && std::ranges::none_of(Split(path, "/"), isNoName);
}

bool IsSound(const CatalogEntry& entry) {
    const bool looksLikeADraft = entry.path.ends_with('~');  // which would not be listed, and so not be checked
    return StaysInside(entry.path) && !looksLikeADraft && entry.size >= 0 && entry.size <= kLargestFile &&
           entry.hash.size() == 64;
}

bool LiesBelowAFile(std::string_view path, const CatalogFile& catalog) {
    for (size_t slash = path.find('/'); slash != std::string_view::npos; slash = path.find('/', slash + 1)) {
        if (catalog.Find(path.substr(0, slash))) return true;
    }
    return false;
}

void WriteIfChanged(const std::string& path, const std::string& bytes) {
    if (Files::FolderExists(path)) Files::DeleteFolder(path);
    if (Files::Read(path) == bytes) return;
    Files::CreateFolderOf(path);
    Files::Write(path, bytes);
}

}  // namespace

CatalogEntry CatalogEntry::Of(std::string path, std::string_view bytes, std::vector<std::string> labels) {
    return {std::move(path), std::ssize(bytes), ToHex(Sha256(bytes)), std::move(labels)};
}

bool CatalogEntry::Describes(std::string_view bytes) const {
    return std::ssize(bytes) == size && ToHex(Sha256(bytes)) == hash;
}

ReadResult CatalogFile::Read(std::string_view text, CatalogFile& catalog) {
    CatalogFile read;
    if (ReadResult result = FromJson(text, read); !result) return result;
    if (read.format != kFormat) return {"format: not one that is known"};
    if (!std::ranges::all_of(read.files, IsSound)) return {"files: one has an unsound path, size or hash"};
    std::ranges::sort(read.files, {}, &CatalogEntry::path);
    if (std::ranges::adjacent_find(read.files, {}, &CatalogEntry::path) != read.files.end()) {
        return {"files: one is named twice"};
    }
    for (const CatalogEntry& entry : read.files) {
        if (LiesBelowAFile(entry.path, read)) return {"files: one is a folder too"};
    }
    catalog = std::move(read);
    return {};
}

void CatalogFile::Pack(std::span<const std::string> folders, const std::string& label, const std::string& target) {
    std::map<std::string, std::string> sources;  // by path
    for (const std::string& folder : folders) {
        for (const std::string& path : Files::ListAll(folder)) sources[path] = folder + '/' + path;
    }
    const std::string targetFiles = target + kFiles;
    for (const std::string& path : Files::ListAll(targetFiles)) {
        if (!sources.contains(path)) Files::Delete(targetFiles + path);
    }
    CatalogFile catalog{.format = kFormat};
    for (const auto& [path, source] : sources) {
        std::vector labels{label};
        if (const size_t slash = path.find('/'); slash != std::string::npos) labels.push_back(path.substr(0, slash));
        const auto bytes = Files::Read(source);
        if (!bytes || !IsSound(catalog.files.emplace_back(CatalogEntry::Of(path, *bytes, std::move(labels))))) {
            throw FileError("Can't pack " + source);
        }
        WriteIfChanged(targetFiles + path, *bytes);
    }
    WriteIfChanged(target + kName, ToJson(catalog));
}

const CatalogEntry* CatalogFile::Find(std::string_view path) const {
    const auto found = std::ranges::lower_bound(files, path, {}, &CatalogEntry::path);
    return found != files.end() && found->path == path ? &*found : nullptr;
}
