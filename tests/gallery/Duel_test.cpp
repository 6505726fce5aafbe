/*
 * Plays the duel to its end and checks gauges, clips and pixels of the drawn picture. It runs
 * twice, with 300 steps of 0.02, 6 in all, and with 300 steps of 3, so the result must not hang on
 * the step.
 */
#include "tests/gallery/Duel.h"

#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/templates/Templates.h"
#include "tests/support/WorldTest.h"

namespace {

using DuelTest = WorldTest;

TEST_F(DuelTest, TheDragonWinsAndTakesTheGoldWhateverTheSteps) {
    Content::Mount(Content::InProject("tests/gallery/content"));
    for (const double step : {0.02, 3.0}) {
        const Ref<Duel> duel = BuildObject("Duel")->GetComponent<Duel>();
        Step();
        const Rgba foeSkin = Draw::Read().At(820, 350);
        EXPECT_GT(foeSkin.g, foeSkin.r + 30);
        EXPECT_NEAR(duel->life->Object().Position().x, 820, 5);

        for (int frame = 0; frame < 300; ++frame) world.Step(step);
        EXPECT_EQ(duel->life->value, 0);
        EXPECT_EQ(duel->gold->value, 1);
        EXPECT_EQ(duel->hero->Clip(), "win");
        EXPECT_EQ(duel->foe->Clip(), "die");
        const Rgba sand = Draw::Read().At(820, 470);
        EXPECT_GT(sand.r, sand.g);
        // Each pass builds its own duel, so the old one must go before the next picture is read.
        DestroyNow(duel->Object());
    }
}

}  // namespace
