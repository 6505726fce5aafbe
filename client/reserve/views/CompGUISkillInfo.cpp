/*
 * Shows the skills of a dragon as a list, and the words, costs and values of the chosen one.
 * SetAndRefresh fills the items and calls Choose, which keeps the index, binds the skill to this
 * object and calls Refresh. Refresh and the methods it calls read _dragon and _selected, so it
 * does nothing before a dragon is set. A level change leads back to Refresh, because totals depend
 * on more than the chosen skill.
 */
#include "client/reserve/views/CompGUISkillInfo.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/views/CompGUIDeliver.h"
#include "engine/values/Format.h"

COMPONENT(CompGUISkillInfo);

static void ShowGauges(const CompGUISkillInfoItem& item) {
    if (!item.dataSkill) return;
    // At least 1, so that the divisions below never divide by zero. The second slider shows the
    // part that is closed off: with a maximum of 10, level 4 and limit 7, the sliders get 0.4 and
    // 0.3.
    const auto most = float(std::max(1, item.dataSkill->MaxLevel()));
    if (item.skillLevelCircleSlider)
        item.skillLevelCircleSlider->SetNormalizedValue(float(item.dataSkill->Level()) / most);
    if (item.limitSkillLevelCircleSlider)
        item.limitSkillLevelCircleSlider->SetNormalizedValue((most - float(item.dataSkill->LimitLevel())) / most);
}

// Needs _dragon, so callers must set or check it first.
bool CompGUISkillInfo::HasLevels() const { return _dragon->DataEvolSet()->Get_TotalSkillLevel() > 0; }

// Null when the index is outside the list or its item has no skill yet, so callers need just this
// one check.
CompGUISkillInfoItem* CompGUISkillInfo::Chosen() const {
    const bool isOne = _selected >= 0 && size_t(_selected) < skillList.size();
    return isOne && skillList[size_t(_selected)]->dataSkill ? skillList[size_t(_selected)].Get() : nullptr;
}

Ref<CompGUIDeliver> CompGUISkillInfo::Deliver() const {
    const CompGUISkillInfoItem* chosen = Chosen();
    return chosen ? chosen->Object().GetComponent<CompGUIDeliver>() : Ref<CompGUIDeliver>();
}

void CompGUISkillInfo::SetAndRefresh(const DataCharacter& dragon) {
    // Any other character type is turned away before anything changes, so the dragon set earlier
    // stays on view.
    if (dragon.CharSubTableItem().characterType != CharacterType::Uncommon) return;
    _dragon = &dragon;
    const auto skills = dragon.DataEvolSet()->Get_DataSkill_List();
    for (size_t i = 0; i < skillList.size() && i < skills.size(); ++i) {
        CompGUISkillInfoItem& item = *skillList[i];
        item.index = int32_t(i);
        item.dataSkill = skills[i];
        Draw(item.skillIconImage, ResourceManager::Get_Sprite(skills[i]->subTableItem->icon));
        ShowGauges(item);
    }
    // Comes after the loop, since Choose reads the skills just put into the items. If the template
    // has the state group and the dragon has no skill levels yet, nothing is chosen; otherwise the
    // first skill is.
    Choose(haveEverSkillLevelUpStateGroup && !HasLevels() ? kNone : 0);
}

void CompGUISkillInfo::Choose(int32_t index) {
    _selected = index;
    // Without a chosen item nothing is bound, and the binding made before stays.
    if (const CompGUISkillInfoItem* item = Chosen()) Bind<const DataSkill*>(Object(), item->dataSkill.Get());
    Refresh();
}

void CompGUISkillInfo::Refresh() {
    if (!_dragon) return;
    // The state group and the selection marks are updated before the early return, so that they
    // also follow a choice of nothing.
    Apply(haveEverSkillLevelUpStateGroup, _selected == kNone ? "RequireSelect" : "Selected");
    ShowOnly(selectedEffectList, _selected);
    CompGUISkillInfoItem* item = Chosen();
    if (!item) return;
    item->levelCount = levelCount;
    ShowGauges(*item);
    ShowWords(*item->dataSkill);
    ShowCosts(*item->dataSkill);
    ShowValues(item->dataSkill->dataAbility);
}

