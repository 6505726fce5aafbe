/*
 * Shows attendance calendars and lets the player take the reward that is due. The main and the
 * event popup each pick a calendar id and a group of cells and pass them to Bind, which remembers
 * both and gives every cell its state. A tap goes to OnClickItem, which checks the day, asks the
 * server and binds again, as the new day does with the remembered pair. Calendars are looked up by
 * id whenever they are needed, so no pointer to one is kept between calls.
 */
#include "client/ui/events/CompGUIPop_Attendance.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/tables/events/SubTable_Attendance.h"
#include "client/data/tables/events/SubTable_EventAttendanceInfo.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "client/net/PacketEnum.h"
#include "client/net/ServerTime.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/shop/Thanks.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIAttendanceNewItem);
COMPONENT(CompGUIPop_Attendance);
COMPONENT(CompGUIPop_Attendance_Main);
COMPONENT(CompGUIPop_Attendance_Event);

namespace {

using State = CompGUIAttendanceNewItem::StateType;

const DataAttendance* CalendarOf(int32_t id) {
    return MyPlayerData().Get<SubPlayerData_Attendance>().GetAttendanceInfo(id);
}

// The index counts from 0 and Order() is the number of days taken. With an order of 3, indexes 0
// to 2 are taken and index 3, the fourth day, is Checked if a reward is due; if not, it looks like
// the days to come. A finished calendar shows all its days as taken.
State StateOf(const DataAttendance& calendar, int32_t index) {
    if (calendar.IsFinished() || index < calendar.Order()) return State::RewardTaked;
    return index == calendar.Order() && calendar.CanReward() ? State::Checked : State::Normal;
}

// Both times come in UTC and are written in the device's time. Months, days, hours and minutes
// have two digits, as in 03.05 09:00.
std::string PeriodText(DateTime begin, DateTime end) {
    const DateTime from = TimeUtil::GetDeviceTimeFromUtc(begin), to = TimeUtil::GetDeviceTimeFromUtc(end);
    return Format("{0}.{1:D2}.{2:D2} {3:D2}:{4:D2} - {5}.{6:D2}.{7:D2} {8:D2}:{9:D2}",
                  {from.Year(), from.Month(), from.Day(), from.Hour(), from.Minute(), to.Year(), to.Month(), to.Day(),
                   to.Hour(), to.Minute()});
}

}  // namespace

void CompGUIAttendanceNewItem::SetData(const SubTableItem_Attendance* day, StateType state) {
    _day = day->day;
    dayText->text = Text(StringId::Str_Table_DayNumber, day->day);
    compAssetItem->Set({day->assetId, ItemInfo{day->assetId, day->value}.Worth()});
    // The state is found by the enum value's name, so renaming a value means renaming the group's
    // state too.
    stateGroup->Apply(NameOf(state));
}

void CompGUIPop_Attendance::Bind(int32_t id, const Ref<CompElementGroup>& days) {
    const DataAttendance* calendar = CalendarOf(id);
    // Leaving before anything is stored keeps the earlier calendar bound when the new id is
    // unknown.
    if (!calendar || !days) return;
    attendanceId = id;
    curElementGroup = days;
    const bool canTake = calendar->CanReward();
    if (hint) {
        hint->text = Text(canTake ? StringId::Str_UI_Attendance_TouchTip : StringId::Str_UI_Attendance_TouchTip_1);
    }
    Fill(days, calendar->tableList,
         [id](CompGUIAttendanceNewItem& cell, const SubTableItem_Attendance* day, int32_t index) {
             // The calendar is looked up again here instead of captured, so a cell that is filled
             // later reads present data and not an old pointer.
             if (const DataAttendance* present = CalendarOf(id)) cell.SetData(day, StateOf(*present, index));
         });
}

