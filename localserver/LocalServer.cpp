/*
 * Puts the parts of the server together and sends each request to the one that answers it. Game
 * commands pass through Serve, which releases the work waiting for that command and then asks the
 * GameServer; text sent to /orders is carried out by Obey. Pushes from the realm and work from
 * other threads are handed to the host's thread with Post, which is why the parts used there need
 * no locks in this code.
 */
#include "localserver/LocalServer.h"

#include "client/net/ContentsPacketUtil.h"
#include "engine/content/Content.h"
#include "localserver/Orders.h"
#include "localserver/host/GameServer.h"
#include "localserver/host/Photos.h"
#include "localserver/host/PushServer.h"
#include "localserver/host/WordServices.h"
#include "localserver/realm/Realm.h"

std::string LocalServerSettings::MadeDownloads() { return Content::InProject("build/made/download"); }

// The order of the members counts: game and push take references to the realm and the faults, and
// Routes reads the storage's prefix, so all these must exist before the host.
LocalServer::LocalServer(const LocalServerSettings& settings)
    : _storage(settings.downloadFolder, settings.cdnNum),
      _realm(std::make_unique<Realm>(settings.downloadFolder + "/files/tables", settings.stateFile)),
      _faults(std::make_unique<Faults>()),
      _game(std::make_unique<GameServer>(*_realm, *_faults, settings.newPlayer)),
      _push(std::make_unique<PushServer>(*_realm, *_game)),
      _host(Routes()) {
    _realm->onPush = [this](int64_t uid, std::string packet, double delaySeconds) {
        Post([this, uid, packet = std::move(packet)] { _push->Send(uid, packet); }, delaySeconds);
    };
    MovePhotosTo(Address(), *_realm);
    // Set by posted work, since the push server is to be touched only on the host's thread.
    Post([this] { _push->later = [this](auto work, double seconds) { Post(std::move(work), seconds); }; });
}

// Defined here because the header only declares the types that its unique pointers must delete.
LocalServer::~LocalServer() = default;

std::vector<HttpHost::Route> LocalServer::Routes() {
    using enum HttpMethod;
    using Request = const HttpHost::Request&;
    return {
        {Get, "/connectInfo/android/", [this](Request) { return _storage.ConnectInfo(); }},
        {Get, _storage.BundlePrefix(), [this](Request request) { return _storage.Download(request.rest); }},
        {Post, "/complete_ive_campaign", [](Request) { return HttpHost::Answer{.body = "{}"}; }},
        {Post, GameServer::kPrefix, [this](Request request) { return Serve(request); }, 1 << 20},
        {Get, PushServer::kPrefix, [this](Request request) { return _push->Open(request); }},
        {Post, "/language/translate/v2", [this](Request request) { return WordServices{*_realm}.Translate(request); }},
        {Post, "/gateway.php",
         [this](Request request) { return WordServices{*_realm}.BundleInfo(request, Address()); }},
        {Get, "/bannedwords", [this](Request) { return WordServices{*_realm}.WordFile(); }},
        {Get, "/photos/", [](Request request) { return PhotoOf(request.rest); }},
        {Post, "/orders", [this](Request request) { return Obey(request.body); }},
    };
}

void LocalServer::After(PacketEnum command, std::function<void()> work) {
    // The list is extended on the host's thread, where Serve also goes through it.
    Post([this, command, work = std::move(work)] { _waiting.emplace_back(command, work); });
}

HttpHost::Answer LocalServer::Serve(const HttpHost::Request& command) {
    const PacketEnum served = ContentsPacketUtil::GetPacketType(command.rest);
    for (const auto& [awaited, work] : _waiting) {
        // Posted and not called, so that it runs after this command is served. Post gets a copy,
        // so the entry can be erased below; each waits for one command only.
        if (awaited == served) Post(work);
    }
    std::erase_if(_waiting, [&](const auto& waiting) { return waiting.first == served; });
    return _game->Serve(command);
}

HttpHost::Answer LocalServer::Obey(std::string_view orders) {
    // The sender learns the reason for a refusal as plain text. Orders on the lines before the
    // failing one stay in force.
    try {
        CarryOut(*this, orders);
        return {.contentType = "text/plain", .body = "Done\n"};
    } catch (const std::exception& error) {
        return {.status = 400, .contentType = "text/plain", .body = error.what() + std::string("\n")};
    }
}
