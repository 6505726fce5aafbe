/*
 * Holds the clan's skill levels and the list of effects that the applied ones give. Both forms of
 * Apply_ClanSkillInfo end in the same steps: store, cap, rebuild the effects, notify. The effects
 * are derived from the levels and the tables, so they are not changed on their own.
 */
#include "client/data/player/account/SubPlayerData_ClanSkill.h"

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/tables/people/SubTable_ClanSkillEffect.h"
#include "client/data/tables/people/SubTable_ClanSkillLevel.h"
#include "client/net/commands/ClanCommands.h"

STORE(SubPlayerData_ClanSkill);

namespace {

int32_t LevelAt(const std::vector<int32_t>& levels, int32_t index) {
    return CheckIndex(levels, index) ? levels[index] : 0;
}

/// What the skill at this place does at this level; null for nothing.
const SubTableItem_ClanSkillEffect* FindEffects(const Table& table, int32_t index, int32_t level) {
    const auto& skills = table.Get<SubTable_ClanSkillLevel>();
    // Places count from 0 and ids from 1, so place 0 reads id 1; if that row is missing, the next
    // id is tried.
    const SubTableItem_ClanSkillLevel* skill = skills.Get_Item(index + 1);
    if (!skill) skill = skills.Get_Item(index + 2);
    if (!skill || level <= 0) return nullptr;
    // Level 3 reads entry 2. The index relies on the check for 0 above and on the cap from
    // Apply_ClanSkillInfo.
    const int32_t id = skill->levels[level - 1].levelEffect;
    return id > 0 ? table.Get<SubTable_ClanSkillEffect>().Get_Item(id) : nullptr;
}

}  // namespace

// Tells no listener, unlike Reset_ClanSkillInfo.
void SubPlayerData_ClanSkill::SetInitialData() {
    _skills = {};
    _effects.clear();
}

int32_t SubPlayerData_ClanSkill::GetAppliedSkillLevel(int32_t index) const { return LevelAt(AppliedSkills(), index); }

int32_t SubPlayerData_ClanSkill::GetResearchingSkillLevel(int32_t index) const {
    return LevelAt(ResearchingSkills(), index);
}

std::optional<ClanSkillEffectValue> SubPlayerData_ClanSkill::GetActiveSkillEffect(ClanSkillEffectType type) const {
    // Stays empty until the first match, so a caller can tell no effect from effects that add up
    // to 0.
    std::optional<ClanSkillEffectValue> sum;
    for (const ClanSkillEffectValue& effect : _effects) {
        if (effect.effectType != type) continue;
        if (!sum) sum = {.effectType = type};
        sum->value1 += effect.value1;
        sum->value2 += effect.value2;
    }
    return sum;
}

void SubPlayerData_ClanSkill::Apply_ClanSkillInfo(ClanSkillInfo info) {
    _skills = std::move(info);
    for (int32_t& level : _skills.appliedSkills) level = std::min(level, MAX_LEVEL);
    for (int32_t& level : _skills.researchingSkills) level = std::min(level, MAX_LEVEL);
    // Has to come after the cap, which FindEffects needs, and before the notice, so that listeners
    // read the new effects.
    RebuildStatTotals();
    NotifyChanged();
}

void SubPlayerData_ClanSkill::Apply_ClanSkillInfo(const ResClanSkillInfo& answer, ClanSkillActionType type) {
    Apply_ClanSkillInfo(ClanSkillInfo{answer.appliedSkills, answer.researchingSkills, answer.isDone});
    NotifyClanSkillAction(type, ActionPhase::AfterReceive);
}

// Only applied skills count here; those in research give nothing yet.
void SubPlayerData_ClanSkill::RebuildStatTotals() {
    _effects.clear();
    for (int32_t index = 0; index < std::ssize(AppliedSkills()); ++index) {
        const SubTableItem_ClanSkillEffect* row = FindEffects(*playerData->table, index, AppliedSkills()[index]);
        if (!row) continue;
        for (const ClanSkillEffectSlot& slot : row->effects) {
            const ClanSkillEffectType type = slot.Type();
            if (type != ClanSkillEffectType::None) _effects.push_back({type, slot.effectValue_1, slot.effectValue_2});
        }
    }
}
