#include "engine/Figure.h"

#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/motion/ClipText.h"
#include "tests/support/HeardLog.h"
#include "tests/support/Seen.h"
#include "tests/support/WorldTest.h"

using testing::ElementsAre;

namespace {

bool IsRed(Rgba color) { return color.r > 127 && color.g < 64; }
bool IsGreen(Rgba color) { return color.g > 127 && color.r < 64; }
bool IsBlue(Rgba color) { return color.b > 127 && color.r < 64; }

/// A red body, with a green arm to the right at its top and a blue one to the left.
class FigureTest : public WorldTest {
protected:
    FigureTest() {
        PutDoll("doll", "");
        MakeFrontCamera();
        doll = MakeFigure("doll");
    }

    static void PutDoll(const std::string& name, const std::string& head) {
        const std::string folder = "figures/" + name + "/";
        Content::Put(folder + "figure.txt", head + R"(
            part arm   body  20 -90   20 -100 60 20
            part arm.2 body -20 -90  -80 -100 60 20
            part body  root   0   0  -20 -100 40 100)");
        Content::Put(folder + "body.svg", PlainPicture(40, 100, "#ff0000"));
        Content::Put(folder + "arm.svg", PlainPicture(60, 20, "#00ff00"));
        Content::Put(folder + "arm.2.svg", PlainPicture(60, 20, "#0000ff"));
        Content::Put(folder + "clips.txt", R"(
            weight heavy 2 0.5
            clip idle 1 loop
            clip bow 1
            body turn 0:0 1:90/
            root x 0:0 1:100/
            clip lift 1
            event 0.75 high
            arm y 0:0 1:-100/)");
    }

    static Ref<Figure> MakeFigure(std::string figure, Ref<GameObject> parent = {}) {
        const Ref<GameObject> object = GameObject::CreateAsleep("figure", parent);
        const Ref<Figure> made = object->AddComponent<Figure>();
        made->figure = figure;
        made->hasShadow = false;
        object->Wake();
        return made;
    }

