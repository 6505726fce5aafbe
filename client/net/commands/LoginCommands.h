#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "client/net/records/EventInfo.h"
#include "client/net/records/RuneInfo.h"
#include "client/net/records/SlotResult.h"

struct ReqLogin : IRequest {
    static constexpr Limit kLimits[] = {
        {"country", 0, 3}, {"device", 0, 200}, {"token", 0, 200}, {"playerid", 0, INT64_MAX}};
    static constexpr int32_t kTimeOut = 30;
    std::string appid, glang;
    std::string os;  // the name of an OsType
    std::string country, device, store, app_ver;
    bool isEditor = false;
    int64_t playerid = 0;
    std::string token;                    // never log it
    std::string did;                      // the device's id: never log it
    std::optional<std::string> provider;  // none for a guest
    std::string zone, inviterPlayerId;
    bool isInvited = false;
    std::string adid;  // the advertising id: never log it
    FIELDS(ReqLogin, appid, glang, os, country, device, store, app_ver, isEditor, playerid, token, did, provider, zone,
           inviterPlayerId, isInvited, adid);
};

/// Counts of logins.
struct UStatsInfo {
    int32_t u_login = 0, login = 0;
    FIELDS(UStatsInfo, u_login, login);
};

/// The common part holds the player's whole state here. Three of its fields are declared again, so that their keys pass
/// the common executor by.
struct ResLogin : ResUpdateBasic {
    std::optional<UStatsInfo> modified_ustats_info;
    std::vector<std::string> whisper, chatLog, chatLogKr, chatLogClan;
    int32_t whisperCnt = 0;
    std::optional<InGameBuff> ingameBuff;
    std::optional<Service> service;
    bool isNew = false;
    std::string userType;
    int64_t userTypeStartDate = 0, userTypeEndDate = 0;
    std::string session_key;  // never log it
    double lastRewardGapTime = 0;
    std::vector<ItemInfo> offlineRewards;
    std::vector<EventInfo> eventList;
    std::vector<PruchaseHistory> pruchaseHistory;
    int32_t symbolRank = 0;
    int64_t symbolEndTime = 0, summonDragonNextResetTime = 0;
    int32_t luckyChangeTicket = 0, luckyChangeTicketGauge = 0;
    std::optional<SpecialProducts> timeLimitPackage, jumpingPackage, weeklyPackage;
    OrderedMap<int32_t, Attendance> attendance;
    OrderedMap<int64_t, HotTimeEventInfo> hotTimeInfo;
    std::optional<RuneLoginInfoDto> runeInfo;
    std::vector<MultiEventPassListItemDto> multiEventPassList;
    std::optional<SlotResult> slotResult;

    /// A success that lacks the user or his progress is a failure, for the sender and for whoever waits.
    void OnRead();

    FIELDS(ResLogin, modified_ustats_info, whisper, chatLog, chatLogKr, chatLogClan, whisperCnt, ingameBuff, service,
           isNew, userType, userTypeStartDate, userTypeEndDate, session_key, lastRewardGapTime, offlineRewards,
           eventList, pruchaseHistory, symbolRank, symbolEndTime, summonDragonNextResetTime, luckyChangeTicket,
           luckyChangeTicketGauge, timeLimitPackage, jumpingPackage, weeklyPackage, attendance, hotTimeInfo, runeInfo,
           multiEventPassList, slotResult);
};

/// The player of whom it tells, with all stores still empty.
std::shared_ptr<PlayerData> MakePlayer(const ReqLogin& request, const ResLogin& answer);
void FillStores(PlayerData& player, const ResLogin& answer);

/// Makes the player's data anew.
void RequestExecutor_Login(const ReqLogin& request, const ResLogin& answer);
