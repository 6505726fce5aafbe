/*
 * Sends fingers over objects on a canvas and checks which of them hears which pointer hook, and in
 * what order. Most tests build their objects with Ear, act through Tap, Pull, MoveTo and Lift, and
 * compare the lines that Heard hands over. Places are given from the top left in canvas units,
 * while Pointer and Input count y from the bottom. The last test replaces the listeners with
 * Meddlers, which hide, destroy and throw from inside their hooks, and checks that every press is
 * still let go.
 */
#include "engine/values/Random.h"
#include "tests/support/CanvasTest.h"
#include "tests/support/HeardLog.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Does something in each of its pointer hooks.
class Meddler : public Component {
public:
    std::function<void()> meddle;
    // Presses not yet let go. It must be 0 once no finger is down.
    int held = 0;

    // Hiding or disabling ends a press as well, so the count starts afresh.
    void OnDisable() override { held = 0; }
    // Counts before it meddles, since meddling may throw and the count would then be missed.
    void OnPointerDown(const Pointer&) override { ++held, Meddle(); }
    void OnPointerUp(const Pointer&) override { held = std::max(held - 1, 0), Meddle(); }
    void OnPointerClick(const Pointer&) override { Meddle(); }
    void OnPointerEnter(const Pointer&) override { Meddle(); }
    void OnPointerExit(const Pointer&) override { Meddle(); }
    void OnDragBegin(const Pointer&) override { Meddle(); }
    void OnDrag(const Pointer&) override { Meddle(); }
    void OnDragEnd(const Pointer&) override { Meddle(); }
    FIELDS(Meddler);

private:
    void Meddle() {
        // No hook may reach a component that is hidden or disabled, even if an earlier hook of the
        // same frame made it so.
        EXPECT_TRUE(IsRunning());
        meddle();
    }
};
COMPONENT(Meddler);

class PointerHooksTest : public CanvasTest {
protected:
    /// An object that has the hooks whose names stand in `hooks`.
    Ref<GameObject> Ear(std::string name, Rect place, std::string_view hooks, Ref<GameObject> parent = {}) {
        // An event without a listener counts as a missing hook, and the search goes on to the
        // parent; that is why only the named ones get one. No name is part of another, so a plain
        // search in `hooks` is enough.
        PointerTrigger& trigger = *Put<PointerTrigger>(name, place, parent);
        const std::pair<std::string, Event<const Pointer&>&> events[] = {
            {"down", trigger.onDown},   {"up", trigger.onUp},      {"click", trigger.onClick},
            {"enter", trigger.onEnter}, {"exit", trigger.onExit},  {"begin", trigger.onDragBegin},
            {"drag", trigger.onDrag},   {"end", trigger.onDragEnd}};
        for (const auto& [hook, event] : events) {
            if (hooks.find(hook) == hooks.npos) continue;
            event.Add(&trigger, [this, line = name + ' ' + hook](const Pointer& pointer) {
                _heard.push_back(line);
                last = pointer;
            });
        }
        return trigger.Object();
    }
    // Empties the list, so each check sees only what came since the one before.
    std::vector<std::string> Heard() { return std::exchange(_heard, {}); }

    Pointer last;

private:
    std::vector<std::string> _heard;
};

}  // namespace

TEST_F(PointerHooksTest, EachHookGoesToTheNearestObjectThatHasIt) {
    const auto outer = Ear("outer", {0, 0, 200, 200}, "down click");
    const auto inner = Ear("inner", {0, 0, 100, 100}, "down up enter exit", outer);

    Tap({50, 50});

    // The inner object takes the press, so the outer one hears no "down", but the click passes to
    // it because the inner one has no hook for it.
    EXPECT_THAT(Heard(), ElementsAre("inner enter", "inner down", "inner up", "outer click", "inner exit"));
    EXPECT_EQ(last.pressed, inner);
    // 720 - 50 = 670, counted from the bottom.
    EXPECT_EQ(last.place, (Vector2{50, 670}));
}

TEST_F(PointerHooksTest, ADragThatGoesToAnotherObjectEndsThePressWithoutAClick) {
    Ear("row", {0, 0, 100, 100}, "down up click", Ear("list", {0, 0, 200, 200}, "begin drag end"));
    // Ten units are not yet a drag; the move to 62 makes it twelve and starts one.
    Pull({50, 50}, {50, 60}, 1);
    EXPECT_THAT(Heard(), ElementsAre("row down"));

    MoveTo({50, 62});
    // Counted from the press at 50, not from the last place at 60, and negative because y grows
    // upwards.
    EXPECT_EQ(last.moved, (Vector2{0, -12}));
    // A frame in which the finger rests adds no further drag.
    Step();
    Lift({50, 62});

    EXPECT_THAT(Heard(), ElementsAre("row up", "list begin", "list drag", "list end"));
}

TEST_F(PointerHooksTest, WhoHasBothGetsBothAndTellsThemApart) {
    Ear("pad", {0, 0, 200, 200}, "click drag");
    Pull({50, 50}, {90, 50}, 1);
    // Back over the pad, so the click comes in spite of the drag; isDrag lets a listener ignore
    // it.
    Lift({50, 50});

    EXPECT_THAT(Heard(), ElementsAre("pad drag", "pad drag", "pad click"));
    EXPECT_TRUE(last.isDrag);
}

