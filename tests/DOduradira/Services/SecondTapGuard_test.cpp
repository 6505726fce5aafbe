#include "client/DOduradira/Services/SecondTapGuard.h"

#include <fmt/format.h>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/FingersOff.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/ui/framework/Screen.h"
#include "engine/canvas/Canvas.h"
#include "engine/drive/Shown.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "tests/ScreenTest.h"

namespace {

/// A popup with an OK over a room, whose button and list lie at the same place.
constexpr char kRoom[] = R"(
room : Canvas
  order = 20
  below : Button
    caption = Give Up
    size = 200 60
    price : Price hidden
    note : Label
  dear : Button
    offset = 300 0
    size = 200 60
    price : Price
  list : CompElementGroup hidden
    size = 600 60
    template : Button hidden
      size = 200 60
      name : Label
  popup : TouchArea
    size = 600 400
    ok : Button
      size = 200 60
)";

struct Surprise {
    const char* name;
    const char* tapped;
    void (*happens)(GameObject& room);  // at the first tap
    double pause;                       // seconds until a second one counts
    double pauseAgain = 0.15;           // after one that came too early
};

void Close(GameObject& room) { room.Find("popup")->SetActive(false); }
void Rename(GameObject& room, const char* caption) { room.Find("below")->GetComponent<Button>()->caption = caption; }
void List(GameObject& room, std::vector<std::string> names) {
    room.Find("list")->SetActive(true);
    Fill(room.Find("list")->GetComponent<CompElementGroup>(), std::move(names),
         [](GameObject& row, const std::string& name) { row.GetComponentInChildren<Label>()->text = name; });
}

struct TapInARoom : ScreenTest, Tracked {
    void TapTheMiddle() { Do("tap 640 360"); }

    Ref<GameObject> room = BuildObject(kRoom);
    int taps = 0;
};
struct SecondTap : TapInARoom, testing::WithParamInterface<Surprise> {};

TEST_P(SecondTap, CountsWhenThePlayerCanHaveSeenWhatHeTaps) {
    const Surprise& surprise = GetParam();
    if (std::string_view(surprise.tapped) != "popup/ok") Close(*room);
    if (std::string_view(surprise.tapped).starts_with("list")) List(*room, {"Ada", "Ben", "Cleo"});
    Step(2);
    for (const Ref<Button>& button : room->GetComponentsInChildren<Button>()) {
        button->onClick.Add(this, [this, &surprise] {
            if (++taps == 1) surprise.happens(*room);
        });
    }
    TapTheMiddle();
    ASSERT_EQ(taps, 1);
    if (surprise.pause > 0) {
        Advance(surprise.pause - 0.15);
        TapTheMiddle();
        EXPECT_EQ(taps, 1);
        Advance(surprise.pauseAgain);
    }
    TapTheMiddle();
    EXPECT_EQ(taps, 2);
}

INSTANTIATE_TEST_SUITE_P(
    Guard, SecondTap,
    testing::Values(
        Surprise{"AScreenHasClosed", "popup/ok", Close, 0.5},
        Surprise{"AScreenHasClosedOverAPrice", "popup/ok",
                 [](GameObject& room) { Close(room), room.Find("below/price")->SetActive(true); }, 0.9, 1},
        Surprise{"AButtonMeansSomethingElse", "below", [](GameObject& room) { Rename(room, "Smash"); }, 0.5},
        Surprise{"RowsHaveMoved", "list", [](GameObject& room) { List(room, {"Ada", "Cleo", "Dan"}); }, 0.5},
        Surprise{"AButtonCounts", "below", [](GameObject& room) { Rename(room, "Give Up 2"); }, 0}),
    [](const auto& one) { return one.param.name; });

TEST_F(TapInARoom, CountsAtOnceOnAnotherButton) {
    Close(*room);
    room->Find("dear/price")->SetActive(false);
    Step(2);
    room->Find("dear")->GetComponent<Button>()->onClick.Add(this, [this] { ++taps; });
    TapTheMiddle();
    Advance(0.1);
    Do("tap 940 360");
    EXPECT_EQ(taps, 1);
}

TEST_F(TapInARoom, MakesNothingKnownThatHasComeInItsVeryFrame) {
    Close(*room);
    Step(2);
    const Ref<Button> button = room->Find("below")->GetComponent<Button>();
    button->onClick.Add(this, [this] { ++taps; });
    TapTheMiddle();
    Advance(0.2);
    button->StartRoutine([this]() -> Routine {
        co_await Until([] { return !Input::Touches().empty(); });
        room->Find("below/price")->SetActive(true);
        Rename(*room, "Buy for 10");
    });
    TapTheMiddle();
    const int before = taps;
    for (int more = 0; more < 3; ++more) Advance(0.3), TapTheMiddle();
    EXPECT_EQ(taps, before);
}

/// As a lesson's paw lets it, while a spin goes on.
TEST_F(TapInARoom, CountsAtOnceOnWhatHeHasPressedWhenItComesBack) {
    Close(*room);
    Step(2);
    const Ref<GameObject> button = room->Find("below");
    button->GetComponent<Button>()->onClick.Add(this, [=, this] { ++taps, button->SetActive(false); });
    for (int tap = 1; tap <= 3; ++tap) {
        TapTheMiddle();
        EXPECT_EQ(taps, tap);
        Advance(0.8);
        button->SetActive(true);
        Step(2);
    }
}

