/*
 * Shows the applied levels of the clan's skills and, for the chosen tab, what the effects give.
 * Open writes the levels and selects the first tab; OnSelectTab stores the tab as the skill's
 * place, and RefreshUI draws from it and from the player's data.
 */
#include "client/ui/clan/CompGUIPopClanSkillActiveBuff.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/people/SubTable_ClanSkillEffect.h"
#include "client/ui/clan/ClanSkills.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"

COMPONENT(CompGUIPopClanSkillActiveBuff);

void CompGUIPopClanSkillActiveBuff::Open() {
    const auto& skills = MyPlayerData().Get<SubPlayerData_ClanSkill>();
    for (int32_t i = 0; i < std::ssize(txtLevels); ++i)
        txtLevels[size_t(i)]->text = LevelText(skills.GetAppliedSkillLevel(i));
    m_TabGroup->Select_Tab(0);
}

void CompGUIPopClanSkillActiveBuff::OnSelectTab(int32_t index) {
    tabType = index;
    RefreshUI();
}

void CompGUIPopClanSkillActiveBuff::RefreshUI() const {
    const int32_t level = MyPlayerData().Get<SubPlayerData_ClanSkill>().GetAppliedSkillLevel(tabType);
    txtSkillTitle->text = ClanSkills::NameOf(tabType);
    for (const Ref<GameObject>& empty : empty_objs) Show(empty, level == 0);
    // Level 0 must be caught here, as GetEffectItem would clamp it to 1 and show an effect the
    // player lacks.
    const auto* effects = level > 0 ? ClanSkills::GetEffectItem(tabType, level) : nullptr;
    const auto has = [effects](size_t i) { return effects && !effects->effects[i].effectType.empty(); };
    txtBasicBuff->text = has(0) ? ClanSkills::BuildDescription(effects, 1) : "";
    std::vector<int32_t> further;
    for (size_t i = 1; effects && i < effects->effects.size(); ++i) {
        // Effects count from 1: filled slots 1 and 3 give the numbers 2 and 4, so the lines close
        // up over a gap.
        if (has(i)) further.push_back(int32_t(i) + 1);
    }
    Fill(txtBonusBuffs, further,
         [effects](Label& line, int32_t effect) { line.text = ClanSkills::BuildDescription(effects, effect); });
}
