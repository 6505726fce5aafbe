#pragma once

#include <map>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/net/records/DragonInfo.h"
#include "engine/values/OrderedMap.h"

/// The player's dragons and teams. Every line and stage of the tables has its record, owned or not, which stays the
/// same object for good. Stats follow at the end of the frame: see CompCharStatManager.
class SubPlayerData_Character : public SubPlayerData {
public:
    static constexpr int32_t CHECK_MAX_COMMON_DRAON_CNT = 20;
    static constexpr int32_t kCurrentPreset = -1;  // the one that the server has recorded for the world

    void SetInitialData() override;
    /// Adds what the player's tables have gained, renews skills, and empties all presets.
    bool AddDataFromTable(const Table&) override;
    void Contract_PlayerData() override;
    void Contract_Data() override;
    void Contract_Event() override;

    // Lines and stages. Null when the tables lack it.
    const DataEvolutionSet* Get_DataEvolutionSet(std::string_view id) const { return dataEvolSet_Dic.Find(id); }
    DataEvolutionSet* Get_DataEvolutionSet(std::string_view id) { return dataEvolSet_Dic.Find(id); }
    const DataEvolutionSet* Get_DataEvolutionSetByNum(int32_t evolutionSetNum) const;
    const DataCharacter* Get_DataCharacter(std::string_view id) const { return dataCharacter_Dic.Find(id); }
    DataCharacter* Get_DataCharacter(std::string_view id) { return dataCharacter_Dic.Find(id); }
    std::vector<const DataEvolutionSet*> Get_DataCharacter_List(CharacterType type) const;
    /// Those that the chances of a summon list, by element: the owned ones, and the others that are open to all.
    std::vector<const DataEvolutionSet*> GetIncludeGachaRate() const;
    /// Each line counts once for each of its stages.
    int32_t GetCommonTotalCount() const;
    /// Of the owned lines that are not common.
    int32_t Get_TotalStarCount() const;
    /// How many copies the campaign's field shows.
    int32_t GetGameIncludeEnableCount(std::string_view evoSetId) const;
    /// Every skin of a dragon has the same.
    std::string GetSkinPrefabPath(std::string_view characterId) const;

    // Teams
    std::vector<std::shared_ptr<const DataTeamPreset>> Get_DataTeamPresetList(std::string_view worldId) const;
    /// Never null: for a world or index that has none it is an empty one, which is not stored.
    std::shared_ptr<const DataTeamPreset> Get_DataTeamPreset(std::string_view worldId,
                                                             int32_t index = kCurrentPreset) const;
    std::shared_ptr<const DataTeamPreset> CurrentDataTeamPresetFromWindow() const;
    std::shared_ptr<const DataTeamPreset> CurrentDataTeamPresetFromMode() const;
    static int32_t Get_UncommonMaxCount(ModeId mode);
    /// The total of stars that opens this slot.
    static int32_t Get_OpenCondition(ModeId mode, int32_t slotIndex);
    /// For the player who is logged in. Slots open in their order.
    static int32_t Get_UncommonOpenCount(ModeId mode);
    static int32_t Get_UncommonEnterMinCount(ModeId) { return 1; }

    // What the whole collection gives to one dragon
    std::span<const DataSkill* const> CachedAllDataSkillList() const { return _allSkills; }
    std::span<DataSkill* const> CachedAllDataSkillList() { return _allSkills; }
    std::vector<const DataHoldEffect*> Get_AllDataHoldEffect() const;
    /// Those that act now, and those that did when the server last spoke of dragons.
    std::vector<const DataHoldEffect*> Get_EnabledDataHoldEffect_List() const;
    std::span<const DataHoldEffect* const> CachedEnabledDataHoldEffect_List() const { return _actingHoldEffects; }
    bool IsActiveHoldEffect(const DataHoldEffect& effect) const;
    /// The sum of the skills of its line and of all team skills, as far as it meets their terms.
    Stat Get_EnabledSkillEffect_List(const DataCharacter& dragon) const;
    /// Likewise of the acting hold effects.
    Stat Get_EnabledDataHoldEffect_List(const DataCharacter& dragon) const;

    /// Lines that the tables lack are passed over. For an answer without a list it is not called at all.
    void UpdateDragon(const std::vector<DragonInfo>& dragonList, bool isLogin);
    void UpdateAttackerProfile(const std::vector<Profile>& profileList);
    /// False when there is no such preset. `rePlay` tells the battle of another team, and with `force` of the same too.
    bool Apply_Save_Team(const DeckInfo& deck, bool rePlay, bool force);
    void Refresh_CachedEnabledDataHoldEffect_List();
    void CalcDragonTresureHaveStat();
    /// Computes the stats of all owned lines, or of those among these, and lists the changed ones in
    /// `reflashDragonList`; with `isFixed` the unchanged ones too.
    void ReflashDragonStat(bool isFixed);
    void ReflashDragonStat(std::span<const std::string> evoSetIds, bool isFixed);

