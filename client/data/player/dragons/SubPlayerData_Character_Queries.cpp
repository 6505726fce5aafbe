/*
 * Answers questions about the player's dragons, teams and collection effects without changing a
 * record. Questions about lines and stages walk the maps in table order, so their cost grows with
 * the tables. Team questions go through FindPreset, with the current index taken from
 * SubPlayerData_GameInfo. The slot questions are static and weigh the stars of the logged-in
 * player against the config. The stat sums read the lists that Contract_Data and
 * Refresh_CachedEnabledDataHoldEffect_List have filled, and are empty until those have run.
 */
#include <algorithm>
#include <array>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "engine/values/StableSort.h"

namespace {

// Slots below this index need no stars in any mode. The further ones count from here, so slot 6
// reads the first entry of AncientOpenCondition.
constexpr int32_t kFreeSlots = 6;
/// For the further slots of the ancient ruin.
constexpr std::array<std::string_view, 6> AncientOpenCondition = {
    ConfigId::AncientDragonPartyNumberCondition0, ConfigId::AncientDragonPartyNumberCondition1,
    ConfigId::AncientDragonPartyNumberCondition2, ConfigId::AncientDragonPartyNumberCondition3,
    ConfigId::AncientDragonPartyNumberCondition4, ConfigId::AncientDragonPartyNumberCondition5};

}  // namespace

// Lines and stages

const DataEvolutionSet* SubPlayerData_Character::Get_DataEvolutionSetByNum(int32_t evolutionSetNum) const {
    // The number is not the key of the map, hence the search; if two lines shared a number, the
    // first in table order would be returned.
    for (const auto& [id, line] : dataEvolSet_Dic) {
        if (line.SubTableItem().evolutionSetNum == evolutionSetNum) return &line;
    }
    return nullptr;
}

std::vector<const DataEvolutionSet*> SubPlayerData_Character::Get_DataCharacter_List(CharacterType type) const {
    std::vector<const DataEvolutionSet*> lines;
    for (const auto& [id, line] : dataEvolSet_Dic) {
        // A line without a MajorDataCharacter is left out before its type is asked.
        if (line.MajorDataCharacter() && line.CharacterType() == type) lines.push_back(&line);
    }
    return lines;
}

std::vector<const DataEvolutionSet*> SubPlayerData_Character::GetIncludeGachaRate() const {
    // Read once, so that all lines are judged by the same moment.
    const DateTime now = JTimer::Instance()->Get_UTCNow();
    std::vector<const DataEvolutionSet*> lines;
    for (const auto& [id, line] : dataEvolSet_Dic) {
        if (line.isHave || line.SubTableItem().IsOut(now)) lines.push_back(&line);
    }
    // The sort is stable: lines of the same element stay in table order.
    StableSort(lines, [](const auto* line) { return AttributeId::GetAttributeOrder(line->SubTableItem().attribute); });
    return lines;
}

int32_t SubPlayerData_Character::GetCommonTotalCount() const {
    int32_t total = 0;
    for (const auto& [id, stage] : dataCharacter_Dic) {
        if (stage.CharSubTableItem().characterType == CharacterType::Common) total += stage.Count();
    }
    return total;
}

int32_t SubPlayerData_Character::Get_TotalStarCount() const {
    int32_t total = 0;
    for (const auto& [id, line] : dataEvolSet_Dic) {
        // Owned lines with evolution 3 and 5 give 8; a common line beside them adds nothing.
        if (line.isHave && line.CharacterType() != CharacterType::Common) total += line.evolution;
    }
    return total;
}

int32_t SubPlayerData_Character::GetGameIncludeEnableCount(std::string_view evoSetId) const {
    const DataEvolutionSet* line = Get_DataEvolutionSet(evoSetId);
    if (!line) return 0;
    // Dragons merge in pairs, so the odd one out stays in sight.
    const bool isCapped = evoSetId == CharacterId::DragonCommon09 && line->count > CHECK_MAX_COMMON_DRAON_CNT;
    // With the cap of 20, counts of 20 and 21 stay as they are, 22 gives 20 and 23 gives 21.
    return isCapped ? CHECK_MAX_COMMON_DRAON_CNT + line->count % 2 : line->count;
}

std::string SubPlayerData_Character::GetSkinPrefabPath(std::string_view characterId) const {
    // Asks the table and not the records, so stages that have no record are found too. For an
    // unknown id the model name is empty and the path ends in "/_Prefab".
    const auto* row = playerData->table->Get<SubTable_Character>().Get_Item(characterId);
    return Format("Character/{0}/{1}_Prefab", {characterId, row ? row->highModelResourceName : std::string_view()});
}

// Teams

std::vector<std::shared_ptr<const DataTeamPreset>> SubPlayerData_Character::Get_DataTeamPresetList(
    std::string_view worldId) const {
    const auto* presets = _presets.Find(worldId);
    if (!presets) return {};
    // Copies the pointers and not the presets: the caller sees later edits of a preset, but not a
    // rebuilt list. A position in it is the deck index.
    return {presets->begin(), presets->end()};
}

