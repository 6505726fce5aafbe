#include "engine/Effect.h"
#include "engine/Figure.h"
#include "engine/Widgets.h"
#include "engine/draw/Draw.h"
#include "engine/templates/Templates.h"
#include "tests/support/WorldTest.h"

namespace {

/// A dragon bites until its foe falls, and takes the gold.
class Duel : public Component {
public:
    void OnEnable() override { StartRoutine(CR_Fight()); }

    Ref<Figure> hero, foe;
    Ref<Gauge> life, gold;
    FIELDS(Duel, hero, foe, life, gold);

private:
    Routine CR_Fight();
};
COMPONENT(Duel);

Routine Duel::CR_Fight() {
    while (life->value > 0) {
        const Playing bite = hero->Play("attack");
        if (co_await bite.Until("hit")) {  // false if something ended the bite before
            foe->Play("hit");
            ShowEffect("fire", foe->Object(), {.offset = {0, 3, 0}});
            Tween(life, &Gauge::value, life->value - 0.5f, 0.3f);
        }
        co_await bite;
        co_await Seconds(0.2);
    }
    co_await foe->Play("die").Until("gone");
    const Playing coins = ShowEffect("coins", foe->Object(), {.goal = gold->Object()});
    hero->Play("win");
    co_await coins.Until("first");  // it has arrived
    co_await Tween(gold, &Gauge::value, 1, 0.6f, {.ease = Ease::OutBack});
}

constexpr char kDuel[] = R"(Duel
  eye : Camera
    fieldOfView = 30
    position = 0 12.3 -45
    rotation = 10 0 0
  sky : Backdrop
    picture = bg/valley_far
    depth = 0.3
  meadow : Backdrop
    picture = bg/valley_near
  hero
    figure = dragon-fire-caldera-adult
    position = -4 0 0
  foe
    figure = boss-king-slime
    position = 6 0 0
    scale = -0.7 0.7 0.7     # it looks to the left
  screen : Canvas
    life : Follow            # the field makes it a Gauge, too
      size = 90 14
      value = 1
      color = berry
      target = foe
      away = 0 9.3 0
    gold
      anchors = 1 1 0 0
      offset = -120 -40
      size = 180 30
      color = honey
      text = Gold
)";

using DuelTest = WorldTest;

TEST_F(DuelTest, TheDragonWinsAndTakesTheGoldWhateverTheSteps) {
    for (const double step : {0.02, 3.0}) {
        const Ref<Duel> duel = BuildObject(kDuel)->GetComponent<Duel>();
        Step();
        const Rgba foeSkin = Draw::Read().At(820, 470);
        EXPECT_GT(foeSkin.g, foeSkin.r + 30);
        EXPECT_NEAR(duel->life->Object().Position().x, 820, 5);

        for (int frame = 0; frame < 300; ++frame) world.Step(step);
        EXPECT_EQ(duel->life->value, 0);
        EXPECT_EQ(duel->gold->value, 1);
        EXPECT_EQ(duel->hero->Clip(), "win");
        EXPECT_EQ(duel->foe->Clip(), "die");
        const Rgba sand = Draw::Read().At(820, 470);
        EXPECT_GT(sand.r, sand.g);
        DestroyNow(duel->Object());
    }
}

}  // namespace
