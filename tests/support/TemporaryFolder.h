#pragma once

#include <string>
#include <string_view>

/// An empty folder that goes, with all in it, when this does.
class TemporaryFolder {
public:
    TemporaryFolder();
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder();

    const std::string& Path() const { return _path; }
    std::string operator/(std::string_view path) const { return _path + '/' + std::string(path); }
    /// Writes a file, and the folders that lead to it.
    void Put(std::string_view path, std::string_view bytes) const;

private:
    std::string _path;
};
