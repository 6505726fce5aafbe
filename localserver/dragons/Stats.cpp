/*
 * Works out the stats that a player's dragons fight with. The constructor walks the account once
 * and gathers what counts for more than one dragon; Of then copies those sums and adds what
 * depends on the dragon asked about. So an object shows the account as it was when built, and a
 * later change of outfits, runes or skills needs a new one.
 */
#include "localserver/dragons/Stats.h"

#include <algorithm>

#include "client/data/player/dragons/DataGoddessCloth.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_HoldEffect.h"
#include "client/data/tables/dragons/SubTable_PureStat.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "client/data/tables/summons/SubTable_TreasureEffect.h"
#include "localserver/account/Standing.h"
#include "localserver/realm/Account.h"

namespace {

using TreasureStep = SubTableItem_TreasureEffect;

Stat StatOfOutfits(const Account& account) {
    Stat sum;
    for (const auto& [id, outfit] : account.tamers) {
        const auto* row = account.Tables().Get<SubTable_GoddessCloth>().Get_Item(id);
        for (int32_t index = 0; row && index < std::ssize(row->HoldStatList); ++index) {
            // Each entry of the list has a level of its own from which it counts, so a higher
            // outfit level adds further entries to the earlier ones.
            if (outfit.level >= DataGoddessCloth::GetActiveLevel(index)) sum.Add(row->HoldStatList[index]->stat);
        }
    }
    return sum;
}

Stat StatOfRunes(const Account& account) {
    const auto& [mastery, owned, slots, summons] = account.runes;
    // An account without runes or slots yet is worked out with empty lists.
    const Stat sum = SubPlayerData_RuneInfo::StatOf(account.Tables(), owned.value_or(RuneItemInfoDto()).runeList,
                                                    slots.value_or(RuneSlotInfoDto()).slotList);
    const auto levels = account.Tables().Get<SubTable_RuneMastery>().LevelsUpTo(mastery ? mastery->sumLv : 0);
    // Only the last row reached counts; the rows before it are not added up.
    return mastery && !levels.empty() ? sum + levels.back()->stat : sum;
}

}  // namespace

// Goes through the stages of the line in their order and drops the empty places, so the position
// in the result is the index into skillLv. A line that the tables lack gives an empty list.
std::vector<const SubTableItem_Skill*> SkillsOf(const Table& tables, std::string_view evoSetId) {
    std::vector<const SubTableItem_Skill*> skills;
    const auto* line = tables.Get<SubTable_EvolutionSet>().Get_Item(evoSetId);
    for (const SubTableItem_Character* stage : line ? line->CharItem_List : decltype(line->CharItem_List)())
        std::ranges::copy(stage->SkillSubTableItem_List, std::back_inserter(skills));
    std::erase(skills, nullptr);
    return skills;
}

DragonStats::DragonStats(const Account& account)
    : _tables(&account.Tables()), _forAll{.outfits = StatOfOutfits(account), .runes = StatOfRunes(account)} {
    const int32_t mastery = account.user.gameInfo.dragonMasteryLevel;
    if (const auto* row = _tables->Get<SubTable_DragonMastery>().Get_Item(mastery)) _forAll.mastery = row->stat;
    for (const auto& [id, dragon] : account.dragons) {
        const SubTableItem_Character* stage = StageOf(*_tables, dragon);
        if (!stage) continue;
        // A treasure has two pairs of columns: the hold effect's, summed here over all dragons for
        // the good of each, and its own, which Of adds for that dragon alone.
        _forAll.treasures.Add(_tables->Get<SubTable_TreasureEffect>().SumUpTo(
            id, dragon.treasureLevel, &TreasureStep::holdEffectStatType, &TreasureStep::holdEffectStatValue));
        const auto* effect = _tables->Get<SubTable_HoldEffect>().Get_Item(stage->holdEffectId);
        if (effect) _holdEffects.emplace_back(*effect, 1);
        const auto skills = SkillsOf(*_tables, id);
        // The saved levels and the table's skills may differ in number, so only indexes found in
        // both are read.
        for (size_t i = 0; i < std::min(skills.size(), dragon.skillLv.size()); ++i) {
            const AbilityBonus bonus(*skills[i], std::min(dragon.skillLv[i], skills[i]->maxLevel));
            // An empty line marks a team skill, which Of applies to every dragon. The others are
            // kept with their line and help only that one.
            _skills.emplace_back(skills[i]->isTeamSkill ? "" : stage->evolutionSetId, bonus);
        }
    }
}

Stat DragonStats::Of(const DragonInfo& dragon) const {
    const SubTableItem_Character* stage = StageOf(*_tables, dragon);
    if (!stage) return {};
    // A copy, so that what is added for this dragon doesn't reach the next.
    DragonBonuses bonuses = _forAll;
    for (const auto& [line, skill] : _skills) {
        // The type and element passed on are those of the dragon asked about, not of the one that
        // has the skill.
        if (line.empty() || line == dragon.evoSetId)
            skill.AddTo(bonuses.skills, stage->characterType, stage->mainAttributeId);
    }
    for (const AbilityBonus& effect : _holdEffects)
        effect.AddTo(bonuses.holdEffects, stage->characterType, stage->mainAttributeId);
    bonuses.treasures.Add(_tables->Get<SubTable_TreasureEffect>().SumUpTo(
        dragon.evoSetId, dragon.treasureLevel, &TreasureStep::statType, &TreasureStep::statValue));
    return bonuses.On(stage->Get_BaseStat(dragon.level, dragon.awaken));
}
