/*
 * Measures how the window manager closes and reopens a large window that it has already shown,
 * against replaying that frame's drawing. The sample window's text stands in for the star road's
 * template, so the manager opens it by the usual id.
 */
#include "client/ui/framework/CompGUIWindowManager.h"

#include "bench/Bench.h"
#include "bench/support/SampleWindow.h"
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
    // Entering does nothing, so the window adds no work of its own.
    void Enter(bool /*isBack*/) override {}

    FIELDS(CrowdedWindow);
};
COMPONENT(CrowdedWindow);

}  // namespace

BENCH(WindowManager) {
    TestDevice device;
    World world;
    Draw::Close();
    Content::Put("scenes/JGameStarter.txt", kFieldText);
    // 50 wares of 6 objects make 300; the window, its scroll view and the close button make 303.
    Content::Put("templates/events/GUIWindow_StarRoad_Prefab.txt", CrowdedWindowText("CrowdedWindow"));
    Scene::Load("Launch");
    Drive(world, "wait scene JGameStarter");
    LogInRichPlayer();
    CompGUIWindowManager::Create();
    const Ref<CompGUIWindowManager> manager = CompGUIWindowManager::Instance();
    // This first opening stays outside the comparison, which is about the cached window.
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
