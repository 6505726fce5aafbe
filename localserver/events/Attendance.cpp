/*
 * Keeps the attendance calendars, each paying one reward a day in a fixed order. The ledger stores
 * progress by calendar id, but it is read through CalendarAt, which decides at that moment whether
 * the stored progress still counts. Claim checks a request against that progress, grants the
 * reward and writes the progress back. AttendanceOf builds the client's view from the same
 * progress, for login, for the info request and for the answer to a claim.
 */
#include "localserver/events/Attendance.h"

#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/tables/events/SubTable_Attendance.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "localserver/events/Events.h"
#include "localserver/people/Clan.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

struct Calendar {
    int32_t claimed = 0;  // days
    int64_t lastDay = 0;  // the number of the day on which he has claimed last
    int64_t season = 0;   // of who has come back: the end of his welcome
    FIELDS(Calendar, claimed, lastDay, season);
};

struct AttendanceLedger {
    OrderedMap<int32_t, Calendar> calendars;

    void Welcome(Account& account, ResLogin& answer) { answer.attendance = AttendanceOf(account); }
    FIELDS(AttendanceLedger, calendars);
};
LEDGER(AttendanceLedger);

// The two special calendars are tested first, so the general rule never decides for them. Of the
// others, ids below the clan's are open at all times, and those above it only during an attendance
// season.
bool IsOpenTo(const Account& account, int32_t id) {
    if (id == SubPlayerData_Attendance::CLAN_ATTENDANCE_ID) return account.profile.clanId != 0;
    if (id == EventId::AttendanceForReturningUsers) return IsOpen(account, eHotTime::ReturUserPackage);
    return id < SubPlayerData_Attendance::CLAN_ATTENDANCE_ID || SeasonOf(*account.realm, EventItemType::ATTENDANCE);
}

/// A calendar waits for him until it is full, and begins anew on the next day. Only that of who has come back is his
/// once, and new with his next return.
Calendar CalendarAt(const Account& account, int32_t id) {
    Calendar calendar = account.Of<AttendanceLedger>().calendars.ValueOr(id);
    if (id == EventId::AttendanceForReturningUsers) {
        const int64_t welcome = OpenHotTimes(account).ValueOr(int64_t(eHotTime::ReturUserPackage)).end;
        // The end of the welcome tells one return from another: a different end starts at zero and
        // carries the new season, which the next claim stores.
        return calendar.season == welcome ? calendar : Calendar{.season = welcome};
    }
    const auto days = std::ssize(account.Tables().Get<SubTable_Attendance>().Get_Item(id));
    // With 7 days and 7 claimed, the calendar still shows as full today; tomorrow it reads as
    // empty, and order 1 is due again. Nothing is stored until that claim.
    const bool isOver = calendar.claimed >= days && calendar.lastDay != account.Today().number;
    return isOver ? Calendar() : calendar;
}

/// What his clan has learned to add to its gifts.
void AddClanBonus(Account& account, Gains& gains) {
    const ClanSkillEffectValue bonus = SkillBonus(account, ClanSkillEffectType::ClanAttendanceBonus);
    if (bonus.value2 > 0) account.Grant(int32_t(bonus.value1), int64_t(bonus.value2), gains);
}

eStatus Claim(Account& account, const ReqAttendanceReward& request, ResAttendanceReward& answer) {
    const auto days = account.Tables().Get<SubTable_Attendance>().Get_Item(request.attendanceKey);
    Calendar calendar = CalendarAt(account, request.attendanceKey);
    if (days.empty() || !IsOpenTo(account, request.attendanceKey)) return eStatus::NotOpen;
    if (calendar.lastDay == account.Today().number) return eStatus::AlreadyProcessed;
    // Orders count from 1 and the list from 0: after 3 claims only order 4 is accepted, and it
    // pays days[3]. The upper bound keeps a full calendar that doesn't restart from reading past
    // the list.
    if (request.order != calendar.claimed + 1 || request.order > std::ssize(days)) return eStatus::NotYet;
    const SubTableItem_Attendance& day = *days[size_t(calendar.claimed)];
    Gains gains;
    account.Grant(day.assetId, day.value, gains);
    if (request.attendanceKey == SubPlayerData_Attendance::CLAN_ATTENDANCE_ID) AddClanBonus(account, gains);
    answer.rewards = std::move(gains.items);
    ++calendar.claimed;
    calendar.lastDay = account.Today().number;
    // CalendarAt gave a copy, so the claim counts only once stored here, and AttendanceOf must
    // come after it to show the new day.
    account.Of<AttendanceLedger>().calendars[request.attendanceKey] = calendar;
    answer.attendance = AttendanceOf(account);
    if (const auto clan = FindClan(*account.realm, account.profile.clanId)) answer.clan = CardOf(account, *clan);
    return eStatus::Success;
}
ANSWERS(Attendance, Claim);

eStatus Show(Account& account, const ReqCommon&, ResAttendanceReward& answer) {
    answer.attendance = AttendanceOf(account);
    return eStatus::Success;
}
ANSWERS(AttendanceInfo, Show);

}  // namespace

OrderedMap<int32_t, Attendance> AttendanceOf(const Account& account) {
    OrderedMap<int32_t, Attendance> calendars;
    for (const auto& [id, days] : account.Tables().Get<SubTable_Attendance>().Groups()) {
        const bool isOfClan = id == SubPlayerData_Attendance::CLAN_ATTENDANCE_ID;  // also before he has joined one
        if (!isOfClan && !IsOpenTo(account, id)) continue;
        const Calendar calendar = CalendarAt(account, id);
        // The same two conditions under which Claim refuses a second reward today or one beyond
        // the last day.
        const bool canClaim = calendar.lastDay != account.Today().number && calendar.claimed < std::ssize(days);
        calendars[id] = {canClaim ? 1 : 0, account.Today().end.UnixMilliseconds(), calendar.claimed};
    }
    return calendars;
}
