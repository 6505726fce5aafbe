#include "client/DOduradira/Services/JTouchInput.h"

#include "engine/drive/Drive.h"
#include "engine/view/Camera.h"
#include "tests/support/CanvasTest.h"

namespace {

class JTouchInputTest : public CanvasTest {
protected:
    const FingerInput& Finger() const { return *input->Get_FirstFingerInput(); }
    std::vector<int32_t> FingerIds() const {
        std::vector<int32_t> ids;
        for (const auto& [id, finger] : input->Fingers()) ids.push_back(id);
        return ids;
    }
    Callback<> Says(char letter) {
        return {input, [this, letter] { heard += letter; }};
    }

    Ref<JTouchInput> input = JTouchInput::Create();
    std::string heard;
};

TEST_F(JTouchInputTest, LabelsKeepTapsFromButtonsUnlessOneForcesThem) {
    Put<Button>("button", {0, 0, 200, 100})->onClick.Add(Says('x'));
    const auto taps = [&] { return Tap({50, 50}), !std::exchange(heard, {}).empty(); };

    input->Add_DisallowUIInputLabel("web");
    input->Add_DisallowUIInputLabel("web");
    EXPECT_FALSE(taps());
    input->Add_ForceAllowUIInputLabel("window");
    EXPECT_TRUE(taps());
    input->Remove_ForceAllowUIInputLabel("window");
    EXPECT_FALSE(taps());
    input->Remove_DisallowUIInputLabel("web");
    EXPECT_TRUE(taps());
}

TEST_F(JTouchInputTest, TellsAScriptWhoHoldsInput) {
    Put<Button>("button", {0, 0, 200, 100});
    input->Add_DisallowUIInputLabel("Mail");
    EXPECT_THAT([&] { Drive(world, "click button"); },
                testing::ThrowsMessage<DriveError>(testing::HasSubstr("held by Mail")));
}

TEST_F(JTouchInputTest, TheBackKeyGoesToTheLatestHandlerThatStillWorks) {
    const Ref<GameObject> closed = GameObject::Create("closed");
    input->Add_OnBackButtonClickedEvent(Says('a'));
    input->Add_OnBackButtonClickedEvent({input, [this] { heard += 'b', throw std::runtime_error("broken"); }});
    input->Add_OnBackButtonClickedEvent({closed, [this] { heard += 'c'; }});
    DestroyNow(closed);

    for (int i = 0; i < 3; ++i) Hit(Key::Back), Step();
    EXPECT_EQ(heard, "baa");

    input->Add_DisallowUIInputLabel("web");
    Hit(Key::Back), Step();
    EXPECT_EQ(heard, "baa");
}

TEST_F(JTouchInputTest, FollowsAFingerInReferenceUnitsUntilOneFrameAfterItIsLifted) {
    Draw::Open(2560, 1440);  // two pixels are one unit
    Press({100, 100});
    EXPECT_EQ(Finger().touchPhase, TouchPhase::Began);
    EXPECT_EQ(Finger().beganMatrixPoint, (Vector2{100, 620}));

    const std::tuple<float, TouchPhase, bool> moves[] = {{101, TouchPhase::Stationary, false},
                                                         {104, TouchPhase::Moved, false},
                                                         {115, TouchPhase::Moved, false},
                                                         {115.5f, TouchPhase::Stationary, true}};
    for (const auto& [x, phase, isDragging] : moves) {
        MoveTo({x, 100});
        EXPECT_EQ(Finger().touchPhase, phase) << x;
        EXPECT_EQ(input->IsInputDrag(), isDragging) << x;
    }
    EXPECT_EQ(Finger().deltaPoint, (Vector2{1, 0}));

    Press({500, 100}, 3);
    EXPECT_THAT(FingerIds(), testing::ElementsAre(0, 3));
    Lift({115, 100});
    EXPECT_EQ(Finger().touchPhase, TouchPhase::Ended);
    Step();
    EXPECT_THAT(FingerIds(), testing::ElementsAre(3));
}

TEST_F(JTouchInputTest, AFingerBeginsWhereItLeavesTheWidgetsThatBlock) {
    BuildObject(R"(
hud : Canvas, JAddGraphicRaycaster
  wall : TouchArea
    anchors = 0 0 0.25 1
  glass : TouchArea, JIgnoreBlockTouch
    anchors = 0.25 0 0.25 1)");
    Put<TouchArea>("unregistered", {0, 0, 1280, 720});
    Step();

    Press({100, 100});
    EXPECT_TRUE(input->IsPointerOverGui());
    EXPECT_EQ(input->Get_FirstFingerInput(), nullptr);
    MoveTo({400, 100});
    ASSERT_NE(input->Get_FirstFingerInput(), nullptr);
    EXPECT_EQ(Finger().touchPhase, TouchPhase::Began);
    EXPECT_EQ(Finger().beganPoint.x, 400);
}

TEST_F(JTouchInputTest, ALockOnTheWorldFreezesTheFingers) {
    Press({100, 100});
    const Ref<GameObject> popup = BuildObject("popup : JDisallowRayInput");
    popup->name = "renamed";
    MoveTo({200, 100});
    MoveTo({300, 100});
    EXPECT_EQ(Finger().currentPoint.x, 100);

    popup->SetActive(false);
    Step();
    EXPECT_EQ(Finger().currentPoint.x, 100) << "the frame of a change is left out";
    Step();
    EXPECT_EQ(Finger().currentPoint.x, 300);
}

TEST_F(JTouchInputTest, TwoQuickTouchesAreADoubleTouch) {
    for (const bool emulates : {false, true}) {
        input->emulatesTouches = emulates;
        for (const auto& [pause, isDouble] : {std::pair{0.16, true}, {0.3, false}}) {
            Advance(1);
            Tap({100, 100});
            Advance(pause);
            Press({100, 100});
            EXPECT_EQ(input->IsDoubleTouch(), isDouble) << emulates << " " << pause;
            Lift({100, 100});
            EXPECT_FALSE(input->IsDoubleTouch());
        }
    }
}

TEST_F(JTouchInputTest, ControlAndAClickPinAFingerBesideTheMouse) {
    input->emulatesTouches = true;
    const auto clickWithControl = [&] {
        Input::Feed(WindowEvent{.kind = WindowEvent::Kind::KeyDown, .key = Key::Control});
        Tap({100, 100});
        Input::Feed(WindowEvent{.kind = WindowEvent::Kind::KeyUp, .key = Key::Control});
        Step(2);
    };
    clickWithControl();
    Press({300, 100});
    EXPECT_THAT(FingerIds(), testing::ElementsAre(0, 1));
    EXPECT_EQ(Finger().currentPoint.x, 100);

    Lift({300, 100});
    clickWithControl();
    EXPECT_THAT(FingerIds(), testing::IsEmpty());
}

TEST_F(JTouchInputTest, RaysFindThePlaceOnTheFloor) {
    input->raycastCamera = BuildObject(R"(
eye : Camera
  orthographicSize = 36
  position = 0 50 0
  rotation = 90 0 0)")
                               ->GetComponent<Camera>();
    input->Create_JTouchInput_TouchFloor(40, 40);

    for (const Vector2 pictureSize : {Vector2{}, Vector2{640, 360}}) {
        input->raycastCamera->pictureSize = pictureSize;
        Press({740, 310});
        EXPECT_TRUE(Finger().isRayhit);
        EXPECT_LT((Finger().currentRayhitPosition - Vector3{10, 0, 5}).Length(), 0.01f);
        Lift({1200, 310});
        EXPECT_FALSE(Finger().isRayhit);
        EXPECT_FALSE(Finger().currentRayhitCollider);
    }
}

}  // namespace
