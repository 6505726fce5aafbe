#include "engine/Effect.h"

#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "tests/support/HeardLog.h"
#include "tests/support/Seen.h"
#include "tests/support/WorldTest.h"

using testing::ElementsAre;

namespace {

constexpr char kEffects[] = R"(
effect toss
dot  delay 0.5  life 1 1  from 10 0 0  speed 200 200  toward 0 0  gravity 400  drag 2  size 10 30 50

effect pay
dot  count 2  over 1  life 1 1  size 10  gather 0.5  end glint

effect glint
dot  life 0.25 0.25  from 0 20 0  size 10
)";

class EffectAudience : public Component {
public:
    std::vector<std::string> heard;

    Routine CR_Await(Playing effect) {
        if (co_await effect.Until("first")) heard.push_back("first");
        heard.push_back(co_await effect ? "ended" : "broken off");
    }

    FIELDS(EffectAudience);
};
COMPONENT(EffectAudience);

class EffectTest : public WorldTest {
protected:
    EffectTest() {
        Content::Put("fx/effects.txt", kEffects);
        Content::Put("pictures/fx/dot.svg", PlainPicture(64, 64, "#ffffff"));
        purse->SetPosition({1000, 620, 0});
    }

    void Await(Playing effect) { audience->StartRoutine(audience->CR_Await(effect)); }

    Ref<Camera> camera = MakeFrontCamera();
    Ref<EffectAudience> audience = Make<EffectAudience>();
    Ref<GameObject> foe = GameObject::Create("foe"), purse = GameObject::Create("purse", Make<Canvas>()->Object());
};

TEST_F(EffectTest, AParticleFliesFallsAndGrowsAsItsLineSays) {
    ShowEffect("toss", foe, {.scale = 2, .speed = 2, .offset = {0, 1, 0}});
    DestroyNow(foe);
    world.Step(0.2);
    EXPECT_TRUE(SeenArea().IsEmpty());

    world.Step(0.3);  // half a second old: it has glided 63.2 units, and fallen 36.8
    EXPECT_THAT(SeenArea(), IsAbout(640 + 2 * 73.2 - 30, 340 + 2 * 36.8 - 30, 60, 60));
}

TEST_F(EffectTest, GathersFromTheWorldAtAGoalOnACanvas) {
    Await(ShowEffect("pay", foe, {.goal = purse}));
    world.Step(0.99);
    EXPECT_THAT(audience->heard, ElementsAre());
    world.Step(0.01);
    EXPECT_THAT(audience->heard, ElementsAre("first"));

    world.Step(0.6);
    EXPECT_THAT(SeenArea(), IsAbout(995, 115, 10, 10)) << "the glint of the second";
    world.Step(0.15);
    EXPECT_THAT(audience->heard, ElementsAre("first", "ended"));
    EXPECT_TRUE(SeenArea().IsEmpty());
}

TEST_F(EffectTest, OverACanvasItTakesRealTimeAndNeedsNoCamera) {
    DestroyNow(camera->Object());
    Time::SetSpeed(0);
    Await(ShowEffect("glint", purse));
    Await(ShowEffect("glint", foe));
    Step();
    EXPECT_THAT(SeenArea(), IsAbout(995, 115, 10, 10));
    world.Step(3);
    EXPECT_THAT(audience->heard, ElementsAre("first", "ended"));
}

TEST_F(EffectTest, TheComponentCarriesARiderAndEndsWhenHidden) {
    const Ref<Effect> effect = Make<Effect>("sparkle", purse->Parent());
    effect->effect = "pay";
    effect->goal = purse;
    effect->repeats = true;
    Await(effect->Play());

    world.Step(0.75);
    EXPECT_NEAR(effect->Rider().x, (640 + 1000) / 2, 0.01);
    world.Step(0.25);
    EXPECT_NEAR((effect->Rider() - purse->Position()).Length(), 0, 0.01);

    world.Step(10);
    EXPECT_THAT(audience->heard, ElementsAre("first"));
    effect->Object().SetActive(false);
    Step();
    EXPECT_THAT(audience->heard, ElementsAre("first", "broken off"));
}

TEST_F(EffectTest, ABeamStretchesItsParticlesAroundTheirMiddles) {
    const Ref<Effect> beam = Make<Effect>("beam", purse->Parent());
    beam->effect = "glint";
    beam->lengthScale = 5;
    beam->Play();
    Step();
    EXPECT_THAT(SeenArea(), IsAbout(640 - 25, 375, 50, 10));
}

TEST_F(EffectTest, BrokenMissingAndEndlessOnesStillEnd) {
    HeardLog log;
    Content::Put("fx/effects.txt",
                 "effect bad\ndot life 9 9\ndot speed 3\neffect chain\ndot count 50 life 0.1 0.1 end chain");
    for (const char* name : {"bad", "unknown", "chain"}) {
        Await(ShowEffect(name, foe));
        world.Step(0.4);
        EXPECT_THAT(std::exchange(audience->heard, {}), ElementsAre("first", "ended")) << name;
    }
    EXPECT_THAT(log.Take(), ElementsAre("fx/effects.txt:3: speed is missing"));
}

}  // namespace
