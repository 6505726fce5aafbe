/*
 * Keeps the state that all stages of a dragon line share and works out from it, the tables and the
 * player's assets what the line can do next. Binding hands it the stages and flattens their skills
 * into one list, whose order matches the skill levels sent by the server. A server record then
 * overwrites the confirmed state, and the caller learns from the answer whose stat to recalculate.
 * Level-ups may be shown before the server confirms them; they are counted apart, so that the next
 * record or a refusal can drop them. A detached line goes through the same binding but brings its
 * finished stats along.
 */
#include "client/data/player/dragons/DataEvolutionSet.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_AwakenPoint.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/data/tables/dragons/SubTable_EvolutionCost.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/people/SubTable_GoddessLevel.h"
#include "client/data/tables/summons/SubTable_TreasureEffect.h"
#include "client/net/records/DragonInfo.h"
#include "client/net/records/NetDataCharacter.h"
#include "engine/values/Numbers.h"

namespace {

/// A line that no store holds, with all that it points into.
struct DetachedLine {
    // Members are destroyed from last to first, so the stages and the line are gone before the
    // player and the table that they point into.
    std::shared_ptr<const Table> table;
    std::shared_ptr<const PlayerData> player;
    DataEvolutionSet line;
    std::deque<DataCharacter> stages;
};

const SubTableItem_EvolutionSet* RowOrStandIn(const SubTable_EvolutionSet& lines, std::string_view id) {
    if (const auto* row = lines.Get_Item(id)) return row;
    return lines.FindIf([](const SubTableItem_EvolutionSet& row) { return row.rarityId > RarityId::None; });
}

int32_t SumOf(std::span<const DataSkill* const> skills, int32_t (DataSkill::*number)() const) {
    int32_t sum = 0;
    for (const DataSkill* skill : skills) sum += (skill->*number)();
    return sum;
}

int32_t CopiesForOneStep(const DataCharacter& stage) {
    const SubTableItem_Character& row = stage.CharSubTableItem();
    const auto& costs = row.table->Get<SubTable_EvolutionCost>();
    const auto* cost = costs.Get_ItemByRarity(row.rarityId, row.mainAttributeId, row.starCount);
    return cost ? cost->costCharacterCount : 0;
}

}  // namespace

DataEvolutionSet::DataEvolutionSet(const SubTableItem_EvolutionSet& row) : evolSetId(row.evolutionSetId), _row(&row) {}

std::shared_ptr<DataEvolutionSet> DataEvolutionSet::CreateDetached(const NetDataCharacter& dragon) {
    const auto* row = RowOrStandIn(Tables().Get<SubTable_EvolutionSet>(), dragon.characterId);
    if (!row) return nullptr;
    // The line gets its final place in memory first, because the stages will keep its address.
    const auto whole = std::make_shared<DetachedLine>(JTableManager::RootTable(), JPlayerDataManager::DummyPlayerData(),
                                                      DataEvolutionSet(*row), std::deque<DataCharacter>());
    DataEvolutionSet& line = whole->line;
    std::vector<DataCharacter*> stages;
    for (const SubTableItem_Character* stage : row->CharItem_List)
        stages.push_back(&whole->stages.emplace_back(*stage));
    line.Contract_PlayerData(whole->player.get());
    // The line needs its full list before any stage is bound to it, since each stage walks that
    // list to find its enabled skills.
    line.Contract_Data(std::move(stages));
    for (DataCharacter& stage : whole->stages) {
        stage.Contract_PlayerData(whole->player.get());
        stage.Contract_Data(&line);
    }
    line.Apply_Info(dragon);
    // This pointer leads to the line but shares ownership of the whole, so tables, player and
    // stages live as long as the caller holds it.
    return {whole, &line};
}

const Table& DataEvolutionSet::OwnTable() const { return *_row->table; }

const SubTableItem_CharacterSkin* DataEvolutionSet::SkinSubTableItem() const {
    return OwnTable().Get<SubTable_CharacterSkin>().Get_Item(_row->skinId);
}

CharacterType DataEvolutionSet::CharacterType() const {
    return _stages.empty() ? CharacterType::Common : _stages.front()->CharSubTableItem().characterType;
}

RarityId DataEvolutionSet::RarityId() const {
    return _stages.empty() ? RarityId::None : _stages.front()->CharSubTableItem().rarityId;
}

std::string_view DataEvolutionSet::AttributeId() const {
    return _stages.empty() ? std::string_view() : _stages.front()->CharSubTableItem().mainAttributeId;
}

bool DataEvolutionSet::IsHelperDragon() const { return _player->profile.helperDragonId == evolSetId; }

bool DataEvolutionSet::IsEnableStoryReward() const {
    // Without any chapter all_of is true, so an empty list means that there is nothing to collect.
    return CharacterType() != CharacterType::Common && !std::ranges::all_of(storyRewards, &Flag::isOn);
}

