#include "localserver/dragons/Stats.h"

#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/net/commands/DragonCommands.h"
#include "localserver/account/Standing.h"
#include "localserver/realm/Answers.h"

namespace {

struct StatLedger {
    DragonStats stats;
    FIELDS(StatLedger, stats);
};
LEDGER(StatLedger);

/// All that the player owns multiplies what his dragon has of itself, but not without end.
bool CanBe(const Account& account, const DragonInfo& dragon, const std::vector<double>& stats) {
    constexpr double kMostTimes = 20, kMostAdded = 10;
    const SubTableItem_Character* stage = StageOf(account.Tables(), dragon);
    if (!stage || stats.size() != Stat::kCount) return false;
    const std::vector<double> own = stage->Get_Stat(dragon.level).ToStat();
    return std::ranges::equal(stats, own, [](double reported, double ownValue) {
        return std::abs(reported) <= kMostTimes * ownValue + kMostAdded;
    });
}

eStatus HearOfStats(Account& account, const ReqDragonUpdateStat& request, ResBasic&) {
    KeepStats(account, request.dragonStats);
    return eStatus::Success;
}
ANSWERS(UpdateDragonStat, HearOfStats);

}  // namespace

void KeepStats(Account& account, const DragonStats& stats) {
    for (const auto& [id, values] : stats) {
        const DragonInfo* dragon = account.dragons.Find(id);
        if (dragon && CanBe(account, *dragon, values)) account.Of<StatLedger>().stats[id] = values;
    }
}

const DragonStats& StatsOf(const Account& account) { return account.Of<StatLedger>().stats; }