TEST_F(TapInARoom, AnswersNoQuestionThatHeHasNotRead) {
    room->SetActive(false);
    int answers = 0;
    const auto ask = [&](Callback<> onYes) { JPop::Instance()->ShowAlarm("Really?", std::move(onYes)); };
    ask({this, [&] { ++answers, ask({this, [&] { ++answers; }}); }});
    Do("advance 1");
    const Vector2 yes = Canvas::RectOf(*ShownAt("PopAlarm/confirmButton")).Center();
    const auto tap = [&] { Do(fmt::format("tap {} {}", yes.x, yes.y)); };
    tap();
    Advance(0.2);
    tap();
    EXPECT_EQ(answers, 1);
    Advance(1);
    tap();
    EXPECT_EQ(answers, 2);
}

/// Such as a gift in the shop, whose place the next product takes. In the end he means it.
struct TapOnWithoutALook : TapInARoom, testing::WithParamInterface<float> {};

TEST_P(TapOnWithoutALook, BuysNothingForTwoSeconds) {
    room->Find("below/price")->SetActive(true);
    Step(2);
    room->Find("popup/ok")->GetComponent<Button>()->onClick.Add(this, [this] { Close(*room); });
    room->Find("below")->GetComponent<Button>()->onClick.Add(this, [this] { ++taps; });
    TapTheMiddle();
    for (const double end = Time::Real() + 2; Time::Real() + GetParam() < end; TapTheMiddle()) Advance(GetParam());
    EXPECT_EQ(taps, 0);
    Advance(GetParam());
    TapTheMiddle();
    EXPECT_EQ(taps, 1);
}

INSTANTIATE_TEST_SUITE_P(Guard, TapOnWithoutALook, testing::Values(0.1f, 0.4f, 0.8f));

/// The shop holds back all input until the server has answered.
TEST_F(TapInARoom, BuysADearThingOnceThoughHeTapsOnForItsAnswer) {
    Close(*room);
    room->Find("below/price")->SetActive(true);
    Step(2);
    room->Find("below")->GetComponent<Button>()->onClick.Add(this, [this] {
        ++taps;
        JTouchInput::Instance()->Add_DisallowUIInputLabel("Purchase");
    });
    for (int purchase = 1; purchase <= 2; ++purchase) {
        for (int tap = 0; tap < 10; ++tap) {
            if (tap == 5) JTouchInput::Instance()->Remove_DisallowUIInputLabel("Purchase");
            Do(tap % 2 == 0 ? "tap 640 360" : "tap 700 345");
            Advance(0.2);
        }
        EXPECT_EQ(taps, purchase);
        Advance(0.8);
    }
    room->Find("popup/ok")->GetComponent<Button>()->onClick.Add(this, [this] { Close(*room); });
    room->Find("popup")->SetActive(true);
    for (int tap = 0; tap < 3; ++tap) {
        TapTheMiddle();
        Advance(0.8);
    }
    EXPECT_EQ(taps, 2) << "what has closed over it is as much of a surprise as before";
}

struct Purchases {
    double press, pause, answer;  // seconds
};
struct BuyOnPurpose : TapInARoom, testing::WithParamInterface<Purchases> {};

TEST_P(BuyOnPurpose, CountsTenTimes) {
    const auto [press, pause, answer] = GetParam();
    Close(*room);
    room->Find("below/price")->SetActive(true);
    Rename(*room, "Buy 0");
    Step(2);
    const Ref<Button> buy = room->Find("below")->GetComponent<Button>();
    buy->onClick.Add(this, [=, this] {
        Rename(*room, fmt::format("Buy {}", ++taps).c_str());
        buy->StartRoutine([=]() -> Routine {
            const FingersOff meanwhile("Purchase");
            co_await RealSeconds(answer);
        });
    });
    const Vector2 middle = Screen::ToPixels({640, 360});
    for (int tap = 0; tap < 10; ++tap) {
        Input::Feed(Touch{.phase = TouchPhase::Began, .place = middle});
        Advance(press);
        Input::Feed(Touch{.phase = TouchPhase::Ended, .place = middle});
        Advance(pause);
    }
    EXPECT_EQ(taps, 10);
}

INSTANTIATE_TEST_SUITE_P(Guard, BuyOnPurpose,
                         testing::Values(Purchases{0.02, 0.7, 0.2}, Purchases{0.1, 0.95, 0.45},
                                         Purchases{0.5, 0.7, 0.2}));

