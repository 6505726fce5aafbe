#pragma once

#include "client/ui/clan/ClanSkills.h"
#include "client/ui/views/CompGUIView.h"

class CompGUIStateGroup;

/// How far the player's clan has researched a skill.
class ClanSkillCard : public CompGUIView {
public:
    ClanSkillType SkillType() const { return clanSkillType; }
    void SetSkillType(ClanSkillType skillType);
    int32_t GetSkillIndex() const;
    void Refresh() override;

private:
    void ShowSteps(int32_t level, int32_t reachable) const;
    void OnDetail() const;

    ClanSkillType clanSkillType = ClanSkillType::None;
    bool canOpenDetail = true;
    Ref<CompGUIStateGroup> skillStateGroup, levelStateGroup;  // BaseModule, AttackModule, RaidModule; Normal, Max
    std::vector<Ref<CompGUIStateGroup>> gaugeStateGroups;     // one for each level: Max, Normal, Empty
    Ref<Label> txtTitle, txtDesc, txtLevel, txtMax;

    FIELDS(ClanSkillCard, clanSkillType, canOpenDetail, skillStateGroup, levelStateGroup, gaugeStateGroups, txtTitle,
           txtDesc, txtLevel, txtMax);
    ACTIONS(ClanSkillCard, OnDetail);
};

/// The page of the clan's skills.
class ClanSkill : public Component {
public:
    void OnEnable() override;

private:
    void RefreshUI();
    void OnClickAppliedSkills() const;

    std::vector<Ref<ClanSkillCard>> cards;
    Ref<Label> txtResearchCount;

    FIELDS(ClanSkill, cards, txtResearchCount);
    ACTIONS(ClanSkill, OnClickAppliedSkills);
};
