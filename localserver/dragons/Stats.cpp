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

/// What a player owns makes his dragon up to a hundred times as strong, adds to its armour, and raises its chances a
/// little. Much more can't be, and nothing wards off every blow or throws it back whole.
bool CanBe(const Account& account, const DragonInfo& dragon, const std::vector<double>& stats) {
    constexpr float kMostTimes = 500;
    constexpr double kMostArmour = 1000, kMostRate = 10, kMostWard = 0.9;
    const SubTableItem_Character* stage = StageOf(account.Tables(), dragon);
    if (!stage || stats.size() != Stat::kCount) return false;
    Stat most = stage->Get_Stat(dragon.level);
    most.Merge(kMostTimes).Add(Stat::All(kMostRate));
    for (double Stat::* const armour :
         {&Stat::Defense, &Stat::IgnoreArmor, &Stat::IgnoreArmorResistance, &Stat::IgnoreDamagePenetration}) {
        most.*armour += kMostArmour;
    }
    for (double Stat::* const ward :
         {&Stat::IgnoreDamage, &Stat::CriticalDodge, &Stat::Dodge, &Stat::FinalDamageRate, &Stat::DamageReflection}) {
        most.*ward = kMostWard;
    }
    // Where health or a blow is less than nothing, the power is no number, and no comparison with it holds.
    const bool hasPower = Stat::FromList(stats, Stat::Zero).Get_PowerAmount(account.Tables()) > 0;
    if (!hasPower) return false;
    return std::ranges::equal(stats, most.ToStat(),
                              [](double reported, double limit) { return std::abs(reported) <= limit; });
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
