#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class CompElementGroup;
class CompGUIStateGroup;
class CompGUI_Item;
class Label;
class RawImage;
struct DataAttendance;
struct SubTableItem_Attendance;
struct SubTableItem_EventAttendanceInfo;

/// A day of a calendar.
class CompGUIAttendanceNewItem : public Component {
public:
    enum class StateType { Normal, Checked, RewardTaked };  // to come, to be taken now, taken

    void SetData(const SubTableItem_Attendance* day, StateType state);
    int32_t Day() const { return _day; }

private:
    Ref<Label> dayText;
    Ref<CompGUI_Item> compAssetItem;
    Ref<CompGUIStateGroup> stateGroup;
    Ref<Button> receiveButton;
    int32_t _day = 0;

    FIELDS(CompGUIAttendanceNewItem, dayText, compAssetItem, stateGroup, receiveButton);
};
NAMES(CompGUIAttendanceNewItem::StateType, Normal, Checked, RewardTaked);

/// A calendar with a reward for each day on which the player comes. He takes that of today.
class CompGUIPop_Attendance : public CompGUIPop {
public:
    void BeginDay() override { Bind(attendanceId, curElementGroup); }
    void ShowIncome() override { BeginDay(); }

protected:
    void Bind(int32_t id, const Ref<CompElementGroup>& days);

private:
    Routine OnClickItem(Ref<CompGUIAttendanceNewItem> cell);

    int32_t attendanceId = 0;
    Ref<CompElementGroup> curElementGroup;
    Ref<Label> hint;  // what to do today

    FIELDS(CompGUIPop_Attendance, hint);
    ACTIONS(CompGUIPop_Attendance, OnClickItem);
};

/// The calendar that everybody has.
class CompGUIPop_Attendance_Main : public CompGUIPop_Attendance {
public:
    void Open() override;

private:
    Ref<CompElementGroup> elementGroup;
    FIELDS(CompGUIPop_Attendance_Main, elementGroup);
};

/// An event's calendar, in the event's dress.
class CompGUIPop_Attendance_Event : public CompGUIPop_Attendance {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::AttendanceEvent;

    /// One that the player doesn't have changes nothing.
    void Set(int32_t id);

private:
    void ShowPeriod(int32_t id, const SubTableItem_EventAttendanceInfo& info) const;

    std::vector<Ref<CompElementGroup>> elementGroup;  // up to 4 days, up to 8, and more
    Ref<RawImage> mainBGImg, subTitleImg;
    Ref<GameObject> subTitleRoot, eventTimeRoot;
    Ref<Label> title, eventTimeText;

    FIELDS(CompGUIPop_Attendance_Event, elementGroup, mainBGImg, subTitleRoot, subTitleImg, title, eventTimeRoot,
           eventTimeText);
};
