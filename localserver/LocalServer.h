#pragma once

#include "localserver/HttpHost.h"
#include "localserver/Storage.h"

struct LocalServerSettings {
    /// That of the build's target `download`.
    static std::string MadeDownloads();

    std::string downloadFolder = MadeDownloads();
    int32_t cdnNum = 1;
};

/// Plays all hosts that the client talks to, for as long as it lives.
class LocalServer {
public:
    explicit LocalServer(const LocalServerSettings& settings = {});

    /// "127.0.0.1:40123"
    const std::string& Address() const { return _host.Address(); }

private:
    std::vector<HttpHost::Route> Routes();

    Storage _storage;
    HttpHost _host;  // last, so that its thread ends before all that the routes use
};
