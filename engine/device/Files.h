#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

/// "Can't write /data/notes.txt: No space left on device".
class FileError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Files by their paths, for any thread. A missing file or folder is no failure, unless something shall be put into it
/// or it shall be moved; all failures throw FileError.
struct Files {
    static std::optional<std::string> Read(const std::string& path);
    /// Without a byte-order mark at its start.
    static std::optional<std::string> ReadText(const std::string& path);
    /// Whatever happens meanwhile, the file is afterwards the old one or the new one, whole.
    static void Write(const std::string& path, std::string_view bytes);
    /// In one step, also over another file.
    static void Move(const std::string& from, const std::string& to);
    static void Delete(const std::string& path);
    static bool Exists(const std::string& path) { return Size(path).has_value(); }
    /// None for what is no file.
    static std::optional<int64_t> Size(const std::string& path);

    static bool FolderExists(const std::string& folder);
    /// With its parents.
    static void CreateFolder(const std::string& folder);
    static void CreateFolderOf(const std::string& path);
    /// With all that is in it.
    static void DeleteFolder(const std::string& folder);
    /// The names of the files directly in a folder, sorted.
    static std::vector<std::string> List(const std::string& folder);
    /// The paths, seen from the folder, of the files at any depth, sorted.
    static std::vector<std::string> ListAll(const std::string& folder);
};

/// Writes a file piece by piece, which takes the place of the old one at Commit, and without Commit never.
class FileWriter {
public:
    /// One that goes on begins behind what the last such one has written without Commit.
    explicit FileWriter(std::string path, bool goesOn = false);
    FileWriter(const FileWriter&) = delete;
    FileWriter& operator=(const FileWriter&) = delete;
    ~FileWriter();

    void Append(std::string_view bytes);
    int64_t Size() const;
    void Clear();
    void Commit();

private:
    std::string _path, _draftPath;
    bool _goesOn;
    int _draft = -1;  // its descriptor; -1 once it is committed
};

/// Where written bytes go. Both answer as their system calls do, with -1 and errno for a failure.
class Disk {
public:
    static Disk& Real();
    virtual ~Disk() = default;
    virtual int64_t Write(int descriptor, std::string_view bytes) = 0;
    virtual int Sync(int descriptor) = 0;
};
