/*
 * Tests the second name in a dragon search entry: it stays empty for an unknown or Common dragon
 * and names the default skin for an Uncommon one. The dragons come from the game's tables, so both
 * rarities need at least one entry there.
 */
#include "client/reserve/screens/WindowTabs.h"

#include "client/DOduradira/Text.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

namespace {

using WindowTabsTest = ScreenTest;

TEST_F(WindowTabsTest, OnlyAnUncommonDragonGetsTheNameOfItsSkin) {
    const auto item = BuildObject("CompGUITab_DragonSearchItem")->GetComponent<CompGUITab_DragonSearchItem>();
    const auto& characters = Tables().Get<SubTable_Character>();
    // An id that is in no table must be survived, and the same item must work afterwards.
    item->Set("NoSuchDragon");
    item->Set(characters.Get_ItemList(CharacterType::Common).at(0)->id);
    EXPECT_EQ(TextOf("subNameText"), "");

    const SubTableItem_Character& dragon = *characters.Get_ItemList(CharacterType::Uncommon).at(0);
    item->Set(dragon.id);
    EXPECT_EQ(TextOf("subNameText"), Text(dragon.EvolutionSetSubTableItem->DefaultSkinSubTableItem()->strId_Name));
}

}  // namespace
