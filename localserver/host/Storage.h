#pragma once

#include "localserver/host/HttpHost.h"

/// The plain files that a client fetches before it logs in.
class Storage {
public:
    Storage(std::string downloadFolder, int32_t cdnNum) : _downloadFolder(std::move(downloadFolder)), _cdnNum(cdnNum) {}

    /// "/bundle00001/": where the connect configuration sends the client for its downloads.
    std::string BundlePrefix() const;

    /// The same for every version of the client.
    HttpHost::Answer ConnectInfo() const;
    /// Not found, unless it is a file within the folder, wherever ".." and links may lead.
    HttpHost::Answer Download(const std::string& path) const;

private:
    std::string _downloadFolder;
    int32_t _cdnNum;
};
