/*
 * Holds the messages for the event list, the relay shop and two ranked events, the tree and the
 * symbols. Requests name their event by eventId. The shop's answers bring its state and, after a
 * purchase, the items gained. Ranked answers give the player's own row apart from the table of
 * entries, with the profiles in a third list.
 */
#pragma once

#include "client/net/Records.h"
#include "client/net/records/EventInfo.h"

struct ReqEventInfo : ReqCommon {
    int64_t eventId = 0;
    FIELDS(ReqEventInfo, eventId);
};

struct ResEventList : ResBasic {
    std::vector<EventInfo> eventInfo;
    FIELDS(ResEventList, eventInfo);
};

struct ResEventInfo : ResBasic {
    // Both stay 0 unless the answer sets them, so a 0 needn't be a real rank.
    int32_t treeMyRank = 0, treeEarnEventItemCount = 0;
    std::vector<EventSeasonInfo> infoList;
    FIELDS(ResEventInfo, treeMyRank, treeEarnEventItemCount, infoList);
};

/// Serves all commands that name only the event.
struct ReqPassEventInfo : ReqCommon {
    int64_t eventId = 0;
    FIELDS(ReqPassEventInfo, eventId);
};

// The relay shop

struct RelayEventInfo {
    int32_t group = 0, step = 0, point = 0, pointRewardCount = 0;
    FIELDS(RelayEventInfo, group, step, point, pointRewardCount);
};

struct ReqRelayShopInfo : ReqCommon {
    int64_t eventId = 0;
    FIELDS(ReqRelayShopInfo, eventId);
};

struct ResRelayShopInfo : ResBasic {
    std::vector<RelayEventInfo> eventInfo;
    FIELDS(ResRelayShopInfo, eventInfo);
};

struct ReqRelayShopBuy : ReqCommon {
    int64_t eventId = 0;
    int32_t group = 0, step = 0, productid = 0;
    FIELDS(ReqRelayShopBuy, eventId, group, step, productid);
};

struct ResRelayShopBuy : ResUpdateBasic {
    // A single record where ResRelayShopInfo has a list, so its group tells which entry it belongs
    // to.
    std::optional<RelayEventInfo> eventInfo;
    std::optional<ItemInfo> bonusReward;
    std::vector<ItemInfo> rewardItems;
    FIELDS(ResRelayShopBuy, eventInfo, bonusReward, rewardItems);
};

// The tree

/// A row of its ranking, and of the horse race's.
struct EventRaceRankerInfo {
    int64_t uid = 0;
    // The score is a double here but a float in SymbolEventInfo, so the two kinds of row can't
    // stand in for each other.
    double score = 0;
    int32_t rank = 0;
    FIELDS(EventRaceRankerInfo, uid, score, rank);
};

struct ResTreeEventInfo : ResBasic {
    int32_t groupScore = 0;
    // Being optional, it keeps a player without a row apart from one with score 0 and rank 0.
    std::optional<EventRaceRankerInfo> me;
    std::vector<EventRaceRankerInfo> entries;
    std::vector<Profile> profiles;
    std::optional<EventSeasonInfo> eventInfo;
    FIELDS(ResTreeEventInfo, groupScore, me, entries, profiles, eventInfo);
};

// The symbols

struct SymbolEventInfo {
    int64_t uid = 0;
    float score = 0;
    int32_t rank = 0;
    FIELDS(SymbolEventInfo, uid, score, rank);
};

struct ResSymbolEventInfo : ResUpdateBasic {
    std::string runId;
    // The eventId has 32 bits here but 64 in the requests of this header, so keep the wider type
    // when storing either.
    int32_t groupIdx = 0, eventId = 0, groupSize = 0;
    int64_t endTime = 0, currStep = 0;
    bool firstConnect = false;
    std::vector<Profile> profiles;
    std::vector<SymbolEventInfo> entries;
    std::optional<SymbolEventInfo> me;
    FIELDS(ResSymbolEventInfo, runId, groupIdx, eventId, groupSize, endTime, currStep, firstConnect, profiles, entries,
           me);
};
