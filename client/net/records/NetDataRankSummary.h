/*
 * One player's row for each of four rankings: campaign, deal boss, event dungeon and ranked PVP.
 * Each row starts from the same NetDataUserBasic. The first two keep a map of results, each with a
 * team of its own, while the other two hold a single team and result in the row itself.
 */
#pragma once

#include "client/net/records/NetDataPVPDeck.h"
#include "engine/values/OrderedMap.h"

struct NetDataCampaignWorldClearInfo {
    std::string worldId;
    int32_t bestStageIndex = 0;
    // BestRecordTime converts to float before it divides, so the tenths survive: 1234 gives 123.4
    // seconds, where a division of integers would give 123.
    int32_t bestMultipliedDuration = 0;  // tenths of a second
    NetDataTeamPreset netDataTeamPreset;

    // The index counts from 0 and the number from 1, so index 4 is stage 5. A record with nothing
    // filled in also answers 1, so this cannot tell whether a stage was cleared.
    int32_t BestStageNum() const { return bestStageIndex + 1; }
    /// In seconds.
    float BestRecordTime() const { return float(bestMultipliedDuration) / 10; }

    FIELDS(NetDataCampaignWorldClearInfo, worldId, bestStageIndex, bestMultipliedDuration, netDataTeamPreset);
};

struct NetDataUserCampaignRankSummary {
    NetDataUserBasic userBasic;
    OrderedMap<std::string, NetDataCampaignWorldClearInfo> worldClearInfo_Dic;
    FIELDS(NetDataUserCampaignRankSummary, userBasic, worldClearInfo_Dic);
};

struct NetDataDealBossClearInfo {
    std::string worldId;
    NetDataTeamPreset netDataTeamPreset;
    int64_t bestDealAmount = 0;
    FIELDS(NetDataDealBossClearInfo, worldId, netDataTeamPreset, bestDealAmount);
};

struct NetDataUserDealBossRankSummary {
    NetDataUserBasic userBasic;
    // The record under each key repeats a worldId, so it can be passed on without its key.
    OrderedMap<std::string, NetDataDealBossClearInfo> worldClearInfo_Dic;
    FIELDS(NetDataUserDealBossRankSummary, userBasic, worldClearInfo_Dic);
};

struct NetDataUserEventDungeonRankSummary {
    NetDataUserBasic userBasic;
    NetDataTeamPreset netDataTeamPreset;
    std::string bestStageId;
    int32_t bestStageIndex = 0;
    // There is no helper for seconds here, so the reader divides by 10 himself: 605 is 60.5
    // seconds.
    int32_t bestMultipliedDuration = 0;  // tenths of a second
    int64_t bestDealAmount = 0;
    FIELDS(NetDataUserEventDungeonRankSummary, userBasic, netDataTeamPreset, bestStageId, bestStageIndex,
           bestMultipliedDuration, bestDealAmount);
};

struct NetDataUserRankingPVPRankSummary {
    NetDataUserBasic userBasic;
    int32_t dailySeasonWinPoint = 0, dailySeasonWinCount = 0, dailySeasonLoseCount = 0;
    NetDataTeamPreset netDataTeamPreset;
    std::string seasonId, leagueId;
    int32_t groupIndex = 0;
    FIELDS(NetDataUserRankingPVPRankSummary, userBasic, dailySeasonWinPoint, dailySeasonWinCount, dailySeasonLoseCount,
           netDataTeamPreset, seasonId, leagueId, groupIndex);
};
