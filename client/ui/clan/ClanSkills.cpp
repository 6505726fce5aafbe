/*
 * Looks up what a clan skill gives and asks for, and turns it into text for players. A skill's
 * place counts from 0, while the tables and text keys count from 1, so one is added on the way.
 * Place and level lead to a row of the level table, from there to a step with its effect number,
 * and from that to the effect row, which BuildDescription puts into words.
 */
#include "client/ui/clan/ClanSkills.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/people/SubTable_ClanSkillEffect.h"
#include "client/data/tables/people/SubTable_ClanSkillLevel.h"
#include "engine/values/Format.h"
#include "engine/values/Unicode.h"

namespace {

constexpr int32_t kMaxLevel = SubPlayerData_ClanSkill::MAX_LEVEL;

const ClanSkillStep& StepOf(const SubTableItem_ClanSkillLevel& item, int32_t level) {
    // A level out of range is clamped, so level 0 reads the first step; callers that mean "no
    // level" must check for it themselves.
    return item.levels[size_t(std::clamp(level, 1, kMaxLevel) - 1)];
}

}  // namespace

const SubTableItem_ClanSkillLevel* ClanSkills::TryGetSkillLevelItem(int32_t skillIndex) {
    const auto& levels = Tables().Get<SubTable_ClanSkillLevel>();
    const auto* item = levels.Get_Item(skillIndex);
    return item ? item : levels.Get_Item(skillIndex + 1);
}

const SubTableItem_ClanSkillEffect* ClanSkills::GetEffectItem(int32_t skillIndex, int32_t level) {
    const auto* item = TryGetSkillLevelItem(skillIndex + 1);
    const int32_t effect = item ? StepOf(*item, level).levelEffect : 0;
    return effect > 0 ? Tables().Get<SubTable_ClanSkillEffect>().Get_Item(effect) : nullptr;
}

int32_t ClanSkills::GetNeedClanLevel(const SubTableItem_ClanSkillLevel& item, int32_t level) {
    return StepOf(item, level).needLevel;
}

int32_t ClanSkills::GetMaxAvailableLevel(const SubTableItem_ClanSkillLevel& item, int64_t clanLevel) {
    // Counts up until the next level asks for too much. With needs of 1, 3 and 5, a clan of level
    // 4 gets 2.
    int32_t level = 0;
    while (level < kMaxLevel && GetNeedClanLevel(item, level + 1) <= std::max<int64_t>(clanLevel, 0)) ++level;
    return level;
}

std::string ClanSkills::BuildDescription(const SubTableItem_ClanSkillEffect* item, int32_t effectIndex) {
    if (!item || effectIndex < 1 || effectIndex > std::ssize(item->effects)) return {};
    const ClanSkillEffectSlot& slot = item->effects[size_t(effectIndex - 1)];
    const ClanSkillEffectType type = slot.Type();
    // A slot that says "none" is announced as having no buff; other unknown kinds stay empty.
    if (type == ClanSkillEffectType::None)
        return FoldCase(slot.effectType) == "none" ? Text(StringId::Str_ClanSkillEffect_NoBuffActivated) : "";
    // This kind alone shows its second value.
    const bool isGift = type == ClanSkillEffectType::ClanAttendanceBonus;
    return Text("Str_ClanSkillEffect_" + std::string(::NameOf(type)), isGift ? slot.effectValue_2 : slot.effectValue_1);
}

std::string ClanSkills::NameOf(int32_t skillIndex) { return Text("Str_ClanSkill_Name" + FormatValue(skillIndex + 1)); }
