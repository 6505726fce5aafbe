/*
 * Lists the open events and leads from a click to the popup or window of the event. Refresh fills
 * the rows when the popup opens and again whenever a polled status has been applied. OnClickEvent
 * chooses a routine by the type of the row, and OpenByRow by its id for the types that have no
 * case. Each routine waits for the server's answer and ends quietly if none comes, so nothing
 * opens on a failed request. Some hand the answer to what they open, while others only need it to
 * have arrived and then read the player's data.
 */
#include "client/ui/events/PopEventList.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/ChallengeCommands.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/commands/TamerCommands.h"
#include "client/ui/duel/PopTamerBattle.h"
#include "client/ui/events/CompGUIPopPayEvent.h"
#include "client/ui/events/CompGUIPop_Attendance.h"
#include "client/ui/events/CompGUIPop_SymbolEvent.h"
#include "client/ui/events/EventListItem.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/fair/CompGUIWindow_EventMain.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/newyear/GUIWindow_NewyearEventMain.h"
#include "client/ui/passes/CompGUIWindow_EventPass.h"
#include "client/ui/statue/PopDragonChallenge.h"

COMPONENT(PopEventList);

/// A new day's events come with the next poll.
void PopEventList::OnEnable() {
    CompGUIPop::OnEnable();
    Listen(OnPollingStatusApplied(), &PopEventList::Refresh);
}

void PopEventList::Refresh() {
    Fill(eventElementGroup, SubPlayerData_Event::CalcOpenEventList(),
         [](EventListItem& row, const OpenEventUIInfo& event) { row.Set(event); });
    // The fair is looked up apart from the list, and its time is written only while there is one
    // to read it from.
    const DataEventItem* fair = MyPlayerData().Get<SubPlayerData_Event>().GetOpenFair();
    Show(christmasButton, fair != nullptr);
    if (fair) {
        fairTimeText->text = EventUIUtil::FormatRemainTime(fair->GetRemindTime(JTimer::Instance()->Get_UTCNow()));
    }
}

void PopEventList::OnClickEvent(Ref<EventListItem> row) {
    const OpenEventUIInfo& event = row->Event();
    // Everything below reads tableItem, so a row without one has to stop here, as does one whose
    // event is over.
    if (!event.tableItem || row->IsOver()) return;
    const auto& ids = event.tableItem->eventId;
    // An event without ids gives 0, which the attendance and pass routines refuse before they ask
    // the server anything.
    const int32_t first = ids.empty() ? 0 : ids.front();
    switch (event.tableItem->type) {
        case SubTableItem_EventList::kSymbolHunt: StartRoutine(OnClickedSymbolEvent()); break;
        case SubTableItem_EventList::kAttendance: StartRoutine(OnClickAttedanceEventInfo(first)); break;
        case SubTableItem_EventList::kPass:
            // A resolved pass goes before the table's first id: with 12 resolved and ids 3 and 4
            // it opens 12, with 0 resolved it opens 3.
            StartRoutine(OnClickMultiEventPass(event.resolvedPassId > 0 ? event.resolvedPassId : first));
            break;
        default: OpenByRow(event.tableItem->id); break;
    }
}

/// Boosts and events of the server are known by their row.
void PopEventList::OpenByRow(int32_t id) {
    // These are ids of rows in the event table, so they must change together with it. An id
    // without a case does nothing.
    switch (id) {
        case 2: StartRoutine(OnClickedDragonChallenge()); break;
        case 3: StartRoutine(OnClickedTamerBattle()); break;
        case 6: StartRoutine(OnClickedNewYear()); break;
        case 7: StartRoutine(OnClickedPayEvent()); break;
        case 8: StartRoutine(OnClickedAttendanceEvent()); break;
        default: break;
    }
}

Routine PopEventList::OnClickedSymbolEvent() {
    auto hunt = co_await Ask<PacketEnum::SymbolEventInfo>();
    if (!hunt) co_return;
    if (const auto pop = ShowPopup<CompGUIPop_SymbolEvent>()) pop->Set(std::move(*hunt));
}

