/*
 * Checks how the battle's camera frames the field, zooms, shakes, fades, flies off and scrolls the
 * ground. The view has two sides that are measured separately: a sky camera, which projects field
 * positions to pixels, and a ground camera, whose movers scroll the layers. The fixture starts the
 * services, wakes the view, puts a ground beneath it and runs a frame. A test then calls the view
 * and advances time by hand before it measures. OnStagePlayBeforeFadeIn, the start of a stage,
 * puts scroll speeds and camera position back.
 */
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/game/motion/JTransNormalTimeTwoPts.h"
#include "client/game/settings/UserSettings.h"
#include "engine/Figure.h"
#include "engine/canvas/Canvas.h"
#include "engine/values/Numbers.h"
#include "engine/view/Camera.h"
#include "tests/Game.h"

namespace {

using View = CompBattleGameCamera_SkyAndGround;
using testing::ElementsAre;
using testing::FloatNear;

/// A battle's camera over the valley, without a battle.
class BattleCameraTest : public GameTest {
protected:
    BattleCameraTest() {
        StartServices();
        view = Make<View>("battle");
        view->OnBattleAwake();
        ChangeGround("Ground_Valley");
        Step();
    }

    void ChangeGround(const std::string& name) {
        // The constructor's call comes before there is a ground, so there may be nothing to
        // destroy.
        if (const auto old = view->GroundFieldCamera()) Destroy(old->Object());
        BuildObject(name, view->Object());
        // The view hears of the new ground only once it stands beneath it, and then goes through
        // the start of a stage.
        view->OnSceneChanged();
        view->OnStagePlayBeforeFadeIn(false);
    }
    Ref<Figure> Put(const std::string& figure, Vector3 place, float size = 1) {
        const auto actor = Make<Figure>(figure);
        actor->figure = figure;
        actor->Object().SetPosition(place);
        actor->Object().SetLocalScale({size, size, size});
        return actor;
    }

    Camera& Sky() const { return *view->SkyFieldCamera()->mainCamera; }
    Camera& Ground() const { return *view->GroundFieldCamera()->subCamera.front(); }
    /// Of the layers, in metres a second.
    std::vector<float> Speeds() const {
        std::vector<float> speeds;
        for (const auto& mover : view->GroundFieldCamera()->cameraMover) speeds.push_back(mover->speed);
        return speeds;
    }

