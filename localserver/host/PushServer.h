#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>

#include "client/net/push/Packets.h"
#include "localserver/host/Faults.h"
#include "localserver/host/HttpHost.h"
#include "localserver/host/Pace.h"

class GameServer;
class Realm;

/// The other end of the push channel: one link for each player, with pongs, chat and news. On the host's thread.
/// The link's path names only the player, whom many know, so the request for it has to show his session's key, as his
/// commands do.
class PushServer {
public:
    static constexpr char kPrefix[] = "/push/";

    PushServer(Realm& realm, GameServer& game);

    /// Of two links of one player the older is told so, and closed. So is that of a device which he has left.
    HttpHost::Answer Open(const HttpHost::Request& request);

    /// News of any kind, as JSON. Without a link it is lost, except that he hears later which clan has taken him in or
    /// expelled him, and what has been said to him and in his channels.
    void Send(int64_t uid, std::string packet);

    /// Runs it on this thread after so many seconds. Without it no rival speaks.
    std::function<void(std::function<void()> work, double seconds)> later;
    bool areRivalsQuiet = false;

    // For any thread.

    /// Of the attempts to open a link. Each kind but Delay and Drop turns it away.
    Faults linkFaults;
    /// Of the frames that go out. Drop and Cut end the link, and Refuse sends an Error in the frame's place.
    Faults frameFaults;

private:
    struct Link {
        uint64_t serial = 0;  // in the order in which they were asked for
        std::weak_ptr<HttpHost::Socket> socket;
        std::set<std::string> channels;  // by name
    };

    void Accept(int64_t uid, uint64_t serial, const std::shared_ptr<HttpHost::Socket>& socket);
    void Replace(int64_t uid, Link next);
    void KeepLeft(int64_t uid, std::set<std::string> channels);
    void KeepClanNews(int64_t uid, const std::string& packet);
    void TellClanNews(int64_t uid);
    void Hear(int64_t uid, std::string_view frame);
    void TellMissed(int64_t uid, const std::string& channel);
    void Join(const Network::Socket::Chat& request);
    void Leave(const Network::Socket::Chat& request);
    void Say(Network::Socket::ChatMessage line);
    void Spread(Network::Socket::ChatMessage line);
    void SpreadLater(const std::optional<Network::Socket::ChatMessage>& line, double seconds);
    void LetRivalsTalk(int64_t uid);
    bool Hears(int64_t uid, const Link& link, const std::string& channel) const;

    Realm& _realm;
    const GameServer& _game;
    std::map<int64_t, Link> _links;                  // by uid
    std::map<int64_t, std::set<std::string>> _left;  // the channels that ended links have taken from him
    /// What rivals say in a channel by themselves, and to the players' questions there: however many listen or ask.
    Pace _company{10, std::chrono::seconds(20)}, _answers{5, std::chrono::seconds(10)};
    uint64_t _lastSerial = 0;
    int64_t _turnsOfRivals;  // begins where no earlier server has been
};