void CompGUISkillInfo::ShowWords(const DataSkill& skill) {
    const int32_t total = _dragon->DataEvolSet()->Get_TotalSkillLevel();
    Write(skillTotalLevelText, totalLevelUseFormat ? formatter.LocalizedFormat(total) : FormatValue(total, "n0"));
    Write(skillNameText, skill.StrName());
    Write(levelText, useFormat ? Format(format, {skill.Level()}) : FormatValue(skill.Level()));
    Apply(skillMaxLevelStateGroup, skill.IsMaxLevel() ? "Max" : "NotMax");
    // Locked while the shown dragon is at an earlier evolution than the skill's owner: an owner at
    // index 2 locks it for a dragon at 1, but not at 2. IsEnableLevelUp uses the same rule.
    Apply(skillStatusSkillStateGroup,
          _dragon->EvolutionIndex() < skill.ownerDataCharacter->EvolutionIndex() ? "Lock" : "UnLock");
}

void CompGUISkillInfo::ShowCosts(const DataSkill& skill) const {
    if (skillAssetGroup) skillAssetGroup->Set(skill.Get_LevelUpCostAsset());
    if (multiSkillAssetGroup) multiSkillAssetGroup->Set(CostOf(skill, levelCount));
    Write(levelCountText, Format("x{0:n0}", {levelCount}));
    // Shown only if the whole jump of levelCount levels is possible; a part of it isn't enough.
    Show(multiSkillLevelUpGroup, IsEnableLevelUp(skill, *_dragon, levelCount));
}

void CompGUISkillInfo::ShowValues(const DataAbility_BuffStat& ability) const {
    const double value = includeTotalValue ? TotalOf(ability) : ability.Get_Value();
    // Adds just this ability's own gain, also on top of a total. If the skills total 30 and this
    // one goes from 10 to 12, the next value is 30 + 12 - 10 = 32.
    const double next = value + ability.Get_NextValue() - ability.Get_Value();
    const bool hasValue = value != 0 && !ability.IsLock(), hasNext = next != 0 && !ability.IsMaxLevel();
    Write(currentValue1Text, ability.TextOf(value));
    Write(nextValue1Text, ability.TextOf(next));
    Write(symbolText, symbol);
    for (const Ref<Label>& label : {currentValue1Text, currentOperText}) Show(label, hasValue);
    for (const Ref<Label>& label : {nextValue1Text, nextOperText}) Show(label, hasNext);
    // The symbol stands between the two values, so it needs both.
    Show(symbolText, hasValue && hasNext);
    Show(symbolOb, hasValue && hasNext);
}

double CompGUISkillInfo::TotalOf(const DataAbility_BuffStat& ability) const {
    double total = 0;
    for (const DataSkill* skill : _dragon->DataEvolSet()->Get_DataSkill_List()) {
        if (skill->dataAbility.statType == ability.statType) total += skill->dataAbility.Get_Value();
    }
    return total;
}

std::shared_ptr<AssetCountable> CompGUISkillInfo::CostOf(const DataSkill& skill, int32_t levelCount) {
    int64_t cost = 0;
    // Adds up one price per step, since each level may cost a different amount: from level 3, two
    // steps add the costs for levels 3 and 4.
    for (int32_t i = 0; i < levelCount; ++i) cost += skill.Get_LevelUpCost(skill.Level() + i);
    return AssetCountable::Create_Asset(skill.SkillPointAssetId(), cost, skill.ownerDataCharacter->Player());
}

bool CompGUISkillInfo::IsEnableLevelUp(const DataSkill& skill, const DataCharacter& shown, int32_t levelCount) {
    // The cost is worked out last, once evolution and level allow it. With a limit of 8 and a
    // maximum of 10, level 6 can rise by 2 but not by 3.
    return shown.EvolutionIndex() >= skill.ownerDataCharacter->EvolutionIndex() &&
           skill.Level() + levelCount <= std::min(skill.LimitLevel(), skill.MaxLevel()) &&
           shown.Player().Get<SubPlayerData_Asset>().IsEnoughAsset(CostOf(skill, levelCount).get());
}

void CompGUISkillInfo::OnSkillLevelChanged(const DataSkill* skill) {
    if (skill) Refresh();
}

void CompGUISkillInfo::OnDisable() {
    // Drops the choice while the dragon still has no skill levels. Nothing is redrawn here, so
    // this shows at the next Refresh.
    if (_dragon && haveEverSkillLevelUpStateGroup && !HasLevels()) _selected = kNone;
}
