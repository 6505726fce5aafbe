#include <gmock/gmock.h>

#include "engine/World.h"
#include "tests/battle/Battlefield.h"

namespace {

constexpr double kFrame = 0.02;

struct Outcome {
    double seconds = 0;
    bool hasWon = false;
    double healthLeft = 0;
    uint64_t trace = 0;
};

/// A party of dragons against monsters and their king, until one side is down.
Outcome FightOut(uint64_t seed, bool isSeen = false) {
    World world;
    Battlefield::PrepareServices();
    Battlefield field(seed, {.isSeen = isSeen});
    field.Muster({"ember", 4});
    field.Muster({"common_09", 3});
    field.Muster({"slime", 10});
    field.Muster({"king", 1, 6000});
    Outcome outcome;
    while (!field.good.IsAllDeath() && !field.evil.IsAllDeath() && outcome.seconds < 120) {
        world.Step(kFrame);
        outcome.seconds += kFrame;
    }
    outcome.hasWon = field.evil.IsAllDeath();
    outcome.healthLeft = field.good.TotalHp() / field.good.TotalMaxHp();
    outcome.trace = field.Trace();
    return outcome;
}

TEST(Fight, DragonsBeatMonstersAtACost) {
    const Outcome outcome = FightOut(7);
    EXPECT_TRUE(outcome.hasWon);
    EXPECT_LT(outcome.seconds, 60);
    EXPECT_GT(outcome.healthLeft, 0.1);
    EXPECT_LT(outcome.healthLeft, 0.99);
}

TEST(Fight, GoesTheSameWayForTheSameSeedDrawnOrNot) {
    const uint64_t trace = FightOut(7).trace;
    EXPECT_EQ(FightOut(7).trace, trace);
    EXPECT_EQ(FightOut(7, true).trace, trace);
    EXPECT_NE(FightOut(8).trace, trace);
}

}  // namespace
