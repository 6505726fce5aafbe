/*
 * Runs a panel of skill buttons and the details of the selected one. SetAndRefresh keeps the
 * dragon, chooses the first selection and gives the buttons their skills. Clicks and level changes
 * then lead to Refresh, which reads the current values again from the kept dragon and the selected
 * button. _selected is an index into skillList, or kNone while a choice is still due.
 */
#include "client/ui/views/CompGUISkillInfo.h"

#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/AssetGroups.h"
#include "engine/values/Format.h"

COMPONENT(CompGUISkillInfo);

static void ShowGauges(const CompGUISkillInfoItem& item) {
    if (!item.dataSkill) return;
    // At least 1, so that a maximum of 0 can't cause a division by zero.
    const auto most = float(std::max(1, item.dataSkill->MaxLevel()));
    if (item.skillLevelCircleSlider)
        item.skillLevelCircleSlider->SetNormalizedValue(float(item.dataSkill->Level()) / most);
    // This gauge fills by the levels beyond the limit. With a maximum of 10, a limit of 7 and
    // level 4, it stands at 0.3 and the level gauge at 0.4.
    if (item.limitSkillLevelCircleSlider)
        item.limitSkillLevelCircleSlider->SetNormalizedValue((most - float(item.dataSkill->LimitLevel())) / most);
}

bool CompGUISkillInfo::HasLevels() const { return _dragon->DataEvolSet()->Get_TotalSkillLevel() > 0; }

void CompGUISkillInfo::SetAndRefresh(const DataCharacter& dragon) {
    if (dragon.CharSubTableItem().characterType != CharacterType::Uncommon) return;
    _dragon = &dragon;
    // Only a template with this state group can ask for a choice. Others start on the first skill.
    _selected = haveEverSkillLevelUpStateGroup && !HasLevels() ? kNone : 0;
    const auto skills = dragon.DataEvolSet()->Get_DataSkill_List();
    // The template's buttons and the dragon's skills may differ in number, so the shorter list
    // ends the loop.
    for (size_t i = 0; i < skillList.size() && i < skills.size(); ++i) {
        skillList[i]->index = int32_t(i);
        skillList[i]->dataSkill = skills[i];
        ShowGauges(*skillList[i]);
    }
    Refresh();
}

void CompGUISkillInfo::Refresh() {
    if (!_dragon) return;
    Apply(haveEverSkillLevelUpStateGroup, _selected == kNone ? "RequireSelect" : "Selected");
    for (size_t i = 0; i < selectedEffectList.size(); ++i) Show(selectedEffectList[i], int32_t(i) == _selected);
    // With kNone the state and the highlights are already drawn, none of them lit, and the details
    // stay untouched.
    if (_selected < 0 || size_t(_selected) >= skillList.size()) return;
    CompGUISkillInfoItem& item = *skillList[size_t(_selected)];
    if (!item.dataSkill) return;
    const DataSkill& skill = *item.dataSkill;
    item.levelCount = levelCount;
    ShowGauges(item);
    Write(skillTotalLevelText, FormatValue(_dragon->DataEvolSet()->Get_TotalSkillLevel(), "n0"));
    Write(skillNameText, skill.StrName());
    Write(levelText, FormatValue(skill.Level()));
    Apply(skillMaxLevelStateGroup, skill.IsMaxLevel() ? "Max" : "NotMax");
    if (skillAssetGroup) skillAssetGroup->Set(skill.Get_LevelUpCostAsset());
    Write(levelCountText, Format("x{0:n0}", {levelCount}));
    Show(multiSkillLevelUpGroup, IsEnableLevelUp(skill, *_dragon, levelCount));
    // The skill may belong to a later evolution than the one shown: index 1 against an owner at 2
    // gives Lock, 2 against 2 gives UnLock.
    Apply(skillStatusSkillStateGroup,
          _dragon->EvolutionIndex() < skill.ownerDataCharacter->EvolutionIndex() ? "Lock" : "UnLock");
    ShowValues(skill);
}

void CompGUISkillInfo::ShowValues(const DataSkill& skill) const {
    const bool hasValue = !skill.IsLock(), hasNext = !skill.IsMaxLevel();
    Write(currentValue1Text, skill.dataAbility.GetValueText());
    Write(nextValue1Text, hasNext ? skill.dataAbility.GetNextValueText() : "");
    Show(currentValue1Text, hasValue);
    Show(nextValue1Text, hasNext);
    Show(symbolOb, hasValue && hasNext);
}

bool CompGUISkillInfo::IsEnableLevelUp(const DataSkill& skill, const DataCharacter& shown, int32_t levelCount) {
    // The lower cap decides. At level 8 with a limit of 10 and a maximum of 12, two levels are
    // allowed and three are not.
    return skill.IsEnoughLevelUpCost() && shown.EvolutionIndex() >= skill.ownerDataCharacter->EvolutionIndex() &&
           skill.Level() + levelCount <= std::min(skill.LimitLevel(), skill.MaxLevel());
}

void CompGUISkillInfo::OnSkillLevelChanged(const DataSkill* skill) {
    if (skill) Refresh();
}

void CompGUISkillInfo::OnSkillButtonClicked(Ref<CompGUISkillInfoItem> item) {
    _selected = item->index;
    Refresh();
}

void CompGUISkillInfo::OnDisable() {
    // A dragon still without levels asks for a choice again when the panel is next enabled.
    // Otherwise the selection survives.
    if (_dragon && haveEverSkillLevelUpStateGroup && !HasLevels()) _selected = kNone;
}