std::shared_ptr<const DataTeamPreset> SubPlayerData_Character::Get_DataTeamPreset(std::string_view worldId,
                                                                                  int32_t index) const {
    // Only -1 stands for the current preset; any other index out of range leads to the empty one
    // below.
    if (index == kCurrentPreset) index = playerData->Get<SubPlayerData_GameInfo>().GetTeamPresetID(worldId);
    const auto stored = FindPreset(worldId, index);
    // The spare is made anew for each call and has index 0 whatever was asked, so neither its
    // address nor its index tells anything about the request.
    return stored ? stored : std::make_shared<DataTeamPreset>(0, *playerData);
}

std::shared_ptr<const DataTeamPreset> SubPlayerData_Character::CurrentDataTeamPresetFromWindow() const {
    return Get_DataTeamPreset(CurrentDataTeamPresetIdFromWindow);
}

std::shared_ptr<const DataTeamPreset> SubPlayerData_Character::CurrentDataTeamPresetFromMode() const {
    return Get_DataTeamPreset(CurrentDataTeamPresetIdFromMode);
}

int32_t SubPlayerData_Character::Get_UncommonMaxCount(ModeId mode) {
    // This gives 12 for the ancient ruin and 6 for any other mode.
    return kFreeSlots + (mode == ModeId::AncientRuin ? int32_t(AncientOpenCondition.size()) : 0);
}

int32_t SubPlayerData_Character::Get_OpenCondition(ModeId mode, int32_t slotIndex) {
    // Keeps the array index within 0 to 5. A result of 0 can mean a free slot or one that does not
    // exist, so compare with Get_UncommonMaxCount to tell them apart.
    if (slotIndex < kFreeSlots || slotIndex >= Get_UncommonMaxCount(mode)) return 0;
    return Tables().Get_ConfigInt(AncientOpenCondition[size_t(slotIndex - kFreeSlots)]);
}

int32_t SubPlayerData_Character::Get_UncommonOpenCount(ModeId mode) {
    if (mode != ModeId::AncientRuin) return kFreeSlots;
    const int32_t stars = MyPlayerData().Get<SubPlayerData_Character>().Get_TotalStarCount();
    // Stops at the first condition that is not met. If the conditions were 10, 30 and 20, a player
    // with 25 stars would have 7 slots, although the third condition is met.
    int32_t open = kFreeSlots;
    while (open < Get_UncommonMaxCount(mode) && Get_OpenCondition(mode, open) <= stars) ++open;
    return open;
}

// What the collection gives

std::vector<const DataHoldEffect*> SubPlayerData_Character::Get_AllDataHoldEffect() const {
    std::vector<const DataHoldEffect*> effects;
    for (const auto& [id, stage] : dataCharacter_Dic) {
        // The pointer leads into the stage's own optional and is no copy.
        if (stage.dataHoldEffect) effects.push_back(&*stage.dataHoldEffect);
    }
    return effects;
}

// Worked out afresh from the lines, with at most one effect for each; _actingHoldEffects is the
// stored result of an earlier call.
std::vector<const DataHoldEffect*> SubPlayerData_Character::Get_EnabledDataHoldEffect_List() const {
    std::vector<const DataHoldEffect*> effects;
    for (const auto& [id, line] : dataEvolSet_Dic) {
        if (const DataHoldEffect* effect = line.Get_CurrentEnabledDataHoldEffect()) effects.push_back(effect);
    }
    return effects;
}

bool SubPlayerData_Character::IsActiveHoldEffect(const DataHoldEffect& effect) const {
    // Compared by effect id and line and not by address, so an effect on one stage also counts as
    // active while another stage of the same line acts with the same id. The same id on another
    // line does not count, nor does an effect without an owner.
    return effect.ownerDataCharacter && std::ranges::any_of(_actingHoldEffects, [&](const DataHoldEffect* acting) {
               return acting->holdEffectId == effect.holdEffectId &&
                      acting->ownerDataCharacter->evolSetId == effect.ownerDataCharacter->evolSetId;
           });
}

Stat SubPlayerData_Character::Get_EnabledSkillEffect_List(const DataCharacter& dragon) const {
    Stat sum;
    const DataEvolutionSet* line = dragon.DataEvolSet();
    if (!line) return sum;
    const auto [type, attributeId] = std::pair(line->CharacterType(), line->AttributeId());
    for (const DataSkill* skill : _allSkills) {
        // Owners are compared by line, so skills of the dragon's other stages count as well as its
        // own.
        if (skill->subTableItem->isTeamSkill || skill->ownerDataCharacter->DataEvolSet() == line)
            skill->dataAbility.AddTo(sum, type, attributeId);
    }
    return sum;
}

Stat SubPlayerData_Character::Get_EnabledDataHoldEffect_List(const DataCharacter& dragon) const {
    Stat sum;
    const DataEvolutionSet* line = dragon.DataEvolSet();
    if (!line) return sum;
    const auto [type, attributeId] = std::pair(line->CharacterType(), line->AttributeId());
    // Unlike skills, these are not tied to a line: each acting effect is offered to the dragon,
    // and AddTo gets its type and element. The cached list is used, so a change of effects shows
    // only after the next refresh.
    for (const DataHoldEffect* effect : _actingHoldEffects) effect->dataAbility.AddTo(sum, type, attributeId);
    return sum;
}
