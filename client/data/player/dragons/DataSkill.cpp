/*
 * Decides whether a skill can be levelled up, and tells its listeners when that answer or the
 * level changes. The level lives in dataAbility, whose events are passed on once Contract_Event
 * has subscribed. The answer is cached in isEnableLevelUp, so a change of points or copies from
 * outside shows there only after Apply_Refresh_IsEnableLevelUp. Costs and limits go through
 * ownerDataCharacter, which must be set before they are asked for.
 */
#include "client/data/player/dragons/DataSkill.h"

#include <algorithm>

#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/data/tables/dragons/SubTable_SkillLimitLevel.h"

DataSkill::DataSkill(const SubTableItem_Skill& row) : skillId(row.skillId), subTableItem(&row), dataAbility(row) {}

int32_t DataSkill::LimitLevel() const {
    const DataEvolutionSet* line = ownerDataCharacter->DataEvolSet();
    const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
    // A limit of 0 makes IsLimitLevel true from level 0 on, so a skill whose line has no best
    // stage can't be levelled up.
    if (!best) return 0;
    const auto& limits = subTableItem->table->Get<SubTable_SkillLimitLevel>();
    return limits.Get_SkillLimitLevel(ownerDataCharacter->CharSubTableItem().rarityId, best->EvolutionIndex());
}

int32_t DataSkill::Index() const {
    for (int32_t index = 0; const DataSkill& skill : ownerDataCharacter->dataSkill_List) {
        // Compares addresses, so a copy of a skill is not found and gives -1.
        if (&skill == this) return index;
        ++index;
    }
    return -1;
}

std::string_view DataSkill::SkillPointAssetId() const {
    const SubTableItem_Attribute* element = ownerDataCharacter->CharSubTableItem().MainAttributeSubTableItem;
    return element ? element->skillPointAssetId : std::string_view();
}

int32_t DataSkill::Get_LevelUpCost(int32_t fromLevel) const {
    // The cost grows in a straight line: a base of 100 and a step of 20 make 160 from level 3.
    return subTableItem->costLevel0Value + fromLevel * subTableItem->costAddPerLevel;
}

std::shared_ptr<AssetCountable> DataSkill::Get_LevelUpCostAsset(int32_t fromLevel) const {
    return AssetCountable::Create_Asset<AssetMoney>(SkillPointAssetId(), Get_LevelUpCost(fromLevel),
                                                    ownerDataCharacter->Player());
}

bool DataSkill::IsEnoughLevelUpCost() const {
    const auto& assets = ownerDataCharacter->Player().Get<SubPlayerData_Asset>();
    return assets.IsEnoughAsset(SkillPointAssetId(), Get_LevelUpCost(Level()));
}

bool DataSkill::IsEnableLevelUp() const {
    const auto hasCopies = [](const DataCharacter* stage) { return stage->Count() >= 1; };
    // One stage with a copy is enough, be it the owner or a higher one. With no stages registered
    // this is false.
    return std::ranges::any_of(overEvolDataChar_List, hasCopies) && !IsMaxLevel() && !IsLimitLevel() &&
           IsEnoughLevelUpCost();
}

void DataSkill::Apply_Level_Up(int32_t added) {
    dataAbility.Apply_LevelUp(added);
    Apply_Refresh_IsEnableLevelUp();
}

void DataSkill::Apply_Set_Level(int32_t newLevel) {
    dataAbility.Apply_Set_Level(newLevel);
    Apply_Refresh_IsEnableLevelUp();
}

void DataSkill::Apply_Refresh_IsEnableLevelUp() {
    // The new answer is worked out and stored before anyone is told, and the old one is kept to
    // compare. Listeners therefore hear only of a flip, and already read the new value.
    const bool wasEnabled = std::exchange(isEnableLevelUp, IsEnableLevelUp());
    if (isEnableLevelUp == wasEnabled) return;
    for (const DataCharacter* stage : overEvolDataChar_List) stage->Invoke_SkillLevelUpEnabled(isEnableLevelUp);
    (isEnableLevelUp ? OnApplied_EnableLevelUp : OnApplied_DisableLevelUp).Raise();
}

void DataSkill::Renew(const SubTableItem_Skill& row) {
    skillId = row.skillId;
    subTableItem = &row;
    dataAbility.Contract_SubTableItem(row);
}

void DataSkill::Contract_OverEvolDataChar(const DataCharacter& stage) {
    if (std::ranges::count(overEvolDataChar_List, &stage) == 0) overEvolDataChar_List.push_back(&stage);
}

void DataSkill::OnLevelChanged() const {
    for (const DataCharacter* stage : overEvolDataChar_List) stage->Invoke_EnabledSkillLevelChanged();
    OnApplied_LevelChanged.Raise();
}

void DataSkill::Contract_Event() {
    // The starting answer is stored directly, so it raises no event.
    isEnableLevelUp = IsEnableLevelUp();
    SubscribeOnce(dataAbility.OnApplied_LevelUp, {this, &DataSkill::OnLevelUp});
    SubscribeOnce(dataAbility.OnApplied_LevelChanged, {this, &DataSkill::OnLevelChanged});
}
