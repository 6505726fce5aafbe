#pragma once

#include "client/data/tables/Table.h"

/// What the seasons of all rankings have in common.
struct SeasonItem {
    std::string_view id;
    int32_t enabled = 0;          // only when it is 1
    DateTime startTime, endTime;  // UTC; the end is not included

    /// By the server's clock.
    static DateTime Now();
    bool IsOpen(DateTime now = Now()) const { return enabled == 1 && startTime <= now && now < endTime; }
    FIELDS(SeasonItem, id, enabled, startTime, endTime);
};

/// The seasons of one ranking, in the order of time. Where there is no such season, the answer is null or empty.
template <class Row> class SeasonTable : public KeyedTable<&SeasonItem::id, Row> {
public:
    const Row* GetCurrentSeasonData(DateTime now = SeasonItem::Now()) const {
        return this->FindIf([&](const Row& season) { return season.IsOpen(now); });
    }

    std::string_view GetCurrentSeasonID(DateTime now = SeasonItem::Now()) const {
        return IdOf(GetCurrentSeasonData(now));
    }

    /// Another one has begun since.
    bool IsOver(std::string_view seasonId) const {
        const Row* current = GetCurrentSeasonData();
        return current && current->id != seasonId;
    }

    /// The first that is not over, enabled or not. That may be the current one.
    const Row* GetNextSeasonData(DateTime now = SeasonItem::Now()) const {
        return this->FindIf([&](const Row& season) { return season.endTime >= now || season.startTime >= now; });
    }

    /// Up to the start of that one: negative while it runs, zero when there is none.
    TimeSpan TimeUntilNextSeason(DateTime now = SeasonItem::Now()) const {
        const Row* next = GetNextSeasonData(now);
        return next ? next->startTime - now : TimeSpan();
    }

    /// The last to end before the current one, so none between two seasons.
    std::string_view GetPrevSeasonID(DateTime now = SeasonItem::Now()) const {
        const Row* current = GetCurrentSeasonData(now);
        if (!current) return "";
        const Row* previous = nullptr;
        for (const Row& season : *this) {
            if (season.enabled != 1 || season.endTime > current->startTime) continue;
            if (!previous || season.endTime > previous->endTime) previous = &season;
        }
        return IdOf(previous);
    }

    /// Only an enabled one.
    const Row* GetSeasonData(std::string_view seasonId) const {
        const Row* season = this->Get_Item(seasonId);
        return season && season->enabled == 1 ? season : nullptr;
    }

private:
    static std::string_view IdOf(const Row* season) { return season ? season->id : ""; }
};
