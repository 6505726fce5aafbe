/*
 * Keeps a team's members and its number of places, and draws both as rows of elements. The Set
 * overloads only store, so a Refresh has to follow, while Show does both. With a mode the number
 * of places is looked up, and with a bare list it is inferred from the size.
 */
#include "client/ui/views/CompGUITeamPreset.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/ISet.h"

COMPONENT(CompGUITeamPreset);

void CompGUITeamPreset::Set(std::string_view worldId, std::string_view teamPresetId) {
    Set(WorldId::GetModeId(worldId), teamPresetId);
}

void CompGUITeamPreset::Set(ModeId modeId, std::string_view teamPresetId) {
    const auto dragons = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(teamPresetId);
    const auto members = dragons->Get_DataCharacter_List();
    charId_List.assign(members.begin(), members.end());
    maxCount = SubPlayerData_Character::Get_UncommonMaxCount(modeId);
}

void CompGUITeamPreset::Set(std::vector<Ref<const DataCharacter>> characterList) {
    const int32_t usual = SubPlayerData_Character::Get_UncommonMaxCount(ModeId::Campaign);
    // No mode is known here. A list that fits the Campaign maximum gets that many places, and a
    // longer one gets the AncientRuin maximum. If the former were 6, a list of 4 would still show
    // 6 places.
    maxCount = int32_t(characterList.size()) <= usual
                   ? usual
                   : SubPlayerData_Character::Get_UncommonMaxCount(ModeId::AncientRuin);
    charId_List = std::move(characterList);
}

void CompGUITeamPreset::Show(const DataTeamPreset& team) {
    const auto members = team.Get_DataCharacter_List();
    Set({members.begin(), members.end()});
    Refresh();
}

void CompGUITeamPreset::Refresh() {
    for (const Ref<CompElementGroup>& places : {lockIconGroup, openIconGroup}) {
        if (places) places->Get_Element_List(maxCount, false, true);
    }
    const auto elements = charIconGroup->Get_Element_List(int32_t(charId_List.size()), false, true);
    for (size_t i = 0; i < elements.size(); ++i) {
        // An empty member still takes up its element, so those after it keep their positions. Its
        // views are handed nothing.
        if (!charId_List[i]) continue;
        const DataCharacter& dragon = *charId_List[i];
        if (usePlayerData)
            HandTo<const DataCharacter*>(*elements[i], &dragon);
        else
            HandTo<const SubTableItem_Character*>(*elements[i], &dragon.CharSubTableItem());
        // Whichever datum went out above, the id follows as std::any, the form that CompGUIDeliver
        // keeps for a button.
        HandTo<std::any>(*elements[i], dragon.characterId);
    }
}

void CompGUITeamPreset::Clear() {
    for (const Ref<CompElementGroup>& group : {lockIconGroup, openIconGroup, charIconGroup}) {
        if (group) group->Clear();
    }
}
