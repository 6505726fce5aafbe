#pragma once

#include "client/net/commands/LoginCommands.h"
#include "localserver/host/Faults.h"
#include "localserver/host/GameServer.h"
#include "localserver/realm/Realm.h"

/// The game's server without sockets, clients and screens, which has many thousand requests answered in seconds.
struct BareServer {
    explicit BareServer(NewPlayer newPlayer = NewPlayer::Beginner);

    Realm realm;
    Faults faults;
    GameServer game;
};

/// Who knows the signing key, and says whatever he likes.
class BarePlayer {
public:
    /// He logs in as that player of the publisher.
    BarePlayer(BareServer& server, int64_t playerId);

    /// Again, with a right token.
    eStatus LogIn(ReqLogin request = {});
    /// "friend/request", and the fields of its JSON but his uid.
    eStatus Ask(std::string_view path, std::string_view fields = "");

    int64_t Uid() const { return _uid; }
    /// What the server keeps of him. Only while nothing changes it.
    const Account& Kept() const { return *_server.realm.accounts.Look(_uid); }
    void Change(const std::function<void(Account&)>& work) const { _server.realm.Change(_uid, work); }

private:
    std::string Send(std::string_view path, const std::string& body) const;

    BareServer& _server;
    int64_t _playerId, _uid = 0;
    std::string _sessionKey;
};
