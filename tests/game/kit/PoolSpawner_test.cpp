/*
 * Runs a spawner and a link effect in a test world and checks when things appear and where. The
 * constructor builds one spawner with three entries, and its two callbacks note the rounded spawn
 * times and count the ends. The first two tests play that spawner and compare those notes with the
 * clock; the last one needs only the world.
 */
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/game/kit/JLinkEffect.h"
#include "client/reserve/game/JPoolSpawner.h"
#include "engine/View.h"
#include "engine/content/Content.h"
#include "tests/support/WorldTest.h"

namespace {

class PoolSpawnerTest : public WorldTest {
protected:
    PoolSpawnerTest() {
        Content::Put("templates/Pebble.txt", "Pebble : JPoolObject");
        JResources::Create();
        JPool::Create();
        spawner = BuildObject(R"(JPoolSpawner
  startDelay = 1
  useCreatePool = true
  position = 1 2 3
  spawnInfo_List = none
)")
                      ->GetComponent<JPoolSpawner>();
        // With startDelay 1 the waits add up, so the spawns fall 1, 1.5 and 2 seconds after Play.
        for (const float wait : {0.f, 0.5f, 0.5f})
            spawner->spawnInfo_List.push_back(
                {.jPoolObject = Templates::Original("Pebble")->GetComponent<JPoolObject>(), .waitTime = wait});
        spawner->onCommonSpawned.Add(spawner, [this](Ref<JPoolObject> pebble) {
            times.push_back(std::round(Time::Game() * 10) / 10);
            EXPECT_EQ(pebble->Object().Position(), Vector3(1, 2, 3));
        });
        spawner->onEndSpawn.Add(spawner, [this] { ++ends; });
    }

    Ref<JPoolSpawner> spawner;
    std::vector<double> times;
    int ends = 0;
};

TEST_F(PoolSpawnerTest, SpawnsOneAfterTheOther) {
    spawner->Play();
    Advance(3);
    EXPECT_TRUE(times.empty()) << "an entry without a pool is passed over";
    EXPECT_EQ(ends, 1);

    spawner->Create_Pool();
    const double start = std::round(Time::Game() * 10) / 10;
    spawner->Play();
    Advance(3);
    EXPECT_THAT(times, testing::ElementsAre(start + 1, start + 1.5, start + 2));
    EXPECT_EQ(ends, 2);
    EXPECT_FALSE(spawner->IsSpawning());
}

TEST_F(PoolSpawnerTest, TellsOfAStopOnlyIfItShall) {
    spawner->Create_Pool();
    // Each round stops at 1.2 seconds, after the spawn at 1 and before the one at 1.5, which makes
    // one pebble a round and two in all. The count of ends is 0 after the first round and 1 after
    // the second.
    for (const bool tells : {false, true}) {
        spawner->onEndSpawnEventWhenStop = tells;
        spawner->Play();
        Advance(1.2);
        spawner->Stop();
        Advance(2);
        EXPECT_EQ(ends, tells);
    }
    EXPECT_THAT(times, testing::SizeIs(2));
}

TEST_F(PoolSpawnerTest, ALinkGrowsToItsTargetAndFollowsIt) {
    const auto from = GameObject::Create("from"), to = GameObject::Create("to");
    to->SetPosition({3, 0, 0});
    const auto link = Make<JLinkEffect>();
    link->lineRenderer = Make<Cord>();
    link->lineRenderer->Object().SetPosition({0, 1, 0});
    link->Set(from, to);
    const auto end = [&] { return link->lineRenderer->points.at(1); };
    Advance(0.12);
    EXPECT_NEAR(end().x, 1, 0.3);
    Advance(0.3);
    // Points are relative to the line's own object at height 1, so the target's height 0 reads as
    // -1.
    EXPECT_EQ(end(), Vector3(3, -1, 0));
    to->SetPosition({3, 0, 5});
    Step();
    EXPECT_EQ(end(), Vector3(3, -1, 5));
}

}  // namespace
