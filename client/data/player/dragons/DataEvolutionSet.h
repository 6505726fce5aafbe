#pragma once

#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/player/goods/Asset.h"

struct DragonInfo;
struct NetDataCharacter;
struct SubTableItem_CharacterSkin;
struct SubTableItem_EvolutionSet;

/// A dragon line, owned or not, with all that its stages share: copies, level, stars, awakening, injury and stat.
class DataEvolutionSet : public Tracked {
public:
    /// Whose stat an answer of the server changes: nobody's, this line's, or that of every line.
    enum class eRefreshType { None, Only, All };
    static constexpr int32_t DRAGON_MAX_EVOLUTION = 7;

    /// Blank, for a reader to fill.
    DataEvolutionSet() = default;
    explicit DataEvolutionSet(const SubTableItem_EvolutionSet& row);
    /// Another player's dragon, with stages of its own. It keeps the tables and the dummy player alive. A line that
    /// the tables lack is shown as the first that has a rarity; null when there is none.
    static std::shared_ptr<DataEvolutionSet> CreateDetached(const NetDataCharacter& dragon);

    const SubTableItem_EvolutionSet& SubTableItem() const { return *_row; }
    const SubTableItem_CharacterSkin* SkinSubTableItem() const;
    // Those of its first stage.
    ::CharacterType CharacterType() const;
    ::RarityId RarityId() const;
    std::string_view AttributeId() const;
    bool IsHelperDragon() const;
    bool IsEnableStoryReward() const;
    /// From so many attacks on it is knocked out; fewer only injure it.
    int32_t MaxAttackCount() const;
    /// Injured or knocked out.
    bool IsDeathState() const { return wasAttackCount > 0; }

    // Its stages. Null where there is no such one.
    std::span<const DataCharacter* const> DataCharacter_List() const { return _stages; }
    std::span<DataCharacter* const> DataCharacter_List() { return _stages; }
    const DataCharacter* MajorDataCharacter() const { return Get_DataCharacter(0); }
    const DataCharacter* Get_DataCharacter(int32_t index) const;
    const DataCharacter* Get_DataCharacterByStar(int32_t starCount) const;
    /// The one that its stars have reached, at least the first.
    const DataCharacter* Get_BestDataCharacter() const { return Get_DataCharacter(GetBestCharIndex()); }
    /// -1 without stages.
    int32_t GetBestCharIndex() const;
    bool IsExistNextEvolution() const;

    // Its level
    int32_t Level() const { return level + tempAddtiveLV; }
    /// What the tamer's level allows.
    int32_t LimitLevel() const;
    int32_t MaxLevel() const;
    bool IsLimitLevel() const { return Level() >= LimitLevel(); }
    bool IsMaxLevel() const { return Level() >= MaxLevel(); }
    std::shared_ptr<AssetCountable> Get_LevelUpCost() const;
    /// Its next level can be paid.
    bool IsEnableLevelUp() const;
    int32_t Get_GoddessLevelForLevelLimitRelease() const;

    // Its abilities
    /// Stage by stage.
    std::span<const DataSkill* const> Get_DataSkill_List() const { return _skills; }
    std::span<DataSkill* const> Get_DataSkill_List() { return _skills; }
    /// -1 for a skill of another line.
    int32_t Get_DataSkillIndex(const DataSkill* skill) const;
    int32_t Get_TotalSkillLevel() const;
    int32_t Get_TotalSkillLimitLevel() const;
    int32_t Get_TotalSkillMaxLevel() const;
    const DataHoldEffect* Get_FirstDataHoldEffect() const;
    /// That of its best stage; null while it is not owned.
    const DataHoldEffect* Get_CurrentEnabledDataHoldEffect() const;

    // Stars and awakening, which are paid in copies
    /// For the next star; 0 without a row for it.
    int32_t GetEvolutionStepUpCostCharCount() const;
    /// Also for the next star, but more than any player has without a row.
    int32_t GetEvolutionUpNeedCharCount() const;
    /// From the start up to this step within this stage.
    int32_t GetEvolutionCostCharCountUntil(int32_t charIndex, int32_t evolutionStep) const;
    /// A star costs nothing but copies.
    AssetList GetEvolutionStepUpCostAssetList() const { return {}; }
    bool IsEnableEvolution() const;
    int32_t GetAwakenNeedCharCount() const;
    bool IsMaxAwaken() const;
    /// Dream stones that one more copy becomes; 0 while it can still be used.
    int32_t StonesForACopy() const;
    /// One copy must be left over.
    bool IsEnableAwaken() const;

