#include "client/reserve/kernel/JPopGuideArrow.h"

#include "tests/DOduradira/Pop/PopTest.h"
#include "tests/support/Seen.h"

class JPopGuideArrowTest : public PopTest {
protected:
    using Target = JGameObject_GuideArrowTarget;

    /// On the screen, or without a parent in the world.
    static Ref<Target> Put(const std::string& label, Vector3 place, Ref<GameObject> parent) {
        const auto target = Make<Target>(label, parent);
        target->label = label;
        target->Object().SetPosition(place);
        return target;
    }

    Ref<JPopGuideArrow> arrow = BuildObject("JPopGuideArrow")->GetComponent<JPopGuideArrow>();
};

TEST_F(JPopGuideArrowTest, BalloonStaysOnTheScreenWhereverTheTargetIs) {
    using enum ArrowBalloonType;
    const std::pair<Vector2, ArrowBalloonType> cases[] = {
        {{0.5f, 0.5f}, BOTTOM},     {{0.5f, 0.7f}, BOTTOM}, {{0.5f, 0.9f}, TOP},
        {{0.05f, 0.9f}, LEFT_TOP},  {{0.05f, 0.5f}, LEFT},  {{0.05f, 0.1f}, LEFT_BOTTOM},
        {{0.95f, 0.9f}, RIGHT_TOP}, {{0.95f, 0.5f}, RIGHT}, {{0.915f, 0.075f}, RIGHT_BOTTOM}};
    const auto target = Put("shop", {}, screen);
    Step();
    target->showMessage = true;
    target->SetMessage("A gift is waiting for you in the shop!");
    arrow->Activate({"shop"});
    for (const auto& [point, type] : cases) {
        EXPECT_EQ(JPopGuideArrow::Get_ArrowBallonType(point), type);
        target->Object().SetPosition({point.x * 1280, point.y * 720, 0});
        Do("advance 0.7");
        const Rect balloon = Canvas::RectOf(*ShownAt("panel_Go/frame"));
        EXPECT_TRUE(balloon.x >= 0 && balloon.y >= 0 && balloon.x + balloon.width <= 1280 &&
                    balloon.y + balloon.height <= 720)
            << int(type);
    }
    Photograph("guide-arrow");
    Do("click shopButton");

    target->Object().SetPosition({2000, 300, 0});
    Do("advance 0.1\nexpect no panel_Go\nexpect outOfScreenArrow_Array[3]");
    Photograph("guide-arrow-edge");
}

TEST_F(JPopGuideArrowTest, TakesTheBestTargetThatCanBeUsed) {
    Put("button", {300, 100, 0}, screen);
    const auto highest = Put("button", {300, 400, 0}, screen);
    Put("egg", {0, 0, 50}, {});
    const auto nearest = Put("egg", {1, 0, 0}, {});
    arrow->Activate({"nothing", "egg", "button"});
    Step();
    EXPECT_EQ(arrow->Target(), highest) << "no camera shows the eggs";

    const auto camera = MakeFrontCamera();
    camera->Object().tag = "MainCamera";
    JCamera::Instance()->SetCachedMainCamera(camera);
    Advance(0.4);
    EXPECT_EQ(arrow->Target(), nearest);
    const auto pointer = ShownAt("pointer")->Position();
    nearest->useGuideArrowTargetCenter = true;
    nearest->guideArrowTargetCenter = GameObject::Create("elsewhere");
    Step();
    EXPECT_EQ(ShownAt("pointer")->Position(), pointer) << "only a target on the screen is aimed at by its centre";
    Pop().PopWindow({});
    Step();
    EXPECT_EQ(arrow->Target(), highest);
}

TEST_F(JPopGuideArrowTest, HidesWhileThePlayerWaitsAndKeepsItsLifetime) {
    Put("button", {300, 100, 0}, screen);
    arrow->Activate({"button"}, 1);
    Advance(0.6);
    EXPECT_TRUE(arrow->IsShow());
    arrow->Activate({"button"}, 1);
    Pop().PopWaiting();
    Step();
    EXPECT_TRUE(arrow->IsActive() && !arrow->IsShow());
    Advance(0.5);
    EXPECT_FALSE(arrow->IsActive());
}
