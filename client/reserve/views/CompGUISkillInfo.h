#pragma once

#include "client/DOduradira/Util/Game/LocalizedFormatter.h"
#include "client/ui/views/CompGUISkillGroup.h"
#include "client/ui/views/DataEvents.h"

class CompGUIAssetGroup;
class CompGUIDeliver;

/// A dragon's skills as buttons, and what the chosen one does now and at its next level.
class CompGUISkillInfo : public Component, public IDataEventSkill_LevelChanged {
public:
    /// Nothing for a common one. Without any level yet, the player has to choose a skill first.
    void SetAndRefresh(const DataCharacter& dragon);
    void Refresh();
    void OnSkillLevelChanged(const DataSkill* skill) override;
    /// What the chosen skill's button carries; empty while none is chosen.
    Ref<CompGUIDeliver> Deliver() const;

    /// What the next levels of a skill cost together.
    static std::shared_ptr<AssetCountable> CostOf(const DataSkill& skill, int32_t levelCount);
    /// The dragon that is shown has the skill, which may rise by so many levels, and they can be paid.
    static bool IsEnableLevelUp(const DataSkill& skill, const DataCharacter& shown, int32_t levelCount);

    void OnEnable() override { Refresh(); }
    void OnDisable() override;

private:
    static constexpr int32_t kNone = -1;

    void OnSkillButtonClicked(Ref<CompGUISkillInfoItem> item) { Choose(item->index); }
    /// A listener on its object follows the chosen skill.
    void Choose(int32_t index);
    bool HasLevels() const;
    CompGUISkillInfoItem* Chosen() const;
    void ShowWords(const DataSkill& skill);
    void ShowCosts(const DataSkill& skill) const;
    void ShowValues(const DataAbility_BuffStat& ability) const;
    double TotalOf(const DataAbility_BuffStat& ability) const;

    std::vector<Ref<CompGUISkillInfoItem>> skillList;  // in the order of the line's skills
    std::vector<Ref<GameObject>> selectedEffectList;
    Ref<CompGUIStateGroup> skillStatusSkillStateGroup;      // Lock, UnLock
    Ref<CompGUIStateGroup> haveEverSkillLevelUpStateGroup;  // RequireSelect, Selected
    Ref<CompGUIStateGroup> skillMaxLevelStateGroup;         // Max, NotMax

    Ref<Label> skillTotalLevelText, skillNameText, levelText;
    bool totalLevelUseFormat = false, useFormat = false;
    LocalizedFormatter formatter;  // of the total
    std::string format = "{0}";    // of the level

    Ref<CompGUIAssetGroup> skillAssetGroup, multiSkillAssetGroup;
    Ref<GameObject> multiSkillLevelUpGroup;
    Ref<Label> levelCountText;
    int32_t levelCount = 1;  // that one tap on the second button buys

    bool includeTotalValue = false;  // what all skills of the line do for the same stat, and not this one alone
    Ref<Label> currentValue1Text, nextValue1Text;
    Ref<Label> currentOperText, nextOperText;  // signs before the two, as the template writes them
    Ref<Label> symbolText;                     // between them: the symbol
    Ref<GameObject> symbolOb;
    std::string symbol;

    Ref<const DataCharacter> _dragon;
    int32_t _selected = kNone;

    FIELDS(CompGUISkillInfo, skillList, selectedEffectList, skillStatusSkillStateGroup, haveEverSkillLevelUpStateGroup,
           skillMaxLevelStateGroup, skillTotalLevelText, skillNameText, levelText, totalLevelUseFormat, useFormat,
           formatter, format, skillAssetGroup, multiSkillAssetGroup, multiSkillLevelUpGroup, levelCountText, levelCount,
           includeTotalValue, currentValue1Text, nextValue1Text, currentOperText, nextOperText, symbolText, symbolOb,
           symbol);
    ACTIONS(CompGUISkillInfo, OnSkillButtonClicked, Refresh);
};
