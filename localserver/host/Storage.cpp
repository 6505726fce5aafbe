/*
 * Answers a client's first requests: the connect configuration with its bundle number, and the
 * files of one folder by path. A download resolves its path, then looks for bytes still in memory
 * and reads the disk only without them. The map holds weak pointers, so the bytes live just as
 * long as some answer shares them.
 */
#include "localserver/host/Storage.h"

#include <filesystem>

#include <fmt/core.h>

#include "engine/device/Files.h"

namespace fs = std::filesystem;

namespace {

/// None for what is not there, or lies outside.
std::optional<std::string> FileWithin(const std::string& folder, const std::string& path) {
    if (path.find('\0') != std::string::npos) return std::nullopt;
    std::error_code error;
    // The slash at the end matters to the prefix test below: without it "/data2/x" would pass as
    // lying within "/data".
    const std::string root = fs::canonical(folder, error).string() + '/';
    if (error) return std::nullopt;
    const std::string file = fs::canonical(root + path, error);
    return file.starts_with(root) && Files::Exists(file) ? std::optional(file) : std::nullopt;
}

}  // namespace

std::string Storage::BundlePrefix() const { return fmt::format("/bundle{:05}/", _cdnNum); }

HttpHost::Answer Storage::ConnectInfo() const {
    return {.body = fmt::format(R"({{"connectType":"Local","cdnNum":{},"isQa":false}})", _cdnNum)};
}

HttpHost::Answer Storage::Download(const std::string& path) {
    const std::optional<std::string> file = FileWithin(_downloadFolder, path);
    if (!file) return HttpHost::NotFound();
    std::erase_if(_leaving, [](const auto& one) { return one.second.expired(); });
    std::error_code error;
    // The time of the last write is part of the key, so a file changed on disk is read anew, while
    // downloads already under way keep the bytes they began with.
    std::weak_ptr<const std::string>& known = _leaving[{*file, fs::last_write_time(*file, error)}];
    std::shared_ptr<const std::string> bytes = known.lock();
    if (!bytes) {
        std::optional<std::string> read = Files::Read(*file);
        if (!read) return HttpHost::NotFound();
        known = bytes = std::make_shared<std::string>(std::move(*read));
    }
    return {.contentType = "application/octet-stream", .sharedBody = std::move(bytes), .mostBytes = mostBytes};
}
