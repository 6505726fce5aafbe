#include "client/ui/race/CompGUIEventRaceMain.h"

#include <fmt/core.h>

#include "client/ui/events/EventUIUtil.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/race/EventRaceMainRankItem.h"
#include "engine/values/Strings.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGUIEventRaceMain);

namespace {

constexpr int64_t MillisecondsPerMinute = 60'000, MillisecondsPerHour = 3'600'000;
constexpr int32_t kRoundsOfDay = 24;

std::string HoursAndMinutes(std::string_view id, int64_t milliseconds) {
    const int64_t left = std::max<int64_t>(milliseconds, 0);
    return Text(id, left / MillisecondsPerHour, left % MillisecondsPerHour / MillisecondsPerMinute);
}

ReqEventRaceHorseInfo RunnersOf(const EventSeasonInfo& race) {
    return {.eventId = race.eventId, .seasonId = race.seasonId, .groupId = race.groupId, .cycleId = race.cycleId};
}

/// The second part of its race's id, such as "495960|1"; 0 if it has none.
int32_t RoundOf(std::string_view cycleId) {
    const auto parts = Split(cycleId, "|");
    int32_t round = 0;
    return parts.size() > 1 && ParseValue(parts[1], round) ? round : 0;
}

/// "495959|24"
std::string CycleBefore(std::string_view cycleId) {
    const int32_t round = RoundOf(cycleId);
    int64_t race = 0;
    if (round == 0 || !ParseValue(Split(cycleId, "|").front(), race)) return "";
    return fmt::format("{}|{}", race - 1, round > 1 ? round - 1 : kRoundsOfDay);
}

std::string Describe(const CompGUIWindow_EventRace::Backing& backing) {
    if (backing.racer == 0) return "";
    const std::string points = TimesText(CompGUIWindow_EventRace::PointsOfWin(backing.coins), "N0");
    return CompGUIWindow_EventRace::NameOf(backing.racer) + "  " + points;
}

}  // namespace

void CompGUIEventRaceMain::Open(const std::any&) {
    const ResEventRaceInfo& info = manager->eventInfo;
    myRankingItem->Set(EventRaceMainRankItem::Data::OfPlayer(info.me));
    EventRaceMainRankItem::FillRanking(scrollPooling, info);
    if (!info.eventInfo) return;
    if (manager->backing.cycleId != info.eventInfo->cycleId) {
        manager->historyInfo.reset();  // another race has been run
        manager->backing = {};
        StartRoutine(CR_AskBacking());
    }
    if (manager->waiting.cycleId != CycleBefore(info.eventInfo->cycleId)) {
        manager->waiting = {};
        StartRoutine(CR_AskWaiting());
    }
    remainTimer.Stop();
    remainTimer = StartRoutine(CR_ShowTimes());
    const int32_t round = RoundOf(info.eventInfo->cycleId);
    if (round > 0) txtCycle->text = Text(StringId::Str_UI_TreeEvent_Round, round);
}

void CompGUIEventRaceMain::ShowBacking() {
    const auto& [backing, waiting] = std::tie(manager->backing, manager->waiting);
    backedText->text = Describe(backing);
    waitingText->text = "";
    if (waiting.racer != 0)  // its race is run when the next runners can be backed no more
        waitingText->text =
            fmt::format("{} ({}): {}", Text(StringId::Str_UI_TreeEvent_Round, RoundOf(waiting.cycleId)),
                        EventUIUtil::FormatRemainTimeMsUtcNoSettlement(manager->eventInfo.eventInfo->cyclePlayEndTime),
                        Describe(waiting));
    ready->caption =
        Text(backing.racer != 0 ? StringId::Str_UI_RaceEvent_BettingInfo : StringId::Str_UI_RaceEvent_SelectRacer);
}

/// Nothing waits for the answer, and a bet that he makes meanwhile is the newer word.
Routine CompGUIEventRaceMain::CR_AskBacking() {
    const auto answer = co_await JGameServer::Instance()->SendAtOnce<PacketEnum::EventRaceHorseInfo>(
        RunnersOf(*manager->eventInfo.eventInfo));
    if (!answer || !answer->horseInfo || !manager->backing.cycleId.empty()) co_return;
    manager->Remember(*answer->horseInfo);
    ShowBacking();
}

Routine CompGUIEventRaceMain::CR_AskWaiting() {
    ReqEventRaceHorseInfo last = RunnersOf(*manager->eventInfo.eventInfo);
    last.cycleId = CycleBefore(last.cycleId);
    const auto answer = co_await JGameServer::Instance()->SendAtOnce<PacketEnum::EventRaceHorseInfo>(last);
    if (!answer || !answer->horseInfo) co_return;
    manager->waiting = {last.cycleId, answer->horseInfo->myHorseId, answer->horseInfo->myBettingCoinCount};
    ShowBacking();
}

Routine CompGUIEventRaceMain::CR_ShowTimes() {
    while (true) {
        ShowBacking();
        RefreshTimer();
        co_await Seconds(1);
    }
}

/// The race is run an hour after the last runner was backed. Nobody backs any more while a season is settled.
void CompGUIEventRaceMain::RefreshTimer() {
    const EventSeasonInfo& race = *manager->eventInfo.eventInfo;
    if (EventUIUtil::IsSettlementPeriod(race.endTime, race.endTime - race.settlementPeriodSecond * int64_t{1000})) {
        txtRemainTime->text = Text(StringId::Str_UI_Event_SeasonAdjustment);
        txtStartTime->text = "";
        return;
    }
    const int64_t left = race.cyclePlayEndTime - EventUIUtil::GetNowUnixMs();
    txtRemainTime->text = HoursAndMinutes(StringId::Str_UI_RaceEvent_RemainTime, left);
    txtStartTime->text =
        HoursAndMinutes(StringId::Str_UI_ChristmasEventMain_RaceRemainTime, left + MillisecondsPerHour);
}

Routine CompGUIEventRaceMain::OnReady() {
    if (!manager->eventInfo.eventInfo) co_return;
    const auto answer = co_await Ask<PacketEnum::EventRaceHorseInfo>(RunnersOf(*manager->eventInfo.eventInfo));
    if (answer) manager->ChangePage(CompGUIWindow_EventRace::ePage::Select, *answer);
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
