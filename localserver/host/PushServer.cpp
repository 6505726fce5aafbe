/*
 * Keeps one current WebSocket for each player and carries chat, whispers, clan news and ping
 * replies over it. Open checks and numbers a request, Accept makes its socket the player's link,
 * and Hear hands each incoming frame to its handler. Lines go through Spread, which stamps and
 * stores them before Send puts them on the links. The channels of a broken link wait in _left
 * until the player joins them again, and then what he missed follows. The realm is used within
 * Change, and sending waits until that has returned.
 */
#include "localserver/host/PushServer.h"

#include <algorithm>
#include <ranges>

#include "client/net/JsonInText.h"
#include "localserver/host/GameServer.h"
#include "localserver/people/ChatLogs.h"
#include "localserver/people/Chatter.h"
#include "localserver/people/People.h"
#include "localserver/realm/Realm.h"

using namespace Network::Socket;

namespace {

constexpr int32_t kUnauthorized = 401, kUnavailable = 503;
constexpr double kSecondsToAnswer = 1.5, kSecondsToReply = 6;  // a player, another rival
// Counted in _turnsOfRivals, which all players' pings share and which lines said in between move
// on too.
constexpr int64_t kPingsToTalk = 2;                            // from one idle word to the next
constexpr int64_t kOverlap = 60'000;                           // milliseconds, more than from ping to ping
constexpr size_t kMostChannels = 10;                           // that a player hears; his screens enter three

// The handlers go first: the old socket's onEnd would otherwise take the link out of _links when
// it closes, though that entry already belongs to its successor.
void Dismiss(HttpHost::Socket& socket, int64_t uid) {
    socket.onText = nullptr;
    socket.onEnd = nullptr;
    socket.Send({.text = ToJson(BasePacket{PacketCmd::DupSession, uid}), .isLast = true});
}

/// Whoever a frame names as its sender, it is from the link's player.
template <class Packet> Packet From(int64_t uid, std::string_view frame) {
    auto packet = ReadJsonInText<Packet>(frame);
    packet.uid = uid;
    return packet;
}

}  // namespace

// The turns start from the clock, so the rivals don't begin at the same point with each start. A
// move puts a link without a socket in place, under a new serial: a request numbered 5 that is
// still delayed then meets 6 in Accept and is dismissed.
PushServer::PushServer(Realm& realm, GameServer& game)
    : _realm(realm), _game(game), _turnsOfRivals(realm.Now().UnixMilliseconds()) {
    // Whatever the device left behind has asked for earlier comes too late.
    game.onMoved = [this](int64_t uid) { Replace(uid, {.serial = ++_lastSerial}); };
}

// Links

HttpHost::Answer PushServer::Open(const HttpHost::Request& request) {
    int64_t uid = 0;
    if (!ParseValue(request.rest, uid) || !_game.IsFrom(uid, request)) return {.status = kUnauthorized};

    // Asked for only once the player is known, so a request that gets 401 meets no fault. Drop
    // leaves it without an answer, Delay holds the upgrade back, and every other kind becomes a
    // 503.
    const std::optional<Fault> fault = linkFaults.Take(PacketEnum::None);
    if (fault && fault->kind == Fault::Kind::Drop) return {.sent = HttpHost::Sent::Nothing};
    if (fault && fault->kind != Fault::Kind::Delay) return {.status = kUnavailable};
    // The serial is drawn when the request comes, not when the socket opens, so a delayed request
    // can't displace one that was made after it.
    return {.delaySeconds = fault ? fault->seconds : 0,
            .onUpgraded = [this, uid, serial = ++_lastSerial](const auto& socket) { Accept(uid, serial, socket); }};
}

