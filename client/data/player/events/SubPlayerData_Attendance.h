#pragma once

#include "client/data/player/PlayerData.h"
#include "client/net/records/EventInfo.h"

struct SubTableItem_Attendance;
struct SubTableItem_EventAttendanceInfo;

/// A calendar with a reward for each day on which the player comes.
struct DataAttendance {
    // DateTime::kMin for none
    DateTime StartTime() const;
    DateTime EndTime() const;
    /// The days that he has reached.
    int32_t Order() const { return info.order; }
    bool CanReward() const { return info.canReward == 1; }
    /// Outside its period; or nothing waits, and it is full or was never begun.
    bool IsFinished() const;

    int32_t id = 0;
    Attendance info;
    const SubTableItem_EventAttendanceInfo* attendanceInfo = nullptr;  // may be null
    std::vector<const SubTableItem_Attendance*> tableList;             // by day
    FIELDS(DataAttendance, id, info);
};

/// The main calendar, the clan's and those of events.
class SubPlayerData_Attendance : public SubPlayerData {
public:
    static constexpr int32_t MAIN_ATTENDANCE_ID = 1, CLAN_ATTENDANCE_ID = 2;
    static constexpr int32_t kFirstEventId = 1000;

    /// Those that it doesn't name stay. One without days in the tables is passed over.
    void SetAttendanceInfo(const OrderedMap<int32_t, Attendance>& attendances);
    /// Asks the server for all of them.
    void OnReceiveRefreshTime(int32_t id) const;

    const DataAttendance* GetAttendanceInfo(int32_t id) const { return attendanceInfo.Find(id); }
    const OrderedMap<int32_t, DataAttendance>& AttendanceInfo() const { return attendanceInfo; }
    bool IsOpenEventAttendance() const;
    bool IsOpenEvent() const { return false; }

    /// Until the main mode has shown the popups that follow a login.
    bool IsFirstLogin() const { return isFirstLogin; }
    void SetLogin() { isFirstLogin = false; }

private:
    OrderedMap<int32_t, DataAttendance> attendanceInfo;
    bool isFirstLogin = true;

    FIELDS(SubPlayerData_Attendance, attendanceInfo, isFirstLogin);
};
