/*
 * Builds the window and mail rows that list benchmarks share, and measures how such a list
 * scrolls. MakeWindow and MakeMail only put objects together; CompareScrolling then moves a
 * finished list a little in each frame and sets that against replaying the frame's drawing.
 */
#include "bench/support/SampleWindow.h"

#include "bench/support/SoftwareRenderer.h"
#include "engine/World.h"
#include "engine/draw/Draw.h"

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

Ref<GameObject> MakeMail(Ref<GameObject> object) {
    // The row is 92 high; its lowest part, the frame, ends at 8 + 72 = 80.
    SetPlaceInParent(*object, {0, 0, 0, 92});
    Image& row = *object->AddComponent<Image>();
    row.picture = "ui/card";
    Put<Image>(object, "frame", {10, 8, 70, 72}).picture = "ui/frame_rare";
    Put<Image>(object, "gift", {20, 16, 50, 50}).picture = "icon/gem";
    Put<Label>(object, "title", {92, 10, 600, 34}).look = TextLook::Value;
    Put<Label>(object, "words", {92, 46, 600, 28}).text = "Thank you for looking in on your dragons today.";
    Put<Image>(object, "clock", {790, 32, 22, 22}).picture = "icon/clock";
    Put<Label>(object, "time", {816, 28, 90, 28}).text = "6d 04h";
    Put<Button>(object, "receive", {930, 10, 150, 66}).look = "button_leaf";
    return object;
}

void CompareScrolling(const Comparison& comparison, World& world, CellList& list) {
    // These frames pass before the comparison, so the list's first layout is not part of it.
    world.Step(1);
    world.Step(1);
    SoftwareRenderer limit;
    const auto scroll = [&] {
        // The list moves 17 further each time and begins again past its end: with an end of 1000,
        // 990 becomes 1007 and so 7. The end must not be zero, as fmod would then give no number.
        list.SetPosition({0, std::fmod(list.Position().y + 17, list.End().y)});
        world.Step(1. / 60);
        Keep(Filling::Changes());
    };
    Compare(comparison, scroll, [&] { limit.Replay(); });
}
