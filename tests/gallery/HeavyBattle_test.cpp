/*
 * Builds the battle from the gallery's content, lets it get going and then counts what further
 * steps allocate.
 */
#include "engine/Figure.h"
#include "engine/content/Content.h"
#include "engine/templates/Templates.h"
#include "tests/support/Allocations.h"
#include "tests/support/WorldTest.h"

namespace {

using HeavyBattleTest = WorldTest;

TEST_F(HeavyBattleTest, AsksForNoMemoryOnceItIsUnderWay) {
    Content::Mount(Content::InProject("tests/gallery/content"));
    const Ref<GameObject> battle = BuildObject("HeavyBattle");
    Advance(20);
    // 73 + 12 dragons, 50 foes and the boss.
    EXPECT_EQ(battle->GetComponentsInChildren<Figure>().size(), 136);
    EXPECT_EQ(CountAllocations([&] { Step(10); }), 0);
}

}  // namespace
