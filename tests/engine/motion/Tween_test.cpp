#include "engine/motion/Tween.h"

#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class TweenedDial : public Component {
public:
    float value = 0;
    int64_t count = 0;
    Color color;
    std::vector<std::string> ends;

    Routine CR_Await(Playing playing) { ends.push_back(co_await playing ? "ended" : "broken off"); }

    FIELDS(TweenedDial);
};
COMPONENT(TweenedDial);

class TweenTest : public WorldTest {
protected:
    static constexpr Timing kEvenly{.ease = Ease::Linear};

    Ref<TweenedDial> dial = Make<TweenedDial>(), watcher = Make<TweenedDial>();
};

TEST(Ease, FollowsTheUsualCurves) {
    // After 0.3 of the time, for In, Out and InOut.
    const float expected[][3] = {{0.1090f, 0.4540f, 0.2061f}, {0.09f, 0.51f, 0.18f},
                                 {0.027f, 0.657f, 0.108f},    {0.0081f, 0.7599f, 0.0648f},
                                 {0.0024f, 0.8319f, 0.0389f}, {0.0078f, 0.875f, 0.0313f},
                                 {0.0461f, 0.7141f, 0.1f},    {-0.0802f, 0.9071f, -0.0788f},
                                 {-0.0039f, 0.875f, 0.0239f}, {0.0694f, 0.6806f, 0.045f}};
    for (int number = 1; number <= 30; ++number) {
        const Ease ease = static_cast<Ease>(number);
        EXPECT_NEAR(Eased(ease, 0.3f), expected[(number - 1) / 3][(number - 1) % 3], 1e-4) << number;
        EXPECT_EQ(Eased(ease, 0), 0);
        EXPECT_EQ(Eased(ease, 1), 1);
        if (number % 3 == 0) EXPECT_NEAR(Eased(ease, 0.7f), 1 - Eased(ease, 0.3f), 1e-5) << number;
    }
}

