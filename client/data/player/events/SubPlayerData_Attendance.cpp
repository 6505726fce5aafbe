/*
 * Joins the server's attendance state with the days and the period from the tables, and judges
 * which calendars are still running. SetAttendanceInfo builds the joined records; IsFinished then
 * compares them with the current UTC time at each call, so a calendar can run out without a new
 * answer. IsOpenEventAttendance sums this up for the event calendars.
 */
#include "client/data/player/events/SubPlayerData_Attendance.h"

#include "client/DOduradira/Services/JTimer.h"
#include "client/data/tables/events/SubTable_Attendance.h"
#include "client/data/tables/events/SubTable_EventAttendanceInfo.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StatusCommands.h"
#include "engine/values/StableSort.h"

STORE(SubPlayerData_Attendance);

DateTime DataAttendance::StartTime() const { return attendanceInfo ? attendanceInfo->startTime : DateTime::kMin; }

DateTime DataAttendance::EndTime() const { return attendanceInfo ? attendanceInfo->endTime : DateTime::kMin; }

bool DataAttendance::IsFinished() const {
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    // A calendar without an event row has kMin at both ends, hence no period, and can finish only
    // by the rule below.
    const bool hasPeriod = StartTime() > DateTime::kMin && EndTime() > DateTime::kMin;
    if (hasPeriod && (now < StartTime() || now > EndTime())) return true;
    const bool isFull = !tableList.empty() && Order() >= std::ssize(tableList);
    // Of 7 days, order 7 is full, but the calendar stays open while the last reward waits. Order 3
    // with nothing waiting stays open too, since more days follow.
    return !CanReward() && (isFull || Order() == 0);
}

void SubPlayerData_Attendance::SetAttendanceInfo(const OrderedMap<int32_t, Attendance>& attendances) {
    const Table& table = *playerData->table;
    for (const auto& [id, info] : attendances) {
        const auto days = table.Get<SubTable_Attendance>().Get_Item(id);
        // Checked before attendanceInfo[id], which would otherwise add an empty record for this
        // id.
        if (days.empty()) continue;
        DataAttendance& attendance = attendanceInfo[id];
        // Replaces the whole record, table pointers included. The values follow the order of
        // DataAttendance's members, so moving a member there means changing this line.
        attendance = {id, info, table.Get<SubTable_EventAttendanceInfo>().Get_Item(id), {days.begin(), days.end()}};
        StableSort(attendance.tableList, &SubTableItem_Attendance::day);
    }
}

void SubPlayerData_Attendance::OnReceiveRefreshTime(int32_t) const {
    // The id is left unnamed because the request takes none.
    JGameServer::Instance()->Send<PacketEnum::AttendanceInfo>();
}

bool SubPlayerData_Attendance::IsOpenEventAttendance() const {
    for (const auto& [id, attendance] : attendanceInfo) {
        // The lower ids belong to the main and clan calendars, which must not make an event look
        // open.
        if (id >= kFirstEventId && !attendance.IsFinished()) return true;
    }
    return false;
}
