#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/Screen.h"

class CompGUITabGroup;

/// What the clan's skills give the player now.
class CompGUIPopClanSkillActiveBuff : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::ClanSkillActiveBuff;

    /// At the first skill.
    void Open() override;

private:
    void OnSelectTab(int32_t index);
    void RefreshUI() const;

    int32_t tabType = 0;  // the skill's place
    Ref<CompGUITabGroup> m_TabGroup;
    std::vector<Ref<Label>> txtLevels;  // of the skills
    Ref<Label> txtSkillTitle, txtBasicBuff;
    std::vector<Ref<GameObject>> empty_objs;  // while it has no level
    std::vector<Ref<Label>> txtBonusBuffs;    // the further effects

    FIELDS(CompGUIPopClanSkillActiveBuff, m_TabGroup, txtLevels, txtSkillTitle, empty_objs, txtBasicBuff,
           txtBonusBuffs);
    ACTIONS(CompGUIPopClanSkillActiveBuff, OnSelectTab);
};
