/*
 * Lets real dragons and monsters fight on a bare field, stepping the world by hand, and checks the
 * outcome, its repeatability and its use of memory. The first two tests compare whole fights by
 * their seed and final trace. The memory tests first warm the field up, so that pools and buffers
 * have grown before anything is measured.
 */
#include <gmock/gmock.h>

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/conditions/CompConditionUISystem.h"
#include "engine/World.h"
#include "tests/battle/Battlefield.h"
#include "tests/support/Allocations.h"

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
    Battlefield field(seed, isSeen);
    field.Muster({"dragon_uncommon_046_6", 2});
    field.Muster({"dragon_uncommon_032_6", 2});
    field.Muster({"common_09", 3});
    field.Muster({"mushroom-tree", 6});
    field.Muster({"crab-water", 4});
    field.Muster({"boss-frog-king", 1, 6000});
    Outcome outcome;
    // The limit of 120 seconds, about 6000 frames, ends a fight that nobody wins. Then hasWon
    // stays false, as the monsters still stand.
    while (!field.good.IsAllDeath() && !field.evil.IsAllDeath() && outcome.seconds < 120) {
        world.Step(kFrame);
        outcome.seconds += kFrame;
    }
    // If both sides fall in the same frame this is true as well, but then healthLeft is 0.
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

TEST(Fight, AsksForNoMemoryOnceItIsUnderWay) {
    World world;
    Battlefield field(7, true);
    Destroy(field.stage->GetComponent<CompConditionUISystem>());  // the name of each new condition is a new text
    for (const char* name : {"dragon_uncommon_046_6", "dragon_uncommon_032_6", "common_09", "mushroom-tree",
                             "crab-water", "boss-frog-king"}) {
        field.Muster({name, 5, Battlefield::kForEver, 0});  // all hits cost 1, since another number is a new text, too
    }
    // 3000 frames of 0.02 are 60 seconds of warming up. The 100 frames counted afterwards cover
    // another 2 seconds, in which a single allocation fails the test.
    for (int i = 0; i < 3000; ++i) world.Step(kFrame);  // until most numbers have been seen at once
    EXPECT_EQ(CountAllocations([&] {
                  for (int i = 0; i < 100; ++i) world.Step(kFrame);
              }),
              0);
}

TEST(Fight, AHundredInARowHoldNoMoreMemory) {
    World world;
    Battlefield field(7);
    // Each round musters 8 fighters with 1 hit point and steps 3 seconds. Actors go back to the
    // pool before their members are dropped, and one more step follows before anything is counted.
    const auto fight = [&](int times) {
        for (int i = 0; i < times; ++i) {
            for (const char* name : {"dragon_uncommon_046_6", "common_09", "mushroom-tree", "boss-frog-king"})
                field.Muster({name, 2, 1, 0});
            for (int frame = 0; frame < 30; ++frame) world.Step(0.1);
            JPool::Instance()->DespawnAll();
            for (const Ally* side : {&field.good, &field.evil}) side->party_List[0]->partyMember_List.clear();
            world.Step(0.1);
        }
        return std::pair(CountObjects(), HeapBytes());
    };
    // The first 40 rounds set the level. If each of the 60 that follow kept even a little, the sum
    // would pass the 2 percent allowed.
    const auto [objectsBefore, bytesBefore] = fight(40);
    const auto [objects, bytes] = fight(60);
    EXPECT_LE(objects.first, objectsBefore.first * 1.02);
    EXPECT_LE(bytes, bytesBefore * 1.02);
}

}  // namespace
