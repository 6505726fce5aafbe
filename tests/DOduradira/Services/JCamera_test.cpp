/*
 * Checks which canvas lies on top, which camera is remembered and when a delayed object hides. The
 * tests create the camera and canvas services themselves, since each needs just one or two of
 * them. Order on the screen is read from Input::Under, which lists what is touched from the top
 * down.
 */
#include "client/DOduradira/Services/JCamera.h"

#include "client/DOduradira/Services/JDelayHide.h"
#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "engine/view/Camera.h"
#include "tests/support/CanvasTest.h"

namespace {

using JCameraTest = CanvasTest;

TEST_F(JCameraTest, CanvasesLieInTheOrderOfTheirLayers) {
    JCamera::Create();
    JInGameGUICanvas::Create()->SetCachedInGameGUICamera(Make<Camera>());
    BuildObject("top : Canvas, TouchArea\n  layer = 29");
    BuildObject("popup : Canvas, TouchArea\n  layer = 25\n  order = 7");
    BuildObject("screen : Canvas, TouchArea\n  layer = 5\n  order = 9");
    JInGameGUICanvas::Instance()->Get_Canvas_ByLayer(LayerType::InGameGUI)->Object().AddComponent<TouchArea>();
    Step();

    std::vector<int32_t> layers;
    for (const Ref<GameObject>& object : Input::Under({10, 10})) layers.push_back(object->layer);
    // Layer decides before order: 25 with order 7 lies above 5 with order 9. The in-game canvas,
    // layer 16, is the exception and lies below layer 5.
    EXPECT_THAT(layers, testing::ElementsAre(29, 25, 5, 16));
}

TEST_F(JCameraTest, RemembersOnlyACameraThatIsTaggedAsTheMainOne) {
    const Ref<JCamera> cameras = JCamera::Create();
    int told = 0;
    cameras->OnSetCachedMainCamera.Add(cameras, [&] { ++told; });
    const Ref<Camera> tagged = Make<Camera>();
    tagged->Object().tag = "MainCamera";

    cameras->SetCachedMainCamera(tagged);
    EXPECT_EQ(cameras->CachedMainCamera(), tagged);
    // A camera without the tag is not merely refused, it also clears the one remembered before,
    // and listeners are not told of that.
    cameras->SetCachedMainCamera(Make<Camera>());
    EXPECT_FALSE(cameras->CachedMainCamera());
    EXPECT_EQ(told, 1);
}

TEST_F(JCameraTest, AnInGameCanvasWithoutACameraIsHidden) {
    const Ref<JInGameGUICanvas> canvases = JInGameGUICanvas::Create();
    canvases->SetCachedInGameGUI2Camera(nullptr);
    EXPECT_TRUE(canvases->Get_Canvas_ByLayer(LayerType::InGameGUI)->IsRunning());
    EXPECT_FALSE(canvases->Get_Canvas_ByLayer(LayerType::InGameGUI2)->IsRunning());
    // There are in-game canvases just for the in-game layers, so another layer gives none.
    EXPECT_FALSE(canvases->Get_Canvas_ByLayer(LayerType::UI));
    EXPECT_TRUE(Camera::Running().empty());
}

TEST_F(JCameraTest, ADelayedHideCountsRealTimeFromEachShowing) {
    Time::SetSpeed(0);
    const Ref<GameObject> sign = BuildObject("JDelayHide\n  time = 2");
    // The second showing must last two seconds again: still there after 1.9, gone after 2.1. Speed
    // 0 shows that game time plays no part.
    for (int showing = 0; showing < 2; ++showing) {
        sign->SetActive(true);
        Advance(1.9);
        EXPECT_TRUE(sign->IsActive());
        Advance(0.2);
        EXPECT_FALSE(sign->IsActive());
    }
}

}  // namespace
