/*
 * Holds the state of the fair's main window: the stalls laid out in its prefab, the server's last
 * answer, and the time until the next redraw. Set only stores an answer; Enter or the new day's
 * routine then shares its seasons out among the stalls and draws them.
 */
#pragma once

#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/net/commands/EventCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

class Button;
class CompGUIStateGroup;
class Label;

/// The winter fair: a stall for each of its events, with the time that is left.
class CompGUIWindow_EventMain : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::EventMain;

    /// A stall.
    struct EventInfo {
        EventItemType eventItemType = {};
        // ShowStalls passes over a stall without a button, so it never gets a season, and a tree
        // or race there stays undrawn.
        Ref<Button> button;
        Ref<Label> eventName, remindTime, rankingText, descText;
        Ref<CompGUIStateGroup> stateGroup;  // Open, Settling
        FIELDS(EventInfo, eventItemType, button, eventName, remindTime, rankingText, descText, stateGroup);

        // Not among the FIELDS, as ShowStalls fills it from eventInfo. Empty when the answer has
        // no season of this type.
        std::optional<EventSeasonInfo> SeasonEventInfo;
    };

    /// Before it is entered.
    void Set(ResEventInfo info) { eventInfo = std::move(info); }
    void Enter(bool isBack) override;
    void BeginDay() override { StartRoutine(CR_BeginDay()); }
    void OnFrame() override;

    void UpdateTreeEvent(const EventInfo& info);
    void UpdateRaceEvent(const EventInfo& info);
    void UpdatePassEvent(const EventInfo& info);

private:
    Routine CR_BeginDay();
    void ShowStalls();
    void Update(const EventInfo& info);
    static void ShowSeason(const EventInfo& info);
    void OnClickEvent(EventItemType eventType);
    Routine CR_OpenTree(int64_t eventId);
    Routine CR_OpenRace(int64_t eventId);
    Routine CR_OpenPass(int64_t eventId);

    std::vector<EventInfo> eventList;
    Ref<Label> eventRangeText;
    ResEventInfo eventInfo;
    // Seconds until the stalls are drawn again; 0 or less means on the next frame.
    float updateTime = 0;

    FIELDS(CompGUIWindow_EventMain, eventList, eventRangeText);
    ACTIONS(CompGUIWindow_EventMain, OnClickEvent);
};
