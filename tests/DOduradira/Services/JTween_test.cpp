#include "client/DOduradira/Services/JTween.h"

#include "tests/support/WorldTest.h"

namespace {

using enum CurveType;

class JTweenTest : public WorldTest {
protected:
    float X() const { return object->LocalPosition().x; }

    Ref<JCurve> curves = JCurve::Create();
    Ref<JTween> tweens = JTween::Create();
    Ref<GameObject> object = GameObject::Create("moved");
};

TEST_F(JTweenTest, CurvesBetweenTwoTimes) {
    const std::tuple<CurveType, double, double, float> cases[] = {
        {Linear, 20, 15, 0.5f},      {Linear, 20, 25, 1},
        {Linear, 20, 5, 0},          {Linear, 10, 3, 1},
        {EaseInQuad, 20, 15, 0.25f}, {EaseInQuad, 10, 3, 1},
        {EaseOutBounce, 20, 25, 1},  {ShakeHitSine, 20, 11.2, 1},
        {ShakeHitHard, 20, 20, 0},   {CurveType(99), 20, 12, 0.2f},
    };
    for (const auto& [type, end, current, value] : cases) {
        EXPECT_NEAR(curves->Get_EvaluatedValue(type, 10, end, current), value, 1e-4) << int(type) << " at " << current;
    }
}

TEST_F(JTweenTest, WaitsMovesAndTellsBeforeItsLastStep) {
    Time::SetSpeed(0);
    float xWhenTold = 0;
    const Callback<> onComplete{object, [&] { xWhenTold = X(), throw std::runtime_error("ignored"); }};
    tweens->Move(object, {100}, {200}, Linear, 1, {.delay = 0.49f, .onComplete = onComplete, .unscaledTime = true});
    const auto frozen = tweens->Move(GameObject::Create("frozen"), {}, {9}, Linear, 1, {.lateUpdate = true});

    Advance(0.4);
    EXPECT_EQ(X(), 0);
    Advance(0.6);
    EXPECT_NEAR(X(), 151, 0.1);
    Advance(0.6);
    EXPECT_NEAR(xWhenTold, 199, 0.1);
    EXPECT_EQ(X(), 200);
    EXPECT_EQ(frozen->transform->LocalPosition().x, 0);
}

TEST_F(JTweenTest, CallbacksMayDestroyStopAndStart) {
    const Ref<GameObject> doomed = GameObject::Create("doomed");
    int calls = 0;
    tweens->Move(doomed, {}, {1}, Linear, 0, {.onComplete = {object, [&] { DestroyNow(doomed); }}});
    tweens->Move(doomed, {}, {1}, Linear, 0, {.onComplete = {object, [&] { ++calls; }}});
    const auto startAnew = [&] {
        tweens->StopAll();
        tweens->Move(object, {}, {40}, Linear, 0.1f);
    };
    tweens->Move(object, {}, {5}, Linear, 0, {.onComplete = {object, startAnew}});
    tweens->Move(GameObject::Create("stopped"), {}, {1}, Linear, 0, {.onComplete = {object, [&] { ++calls; }}});
    EXPECT_EQ(X(), 5) << "without a duration it is there at once";

    Advance(0.2);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(X(), 40);
}

}  // namespace
