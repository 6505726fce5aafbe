/*
 * Turns event times into the texts that screens show. Raw Unix times go through NormalizeUnixMs
 * first, then have the present UTC time taken from them, and the resulting TimeSpan goes to one of
 * the two formatters. These differ in what they do at zero: one says that results are being
 * counted, the other goes on showing a duration. Open events come from the player's data, so there
 * are none before it exists.
 */
#include "client/ui/events/EventUIUtil.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/ConvertUtil.h"

namespace {

constexpr int64_t kLeastMilliseconds = 100'000'000'000;  // anything smaller counts seconds

TimeSpan Until(int64_t endMs) { return TimeSpan::FromMilliseconds(double(endMs - EventUIUtil::GetNowUnixMs())); }

std::string Settling() { return Text(StringId::Str_UI_Event_SeasonAdjustment); }

}  // namespace

// A time of 1,700,000,000 is below the limit and becomes 1,700,000,000,000, which would pass
// unchanged. Small values don't survive a second pass: 50 becomes 50,000 and then 50,000,000, so
// normalize a raw time just once.
int64_t EventUIUtil::NormalizeUnixMs(int64_t time) {
    if (time < 1) return 0;
    return time < kLeastMilliseconds ? time * 1000 : time;
}

int64_t EventUIUtil::GetNowUnixMs() { return ConvertUtil::ConvertDateTimeToUnixTime(JTimer::Instance()->Get_UTCNow()); }

const DataEventItem* EventUIUtil::GetOpenEvent(EventItemType type) {
    return JPlayerDataManager::IsNull() ? nullptr : MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(type);
}

std::optional<EventUIUtil::EventRange> EventUIUtil::TryGetEventRange(std::span<const EventItemType> types) {
    std::optional<EventRange> range;
    for (const EventItemType type : types) {
        const DataEventItem* event = GetOpenEvent(type);
        if (!event) continue;
        // The first open event seeds both ends, so the comparisons below never meet a default
        // DateTime. Events of 1 to 10 May and 5 to 20 May give 1 to 20 May; gaps between events
        // aren't told apart.
        if (!range) range = {event->startTime, event->endTime};
        range->begin = std::min(range->begin, event->startTime);
        range->end = std::max(range->end, event->endTime);
    }
    return range;
}

std::string EventUIUtil::FormatRemainTime(TimeSpan remains) {
    return remains <= TimeSpan() ? Settling() : FormatRemainTimeNoSettlement(remains);
}

std::string EventUIUtil::FormatRemainTimeNoSettlement(TimeSpan remains) { return TwoUnits(remains); }

std::string EventUIUtil::FormatRemainTimeMsUtc(int64_t endTimeMsUtc) {
    const int64_t end = NormalizeUnixMs(endTimeMsUtc);
    return end ? FormatRemainTime(Until(end)) : "";
}

std::string EventUIUtil::FormatRemainTimeMsUtcNoSettlement(int64_t endTimeMsUtc) {
    const int64_t end = NormalizeUnixMs(endTimeMsUtc);
    // An end that has passed gives a negative span, which is raised to zero before it is
    // formatted.
    return end ? FormatRemainTimeNoSettlement(std::max(TimeSpan(), Until(end))) : "";
}

bool EventUIUtil::IsSettlementPeriod(int64_t seasonEndTimeMsUtc, int64_t settlementTimeMsUtc) {
    const int64_t end = NormalizeUnixMs(seasonEndTimeMsUtc), settlement = NormalizeUnixMs(settlementTimeMsUtc);
    const int64_t now = GetNowUnixMs();
    // Normalized times are 0 when there is none, so the period needs both. With settlement at noon
    // and the season's end at six, three o'clock is inside it.
    return end && settlement && settlement <= now && now <= end;
}

std::string EventUIUtil::FormatSeasonRemainTime(int64_t seasonEndTimeMsUtc, int64_t settlementTimeMsUtc) {
    if (IsSettlementPeriod(seasonEndTimeMsUtc, settlementTimeMsUtc)) return Settling();
    // Outside the period this counts down to the settlement. Once that time and the season's end
    // have both passed, the span is negative and FormatRemainTime gives the settling text again.
    return FormatRemainTimeMsUtc(settlementTimeMsUtc >= 1 ? settlementTimeMsUtc : seasonEndTimeMsUtc);
}