    Ref<View> view;
};

TEST_F(BattleCameraTest, ShowsThePlayersAreaBetweenTheEdgesThatTheInterfaceLeaves) {
    const FieldArea& area = View::AllayDragonLimmitPosition();
    const auto pixel = [this](float x, float z) {
        const Vector3 seen = Sky().ToScreen({x, 0, z});
        // ToScreen counts y from the bottom, so this turns it into pixels from the top of a screen
        // 720 high: a y of 405 becomes 315.
        return std::pair(RoundToInt(seen.x), 720 - RoundToInt(seen.y));
    };
    // edges[2] and edges[0] are x and z of the upper left corner on the screen, edges[3] and
    // edges[1] those of the lower right one.
    EXPECT_EQ(pixel(area.edges[2], area.edges[0]), std::pair(70, 315));
    EXPECT_EQ(pixel(area.edges[3], area.edges[1]), std::pair(542, 495));
    EXPECT_NEAR(View::Center().x, 0, 0.01);

    // Without a dock all of the ground is seen, and the field with it.
    view->Object().SetPosition({0, 9.83f, 0});
    view->CalcPos();
    EXPECT_NEAR(View::Center().x, 0, 0.01);
    // The corner keeps its column but lies 90 pixels lower than with the view at the origin, 405
    // instead of 315.
    EXPECT_EQ(pixel(area.edges[2], area.edges[0]), std::pair(70, 405));
    view->Object().SetPosition({});
    view->CalcPos();

    Put("dragon-fire-pip-adult", {area.edges[2], 0, area.edges[0]});
    Put("dragon-water-pearl-adult", {area.edges[3], 0, area.edges[1]});
    Put("boss-elder-treant", {4, 0, 44}, 1.2f);
    for (const char* ground : {"Ground_Valley", "Ground_Forest", "Ground_Ice", "Ground_Volcano"}) {
        ChangeGround(ground);
        Advance(1);
        SavePicture(ground);
    }
}

TEST_F(BattleCameraTest, ZoomsToAPlaceAndBack) {
    const Vector3 middle{-3, 0, 20}, before = Sky().Object().Position();
    const float wholeView = Sky().orthographicSize;
    struct Case {
        float ratio, angle, groundSize;
    };
    // The ratio is held between 0 and 1, then blends the angle from 30 to 100 and the ground size
    // from 10 to 30. So 2 gives 100 and 30, -1 gives 30 and 10, and 0.02 gives 30 + 70 * 0.02 =
    // 31.4 and 10 + 20 * 0.02 = 10.4. The case of 0.5 has to stay last, because the check after
    // the loop relies on it.
    for (const Case& zoom : {Case{2, 100, 30}, {-1, 30, 10}, {0.02f, 31.4f, 10.4f}, {0.5f, 65, 20}}) {
        view->SetZoom(middle, zoom.ratio, 0.3f);
        // Longer than the 0.3 seconds of the zoom, so the end state is measured.
        Advance(0.4);
        EXPECT_NEAR(Sky().fieldOfView, zoom.angle, 0.01) << zoom.ratio;
        EXPECT_NEAR(Ground().orthographicSize, zoom.groundSize, 0.01) << zoom.ratio;
        const Vector3 seen = Sky().ToViewport(middle);
        EXPECT_THAT((std::array{seen.x, seen.y}), ElementsAre(FloatNear(0.5f, 0.001f), FloatNear(0.5f, 0.001f)));
        // The camera gets the place into the middle by moving sideways and in depth, not in
        // height.
        EXPECT_EQ(Sky().Object().Position().y, before.y);
        if (zoom.ratio == 0.02f) SavePicture("field_zoom");
    }
    EXPECT_NEAR(Sky().orthographicSize, wholeView, 0.001) << "half the range is the whole view";
}

TEST_F(BattleCameraTest, LabelsStayOverTheFightersWhileItZooms) {
    const Vector3 place{3, 0, 20};
    view->SetZoom({-5, 0, 10}, 0.3f, 0.5f);
    // The waits add up to 0.02, 0.32 and 0.82 seconds, so two checks fall within the zoom of half
    // a second and one after it.
    for (const double seconds : {0.02, 0.3, 0.5}) {
        Advance(seconds);
        for (const Ref<Camera>& labels :
             {view->SkyFieldCamera()->inGameGUICamera, view->SkyFieldCamera()->inGameGUI2Camera})
            EXPECT_NEAR((labels->ToScreen(place) - Sky().ToScreen(place)).XY().Length(), 0, 0.01) << seconds;
    }
}

TEST_F(BattleCameraTest, ScrollsTheGroundInLayersThatSpeedUpAndRest) {
    EXPECT_THAT(Speeds(), ElementsAre(3, 1.5));
    const Vector3 way = view->GroundFieldCamera()->EndCameraZCenter() - view->GroundFieldCamera()->StartCameraZCenter();
    EXPECT_NEAR(way.z, 142.22, 0.01) << "the picture and its mirror image come again";
    view->MoveStop();
    for (int i = 0; i < 100; ++i) {
        Step();
        EXPECT_LE(Speeds()[0], 3) << "the curve would lead back first";
    }
    Step(2);
    EXPECT_THAT(Speeds(), ElementsAre(0, 0));
    const auto& mover = view->GroundFieldCamera()->cameraMover.front();
    const float restsAt = mover->Object().Position().z;
    view->MoveBegin();
    Advance(3.1);
    EXPECT_THAT(Speeds(), ElementsAre(3, 1.5));
    EXPECT_GT(mover->Object().Position().z, restsAt);
    // At the full speed of 3 it would cover 9.3 in these 3.1 seconds; less than 9 shows that it
    // sped up gradually and did not jump.
    EXPECT_LT(mover->Object().Position().z, restsAt + 9) << "it goes on from where it was";

    view->GroundFieldCamera()->Set_Speed(-3);
    // The front layer gets the given speed and the other keeps its distance of 1.5 from it: 3 and
    // 1.5 become -3 and -4.5, not -3 and -1.5.
    EXPECT_THAT(Speeds(), ElementsAre(-3, -4.5));
    view->OnStagePlayBeforeFadeIn(false);
    EXPECT_THAT(Speeds(), ElementsAre(3, 1.5)) << "another stage on the same ground";
}

TEST_F(BattleCameraTest, SeesNothingBehindAWindowWhateverGroundComesMeanwhile) {
    view->OnWindowShowStateChanged(true);
    ChangeGround("Ground_Ice");
    Step();
    // The ground's camera belongs to the ground that came while the window was open, so the hidden
    // state has to reach newcomers too.
    EXPECT_FALSE(Sky().IsRunning() || Ground().IsRunning());
    view->OnWindowShowStateChanged(false);
    EXPECT_TRUE(Sky().IsRunning() && Ground().IsRunning());
    EXPECT_EQ(view->GroundFieldCamera()->Object().name, "Ground_Ice");
}

TEST_F(BattleCameraTest, ShakesAsMuchAsThePlayerLikes) {
    const Vector3 still = Sky().Object().Position();
    // Starts a shake and returns the farthest that the camera gets from its resting place in
    // twelve frames. By then it must be back exactly, or the next shake would be measured from a
    // shifted place.
    const auto widestOf = [&](auto shake) {
        shake();
        float widest = 0;
        for (int i = 0; i < 12; ++i) {
            Step();
            widest = std::max(widest, (Sky().Object().Position() - still).Length());
        }
        EXPECT_EQ((Sky().Object().Position() - still).Length(), 0);
        return widest;
    };
    UserSettings::cameraShakeAmount.SetValue(0);
    EXPECT_EQ(widestOf([&] { view->OnCombinedDragon({}); }), 0);
    UserSettings::cameraShakeAmount.SetValue(1);
    const float skill = widestOf([&] { view->UseDragonSkill({}); });
    EXPECT_GT(skill, 0);
    EXPECT_LE(skill, 0.15f + 0.001f);
    EXPECT_GT(widestOf([&] { view->CameraShake(5); }), 0.15f);
}

TEST_F(BattleCameraTest, FadesACoverInAndOut) {
    CompSkyFieldCamera& sky = *view->SkyFieldCamera();
    const auto cover = sky.Object().GetComponentInChildren<CanvasGroup>();
    view->Show_InGameOverCover(1);
    Advance(0.5);
    EXPECT_NEAR(cover->alpha, 0.5, 0.03);
    view->Show_InGameOverCover(0.1f);
    Step();
    // A frame lasts 0.02 seconds, so the running fade of one second adds 0.02. Had the second call
    // taken over with its 0.1 seconds, the alpha would be near 0.7.
    EXPECT_NEAR(cover->alpha, 0.52, 0.03) << "it is on its way";

    int ended = 0;
    view->Hide_InGameOverCover(0.2f, {view, [&] { ++ended; }});
    Advance(0.1);
    EXPECT_FALSE(sky.IsHide_InGameOverCover_Done());
    // Together with the 0.1 seconds before, this passes the 0.2 of the fade by two frames.
    Advance(0.14);
    EXPECT_TRUE(sky.IsHide_InGameOverCover_Done());
    EXPECT_EQ(cover->alpha, 0);
    EXPECT_EQ(ended, 1);

    view->Show_InGameOverCover(1);
    Advance(0.5);
    // A duration of zero ends the fade within the call; no frame runs before the checks.
    view->Hide_InGameOverCover(0);
    EXPECT_EQ(cover->alpha, 0);
    EXPECT_TRUE(sky.IsHide_InGameOverCover_Done());
}

TEST_F(BattleCameraTest, FliesAwayAndIsBackForTheNextStage) {
    const Vector3 before = Sky().Object().Position();
    view->SkyFieldCamera()->Play_Mover(3);
    Advance(2);
    EXPECT_LT(Sky().Object().Position().z, before.z - 5);
    view->OnStagePlayBeforeFadeIn(false);
    EXPECT_NEAR((Sky().Object().Position() - before).Length(), 0, 0.001);
}

}  // namespace
