/*
 * Builds the records of the player's dragon lines and stages, links them to one another and
 * applies the server's answers to them. AddDataFromTable makes or renews the records,
 * Contract_Data links lines, stages and skills, and Contract_Event subscribes to what changes
 * them; it reads the skills that Contract_Data has gathered, so it has to come later. Server data
 * enters through UpdateDragon, which asks CompCharStatManager for new stats. The ReflashDragonStat
 * methods compute them, leave the lines concerned in reflashDragonList and then raise
 * OnStatsRefreshed.
 */
#include "client/data/player/dragons/SubPlayerData_Character.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"

STORE(SubPlayerData_Character);

// A known record is renewed in place and not replaced, since lines, stages and skill lists hold
// pointers to it.
template <class Record>
static void AddOrRenew(OrderedMap<std::string, Record>& records, std::string_view id, const auto& row) {
    if (Record* record = records.Find(id)) {
        record->Renew(row);
    } else {
        records.Add(id, Record(row));
    }
}

// Building and binding

void SubPlayerData_Character::SetInitialData() { AddDataFromTable(*playerData->table); }

// Rows are read from playerData->table and not from the argument, so the player's table has to be
// set before the call.
bool SubPlayerData_Character::AddDataFromTable(const Table&) {
    // Compared with the latest entry alone: calls with the same table in a row store it once, but
    // tables A, B, A make three entries.
    if (_tablesInUse.empty() || _tablesInUse.back() != playerData->table) _tablesInUse.push_back(playerData->table);
    AddFormDataDragon(*playerData->table);
    MakePresets();
    return true;
}

// Nothing is erased here, so a record whose id is gone from the table stays as it was.
void SubPlayerData_Character::AddFormDataDragon(const Table& table) {
    for (const auto& row : table.Get<SubTable_EvolutionSet>()) AddOrRenew(dataEvolSet_Dic, row.evolutionSetId, row);
    for (const auto& row : table.Get<SubTable_Character>()) {
        // The types are compared by their order: Monster and whatever comes after it get no
        // record, and Get_DataCharacter gives null for them.
        if (row.characterType < CharacterType::Monster) AddOrRenew(dataCharacter_Dic, row.id, row);
    }
}

// Whoever still holds a preset from before keeps a detached one, which later saves do not reach.
void SubPlayerData_Character::MakePresets() {
    _presets.clear();
    for (const std::string_view worldId : WorldId::GetWorldList()) {
        for (int32_t index = 0; index < WorldId::GetMaxDeckCount(worldId); ++index) {
            // The deck index is also the position in the vector, on which FindPreset relies.
            DataTeamPreset& preset =
                *_presets[worldId].emplace_back(std::make_shared<DataTeamPreset>(index, *playerData));
            preset.name = DeckId::GetDummyDeckName(index);
        }
    }
}

void SubPlayerData_Character::Contract_PlayerData() {
    for (auto& [id, stage] : dataCharacter_Dic) stage.Contract_PlayerData(playerData);
    for (auto& [id, line] : dataEvolSet_Dic) line.Contract_PlayerData(playerData);
}

void SubPlayerData_Character::Contract_Data() {
    CurrentDataTeamPresetIdFromWindow = CurrentDataTeamPresetIdFromMode = WorldId::Campaign;
    for (auto& [id, line] : dataEvolSet_Dic) {
        std::vector<DataCharacter*> stages;
        for (const SubTableItem_Character* row : line.SubTableItem().CharItem_List) {
            // Stages without a record are left out, so a line may get fewer stages than
            // CharItem_List has rows.
            if (DataCharacter* stage = Get_DataCharacter(row->id)) stages.push_back(stage);
        }
        line.Contract_Data(std::move(stages));
    }
    // Without this a second run would list every skill twice, and the stat sums would count it
    // twice.
    _allSkills.clear();
    for (auto& [id, stage] : dataCharacter_Dic) {
        // The line is null for a stage whose evolutionSetId has no record, which is why the stat
        // queries test for it.
        stage.Contract_Data(Get_DataEvolutionSet(stage.CharSubTableItem().evolutionSetId));
        for (DataSkill& skill : stage.dataSkill_List) _allSkills.push_back(&skill);
    }
}