void PushServer::Accept(int64_t uid, uint64_t serial, const std::shared_ptr<HttpHost::Socket>& socket) {
    if (serial < _links[uid].serial) return Dismiss(*socket, uid);  // it was delayed, and has been overtaken
    // Must come before the handlers and the news: Send finds the socket through _links, and Join,
    // Leave and Say use at(), which throws without an entry.
    Replace(uid, {serial, socket});
    socket->onText = [this, uid](std::string_view frame) { Hear(uid, frame); };
    // Only the current socket still has this handler, so the entry exists. Its channels move to
    // _left, and the player has no link until the next Accept.
    socket->onEnd = [this, uid] { KeepLeft(uid, std::move(_links.extract(uid).mapped().channels)); };
    TellClanNews(uid);
    // Whispers belong to no channel, so they follow at once; the lines of a channel wait for its
    // Join.
    if (_left.contains(uid)) TellMissed(uid, "");
}

void PushServer::Replace(int64_t uid, Link next) {
    Link& link = _links[uid];
    // The channels are moved out before the link is overwritten, or the player's next Join would
    // not know that he missed anything.
    if (const auto older = link.socket.lock()) {
        Dismiss(*older, uid);
        KeepLeft(uid, std::move(link.channels));
    }
    link = std::move(next);
}

/// Beside what he has not joined again since an earlier break: his screens take a second for some.
void PushServer::KeepLeft(int64_t uid, std::set<std::string> channels) {
    std::set<std::string>& left = _left[uid];
    // Checked before the merge, so the set can outgrow the limit for a while: 9 kept and 10 new
    // ones make 19, and the next break clears them.
    if (left.size() >= kMostChannels) left.clear();  // nobody is on his way back to so many
    left.merge(channels);
}

/// Of a channel, or his whispers. Nobody knows what the last link has still carried, so some of it he may have heard.
void PushServer::TellMissed(int64_t uid, const std::string& channel) {
    std::vector<std::string> lines;
    int64_t since = 0;
    _realm.Change([&] {
        const Account* account = _realm.accounts.Look(uid);
        if (!account) return false;
        // With a last ping at 500,000 the lines from 440,000 on are sent again: better one twice
        // than one lost.
        since = account->lastPing - kOverlap;
        lines = channel.empty() ? account->chat.whispers : LinesFor(*account, channel);
        return false;
    });
    for (const std::string& line : std::views::reverse(lines)) {
        if (ReadJsonInText<ChatMessage>(line).ts >= since) Send(uid, line);
    }
}

// For a player without a link. Only joining and being kicked are kept, and a later one replaces
// the earlier; other packets are dropped here.
void PushServer::KeepClanNews(int64_t uid, const std::string& packet) {
    const PacketCmd cmd = ReadJsonInText<BasePacket>(packet).cmd;
    if (cmd == PacketCmd::ClanJoin || cmd == PacketCmd::ClanKick)
        _realm.Change(uid, [&](Account& account) { account.chat.clanNews = packet; });
}

/// Unless it is no longer so.
void PushServer::TellClanNews(int64_t uid) {
    const auto account = _realm.Find(uid);
    if (!account || account->chat.clanNews.empty()) return;
    // Cleared before sending, because Send stores the news again if the link has gone meanwhile;
    // clearing afterwards would wipe that.
    _realm.Change(uid, [](Account& heard) { heard.chat.clanNews.clear(); });
    const auto news = ReadJsonInText<ClanEvent>(account->chat.clanNews);
    // A join holds if he is still in that clan, a kick if he is in none. Whoever was kicked and
    // has since joined clan 7 hears nothing of the kick, as 7 is not 0.
    if (account->profile.clanId == (news.cmd == PacketCmd::ClanJoin ? news.clanId : 0))
        Send(uid, account->chat.clanNews);
}

