#include "localserver/LocalServer.h"

#include "engine/content/Content.h"

std::string LocalServerSettings::MadeDownloads() { return Content::InProject("build/made/download"); }

LocalServer::LocalServer(const LocalServerSettings& settings)
    : _storage(settings.downloadFolder, settings.cdnNum), _host(Routes()) {}

std::vector<HttpHost::Route> LocalServer::Routes() {
    using enum HttpMethod;
    using Request = const HttpHost::Request&;
    return {
        {Get, "/connectInfo/android/", [this](Request) { return _storage.ConnectInfo(); }},
        {Get, _storage.BundlePrefix(), [this](Request request) { return _storage.Download(request.rest); }},
        {Post, "/complete_ive_campaign", [](Request) { return HttpHost::Answer{.body = "{}"}; }},
    };
}
