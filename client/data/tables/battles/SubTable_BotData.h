/*
 * Describes computer-played opponents, keyed by id, each with its deck and the ranking and
 * campaign values it appears with.
 */
#pragma once

#include "client/data/tables/Table.h"
#include "client/net/records/DragonBattleInfo.h"

/// An opponent whom the computer plays.
struct SubTableItem_BotData {
    int32_t id = 0;
    int64_t uid = 0;
    std::string_view nickname;
    int32_t enabled = 0;  // unless 0
    std::string_view teamPresetId;
    int32_t campaignStage = 0, starLoadGauge = 0;
    int64_t rankingScore = 0;
    int32_t equipTamer = 0;
    // Parsed from the DeckData cell; it is empty if that fails, so don't count on a first dragon.
    std::vector<DragonBattleInfo> dragonBattleInfos;
    FIELDS(SubTableItem_BotData, id, uid, nickname, enabled, teamPresetId, campaignStage, starLoadGauge, rankingScore,
           equipTamer, dragonBattleInfos);
};

class SubTable_BotData : public KeyedTable<&SubTableItem_BotData::id> {};
