/*
 * Waits beside a window until its season ends, tells the player, and goes back once the notice is
 * closed. The routines run on the window itself, so stopping them there cancels the wait.
 */
#include "client/ui/events/SeasonNotice.h"

#include "client/ui/events/EventUIUtil.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/views/PopAlarm.h"

namespace {

/// Another window's opening closes the notice, too, and then this one isn't shown any more.
Routine GoBack(Ref<CompGUIWindow> window) {
    // Waiting a frame lets a window that is just opening become the current one, so that
    // Back_Window doesn't close the newcomer.
    co_await NextFrame();
    if (CompGUIWindowManager::Instance()->CurrentWindow() == window) CompGUIWindowManager::Instance()->Back_Window();
}

// The text is held as a string of its own, because the routine outlives the call that passed the
// view.
Routine CR_AwaitSeasonEnd(Ref<CompGUIWindow> window, int64_t endTimeMs, std::string text) {
    while (EventUIUtil::GetNowUnixMs() < endTimeMs) co_await RealSeconds(1);
    const auto notice = PopAlarm::Tell(Text(text));
    if (!notice) co_return;
    notice->OnClose.Add(window, [window] {
        if (window->IsRunning()) window->StartRoutine(GoBack(window));
    });
}

}  // namespace

void LeaveAtSeasonEnd(CompGUIWindow& window, int64_t endTimeMs, std::string_view text) {
    // The name must match that of the routine. Stopping comes before the check of the time, so
    // that 0 cancels an earlier wait.
    window.StopRoutines("CR_AwaitSeasonEnd");
    if (endTimeMs > 0) window.StartRoutine(CR_AwaitSeasonEnd(window, endTimeMs, std::string(text)));
}