int32_t DataEvolutionSet::MaxAttackCount() const { return OwnTable().Get_ConfigInt(ConfigId::AttackDeathCount); }

// Stages

const DataCharacter* DataEvolutionSet::Get_DataCharacter(int32_t index) const {
    // Other methods rely on both bounds: -1 from a line without stages and the index after the
    // last stage give null.
    return index >= 0 && index < std::ssize(_stages) ? _stages[size_t(index)] : nullptr;
}

const DataCharacter* DataEvolutionSet::Get_DataCharacterByStar(int32_t starCount) const {
    for (const DataCharacter* stage : _stages) {
        if (stage->CharSubTableItem().starCount == starCount) return stage;
    }
    return nullptr;
}

int32_t DataEvolutionSet::GetBestCharIndex() const { return _stages.empty() ? -1 : _row->StepWith(evolution); }

// Without stages this asks for -1 + 1 = 0, which is out of range in an empty list, so the answer
// is false.
bool DataEvolutionSet::IsExistNextEvolution() const { return Get_DataCharacter(GetBestCharIndex() + 1); }

// Level

int32_t DataEvolutionSet::LimitLevel() const {
    return _player->Get<SubPlayerData_Basic>().Get_CharacterLimitLevel(CharacterType(), RarityId());
}

int32_t DataEvolutionSet::MaxLevel() const {
    // Clamped before the sum, so that adding the base cannot overflow 64 bits, and clamped again
    // after it: 2147483647 earned and a base of 100 give 2147483647.
    const int64_t earned =
        Saturate<int32_t>(_player->Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_DragonMaxLevel));
    const bool isCommon = CharacterType() == CharacterType::Common;
    const int32_t base =
        OwnTable().Get_ConfigInt(isCommon ? ConfigId::CommonDragonMaxLevel : ConfigId::UnCommonDragonMaxLevel);
    return Saturate<int32_t>(earned + base);
}

std::shared_ptr<AssetCountable> DataEvolutionSet::Get_LevelUpCost() const {
    // The first stage sets the price even when a later one is reached. Levels shown ahead of the
    // server count, so this is the price of the level after them.
    return _stages.empty() ? nullptr : MajorDataCharacter()->Get_LevelUpCostTotalAsset(1);
}

bool DataEvolutionSet::IsEnableLevelUp() const {
    return !IsMaxLevel() && _player->Get<SubPlayerData_Asset>().IsEnoughAsset(Get_LevelUpCost().get());
}

int32_t DataEvolutionSet::Get_GoddessLevelForLevelLimitRelease() const {
    return OwnTable().Get<SubTable_GoddessLevel>().Get_NeedGoddessLevel(Level(), CharacterType(), RarityId());
}

// Abilities

int32_t DataEvolutionSet::Get_DataSkillIndex(const DataSkill* skill) const {
    // This place is also the index into skillLV: if the first stage has two skills, the first
    // skill of the second stage is at 2.
    const auto found = std::ranges::find(_skills, skill);
    return found == _skills.end() ? -1 : int32_t(found - _skills.begin());
}

int32_t DataEvolutionSet::Get_TotalSkillLevel() const { return SumOf(_skills, &DataSkill::Level); }
int32_t DataEvolutionSet::Get_TotalSkillLimitLevel() const { return SumOf(_skills, &DataSkill::LimitLevel); }
int32_t DataEvolutionSet::Get_TotalSkillMaxLevel() const { return SumOf(_skills, &DataSkill::MaxLevel); }

static const DataHoldEffect* HoldEffectOf(const DataCharacter* stage) {
    return stage && stage->dataHoldEffect ? &*stage->dataHoldEffect : nullptr;
}

const DataHoldEffect* DataEvolutionSet::Get_FirstDataHoldEffect() const { return HoldEffectOf(MajorDataCharacter()); }

const DataHoldEffect* DataEvolutionSet::Get_CurrentEnabledDataHoldEffect() const {
    return isHave ? HoldEffectOf(Get_BestDataCharacter()) : nullptr;
}

// Stars and awakening

int32_t DataEvolutionSet::GetEvolutionStepUpCostCharCount() const {
    return _stages.empty() ? 0 : CopiesForOneStep(*Get_BestDataCharacter());
}

int32_t DataEvolutionSet::GetEvolutionUpNeedCharCount() const {
    if (_stages.empty()) return SubTable_EvolutionCost::kUnaffordable;
    const SubTableItem_Character& best = Get_BestDataCharacter()->CharSubTableItem();
    const auto& costs = OwnTable().Get<SubTable_EvolutionCost>();
    return costs.GetTotalCostCharCount(best.rarityId, best.mainAttributeId, best.starCount);
}