void SubPlayerData_Character::Contract_Event() {
    for (auto& [id, stage] : dataCharacter_Dic) stage.Contract_Event();
    for (auto& [id, line] : dataEvolSet_Dic) line.Contract_Event();
    FollowSkillPoints();
}

// Groups the skills by the asset that pays for them, so that a change of points calls one handler
// per asset and not one per skill. Groups are emptied but not erased, because the subscriptions
// hold their addresses; a std::map leaves its elements in place as it grows.
void SubPlayerData_Character::FollowSkillPoints() {
    for (auto& [id, payers] : _skillsOfPoints) payers.skills.clear();
    for (DataSkill* skill : _allSkills) {
        const std::string_view id = skill->SkillPointAssetId();
        // Looked up by the view, so a string is built only for an asset that is not yet in the
        // map.
        auto payers = _skillsOfPoints.find(id);
        if (payers == _skillsOfPoints.end()) payers = _skillsOfPoints.try_emplace(std::string(id)).first;
        payers->second.skills.push_back(skill);
    }
    for (const auto& [id, payers] : _skillsOfPoints) {
        // Skills whose asset is not found as AssetMoney stay grouped, but get no subscription in
        // this run.
        if (const auto* points = playerData->Get<SubPlayerData_Asset>().Find<AssetMoney>(id))
            SubscribeOnce(points->OnApplied_CountChanged, {&payers, &SkillsOfPoints::Refresh});
    }
}

void SubPlayerData_Character::SkillsOfPoints::Refresh() const {
    for (DataSkill* skill : skills) skill->Apply_Refresh_IsEnableLevelUp();
}

// What the server says

void SubPlayerData_Character::UpdateDragon(const std::vector<DragonInfo>& dragonList, bool isLogin) {
    using enum DataEvolutionSet::eRefreshType;
    bool concernsAll = isLogin;
    for (const DragonInfo& info : dragonList) {
        DataEvolutionSet* line = Get_DataEvolutionSet(info.evoSetId);
        if (!line) continue;
        // Compared before Apply_Info, while the line still has its former count.
        const bool isWounded = info.wasAttackCount != line->wasAttackCount;  // or healed
        const auto change = line->Apply_Info(info);
        if (change == Only || isWounded) CompCharStatManager::ReflashDragonStat(info.evoSetId);
        if (change == All) concernsAll = true;
    }
    // Needed even if no line asked for all: it compares the acting effects itself and requests new
    // stats when they differ.
    Refresh_CachedEnabledDataHoldEffect_List();
    if (!concernsAll) return;
    CalcDragonTresureHaveStat();
    CompCharStatManager::ReflashDragonStat();
}

// Lines that the list does not mention keep their profile.
void SubPlayerData_Character::UpdateAttackerProfile(const std::vector<Profile>& profileList) {
    for (const Profile& profile : profileList) ReplaceOrAdd(attackerProfileList, profile, &Profile::evoSetId);
}

// With 5 presets the indexes 0 to 4 are found, while 5 and -1 give null. kCurrentPreset must
// therefore be resolved before the call.
std::shared_ptr<DataTeamPreset> SubPlayerData_Character::FindPreset(std::string_view worldId, int32_t index) const {
    const auto* presets = _presets.Find(worldId);
    return presets && index >= 0 && index < std::ssize(*presets) ? (*presets)[size_t(index)] : nullptr;
}

