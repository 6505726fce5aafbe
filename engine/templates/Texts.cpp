/*
 * Texts finds template files by bare name and reads them on demand. The constructor walks the
 * "templates" folder once and only records paths. Find reads a text at its first request and keeps
 * the top line, and BeginningsOf does the same with names.txt, whose line names serve as patterns
 * for object names. The returned Line pointers lead into these caches, so they last no longer than
 * the Texts object.
 */
#include "engine/templates/Texts.h"

#include "engine/content/Content.h"
#include "engine/values/Strings.h"

namespace detail::templates {

namespace {

constexpr std::string_view kEnding = ".txt", kNamesPath = "templates/names.txt";

bool IsSmall(char letter) { return letter >= 'a' && letter <= 'z'; }

/// Between the words of "redNoti", "red_noti" or "noti2", and at both ends.
bool IsBetweenWords(std::string_view name, size_t position) {
    return position == 0 || position == name.size() || !IsSmall(name[position]) || !IsAsciiLetter(name[position - 1]);
}

/// A star stands for any number of whole words, and a small letter also for its capital.
bool Matches(std::string_view pattern, std::string_view name, size_t position = 0) {
    // The pattern must use up the whole name, not just its beginning.
    if (pattern.empty()) return position == name.size();
    if (pattern[0] != '*') {
        // Setting bit 32 turns N into n, so the pattern letter n accepts both, while a capital N
        // in the pattern accepts only N.
        const bool isSame = position < name.size() && pattern[0] == (name[position] | (IsSmall(pattern[0]) ? 32 : 0));
        return isSame && Matches(pattern.substr(1), name, position + 1);
    }
    // A star must begin and end between words and may stand for none: "red*" matches "red" and
    // "redNoti", but not "reduce", where position 3 lies inside a word.
    if (!IsBetweenWords(name, position)) return false;
    for (size_t end = position; end <= name.size(); ++end) {
        if (IsBetweenWords(name, end) && Matches(pattern.substr(1), name, end)) return true;
    }
    return false;
}

}  // namespace

Texts::Texts() { AddFolder("templates"); }

void Texts::AddFolder(const std::string& folder) {
    for (const std::string& entry : Content::List(folder)) {
        const std::string path = folder + '/' + entry;
        // Whatever lacks the ending is taken for a folder and listed in turn.
        if (!entry.ends_with(kEnding)) {
            AddFolder(path);
        } else if (path != kNamesPath) {
            // The key leaves out the folder, so files of the same name in two folders share one
            // entry. Find reports that clash, and only when the name is asked for.
            _files[entry.substr(0, entry.size() - kEnding.size())].paths.push_back(path);
        }
    }
}

const Line* Texts::Find(std::string_view name) {
    const auto found = _files.find(name);
    if (found == _files.end()) return nullptr;
    auto& [paths, top] = found->second;
    if (top) return &*top;

    const Where start{found->first + std::string(kEnding), 1};
    if (paths.size() > 1) start.Fail("it is both {} and {}: rename one of them", paths[0], paths[1]);
    const std::optional<std::string> text = Content::Read(paths[0]);
    if (!text) start.Fail("the file can't be read");
    // The line is stored only once ReadTopLine has returned. After an exception the entry stays
    // empty, and the next call reads the file again.
    return &top.emplace(ReadTopLine(*text, start.file));
}

// The views point into the keys of the map, so they must not outlive this object.
std::vector<std::string_view> Texts::Names() const {
    std::vector<std::string_view> names;
    for (const auto& [name, file] : _files) names.push_back(name);
    return names;
}

std::vector<const Line*> Texts::BeginningsOf(std::string_view objectName) {
    // An unreadable names.txt counts as empty text here, whereas an unreadable template makes Find
    // throw.
    if (!_beginnings) _beginnings = ReadLines(Content::Read(kNamesPath).value_or(""), kNamesFile);
    std::vector<const Line*> lines;
    for (const Line& line : *_beginnings) {
        if (Matches(line.Name(), objectName)) lines.push_back(&line);
    }
    return lines;
}

}  // namespace detail::templates
