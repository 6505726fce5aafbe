#pragma once

#include "client/net/commands/LoginCommands.h"
#include "localserver/host/Faults.h"
#include "localserver/host/GameServer.h"
#include "localserver/host/PushServer.h"
#include "localserver/realm/Realm.h"

/// The game's server without sockets, clients and screens, which has many thousand requests answered in seconds. No
/// rival speaks in its chat.
struct BareServer {
    /// Without a file nothing outlives it.
    explicit BareServer(NewPlayer newPlayer = NewPlayer::Beginner, const std::string& stateFile = "");

    Realm realm;
    Faults faults;
    GameServer game;
    PushServer push;
};

/// Whoever plays knows them all.
void OpenAllContents(Account& account);

/// Who knows the signing key, and says whatever he likes.
class BarePlayer {
public:
    /// He logs in as that player of the publisher.
    BarePlayer(BareServer& server, int64_t playerId, ReqLogin request = {});

    /// Again, with a right token.
    eStatus LogIn(ReqLogin request = {});
    /// "friend/request", and the fields of its JSON but his uid.
    eStatus Ask(std::string_view path, std::string_view fields = "");
    /// What was answered to that.
    const std::string& Answer() const { return _answer; }
    /// A frame on the push channel, to which he links himself first if need be.
    void Say(std::string_view frame);
    void HangUp();
    /// What he hears there, until somebody takes it.
    std::vector<std::string> TakeHeard() { return _ear ? std::exchange(_ear->heard, {}) : std::vector<std::string>(); }

    int64_t Uid() const { return _uid; }
    /// What the server keeps of him. Only while nothing changes it.
    const Account& Kept() const { return *_server.realm.accounts.Look(_uid); }
    void Change(const std::function<void(Account&)>& work) const { _server.realm.Change(_uid, work); }

private:
    struct Ear : HttpHost::Socket {
        void Send(HttpHost::Frame frame) override { heard.push_back(std::move(frame.text)); }

        std::vector<std::string> heard;
    };

    std::string Send(std::string_view path, const std::string& body) const;

    BareServer& _server;
    int64_t _playerId, _uid = 0;
    std::string _sessionKey, _answer;
    std::shared_ptr<Ear> _ear;
};