bool SubPlayerData_Character::Apply_Save_Team(const DeckInfo& deck, bool rePlay, bool force) {
    const auto preset = FindPreset(deck.worldId, deck.deckIdx);
    if (!preset) return false;
    // Asked before Apply_Set, while the preset still has its former team.
    const bool isSame = preset->IsSameTeam(deck);
    preset->name = deck.deckName;
    if (deck.deckSetting) preset->Apply_Set(*deck.deckSetting);
    // Without `rePlay` nothing is raised, even with `force`.
    if (rePlay && (force || !isSame)) OnApplied_TeamSaved.Raise(deck.worldId);
    return true;
}

// Stats

void SubPlayerData_Character::Refresh_CachedEnabledDataHoldEffect_List() {
    // The new list is stored even when its ids match the former ones, so that its pointers lead to
    // the present stages.
    const auto before = std::exchange(_actingHoldEffects, Get_EnabledDataHoldEffect_List());
    // By id, since the next stage of a line often has the same effect.
    const auto id = &DataHoldEffect::holdEffectId;
    const bool isSame = std::ranges::equal(before, _actingHoldEffects, {}, id, id);
    if (!before.empty() && !isSame) CompCharStatManager::ReflashDragonStat();
}

void SubPlayerData_Character::CalcDragonTresureHaveStat() {
    DragonTresureHaveStat = Stat::Zero;
    for (const auto& [id, line] : dataEvolSet_Dic) {
        if (line.isHave) DragonTresureHaveStat.Add(line.GetTreasureHaveStat());
    }
}

void SubPlayerData_Character::ReflashDragonStat(bool isFixed) {
    // The list holds the result of the latest run only, so listeners of OnStatsRefreshed should
    // read it at once. The event comes even when the list is empty.
    reflashDragonList.clear();
    for (auto& [id, line] : dataEvolSet_Dic) Recompute(line, isFixed);
    OnStatsRefreshed.Raise();
}

// Each id should be given once: a repeated one is computed again and, with `isFixed`, listed
// twice.
void SubPlayerData_Character::ReflashDragonStat(std::span<const std::string> evoSetIds, bool isFixed) {
    reflashDragonList.clear();
    for (const std::string& id : evoSetIds) {
        if (DataEvolutionSet* line = Get_DataEvolutionSet(id)) Recompute(*line, isFixed);
    }
    OnStatsRefreshed.Raise();
}

void SubPlayerData_Character::Recompute(DataEvolutionSet& line, bool isFixed) {
    // CalcTotalStat has to stand left of `isFixed`, or a fixed run would skip the computing and
    // list old stats.
    if (line.isHave && (line.CalcTotalStat() || isFixed)) reflashDragonList.push_back(&line);
}

// Counters and news

void SubPlayerData_Character::Apply_UncommonCombineCount(std::string_view addedCharacterId, int64_t added) {
    // The counter grows before the event, so that listeners already read the new total.
    uncommonCombineCount += added;
    OnApplied_UncommonCombineCount.Raise(addedCharacterId);
}

void SubPlayerData_Character::Apply_CommonCombineCountAdd() {
    ++commonCombineCount;
    OnApplied_CommonCombineCount.Raise();
}

void SubPlayerData_Character::Apply_CommonSpawnCountAdd(int64_t added) {
    commonSpawnCount += added;
    OnApplied_CommonSpawnCount.Raise(added);
}

// Changes nothing itself; the caller updates the line first if listeners are to find the new count
// in it.
void SubPlayerData_Character::InvokeEvolSetCountAdded(const DataEvolutionSet& line, int32_t added) const {
    OnApplied_EvolSetCountAdded.Raise(&line, added);
}

void SubPlayerData_Character::InvokeEvolSetCountChanged(const DataEvolutionSet& line, int32_t added) const {
    OnApplied_EvolSetCountChanged.Raise(&line, added);
}

void SubPlayerData_Character::InvokeSkillLevelChanged(const DataSkill& skill, int64_t added) const {
    OnSkillLevelChanged.Raise(&skill, added);
}
