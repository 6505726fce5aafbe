#pragma once

#include <string>
#include <string_view>

/// Text files in the application's data folder. A missing file is no failure; what the file system refuses throws
/// FileError.
struct PersistentDataPath {
    static void Save_Text(std::string_view fileName, std::string_view text, bool encode);
    /// Empty for a file that is missing or can't be decoded.
    static std::string Load_Text(std::string_view fileName, bool encoded);
    static bool FileExists(std::string_view fileName);
    static void Delete(std::string_view fileName);
    /// Folders, and what is in them, stay.
    static void DeleteAll();
};