int32_t DataEvolutionSet::GetEvolutionCostCharCountUntil(int32_t charIndex, int32_t evolutionStep) const {
    int32_t copies = 0;
    for (int32_t index = 0; index <= charIndex && index < std::ssize(_stages); ++index) {
        const DataCharacter& stage = *Get_DataCharacter(index);
        const SubTableItem_Evolution* step = stage.CharSubTableItem().EvolutionSubTableItem;
        const int32_t allSteps = step ? step->stepCount : 0;
        // Stages below charIndex count with all their steps, the one at charIndex only up to
        // evolutionStep. With 3 steps at 10 copies in the first stage and 20 copies a step in the
        // second, index 1 and step 2 give 3 * 10 + 2 * 20 = 70.
        copies += (index < charIndex ? allSteps : std::max(evolutionStep, 0)) * CopiesForOneStep(stage);
    }
    return copies;
}

bool DataEvolutionSet::IsEnableEvolution() const {
    // Unlike awakening, a star needs no copy left over: exactly the price is enough.
    return _row->rarityId != RarityId::None && evolution < DRAGON_MAX_EVOLUTION &&
           count >= GetEvolutionStepUpCostCharCount();
}

int32_t DataEvolutionSet::GetAwakenNeedCharCount() const {
    const auto* next = OwnTable().Get<SubTable_Awaken>().Get_Item(awaken + 1);
    const auto* copy = OwnTable().Get<SubTable_AwakenPoint>().Get_ItemByRarity(_row->rarityId, _row->attribute);
    // The division drops the remainder: 100 points needed at 30 a copy give 3, and IsEnableAwaken
    // then wants a fourth. The answer 0 also covers a missing row and a copy worth 0 points, which
    // must not become a divisor.
    return next && copy && copy->point != 0 ? next->needPoint / copy->point : 0;
}

bool DataEvolutionSet::IsMaxAwaken() const {
    // The end of awakening is the first level without a row, and it counts only once the stars are
    // full.
    return evolution >= DRAGON_MAX_EVOLUTION && !OwnTable().Get<SubTable_Awaken>().ContainsKey(awaken + 1);
}

int32_t DataEvolutionSet::StonesForACopy() const {
    const auto* copy = OwnTable().Get<SubTable_AwakenPoint>().Get_ItemByRarity(_row->rarityId, _row->attribute);
    return copy && IsMaxAwaken() ? copy->point : 0;
}

bool DataEvolutionSet::IsEnableAwaken() const {
    // As designed: it takes one copy more than are needed.
    return evolution >= DRAGON_MAX_EVOLUTION && !IsMaxAwaken() && count > GetAwakenNeedCharCount();
}

// Treasure

int32_t DataEvolutionSet::GetTreasureSynergyLevel() const {
    return OwnTable().Get<SubTable_TreasureEffect>().BestUpTo(evolSetId, treasureLv,
                                                              &SubTableItem_TreasureEffect::synergyLevel);
}

int32_t DataEvolutionSet::GetTreasureExtraLevel() const {
    return OwnTable().Get<SubTable_TreasureEffect>().BestUpTo(evolSetId, treasureLv,
                                                              &SubTableItem_TreasureEffect::extraSkill);
}

Stat DataEvolutionSet::GetTreasureEquipStat() const {
    using Step = SubTableItem_TreasureEffect;
    // A step holds two pairs of stat and amount. This one and the holdEffect pair below have to
    // stay matched, type with value.
    return OwnTable().Get<SubTable_TreasureEffect>().SumUpTo(evolSetId, treasureLv, &Step::statType, &Step::statValue);
}

Stat DataEvolutionSet::GetTreasureHaveStat() const {
    using Step = SubTableItem_TreasureEffect;
    return OwnTable().Get<SubTable_TreasureEffect>().SumUpTo(evolSetId, treasureLv, &Step::holdEffectStatType,
                                                             &Step::holdEffectStatValue);
}

// Changes

DataEvolutionSet::eRefreshType DataEvolutionSet::IsChangeStat(const DragonInfo& info) const {
    // Compares the confirmed level, without what is shown ahead. With 10 confirmed and 1 ahead, a
    // record of 11 is still a change, though Level() stays the same.
    if (level != info.level || evolution != info.evolution || awaken != info.awaken) return eRefreshType::Only;
    return treasureLv != info.treasureLevel || skillLV != info.skillLv ? eRefreshType::All : eRefreshType::None;
}

