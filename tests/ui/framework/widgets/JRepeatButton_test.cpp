/*
 * Holds a button down in simulated frames and checks the rhythm of its clicks. The fixture notes
 * the hold time at each click, so a test can compare the gaps between them, and it counts the
 * reported ends of the repeat.
 */
#include "client/ui/framework/widgets/JRepeatButton.h"

#include "tests/support/CanvasTest.h"

namespace {

struct RepeatButton : CanvasTest {
    RepeatButton() {
        button->onClick.Add(button, [this] { clicks.push_back(held); });
        button->OnRepeatEnded.Add(button, [this] { ++ends; });
    }
    void Hold(double seconds) {
        // The counter is a member because the click handler reads it while Step runs.
        for (held = 0; held < seconds; held += kFrame) Step();
    }

    Ref<JRepeatButton> button = Put<JRepeatButton>("button", {0, 0, 100, 100});
    std::vector<double> clicks;
    double held = 0;
    int ends = 0;
};

TEST_F(RepeatButton, ClicksFasterTheLongerItIsHeldAndNotOnceMoreAtItsRelease) {
    Step();
    Press({50, 50});
    Hold(0.45);
    EXPECT_EQ(clicks.size(), 0);
    Hold(2);
    const size_t repeated = clicks.size();
    EXPECT_GT(repeated, 6);
    EXPECT_LT(clicks.back() - clicks[repeated - 2], 0.13);
    Lift({50, 50});
    Step(2);
    EXPECT_EQ(clicks.size(), repeated);
    EXPECT_GT(ends, 0);
}

TEST_F(RepeatButton, AShortTapIsOneClick) {
    Step();
    Press({50, 50});
    Step(2);
    Lift({50, 50});
    Step(2);
    EXPECT_EQ(clicks.size(), 1);
}

}  // namespace
