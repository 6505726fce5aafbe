#include "client/DOduradira/Services/JStepController.h"

#include "tests/support/WorldTest.h"

namespace {

class JStepControllerTest : public WorldTest {
protected:
    void Add(int32_t group, char name) {
        steps->Add(group,
                   {steps,
                    [this](std::shared_ptr<StepInfo> step) {
                        heard += std::any_cast<char>(step->passthroughObjectParams[0]);
                        started[heard.back()] = step;
                    }},
                   {name});
    }
    void Play() {
        steps->Play({steps, [this] { heard += '!'; }});
    }
    void Complete(char name) { started.at(name)->Complete(), Step(); }

    Ref<JStepController> steps = JStepController::Create();
    std::map<char, std::shared_ptr<StepInfo>> started;
    std::string heard;
};

TEST_F(JStepControllerTest, AGroupWaitsForAllStepsBeforeIt) {
    Add(0, 'a'), Add(0, 'b'), Add(3, 'c');
    Play(), Play();
    Complete('b');
    EXPECT_EQ(heard, "ab");
    Complete('a');
    EXPECT_EQ(heard, "abc");
    Complete('c');
    Play();
    Step(2);
    EXPECT_EQ(heard, "abc!");
}

TEST_F(JStepControllerTest, SkipsRemovesAndStops) {
    Add(0, 'a'), Add(1, 'b'), Add(2, 'c'), Add(3, 'd');
    steps->Remove(2);
    Play();
    steps->Skip(7);
    steps->Skip(0);
    EXPECT_EQ(heard, "ab");
    Complete('b');
    Step();
    EXPECT_EQ(heard, "abd");

    steps->StopAll();
    Complete('d');
    EXPECT_EQ(heard, "abd");
}

}  // namespace