void PushServer::Send(int64_t uid, std::string packet) {
    const auto link = _links.find(uid);
    const auto socket = link != _links.end() ? link->second.socket.lock() : nullptr;
    // Chat lines and whispers need no care here, since Spread has stored them already.
    if (!socket) return KeepClanNews(uid, packet);

    HttpHost::Frame frame{std::move(packet)};
    // Only a frame that has a socket to go to meets a fault. Repeat sends a copy here and the
    // frame itself below; after Drop and Cut the host ends the connection.
    if (const std::optional<Fault> fault = frameFaults.Take(PacketEnum::None)) {
        switch (fault->kind) {
            case Fault::Kind::Delay: frame.delaySeconds = fault->seconds; break;
            case Fault::Kind::Drop: frame.sent = HttpHost::Sent::Nothing; break;
            case Fault::Kind::Cut: frame.sent = HttpHost::Sent::Half; break;
            case Fault::Kind::Garble: frame.text.insert(frame.text.find(','), "<html>"); break;
            case Fault::Kind::Repeat: socket->Send(frame); break;
            case Fault::Kind::Refuse: frame.text = ToJson(BasePacket{PacketCmd::Error, uid}); break;
        }
    }
    socket->Send(std::move(frame));
}

// What the client says

void PushServer::Hear(int64_t uid, std::string_view frame) {
    switch (ReadJsonInText<BasePacket>(frame).cmd) {
        case PacketCmd::Ping:
            _realm.Change([&] {
                Account* account = _realm.accounts.Find(uid);
                if (account) account->HearPing();
                return account != nullptr;
            });
            Send(uid, ToJson(BasePacket{PacketCmd::Ping, uid}));
            // Idle talk has no timer of its own: it goes on only while somebody pings.
            return LetRivalsTalk(uid);
        case PacketCmd::ChatJoin: return Join(From<Chat>(uid, frame));
        case PacketCmd::ChatLeave: return Leave(From<Chat>(uid, frame));
        case PacketCmd::ChatSend:
        case PacketCmd::Whisper: return Say(From<ChatMessage>(uid, frame));
        default: return;
    }
}

void PushServer::Join(const Chat& request) {
    int32_t number = request.ch;
    const std::string language = request.rang.value_or("");
    std::optional<std::string> name;
    std::set<std::string>& channels = _links.at(request.uid).channels;
    // With all places taken EnterChannel isn't asked, name stays empty, and the reply is the same
    // "join_fail" as for a channel he may not enter.
    if (channels.size() < kMostChannels)
        _realm.Change(request.uid, [&](Account& account) { name = EnterChannel(account, number, language); });
    if (name) channels.insert(*name);
    Send(request.uid, ToJson(ResJoin{{PacketCmd::ChatJoin, request.uid},
                                     number,
                                     name ? "join" : "join_fail",
                                     language,
                                     name.value_or(""),
                                     name ? "" : "not_member",
                                     _realm.Now().UnixMilliseconds()}));
    // After the reply, so the client knows the channel when its lines arrive. Erasing the name
    // makes sure that one break is made up for only once.
    if (name && _left[request.uid].erase(*name) > 0) TellMissed(request.uid, *name);
}

void PushServer::Leave(const Chat& request) {
    // What he leaves himself doesn't go to _left, so joining it again brings no missed lines. An
    // unknown name changes nothing and is confirmed too.
    _links.at(request.uid).channels.erase(request.chName.value_or(""));
    Send(request.uid, ToJson(BasePacket{PacketCmd::ChatLeave, request.uid}));
}

void PushServer::Say(ChatMessage line) {
    std::optional<ChatMessage> answer;
    // Checking, signing and finding the rival's answer share one Change. Spread makes its own, so
    // it comes after; a line that is refused goes nowhere, and its sender gets no reply.
    const bool isAllowed = _realm.Change([&] {
        if (line.cmd == PacketCmd::ChatSend && !Hears(line.uid, _links.at(line.uid), line.ch)) return false;
        if (!SignLine(_realm, line)) return false;
        answer = AnswerOfRival(_realm, line, ++_turnsOfRivals);
        return true;
    });
    if (!isAllowed) return;
    Spread(line);
    // A whisper is always answered, and as it is tested first it uses up none of the channels'
    // pace.
    if (answer && (answer->cmd == PacketCmd::Whisper || _answers.Allows(answer->ch)))
        SpreadLater(answer, kSecondsToAnswer);
}

