/*
 * Checks the time in each frame to run a countdown, to show how long an event still lasts and to
 * call hooks when an hour, minute or second has passed. The countdown uses game time, while the
 * other two compare UTC times from JTimer.
 */
#include "client/reserve/framework/Timers.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "engine/values/Numbers.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIDelayTimer);
COMPONENT(CompGUIEventTime);
COMPONENT(CompEveryHourRefresh);

static DateTime Now() { return JTimer::Instance()->Get_UTCNow(); }

void CompGUIDelayTimer::OnEnable() {
    _isInvoked = false;
    _invokeTime = Time::Game() + delay;
}

void CompGUIDelayTimer::OnFrame() {
    if (_isInvoked) return;
    // Without a delay there is no share to divide by, so images and labels stay as they are.
    if (delay > 0) {
        const float left = std::max(0.f, float(_invokeTime - Time::Game()));
        for (const Ref<Image>& image : imageArray) image->fill = left / delay;
        for (const Ref<Label>& label : textArray) label->text = FormatValue(CeilToInt(left));
    }
    _isInvoked = Time::Game() > _invokeTime;  // before the event, which may start it again
    if (_isInvoked) onTime.Raise();
}

void CompGUIEventTime::OnFrame() {
    _checkTime -= Time::UnscaledDelta();
    if (_checkTime > 0) return;
    _checkTime = 1;
    // When the shown event is over, Refresh looks for another open one. If it finds none,
    // _lastToEnd is empty and the checks do nothing until the component is enabled again.
    if (_lastToEnd && !Draw()) Refresh();
}

void CompGUIEventTime::Refresh() {
    const DataEventItem* last = nullptr;
    for (const EventItemType type : eventType) {
        const DataEventItem* open = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(type);
        // Of the open events the one that ends last is kept; a kind with no open event is passed
        // over.
        if (open && (!last || open->endTime > last->endTime)) last = open;
    }
    _lastToEnd = last ? MyPlayerData().Keep(last) : nullptr;
    if (last) Draw();
}

bool CompGUIEventTime::Draw() {
    const TimeSpan left = _lastToEnd->GetRemindTime(Now());
    if (left <= TimeSpan()) return false;
    remindTimeText->text = HoursAndMinutes(left);
    return true;
}

void CompEveryHourRefresh::OnAwake() {
    // Counting begins now, so no hook runs before its first full unit has passed.
    _lastRefreshedUtcTimes.fill(Now());
    JKernel::Instance()->OnPauseApp.Add(this, [this](bool isPaused) {
        if (isPaused) _lastPausedUtcTime = Now();
    });
}

void CompEveryHourRefresh::OnFrame() {
    // The index of a row is also that of its time in _lastRefreshedUtcTimes, so another row needs
    // a longer array.
    static constexpr std::pair<int64_t, void (CompEveryHourRefresh::*)(int32_t)> kUnits[] = {
        {TimeSpan::kTicksPerHour, &CompEveryHourRefresh::RunEveryHour},
        {TimeSpan::kTicksPerMinute, &CompEveryHourRefresh::RunEveryMin},
        {TimeSpan::kTicksPerSecond, &CompEveryHourRefresh::RunEverySec},
    };
    // A noted pause is used for one frame only, since the exchange empties it; other frames
    // measure up to now.
    const DateTime now = Now(), lastSeen = std::exchange(_lastPausedUtcTime, {}).value_or(now);
    for (size_t i = 0; i < std::size(kUnits); ++i) {
        const auto [ticks, hook] = kUnits[i];
        // The division drops fractions: 150 seconds give two minutes. The count then starts again
        // from now, so the other 30 seconds are not carried over.
        const int64_t passed = (lastSeen - _lastRefreshedUtcTimes[i]).Ticks() / ticks;
        if (passed < 1) continue;
        _lastRefreshedUtcTimes[i] = now;
        (this->*hook)(Saturate<int32_t>(passed));
    }
}
