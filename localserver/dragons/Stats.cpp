#include "localserver/dragons/Stats.h"

#include <algorithm>

#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/net/commands/DragonCommands.h"
#include "localserver/account/Standing.h"
#include "localserver/realm/Answers.h"

namespace {

struct StatLedger {
    DragonStats stats;
    FIELDS(StatLedger, stats);
};
LEDGER(StatLedger);

/// What its own skills and the runes in their slots add to a dragon. Whatever else a player owns adds only to what its
/// power shows.
Stat BonusOf(const Account& account, const DragonInfo& dragon) {
    Stat bonus;
    const auto* line = account.Tables().Get<SubTable_EvolutionSet>().Get_Item(dragon.evoSetId);
    size_t place = 0;
    for (const SubTableItem_Character* stage : line->CharItem_List) {
        for (const SubTableItem_Skill* skill : stage->SkillSubTableItem_List) {
            if (!skill || place >= dragon.skillLv.size()) continue;
            const int32_t level = dragon.skillLv[place++];
            const auto type = FromName<StatType>(skill->statType);
            if (type && level > 0)
                bonus.Add_Value(*type, skill->value1_First + skill->value1_AddPerLevel * (level - 1));
        }
    }
    if (!account.runes.runeSlotInfo || !account.runes.runeItemInfo) return bonus;
    const std::vector<RuneItemDto>& runes = account.runes.runeItemInfo->runeList;
    for (const RuneSlotDto& slot : account.runes.runeSlotInfo->slotList) {
        const auto rune = std::ranges::find(runes, slot.runeId, &RuneItemDto::id);
        const auto* row = account.Tables().Get<SubTable_Rune>().Get_Item(slot.runeId);
        if (row && rune != runes.end())
            bonus.Add_Value(row->equipStatType, row->equipStatStartValue + row->equipStatAddValue * (rune->lv - 1));
    }
    return bonus;
}

/// Nothing makes a dragon worse than it is of itself. What a player owns makes it up to a hundred times as strong,
/// which its power shows, and by that others choose whom they fight. Whatever that leaves out must be as he has it.
bool CanBe(const Account& account, const DragonInfo& dragon, const std::vector<double>& stats) {
    constexpr float kMostTimes = 500;
    constexpr double kMostArmour = 1000, kMostRate = 10, kRounding = 0.01;
    const SubTableItem_Character* stage = StageOf(account.Tables(), dragon);
    if (!stage || stats.size() != Stat::kCount) return false;
    Stat least = stage->Get_Stat(dragon.level);
    Stat most = Stat(least).Merge(kMostTimes) + BonusOf(account, dragon);
    least.Attack = least.MaxHp = least.StaggerHP = 0;  // as in a duel, which changes them
    most.Defense += kMostArmour;
    for (double Stat::* const shown : {&Stat::CriticalChance, &Stat::CriticalDamage, &Stat::AttackSpeed})
        most.*shown += kMostRate;
    // Where health or a blow is less than nothing, the power is no number, and no comparison with it holds.
    const bool hasPower = Stat::FromList(stats, Stat::Zero).Get_PowerAmount(account.Tables()) > 0;
    if (!hasPower) return false;
    const std::vector<double> from = least.ToStat(), to = most.ToStat();
    for (size_t i = 0; i < stats.size(); ++i) {
        if (stats[i] < from[i] - kRounding || stats[i] > to[i] + kRounding) return false;
    }
    return true;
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
