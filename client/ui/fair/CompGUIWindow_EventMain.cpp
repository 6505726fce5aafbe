/*
 * Runs the fair's main window, which shows a stall for each event and opens the one that is
 * clicked. The server's answer is kept in eventInfo; ShowStalls matches its seasons to the stalls
 * by event type and draws them, and OnFrame redraws them about once a second so that the times run
 * down. A new day brings a new answer and a new match. A click asks the server for that event's
 * state and hands the answer to the event's window.
 */
#include "client/ui/fair/CompGUIWindow_EventMain.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/data/tables/Table.h"
#include "client/net/PacketEnum.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/events/SeasonNotice.h"
#include "client/ui/fair/CompGUIWindow_EventTree.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/newyear/NewYearUIUtil.h"
#include "client/ui/passes/CompGUIWindow_EventPass.h"
#include "client/ui/race/CompGUIWindow_EventRace.h"

COMPONENT(CompGUIWindow_EventMain);

namespace {

constexpr int32_t kSettling = 2;

TimeSpan LeftUntil(DateTime end) { return end - JTimer::Instance()->Get_UTCNow(); }

std::string Date(DateTime time) { return time.ToString("yyyy.MM.dd"); }

}  // namespace

void CompGUIWindow_EventMain::Enter(bool isBack) {
    int64_t end = 0;
    // The fair lasts as long as its longest season. Without any season the end stays 0, which
    // LeaveAtSeasonEnd takes as no end.
    for (const EventSeasonInfo& stall : eventInfo.infoList) end = std::max(end, stall.seasonEndTime);
    // Returning here before LeaveAtSeasonEnd spares the player a second notice and leaves music
    // and sound as they are. An end of 0 counts as past too, so coming back to a fair without
    // seasons leaves it at once.
    if (isBack && end <= EventUIUtil::GetNowUnixMs()) return BackWindow();  // a stall has told him
    LeaveAtSeasonEnd(*this, end, StringId::Str_Pop_EventList_EndEvent);
    ShowStalls();
    JAudio::Instance()->PlayBGM(SoundId::fair);
    JAudio::Instance()->MuteSFX = true;  // until the battlefield is seen again
}

/// The tree has room for as many baubles again.
Routine CompGUIWindow_EventMain::CR_BeginDay() {
    auto fair = co_await Ask<PacketEnum::EventInfo>();
    if (!fair) co_return;
    Set(std::move(*fair));
    ShowStalls();
}

void CompGUIWindow_EventMain::ShowStalls() {
    std::vector<EventItemType> types;
    for (EventInfo& stall : eventList) {
        // The type is noted before the button is checked, so a stall without a button still widens
        // the range of dates.
        types.push_back(stall.eventItemType);
        if (!stall.button) continue;
        const auto season =
            std::ranges::find(eventInfo.infoList, int32_t(stall.eventItemType), &EventSeasonInfo::eventType);
        // Assigned in both cases, so that a season missing from a newer answer is cleared and not
        // kept from the day before.
        stall.SeasonEventInfo = season != eventInfo.infoList.end() ? std::optional(*season) : std::nullopt;
        Update(stall);
    }
    const auto range = EventUIUtil::TryGetEventRange(types);
    if (range) Write(eventRangeText, Date(range->begin) + " ~ " + Date(range->end));
}

void CompGUIWindow_EventMain::OnFrame() {
    // The timer starts at 0, so the first frame draws at once. With frames of 0.25 seconds it
    // draws on the first and then on the fifth.
    if (updateTime <= 0) {
        updateTime = 1;
        for (const EventInfo& stall : eventList) Update(stall);
    }
    updateTime -= Time::Delta();
}

void CompGUIWindow_EventMain::Update(const EventInfo& info) {
    switch (info.eventItemType) {
        case EventItemType::TREE: return UpdateTreeEvent(info);
        case EventItemType::RACE: return UpdateRaceEvent(info);
        case EventItemType::PASS: return UpdatePassEvent(info);
        default: return;
    }
}

void CompGUIWindow_EventMain::ShowSeason(const EventInfo& info) {
    // Reads the season without a check, so callers must make sure there is one, as the tree and
    // the race do.
    const TimeSpan left = LeftUntil(DateTime::FromUnixMilliseconds(info.SeasonEventInfo->seasonEndTime));
    // Either sign is enough: the server's status, or a clock that has passed the end before a new
    // status came. With status 2 and three hours left the span passed on is zero, which
    // FormatRemainTime turns into the settling text, so text and state agree.
    const bool isSettling = info.SeasonEventInfo->seasonStatus == kSettling || left <= TimeSpan();
    Write(info.remindTime, EventUIUtil::FormatRemainTime(isSettling ? TimeSpan() : left));
    Apply(info.stateGroup, isSettling ? "Settling" : "Open");
}

void CompGUIWindow_EventMain::UpdateTreeEvent(const EventInfo& info) {
    if (!info.SeasonEventInfo) return;
    ShowSeason(info);
    Write(info.rankingText, NewYearUIUtil::RankText(eventInfo.treeMyRank));
    Write(info.descText, Text(StringId::Str_UI_ChristmasEventMain_DailyOrnamentLimit, eventInfo.treeEarnEventItemCount,
                              Tables().Get_ConfigInt(ConfigId::ChristmasTreeCoinDailyLimit)));
}

void CompGUIWindow_EventMain::UpdateRaceEvent(const EventInfo& info) {
    if (info.SeasonEventInfo) ShowSeason(info);
}

void CompGUIWindow_EventMain::UpdatePassEvent(const EventInfo& info) {
    // The pass takes its end from the player's open events and not from a season, so it is drawn
    // even when SeasonEventInfo is empty.
    const DataEventItem* event = EventUIUtil::GetOpenEvent(info.eventItemType);
    if (event) Write(info.remindTime, EventUIUtil::FormatRemainTime(LeftUntil(event->endTime)));
}

// Into a stall

void CompGUIWindow_EventMain::OnClickEvent(EventItemType eventType) {
    const DataEventItem* event = EventUIUtil::GetOpenEvent(eventType);
    // The event may have closed since the stall was drawn; the click then does nothing.
    if (!event) return;
    if (eventType == EventItemType::TREE) StartRoutine(CR_OpenTree(event->eventId));
    if (eventType == EventItemType::RACE) StartRoutine(CR_OpenRace(event->eventId));
    if (eventType == EventItemType::PASS) StartRoutine(CR_OpenPass(event->eventId));
}

Routine CompGUIWindow_EventMain::CR_OpenTree(int64_t eventId) {
    // The window is shown only with an answer to fill it, so a failed request leaves the player at
    // the fair. The race and the pass work the same way.
    const auto answer = co_await Ask<PacketEnum::EventTreeInfo>({.eventId = eventId});
    if (answer) ShowWindow<CompGUIWindow_EventTree>([&](auto& tree) { tree.Set(*answer); });
}

Routine CompGUIWindow_EventMain::CR_OpenRace(int64_t eventId) {
    const auto answer = co_await Ask<PacketEnum::EventRaceInfo>({.eventId = eventId});
    if (answer) ShowWindow<CompGUIWindow_EventRace>([&](auto& race) { race.Set(*answer); });
}

Routine CompGUIWindow_EventMain::CR_OpenPass(int64_t eventId) {
    const auto answer = co_await Ask<PacketEnum::EventPassInfo>({.eventId = eventId});
    if (answer) ShowWindow<CompGUIWindow_EventPass>([&](auto& pass) { pass.Set(*answer); });
}
