/*
 * Builds the list of event menu entries for the player from the table rows and what is running
 * now. Each source finds its row in the event table, checks time, user type, content and stars,
 * and appends an entry with its end time. Boosts, server events and passes go through AddOnce, so
 * they share one check for doubles, while calendars and the symbol hunt append directly. At the
 * end the entries are sorted by the order that their rows give, so the order of gathering matters
 * only where two entries compete for one row or share one.
 */
#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/net/ServerTime.h"
#include "engine/values/StableSort.h"

namespace {

using Row = SubTableItem_EventList;

bool Lists(const Row& row, int32_t id) { return std::ranges::count(row.eventId, id) > 0; }

/// Gathers the entries from their five sources.
class EventMenu {
public:
    explicit EventMenu(const PlayerData& player) : _player(player) {}

    // Moves the gathered entries out, so it is meant for a temporary and gives its result once.
    // The sort reads tableItem without a check, which holds because each path that adds an entry
    // has ruled out a null row.
    std::vector<OpenEventUIInfo> Entries() && {
        AddBoostsAndEvents();
        for (const Row* row : _rows.FindAll(&Row::type, Row::kPass)) AddPass(*row);
        for (const auto& [id, attendance] : _player.Get<SubPlayerData_Attendance>().AttendanceInfo())
            AddAttendance(attendance);
        AddSymbolHunt();
        // The row's id settles equal orders, which leaves only calendars of one shared row as
        // ties.
        StableSort(_entries, [](const auto& entry) { return std::pair(entry.tableItem->order, entry.tableItem->id); });
        return std::move(_entries);
    }

private:
    void AddBoostsAndEvents() {
        const auto& store = _player.Get<SubPlayerData_Event>();
        for (const auto& [type, boost] : store.hotTimeEventList) {
            if (boost.IsOK(_now)) AddOnce(_rows.Get_ItemByEvent(Row::kBoost, int32_t(type)), boost.endTime);
        }
        for (const auto& [id, event] : store.dataEveltList) {
            // The row is found by the event's type, not by its id, so two running events of one
            // type meet the same row and AddOnce keeps the first.
            if (event.IsOK(_now))
                AddOnce(_rows.Get_ItemByEvent(Row::kServerEvent, int32_t(event.eventType)), event.endTime);
        }
    }

    // Adds at most one entry for a row: that of the first id in it whose pass is running. With ids
    // 7 and 8, where 7 has ended and 8 runs, the entry carries 8 as its resolvedPassId.
    void AddPass(const Row& row) {
        const bool isForNew = Lists(row, EventId::PassForNewUsers),
                   isForReturning = Lists(row, EventId::PassForReturningUsers);
        if ((isForNew && !IsNow(UserType::New)) || (isForReturning && !IsNow(UserType::Return))) return;
        for (const int32_t id : row.eventId) {
            const auto* pass = _player.table->Get<SubTable_EventPassInfo>().Get_Item(id);
            if (!pass || !Runs(pass->startTime, pass->endTime)) continue;
            // For new and returning users the entry ends with their own period, though the pass
            // itself must be running too.
            const int64_t end = isForNew || isForReturning ? _info.UserTypeEndDate() : pass->endTime;
            AddOnce(&row, FromServerTime(end), pass->id);
            return;
        }
    }

    /// Calendars may share a row, and their row must name a content.
    void AddAttendance(const DataAttendance& attendance) {
        const Row* row = _rows.Get_ItemByEvent(Row::kAttendance, attendance.id);
        if (!row || attendance.IsFinished() || !_info.IsOpenContent(row->conditionContent) || !HasStarsFor(*row))
            return;
        if (!Lists(*row, EventId::AttendanceForReturningUsers)) {
            _entries.push_back({row, attendance.EndTime()});
        } else if (_info.UserType() == UserType::Return && _now.UnixMilliseconds() < _info.UserTypeEndDate()) {
            // The entry ends with the player's returning period here, not with the calendar.
            _entries.push_back({row, FromServerTime(_info.UserTypeEndDate())});
        }
    }

    void AddSymbolHunt() {
        const Row* row = _rows.Get_ItemByEvent(Row::kSymbolHunt, 0);
        if (!row || !IsUnlocked(*row)) return;
        const std::string rank = _player.symbolRank > 0
                                     ? Text(StringId::Str_UI_RaceEvent_RewardInfo_Rank, _player.symbolRank)
                                     : Text(StringId::Str_Word_Rank_0);
        _entries.push_back(
            {row, FromServerTime(_player.symbolEndTime), Text(StringId::Str_Table_RankingWord) + "     " + rank});
    }

    // A row that is already listed keeps its first entry, and the end time of a later one is
    // dropped. A null row is let through to here and adds nothing.
    void AddOnce(const Row* row, DateTime end, int32_t passId = 0) {
        if (row && IsUnlocked(*row) && std::ranges::count(_entries, row, &OpenEventUIInfo::tableItem) == 0)
            _entries.push_back({.tableItem = row, .eventEndTime = end, .resolvedPassId = passId});
    }

    bool HasStarsFor(const Row& row) const { return row.conditionStarPoint <= _info.TotalStarGauge(); }
    bool IsUnlocked(const Row& row) const {
        return (row.conditionContent.empty() || _info.IsOpenContent(row.conditionContent)) && HasStarsFor(row);
    }
    /// Unix milliseconds; the end is not part of it.
    bool Runs(int64_t start, int64_t end) const {
        // With start 1000 and end 2000, 1000 and 1999 run but 2000 does not. A start of 0 or less
        // never runs.
        return start > 0 && start <= _now.UnixMilliseconds() && _now.UnixMilliseconds() < end;
    }
    bool IsNow(UserType type) const {
        return _info.UserType() == type && Runs(_info.UserTypeStartDate(), _info.UserTypeEndDate());
    }

    // Members are initialised in the order of their declaration, and _info and _rows read _player,
    // so it must stay first.
    const PlayerData& _player;
    const SubPlayerData_GameInfo& _info = _player.Get<SubPlayerData_GameInfo>();
    const SubTable_EventList& _rows = _player.table->Get<SubTable_EventList>();
    // Taken once, so that one moment decides for the whole menu.
    const DateTime _now = JTimer::Instance()->Get_UTCNow();
    std::vector<OpenEventUIInfo> _entries;
};

}  // namespace

std::vector<OpenEventUIInfo> SubPlayerData_Event::CalcOpenEventList() { return EventMenu(MyPlayerData()).Entries(); }
