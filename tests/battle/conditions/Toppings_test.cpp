/*
 * Checks three small rules of toppings: how a description is filled from its parameters, when the
 * first interval ends, and which side a relation points to.
 */
#include "client/battle/conditions/Toppings.h"

#include "client/reserve/battle/ToppingSystem.h"
#include "tests/Game.h"

namespace {

class ToppingsTest : public GameTest {};

TEST_F(ToppingsTest, ADescriptionIsFilledByItsParametersInTheirOrder) {
    const Ref<GameObject> topping = BuildObject(R"(
BattleToppingObject
  timeOption.interval = 1.5
  chanceOption.chance = 0.25
  stringFormatType = Custom
  customStringFormatter.format = "{0}/{1}/{2}"
  every : TimeIntervalDescParam
  often : ChanceDescParam
  whose : AllyTypeDescParam
  allyRelationType = Me
  descParamList = every | often | whose)");
    // The order of descParamList decides the places: {0} is the interval, {1} the chance of 0.25
    // as a percentage, {2} the relation.
    EXPECT_EQ(topping->GetComponent<BattleToppingObject>()->GetDesc(), "1.5/25/Me");
}

TEST_F(ToppingsTest, ItsFirstTimeComesAfterItsDelay) {
    const Ref<GameObject> topping =
        BuildObject("ActorToppingObject\n  timeOption.delay = 2\n  timeOption.interval = 5");
    // The timer starts at 5 - 2 = 3, so 2 more seconds complete the first interval.
    EXPECT_EQ(topping->GetComponent<ActorToppingObject>()->timeOption.timer, 3);
}

TEST_F(ToppingsTest, ASideIsMeantAsItsToppingSeesIt) {
    using enum AllyFlagsType;
    using enum AllyRelationType;
    EXPECT_EQ(ToppingSystem::GetAllyType(Evil, Enemy), Good);
    EXPECT_EQ(ToppingSystem::GetAllyType(Good, Enemy), Evil);
    // Enemy swaps Good and Evil, and Evil with Me gives Good as well; Neutral stays itself with
    // Our.
    EXPECT_EQ(ToppingSystem::GetAllyType(Evil, Me), Good);
    EXPECT_EQ(ToppingSystem::GetAllyType(Neutral, Our), Neutral);
}

}  // namespace
