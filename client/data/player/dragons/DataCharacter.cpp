/*
 * Joins the table row of one stage with the figures that its line holds, to tell the stage's
 * stats, costs and skills. Level, copies and awakening are read from the line at each call, so
 * stages of one line cannot disagree on them. The constructor takes only the row; player, line and
 * events are bound afterwards. Binding to the line also gathers pointers to skills that live in
 * other stages.
 */
#include "client/data/player/dragons/DataCharacter.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterChange.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/data/tables/dragons/SubTable_HoldEffect.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/data/tables/dragons/SubTable_Stat.h"

// The row is found by rarity and evolution, not by character, so stages alike in both share one
// price and one reward.
static const SubTableItem_CharacterChange* ChangeOf(const SubTableItem_Character& row) {
    return row.table->Get<SubTable_CharacterChange>().Get_ItemByRarity(row.rarityId, row.evolutionId);
}

DataCharacter::DataCharacter(const SubTableItem_Character& row) : characterId(row.id) { Renew(row); }

int32_t DataCharacter::Count() const { return _line ? _line->count : 0; }
int32_t DataCharacter::WasAttackCount() const { return _line ? _line->wasAttackCount : 0; }
int32_t DataCharacter::Level() const { return _line ? _line->Level() : 0; }
int32_t DataCharacter::LimitLevel() const { return _line ? _line->LimitLevel() : 0; }
int32_t DataCharacter::MaxLevel() const { return _line ? _line->MaxLevel() : 0; }
int32_t DataCharacter::Awaken() const { return _line ? _line->awaken : 0; }
int32_t DataCharacter::TreasureLV() const { return _line ? _line->treasureLv : 0; }
int64_t DataCharacter::LastAttackerUid() const { return _line ? _line->lastAttackerUid : 0; }

std::shared_ptr<const Profile> DataCharacter::LastAttackerProfile() const {
    return _line ? _line->lastAttackerProfile : nullptr;
}

// At level 98 of 100, a wish for 5 becomes 2. At level 103 it becomes -3, so callers have to
// expect a negative number.
int32_t DataCharacter::ClampMaxLevelGap(int32_t added) const { return std::min(added, MaxLevel() - Level()); }

// Stats

int32_t DataCharacter::Get_StatLevel(int32_t level) const { return _row->Get_StatLevel(level); }

Stat DataCharacter::Get_LevelStat(int32_t level) const { return _row->Get_Stat(level); }

Stat DataCharacter::Get_BaseStat(int32_t awakenLevel) const {
    return _row->Get_BaseStat(Level(), awakenLevel == kOwnAwaken ? Awaken() : awakenLevel);
}

// Costs

std::shared_ptr<AssetCountable> DataCharacter::NewAsset(std::string_view assetId, int64_t count) const {
    // Player() dereferences the bound player, so Contract_PlayerData has to come before any
    // question about an asset.
    return AssetCountable::Create_Asset(assetId, count, Player());
}

int32_t DataCharacter::Get_CostLevel() const { return Stat::Get_CostLevel(Level(), _row->addCostLevel); }

std::pair<std::string_view, int64_t> DataCharacter::Get_LevelUpCost_Dic(int32_t fromLevel) const {
    const SubTableItem_Stat* stats = _row->StatSubTableItem;
    return {AssetId::Asset_Gold, stats ? stats->Get_Cost(Stat::Get_CostLevel(fromLevel, _row->addCostLevel)) : 0};
}

std::shared_ptr<AssetCountable> DataCharacter::Get_LevelUpCostAsset(int32_t fromLevel) const {
    const auto [assetId, cost] = Get_LevelUpCost_Dic(fromLevel);
    return NewAsset(assetId, cost);
}

std::shared_ptr<AssetCountable> DataCharacter::Get_LevelUpCostTotalAsset(int32_t levels) const {
    const auto total = NewAsset(AssetId::Asset_Gold, 0);
    // Each step is priced from the level it starts at: 3 levels from level 10 add up the costs of
    // 10, 11 and 12. For 0 levels the sum stays 0.
    for (int32_t i = 0; total && i < levels; ++i) total->Apply_Add(Get_LevelUpCost_Dic(Level() + i).second);
    return total;
}

