#include "engine/Widgets.h"

#include "bench/Bench.h"
#include "bench/support/SampleWindow.h"
#include "bench/support/SoftwareRenderer.h"
#include "engine/World.h"
#include "engine/draw/Draw.h"

namespace {

constexpr double kFrame = 1. / 60;

/// Five widgets.
void PutWare(Ref<GameObject> parent, Vector2 corner, int32_t number) {
    Image& card = Put<Image>(parent, "card", {corner.x, corner.y, 90, 106});
    card.picture = "ui/card";
    Put<Image>(card.Object(), "icon", {25, 4, 40, 40}).picture = number % 2 ? "icon/gem" : "icon/gold";
    Put<Label>(card.Object(), "amount", {4, 30, 82, 24}).text = std::to_string(number * 125);
    Put<Gauge>(card.Object(), "stock", {8, 52, 74, 14}).value = float(number + 1) / 60;
    Put<Button>(card.Object(), "buy", {4, 66, 82, 38}).look = "button_leaf";
}

}  // namespace

BENCH(WidgetsWindow) {
    World world;
    const Ref<GameObject> window = MakeWindow();
    for (int32_t i = 0; i < 60; ++i) PutWare(window, {float(36 + i % 12 * 94), float(42 + i / 12 * 110)}, i);
    world.Step(kFrame);
    SoftwareRenderer limit;
    const auto replay = [&] { limit.Replay(); };

    Compare(
        {"steady frame of a window of 300 widgets", 0.0144}, [&] { world.Step(kFrame), Keep(Filling::Changes()); },
        replay);
    Compare({"window of 300 widgets, filled whole", 0.24}, [&] { world.Step(kFrame), Filling::Whole(); }, replay);
}

BENCH(WidgetsList) {
    World world;
    CellList& list = Put<CellList>(MakeWindow(), "list", kListPlace);
    list.look = "panel";
    list.padding = 14;
    list.Show(MakeMail(GameObject::Create("mail", list.Object())), 100'000, [](GameObject& cell, int32_t index) {
        cell.Find("title")->GetComponent<Label>()->text = "A gift for day " + std::to_string(index);
    });
    CompareScrolling({"frame that scrolls 100,000 mails", 0.129}, world, list);
}
