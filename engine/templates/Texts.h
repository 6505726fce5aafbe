#pragma once

#include <map>

#include "engine/templates/Line.h"

namespace detail::templates {

inline constexpr char kNamesFile[] = "names.txt";

/// The template texts of the content as it is now, each read when it is first asked for.
class Texts {
public:
    Texts();

    bool Has(std::string_view name) const { return _files.contains(name); }
    /// The top line of NAME.txt; null when there is no such text.
    const Line* Find(std::string_view name);
    std::vector<std::string_view> Names() const;

    /// The lines of names.txt that say how a missing object of this name begins.
    std::vector<const Line*> BeginningsOf(std::string_view objectName);

private:
    struct File {
        std::vector<std::string> paths;  // more than one is an error
        std::optional<Line> top;
    };

    void AddFolder(const std::string& folder);

    std::map<std::string, File, std::less<>> _files;
    std::optional<std::vector<Line>> _beginnings;
};

}  // namespace detail::templates
