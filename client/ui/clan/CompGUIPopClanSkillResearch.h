#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/clan/ClanSkills.h"
#include "client/ui/framework/Screen.h"

class ClanSkillCard;
class CompGUIStateGroup;

/// The ten levels of a skill, and the clan's next research.
class CompGUIPopClanSkillResearch : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::ClanSkillResearch;

    /// One level.
    struct ResearchData {
        int32_t level = 0;
        const SubTableItem_ClanSkillEffect* effectItem = nullptr;  // may be null
        int32_t needClanLevel = 0;
        bool isLocked = false;  // for a clan of this level
    };

    void OnEnable() override;
    void SetSkillType(ClanSkillType skillType);

private:
    int32_t GetSkillIndex() const { return int32_t(currentSkillType) - 1; }
    void ApplySkillType();
    void BuildBuffList();
    void ScrollToCurrentLevel(int32_t level, int32_t count) const;
    Routine OnResearch();

    Ref<ClanSkillCard> clanSkillCard;
    Ref<CompGUIScrollPooling> buffScrollPooling;
    Ref<CompGUIStateGroup> stateGroup;  // normal, Disabled

    ClanSkillType currentSkillType = ClanSkillType::Base;

    FIELDS(CompGUIPopClanSkillResearch, clanSkillCard, buffScrollPooling, stateGroup);
    ACTIONS(CompGUIPopClanSkillResearch, OnResearch);
};

/// A line of its list.
class ClanSkillResearchItem : public Component, public HasLayoutRole {
public:
    void Set(const CompGUIPopClanSkillResearch::ResearchData& data);

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Ref<Label> txtLevel, txtNeedClanLevel;
    std::vector<Ref<Label>> txtSkills;  // one for each effect
    Ref<GameObject> empty_obj;          // covers a locked one

    FIELDS(ClanSkillResearchItem, txtLevel, txtSkills, empty_obj, txtNeedClanLevel);
};
