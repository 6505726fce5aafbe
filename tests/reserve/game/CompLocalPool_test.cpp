/*
 * Checks a pool that hands out copies of a template, first directly and then through a spawner
 * that uses it. Copies are told apart by identity in the first test and merely counted in the
 * second. Both rely on returned copies being hidden rather than destroyed until Clear is called.
 */
#include "client/reserve/game/CompLocalPool.h"

#include "tests/support/WorldTest.h"

namespace {

struct LocalPool : WorldTest {
    /// Bursts of two in the first second, three times.
    const Ref<GameObject> scene = BuildObject(R"(scene
  spark
  pool : CompLocalPool, CompUIParticleSpawner
    container = .
    templateArray = spark
    prefab = spark
    parent = .
    cycle = 3
    interval.constValue = 1
    delay.constValue = 0.5
    count.constValue = 2
    lifeTime.constValue = 0.25
)");
    const Ref<CompLocalPool> pool = scene->GetComponentInChildren<CompLocalPool>();
    const Ref<GameObject> spark = scene->FindBelow("spark");

    // The template has the same name and parent as its copies, so a count of 0 also requires that
    // it is hidden.
    int64_t Shown() const {
        return std::ranges::count_if(scene->Children(),
                                     [](const auto& child) { return child->name == "spark" && child->IsActive(); });
    }
};

TEST_F(LocalPool, GivesTheCopyThatCameBackLast) {
    const Ref<GameObject> first = pool->Spawn(spark, scene), second = pool->Spawn(spark, scene);
    pool->Despawn(first);
    pool->Despawn(second);
    EXPECT_FALSE(second->IsActive());
    EXPECT_EQ(pool->Spawn(spark, scene), second);
    EXPECT_EQ(pool->Spawn(spark, scene), first);
    pool->DespawnAll();
    EXPECT_EQ(Shown(), 0);
    pool->Clear();
    // Clear's destruction takes effect by the next step, and one of no length is enough. The
    // template must survive it.
    world.Step(0);
    EXPECT_FALSE(first || second);
    EXPECT_TRUE(spark);
}

TEST_F(LocalPool, SparksInThreeShortBursts) {
    std::string seen;
    for (int32_t tenth = 0; tenth < 50; ++tenth) {
        world.Step(0.1);
        seen += std::to_string(Shown());
    }
    EXPECT_EQ(std::ranges::count(seen, '0') + std::ranges::count(seen, '2'), 50) << seen;
    // The delay of 0.5 puts the first burst into the sixth reading. Each burst lives 0.25 seconds
    // and is seen in three readings of 0.1, so three bursts make 9.
    EXPECT_EQ(seen.find('2'), 5u) << seen;
    EXPECT_EQ(std::ranges::count(seen, '2'), 9) << seen;
}

}  // namespace
