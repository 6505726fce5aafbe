#include "client/DOduradira/Services/JTouchInput.h"
#include "client/reserve/motion/CompFaceTextureChanger.h"
#include "client/reserve/motion/CompTransformer.h"
#include "engine/view/Sprite.h"
#include "tests/game/motion/PlayableTest.h"

namespace {

struct Transformers : PlayableTest {
    const Ref<CompTransformer> mover = Build<CompTransformer>(R"(
scene
  start
  end
    position = 10 0 0
    rotation = 0 0 90
  moved
  CompTransformer
    itemArray x1
    itemArray.moverTransform = moved
    itemArray.startTransform = start
    itemArray.endTransform = end
)");
};

TEST_F(Transformers, LeadFromMarkerToMarkerOnce) {
    int32_t ends = 0;
    mover->onEnd.Add(mover, [&] { ++ends; });
    mover->Play();
    world.Step(0.5);
    EXPECT_THAT(At("moved").Position(), LiesAt(5, 0, 0));
    EXPECT_NEAR(At("moved").Rotation().EulerAngles().z, 45, 0.01);
    world.Step(0.75);
    world.Step(1);
    EXPECT_THAT(At("moved").Position(), LiesAt(10, 0, 0));
    EXPECT_EQ(ends, 1);
}

TEST(TransformerWays, GoTheShortWayUnlessTheLongOneIsAskedFor) {
    const auto turn = [](float from, float to, bool isFarthest) {
        return CompTransformer::GetEulerDistance(Quaternion::Euler({0, 0, from}), Quaternion::Euler({0, 0, to}),
                                                 {false, false, isFarthest})
            .z;
    };
    EXPECT_NEAR(turn(0, 90, false), 90, 0.01);
    EXPECT_NEAR(turn(0, 90, true), -270, 0.01);
    EXPECT_NEAR(turn(20, 20, true), 0, 0.01);
}

struct Faces : PlayableTest {
    const Ref<CompFaceTextureChanger> face = Build<CompFaceTextureChanger>(R"(
CompFaceTextureChanger
  faceInfo_List = Normal calm true shut | Angry angry | Smile smile | Happy happy
  faceSequenceClipInfo_List = none
  faceRenderer : Sprite
)");
    std::string Seen() const { return scene->GetComponentInChildren<Sprite>()->picture; }
};

TEST_F(Faces, ReturnToNormalAfterTheirTimeAndBlink) {
    face->Play();
    EXPECT_EQ(Seen(), "calm");
    face->Set_Face(CompFaceTextureChanger::FaceType::Angry, 2);
    world.Step(1);
    EXPECT_EQ(Seen(), "angry");
    world.Step(1.5);
    world.Step(0.01);
    EXPECT_EQ(Seen(), "calm");
    face->Set_Face(CompFaceTextureChanger::FaceType::Fury, 0);  // has no picture
    int32_t blinks = 0;
    for (int32_t frame = 0; frame < 1000; ++frame) {
        world.Step(0.02);
        blinks += Seen() == "shut";
    }
    EXPECT_GT(blinks, 10);
    EXPECT_LT(blinks, 120);
}

TEST_F(Faces, OpenTheirEyesWhenTheyStopInTheMiddleOfABlink) {
    const auto awaitBlink = [this] {
        for (int32_t frame = 0; frame < 300 && Seen() != "shut"; ++frame) world.Step(0.02);
        EXPECT_EQ(Seen(), "shut");
    };
    face->Play();
    awaitBlink();
    face->Stop_Blink();
    EXPECT_EQ(Seen(), "calm");
    face->Play();
    awaitBlink();
    face->Stop();
    EXPECT_EQ(Seen(), "calm");
}

}  // namespace