Routine PopEventList::OnClickAttedanceEventInfo(int32_t calendar) {
    // The order matters: a calendar below 1 ends the routine before any request is sent.
    if (calendar < 1 || !co_await Ask<PacketEnum::AttendanceInfo>()) co_return;
    if (const auto pop = ShowPopup<CompGUIPop_Attendance_Event>()) pop->Set(calendar);
}

/// The first calendar that is not full; this row names none.
Routine PopEventList::OnClickedAttendanceEvent() {
    if (!co_await Ask<PacketEnum::AttendanceInfo>()) co_return;
    // The calendars are read only after the answer, so that the choice rests on the state just
    // asked for. If each one is finished or below the first event id, nothing opens.
    for (const auto& [id, calendar] : MyPlayerData().Get<SubPlayerData_Attendance>().AttendanceInfo()) {
        if (id < SubPlayerData_Attendance::kFirstEventId || calendar.IsFinished()) continue;
        if (const auto pop = ShowPopup<CompGUIPop_Attendance_Event>()) pop->Set(id);
        // Ends the walk at the first match; without it, every further unfinished calendar would
        // open a popup as well.
        co_return;
    }
}

/// A pass may have a window of its own.
Routine PopEventList::OnClickMultiEventPass(int64_t passId) {
    if (passId < 1 || !co_await Ask<PacketEnum::MultiEventPassInfo>({.passId = passId})) co_return;
    const auto* row = MyPlayerData().Get<SubPlayerData_EventPass>().GetPassTable(passId);
    const std::string usual = CompGUIWindowManager::Get_WindowPrefabPath(WindowId::EventPass);
    // The path starts as the pass's own prefab if its row names one, else as the usual one. It
    // must go on naming the prefab that was really loaded, since Change_Window gets it at the end.
    std::string path = row && !row->prefabName.empty() ? std::string(row->prefabName) : usual;
    const auto manager = CompGUIWindowManager::Instance();
    auto window = manager->Get_Window<CompGUIWindow_EventPass>(WindowId::EventPass, path);
    // If the pass's own prefab gives no window, the usual one is tried. The assignment inside the
    // call also corrects path for Change_Window; a pass that already used the usual path isn't
    // tried twice.
    if (!window && path != usual)
        window = manager->Get_Window<CompGUIWindow_EventPass>(WindowId::EventPass, path = usual);
    if (!window) co_return;
    // The window learns its pass before the change to it, so it doesn't come up with an earlier
    // one.
    window->SetMultiPass(passId);
    manager->Change_Window(WindowId::EventPass, path, true, false);
}

Routine PopEventList::OnClickedDragonChallenge() {
    const auto statue = co_await Ask<PacketEnum::DragonChallengeInfo>();
    // An answer can arrive without a challenge in it, so both are checked before the inner value
    // is read.
    if (!statue || !statue->dragonChallenge) co_return;
    if (const auto pop = ShowPopup<PopDragonChallenge>()) pop->SetData(*statue->dragonChallenge);
}

Routine PopEventList::OnClickedTamerBattle() {
    const auto duel = co_await Ask<PacketEnum::TamerBattleInfo>();
    if (!duel) co_return;
    if (const auto pop = ShowPopup<PopTamerBattle>()) pop->SetData(*duel);
}

Routine PopEventList::OnClickedNewYear() {
    if (!co_await Ask<PacketEnum::NewyearInfo>()) co_return;
    // Set only after the request above has succeeded, and right before the window is shown. A
    // failed request thus leaves the flag untouched for a later opening.
    GUIWindow_NewyearEventMain::SetSkipInitialInfoRequestOnce();
    ShowWindow<GUIWindow_NewyearEventMain>();
}

Routine PopEventList::OnClickedPayEvent() {
    if (co_await Ask<PacketEnum::AccumPaymentInfo>()) ShowPopup<CompGUIPopPayEvent>();
}

Routine PopEventList::OnClickedChristmasMain() {
    // The button dates from the last Refresh, so the fair may be over by the time it is clicked.
    // Refreshing then hides the button instead of asking the server about a fair that is gone.
    if (!MyPlayerData().Get<SubPlayerData_Event>().GetOpenFair()) co_return Refresh();  // it has just ended
    const auto fair = co_await Ask<PacketEnum::EventInfo>();
    if (fair) ShowWindow<CompGUIWindow_EventMain>([&](auto& window) { window.Set(*fair); });
}
