#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <optional>
#include <set>

#include "client/net/push/Packets.h"
#include "localserver/host/Faults.h"
#include "localserver/host/HttpHost.h"

class GameServer;
class Realm;

/// The other end of the push channel: one link for each player, with pongs, chat and news. On the host's thread.
/// The link's address names only the player, whom many know, so the request for it has to show his session's key, as
/// his commands do.
class PushServer {
public:
    static constexpr char kPrefix[] = "/push/";

    PushServer(Realm& realm, const GameServer& game);

    /// Of two links of one player the older is told so, and closed.
    HttpHost::Answer Open(const HttpHost::Request& request);

    /// News of any kind, as JSON. Without a link it is lost, except that he hears later which clan has taken him in or
    /// expelled him, and what has been said to him and in his channels.
    void Send(int64_t uid, std::string packet);

    /// Runs it on this thread after so many seconds. Without it no rival speaks.
    std::function<void(std::function<void()> work, double seconds)> later;

    // For any thread.

    /// Of the attempts to open a link. Each kind but Delay and Drop turns it away.
    Faults linkFaults;
    /// Of the frames that go out. Drop and Cut end the link, and Refuse sends an Error in the frame's place.
    Faults frameFaults;

private:
    /// Ten at once, and then one after each pause.
    class Pace {
    public:
        bool Allows(std::chrono::seconds pause);

    private:
        std::chrono::steady_clock::time_point _paidUntil;
    };

    struct Link {
        uint64_t serial = 0;  // in the order in which they were asked for
        std::weak_ptr<HttpHost::Socket> socket;
        std::set<std::string> channels;  // by name
    };

    void Accept(int64_t uid, uint64_t serial, const std::shared_ptr<HttpHost::Socket>& socket);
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
    bool Hears(int64_t uid, const Link& link, const std::string& channel);

    Realm& _realm;
    const GameServer& _game;
    std::map<int64_t, Link> _links;                  // by uid
    std::map<int64_t, std::set<std::string>> _left;  // the channels that ended links have taken from him
    std::map<int64_t, Pace> _speech, _company;       // also beyond a link: his lines, and those of rivals for him
    uint64_t _lastSerial = 0;
    int64_t _turnsOfRivals;  // begins where no earlier server has been
};
