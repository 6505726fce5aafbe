#pragma once

#include <deque>
#include <span>

#include "client/data/player/dragons/DataHoldEffect.h"
#include "client/data/player/dragons/DataSkill.h"

class DataTeamPreset;
class PlayerData;
struct Profile;
struct SubTableItem_Character;

/// Which parts of a stat have changed.
enum class ContentStatType {
    LevelStat = 1,
    EvolutionStepStat = 2,
    HoldEffectPairStat = 32,
    AwakeningPairStat = 64,
    ClothPairStat = 128,
    SkillPairStat = 256,
    All = INT32_MAX
};
NAMES(ContentStatType, LevelStat, EvolutionStepStat, HoldEffectPairStat, AwakeningPairStat, ClothPairStat,
      SkillPairStat, All);

constexpr ContentStatType operator|(ContentStatType a, ContentStatType b) {
    return static_cast<ContentStatType>(int32_t(a) | int32_t(b));
}

/// One stage of a dragon line, owned or not: its skills, its hold effect, its stat and what its levels cost.
class DataCharacter : public Tracked {
public:
    static constexpr int32_t kOwnAwaken = -1;  // the level of awakening that its line has

    explicit DataCharacter(const SubTableItem_Character& row);

    const SubTableItem_Character& CharSubTableItem() const { return *_row; }
    /// Null for a row that names no line.
    const DataEvolutionSet* DataEvolSet() const { return _line; }
    DataEvolutionSet* DataEvolSet() { return _line; }
    const PlayerData& Player() const { return *_player; }

    // What all stages of its line share; 0 without a line.
    int32_t Count() const;
    int32_t WasAttackCount() const;
    int32_t Level() const;
    int32_t LimitLevel() const;
    int32_t MaxLevel() const;
    int32_t Awaken() const;
    int32_t TreasureLV() const;
    std::shared_ptr<const Profile> LastAttackerProfile() const;
    int64_t LastAttackerUid() const;
    bool IsLimitLevel() const { return Level() >= LimitLevel(); }
    bool IsMaxLevel() const { return Level() >= MaxLevel(); }
    /// Below 0 above the maximum.
    int32_t ClampMaxLevelGap(int32_t added) const;

    int32_t Get_StatLevel() const { return Get_StatLevel(Level()); }
    int32_t Get_StatLevel(int32_t level) const;
    int32_t Get_NextStatLevel() const { return Get_StatLevel(Level() + 1); }
    Stat Get_LevelStat(int32_t level) const;
    /// What all bonuses are put on.
    Stat Get_BaseStat(int32_t awakenLevel) const;

    // Each asset is a new one, or null when the tables lack a row for it.
    int32_t Get_CostLevel() const;
    /// The asset's id and how much of it.
    std::pair<std::string_view, int64_t> Get_LevelUpCost_Dic(int32_t fromLevel) const;
    std::shared_ptr<AssetCountable> Get_LevelUpCostAsset(int32_t fromLevel) const;
    std::shared_ptr<AssetCountable> Get_LevelUpCostTotalAsset(int32_t levels) const;
    std::shared_ptr<AssetCountable> Get_ChangeCostAsset() const;
    std::shared_ptr<AssetCountable> Get_ChangeRewardAsset() const;
    std::shared_ptr<AssetCountable> EnhanceStoneRefundCostAsset() const;

    /// Its own skills and those of the stages below, in the order of the line.
    std::span<const DataSkill* const> EnabledDataSkill_List() const { return _enabledSkills; }
    std::span<DataSkill* const> EnabledDataSkill_List() { return _enabledSkills; }
    int32_t Get_TotalSkillLevel() const;
    bool IsEnableSkillLevelUp() const;

    /// Its step in the table of evolutions.
    int32_t EvolutionIndex() const;
    /// Its place in its line; none without a line.
    std::optional<int32_t> Get_EvolIndex() const;
    bool IsExistNextEvolution() const { return Get_NextEvolution(); }
    // Null where there is no such stage.
    const DataCharacter* Get_NextEvolution() const;
    const DataCharacter* Get_EvolutionDataCharacter(int32_t index) const;
    /// It is the stage that its line has reached.
    bool IsLastEvolInHaveCount() const;

    void Invoke_CountChanged() const { OnApplied_CountChanged.Raise(); }
    /// By each of its enabled skills.
    void Invoke_EnabledSkillLevelChanged() const { OnApplied_EnabledSkillLevelChanged.Raise(); }
    void Invoke_SkillLevelUpEnabled(bool isEnabled) const {
        (isEnabled ? OnApplied_SkillLevelUpEnabled : OnApplied_SkillLevelUpDisabled).Raise();
    }
    void Invoke_OnStatChanged(ContentStatType type) const { OnStatChanged.Raise(characterId, type); }

    // Binding, in this order. Each may be repeated.
    /// Takes this row and its skills. Levels stay, and so do skills beyond its list.
    void Renew(const SubTableItem_Character& row);
    void Contract_PlayerData(const PlayerData* player) { _player = player; }
    /// The line knows its stages by now.
    void Contract_Data(DataEvolutionSet* line);
    void Contract_Event();

    std::string characterId;
    std::deque<DataSkill> dataSkill_List;
    std::optional<DataHoldEffect> dataHoldEffect;

    Event<> OnApplied_CountChanged;
    Event<> OnApplied_SkillLevelChanged;         // of one of its own
    Event<> OnApplied_EnabledSkillLevelChanged;  // these three: of an enabled one
    Event<> OnApplied_SkillLevelUpEnabled, OnApplied_SkillLevelUpDisabled;
    Event<std::string_view, ContentStatType> OnStatChanged;

    // Views may listen to these, but nothing raises them.
    Event<std::string_view> OnApplied_FirstGet;
    Event<int64_t> OnApplied_CountAdded, OnApplied_CountRemoved;
    Event<> OnApplied_EvolUpCostAssetInPlayerCountChanged, OnApplied_ExtractableChanged, OnTotalStatChangedEvent;
    Event<const DataTeamPreset*> OnTeamStatChanged;

private:
    std::shared_ptr<AssetCountable> NewAsset(std::string_view assetId, int64_t count) const;
    void OnSkillLevelUp() const { OnApplied_SkillLevelChanged.Raise(); }

    const SubTableItem_Character* _row = nullptr;
    const PlayerData* _player = nullptr;
    DataEvolutionSet* _line = nullptr;
    std::vector<DataSkill*> _enabledSkills;
};