    void Apply_UncommonCombineCount(std::string_view addedCharacterId, int64_t added);
    void Apply_CommonCombineCountAdd();
    void Apply_CommonSpawnCountAdd(int64_t added);

    void InvokeEvolSetCountAdded(const DataEvolutionSet& line, int32_t added) const;
    void InvokeEvolSetCountChanged(const DataEvolutionSet& line, int32_t added) const;
    void InvokeSkillLevelChanged(const DataSkill& skill, int64_t added) const;
    void InvokeAwakeningLevelUp(const DataEvolutionSet& line) const { OnApplied_AwakeningLevelUp.Raise(&line); }
    void InvokeCommonCapacity() const { OnApplied_CommonCapacity.Raise(); }
    void InvokeShowCharInfomation() const { OnShowCharInfomation.Raise(); }
    void InvokeShowCharTotalRefund() const { OnShowCharTotalRefund.Raise(); }

    // In the order of the tables
    OrderedMap<std::string, DataCharacter> dataCharacter_Dic;
    OrderedMap<std::string, DataEvolutionSet> dataEvolSet_Dic;

    std::vector<const DataEvolutionSet*> reflashDragonList;
    std::vector<Profile> attackerProfileList;    // one for each attacked line
    Stat DragonTresureHaveStat;                  // what the treasures of all owned lines give to every dragon
    std::vector<CombineInfo> ClientCombineList;  // merges on the field, which the next dragon request reports
    std::string CurrentDataTeamPresetIdFromWindow, CurrentDataTeamPresetIdFromMode;  // worlds
    int64_t uncommonCombineCount = 0, totalUncommonGetCount = 0, commonCombineCount = 0, commonSpawnCount = 0;
    int32_t showInfomationCount = 0, showTotalRefundCount = 0;

    Event<std::string_view> OnApplied_TeamSaved;  // its world
    Event<std::string_view> OnTeamFilled;         // the server has saved it, and somebody is in it
    Event<const DataEvolutionSet*, int32_t> OnApplied_EvolSetCountAdded, OnApplied_EvolSetCountChanged;
    Event<const DataEvolutionSet*> OnApplied_AwakeningLevelUp;
    Event<const DataSkill*, int64_t> OnSkillLevelChanged;    // by how much
    Event<std::string_view> OnApplied_UncommonCombineCount;  // the stage that came of it
    Event<int64_t> OnApplied_CommonSpawnCount;
    Event<> OnApplied_CommonCombineCount, OnApplied_CommonCapacity;
    Event<> OnShowCharInfomation, OnShowCharTotalRefund;
    // These concern the dragons on the field
    Event<> OnStatsRefreshed;
    Event<const std::vector<DragonInfo>&> OnHealed;
    Event<const DataCharacter*, int64_t> OnCommonDragonsGiven;  // and how many
    Event<int32_t> OnTooManyMerged;                             // there are only so many of the last common dragons

    // Others may listen to these, but the player's data never raises them.
    Event<std::string_view> OnApplied_CharacterEvolutionUp;
    Event<RarityId> OnApplied_TotalUncommonGetCount;
    Event<std::string_view, std::string_view, int64_t> OnApplied_CharacterCombined;
    Event<int64_t, int64_t> OnApllied_CharacterLevelChanged;
    Event<> OnApplied_UncommonCapacity, OnApplied_AutoCombineToggle;

private:
    /// Skills that are raised with the same points hear of them together.
    struct SkillsOfPoints : Tracked {
        std::vector<DataSkill*> skills;
        void Refresh() const;
    };

    void AddFormDataDragon(const Table& table);
    void FollowSkillPoints();
    void MakePresets();
    std::shared_ptr<DataTeamPreset> FindPreset(std::string_view worldId, int32_t index) const;
    void Recompute(DataEvolutionSet& line, bool isFixed);

    OrderedMap<std::string, std::vector<std::shared_ptr<DataTeamPreset>>> _presets;  // by world and deck index
    std::vector<DataSkill*> _allSkills;
    std::map<std::string, SkillsOfPoints, std::less<>> _skillsOfPoints;  // by asset
    std::vector<const DataHoldEffect*> _actingHoldEffects;
    std::vector<std::shared_ptr<const Table>> _tablesInUse;  // a record whose row a newer table lacks keeps the old one

    FIELDS(SubPlayerData_Character, dataEvolSet_Dic, _presets, attackerProfileList, DragonTresureHaveStat,
           ClientCombineList, uncommonCombineCount, totalUncommonGetCount, commonCombineCount, commonSpawnCount,
           showInfomationCount, showTotalRefundCount);
};
