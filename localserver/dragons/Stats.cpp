#include "localserver/dragons/Stats.h"

#include "client/DOduradira/SharedWithServer/Define/Stat.h"
#include "client/net/commands/DragonCommands.h"
#include "localserver/realm/Answers.h"

namespace {

struct StatLedger {
    DragonStats stats;
    FIELDS(StatLedger, stats);
};
LEDGER(StatLedger);

eStatus HearOfStats(Account& account, const ReqDragonUpdateStat& request, ResBasic&) {
    KeepStats(account, request.dragonStats);
    return eStatus::Success;
}
ANSWERS(UpdateDragonStat, HearOfStats);

}  // namespace

void KeepStats(Account& account, const DragonStats& stats) {
    for (const auto& [id, values] : stats) {
        if (account.dragons.Contains(id) && values.size() == Stat::kCount) account.Of<StatLedger>().stats[id] = values;
    }
}

const DragonStats& StatsOf(const Account& account) { return account.Of<StatLedger>().stats; }
