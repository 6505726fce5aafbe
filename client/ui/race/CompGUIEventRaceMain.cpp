#include "client/ui/race/CompGUIEventRaceMain.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/net/PacketEnum.h"
#include "client/net/eStatus.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/race/EventRaceMainRankItem.h"
#include "engine/values/Strings.h"

COMPONENT(CompGUIEventRaceMain);

namespace {

constexpr int64_t MillisecondsPerMinute = 60'000, MillisecondsPerHour = 3'600'000;

std::string HoursAndMinutes(std::string_view id, int64_t milliseconds) {
    const int64_t left = std::max<int64_t>(milliseconds, 0);
    return Text(id, left / MillisecondsPerHour, left % MillisecondsPerHour / MillisecondsPerMinute);
}

ReqEventRaceHorseInfo RunnersOf(const EventSeasonInfo& race) {
    return {.eventId = race.eventId, .seasonId = race.seasonId, .groupId = race.groupId, .cycleId = race.cycleId};
}

/// Nobody backs any more while a season is settled.
bool IsSettling(const EventSeasonInfo& race) {
    return EventUIUtil::IsSettlementPeriod(race.endTime, race.endTime - race.settlementPeriodSecond * int64_t{1000});
}

/// The second part of its race's id, such as "495960|1"; 0 if it has none.
int32_t RoundOf(std::string_view cycleId) {
    const auto parts = Split(cycleId, "|");
    int32_t round = 0;
    return parts.size() > 1 && ParseValue(parts[1], round) ? round : 0;
}

}  // namespace

void CompGUIEventRaceMain::Open(const std::any&) {
    const ResEventRaceInfo& info = manager->eventInfo;
    myRankingItem->Set(EventRaceMainRankItem::Data::OfPlayer(info.me));
    EventRaceMainRankItem::FillRanking(scrollPooling, info);
    if (!info.eventInfo) return;
    remainTimer.Stop();
    remainTimer = StartRoutine(EverySecond([this] { RefreshTimer(); }));
    const int32_t round = RoundOf(info.eventInfo->cycleId);
    if (round > 0) txtCycle->text = Text(StringId::Str_UI_TreeEvent_Round, round);
}

/// The race is run an hour after the last runner was backed.
void CompGUIEventRaceMain::RefreshTimer() {
    const EventSeasonInfo& race = *manager->eventInfo.eventInfo;
    if (IsSettling(race)) {
        txtRemainTime->text = Text(StringId::Str_UI_Event_SeasonAdjustment);
        txtStartTime->text = "";
        return;
    }
    const int64_t left = race.cyclePlayEndTime - EventUIUtil::GetNowUnixMs();
    txtRemainTime->text = HoursAndMinutes(StringId::Str_UI_RaceEvent_RemainTime, left);
    txtStartTime->text =
        HoursAndMinutes(StringId::Str_UI_ChristmasEventMain_RaceRemainTime, left + MillisecondsPerHour);
}

/// Whom he has backed, he can always see.
Routine CompGUIEventRaceMain::OnReady() {
    if (!manager->eventInfo.eventInfo) co_return;
    const EventSeasonInfo race = *manager->eventInfo.eventInfo;
    const auto answer = co_await Ask<PacketEnum::EventRaceHorseInfo>(RunnersOf(race));
    if (!answer) co_return;
    const bool hasBacked = answer->horseInfo && answer->horseInfo->myHorseId != 0;
    if (!hasBacked && IsSettling(race)) {
        co_return JPop::Instance()->PopMessageRise(eStatus::EventSettlementing);
    }
    manager->ChangePage(CompGUIWindow_EventRace::ePage::Select, *answer);
}

Routine CompGUIEventRaceMain::OnBefore() {
    if (!manager->historyInfo) {
        if (!manager->eventInfo.eventInfo) co_return;
        const auto answer =
            co_await Ask<PacketEnum::EventRaceHistoryInfo>({.eventId = manager->eventInfo.eventInfo->eventId});
        if (!answer) co_return;
        manager->historyInfo = *answer;
    }
    manager->ChangePage(CompGUIWindow_EventRace::ePage::Review);
}
