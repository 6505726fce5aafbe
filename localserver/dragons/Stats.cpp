#include "localserver/dragons/Stats.h"

#include <algorithm>

#include "client/data/player/dragons/DataGoddessCloth.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_HoldEffect.h"
#include "client/data/tables/dragons/SubTable_PureStat.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "client/data/tables/summons/SubTable_TreasureEffect.h"
#include "localserver/account/Standing.h"
#include "localserver/realm/Account.h"

namespace {

Stat StatOfOutfits(const Account& account) {
    Stat sum;
    for (const auto& [id, outfit] : account.tamers) {
        const auto* row = account.Tables().Get<SubTable_GoddessCloth>().Get_Item(id);
        for (int32_t index = 0; row && index < std::ssize(row->HoldStatList); ++index) {
            if (outfit.level >= DataGoddessCloth::GetActiveLevel(index)) sum.Add(row->HoldStatList[index]->stat);
        }
    }
    return sum;
}

Stat StatOfMastery(const Account& account) {
    Stat stat;
    const int32_t level = account.user.gameInfo.dragonMasteryLevel;
    const auto* row = account.Tables().Get<SubTable_DragonMastery>().Get_Item(level);
    if (!row) return stat;
    stat.Set_Value(row->statId_1, row->statValue_1);
    stat.Set_Value(row->statId_2, row->statValue_2);
    return stat;
}

Stat StatOfTreasures(const Account& account) {
    Stat sum;
    const auto& effects = account.Tables().Get<SubTable_TreasureEffect>();
    for (const auto& [id, dragon] : account.dragons) {
        for (const auto* step : effects.StepsUpTo(id, dragon.treasureLevel))
            sum.Add_Value(step->holdEffectStatType, step->holdEffectStatValue);
    }
    return sum;
}

/// Of all that he has, and of those in their slots once more.
Stat StatOfRunes(const Account& account) {
    Stat sum;
    const auto& [mastery, owned, slots, summons] = account.runes;
    if (!owned) return sum;
    const auto at = [](int32_t level, float first, float more) { return first + more * float(std::max(level, 1) - 1); };
    for (const RuneItemDto& rune : owned->runeList) {
        const auto* row = account.Tables().Get<SubTable_Rune>().Get_Item(rune.id);
        if (!row) continue;
        sum.Add_Value(row->holdEffectStatType, at(rune.lv, row->holdEffectStatStartValue, row->holdEffectStatAddValue));
        if (slots && std::ranges::count(slots->slotList, rune.id, &RuneSlotDto::runeId) > 0)
            sum.Add_Value(row->equipStatType, at(rune.lv, row->equipStatStartValue, row->equipStatAddValue));
    }
    return sum;
}

Stat StatOfRuneMastery(const Account& account) {
    Stat sum;
    if (!account.runes.masteryInfo) return sum;
    const auto levels = account.Tables().Get<SubTable_RuneMastery>().SortedBy(&SubTableItem_RuneMastery::needPoint);
    const int32_t points = account.runes.masteryInfo->sumLv;
    const auto beyond = std::ranges::upper_bound(levels, points, {}, &SubTableItem_RuneMastery::needPoint);
    if (levels.empty()) return sum;
    const auto& reached = **(beyond == levels.begin() ? beyond : std::prev(beyond));  // the first is free
    sum.Add_Value(reached.statType_1, reached.statValue_1);
    sum.Add_Value(reached.statType_2, reached.statValue_2);
    return sum;
}

}  // namespace

DragonStats::Bonus::Bonus(const SubTableItem_Ability& ability, int32_t level)
    : row(&ability),
      type(FromName<StatType>(ability.statType).value_or(StatType::Length)),
      value(ability.value1_First + ability.value1_AddPerLevel * (level - 1)) {}

DragonStats::DragonStats(const Account& account)
    : _tables(&account.Tables()),
      _outfits(StatOfOutfits(account)),
      _mastery(StatOfMastery(account)),
      _treasures(StatOfTreasures(account)),
      _runes(StatOfRunes(account) + StatOfRuneMastery(account)) {
    const auto& effects = _tables->Get<SubTable_HoldEffect>();
    for (const auto& [id, dragon] : account.dragons) {
        const SubTableItem_Character* stage = StageOf(*_tables, dragon);
        const auto* effect = stage ? effects.Get_Item(stage->holdEffectId) : nullptr;
        if (effect) _holdEffects.emplace_back(*effect, 1);
        std::ranges::copy(SkillsOf(dragon, true), std::back_inserter(_teamSkills));
    }
}

std::vector<DragonStats::Bonus> DragonStats::SkillsOf(const DragonInfo& dragon, bool ofTeam) const {
    std::vector<Bonus> bonuses;
    const auto* line = _tables->Get<SubTable_EvolutionSet>().Get_Item(dragon.evoSetId);
    size_t place = 0;
    for (const SubTableItem_Character* stage : line ? line->CharItem_List : decltype(line->CharItem_List)()) {
        for (const SubTableItem_Skill* skill : stage->SkillSubTableItem_List) {
            if (!skill || place >= dragon.skillLv.size()) continue;
            const int32_t level = std::min(dragon.skillLv[place++], skill->maxLevel);
            if (level > 0 && skill->isTeamSkill == ofTeam) bonuses.emplace_back(*skill, level);
        }
    }
    return bonuses;
}

Stat DragonStats::SumFor(const SubTableItem_Character& dragon, const std::vector<Bonus>& bonuses) {
    Stat sum;
    for (const auto& [row, type, value] : bonuses) {
        const bool isForIt = (!row->UseTerms1() || row->terms1 == NameOf(dragon.characterType)) &&
                             (!row->UseTerms2() || row->terms2 == dragon.mainAttributeId);
        if (isForIt) sum.Add_Value(type, value);
    }
    return sum;
}

Stat DragonStats::Of(const DragonInfo& dragon) const {
    const SubTableItem_Character* stage = StageOf(*_tables, dragon);
    if (!stage) return {};
    Stat treasures = _treasures;
    for (const auto* step : _tables->Get<SubTable_TreasureEffect>().StepsUpTo(dragon.evoSetId, dragon.treasureLevel))
        treasures.Add_Value(step->statType, step->statValue);
    Stat stat = stage->Get_Stat(stage->Get_StatLevel(dragon.level));  // As designed: both take the same step
    if (const auto* awakening = _tables->Get<SubTable_Awaken>().Get_Item(dragon.awaken)) stat.Merge(awakening->stat);
    return stat.Merge(SumFor(*stage, SkillsOf(dragon, false)) + SumFor(*stage, _teamSkills))
        .Merge(SumFor(*stage, _holdEffects))
        .Merge(_outfits)
        .Merge(_mastery)
        .Merge(treasures)
        .Merge(_runes);
}