TEST_F(TweenTest, GoesFromThePresentValueToExactlyTheGoalWithoutAFrameTooMany) {
    dial->value = 10;
    const Playing change = Tween(dial, &TweenedDial::value, 0.1f, 0.3f, kEvenly);
    Tween(dial, &TweenedDial::count, 9'007'199'254'740'993, 0.3f);
    Tween(dial, &TweenedDial::color, {0, 0, 0, 0}, 0.2f, kEvenly);

    Advance(0.1);
    EXPECT_NEAR(dial->value, 6.7, 1e-4);
    EXPECT_NEAR(dial->color.a, 0.5, 1e-4);
    EXPECT_NEAR(change.Time(), 0.1, 1e-5);

    Advance(0.2);
    EXPECT_FALSE(change);
    EXPECT_EQ(dial->value, 0.1f);
    EXPECT_EQ(dial->count, 9'007'199'254'740'993);
}

TEST_F(TweenTest, ChangesInARowLoseNoTimeHoweverLongTheSteps) {
    for (const int steps : {1, 2, 7, 35}) {
        dial->value = 0;
        dial->StartRoutine([this]() -> Routine {
            for (int goal = 1; goal <= 4; ++goal) co_await Tween(dial, &TweenedDial::value, float(goal), 0.1f, kEvenly);
        });
        for (int i = 0; i < steps; ++i) world.Step(0.35 / steps);
        EXPECT_NEAR(dial->value, 3.5, 1e-4) << steps;
        dial->StopAllRoutines();
    }
}

TEST_F(TweenTest, EndsWithinOneStepComeInTheOrderOfTheirTimes) {
    const Playing slow = Tween(dial, &TweenedDial::value, 1, 0.8f);
    watcher->StartRoutine(watcher->CR_Await(slow));
    watcher->StartRoutine([&]() -> Routine {
        co_await MoveTo(dial->Object(), {1, 0, 0}, 0.5f);
        slow.Stop();
    });
    world.Step(3);
    EXPECT_THAT(watcher->ends, ElementsAre("broken off"));
    EXPECT_NEAR(slow.Time(), 0.5, 1e-5);
}

TEST_F(TweenTest, OneThatIsAimedAnewInEachFrameStillMoves) {
    dial->StartRoutine([this]() -> Routine {
        while (true) {
            Tween(dial, &TweenedDial::value, 1, 2 * kFrame, kEvenly);
            co_await NextFrame();
        }
    });
    Step(3);
    EXPECT_NEAR(dial->value, 0.875, 1e-5);
}

TEST_F(TweenTest, WaitsRepeatsAndSwings) {
    std::vector<float> shares;
    const Playing change = Tween({dial, [&](float share) { shares.push_back(share); }}, 1,
                                 {.ease = Ease::InQuad, .delay = 0.75f, .times = 2, .swings = true});
    for (int i = 0; i < 7; ++i) world.Step(0.5);
    EXPECT_THAT(shares, ElementsAre(0.0625f, 0.5625f, 0.5625f, 0.0625f, 0));
    EXPECT_FALSE(change);

    const Playing endless = Tween(dial, &TweenedDial::value, 1, 1, {.ease = Ease::Linear, .times = kForever});
    world.Step(100'000.25);
    EXPECT_TRUE(endless);
    EXPECT_NEAR(dial->value, 0.25, 1e-3);
}

TEST_F(TweenTest, WhateverEndsItIsTold) {
    const std::tuple<std::function<void(Playing)>, const char*, float> cases[] = {
        {[](Playing change) { change.Stop(); }, "broken off", 0.1f},
        {[](Playing change) { change.Finish(); }, "ended", 1},
        {[](Playing change) { change.SetTime(5); }, "ended", 1},
        {[](Playing change) { change.SetSpeed(100); }, "ended", 1},
        {[&](Playing) { MoveTo(dial->Object(), {7, 0, 0}, 0); }, "broken off", 7},
        {[&](Playing) { dial->Object().SetActive(false); }, "broken off", 0.1f},
        {[&](Playing) { dial->Object().SetActive(false), dial->Object().SetActive(true); }, "broken off", 0.1f},
    };
    for (const auto& [end, told, x] : cases) {
        dial = Make<TweenedDial>();
        const Playing change = MoveTo(dial->Object(), {1, 0, 0}, 1, kEvenly);
        ScaleTo(dial->Object(), {2, 2, 2}, 1);
        watcher->StartRoutine(watcher->CR_Await(change));
        Advance(0.1);
        end(change);
        EXPECT_THAT(watcher->ends, ElementsAre()) << "while the one who ended it is at work";
        Step();
        EXPECT_THAT(std::exchange(watcher->ends, {}), ElementsAre(told));
        EXPECT_NEAR(dial->Object().LocalPosition().x, x, 1e-5);
    }

    dial = Make<TweenedDial>();
    watcher->StartRoutine(watcher->CR_Await(Tween(dial, &TweenedDial::value, 1, 1)));
    DestroyNow(dial->Object());
    watcher->StartRoutine(watcher->CR_Await(Tween(dial, &TweenedDial::value, 1, 1)));
    Step();
    EXPECT_THAT(watcher->ends, ElementsAre("broken off", "broken off"));
}

TEST_F(TweenTest, ASetterThatThrowsIsLoggedAndBrokenOff) {
    HeardLog log;
    watcher->StartRoutine(watcher->CR_Await(Tween([](float) { throw std::runtime_error("no dial"); }, 1)));
    Step(3);
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("no dial")));
    EXPECT_THAT(watcher->ends, ElementsAre("broken off"));
}

TEST(Playing, OutlivesItsWorld) {
    Playing change;
    {
        World world;
        change = MoveTo(GameObject::Create("mover"), {1, 0, 0}, 2);
    }
    EXPECT_FALSE(change);
    EXPECT_EQ(change.Length(), 2);
    change.Finish();
}

}  // namespace
