#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/net/records/DragonInfo.h"

enum class RarityId;
enum class PacketCmd : int32_t {
#define PACKET(name, number, Record) name = number,
#include "client/net/push/Packets.def"
#undef PACKET
};

// One JSON object in each frame. A text is optional where it goes out as null. Times are Unix milliseconds.
namespace Network::Socket {

struct BasePacket {
    PacketCmd cmd = PacketCmd::None;
    int64_t uid = 0;  // the sender's; the channel fills in the player's own, also where a received frame names none
    FIELDS(BasePacket, cmd, uid);
};

struct Ping : BasePacket {};

struct Plunder : BasePacket {
    int64_t attackerUid = 0;
    std::string reason;  // the name of an eReason
    bool isShield = false, isPerfect = false;
    int32_t stolenGold = 0;
    FIELDS(Plunder, attackerUid, reason, isShield, isPerfect, stolenGold);
};

struct ClanEvent : BasePacket {
    std::string name;
    int64_t clanId = 0;
    FIELDS(ClanEvent, name, clanId);
};

/// Asks to join or leave a channel.
struct Chat : BasePacket {
    static constexpr int32_t kLastChannel = 500;          // that a player can choose
    static constexpr int32_t kFirstClanChannel = 100000;  // a clan's is this plus its id

    int32_t ch = 0;                     // 0 lets the server choose
    std::optional<std::string> rang;    // to join: the language of a local channel, and empty for the others
    std::optional<std::string> chName;  // to leave
    FIELDS(Chat, ch, rang, chName);
};

struct ResJoin : BasePacket {
    int32_t ch = 0;
    std::string op;  // "join_fail" in whatever case, if it has failed
    std::string rang;
    std::string chName;  // that of a local channel holds a "_"
    std::string reason;  // of a failure: "full", or anything else
    int64_t ts = 0;
    FIELDS(ResJoin, ch, op, rang, chName, reason, ts);
};

enum class NotiType { None, Message, SpawnDragonTry, SpawnDragonResult };

/// A line of a channel, a whisper, or a notice. Other players have written its texts, so they lose their markup
/// when it is read, be it from a frame or from the login's history.
struct ChatMessage : BasePacket {
    static constexpr int32_t kMostBytes = 150;  // of `text`

    /// What `notiparams` holds as JSON.
    struct ISystemParam {};

    std::string ch, text;
    std::optional<std::string> translateText;  // made by the receiver
    std::string nick;
    int32_t rank = 0, starRoad = 0;
    std::string country, profileUrl;
    int32_t currFrameId = 0, currProfileId = 0;
    int64_t ts = 0;  // set by the server
    bool isTranslated = false;
    int64_t targetUid = 0;  // of a whisper
    std::string clanName;
    NotiType notiType = NotiType::None;
    std::optional<std::string> notiparams;

    void OnRead();
    std::string GetText() const;
    /// In the player's language. Empty for a notice that can't be read.
    std::string GetNotiText() const;

    FIELDS(ChatMessage, ch, text, translateText, nick, rank, starRoad, country, profileUrl, currFrameId, currProfileId,
           ts, isTranslated, targetUid, clanName, notiType, notiparams);
};

struct NotiMessage : ChatMessage::ISystemParam {
    std::string message;
    FIELDS(NotiMessage, message);
};

struct NotiMessageSpawnDragonTry : ChatMessage::ISystemParam {
    std::string stringID;  // of a text with a place for the nickname
    std::string nick;
    FIELDS(NotiMessageSpawnDragonTry, stringID, nick);
};

struct NotiMessageSpawnDragonResult : ChatMessage::ISystemParam {
    std::string nick;
    int32_t value = 0;  // tickets used
    std::vector<DragonGachaResult> result;
    FIELDS(NotiMessageSpawnDragonResult, nick, value, result);
};

/// Of the notice that tells of a summon by its best dragon; empty for a rarity that is not announced.
std::string_view SummonStringOf(RarityId rarity);

/// The opponent of a hammer duel.
struct ResTamerBattleJoin : BasePacket {
    int64_t targetUid = 0;
    std::string matchId, nick;
    int32_t starRoad = 0;
    std::string country, profileUrl;
    int32_t curFrameId = 0, curProfileId = 0, winCount = 0, loseCount = 0, tamerId = 0, hp = 0, energy = 0;
    std::string heldperDragonId;
    FIELDS(ResTamerBattleJoin, targetUid, matchId, nick, starRoad, country, profileUrl, curFrameId, curProfileId,
           winCount, loseCount, tamerId, hp, energy, heldperDragonId);
};

struct ResTamerBattleLeaveResult : BasePacket {
    int32_t resultType = 0, winCount = 0, loseCount = 0, rewardId = 0, rewardValue = 0;
    FIELDS(ResTamerBattleLeaveResult, resultType, winCount, loseCount, rewardId, rewardValue);
};

/// The record in which a command arrives.
template <PacketCmd kCmd> struct Received : std::type_identity<BasePacket> {};
#define PACKET(name, number, Record) \
    template <> struct Received<PacketCmd::name> : std::type_identity<Record> {};
#include "client/net/push/Packets.def"
#undef PACKET

/// Of the class that `Received` names for its `cmd`. Null for a text that is no packet. For any thread.
std::shared_ptr<const BasePacket> DeserializePacket(std::string_view json, int64_t myUid);

}  // namespace Network::Socket
