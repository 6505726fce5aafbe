#include "bench/Bench.h"
#include "bench/support/SampleWindow.h"
#include "bench/support/SoftwareRenderer.h"
#include "engine/Widgets.h"
#include "engine/World.h"
#include "engine/draw/Draw.h"
#include "engine/templates/Templates.h"

constexpr double kFrame = 1. / 60;

BENCH(LayoutWindow) {
    World world;
    Draw::Close();
    const Ref<GameObject> shop = BuildObject(CrowdedWindowText("shop"), BuildObject(kFieldText));
    world.Step(kFrame);
    SoftwareRenderer limit;
    const auto openAgain = [&] {
        shop->SetActive(false);
        shop->SetActive(true);
        world.Step(kFrame);
        Filling::Whole();
    };
    Compare({"window of 303 objects opened again, with its first frame", 0.29}, openAgain, [&] { limit.Replay(); });
}
