/*
 * Declares the messages of the horse race event: its state, the horses of a cycle, ranks, past
 * races, bets and the video of a result. Requests narrow their subject step by step, from eventId
 * through seasonId and groupId to cycleId, which is a text. The answers build on ResUpdateBasic,
 * so a bet can bring changed assets along with its own fields.
 */
#pragma once

#include "client/net/Records.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/records/EventInfo.h"

/// A horse race that has been run.
struct EventRaceHistoryDetail {
    int64_t eventId = 0, seasonId = 0;
    int32_t groupId = 0;
    std::string cycleId;
    int32_t myHorseId = 0, videoNumber = 0, bettingCoinCount = 0, bettingUserCount = 0;
    // The counts are texts here, while HorseBettingInfoForResponse holds its counts as numbers;
    // parse them before doing sums.
    OrderedMap<std::string, std::string> bettingUserCounts;
    // Both key and value are numbers, whereas the betting counts above have text keys, so the two
    // maps can't be looked up with the same key.
    OrderedMap<int32_t, int32_t> horseRanks;
    FIELDS(EventRaceHistoryDetail, eventId, seasonId, groupId, cycleId, myHorseId, videoNumber, bettingCoinCount,
           bettingUserCount, bettingUserCounts, horseRanks);
};

struct ReqEventRaceInfo : ReqCommon {
    // The event alone is enough here; the season comes back in eventInfo and is needed by the
    // later requests.
    int64_t eventId = 0;
    FIELDS(ReqEventRaceInfo, eventId);
};

struct ResEventRaceInfo : ResUpdateBasic {
    std::optional<EventSeasonInfo> eventInfo;
    // Empty if the answer has no entry for the player, so check it before showing his rank.
    std::optional<EventRaceRankerInfo> me;
    std::vector<EventRaceRankerInfo> entries;
    std::vector<Profile> profiles;
    // None if the answer tells of no earlier race.
    std::optional<EventRaceHistoryDetail> lastHistory;
    FIELDS(ResEventRaceInfo, eventInfo, me, entries, profiles, lastHistory);
};

struct ReqEventRaceHorseInfo : ReqCommon {
    int64_t eventId = 0, seasonId = 0;
    int32_t groupId = 0;
    // Names one race cycle within the group; the rank and history requests leave it out, as they
    // concern the group as a whole.
    std::string cycleId;
    FIELDS(ReqEventRaceHorseInfo, eventId, seasonId, groupId, cycleId);
};

struct HorseBettingInfoForResponse {
    int32_t myHorseId = 0, myBettingCoinCount = 0;
    // Both maps have text keys, although myHorseId is a number; convert the id before looking it
    // up.
    OrderedMap<std::string, int32_t> horseProbs, userBettingCounts;
    FIELDS(HorseBettingInfoForResponse, myHorseId, myBettingCoinCount, horseProbs, userBettingCounts);
};

struct ResEventRaceHorseInfo : ResUpdateBasic {
    std::optional<HorseBettingInfoForResponse> horseInfo;
    FIELDS(ResEventRaceHorseInfo, horseInfo);
};

struct ReqEventRaceRankInfo : ReqCommon {
    int64_t eventId = 0, seasonId = 0;
    int32_t groupId = 0;
    FIELDS(ReqEventRaceRankInfo, eventId, seasonId, groupId);
};

struct ResEventRaceRankInfo : ResUpdateBasic {
    std::optional<EventRaceRankerInfo> me;
    std::vector<EventRaceRankerInfo> entries;
    std::vector<Profile> profiles;
    FIELDS(ResEventRaceRankInfo, me, entries, profiles);
};

struct ReqEventRaceHistoryInfo : ReqCommon {
    int64_t eventId = 0, seasonId = 0;
    int32_t groupId = 0;
    FIELDS(ReqEventRaceHistoryInfo, eventId, seasonId, groupId);
};

struct ResEventRaceHistoryInfo : ResUpdateBasic {
    // Holds the same record as lastHistory in ResEventRaceInfo, so one reader can serve both.
    std::vector<EventRaceHistoryDetail> historyList;
    FIELDS(ResEventRaceHistoryInfo, historyList);
};

struct ReqEventRaceBetting : ReqCommon {
    int64_t eventId = 0, seasonId = 0;
    int32_t groupId = 0;
    std::string cycleId;
    // Zero until the caller fills them in; set both the horse and the coins before sending.
    int32_t horseId = 0, bettingCoin = 0;
    FIELDS(ReqEventRaceBetting, eventId, seasonId, groupId, cycleId, horseId, bettingCoin);
};

struct ResEventRaceBetting : ResUpdateBasic {
    int32_t bettingPoint = 0, bettingHorseId = 0;
    // Counts as texts, as in EventRaceHistoryDetail.
    OrderedMap<std::string, std::string> horseBettingCountList;
    FIELDS(ResEventRaceBetting, bettingPoint, bettingHorseId, horseBettingCountList);
};

struct ReqEventRaceResultVideo : ReqCommon {
    int64_t eventId = 0, seasonId = 0;
    int32_t groupId = 0;
    std::string cycleId;
    FIELDS(ReqEventRaceResultVideo, eventId, seasonId, groupId, cycleId);
};

struct ResEventRaceResultVideo : ResUpdateBasic {
    // Zero also when the answer names no video, as the field is not optional.
    int32_t videoNumber = 0;
    FIELDS(ResEventRaceResultVideo, videoNumber);
};