void PushServer::SpreadLater(const std::optional<ChatMessage>& line, double seconds) {
    if (line && later && !areRivalsQuiet) later([this, said = *line] { Spread(said); }, seconds);
}

/// To those who are to hear it, now and at their next login.
void PushServer::Spread(ChatMessage line) {
    // Stamped when it is heard, not when it was thought of: an answer held back for 1.5 seconds
    // bears the later time, by which TellMissed also decides.
    line.ts = _realm.Now().UnixMilliseconds();
    const std::string json = ToJson(line);
    if (line.cmd == PacketCmd::Whisper) {
        // Kept whether or not the target has a link, so it can reach him at his next one. If he is
        // unknown or has blocked the sender, it is neither kept nor sent.
        const bool isHeard = _realm.Change([&] {
            Account* target = _realm.accounts.Find(line.targetUid);
            if (!target || HasBlocked(*target, line.uid)) return false;
            KeepWhisper(*target, json);
            return true;
        });
        if (isHeard) Send(line.targetUid, json);
        return;
    }
    KeepLine(_realm, line.ch, json);
    // Gathered first and served after the Change. The sender is among them if he hears the
    // channel, so his own line comes back to him; a whisper does not.
    std::vector<int64_t> listeners;
    _realm.Change([&] {
        for (const auto& [uid, link] : _links) {
            const Account* listener = Hears(uid, link, line.ch) ? _realm.accounts.Look(uid) : nullptr;
            if (listener && !HasBlocked(*listener, line.uid)) listeners.push_back(uid);
        }
        return false;
    });
    for (const int64_t uid : listeners) Send(uid, json);
}

/// Only within a Change. Who is no member any more has not left the clan's channel by himself.
bool PushServer::Hears(int64_t uid, const Link& link, const std::string& channel) const {
    // Having joined is enough for other channels. For a clan's, the player's present clan is
    // compared with each line, so it falls silent for him as soon as he is out, though the link
    // still lists it.
    if (!link.channels.contains(channel) || !IsClanChannel(channel)) return link.channels.contains(channel);
    const Account* account = _realm.accounts.Look(uid);
    return account && ClanChannel(account->profile.clanId) == channel;
}

/// In one of the player's channels after the other, but not among the members of a clan, nor in a local one that he has
/// no tab for.
void PushServer::LetRivalsTalk(int64_t uid) {
    if (!later || areRivalsQuiet || ++_turnsOfRivals % kPingsToTalk != 0) return;
    const auto listener = _realm.Find(uid);
    const bool hasLocalTab = listener && listener->profile.country == "KR";
    std::vector<std::string> channels;
    for (const std::string& name : _links.at(uid).channels) {
        if (!IsClanChannel(name) && (hasLocalTab || name.find('_') == name.npos)) channels.push_back(name);
    }
    if (channels.empty()) return;
    // Only even turns get here, so halving them reaches every channel: with four, the turns 10,
    // 12, 14 and 16 give 1, 2, 3 and 0, where the bare turn would give only 2 and 0.
    const std::string& channel = channels[size_t(_turnsOfRivals / kPingsToTalk) % channels.size()];
    // The pace is the channel's, not the player's, so many listeners in one channel don't make the
    // rivals talk more.
    if (!_company.Allows(channel)) return;
    std::optional<ChatMessage> line, reply;
    _realm.Change([&] {
        line = TalkOfRival(_realm, channel, uid, _turnsOfRivals);
        if (line) reply = AnswerOfRival(_realm, *line, _turnsOfRivals);
        return false;
    });
    if (line) Spread(*line);
    // The reply was found together with the line, but is stored and stamped only when it is
    // spread. Without one nothing is scheduled.
    SpreadLater(reply, kSecondsToReply);
}
