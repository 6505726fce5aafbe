#include "client/reserve/screens/Directors.h"

#include "client/reserve/screens/CompGUIStackBonus.h"
#include "engine/Widgets.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

using Directors = ScreenTest;

TEST_F(Directors, PointsRaiseTheGaugeOfTheirPile) {
    const auto show = Build<CompGUIGetStackPointDirector>();
    EXPECT_THAT(CompGUIGetStackPointDirector::EnabledList(), testing::ElementsAre(show));
    show->startPoint = 20, show->addPoint = 60;
    show->Play();
    EXPECT_EQ(TextOf("addPointText"), "+60%");
    const auto gauge = [] { return ShownAt("chargingProgressSlider")->GetComponent<Slider>()->Value(); };
    EXPECT_LT(gauge(), 0.3f);
    Advance(1);
    EXPECT_FLOAT_EQ(gauge(), 0.8f);
    show->Object().SetActive(false);
    EXPECT_THAT(CompGUIGetStackPointDirector::EnabledList(), testing::IsEmpty());
}

TEST_F(Directors, ABadgeTellsTheNextLevelWhenItsRingIsFull) {
    const auto badge = Build<CompGUILevelUpDirector>();
    int32_t ups = 0;
    badge->onLevelUp.Add(badge, [&] { ++ups; });
    badge->Set(4, 1);
    badge->Play(4, 1, 4, 2);
    Advance(2);
    EXPECT_EQ(TextOf("levelText"), "4");
    badge->Play(4, 2, 5, 0);
    Advance(2);
    EXPECT_EQ(TextOf("levelText"), "5");
    EXPECT_EQ(ups, 1);
}

}  // namespace
