#pragma once

#include "engine/base/Fields.h"
#include "engine/values/DateTime.h"

struct NetDataPVPDeck;

/// A finished fight between two players, with both as they were then.
struct DataBattleRecord {
    struct Character {
        std::string characterId;  // of the stage that was shown
        int32_t level = 0, awakeningLevel = 0;
        std::optional<std::string> skinId;
        FIELDS(Character, characterId, level, awakeningLevel, skinId);
    };

    struct Player {
        static Player Create(const NetDataPVPDeck& deck);

        int64_t uid = 0;
        std::string nickName;
        int32_t level = 0;  // his points on the star road
        std::string goddessClothId, guildName;
        int32_t guildContributionLevel = 0;
        int64_t battlePower = 0;
        std::vector<Character> characters;
        int32_t rankIndex = 0;
        std::vector<std::string> equipHalidomIdList;
        FIELDS(Player, uid, nickName, level, goddessClothId, guildName, guildContributionLevel, battlePower, characters,
               rankIndex, equipHalidomIdList);
    };

    /// Of no season and no league.
    static DataBattleRecord Create(bool isWin, float elapsedTime, DateTime utcTime, const NetDataPVPDeck& good,
                                   const NetDataPVPDeck& evil);

    Player goodPlayer, evilPlayer;  // the player, and his opponent
    bool isWin = false;
    int32_t battleCount = 0;
    float elapsedTime = 0;  // seconds
    DateTime utcTime;       // of its end
    std::optional<std::string> dailySeasonId, leagueId;
    int32_t groupIndex = 0, addedWinPoint = 0;
    std::vector<int64_t> foughtUidArray, fightableUidArray, poolUidArray;
    bool middle_AlreadyFoughtAll = false, middle_NoMatched = false;
    FIELDS(DataBattleRecord, goodPlayer, evilPlayer, isWin, battleCount, elapsedTime, utcTime, dailySeasonId, leagueId,
           groupIndex, addedWinPoint, foughtUidArray, fightableUidArray, poolUidArray, middle_AlreadyFoughtAll,
           middle_NoMatched);
};

/// What the player has done against one world boss.
struct DataWorldBossRecord {
    std::string id;
    std::vector<std::string> bestCharIdList;
    int32_t bestStageIndex = 0;
    int64_t totalEnterCount = 0, totalLoseCount = 0, totalWinCount = 0;
};
