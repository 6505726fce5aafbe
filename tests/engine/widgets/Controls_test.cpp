#include "engine/content/Content.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Caption.h"
#include "tests/support/CanvasTest.h"

using testing::ElementsAre;

namespace {

class BerryBasket : public Component {
public:
    void Weigh() { weight = berrySlider->Value(); }

    Ref<Slider> berrySlider;
    float weight = 0;
    FIELDS(BerryBasket, berrySlider);
    ACTIONS(BerryBasket, Weigh);
};
COMPONENT(BerryBasket);

class ControlsTest : public CanvasTest {
protected:
    template <class T> void Record(const Event<T>& event, std::vector<T>& into) {
        event.Add(canvas, [&into](T value) { into.push_back(value); });
    }
    void Count(const Event<>& event, int& count) {
        event.Add(canvas, [&count] { ++count; });
    }
};

}  // namespace

TEST_F(ControlsTest, AButtonThatIsNotInteractableTellsOfTheTapInAnotherWay) {
    const Ref<Button> button = Put<Button>("buy", {0, 0, 200, 60});
    int clicks = 0, refusals = 0;
    Count(button->onClick, clicks);
    Count(button->onRefused, refusals);

    Tap({50, 30});
    button->interactable = false;
    Tap({50, 30});
    button->interactable = true;
    canvas->AddComponent<CanvasGroup>()->interactable = false;
    Tap({50, 30});

    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(refusals, 2);
}

TEST_F(ControlsTest, AnIdThatATemplateWritesBecomesTheGamesText) {
    translateId = [](std::string& text) {
        if (text == "Str_Berry") text = "Beere";
    };
    const Ref<GameObject> basket = BuildObject(R"(
basket
  name : Label
    text = Str_Berry
  pick : Button
    caption = Str_Berry
  note : InputField
    hint = Str_Berry
  late : Label hidden
    text = Str_Berry
)",
                                               canvas);
    EXPECT_EQ(basket->Find("name")->GetComponent<Label>()->text, "Beere");
    EXPECT_EQ(basket->Find("pick")->GetComponent<Button>()->caption, "Beere");
    EXPECT_EQ(basket->Find("note")->GetComponent<InputField>()->hint, "Beere");
    basket->Find("late")->SetActive(true);
    EXPECT_EQ(basket->Find("late")->GetComponent<Label>()->text, "Beere");
}

TEST_F(ControlsTest, AButtonIsPressedWhileItsFingerIsOverItAndComesToRestAgain) {
    const Ref<Button> button = Put<Button>("buy", {0, 0, 200, 60});
    const Ref<GameObject> price = Put<Label>("price", {0, 30, 200, 20}, button->Object())->Object();
    Step();
    const Pixels atRest = Draw::Read();

    Pull({50, 30}, {52, 30});
    EXPECT_TRUE(button->IsPressed());
    EXPECT_EQ(Seen(*price).y, 34);
    EXPECT_FALSE(Draw::Read() == atRest);
    Press({60, 30}, 1);
    Lift({60, 30}, 1);
    EXPECT_TRUE(button->IsPressed());
    MoveTo({50, 200});
    EXPECT_FALSE(button->IsPressed());
    MoveTo({50, 30});
    EXPECT_TRUE(button->IsPressed());

    Lift({50, 30});
    Advance(0.14);
    EXPECT_TRUE(Draw::Read() == atRest);

    Press({50, 30});
    button->Object().SetActive(false);
    Lift({50, 30});
    button->Object().SetActive(true);
    EXPECT_FALSE(button->IsPressed());
}

TEST(Caption, IsTheWordsOfAName) {
    const std::pair<const char*, const char*> cases[] = {{"btnReceiveAll", "Receive All"},
                                                         {"laterButton", "Later"},
                                                         {"m_btn_Comfirm", "Confirm"},
                                                         {"btnOk", "OK"},
                                                         {"button", ""}};
    for (const auto& [name, caption] : cases) EXPECT_EQ(CaptionFor(name), caption);
}