    // What the steps of its treasure give
    int32_t GetTreasureSynergyLevel() const;
    int32_t GetTreasureExtraLevel() const;
    Stat GetTreasureEquipStat() const;  // to this line
    Stat GetTreasureHaveStat() const;   // to all dragons

    eRefreshType IsChangeStat(const DragonInfo& info) const;
    /// Answers what IsChangeStat did before. The stat is left to the store.
    eRefreshType Apply_Info(const DragonInfo& info);
    /// True when the stat is another now.
    bool CalcTotalStat();
    /// Ahead of the server, up to the maximum, and until its next word on this line.
    void Apply_LevelUp(int32_t added);
    /// The server has refused what was shown ahead of it: levels and skills are again as it has last said.
    void Apply_Refusal();
    // Both pass over what is not above 0.
    void Apply_Add_Count(int32_t added);
    void Apply_Remove_Count(int32_t consumed);

    void Invoke_StatChanged(ContentStatType type) const { OnStatChangedEvent.Raise(evolSetId, type); }
    void Refresh_HoldEffectPairStat() const { Invoke_StatChanged(ContentStatType::HoldEffectPairStat); }
    void Invoke_LevelChanged(int64_t added) const { OnApplied_LevelChanged.Raise(added); }
    void Invoke_LevelChanged(int64_t now, int64_t before) const {
        OnApplied_LevelChangedWithPrevLevel.Raise(now, before);
    }
    void Invoke_MaxLevel() const { OnApplied_MaxLevel.Raise(); }
    void OnSkillLevelUp() const { OnApplied_SkillLevelUp.Raise(); }
    void OnSkillLevelChanged() const { OnApplied_SkillLevelChanged.Raise(); }
    void OnCharCountChanged() const { OnApplied_CharCountChanged.Raise(); }

    // Binding, in this order. Each may be repeated.
    void Renew(const SubTableItem_EvolutionSet& row) { _row = &row; }
    void Contract_PlayerData(const PlayerData* player) { _player = player; }
    void Contract_Data(std::vector<DataCharacter*> stages);
    void Contract_Event();

    std::string evolSetId;
    bool isHave = false;  // once owned, always owned
    int32_t count = 0;
    int32_t level = 0, tempAddtiveLV = 0;  // what the server has confirmed, and what it has not yet
    int32_t evolution = 0;                 // its stars
    int32_t awaken = 0;
    int32_t wasAttackCount = 0;
    int64_t lastAttackerUid = 0;
    std::vector<int32_t> skillLV;    // as the server sent them
    std::vector<Flag> storyRewards;  // by chapter: it was taken
    int32_t treasureLv = 0, treasureUpgradeAddProbability = 0;
    Stat TotalStat;
    int64_t TotalPower = 0;

    // Screens and battles read these, but the player's data never sets them.
    int32_t totalCount = 0;
    std::shared_ptr<const Profile> lastAttackerProfile;
    const DataEvolutionSet* Master = nullptr;

    Event<int64_t> OnApplied_LevelChanged;                        // by how much
    Event<int64_t, int64_t> OnApplied_LevelChangedWithPrevLevel;  // now, before
    Event<> OnApplied_MaxLevel, OnApplied_CharCountChanged;
    Event<> OnApplied_SkillLevelUp;
    Event<> OnApplied_SkillLevelChanged;  // once for each stage that uses the skill
    Event<std::string_view, ContentStatType> OnStatChangedEvent;

    // Views may listen to these, but nothing raises them.
    Event<int64_t> OnApplied_CountChanged;
    Event<> OnApplied_ServantSlotSwapped;

private:
    const Table& OwnTable() const;
    void Apply_Info(const NetDataCharacter& dragon);
    void Apply_SkillLevels();
    void Own();
    void SetTotalStat(const Stat& stat);

    const SubTableItem_EvolutionSet* _row = nullptr;
    const PlayerData* _player = nullptr;
    std::vector<DataCharacter*> _stages;
    std::vector<DataSkill*> _skills;

    FIELDS(DataEvolutionSet, evolSetId, isHave, count, level, tempAddtiveLV, evolution, awaken, wasAttackCount,
           lastAttackerUid, skillLV, storyRewards, treasureLv, treasureUpgradeAddProbability, TotalStat, TotalPower);
};

NAMES(DataEvolutionSet::eRefreshType, None, Only, All);
