#pragma once

#include "client/ui/views/CompGUISkillGroup.h"
#include "client/ui/views/DataEvents.h"

class CompGUIAssetGroup;

/// A dragon's skills as buttons, and what the chosen one does now and at its next level.
class CompGUISkillInfo : public Component, public IDataEventSkill_LevelChanged {
public:
    /// Nothing for a common one. Without any level yet, the player has to choose a skill first.
    void SetAndRefresh(const DataCharacter& dragon);
    void Refresh();
    void OnSkillLevelChanged(const DataSkill* skill) override;
    /// The dragon that is shown has the skill, which may rise by so many levels, and the next one can be paid.
    static bool IsEnableLevelUp(const DataSkill& skill, const DataCharacter& shown, int32_t levelCount);

    void OnEnable() override { Refresh(); }
    void OnDisable() override;

private:
    static constexpr int32_t kNone = -1;

    void OnSkillButtonClicked(Ref<CompGUISkillInfoItem> item);
    bool HasLevels() const;
    void ShowValues(const DataSkill& skill) const;

    std::vector<Ref<CompGUISkillInfoItem>> skillList;  // in the order of the line's skills
    std::vector<Ref<GameObject>> selectedEffectList;
    Ref<CompGUIStateGroup> skillStatusSkillStateGroup;      // Lock, UnLock
    Ref<CompGUIStateGroup> haveEverSkillLevelUpStateGroup;  // RequireSelect, Selected
    Ref<CompGUIStateGroup> skillMaxLevelStateGroup;         // Max, NotMax
    Ref<Label> skillTotalLevelText, skillNameText, levelText, levelCountText;
    Ref<CompGUIAssetGroup> skillAssetGroup;
    Ref<GameObject> multiSkillLevelUpGroup;
    int32_t levelCount = 1;  // that one tap buys
    Ref<Label> currentValue1Text, nextValue1Text;
    Ref<GameObject> symbolOb;  // between the two

    Ref<const DataCharacter> _dragon;
    int32_t _selected = kNone;

    FIELDS(CompGUISkillInfo, skillList, selectedEffectList, skillStatusSkillStateGroup, haveEverSkillLevelUpStateGroup,
           skillMaxLevelStateGroup, skillTotalLevelText, skillNameText, levelText, levelCountText, skillAssetGroup,
           multiSkillLevelUpGroup, levelCount, currentValue1Text, nextValue1Text, symbolOb);
    ACTIONS(CompGUISkillInfo, OnSkillButtonClicked);
};
