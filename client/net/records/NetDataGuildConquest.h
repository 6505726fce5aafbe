/*
 * Plain records for a guild's conquest season. NetDataGuildConquest gathers the guild, its
 * members' ranked PVP summaries, their salutations and their battle counts.
 * NetDataUserGuildConquestRankSummary stands apart from it as one player's row, with the team that
 * he used.
 */
#pragma once

#include "client/net/records/NetDataGuild.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/net/records/NetDataRankSummary.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"

// Length comes last, so its value, 4, is the number of names before it, None included.
enum class SalutationType { None, BeforeBattle, Win, Lose, Length };
NAMES(SalutationType, None, BeforeBattle, Win, Lose, Length);

/// What a member says around a battle.
struct NetDataGuildMemberSalutation {
    int64_t playerUid = 0;
    // The three occasions are present from the start with empty texts, while None and Length have
    // no entry.
    OrderedMap<SalutationType, std::string> dic_Salutation = {
        {SalutationType::BeforeBattle, ""}, {SalutationType::Win, ""}, {SalutationType::Lose, ""}};

    // Replaces the text of an occasion, or adds an entry when the type has none. It does not check
    // the type, so None or Length would go in as well; CheckValue is there to tell.
    void SetSalutation(SalutationType type, std::string message) { dic_Salutation[type] = std::move(message); }
    /// It has a player, and texts for the three occasions only.
    bool CheckValue() const;
    std::string ToString() const;

    FIELDS(NetDataGuildMemberSalutation, playerUid, dic_Salutation);
};

/// A guild's season of the conquest.
struct NetDataGuildConquest {
    struct ClearCountInfo {
        int64_t playerUid = 0, count_Win = 0, count_Lose = 0, count_Giveup = 0;

        std::string ToString() const;

        FIELDS(ClearCountInfo, playerUid, count_Win, count_Lose, count_Giveup);
    };

    std::string seasonId;
    DateTime seasonCreatedDateTime;
    int64_t guildUid = 0;
    NetDataGuild netDataGuild;
    OrderedMap<int32_t, NetDataUserRankingPVPRankSummary> dic_NetDataUserRankingPVPRankSummary;
    // The keys have 32 bits and a player's uid has 64, so a member is identified by the playerUid
    // inside the record, not by the key.
    OrderedMap<int32_t, NetDataGuildMemberSalutation> dic_NetDataGuildMemberSalutation;
    // Two keys lead to one count, the outer first. Here too the player is named inside the
    // ClearCountInfo.
    OrderedMap<int32_t, OrderedMap<int32_t, ClearCountInfo>> dic_Dic_ClearCount;
    int64_t rankIndex_ActivityScore = 0, rankIndex_Bingo = 0;

    std::string ToString() const;

    FIELDS(NetDataGuildConquest, seasonId, seasonCreatedDateTime, guildUid, netDataGuild,
           dic_NetDataUserRankingPVPRankSummary, dic_NetDataGuildMemberSalutation, dic_Dic_ClearCount,
           rankIndex_ActivityScore, rankIndex_Bingo);
};

struct NetDataUserGuildConquestRankSummary {
    NetDataUserBasic userBasic;
    NetDataTeamPreset netDataTeamPreset;
    int32_t difficalty = 0, step = 0, clearTime = 0, remainSeasonTime = 0;
    int64_t rankIndex = 0;
    int32_t seasonTotalBattleCount = 0;

    std::string ToString() const;

    FIELDS(NetDataUserGuildConquestRankSummary, userBasic, netDataTeamPreset, difficalty, step, clearTime,
           remainSeasonTime, rankIndex, seasonTotalBattleCount);
};
