#pragma once

#include "client/data/player/SortedSerializableDictionary.h"
#include "client/net/records/DragonBattleInfo.h"
#include "client/net/records/DragonInfo.h"
#include "engine/Component.h"
#include "engine/values/DateTime.h"

/// Holds the place of a channel on which changes would come at once. It opens no connection.
class CompSignalRManager : public Component {
public:
    /// The scene's own, or one that is made when it is first asked for, and there until the next reset.
    static Ref<CompSignalRManager> Instance();

    void OnAwake() override;
    FIELDS(CompSignalRManager);
};

// What that channel would tell: who has changed something of the player's, and why. Nobody sends them.

struct AssetUpdateMessage {
    std::vector<DragonEvolutionInfo> dragons;
    SortedSerializableDictionary<std::string, int64_t> assets;
    std::string reason;
    int64_t actorUid = 0;
    std::string actorNickname, timestamp;
    FIELDS(AssetUpdateMessage, dragons, assets, reason, actorUid, actorNickname, timestamp);
};

struct DragonUpdateMessage {
    std::vector<DragonEvolutionInfo> dragons;
    std::string reason;
    int64_t actorUid = 0;
    std::string actorNickname, timestamp;
    FIELDS(DragonUpdateMessage, dragons, reason, actorUid, actorNickname, timestamp);
};

struct RaidUpdateMessage {
    SortedSerializableDictionary<std::string, int64_t> assets;
    std::optional<DragonEggInfo> egg;
    int32_t gold = 0;
    std::string reason;
    int64_t actorUid = 0;
    std::string actorNickname;
    bool revenge = false;
    std::string timestamp;
    FIELDS(RaidUpdateMessage, assets, egg, gold, reason, actorUid, actorNickname, revenge, timestamp);
};

/// What a saved state of a player says of itself.
struct SaveSlot {
    int64_t saveUid = 0;
    std::string title, nickName;
    int32_t level = 0;
    int64_t playerUid = 0;
    std::string tableVersion;
    DateTime saveUtcTime, createUtcTime;
    bool fromSinglePlay = false;
    int32_t createdSeed = 0, utcOffsetMin = 0;
    bool isOldPlayerData = false;
    std::string desc;
    bool blockTitle = false, blockDesc = false;

    /// In Korea.
    std::string SaveKorTime() const { return GetStringTime(saveUtcTime.AddHours(9)); }
    std::string CreateUtcTime() const { return GetStringTime(createUtcTime); }
    /// "24-03-05_02:07:09", by a clock of 12 hours.
    static std::string GetStringTime(DateTime time) { return time.ToString("yy-MM-dd_hh:mm:ss"); }

    FIELDS(SaveSlot, saveUid, title, nickName, level, playerUid, tableVersion, saveUtcTime, createUtcTime,
           fromSinglePlay, createdSeed, utcOffsetMin, isOldPlayerData, desc, blockTitle, blockDesc);
};
