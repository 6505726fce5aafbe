#pragma once

#include "client/net/RecordsOf.h"
#include "localserver/account/NewPlayer.h"
#include "localserver/host/HttpHost.h"
#include "localserver/host/Storage.h"

class Faults;
class GameServer;
class PushServer;
class Realm;

struct LocalServerSettings {
    /// That of the build's target `download`.
    static std::string MadeDownloads();

    std::string downloadFolder = MadeDownloads();  // the server reads its tables there too
    int32_t cdnNum = 1;
    std::string stateFile;  // empty: nothing outlives the server
    NewPlayer newPlayer = NewPlayer::Newcomer;
};

/// Plays all hosts that the client talks to, for as long as it lives. It shares nothing with a client in its process
/// but the device: clock, disk and secrets; with another server also the tables, which nobody changes.
class LocalServer {
public:
    /// Throws for a state file that can't be read, and without its keys.
    explicit LocalServer(const LocalServerSettings& settings = {});
    ~LocalServer();

    /// "127.0.0.1:40123"
    const std::string& Address() const { return _host.Address(); }
    Realm& GetRealm() const { return *_realm; }
    Faults& GetFaults() const { return *_faults; }
    Storage& GetStorage() { return _storage; }
    /// All but its faults only within work that is posted.
    PushServer& GetPush() const { return *_push; }
    /// On the host's thread.
    void Post(std::function<void()> work, double delaySeconds = 0) { _host.Post(std::move(work), delaySeconds); }
    /// There too, once that command has next been served.
    void After(PacketEnum command, std::function<void()> work);

private:
    std::vector<HttpHost::Route> Routes();
    HttpHost::Answer Serve(const HttpHost::Request& command);
    HttpHost::Answer Obey(std::string_view orders);

    Storage _storage;
    std::unique_ptr<Realm> _realm;
    std::unique_ptr<Faults> _faults;
    std::unique_ptr<GameServer> _game;
    std::unique_ptr<PushServer> _push;
    std::vector<std::pair<PacketEnum, std::function<void()>>> _waiting;  // for their commands
    HttpHost _host;  // last, so that its thread ends before all that the routes use
};