TEST_F(ControlsTest, AToggleTellsEachChangeOnce) {
    const Ref<Toggle> toggle = Put<Toggle>("music", {0, 0, 68, 48});
    std::vector<bool> told;
    Record(toggle->onChange, told);

    Tap({30, 20});
    toggle->Set(true);
    toggle->Set(false);
    toggle->SetSilently(true);
    toggle->interactable = false;
    Tap({30, 20});

    EXPECT_THAT(told, ElementsAre(true, false));
    EXPECT_TRUE(toggle->IsOn());
}

TEST_F(ControlsTest, ASliderFollowsTheFingerInStepsAndKeepsItsListStill) {
    const Ref<ScrollView> list = Put<ScrollView>("list", {0, 0, 400, 200});
    const Ref<Slider> slider = Put<Slider>("berries", {0, 0, 236, 48}, list->Object());
    slider->min = 10, slider->max = 30, slider->step = 3;
    std::vector<float> told;
    Record(slider->onChange, told);

    Pull({78, 24}, {80, 24});
    MoveTo({900, 300});
    EXPECT_FALSE(list->IsDragged());
    Lift({-50, 24});
    slider->Set(NAN);

    EXPECT_THAT(told, ElementsAre(16, 30, 10));
    slider->SetSilently(28);
    slider->max = 20;
    EXPECT_EQ(slider->Value(), 20);
}

TEST_F(ControlsTest, ATemplateSetsAControlSilentlyInAnyOrderAndWiresIt) {
    const Ref<BerryBasket> basket = BuildObject(R"(
BerryBasket
  berrySlider -> Weigh
    size = 236 48
    value = 12
    max = 20
    step = 1
)",
                                                canvas)
                                        ->GetComponent<BerryBasket>();
    EXPECT_EQ(basket->berrySlider->Value(), 12);
    EXPECT_EQ(basket->weight, 0);

    Tap({640 - 50, 360});
    EXPECT_EQ(basket->weight, 5);
}

TEST_F(ControlsTest, ADropDownOpensOverEverythingAndWithinTheScreen) {
    const Ref<DropDown> deck = Put<DropDown>("deck", {0, 0, 240, 48}, Put<Mask>("mask", {100, 660, 240, 48})->Object());
    deck->options = {"One", "Two", "Three"};
    Put<TouchArea>("cover", {0, 0, 1280, 650});
    std::vector<int32_t> told;
    Record(deck->onChange, told);

    Tap({200, 680});
    Advance(0.5);
    const Ref<GameObject> last = Input::FrontAt(Pixel({200, 630}));
    ASSERT_EQ(last->Path(), "DropDownList/options/option2");
    Tap({200, 630});
    EXPECT_THAT(told, ElementsAre(2));
    EXPECT_FALSE(last);

    Tap({200, 680});
    Tap({900, 100});
    EXPECT_FALSE(deck->IsOpen());
    deck->Open();
    deck->Object().SetActive(false);
    Step();
    EXPECT_EQ(Input::FrontAt(Pixel({200, 630}))->name, "cover");
    deck->options.resize(1);
    EXPECT_EQ(deck->Value(), 0);
}

TEST_F(ControlsTest, TouchesGoThroughTheClearPartsOfAPicture) {
    const Ref<Button> behind = Put<Button>("behind", {0, 0, 400, 200});
    const Ref<Image> moon = Put<Image>("moon", {100, 0, 200, 200});
    Content::Put("pictures/moon.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="50">)"
                                      R"(<rect width="50" height="50" fill="#fff"/></svg>)");
    moon->picture = "moon";
    moon->catchesTouch = true;
    int clicks = 0;
    Count(behind->onClick, clicks);
    const auto clicksAt = [&](Vector2 place) { return Tap(place), std::exchange(clicks, 0); };
    EXPECT_EQ(clicksAt({250, 100}), 0);
    moon->leastTouchedAlpha = 0.1f;
    EXPECT_EQ(clicksAt({250, 100}), 1) << "its clear half";
    EXPECT_EQ(clicksAt({150, 100}), 0) << "its white half";
    EXPECT_EQ(clicksAt({150, 20}), 1) << "beside the picture, which keeps its form";
}
