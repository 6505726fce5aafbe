#pragma once

#include <atomic>
#include <filesystem>
#include <map>

#include "localserver/host/HttpHost.h"

/// The plain files that a client fetches before it logs in.
class Storage {
public:
    Storage(std::string downloadFolder, int32_t cdnNum) : _downloadFolder(std::move(downloadFolder)), _cdnNum(cdnNum) {}

    /// "/bundle00001/": where the connect configuration sends the client for its downloads.
    std::string BundlePrefix() const;

    /// That configuration, alike for every version of the client.
    HttpHost::Answer ConnectInfo() const;
    /// Not found, unless it is a file within the folder, wherever ".." and links may lead. All who are being sent a
    /// file share one copy of it.
    HttpHost::Answer Download(const std::string& path);

    /// After so many the connection of a download breaks. For any thread.
    std::atomic<size_t> mostBytes = kAllBytes;
    static constexpr size_t kAllBytes = std::string::npos;

private:
    using Version = std::pair<std::string, std::filesystem::file_time_type>;  // of a file

    std::string _downloadFolder;
    int32_t _cdnNum;
    std::map<Version, std::weak_ptr<const std::string>> _leaving;
};
