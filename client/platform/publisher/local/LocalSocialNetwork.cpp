/*
 * Plays a social network by calling each callback before the method returns, or not at all when
 * the manner is silent. The manner is read anew on every call, so changing it takes effect from
 * the next one. A login decides whether Get answers with data or with an error, while Init only
 * sets its own flag and isn't needed for the login.
 */
#include "client/platform/publisher/local/LocalSocialNetwork.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "engine/device/Device.h"
#include "engine/objects/PerWorld.h"

namespace {

constexpr char kMe[] = "1001";

JsonTree User(const char* id, const char* name) { return JsonTree::Object({{"id", id}, {"name", name}}); }

JsonTree PhotoOf(const std::string& id) {
    const std::vector<std::string>& hosts = DOduradiraConfig::Instance().pictureHosts;
    const std::string host = hosts.empty() ? "" : hosts.front();
    return JsonTree::Object({{"data", JsonTree::Object({{"url", "http://" + host + "/photos/" + id + ".png"}})}});
}

}  // namespace

SocialNetwork& SocialNetwork::Real() {
    static PerWorld<LocalSocialNetwork> network;
    return *network;
}

void LocalSocialNetwork::Init(Callback<> onInitComplete, Callback<bool>) {
    if (manner == Manner::IsSilent) return;
    _isInitialized = true;
    onInitComplete();
}

void LocalSocialNetwork::LogInWithReadPermissions(std::vector<std::string>, Callback<Result> onResult) {
    if (manner == Manner::IsSilent) return;
    // A refused login also ends an earlier one, so that Get fails again until a login succeeds.
    _isLoggedIn = manner == Manner::LogsIn;
    onResult({.isCancelled = !_isLoggedIn});
}

void LocalSocialNetwork::Get(std::string path, Callback<Result> onResult) {
    if (manner == Manner::IsSilent) return;
    if (!_isLoggedIn) return onResult({.error = "Nobody is logged in"});
    // The query is cut off first, so it never affects the answer. For "/1002/picture?type=large",
    // asked is "/1002/picture", end is 5 and owner is "1002". For "/me", end is 0 and the length
    // wraps round to the longest possible, so owner is "me". The path has to begin with a slash.
    const std::string asked = path.substr(0, path.find('?'));
    const size_t end = asked.rfind('/');
    const std::string owner = asked.substr(1, end - 1);
    if (asked == "/me") return onResult({.answer = User(kMe, "Robin Birch")});
    if (asked == "/me/friends") {
        const JsonTree friends = JsonTree::List({User("1002", "Juniper Vale"), User("1003", "Basil Thorn")});
        return onResult({.answer = JsonTree::Object({{"data", friends}})});
    }
    if (asked.substr(end) == "/picture") return onResult({.answer = PhotoOf(owner == "me" ? kMe : owner)});
    onResult({.error = "There is no " + asked});
}

/// There is no wall here to post it on.
void LocalSocialNetwork::ShareLink(std::string link, std::string title, std::string, Callback<Result> onResult) {
    if (manner == Manner::IsSilent) return;
    // The link is noted even when the share is then refused, so it tells what was asked for and
    // not what was shared.
    sharedLink = link;
    if (manner != Manner::Refuses) Device::Share(title, link);
    onResult({.isCancelled = manner == Manner::Refuses});
}
