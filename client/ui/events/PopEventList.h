#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class CompElementGroup;
class EventListItem;
class Label;

/// All events that are open, and the way to each. It asks the server for the event's state first.
class PopEventList : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::EventList;

    void OnEnable() override;
    void Open() override { Refresh(); }

private:
    void Refresh();
    void OnClickEvent(Ref<EventListItem> row);
    void OpenByRow(int32_t id);

    Routine OnClickedSymbolEvent();
    Routine OnClickAttedanceEventInfo(int32_t calendar);
    Routine OnClickedAttendanceEvent();
    Routine OnClickMultiEventPass(int64_t passId);
    Routine OnClickedDragonChallenge();
    Routine OnClickedTamerBattle();
    Routine OnClickedNewYear();
    Routine OnClickedPayEvent();
    Routine OnClickedChristmasMain();

    Ref<CompElementGroup> eventElementGroup;
    Ref<Button> christmasButton;  // the fair has no row in the table
    Ref<Label> fairTimeText;

    FIELDS(PopEventList, eventElementGroup, christmasButton, fairTimeText);
    ACTIONS(PopEventList, OnClickEvent, OnClickedChristmasMain);
};