TEST_F(PointerHooksTest, APressThatDoesNotEndWellIsLetGoWithoutAClick) {
    Ear("button", {0, 0, 100, 100}, "down up click");
    // Lifted outside the button, canceled by the system, and input switched off while the finger
    // is down. The last must stay last, as it leaves input off for the tap below.
    const std::function<void()> endings[] = {[&] { Lift({150, 50}); },
                                             [&] { Input::Feed({0, TouchPhase::Canceled, Pixel({50, 50})}), Step(); },
                                             [&] { Input::SetCanvasInput(false), Lift({50, 50}); }};
    for (const auto& end : endings) {
        Pull({50, 50}, {50, 50});
        end();
        EXPECT_THAT(Heard(), ElementsAre("button down", "button up"));
    }
    Tap({50, 50});
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(PointerHooksTest, TouchesMeetWhatThePlayerSeesFrontFirst) {
    // Two pixels to a canvas unit, which keeps the two kinds of numbers apart in the checks below.
    Draw::Open(2560, 1440);
    const auto back = Ear("back", {0, 0, 400, 400}, "click");
    const Ref<GameObject> mask = Put<Mask>("mask", {0, 0, 100, 100})->Object();
    const auto cut = Ear("cut", {50, 0, 100, 100}, "click", mask);
    Put<Image>("picture", {0, 0, 400, 400})->picture = "ui/card";
    const auto turned = Ear("turned", {200, 200, 100, 100}, "click");
    turned->SetLocalRotation(Quaternion::Euler({0, 0, 45}));
    Step();

    EXPECT_THAT(Input::Under(Pixel({75, 50})), ElementsAre(cut, back));
    // Inside the rectangle of `cut`, which reaches to 150, but outside the mask, which ends at
    // 100.
    EXPECT_THAT(Input::Under(Pixel({125, 50})), ElementsAre(back));
    // Only x from 50 to 100 shows, so 50 by 100 units become 100 by 200 pixels, and y is 1440 -
    // 200 = 1240 from the bottom.
    EXPECT_EQ(Input::TouchablePartOf(*cut), (Rect{100, 1240, 100, 200}));
    // Turned by 45 degrees about its middle at {250, 250}, the square reaches about 70.7 units up,
    // to 179, so 190 hits it. Its old corner at {205, 205} is now empty.
    EXPECT_EQ(Input::FrontAt(Pixel({250, 190})), turned);
    EXPECT_EQ(Input::FrontAt(Pixel({205, 205})), back);

    const auto group = mask->AddComponent<CanvasGroup>();
    group->alpha = 0;
    Step();
    EXPECT_EQ(Input::FrontAt(Pixel({75, 50})), cut) << "input works from the first frame of a fade";
    group->takesInput = false;
    Step();
    EXPECT_EQ(Input::FrontAt(Pixel({75, 50})), back);
    back->SetActive(false);
    // Hiding counts at once, with no Step between.
    EXPECT_FALSE(Input::FrontAt(Pixel({75, 50})));
}

TEST_F(PointerHooksTest, HooksMayHideDestroyAndThrowAndNoPressIsLeftHanging) {
    HeardLog log;
    // A fixed seed, so that each run meddles in the same way.
    Random random(7);
    std::vector<Ref<Meddler>> all;
    int calls = 0;
    // May answer a Ref whose object is already gone, hence the check of `victim` below.
    const auto any = [&] { return all[size_t(random.NextInt(0, int32_t(all.size())))]; };
    const auto meddle = [&] {
        ++calls;
        const Ref<Meddler> victim = any();
        // Only 0 to 6 of the 24 numbers do something, so most hooks pass quietly and presses get
        // the time to become clicks and drags.
        switch (victim ? random.NextInt(0, 24) : -1) {
            case 0: return DestroyNow(victim->Object());
            case 1: return DestroyNow(victim);
            case 2: return victim->Object().SetActive(!victim->Object().IsActive());
            case 3: return victim->SetEnabled(!victim->IsEnabled());
            case 4: victim->Object().AddComponent<PointerTrigger>(); return;
            case 5: return Input::Feed({random.NextInt(0, 3), TouchPhase::Ended});
            case 6: throw std::runtime_error("on purpose");
        }
    };
    for (int frame = 0; frame < 2000; ++frame) {
        // Drops those destroyed in the last frame, also by way of a parent, before new ones fill
        // the list up to twelve.
        std::erase(all, nullptr);
        if (!all.empty()) any()->Object().SetActive(true);
        while (all.size() < 12) {
            const Ref<GameObject> parent = all.empty() || random.NextInt(0, 2) ? canvas : any()->Object();
            all.push_back(
                Put<Meddler>("meddler", {random.NextFloat(0, 100), random.NextFloat(0, 100), 150, 150}, parent));
            all.back()->meddle = meddle;
        }
        const Vector2 place{random.NextFloat(0, 300), random.NextFloat(0, 300)};
        // Phases come in no sensible order: an end without a beginning, or two beginnings in a
        // row.
        Input::Feed({random.NextInt(0, 3), TouchPhase(random.NextInt(0, 5)), Pixel(place)});
        Step();
    }
    // Cancels the fingers still down, after which nobody may hold a press.
    Input::Feed(WindowEvent{WindowEvent::Kind::FocusLost});
    while (Input::IsWaiting()) Step();

    // Guards against a run in which hardly any hook was called and the checks below would prove
    // little.
    EXPECT_GT(calls, 1000);
    for (const Ref<Meddler>& one : all) EXPECT_TRUE(!one || one->held == 0);
    EXPECT_THAT(log.Take(), testing::Each(testing::HasSubstr("on purpose")));
}
