/*
 * Checks a mixed set of helpers: random draws, distances and headings on the ground, bits, the
 * device's address, shared waits and searches by name. The draws use a seeded shared generator,
 * the address comes from a test device, and the waits and searches run in a world stepped by hand.
 */
#include "client/DOduradira/Util/Scene/QVCommon.h"

#include <set>

#include "tests/engine/math/Near.h"
#include "tests/support/TestDevice.h"
#include "tests/support/WorldTest.h"

using testing::ElementsAre;

namespace {

struct SharedWaiter : Component {
    Routine CR_Wait() { co_await QVCommon::GetWaitForRealTimeSeconds(1); }
    FIELDS(SharedWaiter);
};
COMPONENT(SharedWaiter);

using QVCommonInWorld = WorldTest;

}  // namespace

TEST(QVCommon, DrawsBetweenBoundsInEitherOrder) {
    // The lower bound can be drawn and the upper cannot: 7 and 3 give 3 to 6. Equal bounds give
    // the bound itself.
    const std::tuple<int, int, std::set<int>> cases[] = {{5, 5, {5}}, {7, 3, {3, 4, 5, 6}}, {0, -2, {-2, -1}}};
    Random::Shared() = Random(1);
    for (const auto& [min, max, expected] : cases) {
        std::set<int> drawn;
        for (int i = 0; i < 200; ++i) drawn.insert(QVCommon::Rand(min, max));
        EXPECT_EQ(drawn, expected);
    }
    int hits = 0;
    for (int i = 0; i < 4000; ++i) {
        // The ratio is in percent, so 12.5 over 4000 draws means about 500 hits.
        hits += QVCommon::RandRatio(12.5);
        ASSERT_FALSE(QVCommon::RandRatio(0));
        ASSERT_NEAR(QVCommon::Rand(2.f, 1.f), 1.5, 0.5);
    }
    EXPECT_NEAR(hits, 500, 70);
}

TEST(QVCommon, MeasuresAlongTheGround) {
    const Vector3 path[] = {{0, 5, 0}, {3, -2, 4}, {3, 9, 5}};
    // Height is ignored: (0, 0) to (3, 4) is 5, and on to (3, 5) is 1.
    EXPECT_EQ(QVCommon::GetDistance(path), 6);
    EXPECT_EQ(QVCommon::GetDistance({}), 0);
    EXPECT_THAT(QVCommon::GetDirection(path[0], path[1], true), IsAbout(0.6, 0, 0.8));
    EXPECT_EQ(QVCommon::GetDirection3D({}, {1e-6f, 0, 0}), Vector3());
    // Degrees turn from the x axis towards z; a point straight above has no heading and gives 0.
    const std::pair<Vector3, float> headings[] = {
        {{0, 3, 1}, 90}, {{-1, 0, 0}, 180}, {{1, 0, -1}, -45}, {{0, 7, 0}, 0}};
    for (const auto& [to, degrees] : headings) EXPECT_NEAR(QVCommon::GetAngle({}, to), degrees, 1e-3);
}

TEST(QVCommon, FindsThePositionOfEveryBit) {
    for (int position = 0; position < 32; ++position) EXPECT_EQ(QVCommon::GetIndex(1 << position), position);
    // No bit gives the same answer as the lowest bit, so a caller cannot tell the two apart by the
    // result.
    EXPECT_EQ(QVCommon::GetIndex(0), 0);
}

TEST(QVCommon, TakesTheFirstAddressThatOthersCouldReach) {
    using enum NetworkInterface::Kind;
    TestDevice device;
    // One is a loopback and the other is down, so no address remains.
    device.interfaces = {{"lo", Loopback, true, {{"127.0.0.1"}}}, {"eth0", Ethernet, false, {{"10.0.0.1"}}}};
    EXPECT_EQ(QVCommon::GetLocalIPAdress(), "");
    device.interfaces.push_back({"wlan0", Wireless, true, {{"fe80::1", false}, {"10.0.0.2"}, {"10.0.0.3"}}});
    EXPECT_EQ(QVCommon::GetLocalIPAdress(), "10.0.0.2");
}

TEST_F(QVCommonInWorld, TwoWaitsOfOneRealDurationShareTheLaterEnd) {
    const auto waiter = Make<SharedWaiter>();
    Time::SetSpeed(0);
    // The waits share one end, which the second moves from 1 to 1.5 seconds. So both still run at
    // 1.4 and both are over at 1.6, although game time stands still.
    const RoutineHandle first = waiter->StartRoutine(waiter->CR_Wait());
    Advance(0.5);
    const RoutineHandle second = waiter->StartRoutine(waiter->CR_Wait());
    Advance(0.9);
    EXPECT_TRUE(first && second);
    Advance(0.2);
    EXPECT_FALSE(first || second);
}

TEST_F(QVCommonInWorld, SearchesAndLayersHeedWhatIsHidden) {
    const auto root = GameObject::Create("root"), arm = GameObject::Create("arm", root);
    const auto hiddenHand = GameObject::Create("hand", arm), hand = GameObject::Create("hand", root);
    const auto ring = GameObject::Create("ring", hiddenHand);
    arm->SetActive(false);

    EXPECT_EQ(QVCommon::FindBone(root, "hand", true), hiddenHand);
    EXPECT_FALSE(QVCommon::FindBone(arm, "hand", false)) << "it hangs on what is hidden";
    // The results keep the order of the names, with an empty Ref for ring, which is hidden.
    EXPECT_THAT(QVCommon::FindBones(root, {{"hand", "ring", "root"}}), ElementsAre(hand, Ref<GameObject>(), root));
    // The direct child wins over the deeper hand in arm. Hiding is not the reason, as the path
    // below leads through the inactive arm.
    EXPECT_EQ(QVCommon::FindRecursive(root, "hand"), hand);
    EXPECT_EQ(QVCommon::FindRecursive(root, "hand/ring"), ring);

    Set_LayerRecursively(root, LayerType::UI);
    QVCommon::ChangeLayer(root, 9, false);
    // ring is below the inactive arm and keeps the 5 of the UI layer.
    EXPECT_EQ(std::pair(hand->layer, ring->layer), std::pair(9, 5));
}
