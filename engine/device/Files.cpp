/*
 * Reads, writes and lists files with system calls, and turns their failures into FileError. A
 * FileWriter collects its bytes in a locked draft beside the target, and Commit syncs the draft
 * and renames it over the target, so readers find the old file or the new one. Files::Write is
 * such a writer used once. Written bytes and syncs go through Disk, which Outside can replace.
 */
#include "engine/device/Files.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/device/Outside.h"
#include "engine/values/Unicode.h"

namespace {

namespace fs = std::filesystem;

// Marks drafts, so that listings can leave them out.
constexpr std::string_view kDraftEnding = ".draft~";

class SystemDisk final : public Disk {
    int64_t Write(int descriptor, std::string_view bytes) override {
        return write(descriptor, bytes.data(), bytes.size());
    }
    int Sync(int descriptor) override { return fsync(descriptor); }
};

// Owns a descriptor and closes it on every way out, also when Fail throws; Release hands it on
// unclosed.
class Descriptor {
public:
    explicit Descriptor(int number) : _number(number) {}
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() {
        if (_number >= 0) close(_number);
    }
    operator int() const { return _number; }
    int Release() { return std::exchange(_number, -1); }

private:
    int _number;
};

// The default errno is read at the call, so no other system call may come between the failure and
// this.
[[noreturn]] void Fail(std::string_view verb, const std::string& path, int error = errno) {
    throw FileError(fmt::format("Can't {} {}: {}", verb, path, std::generic_category().message(error)));
}

bool MeansMissing(int error) { return error == ENOENT || error == ENOTDIR; }

/// -1 when another writer has it. The lock ends with its process, so what a crash has left behind is used again.
int TakeDraft(const std::string& draftPath, const std::string& path) {
    // Not truncated here, since the draft may belong to another writer until the lock is had. With
    // O_APPEND each write lands at the end, wherever the offset stands.
    Descriptor draft(open(draftPath.c_str(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0600));
    if (draft < 0) Fail("write", path);
    if (flock(draft, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) return -1;
    struct stat locked{}, named{};
    if (fstat(draft, &locked) != 0) Fail("write", path);
    // Between open and flock the other writer may have renamed this draft to its target. The
    // descriptor then means the finished file, which must not be written to; a missing name or
    // another inode shows it.
    const bool wasCommittedMeanwhile = stat(draftPath.c_str(), &named) != 0 || named.st_ino != locked.st_ino;
    return wasCommittedMeanwhile ? -1 : draft.Release();
}

/// Makes a new name last through a loss of power, where the file system can.
void SyncFolderOf(const std::string& path) {
    // The added "." makes a bare "notes.txt", whose parent is empty, open the current folder. A
    // failure is passed over, since the file itself is already in place.
    const Descriptor folder(open((fs::path(path).parent_path() / ".").c_str(), O_RDONLY | O_CLOEXEC));
    if (folder >= 0) Outside<Disk>().Sync(folder);
}

template <class Iterator> std::vector<std::string> ListBy(const std::string& folder) {
    std::vector<std::string> paths;
    std::error_code error;
    for (Iterator entry(folder, error); !error && entry != Iterator(); entry.increment(error)) {
        // Kept apart from the loop's error, so a file that vanishes meanwhile is skipped and
        // doesn't end the listing.
        std::error_code vanished;
        if (!entry->is_regular_file(vanished) || entry->path().native().ends_with(kDraftEnding)) continue;
        paths.push_back(entry->path().lexically_relative(folder));
    }
    // A missing folder gives an empty list.
    if (error && !MeansMissing(error.value())) Fail("list", folder, error.value());
    std::sort(paths.begin(), paths.end());
    return paths;
}

}  // namespace

Disk& Disk::Real() {
    static Disk& disk = *new SystemDisk;
    return disk;
}

FileWriter::FileWriter(std::string path, bool goesOn) : _path(std::move(path)), _goesOn(goesOn) {
    // Tries "notes.txt.1.draft~", then 2 and so on, until one is free. The draft lies in the
    // target's folder, as rename can't cross file systems.
    for (int number = 1; _draft < 0; ++number) {
        _draftPath = fmt::format("{}.{}{}", _path, number, kDraftEnding);
        _draft = TakeDraft(_draftPath, _path);
    }
    // A draft that a crash has left behind may still hold bytes.
    if (!_goesOn) Clear();
}

FileWriter::~FileWriter() {
    if (_draft < 0) return;
    // Removed while the lock is still held, so no other writer can have taken it. One that goes on
    // leaves its draft for the next.
    if (!_goesOn) unlink(_draftPath.c_str());
    close(_draft);
}

void FileWriter::Append(std::string_view bytes) {
    while (!bytes.empty()) {
        // A write may take only a part, so the rest is offered again; one that a signal interrupts
        // is repeated.
        const int64_t written = TEMP_FAILURE_RETRY(Outside<Disk>().Write(_draft, bytes));
        if (written < 0) Fail("write", _path);
        bytes.remove_prefix(written);
    }
}

// Moving the offset does no harm, as the draft is opened for appending.
int64_t FileWriter::Size() const { return lseek(_draft, 0, SEEK_END); }

void FileWriter::Clear() {
    if (ftruncate(_draft, 0) != 0) Fail("write", _path);
}

void FileWriter::Commit() {
    // The bytes must be on the disk before the name points to them, or a loss of power could leave
    // the new name with incomplete content. If either step fails, the old file stays and the draft
    // is left to the destructor.
    if (Outside<Disk>().Sync(_draft) != 0 || rename(_draftPath.c_str(), _path.c_str()) != 0) Fail("write", _path);
    // The -1 tells the destructor that nothing is left to remove. The writer can't be used after
    // this.
    close(std::exchange(_draft, -1));
    SyncFolderOf(_path);
}

std::optional<std::string> Files::Read(const std::string& path) {
    const Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
    if (file < 0 && MeansMissing(errno)) return std::nullopt;
    if (file < 0) Fail("read", path);
    std::string bytes;
    // Only a hint that spares growing; the loop reads until the end, even if the size has changed.
    bytes.reserve(Size(path).value_or(0));
    char piece[1 << 16];
    while (const ssize_t count = TEMP_FAILURE_RETRY(read(file, piece, sizeof piece))) {
        if (count < 0) Fail("read", path);
        bytes.append(piece, count);
    }
    return bytes;
}

std::optional<std::string> Files::ReadText(const std::string& path) {
    auto text = Read(path);
    if (text) DropByteOrderMark(*text);
    return text;
}

void Files::Write(const std::string& path, std::string_view bytes) {
    FileWriter writer(path);
    writer.Append(bytes);
    writer.Commit();
}

void Files::Move(const std::string& from, const std::string& to) {
    if (rename(from.c_str(), to.c_str()) != 0) Fail("move", from);
}

void Files::Delete(const std::string& path) {
    // Deleting what is already gone succeeds.
    if (unlink(path.c_str()) != 0 && !MeansMissing(errno)) Fail("delete", path);
}

std::optional<int64_t> Files::Size(const std::string& path) {
    struct stat facts{};
    // Folders and devices count as no file, so Exists is false for them.
    if (stat(path.c_str(), &facts) != 0 || !S_ISREG(facts.st_mode)) return std::nullopt;
    return facts.st_size;
}

bool Files::FolderExists(const std::string& folder) {
    std::error_code error;
    return fs::is_directory(folder, error);
}

void Files::CreateFolder(const std::string& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) Fail("create", folder, error.value());
}

void Files::CreateFolderOf(const std::string& path) {
    // A bare file name has no parent, and there is nothing to create.
    if (const fs::path folder = fs::path(path).parent_path(); !folder.empty()) CreateFolder(folder);
}

void Files::DeleteFolder(const std::string& folder) {
    std::error_code error;
    fs::remove_all(folder, error);
    if (error) Fail("delete", folder, error.value());
}

std::vector<std::string> Files::List(const std::string& folder) { return ListBy<fs::directory_iterator>(folder); }

std::vector<std::string> Files::ListAll(const std::string& folder) {
    return ListBy<fs::recursive_directory_iterator>(folder);
}
