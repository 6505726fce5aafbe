/*
 * Turns a name without its ending into a path that Content holds and reads text by it, where a
 * name that matches nothing gives nullopt.
 */
#include "engine/assets/Resources.h"

#include "engine/content/Content.h"
#include "engine/values/Unicode.h"

std::optional<std::string> Resources::Find(std::string_view name) {
    if (Content::Has(name)) return std::string(name);
    const size_t slash = name.rfind('/');
    const std::string_view folder = name.substr(0, slash == std::string_view::npos ? 0 : slash);
    const std::string_view stem = name.substr(slash + 1);
    for (const std::string& file : Content::List(folder)) {
        // The last dot must stand right after the stem: "Sound" takes "Sound.tsv" (dot at 5), but
        // not "Sounds.tsv" (6) or "Sound.old.tsv" (9).
        if (!file.starts_with(stem) || file.rfind('.') != stem.size()) continue;
        if (std::string path = std::string(name) + file.substr(stem.size()); Content::Has(path)) return path;
    }
    return std::nullopt;
}

std::optional<std::string> Resources::LoadText(std::string_view name) {
    const auto path = Find(name);
    auto bytes = path ? Content::Read(*path) : std::nullopt;
    if (bytes) DropByteOrderMark(*bytes);
    return bytes;
}
