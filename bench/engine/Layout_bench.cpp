#include "bench/Bench.h"
#include "bench/support/SoftwareRenderer.h"
#include "engine/Widgets.h"
#include "engine/World.h"
#include "engine/draw/Draw.h"
#include "engine/templates/Templates.h"

namespace {

constexpr double kFrame = 1. / 60;

/// With the window, its close button and the list, 303 objects.
constexpr char kShop[] = R"(screen : Canvas
  field : Image
    picture = bg/valley_far
    keepsForm = false
    anchors = 0 0 1 1
  shop : AutoLayout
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

BENCH(LayoutWindow) {
    World world;
    Draw::Close();
    const Ref<GameObject> shop = BuildObject(kShop)->Find("shop");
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
