#include "engine/View.h"

#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/math/VectorMath.h"
#include "tests/engine/draw/Colors.h"
#include "tests/engine/math/Near.h"
#include "tests/support/Seen.h"
#include "tests/support/WorldTest.h"

using testing::ElementsAre;

namespace {

class NotingVisual : public Component, public Visual {
public:
    std::vector<std::string>* drawn = nullptr;

    void OnDraw(Vector2, float, Rgba) override { drawn->push_back(Object().name); }
    void OnDrawGround(Vector2, float, Rgba) override { drawn->push_back("below " + Object().name); }

    FIELDS(NotingVisual);
};
COMPONENT(NotingVisual);

class ViewTest : public WorldTest {
protected:
    ViewTest() {
        Content::Put("pictures/flag.svg", R"(<svg width="400" height="200"><path d="M0 0H200V200H0Z" fill="#ff0000"/>)"
                                          R"(<path d="M200 0H400V200H200Z" fill="#0000ff"/></svg>)");
    }

    static Ref<Sprite> MakeFlag() {
        const Ref<Sprite> flag = Make<Sprite>();
        flag->picture = "flag";
        return flag;
    }

    static Rect SeenRed() {
        return SeenArea([](Rgba color) { return color.r > 127; });
    }

    Ref<Camera> camera = MakeFrontCamera();
};

TEST_F(ViewTest, ACameraConvertsBetweenWorldViewportAndScreen) {
    camera->orthographicSize = 0;
    camera->fieldOfView = 90;
    camera->viewport = {0.5f, 0, 0.5f, 0.5f};
    camera->Object().SetPosition({0, 10, 0});
    camera->Object().SetRotation(Quaternion::Euler({90, 0, 0}));  // straight down

    EXPECT_THAT(camera->ToViewport({80.f / 9, 0, 5}), IsAbout(0.75, 0.75, 10));
    EXPECT_THAT(camera->ToScreen({80.f / 9, 0, 5}), IsAbout(1120, 270, 10));
    EXPECT_THAT(camera->FromViewport({0.75f, 0.75f, 10}), IsAbout(80. / 9, 0, 5));
    EXPECT_THAT(camera->FromScreen({1120, 270, 10}), IsAbout(80. / 9, 0, 5));
    EXPECT_LT(camera->ToViewport({0, 20, 0}).z, 0);
    const Ray ray = camera->ToRay({0.75f, 0.75f});
    EXPECT_THAT(ray.PointAt(*ray.DistanceTo({})), IsAbout(80. / 9, 0, 5));

    camera->orthographicSize = 4;
    EXPECT_THAT(camera->ToViewport({0, -90, 2}), IsAbout(0.5, 0.75, 100));
    EXPECT_THAT(camera->ScreenToRay({640, 0}).direction, IsAbout(0, -1, 0));
}

TEST_F(ViewTest, CamerasOfALowerResolutionSeeTheSameLessSharply) {
    const Ref<Sprite> flag = MakeFlag();
    Step();
    const Rect sharp = SeenRed();
    const Ref<Camera> second = MakeFrontCamera();
    for (const Ref<Camera>& each : {camera, second}) each->resolution = 0.25f;
    flag->Object().layer = 3;
    camera->layers = 1;  // the flag comes from the second one, over the first one's ground
    camera->background = Color{0, 0, 0, 1};
    Step();
    const Rect coarse = SeenRed();
    for (const float difference : {coarse.x - sharp.x, coarse.y - sharp.y, coarse.width - sharp.width}) {
        EXPECT_LE(std::abs(difference), 4);
    }
    EXPECT_THAT(camera->ToScreen({}), IsAbout(640, 360, 50));  // in whole pixels as ever
}

TEST_F(ViewTest, ARayHitsTheNearestRunningBoxOfOneLayer) {
    const auto makeBox = [](Vector3 position, int32_t layer) {
        const Ref<BoxCollider> box = Make<BoxCollider>();
        box->Object().SetPosition(position);
        box->Object().layer = layer;
        return box;
    };
    const Ref<BoxCollider> floor = makeBox({}, 3), plank = makeBox({0, 5, 0}, 3);
    makeBox({0, 8, 4}, 4);
    floor->center = {0, -0.5f, 0};
    floor->sides = {100, 1, 100};
    plank->Object().SetLocalScale({10, 2, 1});
    plank->Object().SetRotation(Quaternion::Euler({0, 90, 0}));
    const auto castDown = [](Vector3 from) { return BoxCollider::Cast({from, {0, -1, 0}}, 3); };

    EXPECT_THAT(castDown({0, 10, 4})->point, IsAbout(0, 6, 4));
    EXPECT_EQ(castDown({0, 10, 4})->collider, plank);
    EXPECT_THAT(castDown({4, 10, 0})->point, IsAbout(4, 0, 0));
    EXPECT_EQ(castDown({0, 5, 0})->collider, floor);
    EXPECT_FALSE(castDown({51, 10, 0}));
    EXPECT_FALSE(castDown({0, -2, 0}));
    plank->SetEnabled(false);
    EXPECT_EQ(castDown({0, 10, 4})->collider, floor);
}

TEST_F(ViewTest, VisualsAreDrawnByOrderThenFromFarToNearWithTheirGroundsFirst) {
    std::vector<std::string> drawn;
    const auto make = [&](const char* name, float z, int32_t order) -> GameObject& {
        const Ref<NotingVisual> visual = Make<NotingVisual>(name);
        visual->drawn = &drawn;
        visual->order = order;
        visual->Object().SetPosition({0, 0, z});
        return visual->Object();
    };
    make("top", 9, 1);
    make("near", -1, 0);
    make("far", 1, 0);
    make("behind the eye", -60, 0);
    make("hidden", 0, 0).SetActive(false);
    make("of another layer", 0, 0).layer = 12;
    camera->layers = 1;
    Step();
    EXPECT_THAT(drawn, ElementsAre("below far", "below near", "far", "near", "below top", "top"));
}

TEST_F(ViewTest, CamerasDrawInTheirOrderEachIntoItsViewport) {
    const Ref<Camera> ground = MakeFrontCamera();
    ground->order = -1;
    ground->layers = 0;
    ground->background = {0, 1, 0};
    camera->viewport = {0, 0.5f, 0.5f, 0.5f};
    MakeFlag()->height = 2000;
    Step();
    EXPECT_THAT(Camera::Running(), ElementsAre(ground.Get(), camera.Get()));
    EXPECT_THAT(SeenArea([](Rgba color) { return color.g < 127; }), IsAbout(0, 0, 640, 180));
    EXPECT_EQ(Draw::Read().At(900, 100), (Rgba{0, 255, 0}));
}

TEST_F(ViewTest, ACameraWithAPictureLeavesTheScreenAlone) {
    camera->pictureSize = {90, 72};
    MakeFlag();
    Step(2);
    EXPECT_TRUE(SeenArea().IsEmpty());
    const Pixels drawn = Draw::Read(camera->Drawn());
    ASSERT_EQ(drawn.width, 90);
    EXPECT_EQ(drawn.At(40, 31), kRed);
    EXPECT_EQ(drawn.At(40, 40).a, 0);
    EXPECT_THAT(camera->ToScreen({}), IsAbout(45, 36, 50));
}

TEST_F(ViewTest, ASpriteFacesTheCameraAndIsMirroredOnceItsObjectTurnsAround) {
    const Ref<Sprite> flag = MakeFlag();
    const auto expectRedAt = [&](float left, Vector3 angles, Vector3 scale) {
        flag->Object().SetRotation(Quaternion::Euler(angles));
        flag->Object().SetLocalScale(scale);
        Step();
        EXPECT_THAT(SeenRed(), IsAbout(left, 260, 100, 100)) << angles.y << " degrees, " << scale.x << " wide";
    };
    expectRedAt(540, {0, 0, 0}, {1, 1, 1});
    expectRedAt(540, {0, 80, 0}, {1, 1, 1});
    expectRedAt(640, {0, 180, 0}, {1, 1, 1});
    expectRedAt(640, {0, 0, 0}, {-1, 1, 1});
    expectRedAt(540, {0, 180, 0}, {-1, 1, 1});
    expectRedAt(640, {0, 0, -89.9f}, {1, 1, 1});

    camera->Object().SetPosition({50, 0, 0});
    camera->Object().SetRotation(Quaternion::Euler({0, -90, 0}));  // z goes to the right
    expectRedAt(540, {0, 0, 0}, {1, 1, 1});
    expectRedAt(540, {0, 0, 0}, {-1, 1, 1});
    expectRedAt(640, {0, 180, 0}, {-1, 1, 1});
    expectRedAt(640, {0, 0, 0}, {1, 1, -1});
}

TEST_F(ViewTest, ABackdropGoesOnMirroredAndMovesByItsDepth) {
    const Ref<Backdrop> backdrop = Make<Backdrop>();
    backdrop->picture = "flag";  // 1440 pixels wide
    backdrop->depth = 0.5f;
    Step();
    EXPECT_THAT(SeenRed(), IsAbout(0, 0, 640, 720));

    camera->Object().SetPosition({60, 0, -50});
    backdrop->way = 15;
    Step();
    EXPECT_THAT(SeenRed(), IsAbout(1180, 0, 100, 720));
    const Pixels pixels = Draw::Read();
    for (const int32_t x : {0, 459, 460, 1170}) EXPECT_EQ(pixels.At(x, 0), kBlue) << "no seam at " << x;
}

TEST_F(ViewTest, AnObjectIsOnACanvasOnlyAsLongAsOneIsAboveIt) {
    const Ref<GameObject> top = GameObject::Create("top"), leaf = GameObject::Create("leaf", top);
    EXPECT_FALSE(leaf->IsOnCanvas());
    const Ref<Canvas> canvas = top->AddComponent<Canvas>();
    EXPECT_TRUE(leaf->IsOnCanvas());
    leaf->SetParent(nullptr);
    EXPECT_FALSE(leaf->IsOnCanvas());
    leaf->SetParent(top);
    EXPECT_TRUE(leaf->IsOnCanvas());
    DestroyNow(canvas);
    EXPECT_FALSE(leaf->IsOnCanvas());
}

TEST_F(ViewTest, FollowKeepsAnObjectOfACanvasAtOneOfTheWorld) {
    Draw::Open(640, 360);
    const Ref<Follow> bar = Make<Follow>("bar", Make<Canvas>()->Object());
    bar->target = GameObject::Create("foe");
    bar->target->layer = 12;
    bar->target->SetPosition({5, 0, 0});
    bar->away = {0, 2, 0};
    bar->shift = {0, 7};
    const Ref<Camera> earlier = MakeFrontCamera();
    earlier->order = -1;
    earlier->layers = 1;
    earlier->orthographicSize = 3;
    Step();
    EXPECT_THAT(bar->Object().Position(), IsAbout(740, 407, 0));

    DestroyNow(bar->target);
    Step();
    EXPECT_THAT(bar->Object().Position(), IsAbout(740, 407, 0));
}

TEST_F(ViewTest, ACordJoinsTwoObjectsOrItsPoints) {
    const Ref<Cord> cord = Make<Cord>();
    cord->points = {{0, 0, 0}, {0, 5, 0}, {-5, 5, 0}};
    cord->from = GameObject::Create("from");
    cord->to = GameObject::Create("to");
    cord->to->SetPosition({10, 0, 0});
    cord->gap = 1;
    Step();
    EXPECT_THAT(SeenArea(), IsAbout(660, 357, 160, 6));

    DestroyNow(cord->to);
    cord->dash = 2;
    Step();
    EXPECT_THAT(SeenArea(), IsAbout(540, 257, 103, 103));
    EXPECT_EQ(Draw::Read().At(640, 300), kBlack);
}

TEST_F(ViewTest, APictureIsTiledAndScrolledOverItsEdge) {
    const Ref<Sprite> flag = MakeFlag();
    flag->textureOffset = {-0.25f, 0.5f};
    Step();
    EXPECT_THAT(SeenRed(), IsAbout(590, 260, 100, 100));
    DestroyNow(flag->Object());

    const Ref<Cord> cord = Make<Cord>();
    cord->picture = "flag";
    cord->width = 100;
    cord->points = {{0, 0, 0}, {5, 0, 0}, {7, 0, 0}};
    cord->textureScale = {0.5f, 1};
    cord->textureOffset = {0.75f, 0};
    Step();
    EXPECT_THAT(SeenRed(), IsAbout(740, 310, 40, 100));
}

TEST_F(ViewTest, ATrailShowsTheLastSecondsAndFades) {
    const Ref<Trail> trail = Make<Trail>();
    trail->seconds = 0.11f;
    for (int i = 0; i <= 10; ++i) {
        trail->Object().SetPosition({float(i), 0, 0});
        Step();
    }
    EXPECT_THAT(SeenArea(), IsAbout(740, 354, 100, 12));
    Advance(0.2);
    EXPECT_TRUE(SeenArea().IsEmpty());
}

}  // namespace
