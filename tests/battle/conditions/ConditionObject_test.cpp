/*
 * Checks the data side of conditions without any fight: which state belongs to a stack, how
 * changes of stats are worded and summed, and how the parameters of a description read their
 * numbers from a condition. The texts depend on two tables, since a stat leads to a string id and
 * that id to the word shown.
 */
#include "client/battle/conditions/ConditionObject.h"

#include "client/battle/conditions/DescParam.h"
#include "client/reserve/battle/DescParams.h"
#include "engine/content/Content.h"
#include "tests/Game.h"

namespace {

class ConditionObjectTest : public GameTest {
protected:
    ConditionObjectTest() {
        UseTables({{"System_String",
                    Tsv("StrID English; Str_Word_Increase up; Str_Word_Reduction down; Str_Condition_Rally Rallied; "
                        "Damage Attack; Defense Defence; Dodge Dodge")
                        .append("Str_UI_ETC_StatValueUpDownText\t{0} {2} by {1}\n")},
                   {"StatType", Tsv("Id StrName; Damage Damage; Defense Defense; Dodge Dodge")}});
    }
};

// State i of the list serves stack i + 1, so 0 and 4 have none here, and asking for them gives
// null instead of a neighbour.
TEST_F(ConditionObjectTest, AStackHasTheStateOfItsPlace) {
    Content::Put("templates/Rally.txt", R"(
Rally : ConditionObject
  nameStrId = Str_Condition_Rally
  excludeClassList = Tanker | Healer
  stateList.0.lockOption = true true
  stateList.1.shieldOption = true 0.04 50
  stateList.2.statOption.addAttack = 0.1)");
    const Ref<ConditionObject> rally = BuildObject("Rally")->GetComponent<ConditionObject>();
    EXPECT_EQ(rally->GetName(), "Rallied");
    EXPECT_EQ(rally->MaxStack(), 3);
    EXPECT_TRUE(rally->IsStun());  // though only with one stack
    EXPECT_FALSE(rally->IsRevive());
    EXPECT_FALSE(rally->GetState(0));
    EXPECT_EQ(rally->GetState(2)->shieldOption.addConst, 50);
    EXPECT_FLOAT_EQ(rally->GetState(3)->statOption.addAttack, 0.1f);
    EXPECT_FALSE(rally->GetState(4));
    EXPECT_FALSE(Make<ConditionObject>()->IsStun());
}

TEST_F(ConditionObjectTest, ChangesOfStatsAreToldInTheOrderOfTheStats) {
    StatOption option;
    option.addDefence = -0.15f;
    // The sign goes into the word and not the number: -0.15 becomes "down" and 15%.
    EXPECT_EQ(option.GetStatStr(StatType::Defense), "Defence down by 15%");
    option = {};
    option.addDodge = 0.05f, option.addAttack = 0.123456f;
    // Attack comes first although dodge was set first; 12.3456 is rounded to two places, and 5
    // gets no decimals.
    EXPECT_EQ(option.GetStatAllStr(), "Attack up by 12.35%, Dodge up by 5%");
    EXPECT_EQ(option.GetStatValue(StatType::Stagger), 0);
}

TEST_F(ConditionObjectTest, AStatThatConditionsHaveChangedComesBackExactly) {
    StatOption buff, debuff;
    buff.addAttack = 0.3f, debuff.addAttack = -0.55f;
    Stat stat;
    buff.AddTo(stat, 1.7f);
    debuff.AddTo(stat, 1);
    // 0.3 * 1.7 - 0.55 = -0.04. The negative factors below undo this, and the comparison with zero
    // is exact: a rounding rest would stay on an actor after its conditions.
    EXPECT_NEAR(stat.Attack, -0.04, 1e-6);
    buff.AddTo(stat, -1.7f);
    debuff.AddTo(stat, -1);
    EXPECT_EQ(stat, Stat::Zero);
}

TEST_F(ConditionObjectTest, DescriptionsFillInWhatOneStackDoes) {
    const Ref<GameObject> texts = BuildObject(R"(
texts
  shield : ShieldRatioDescParam
    stack = 2
  missing : StatDescParam
    stack = 3
  one : StatDescParam
    showAll = false
    statType = Dodge
  length : DurationDescParam)");
    const Ref<ConditionObject> condition = Make<ConditionObject>();
    condition->duration = 2.5f;
    condition->stateList.resize(2);
    condition->stateList[0].statOption.addDodge = -0.2f;
    condition->stateList[1].shieldOption.addRatio = 0.04f;
    std::string told;
    for (const auto& param : texts->GetComponentsInChildren<DescParam>()) told += param->GetParamStr(*condition) + "; ";
    // Stack 2 reads the second state, 0.04 as 4 percent. Stack 3 has no state and yields the error
    // text, while the one without a stack reads the first state.
    EXPECT_EQ(told, "4; [Error]; Dodge down by 20%; 2.5; ");
}

}  // namespace
