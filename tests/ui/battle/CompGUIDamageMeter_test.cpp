/*
 * Checks how the damage meter shares out damage when one dragon takes the place of another of the
 * same kind.
 */
#include "client/ui/battle/CompGUIDamageMeter.h"

#include "tests/battle/field/FieldTest.h"

namespace {

struct DamageMeterTest : FieldTest {};

TEST_F(DamageMeterTest, WhoHasBeenReplacedByAnotherOfHisLineKeepsHisDamageAndGathersNoMore) {
    CompActor &first = Send(Dragon(0), {}), &second = Send(Dragon(0), {3, 0, 0});
    const auto meter = Build<CompGUIDamageMeter>("\n  itemList x2\n  movePositionList = none");
    meter->Set({first});
    first.onAttack.Raise(first, 100);
    meter->Set({second});
    first.onAttack.Raise(first, 200);
    // Only the first 100 and this 100 count, which makes 50.0 each. Were the 200 counted too, the
    // first would have 75.0.
    second.onAttack.Raise(second, 100);
    Step();
    EXPECT_EQ(TextOf("itemList[0]/dealRatioText"), "50.0");
    EXPECT_EQ(TextOf("itemList[1]/dealRatioText"), "50.0");
}

}  // namespace