DataEvolutionSet::eRefreshType DataEvolutionSet::Apply_Info(const DragonInfo& info) {
    // Has to be asked before the fields below are overwritten, or nothing would differ any more.
    const eRefreshType change = IsChangeStat(info);
    Own();
    count = info.count;
    level = info.level;
    // The record already covers the levels shown ahead: 10 with 2 ahead, answered by 12, would
    // otherwise read as 14.
    tempAddtiveLV = 0;
    evolution = info.evolution;
    awaken = info.awaken;
    wasAttackCount = info.wasAttackCount;
    lastAttackerUid = info.lastAttackerUid;
    skillLV = info.skillLv;
    storyRewards = info.storyRewards;
    treasureLv = info.treasureLevel;
    treasureUpgradeAddProbability = info.treasureUpgradeAddProbability;
    Apply_SkillLevels();
    return change;
}

void DataEvolutionSet::Apply_SkillLevels() {
    // The lists may differ in length. Levels beyond the known skills are ignored, and skills
    // beyond the sent levels keep theirs.
    for (size_t i = 0; i < std::min(skillLV.size(), _skills.size()); ++i) _skills[i]->Apply_Set_Level(skillLV[i]);
}

void DataEvolutionSet::Apply_Info(const NetDataCharacter& dragon) {
    // Set directly rather than through Own(), which would ask the stat manager for a refresh; here
    // the stats come with the record.
    isHave = true;
    level = dragon.level;
    evolution = dragon.evolutionLevel;
    awaken = dragon.awaken;
    skillLV = dragon.skillLV;
    treasureLv = dragon.treasureLV;
    treasureUpgradeAddProbability = dragon.treasureUpgradeAddProbability;
    // Level and stars must be set by now: the stars choose the best stage, and Level() its stat.
    const DataCharacter* best = Get_BestDataCharacter();
    SetTotalStat(Stat::FromList(dragon.stats, best ? best->Get_LevelStat(Level()) : Stat::Zero));
}

bool DataEvolutionSet::CalcTotalStat() {
    const DataCharacter* best = Get_BestDataCharacter();
    if (!best) return false;
    const Stat before = TotalStat;
    SetTotalStat(CompCharStatManager::Get_FinalStat(*best, DataCharacter::kOwnAwaken));
    return TotalStat != before;
}

void DataEvolutionSet::SetTotalStat(const Stat& stat) {
    // Power is derived in the same place as the stat is stored, so the two change together.
    TotalStat = stat;
    TotalPower = Saturate<int64_t>(stat.Get_PowerAmount(OwnTable()));
}

void DataEvolutionSet::Apply_LevelUp(int32_t added) {
    if (IsMaxLevel()) return;
    // At level 98 of 100, a rise of 5 becomes 2, and listeners are told 2. They are called after
    // the count has changed, so they read the new level.
    added = std::min(added, MaxLevel() - Level());
    tempAddtiveLV += added;
    Invoke_LevelChanged(added);
    // Raised once on arrival, since a further call at the maximum returns at the top.
    if (IsMaxLevel()) Invoke_MaxLevel();
    Invoke_StatChanged(ContentStatType::LevelStat);
}

/// Also of the skills that the server has never listed.
void DataEvolutionSet::Apply_Refusal() {
    // Skills come before the early return below, because they may have been shown ahead even when
    // the level was not.
    Apply_SkillLevels();
    for (size_t i = skillLV.size(); i < _skills.size(); ++i) _skills[i]->Apply_Set_Level(0);
    // Cleared before the events, so listeners see the confirmed level: with 10 confirmed and 3
    // ahead they hear -3 and read 10.
    const int32_t ahead = std::exchange(tempAddtiveLV, 0);
    if (ahead == 0) return;
    Invoke_LevelChanged(-ahead);
    Invoke_StatChanged(ContentStatType::LevelStat);
}

void DataEvolutionSet::Apply_Add_Count(int32_t added) {
    if (added <= 0) return;
    Own();
    count += added;
}

/// A new one has no stats yet, and what the server tells of it need not change any.
void DataEvolutionSet::Own() {
    if (!std::exchange(isHave, true)) CompCharStatManager::ReflashDragonStat(evolSetId);
}

void DataEvolutionSet::Apply_Remove_Count(int32_t consumed) {
    // Using up copies leaves isHave as it is.
    if (consumed > 0) count -= consumed;
}

// Binding

void DataEvolutionSet::Contract_Data(std::vector<DataCharacter*> stages) {
    _stages = std::move(stages);
    // Rebuilt from nothing, so a repeated call lists no skill twice. It has to run again after a
    // stage gains skills, or this list would lack them.
    _skills.clear();
    for (DataCharacter* stage : _stages) {
        for (DataSkill& skill : stage->dataSkill_List) _skills.push_back(&skill);
    }
}

void DataEvolutionSet::Contract_Event() {
    for (const DataCharacter* stage : _stages) {
        SubscribeOnce(stage->OnApplied_CountChanged, {this, &DataEvolutionSet::OnCharCountChanged});
        SubscribeOnce(stage->OnApplied_EnabledSkillLevelChanged, {this, &DataEvolutionSet::OnSkillLevelChanged});
    }
}
