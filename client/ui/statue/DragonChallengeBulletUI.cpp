/*
 * Flies a shot in a straight line to the target, tells its owner on arrival, plays the burst and
 * destroys itself.
 */
#include "client/ui/statue/DragonChallengeBulletUI.h"

#include "client/game/motion/QVAnimationUI.h"

COMPONENT(DragonChallengeBulletUI);

static constexpr float kShortestFlight = 0.05f;  // seconds

void DragonChallengeBulletUI::Launch(Vector2 start, Vector2 target, std::string_view bulletAniName, bool isClear,
                                     bool isCash, Callback<> onArrive) {
    graphic->Play(bulletAniName, {.blendTime = 0});
    const std::string arrival = isCash ? "special_success" : isClear ? "normal_success" : "normal_fail";
    StartRoutine(CR_Fly(start, target, arrival, std::move(onArrive)));
}

Routine DragonChallengeBulletUI::CR_Fly(Vector2 start, Vector2 target, std::string arrival, Callback<> onArrive) {
    // 900 units take 0.5 seconds at a speed of 1800. The lower bound also keeps the divisor below
    // from being 0 when start and target are the same.
    const float duration = std::max((target - start).Length() / speed, kShortestFlight);
    for (float t = 0; t < 1; t += Time::UnscaledDelta() / duration) {
        const Vector2 place = start + (target - start) * t;
        Object().SetLocalPosition({place.x, place.y, 0});
        co_await NextFrame();
    }
    // The loop stops short of the target, so the last bit is set here.
    Object().SetLocalPosition({target.x, target.y, 0});
    onArrive();
    co_await graphic->Play(arrival);
    Destroy(Object());
}
