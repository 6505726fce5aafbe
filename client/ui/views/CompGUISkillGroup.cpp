/*
 * Gives each skill an element of the row and hands it to the views inside. The list is stored
 * first, because Get_SkillElement_List takes the number of elements from it, as SpreadSet does
 * later.
 */
#include "client/ui/views/CompGUISkillGroup.h"

#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"

COMPONENT(CompGUISkillGroup);
COMPONENT(CompGUISkillInfoItem);

CompGUISkillGroup::Elements CompGUISkillGroup::Set(std::span<const DataSkill* const> skills) {
    _dataSkill_List.assign(skills.begin(), skills.end());
    Elements elements = Get_SkillElement_List();
    for (size_t i = 0; i < elements.size(); ++i) {
        HandTo<const DataSkill*>(*elements[i], skills[i]);
        // CompGUIDeliver listens for std::any. It gives the skill back only when asked for exactly
        // const DataSkill*.
        HandTo<std::any>(*elements[i], skills[i]);
        const auto item = elements[i]->GetComponentInChildren<CompGUISkillInfoItem>(Search::AlsoInactive);
        if (item && item->teamApplySkillStateGroup) {
            item->teamApplySkillStateGroup->Apply(skills[i]->subTableItem->isTeamSkill ? "TeamApplySkill" : "Default");
        }
    }
    return elements;
}

CompGUISkillGroup::Elements CompGUISkillGroup::Get_SkillElement_List() {
    return skillElementGroup->Get_Element_List(int32_t(_dataSkill_List.size()), false, true);
}
