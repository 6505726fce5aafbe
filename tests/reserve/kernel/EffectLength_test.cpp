/*
 * Checks that an effect is stretched to the depth of its target, carries its hit point there, and
 * keeps both when the target is destroyed.
 */
#include "client/reserve/kernel/EffectLength.h"

#include "engine/Effect.h"
#include "tests/support/WorldTest.h"

using EffectLengthTest = WorldTest;

TEST_F(EffectLengthTest, ReachesItsTargetAndOutlivesIt) {
    const auto beam = Make<EffectLength>();
    beam->Object().SetPosition({0, 0, 2});
    beam->renderer = {beam->Object().AddComponent<Effect>()};
    beam->targetObject = GameObject::Create("foe");
    beam->targetObject->SetPosition({7, 7, 12});
    beam->useHitPointEffect = true;
    beam->hitPointEffect = GameObject::Create("sparks");
    beam->hitPointEffectPosition = {1, 2, 3};
    Step();
    DestroyNow(beam->targetObject);
    Step();
    // Only depth counts: 12 - 2 = 10. Half of it is the length scale, and the 10 itself replaces
    // the 3 in the hit point's position.
    EXPECT_EQ(beam->renderer[0]->lengthScale, 5);
    EXPECT_EQ(beam->hitPointEffect->Position(), (Vector3{1, 2, 10}));
}
