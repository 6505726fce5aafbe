#include "engine/Widgets.h"

#include "bench/Bench.h"
#include "bench/support/SoftwareRenderer.h"
#include "engine/World.h"
#include "engine/draw/Draw.h"

namespace {

constexpr double kFrame = 1. / 60;

template <class T> T& Put(Ref<GameObject> parent, const char* name, Rect place) {
    const Ref<GameObject> object = GameObject::Create(name, parent);
    SetPlaceInParent(*object, place);
    return *object->AddComponent<T>();
}

/// An empty window over a veiled field.
Ref<GameObject> MakeWindow() {
    Draw::Close();
    const Ref<GameObject> canvas = GameObject::Create("Canvas")->AddComponent<Canvas>()->Object();
    Image& field = Put<Image>(canvas, "field", {0, 0, 1280, 720});
    field.picture = "bg/valley_far";
    field.keepsForm = false;
    field.color = Color::Hex(0x756f8e);
    Image& window = Put<Image>(canvas, "window", {40, 50, 1200, 630});
    window.picture = "ui/window";
    return window.Object();
}

/// Five widgets.
void PutWare(Ref<GameObject> parent, Vector2 corner, int32_t number) {
    Image& card = Put<Image>(parent, "card", {corner.x, corner.y, 90, 106});
    card.picture = "ui/card";
    Put<Image>(card.Object(), "icon", {25, 4, 40, 40}).picture = number % 2 ? "icon/gem" : "icon/gold";
    Put<Label>(card.Object(), "amount", {4, 30, 82, 24}).text = std::to_string(number * 125);
    Put<Gauge>(card.Object(), "stock", {8, 52, 74, 14}).value = float(number + 1) / 60;
    Put<Button>(card.Object(), "buy", {4, 66, 82, 38}).look = "button_leaf";
}

Ref<GameObject> PutMail(Ref<GameObject> list) {
    Image& row = Put<Image>(list, "mail", {0, 0, 0, 92});
    row.picture = "ui/card";
    Put<Image>(row.Object(), "frame", {10, 8, 70, 72}).picture = "ui/frame_rare";
    Put<Image>(row.Object(), "gift", {20, 16, 50, 50}).picture = "icon/gem";
    Put<Label>(row.Object(), "title", {92, 10, 600, 34}).look = TextLook::Value;
    Put<Label>(row.Object(), "words", {92, 46, 600, 28}).text = "Thank you for looking in on your dragons today.";
    Put<Image>(row.Object(), "clock", {790, 32, 22, 22}).picture = "icon/clock";
    Put<Label>(row.Object(), "time", {816, 28, 90, 28}).text = "6d 04h";
    Put<Button>(row.Object(), "receive", {930, 10, 150, 66}).look = "button_leaf";
    return row.Object();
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
    CellList& list = Put<CellList>(MakeWindow(), "list", {34, 66, 1132, 464});
    list.look = "panel";
    list.padding = 14;
    list.Show(PutMail(list.Object()), 100'000, [](GameObject& cell, int32_t index) {
        cell.Find("title")->GetComponent<Label>()->text = "A gift for day " + std::to_string(index);
    });
    world.Step(1);
    world.Step(1);
    SoftwareRenderer limit;
    const auto scroll = [&] {
        list.SetPosition({0, std::fmod(list.Position().y + 17, list.End().y)});
        world.Step(kFrame);
        Keep(Filling::Changes());
    };
    Compare({"frame that scrolls 100,000 mails", 0.129}, scroll, [&] { limit.Replay(); });
}