    Ref<Figure> doll;
};

TEST_F(FigureTest, PartsMoveWithTheirParentsAndWhatItWearsWithThem) {
    const Ref<GameObject> glove = doll->Part("arm");
    doll->Play("bow");
    world.Step(2);
    EXPECT_THAT(SeenArea(IsRed), IsAbout(740, 340, 100, 40));
    EXPECT_THAT(SeenArea(IsGreen), IsAbout(820, 380, 20, 60));
    EXPECT_NEAR(glove->Position().x * 20, 190, 0.01);
    EXPECT_NEAR(glove->Position().y * 20, -20, 0.01);
    EXPECT_NEAR((glove->Rotation() * Vector3::kUp).x, 1, 1e-4);

    doll->Object().SetRotation(Quaternion::Euler({0, 180, 0}));
    doll->Object().SetLocalScale({0.5f, 0.5f, 0.5f});
    doll->Play("bow");
    world.Step(2);
    EXPECT_THAT(SeenArea(IsGreen), IsAbout(540, 370, 10, 30));
    EXPECT_NEAR(glove->Position().x * 20, -95, 0.01);
}

TEST_F(FigureTest, WhatItWearsMovesAcrossTheViewOfACameraAtItsSide) {
    const Ref<Camera> camera = Camera::Running().front();
    camera->Object().SetPosition({50, 0, 0});
    camera->Object().SetRotation(Quaternion::Euler({0, -90, 0}));  // z goes to the right
    const Ref<GameObject> glove = doll->Part("arm");
    for (const float side : {1.f, -1.f}) {
        doll->Object().SetRotation(Quaternion::Euler({0, side < 0 ? 180.f : 0, 0}));
        doll->Object().SetLocalScale({side, 1, 1});
        doll->Play("bow");
        world.Step(2);
        EXPECT_NEAR(glove->Position().z * 20, side * 190, 0.01);
        EXPECT_NEAR((glove->Rotation() * Vector3::kUp).z, side, 1e-4);
    }
}

TEST_F(FigureTest, ACopyOfAPartFollowsLater) {
    doll->Play("lift");
    world.Step(0.5);
    EXPECT_THAT(SeenArea(IsGreen), IsAbout(660, 210, 60, 20));
    EXPECT_THAT(SeenArea(IsBlue), IsAbout(560, 223, 60, 20));
}

TEST_F(FigureTest, AnotherFigureGoesOnAtTheSameShareWithItsOwnWeightAndSize) {
    PutDoll("ogre", "weight heavy\nsize 2");
    int events = 0;
    doll->onEvent.Add(doll, [&] { ++events; });
    const Playing lift = doll->Play("lift");
    world.Step(0.5);

    doll->Show("ogre");
    EXPECT_EQ(doll->Height(), 200);
    EXPECT_EQ(lift.Length(), 2);
    EXPECT_EQ(doll->Length("attack"), 0.76f * 2) << "the common clips are still there";
    world.Step(0.4);
    EXPECT_EQ(events, 0);
    EXPECT_THAT(SeenArea(IsGreen), IsAbout(680, 360 - 2 * (100 + 35), 120, 40));
    world.Step(0.1);
    EXPECT_EQ(events, 1);
}

TEST_F(FigureTest, IsTintedAndFlashesWhite) {
    doll->color = {0.5f, 1, 1};
    Step();
    EXPECT_EQ(Draw::Read().At(640, 320), (Rgba{128, 0, 0}));

    doll->color = {};
    doll->Flash();
    Step();
    EXPECT_GT(Draw::Read().At(640, 320).g, 150);
    Advance(0.2);
    EXPECT_EQ(Draw::Read().At(640, 320), (Rgba{255, 0, 0}));
}

TEST_F(FigureTest, OnACanvasItIsDrawnOnceAndTakesRealTime) {
    DestroyNow(doll->Object());
    doll = MakeFigure("doll", Make<Canvas>()->Object());
    doll->Object().SetPosition({10, 10, 0});  // which the camera would see, too
    Time::SetSpeed(0);
    doll->Play("bow");
    world.Step(1);
    EXPECT_THAT(SeenArea(IsRed), IsAbout(110, 690, 100, 30));
}

TEST(Pose, WhatOnlyOneOfTwoShowsKeepsItsShapeWhileTheyBlend) {
    const detail::Pose hidden{.alpha = 0}, asleep{.tall = -1};
    EXPECT_EQ(detail::Pose::Mix(hidden, asleep, 0.5f), (detail::Pose{.tall = -1, .alpha = 0.5f}));
    EXPECT_EQ(detail::Pose::Mix(asleep, hidden, 0.5f), (detail::Pose{.tall = -1, .alpha = 0.5f}));
    EXPECT_EQ(detail::Pose::Mix({}, asleep, 0.25f).tall, 0.5f);
}

TEST_F(FigureTest, ABrokenOrMissingOneIsLoggedOnceAndReplacedByOneThatIsSeenAndEnds) {
    DestroyNow(doll->Object());
    const std::pair<const char*, const char*> cases[] = {
        {nullptr, " is missing"},
        {"", ":1: a figure needs a part"},
        {"size 1\npart body root 0 0 0 0 10", ":2: height is missing"},
        {"part body root 0 0 0 0 9 9\npart head neck 0 0 0 0 9 9", ":2: there is no part neck"},
        {"part body head 0 0 0 0 9 9\npart head body 0 0 0 0 9 9", ":2: body hangs on itself"},
    };
    for (const auto& [text, why] : cases) {
        HeardLog log;
        if (text) Content::Put("figures/wreck/figure.txt", text);
        const Ref<Figure> one = MakeFigure("wreck"), other = MakeFigure("wreck");
        const Playing attack = one->Play("attack");
        world.Step(1);
        EXPECT_FALSE(attack);
        EXPECT_GT(SeenArea().height, 50);
        EXPECT_THAT(log.Take(), ElementsAre(std::string("figures/wreck/figure.txt") + why));
        DestroyNow(one->Object());
        DestroyNow(other->Object());
    }
}

TEST_F(FigureTest, AllOfTheGameAreWhole) {
    HeardLog log;
    const std::vector<std::string> names = Content::List("figures");
    ASSERT_GT(names.size(), 20);
    for (const std::string& name : names) MakeFigure(name);
    SeenArea();
    EXPECT_THAT(log.Take(), ElementsAre());
}

}  // namespace
