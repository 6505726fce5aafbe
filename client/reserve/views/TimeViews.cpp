// Labels that say when something happens, by the device's clock

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/DOduradira/Util/Game/StringUtil.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/data/player/PlayerData.h"
#include "client/ui/views/CompGUIView.h"

namespace {

// Turns a time of the server's day into text for the device's clock, with both parts padded to two
// digits. For a device three hours ahead of the server, 5:00 becomes "08:00".
std::string HourAndMinute(TimeSpan serverTimeOfDay) {
    const TimeSpan time = JTimer::Get_DeviceTimeOfDay(serverTimeOfDay);
    return Format("{0:00}:{1:00}", {time.Hours(), time.Minutes()});
}

/// An hour of each day of the server.
class CompGUIDeviceTime : public Component {
public:
    // Written once, at the start, so a later change of the device's clock or zone does not reach
    // this label.
    void OnStart() override { timeText->text = formatter.LocalizedFormat(HourAndMinute({hourOfDay, 0, 0})); }

private:
    int32_t hourOfDay = 0;
    Ref<Label> timeText;
    LocalizedFormatter formatter;
    FIELDS(CompGUIDeviceTime, hourOfDay, timeText, formatter);
};
COMPONENT(CompGUIDeviceTime);

/// An hour of the server's week.
class CompGUIWeekDeviceTime : public Component {
public:
    void OnStart() override {
        // The server's offset comes from the player's data; without that data the label keeps its
        // text.
        if (JPlayerDataManager::IsNull()) return;
        // Any Sunday would do, since only weekday, hour and minute are shown. A full date is used
        // so that a shift past midnight also moves the weekday.
        static const DateTime kSomeSunday(2023, 1, 1);
        // Counts the days from Sunday as 0. Wednesday, 3, at 20 o'clock gives 4 January 20:00; on
        // a device nine hours ahead that becomes 5 January 05:00, a Thursday.
        const DateTime there = kSomeSunday.AddDays(int32_t(dayOfWeek)).AddHours(hourOfDay);
        const DateTime here = TimeUtil::GetDeviceTimeFromLocal(there, MyPlayerData().CreatedServerUtcOffset());
        timeText->text =
            formatter.LocalizedFormat(Text(StringId::Str_Word_DayHourMinute,
                                           StringUtil::Get_DayOfWeekName(here.Weekday()), here.Hour(), here.Minute()));
    }

private:
    DayOfWeek dayOfWeek = DayOfWeek::Sunday;
    int32_t hourOfDay = 0;
    Ref<Label> timeText;
    LocalizedFormatter formatter;
    FIELDS(CompGUIWeekDeviceTime, dayOfWeek, hourOfDay, timeText, formatter);
};
COMPONENT(CompGUIWeekDeviceTime);

class CompGUIViewTimeNow : public Component {
public:
    // Rewrites the text on every late frame, so it needs no event to keep up.
    void OnLateFrame() override {
        JTimer& timer = *JTimer::Instance();
        dateText->text =
            (showLocalTime ? timer.Get_ServerLocalNow() : timer.Get_UTCNow()).ToString("yyyy-MM-dd HH:mm:ss");
    }

private:
    Ref<Label> dateText;
    // Local means the server's local time here, not the device's; when off, UTC is shown.
    bool showLocalTime = false;
    FIELDS(CompGUIViewTimeNow, dateText, showLocalTime);
};
COMPONENT(CompGUIViewTimeNow);

/// When the day of the league begins.
class CompGUIViewRankingPVPDailySeasonResetTime : public CompGUIView {
    // The empty time span is zero, the start of the server's day.
    void Refresh() override { text->text = formatter.LocalizedFormat(HourAndMinute({})); }

    LocalizedFormatter formatter;
    Ref<Label> text;
    FIELDS(CompGUIViewRankingPVPDailySeasonResetTime, formatter, text);
};
COMPONENT(CompGUIViewRankingPVPDailySeasonResetTime);

/// A banner that goes when its time is over.
class CompGUITutorialComplete : public Component {
public:
    // Enabling starts the count anew, so a banner switched off and on again gets its full time.
    void OnEnable() override { _startTime = Time::Game(); }
    void OnFrame() override {
        const auto left = float(durationTime - (Time::Game() - _startTime));
        // The whole object goes, not just this component. Returning here also keeps a durationTime
        // of zero from reaching the division below.
        if (left <= 0) return Destroy(Object());
        // Both bars shrink together from full to empty. With 2.5 seconds in all and 1.5 left, each
        // is filled to 0.6.
        for (const Ref<Image>& bar : {timeBarLeft, timeBarRight}) bar->fill = left / durationTime;
        // The fraction is cut off, so 1.5 seconds read as 1 and the last second reads as 0.
        if (timeText) timeText->text = FormatValue(int32_t(left));
    }

private:
    float durationTime = 2.5f;  // seconds of game time
    Ref<Image> timeBarLeft, timeBarRight;
    Ref<Label> timeText;
    double _startTime = 0;
    FIELDS(CompGUITutorialComplete, durationTime, timeBarLeft, timeBarRight, timeText);
};
COMPONENT(CompGUITutorialComplete);

}  // namespace
