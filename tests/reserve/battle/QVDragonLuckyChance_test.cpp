/*
 * Throws of coins and dice are judged, turned into conditions on a fighter, and shown on the
 * screen. Most tests hand in a finished LuckyChanceResult, so their outcome is fixed; the last one
 * makes a real throw and can only check the range of the dice. The judging needs no fighter, the
 * applying does, and the showing needs the canvas to exist first.
 */
#include "client/reserve/battle/QVDragonLuckyChance.h"

#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/reserve/battle/IQVCompSkill.h"
#include "client/ui/labels/LuckyChanceLabels.h"
#include "engine/Widgets.h"
#include "tests/battle/FightTest.h"

namespace {

using enum eLuckyCoinCondition;

class QVDragonLuckyChanceTest : public FightTest {};

// Unless told otherwise, the coins count the fronts before the first back: Front, Back, Front
// gives 1, which falls short of the 2 asked for. Sum counts all fronts and gives 2.
TEST_F(QVDragonLuckyChanceTest, CoinsCountFromTheStartOrAll) {
    const Ref<QVDragonLuckyChanceCoin> coins = Make<QVDragonLuckyChanceCoin>();
    const LuckyChanceResult thrown{.coins = {Front, Back, Front}};
    coins->conditionValue = 2;
    EXPECT_EQ(coins->GetResult(thrown), 1);
    EXPECT_FALSE(coins->IsConditionOK(thrown));
    coins->resultType = eLuckyChangeResultType::Sum;
    EXPECT_EQ(coins->GetResult(thrown), 2);
    EXPECT_TRUE(coins->IsConditionOK(thrown));
}

TEST_F(QVDragonLuckyChanceTest, TheSumOfTheDiceIsCompared) {
    const Ref<QVDragonLuckyChanceDice> dice = Make<QVDragonLuckyChanceDice>();
    dice->conditionValue = 7;
    using enum eCheckValueCondition;
    // Each digit stands for one throw, 2 + 4, 2 + 5 and 2 + 6, that is 6, 7 and 8 against the
    // value 7. So "110" means that 6 and 7 pass and 8 does not.
    const std::pair<eCheckValueCondition, std::string> cases[] = {
        {Less, "100"}, {LessEqule, "110"}, {Equle, "010"}, {More, "001"}, {MoreEqule, "011"}};
    for (const auto& [condition, expected] : cases) {
        dice->condition = condition;
        std::string isOk;
        for (const int second : {4, 5, 6}) isOk += dice->IsConditionOK({.dices = {2, second}}) ? '1' : '0';
        EXPECT_EQ(isOk, expected) << PrintValue(condition);
    }
}

TEST_F(QVDragonLuckyChanceTest, AThrowMakesAConditionStronger) {
    const Ref<QVDragonLuckyChanceDice> dice = Make<QVDragonLuckyChanceDice>();
    const Ref<ConditionObject> rage = Make<ConditionObject>();
    rage->stateList.resize(1);
    rage->stateList[0].statOption.enabled = true;
    rage->stateList[0].statOption.addAttack = 0.1f;
    dice->buffData = rage;
    dice->usingMulipleEffectByResult = true;
    CompActor& ember = Wake("ember");
    // The effect is still the default here, which adds no condition, whatever buffData holds.
    dice->Apply(ember, ember, {.dices = {3, 4}});
    EXPECT_TRUE(ember.Conditions().empty());
    dice->effect = eLuckyChanceEffect::AddEffect;
    dice->Apply(ember, ember, {.dices = {3, 4}});
    // The sum of the dice multiplies the condition: 0.1 * (3 + 4) = 0.7.
    EXPECT_FLOAT_EQ(float(ember.GetPartyMember()->conditonStat.Attack), 0.7f);
}

TEST_F(QVDragonLuckyChanceTest, AThrowIsShownAndToldInTheNextFrame) {
    JInGameGUICanvas::Create();
    const Ref<QVDragonLuckyChanceDice> dice = Make<QVDragonLuckyChanceDice>();
    dice->drowCount = 3;
    std::vector<int32_t> told;
    const IQVCompSkill::OnThrown note(dice.Get(), [&](const LuckyChanceResult& result) { told = result.dices; });
    dice->StartRoutine(IQVCompSkill::UpdateLuckyChance(dice->Object(), dice, note));
    // Starting the routine does not report the throw yet; the listener hears of it one frame
    // later.
    EXPECT_TRUE(told.empty());
    Step();
    EXPECT_THAT(told, testing::SizeIs(3));
    EXPECT_THAT(told, testing::Each(testing::AllOf(testing::Ge(1), testing::Le(6))));

    const auto label = JInGameGUICanvas::Instance()->Object().GetComponentInChildren<CompInGameGUIDragonDiceChance>();
    ASSERT_TRUE(label);
    // The label comes up empty. Its pictures, one for each die, are there 0.35 seconds later, and
    // after a further 1.2 seconds it has switched itself off.
    EXPECT_EQ(label->Object().GetComponentsInChildren<Image>().size(), 0u);
    Advance(0.35);
    EXPECT_EQ(label->Object().GetComponentsInChildren<Image>().size(), 3u);
    Advance(1.2);
    EXPECT_FALSE(label->Object().IsActive());
}

}  // namespace