/// Such as the next product in a shop that has closed a gap, or a drawer's buttons over those of the dock.
TEST_F(TapInARoom, BuysNothingElsewhereThatHasJustComeUnderTheFinger) {
    Close(*room);
    const Ref<GameObject> dear = room->Find("dear");
    dear->SetActive(false);
    Step(2);
    room->Find("below")->GetComponent<Button>()->onClick.Add(this, [=] { dear->SetActive(true); });
    dear->GetComponent<Button>()->onClick.Add(this, [this] { ++taps; });
    const auto tapDear = [this] { Do("tap 940 360"); };
    TapTheMiddle();
    Advance(0.1);
    tapDear();
    EXPECT_EQ(taps, 0);
    Advance(0.35);
    tapDear();
    tapDear();
    EXPECT_EQ(taps, 2);

    TapTheMiddle();  // which changes nothing now
    tapDear();
    EXPECT_EQ(taps, 3);
    dear->GetComponent<Button>()->caption = "Another";
    Step(2);
    tapDear();
    EXPECT_EQ(taps, 3);
}

/// As the next product does when one is sold. He has known it for long, but in another place.
TEST_F(TapInARoom, BuysNothingThatSlidesUnderTheFinger) {
    Advance(3);
    Close(*room);
    const Ref<GameObject> sold = room->Find("below"), next = room->Find("dear");
    sold->GetComponent<Button>()->onClick.Add(this, [=] { sold->SetActive(false); });
    next->GetComponent<Button>()->onClick.Add(this, [this] { ++taps; });
    Step(2);
    TapTheMiddle();
    for (float way = 300; way >= 0; way -= 10) {
        Layout layout = next->GetLayout();
        layout.offset = {way, 0};
        next->SetLayout(layout);
        Step(1);
    }
    TapTheMiddle();
    EXPECT_EQ(taps, 0);
}

/// As a row does whose goods are sold out just then.
TEST_F(TapInARoom, BuysNothingThatChangesUnderAFingerThatIsDown) {
    Close(*room);
    room->Find("below/price")->SetActive(true);
    Step(2);
    room->Find("below")->GetComponent<Button>()->onClick.Add(this, [this] { ++taps; });
    const Vector2 middle = Screen::ToPixels({640, 360});
    Input::Feed(Touch{.phase = TouchPhase::Began, .place = middle});
    Advance(0.05);
    Rename(*room, "Buy more");
    Advance(0.05);
    Input::Feed(Touch{.phase = TouchPhase::Ended, .place = middle});
    Step(2);
    EXPECT_EQ(taps, 0);
}

TEST_F(TapInARoom, BuysNothingThatALateAnswerBrings) {
    Close(*room);
    Step(2);
    room->Find("below")->GetComponent<Button>()->onClick.Add(this, [this] { ++taps; });
    TapTheMiddle();
    JTouchInput::Instance()->Add_DisallowUIInputLabel("Gift");
    Advance(3);
    JTouchInput::Instance()->Remove_DisallowUIInputLabel("Gift");
    room->Find("below/price")->SetActive(true);
    Advance(0.2);
    TapTheMiddle();
    EXPECT_EQ(taps, 1);
}

/// Only the lock that his purchase has brought leaves him waiting for an answer.
TEST_F(TapInARoom, BuysAgainJustAfterInputWasHeldBackForAnotherReason) {
    Close(*room);
    room->Find("below/price")->SetActive(true);
    Step(2);
    room->Find("below")->GetComponent<Button>()->onClick.Add(this, [this] { ++taps; });
    TapTheMiddle();
    Advance(0.8);
    JTouchInput::Instance()->Add_DisallowUIInputLabel("Request");
    Step(2);
    JTouchInput::Instance()->Remove_DisallowUIInputLabel("Request");
    Step(2);
    TapTheMiddle();
    EXPECT_EQ(taps, 2);
}

/// As the question does that a price in a shop opens.
TEST_F(TapInARoom, BuysNothingThatGrowsUnderTheFinger) {
    Close(*room);
    const Ref<GameObject> dear = room->Find("dear");
    const auto place = [=](Vector2 size) {
        Layout layout = dear->GetLayout();
        layout.offset = {0, -50};
        layout.size = size;
        dear->SetLayout(layout);
    };
    dear->SetActive(false);
    Step(2);
    room->Find("below")->GetComponent<Button>()->onClick.Add(this, [=] {
        dear->SetActive(true);
        place({40, 10});
    });
    dear->GetComponent<Button>()->onClick.Add(this, [this] { ++taps; });
    TapTheMiddle();
    Step(2);
    place({400, 140});
    Step(2);
    TapTheMiddle();
    EXPECT_EQ(taps, 0);
    Advance(1);
    TapTheMiddle();
    EXPECT_EQ(taps, 1);
}

/// As the button does that ends automatic spins, each of which holds back all input for a moment.
TEST_F(TapInARoom, CountsOnAButtonThatHeKnowsThoughInputIsHeldBackAgainAndAgain) {
    Close(*room);
    Step(2);
    room->Find("below")->GetComponent<Button>()->onClick.Add(this, [this] {
        if (++taps == 1) Rename(*room, "Stop");
    });
    TapTheMiddle();
    for (int request = 0; request < 4; ++request) {
        Advance(0.8);
        JTouchInput::Instance()->Add_DisallowUIInputLabel("Request");
        Step(2);
        JTouchInput::Instance()->Remove_DisallowUIInputLabel("Request");
        Step(2);
    }
    TapTheMiddle();
    EXPECT_EQ(taps, 2);
}

}  // namespace
