#pragma once

#include <deque>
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
/// The link's address names only the player, whom many know, so the request for it has to show his session's key, as
/// his commands do.
class PushServer {
public:
    static constexpr char kPrefix[] = "/push/";

    PushServer(Realm& realm, GameServer& game);

    /// Of two links of one player the older is told so, and closed. So is that of a device which he has left.
    HttpHost::Answer Open(const HttpHost::Request& request);

    /// News of any kind, as JSON. Without a link it is lost, except that he hears later which clan has taken him in or
    /// expelled him, and what has been said to him and in his channels.
    void Send(int64_t uid, std::string packet);

    /// Runs it on this thread after so many seconds. Without it no rival speaks, and frames that come too fast are
    /// lost.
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
        std::string address;              // of the network
        std::set<std::string> channels;   // by name
        std::deque<std::string> unheard;  // frames that wait until the pace of their address allows them
    };

    void Accept(int64_t uid, uint64_t serial, const std::string& address,
                const std::shared_ptr<HttpHost::Socket>& socket);
    void Replace(int64_t uid, Link next);
    void KeepLeft(int64_t uid, std::set<std::string> channels);
    void KeepClanNews(int64_t uid, const std::string& packet);
    void TellClanNews(int64_t uid);
    void HearInTurn(int64_t uid, std::string_view frame);
    void HearLater(int64_t uid);
    void Hear(int64_t uid, std::string_view frame);
    void TellMissed(int64_t uid, const std::string& channel);
    void Join(const Network::Socket::Chat& request);
    void Leave(const Network::Socket::Chat& request);
    void Say(Network::Socket::ChatMessage line);
    bool IsInPace(const Network::Socket::ChatMessage& line, const std::string& address);
    /// Answers how many hear it.
    size_t Spread(Network::Socket::ChatMessage line);
    void SpreadLater(const std::optional<Network::Socket::ChatMessage>& line, double seconds);
    void LetRivalsTalk(int64_t uid);
    bool Hears(int64_t uid, const Link& link, const std::string& channel) const;

    Realm& _realm;
    const GameServer& _game;
    std::map<int64_t, Link> _links;                  // by uid
    std::map<int64_t, std::set<std::string>> _left;  // the channels that ended links have taken from him
    /// A player's lines, also beyond a link. Screens keep longer pauses.
    Pace<int64_t> _speech{10, std::chrono::seconds(1)};
    /// Those of them that his address pays for, or he would leave none to the others there.
    Pace<int64_t> _sharedSpeech{10, std::chrono::seconds(3)};
    /// What comes from one network address into channels, as 0, or to a player who is no friend, by uid: many accounts
    /// would leave no line of the others on the screen.
    Pace<std::pair<std::string, int64_t>> _voices{20, std::chrono::seconds(1)};
    /// What rivals say in a channel by themselves, and to the players' questions there: however many listen or ask.
    Pace<std::string> _company{10, std::chrono::seconds(20)}, _answers{5, std::chrono::seconds(10)};
    /// All frames from one network address: enough for thirty clients that join their channels at once, and for the
    /// pings of hundreds. A line costs as much as it has listeners, since each takes longer than to hear it.
    Pace<std::string> _frames{100, std::chrono::milliseconds(50)};
    uint64_t _lastSerial = 0;
    int64_t _turnsOfRivals;  // begins where no earlier server has been
};
