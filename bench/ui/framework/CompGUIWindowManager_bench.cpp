#include "client/ui/framework/CompGUIWindowManager.h"

#include "bench/Bench.h"
#include "bench/support/SoftwareRenderer.h"
#include "engine/World.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/drive/Drive.h"
#include "engine/templates/Scene.h"
#include "tests/RichPlayer.h"
#include "tests/support/TestDevice.h"

namespace {

constexpr double kFrame = 1. / 60;

class CrowdedWindow : public CompGUIWindow {
public:
    void Enter(bool /*isBack*/) override {}

    FIELDS(CrowdedWindow);
};
COMPONENT(CrowdedWindow);

constexpr char kField[] = R"(screen : Canvas
  layer = 5
  field : Image
    picture = bg/valley_far
    keepsForm = false
    anchors = 0 0 1 1
)";

/// With its close button, 303 objects.
constexpr char kWindow[] = R"(CrowdedWindow : AutoLayout
  hasMotion = false
  wares : ScrollView
    ware x50
      giftIcon : Image
      titleText : Label
        text = A gift for the morning
      descText : Label
        text = Thank you for looking in on your dragons today.
      timeText : Label
        text = 6d 04h
      buyButton : Button
)";

}  // namespace

BENCH(WindowManager) {
    TestDevice device;
    World world;
    Draw::Close();
    Content::Put("scenes/JGameStarter.txt", kField);
    Content::Put("templates/GUIWindow_StarRoad_Prefab.txt", kWindow);
    Scene::Load("Launch");
    Drive(world, "wait scene JGameStarter");
    LogInRichPlayer();
    CompGUIWindowManager::Create();
    const Ref<CompGUIWindowManager> manager = CompGUIWindowManager::Instance();
    manager->Change_Window(WindowId::StarRoad);
    Drive(world, "advance 1");

    SoftwareRenderer limit;
    const auto openAgain = [&] {
        manager->Close_Window();
        manager->Change_Window(WindowId::StarRoad);
        world.Step(kFrame);
        Filling::Whole();
    };
    Compare({"cached window of 303 objects shown by the manager, and drawn", 0.29}, openAgain, [&] { limit.Replay(); });
}
