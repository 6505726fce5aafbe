/*
 * Checks the short labels that appear over a fighter when a condition is cast on it or refused.
 * The tests never call the system themselves: it only has to exist while conditions are added, and
 * the labels are then read from the canvas, text and animation clip together. Labels of one actor
 * wait for each other, so time must pass in steps to see them in turn.
 */
#include "client/battle/conditions/CompConditionUISystem.h"

#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/battle/control/InGameConfig.h"
#include "client/ui/labels/CompInGameGUIConditionInfo.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"
#include "tests/battle/FightTest.h"

namespace {

class CompConditionUISystemTest : public FightTest {
protected:
    CompConditionUISystemTest() {
        // "Rallied" has no row here and is shown as it stands.
        UseTables({{"System_String", "StrID\tEnglish\nStr_Stat_ImmuneOptionText\tImmune to {0}"}});
        JInGameGUICanvas::Create();
        InGameConfig::Instance().conditionInfoShowInterval = 1;  // longer than one is seen
        condition.nameStrId = "Rallied";
    }
    // The interval was changed on a shared instance, which would otherwise carry over into the
    // next test.
    ~CompConditionUISystemTest() override { InGameConfig::Clear(); }

    /// What is read over fighters now.
    static std::string Labels() {
        std::string texts;
        for (const auto& label :
             JInGameGUICanvas::Instance()->Object().GetComponentsInChildren<CompInGameGUIConditionInfo>())
            texts += label->descText->text + " (" + std::string(label->animator->Clip()) + ") ";
        return texts;
    }

    // Member initializers run before the constructor's body, so the system is there before the
    // canvas is.
    const Ref<CompConditionUISystem> system = Make<CompConditionUISystem>();
    ConditionObject& condition = *Make<ConditionObject>();
    CompActor& ember = Wake("ember");
};

TEST_F(CompConditionUISystemTest, LabelsOfOneActorFollowOneAnother) {
    condition.stateList.resize(3);
    ember.AddCondition(ember, condition, 3);
    condition.isDebuff = true;
    ember.immuneCondition = true;
    ember.AddCondition(ember, condition);
    ember.AddCondition(ember, *Make<ConditionObject>());  // has no name
    std::vector<std::string> seen;
    // Notes a text only when it changes. Two labels shown at once would be read as one joined
    // string and fail the comparison.
    for (double second = 0; second < 2.5; second += kFrame) {
        Step();
        if (const std::string now = Labels(); !now.empty() && (seen.empty() || seen.back() != now)) seen.push_back(now);
    }
    EXPECT_THAT(seen, testing::ElementsAre("Rallied x 3 (Buff) ", "Immune to Rallied (Immune) "));
}

TEST_F(CompConditionUISystemTest, WhoLeavesTakesItsLabelsAlong) {
    CompActor& slime = Wake("slime");
    slime.AddCondition(ember, condition);
    // Neither the first label nor one still waiting behind it may appear after the slime is gone.
    slime.AddCondition(ember, condition);
    slime.Despawn();
    Step();
    EXPECT_EQ(Labels(), "");
}

}  // namespace
