#include "client/reserve/kernel/ParticleEffectSpawner.h"

#include "engine/Effect.h"
#include "tests/support/WorldTest.h"

using ParticleEffectSpawnerTest = WorldTest;

TEST_F(ParticleEffectSpawnerTest, TheCopyGoesWithItsLastEffect) {
    const auto original = Make<Effect>("burst");
    Make<Effect>("slow sparks", original->Object())->speed = 0.5f;
    original->Object().SetActive(false);
    const auto hero = Make<Effect>("hero");
    hero->order = 100;

    const auto copy = ParticleEffectSpawner::Create(original->Object(), hero->Object(), hero, {0, 3, 0});
    EXPECT_EQ(copy->LocalPosition(), (Vector3{0, 3, 0}));
    EXPECT_EQ(copy->GetComponent<Effect>()->order, 100 + original->order);
    Advance(0.5);
    EXPECT_TRUE(copy);
    Advance(0.2);
    EXPECT_FALSE(copy);
}
