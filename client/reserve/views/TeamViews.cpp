// Views of the player's teams

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "client/ui/views/CompGUIView.h"

namespace {

/// The chosen team of a world.
class CompGUIViewTeamPreset : public CompGUIView, public ISet<std::string> {
    // Replaces the world that the template may have named, then redraws at once. The preset id
    // stays that of the template.
    void Set(std::string id) override {
        worldId = std::move(id);
        Refresh();
    }
    void Refresh() override {
        // Until a world is known, the inner view is left alone.
        if (worldId.empty()) return;
        // World and preset id are handed over on each Refresh, before the inner view is told to
        // redraw, so it draws the pair held here.
        compGUITeamPreset->Set(worldId, teamPresetId);
        compGUITeamPreset->Refresh();
    }

    Ref<CompGUITeamPreset> compGUITeamPreset;
    std::string worldId, teamPresetId;
    FIELDS(CompGUIViewTeamPreset, compGUITeamPreset, worldId, teamPresetId);
};
COMPONENT(CompGUIViewTeamPreset);

class CompGUIViewTeamSlotGroup : public CompGUIView {
    void Refresh() override {
        // The returned list is not used; the call is made for its effect on the group. The number
        // of slots is the campaign's, whatever mode the screen belongs to.
        slotGroup->Get_Element_List(SubPlayerData_Character::Get_UncommonMaxCount(ModeId::Campaign), false, true);
    }

    Ref<CompElementGroup> slotGroup;
    FIELDS(CompGUIViewTeamSlotGroup, slotGroup);
};
COMPONENT(CompGUIViewTeamSlotGroup);

class CompGUIViewTeamPowerAmount : public CompGUIView,
                                   public ISet<const DataTeamPreset*>,
                                   public IDataEventTeamPreset_StatChanged {
    void Set(const DataTeamPreset* team) override {
        if (!team) return;
        // The total is copied, so Refresh can write it again without holding on to the team. A
        // changed team comes back through Set, which reads a new total.
        _power = team->Get_TotalPowerAmount();
        Refresh();
    }
    void OnTeamStatChanged(const DataTeamPreset* team) override { Set(team); }
    void Refresh() override {
        // An optional tells "no team yet" from a power of zero: the first leaves the label alone,
        // the second is written as a number.
        if (_power) powerAmountText->text = FormatValue(*_power, "n0");
    }

    Ref<Label> powerAmountText;
    std::optional<int64_t> _power;  // none before the first team
    FIELDS(CompGUIViewTeamPowerAmount, powerAmountText);
};
COMPONENT(CompGUIViewTeamPowerAmount);

}  // namespace
