#include "tests/Journey.h"

#include <fmt/core.h>

#include "client/DOduradira/Services/JTouchInput.h"
#include "engine/drive/Frames.h"
#include "engine/input/Screen.h"
#include "engine/view/Camera.h"

Journey::Journey(std::string pictures, NewPlayer newPlayer) : OnlineTest(newPlayer), _pictures(std::move(pictures)) {}

void Journey::EnterBattle() {
    QuickStart();
    Do("load GameMain");
    AwaitStage();
}

void Journey::DeclineReview() {
    Do("wait cancleBtn\nclick cancleBtn\nclick cancleBtn");
    AwaitLink();
    Do("advance 1");
}

void Journey::Tap(std::string_view path) { Do("wait no blockUI\nclick " + std::string(path)); }

void Journey::DragOnto(const Component& dragged, const Component& other) {
    const Vector2 from = PlaceOf(dragged), to = PlaceOf(other);
    Do(fmt::format("swipe {} {} {} {}", from.x, from.y, to.x, to.y));
}

Vector2 Journey::PlaceOf(const Component& fighter) {
    constexpr Vector2 kFromFeetToMiddle{0, 16};
    const Ref<Camera> camera = JTouchInput::Instance()->raycastCamera;
    return Screen::Size() * camera->ToViewport(fighter.Object().Position()).XY() + kFromFeetToMiddle;
}

void Journey::Picture(const std::string& station) { SavePicture(_pictures + "/" + station); }

void Journey::Frame() { ScriptedFrames::Next(world); }
