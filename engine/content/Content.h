#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// The files that the game is made of, by paths such as "templates/ClanPop.txt": several folders seen as one, of which
/// later ones hide earlier ones. At first these are content/builtin and what the build has made for it. Main thread
/// only.
struct Content {
    static void Mount(std::string folder);
    static void Unmount(std::string_view folder);
    /// A file that lies in memory only, and hides all others of its path.
    static void Put(std::string path, std::string bytes);
    /// Back to the first folders, without what was put.
    static void Reset();

    /// None for a file that is missing or can't be read, and for a path that would lead out of the folders.
    static std::optional<std::string> Read(std::string_view path);
    static bool Has(std::string_view path);
    /// The names of the files and folders directly in a folder, sorted.
    static std::vector<std::string> List(std::string_view folder);

    /// Rises with every change of the above.
    static uint32_t Revision();

    /// Where a path of the source tree lies on this machine: `InProject("build/made")`.
    static std::string InProject(std::string_view path);
};

/// Of who keeps what he has read: `if (content.HasChanged()) known.clear();`
class ContentWatch {
public:
    /// Since it was asked last; true at first.
    bool HasChanged() { return std::exchange(_revision, Content::Revision()) != Content::Revision(); }

private:
    uint32_t _revision = 0;
};
