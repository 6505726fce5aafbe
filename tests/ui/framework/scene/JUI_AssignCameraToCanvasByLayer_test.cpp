/*
 * Checks which of two canvases takes a tap when both are covered by a button: the higher layer,
 * 25, must win, although its canvas is written first and the other has order 100.
 */
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "tests/Game.h"

namespace {

using AssignCameraTest = GameTest;

TEST_F(AssignCameraTest, PutsCanvasesInTheOrderOfTheirLayersWithoutTheKernel) {
    const Ref<GameObject> scene = BuildObject(R"(
scene : JUI_AssignCameraToCanvasByLayer
  popup : Canvas
    layer = 25
    front : Button
      anchors = 0 0 1 1
  screen : Canvas
    layer = 5
    order = 100
    behind : Button
      anchors = 0 0 1 1
)");
    Heard<> clicks(scene->FindBelow("front")->GetComponent<Button>()->onClick);
    Step();
    Do("tap 640 360");
    EXPECT_EQ(clicks.times, 1);
}

}  // namespace
