// Views of the player's teams

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "client/ui/views/CompGUIView.h"

COMPONENT(CompGUITeamPreset);

// Only the mode of the world matters here: it decides how many places there are.
void CompGUITeamPreset::Set(std::string_view worldId, std::string_view teamPresetId) {
    Set(WorldId::GetModeId(worldId), teamPresetId);
}

// Only stores; nothing is drawn until Refresh. The list of members is copied, so a dragon that
// joins the preset later shows after another Set.
void CompGUITeamPreset::Set(ModeId modeId, std::string_view teamPresetId) {
    const auto dragons = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(teamPresetId);
    const auto members = dragons->Get_DataCharacter_List();
    charId_List.assign(members.begin(), members.end());
    maxCount = SubPlayerData_Character::Get_UncommonMaxCount(modeId);
}

void CompGUITeamPreset::Set(std::vector<Ref<const DataCharacter>> characterList) {
    const int32_t usual = SubPlayerData_Character::Get_UncommonMaxCount(ModeId::Campaign);
    // A bare list names no mode, so its size chooses the limit. If Campaign allowed 5, a list of 5
    // would keep that limit, and one of 6 would take the limit of AncientRuin.
    maxCount = int32_t(characterList.size()) <= usual
                   ? usual
                   : SubPlayerData_Character::Get_UncommonMaxCount(ModeId::AncientRuin);
    charId_List = std::move(characterList);
}

void CompGUITeamPreset::Show(const DataTeamPreset& team) {
    const auto members = team.Get_DataCharacter_List();
    // Takes the overload for a bare list, so the places follow the size of the team and not a
    // world.
    Set({members.begin(), members.end()});
    Refresh();
}

// Places are made up to maxCount, but icons only for the members in the list, so a small team
// leaves places without an icon. The two place groups are optional, the icon group is not.
void CompGUITeamPreset::Refresh() {
    for (const Ref<CompElementGroup>& places : {lockIconGroup, openIconGroup}) {
        if (places) places->Get_Element_List(maxCount, false, true);
    }
    const auto elements = charIconGroup->Get_Element_List(int32_t(charId_List.size()), false, true);
    for (size_t i = 0; i < elements.size(); ++i) {
        // An empty member still takes up its element, so the others keep their position; its views
        // are just handed nothing.
        if (!charId_List[i]) continue;
        const DataCharacter& dragon = *charId_List[i];
        // Views of the player's own dragon and views of a table row take different types, and this
        // flag chooses which of them are fed.
        if (usePlayerData) {
            for (const auto& view : elements[i]->GetComponents<ISet<const DataCharacter*>>()) view->Set(&dragon);
        } else {
            const SubTableItem_Character* row = &dragon.CharSubTableItem();
            for (const auto& view : elements[i]->GetComponents<ISet<const SubTableItem_Character*>>()) view->Set(row);
        }
        // Runs in both cases. Views that take any type get the dragon's id here, not the dragon.
        for (const auto& view : elements[i]->GetComponents<ISet<std::any>>()) view->Set(dragon.characterId);
    }
}

// Empties the groups but keeps the members and maxCount, so a Refresh brings the team back.
void CompGUITeamPreset::Clear() {
    for (const Ref<CompElementGroup>& group : {lockIconGroup, openIconGroup, charIconGroup}) {
        if (group) group->Clear();
    }
}

namespace {

/// The chosen team of a world.
class CompGUIViewTeamPreset : public CompGUIView, public ISet<std::string> {
    void Set(std::string id) override {
        worldId = std::move(id);
        Refresh();
    }
    void Refresh() override {
        // The world can be a field of the layout or come by Set; without either nothing is drawn.
        if (worldId.empty()) return;
        // Fetches the team again at each refresh, since the preset view holds only a copy of its
        // members.
        compGUITeamPreset->Set(worldId, teamPresetId);
        compGUITeamPreset->Refresh();
    }

    Ref<CompGUITeamPreset> compGUITeamPreset;
    std::string worldId, teamPresetId;
    FIELDS(CompGUIViewTeamPreset, compGUITeamPreset, worldId, teamPresetId);
};
COMPONENT(CompGUIViewTeamPreset);

// Lays out as many slots as Campaign allows, whatever team is shown.
class CompGUIViewTeamSlotGroup : public CompGUIView {
    void Refresh() override {
        slotGroup->Get_Element_List(SubPlayerData_Character::Get_UncommonMaxCount(ModeId::Campaign), false, true);
    }

    Ref<CompElementGroup> slotGroup;
    FIELDS(CompGUIViewTeamSlotGroup, slotGroup);
};
COMPONENT(CompGUIViewTeamSlotGroup);

// Keeps the power as a number and not the team, so a refresh repeats the last known value. A new
// value comes only by Set or by the event, and null changes nothing.
class CompGUIViewTeamPowerAmount : public CompGUIView,
                                   public ISet<const DataTeamPreset*>,
                                   public IDataEventTeamPreset_StatChanged {
    void Set(const DataTeamPreset* team) override {
        if (!team) return;
        _power = team->Get_TotalPowerAmount();
        Refresh();
    }
    void OnTeamStatChanged(const DataTeamPreset* team) override { Set(team); }
    void Refresh() override {
        // Tests whether there is a value, not whether it is zero: a team with a power of 0 shows
        // it.
        if (_power) powerAmountText->text = FormatValue(*_power, "n0");
    }

    Ref<Label> powerAmountText;
    std::optional<int64_t> _power;  // none before the first team
    FIELDS(CompGUIViewTeamPowerAmount, powerAmountText);
};
COMPONENT(CompGUIViewTeamPowerAmount);

}  // namespace
