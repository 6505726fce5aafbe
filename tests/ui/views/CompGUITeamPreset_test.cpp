/*
 * Checks that the team view lays out enough places for its dragons or its world, using a small
 * layout with hidden templates.
 */
#include "client/ui/views/CompGUITeamPreset.h"

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "tests/ScreenTest.h"

namespace {

class TeamPreset : public ScreenTest {};

TEST_F(TeamPreset, ShowAPlaceForEachDragonThatMayFight) {
    const auto team = Build<CompGUITeamPreset>(R"(
  lockIconGroup
    template : Image hidden
  openIconGroup = none
  charIconGroup
    template : CompGUICharacter hidden
)");
    std::vector<Ref<const DataCharacter>> dragons;
    for (const auto& [id, line] : MyPlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic)
        dragons.push_back(line.Get_BestDataCharacter());
    // The layout has no openIconGroup, so index 0 is the group of lock icons and index 1 that of
    // the dragons.
    const auto groups = team->Object().GetComponentsInChildren<CompElementGroup>();
    const auto shown = [&](size_t count) {
        team->Set({dragons.begin(), dragons.begin() + int64_t(count)});
        team->Refresh();
        return std::pair(groups[0]->Get_Element_List(false).size(), groups[1]->Get_Element_List(false).size());
    };
    // Seven dragons get twelve places, while three, or none at all, get six. The largest team
    // comes first, so the later calls also have to take places and dragons away again.
    EXPECT_EQ(shown(7), std::pair(size_t(12), size_t(7)));
    EXPECT_EQ(shown(3), std::pair(size_t(6), size_t(3)));
    EXPECT_EQ(shown(0), std::pair(size_t(6), size_t(0)));
    team->Set(WorldId::AncientRuin_Fire, WorldId::AncientRuin_Fire);
    team->Refresh();
    EXPECT_EQ(groups[0]->Get_Element_List(false).size(), 12u);
}

}  // namespace