Routine CompGUIPop_Attendance::OnClickItem(Ref<CompGUIAttendanceNewItem> cell) {
    const DataAttendance* calendar = CalendarOf(attendanceId);
    if (!calendar) co_return;
    const int32_t day = cell->Day();
    // Days count from 1, so with an order of 3 just day 4 can be taken.
    if (day != calendar->Order() + 1 || !calendar->CanReward()) {
        // With an order of 3, day 2 answers that it is already taken, and day 6 that it can't be
        // taken yet.
        const bool isTaken = day <= calendar->Order() || calendar->IsFinished();
        Toast(Text(isTaken ? StringId::Str_ToastMsg_AlreadyGetReward : StringId::Str_ToastMsg_CannotGetReward),
              ToastLook::Info, 3);
        co_return;
    }
    // Day 4 lies at index 3, so the table's rows must be in the order of the days, without gaps.
    // The gift is copied from its row before the wait.
    const SubTableItem_Attendance& row = *calendar->tableList[size_t(day) - 1];
    const ItemInfo gift{row.assetId, row.value};
    const auto answer = co_await Ask<PacketEnum::Attendance>({.attendanceKey = attendanceId, .order = day});
    if (!answer) co_return;
    // The text of InsteadOf has precedence; the usual message about a sent reward is used when it
    // gives none.
    GiveThanks(InsteadOf({gift}, answer->rewards).value_or(Text(StringId::Str_Common_SendReward)), ComesByPost(gift),
               5);
    // Binding the same pair again marks the day as taken and changes the hint, from the data as it
    // is after the answer.
    Bind(attendanceId, curElementGroup);
}

void CompGUIPop_Attendance_Main::Open() { Bind(SubPlayerData_Attendance::MAIN_ATTENDANCE_ID, elementGroup); }

void CompGUIPop_Attendance_Event::Set(int32_t id) {
    const DataAttendance* calendar = CalendarOf(id);
    // A calendar without attendanceInfo has nothing to dress the popup with, so it leaves
    // everything as it was.
    if (!calendar || !calendar->attendanceInfo) return;
    const SubTableItem_EventAttendanceInfo& info = *calendar->attendanceInfo;
    mainBGImg->ShowNamed(JResources::LoadTexture(info.bgImage, Object()));
    Show(subTitleRoot, !info.subTitleImage.empty());
    if (!info.subTitleImage.empty()) subTitleImg->ShowNamed(JResources::LoadTexture(info.subTitleImage, Object()));
    title->text = Text(info.title);
    title->color = info.titleColor;
    ShowPeriod(id, info);

    const auto days = std::ssize(calendar->tableList);
    // Four days use layout 0, eight use 1 and nine use 2. All three groups must be set, since at()
    // throws for a missing one.
    const size_t layout = days < 5 ? 0 : days < 9 ? 1 : 2;
    ShowOnly(elementGroup, layout);
    Bind(id, elementGroup.at(layout));
}

/// The calendar for those who have come back runs as long as they count as such.
void CompGUIPop_Attendance_Event::ShowPeriod(int32_t id, const SubTableItem_EventAttendanceInfo& info) const {
    // kMin stands for a time that isn't set. Both ends are needed, or the whole period is hidden.
    const bool hasPeriod = info.startTime != DateTime::kMin && info.endTime != DateTime::kMin;
    Show(eventTimeRoot, hasPeriod);
    if (!hasPeriod) return;
    const auto* entry = Tables().Get<SubTable_EventList>().Get_ItemByEvent(SubTableItem_EventList::kAttendance, id);
    const auto& player = MyPlayerData().Get<SubPlayerData_GameInfo>();
    // The player's own dates count if the event's entry lists the returning users' id and both
    // dates are set. If any of this is missing, the table's period is shown.
    const bool isHis = entry && std::ranges::count(entry->eventId, EventId::AttendanceForReturningUsers) > 0 &&
                       player.UserTypeStartDate() > 0 && player.UserTypeEndDate() > 0;
    eventTimeText->text =
        isHis ? PeriodText(FromServerTime(player.UserTypeStartDate()), FromServerTime(player.UserTypeEndDate()))
              : PeriodText(info.startTime, info.endTime);
}
