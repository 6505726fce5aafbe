/*
 * Finds content by its path, first among the files in memory and then in the mounted folders, from
 * the last to the first. Both live in one static Sources, and a counter beside it rises when they
 * change, which is how ContentWatch learns that kept content is stale. Nothing is cached here:
 * each Read of a file on disk opens it anew.
 */
#include "engine/content/Content.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>

namespace {

namespace fs = std::filesystem;

struct Sources {
    // A fresh Sources is the state that Reset returns to and compares with.
    std::vector<std::string> folders{Content::InProject("build/made/builtin"), Content::InProject("content/builtin")};
    std::map<std::string, std::string, std::less<>> inMemory;

    bool operator==(const Sources&) const = default;
};

Sources& TheSources() {
    static Sources sources;
    return sources;
}

// Begins above the 0 of a new ContentWatch, so that its first question is answered with true.
uint32_t revision = 1;

/// Names come from tables and from the server, so none may reach other files.
bool StaysInside(std::string_view path) {
    const fs::path steps(path);
    // Steps are compared whole: "a/../b" is refused though it would stay inside, while "a..b"
    // passes.
    return path.find('\0') == std::string_view::npos && steps.is_relative() &&
           std::find(steps.begin(), steps.end(), "..") == steps.end();
}

std::optional<fs::path> FindFile(std::string_view path) {
    if (!StaysInside(path)) return std::nullopt;
    const auto& folders = TheSources().folders;
    for (auto folder = folders.rbegin(); folder != folders.rend(); ++folder) {
        fs::path file = fs::path(*folder) / path;
        if (std::error_code error; fs::is_regular_file(file, error)) return file;
    }
    return std::nullopt;
}

}  // namespace

void Content::Mount(std::string folder) {
    // Taking it out first keeps a folder from being listed twice, and one that is mounted again
    // moves to the end, where it hides the others.
    Unmount(folder);
    TheSources().folders.push_back(std::move(folder));
    ++revision;
}

void Content::Unmount(std::string_view folder) {
    if (std::erase(TheSources().folders, folder) > 0) ++revision;
}

void Content::Put(std::string path, std::string bytes) {
    TheSources().inMemory[std::move(path)] = std::move(bytes);
    ++revision;
}

void Content::Reset() {
    // Without a change the revision stays, so that nobody drops what he has read.
    if (TheSources() == Sources()) return;
    TheSources() = {};
    ++revision;
}

std::optional<std::string> Content::Read(std::string_view path) {
    const auto& inMemory = TheSources().inMemory;
    if (const auto found = inMemory.find(path); found != inMemory.end()) return found->second;
    const auto file = FindFile(path);
    if (!file) return std::nullopt;
    // Opened at its end, so that tellg gives the size; seekg then goes back to the start.
    std::ifstream stream(*file, std::ios::binary | std::ios::ate);
    if (!stream) return std::nullopt;
    std::string bytes(size_t(stream.tellg()), '\0');
    if (!stream.seekg(0).read(bytes.data(), std::ssize(bytes))) return std::nullopt;
    return bytes;
}

bool Content::Has(std::string_view path) { return TheSources().inMemory.contains(path) || FindFile(path); }

std::vector<std::string> Content::List(std::string_view folder) {
    if (!StaysInside(folder)) return {};
    std::set<std::string> names;
    for (const std::string& mounted : TheSources().folders) {
        std::error_code error;
        // A mounted folder that lacks this one sets the error and yields no entries, so the others
        // are still listed.
        for (const auto& entry : fs::directory_iterator(fs::path(mounted) / folder, error)) {
            names.insert(entry.path().filename());
        }
    }
    const std::string prefix = folder.empty() ? "" : std::string(folder) + '/';
    for (const auto& [path, bytes] : TheSources().inMemory) {
        if (!path.starts_with(prefix)) continue;
        // Keeps one step behind the prefix: in "templates", "templates/shop/A.txt" gives "shop".
        // Without a further slash find returns npos, and the count is still large enough to reach
        // the end.
        names.insert(path.substr(prefix.size(), path.find('/', prefix.size()) - prefix.size()));
    }
    return {names.begin(), names.end()};
}

uint32_t Content::Revision() { return revision; }

std::string Content::InProject(std::string_view path) { return fs::path(PROJECT_FOLDER) / path; }
