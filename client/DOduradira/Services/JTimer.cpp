#include "client/DOduradira/Services/JTimer.h"

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/PlayerData.h"
#include "client/net/JGameServer.h"
#include "engine/device/Clock.h"

COMPONENT(JTimer);

namespace {

constexpr int kResetHour = 8;  // UTC

DateTime NextResetAfter(DateTime now) {
    const DateTime today = now.Date().AddHours(kResetHour).WithKind(DateTimeKind::Utc);
    return now < today ? today : today.AddDays(1);
}

bool IsGameUnderWay() {
    const Ref<JKernel> kernel = JKernel::Instance();
    return kernel && kernel->IsInitDone() && !kernel->IsApplicationPausing() && !JPlayerDataManager::IsNull() &&
           !JGameServer::IsNull() && !JGameServer::Instance()->IsWait();
}

}  // namespace

DateTime JTimer::ReadClock() {
    if (_lastServerUtc == DateTime::kMin) {
        Clear_Cache();
        return Clock::UtcNow();
    }
    _cachedFrame = Time::Frame();
    return _cachedUtcNow = _lastServerUtc.AddSeconds(float(Time::Real()) - _realTimeOfLastServer);
}

void JTimer::Set_UTCTime(DateTime serverUtc) {
    _lastServerUtc = serverUtc;
    _realTimeOfLastServer = float(Time::Real());
}

DateTime JTimer::Get_ServerLocalNow() { return Get_UTCNow() + Clock::Offset(); }
DateTime JTimer::Get_DeviceNow() { return TimeUtil::GetDeviceTimeFromUtc(Get_UTCNow()); }
TimeSpan JTimer::Get_Diff_DeviceLocalNow() { return Clock::LocalNow() - Get_ServerLocalNow(); }

TimeSpan JTimer::Get_DeviceTimeOfDay(TimeSpan timeOfDay) {
    if (JPlayerDataManager::IsNull()) return {};
    return TimeUtil::GetDeviceTimeOfDay(timeOfDay, MyPlayerData().CreatedServerUtcOffset());
}

DateTime JTimer::GetNextDay() { return NextResetAfter(Get_UTCNow()); }

DateTime JTimer::GetNextMondayFivePM() {
    DateTime reset = GetNextDay();
    while (reset.Weekday() != DayOfWeek::Monday) reset = reset.AddDays(1);
    return reset;
}

void JTimer::UpdateNextResetTime() {
    _dailyResetTime = NextResetAfter(Get_UTCNow(true)).AddSeconds(QVCommon::Rand(1.f, 5.f));
}

void JTimer::Add_AlarmCall(int32_t id, DateTime utc, Callback<int32_t> action) {
    _alarms[id] = {utc, std::move(action)};
}

void JTimer::Add_Alram_Noti(int32_t id, DateTime utc, std::string noti) {
    Add_AlarmCall(id, utc, {this, [noti = std::move(noti)] { JPop::Instance()->PopMessage({.message = noti}); }});
}

void JTimer::OnFrame() {
    if (!IsGameUnderWay()) return;
    if (_untilNextCheck > 0) {
        _untilNextCheck -= Time::UnscaledDelta();
        return;
    }
    _untilNextCheck = 1;
    CheckAlarms();
    CheckDailyChange();
}

void JTimer::CheckAlarms() {
    std::vector<std::pair<int32_t, Callback<int32_t>>> due;
    for (const auto& [id, alarm] : _alarms) {
        if (alarm.time <= Get_UTCNow()) due.emplace_back(id, alarm.action);
    }
    for (const auto& [id, action] : due) _alarms.Remove(id);
    for (const auto& [id, action] : due) {
        try {
            action(id);
        } catch (...) {
            Log::Caught("JTimer", "alarm");
        }
    }
}

void JTimer::CheckDailyChange() {
    if (Get_UTCNow() < _dailyResetTime) return;
    OnDailyChanged.RaiseGuarded();
    UpdateNextResetTime();
}
