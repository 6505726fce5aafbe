/*
 * Defines the messages for the day change, the regular polling, attendance, time scale tickets,
 * game logs and cheats. Answers mark a part that may be missing as optional, and their executors
 * skip such a part when it is null. The day change and the polling also have an event each, which
 * is raised once the answer has been applied. Those two answers derive from ResBasic, the
 * attendance and cheat answers from ResUpdateBasic.
 */
#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "client/net/records/ClanSkillInfo.h"
#include "client/net/records/EventInfo.h"
#include "engine/base/Event.h"

struct ReqDailyReset : ReqCommon {
    static constexpr int32_t kRetryCnt = 10;
    int64_t clanId = 0;  // 0: in no clan
    FIELDS(ReqDailyReset, clanId);
};

struct ResDailyChanged : ResBasic {
    // Null means that the answer says nothing about attendance, and the stored one stays; an empty
    // map is still handed over.
    std::optional<OrderedMap<int32_t, Attendance>> attendance;
    std::optional<ClanSkillInfo> clanSkillInfo;
    std::optional<std::vector<PruchaseHistory>> pruchaseHistory;
    std::optional<SpecialProducts> weeklyPackage;
    FIELDS(ResDailyChanged, attendance, clanSkillInfo, pruchaseHistory, weeklyPackage);
};

void RequestExecutor_DailyChanged(PlayerData& player, const ReqDailyReset& request, const ResDailyChanged& answer);
const Event<>& OnDailyChangedApplied();

struct ReqPollingStatus : ReqCommon {
    // Tied to the member by its name as text, so renaming one means renaming the other.
    static constexpr Limit kLimits[] = {{"notice", 0, 10'000}};
    std::optional<std::vector<int32_t>> haveNoticeIdList;  // left null
    std::string notice;                                    // JSON within the text: haveNoticeIdList, lang, platform
    FIELDS(ReqPollingStatus, haveNoticeIdList, notice);
};

/// A notice of the game's operators.
struct ManageNotice {
    int32_t noticeId = 0, type = 0, serverType = 0, platformType = 0, priority = 0, repeatSec = 0;
    std::string lang, title, content;
    int64_t startAt = 0, endAt = 0, createdAt = 0, updatedAt = 0;
    FIELDS(ManageNotice, noticeId, type, serverType, platformType, priority, repeatSec, lang, title, content, startAt,
           endAt, createdAt, updatedAt);
};

struct ResPollingStatus : ResBasic {
    std::vector<ManageNotice> noticeList;
    // Looked up by name, so flags that the client does not know do no harm, and one that is
    // missing changes nothing.
    OrderedMap<std::string, bool> flagsStatus;  // "couponOnOff" switches the coupon link
    // Handed to the event data with every answer, even when empty, as is eventList.
    OrderedMap<int64_t, HotTimeEventInfo> hotTimeInfo;
    // Null here removes the package that the player data held.
    std::optional<SpecialProducts> summonFestivalPackage;
    std::vector<EventInfo> eventList;
    int64_t symbolEndTime = 0;  // 0: no change; each day has a symbol hunt of its own
    FIELDS(ResPollingStatus, noticeList, flagsStatus, hotTimeInfo, summonFestivalPackage, eventList, symbolEndTime);
};

void RequestExecutor_PollingStatus(PlayerData& player, const ReqPollingStatus& request, const ResPollingStatus& answer);
const Event<>& OnPollingStatusApplied();

struct ReqAttendanceReward : ReqCommon {
    int32_t attendanceKey = 0, order = 0;
    FIELDS(ReqAttendanceReward, attendanceKey, order);
};

struct ResAttendanceReward : ResUpdateBasic {
    std::vector<ItemInfo> rewards;
    std::optional<OrderedMap<int32_t, Attendance>> attendance;
    std::optional<ClanInfo> clan;
    int64_t exp = 0;
    FIELDS(ResAttendanceReward, rewards, attendance, clan, exp);
};

// Takes the plain ReqCommon, not ReqAttendanceReward, since it uses nothing of the request. From
// the answer it applies only the attendance; rewards, clan and exp are left to others.
void RequestExecutor_Attendance(PlayerData& player, const ReqCommon& request, const ResAttendanceReward& answer);

struct ReqUsingTimeScaleTicket : ReqCommon {
    int32_t count = 0, itemId = 0;
    FIELDS(ReqUsingTimeScaleTicket, count, itemId);
};

struct ReqGameLog : ReqCommon {
    static constexpr Limit kLimits[] = {{"log", 0, 1'000'000}};
    std::string log;
    FIELDS(ReqGameLog, log);
};

/// For developers: no screen sends it.
struct ReqCheat : ReqCommon {
    std::string type;
    int32_t id = 0, value = 0;
    FIELDS(ReqCheat, type, id, value);
};

struct ResCheatData : ResUpdateBasic {
    // The only field the executor applies, and only when present; the asset refresh is raised in
    // either case.
    std::optional<ClanSkillInfo> clanSkillInfo;
    FIELDS(ResCheatData, clanSkillInfo);
};

void RequestExecutor_Cheat(PlayerData& player, const ReqCheat& request, const ResCheatData& answer);

struct CheatValue {
    int32_t id = 0, value = 0;
    FIELDS(CheatValue, id, value);
};
