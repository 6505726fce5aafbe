/*
 * Runs a fight as a routine: the hero bites until the foe's life is used up, then the foe dies,
 * coins fly and the gold gauge fills.
 */
#include "tests/gallery/Duel.h"

#include "engine/Effect.h"

COMPONENT(Duel);

Routine Duel::CR_Fight() {
    while (life->value > 0) {
        const Playing bite = hero->Play("attack");
        if (co_await bite.Until("hit")) {  // false if something ended the bite before
            foe->Play("hit");
            ShowEffect("fire", foe->Object(), {.offset = {0, 3, 0}});
            Tween(life, &Gauge::value, life->value - 0.5f, 0.3f);
        }
        // Waits out the rest of the bite; otherwise the next would start 0.2 seconds after the
        // hit.
        co_await bite;
        co_await Seconds(0.2);
    }
    co_await foe->Play("die").Until("gone");
    const Playing coins = ShowEffect("coins", foe->Object(), {.goal = gold->Object()});
    hero->Play("win");
    co_await coins.Until("first");  // it has arrived
    co_await Tween(gold, &Gauge::value, 1, 0.6f, {.ease = Ease::OutBack});
}