std::shared_ptr<AssetCountable> DataCharacter::Get_ChangeCostAsset() const {
    const auto* change = ChangeOf(*_row);
    return change ? NewAsset(change->costAssetId, change->costAssetCount) : nullptr;
}

std::shared_ptr<AssetCountable> DataCharacter::Get_ChangeRewardAsset() const {
    const auto* change = ChangeOf(*_row);
    return change ? NewAsset(change->rewardAssetId, change->rewardAssetCount) : nullptr;
}

std::shared_ptr<AssetCountable> DataCharacter::EnhanceStoneRefundCostAsset() const {
    const SubTableItem_Rarity* rarity = _row->RaritySubTableItem;
    return rarity ? NewAsset(rarity->enhanceStoneRefundCostAssetId, rarity->enhanceStoneRefundCostAssetCount) : nullptr;
}

// Skills

int32_t DataCharacter::Get_TotalSkillLevel() const {
    int32_t total = 0;
    // Counts only skills that this stage can use, while DataEvolutionSet adds up those of all its
    // stages.
    for (const DataSkill* skill : _enabledSkills) total += skill->Level();
    return total;
}

bool DataCharacter::IsEnableSkillLevelUp() const {
    return std::ranges::any_of(_enabledSkills, &DataSkill::isEnableLevelUp);
}

// Its place in the line

int32_t DataCharacter::EvolutionIndex() const {
    return _row->EvolutionSubTableItem ? _row->EvolutionSubTableItem->index : 0;
}

std::optional<int32_t> DataCharacter::Get_EvolIndex() const {
    return _line ? std::optional(_row->IndexInEvolutionSet) : std::nullopt;
}

const DataCharacter* DataCharacter::Get_NextEvolution() const {
    // Past the last stage the line answers null for the index, so there is no check here.
    return Get_EvolutionDataCharacter(_row->IndexInEvolutionSet + 1);
}

const DataCharacter* DataCharacter::Get_EvolutionDataCharacter(int32_t index) const {
    return _line ? _line->Get_DataCharacter(index) : nullptr;
}

bool DataCharacter::IsLastEvolInHaveCount() const { return _line && _line->Get_BestDataCharacter() == this; }

// Binding

void DataCharacter::Renew(const SubTableItem_Character& row) {
    _row = &row;
    for (size_t place = 0; const SubTableItem_Skill* skill : row.SkillSubTableItem_List) {
        // Empty places leave no gap: a row of A, none, B fills places 0 and 1. Skills already
        // there are renewed, not replaced, and appending to a deque moves no element, so pointers
        // held here and in the line stay valid.
        if (!skill) continue;
        if (place == dataSkill_List.size()) dataSkill_List.emplace_back(*skill);
        dataSkill_List[place++].Renew(*skill);
    }
    if (const auto* effect = row.table->Get<SubTable_HoldEffect>().Get_Item(row.holdEffectId)) {
        // An effect that exists keeps its object and only takes the new row.
        if (!dataHoldEffect) dataHoldEffect.emplace(*effect);
        dataHoldEffect->Renew(*effect);
    }
}

void DataCharacter::Contract_Data(DataEvolutionSet* line) {
    _line = line;
    for (DataSkill& skill : dataSkill_List) skill.ownerDataCharacter = this;
    if (dataHoldEffect) dataHoldEffect->ownerDataCharacter = line;
    // Emptied before the check for a line, so a repeated call adds nothing twice and a stage
    // without a line has no enabled skills.
    _enabledSkills.clear();
    if (!line) return;
    for (DataCharacter* stage : line->DataCharacter_List()) {
        // Its own stage passes too: with indices 0, 1 and 2, the stage at 1 gets the skills of 0
        // and 1.
        if (stage->EvolutionIndex() > EvolutionIndex()) continue;
        for (DataSkill& skill : stage->dataSkill_List) {
            _enabledSkills.push_back(&skill);
            skill.Contract_OverEvolDataChar(*this);
        }
    }
}

void DataCharacter::Contract_Event() {
    for (DataSkill& skill : dataSkill_List) {
        skill.Contract_Event();
        // SubscribeOnce lets the binding be repeated without raising the event twice for one
        // change.
        SubscribeOnce(skill.OnApplied_LevelUp, {this, &DataCharacter::OnSkillLevelUp});
    }
}
