/*
 * Tests small controls and gauges, each built alone from a few lines of template text. The
 * controls are driven by taps and calls, the toast, the notice and the gauges by letting time
 * pass. The results are read from the screen and from Heard objects, which record what an event
 * carries from the moment they are made, so they come before the action under test.
 */
#include "client/data/player/goods/ItemInfo.h"
#include "client/reserve/framework/Appearances.h"
#include "client/reserve/framework/CompGUIContentGroup.h"
#include "client/reserve/framework/CompGUIToggleSwitch.h"
#include "client/reserve/framework/Gauges.h"
#include "client/reserve/framework/ValueControls.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUIItemNoti.h"
#include "client/ui/framework/widgets/CompGUIToggleItem.h"
#include "client/ui/framework/widgets/CompHpGauge.h"
#include "engine/Widgets.h"
#include "engine/drive/Shown.h"
#include "engine/motion/Animator.h"
#include "tests/ScreenTest.h"
#include "tests/support/HeardLog.h"

namespace {

using testing::ElementsAre;

// A body whose answers come from the template text: otherId names the content to go to instead,
// and eventState is what the group asks for when it decides on its cover.
struct RedirectingBody : Component, IContentGroupInitializable {
    std::string EnterContent(std::string_view) override { return otherId; }
    std::string GetEventState() override { return eventState; }
    std::string otherId, eventState;
    FIELDS(RedirectingBody, otherId, eventState);
};
COMPONENT(RedirectingBody);

struct SmallControls : ScreenTest {};

TEST_F(SmallControls, AToggleItemTellsOnlyWhatThePlayerDoes) {
    // A name in a state shows the object, and a minus before it hides the object.
    const auto item = Build<CompGUIToggleItem>("\n  size = 200 50\n  onState = star\n  offState = -star\n  star");
    Heard changes(item->onValueChanged);
    Step();
    // A change made by code alters the look but raises no event; the tap below raises one that
    // carries the item itself.
    item->SetIsOn(true);
    EXPECT_TRUE(IsShown("star"));
    EXPECT_EQ(changes.times, 0);
    Tap("toggle");
    EXPECT_FALSE(item->IsOn() || IsShown("star"));
    EXPECT_THAT(changes.carried, ElementsAre(item));
}

TEST_F(SmallControls, OnlyTheOtherHalfOfASwitchAnswers) {
    const auto control = Build<CompGUIToggleSwitch>("\n  size = 200 50");
    Heard switched(control->onSwith);
    Step();
    for (const char* half : {"offToggleItem", "onToggleItem", "onToggleItem", "offToggleItem"})
        Tap(half + std::string("/toggle"));
    control->OnValueChanged(false);
    // The switch starts off, so the first tap on the off half says nothing. The on half gives true
    // once, its second tap nothing, and the off half gives false. The last false comes from the
    // direct call, which is passed on although the switch is off already.
    EXPECT_THAT(switched.carried, ElementsAre(true, false, false));
}

TEST_F(SmallControls, ASliderRefusesAStepBeyondItsEnds) {
    const auto control = Build<CompGUISlider>("\n  size = 400 90\n  slider.max = 10");
    Step();
    // A step is 1. From 9.5 it would pass the end at 10, so it is refused and the value stays, not
    // moved to 10; from 9 it lands on 10. The lower end works the same way.
    const std::tuple<float, const char*, std::string_view> kCases[] = {
        {9.5f, "plusButton", "9.5"}, {9, "plusButton", "10"}, {0.5f, "minusButton", "0.5"}, {1, "minusButton", "0"}};
    for (const auto& [value, button, text] : kCases) {
        control->SliderValueChanged(value);
        Tap(button);
        EXPECT_EQ(TextOf("valueText"), text);
    }
    control->SetFormatType(CompGUISlider::FormatType::Persent);
    control->SliderValueChanged(0);
    EXPECT_EQ(TextOf("valueText"), "25%");
}

TEST_F(SmallControls, AnOptionShowsItsChangeOfPowerWithoutASign) {
    const auto option = Build<CompSelectableOption>();
    // The state runs against the sign of the argument: -1234 selects Plus and 56 selects Minus.
    // The text drops the sign and groups the digits.
    const std::tuple<int64_t, std::string_view, std::string_view> kCases[] = {
        {-1234, "1,234", "Plus"}, {56, "56", "Minus"}, {0, "0", "NotChange"}};
    for (const auto& [change, text, state] : kCases) {
        option->Initialize(0, "A", false, change);
        EXPECT_EQ(TextOf("battlePowerText"), text);
        EXPECT_EQ(ShownAt("operationStateGroup")->GetComponent<CompGUIStateGroup>()->SelectedId(), state);
    }
    option->Initialize(0, "A", true, 5);
    EXPECT_FALSE(IsShown("battlePowerText"));
}

TEST_F(SmallControls, ABodyMayHandOverToAnother) {
    // Values parted by a bar go to the three copies in turn, so the second item has id b, sends on
    // to c and has the event state Sale.
    const auto group = Build<CompGUIContentGroup>(R"(
  eventCover = cover
  cover hidden
  contentItemList x3
    contentId = a | b | c
    tabButton : Animator
    contentBody : RedirectingBody hidden
      otherId = "" | c | ""
      eventState = "" | Sale | "")");
    // Gives what is on as one string, such as "cover body2 tab2", so that a body or tab left on by
    // the content before can't be missed.
    const auto shown = [&] {
        std::string seen = IsShown("cover") ? "cover" : "";
        for (const std::string index : {"0", "1", "2"}) {
            const std::string item = "contentItemList[" + index + "]/";
            if (IsShown(item + "contentBody")) seen += " body" + index;
            if (ShownAt(item + "tabButton")->GetComponent<Animator>()->IsSet("Active")) seen += " tab" + index;
        }
        return seen;
    };
    group->ShowContent("a");
    EXPECT_EQ(shown(), " body0 tab0");
    group->ShowContent("b");
    // Content b hands over to c, so the body and tab of c come on, yet the cover comes from the
    // event state of b, as c has none.
    EXPECT_EQ(shown(), "cover body2 tab2");
    // The log starts only now, so its single entry belongs to the unknown id, which leaves the
    // shown content as it was.
    HeardLog log;
    group->ShowContent("z");
    EXPECT_EQ(shown(), "cover body2 tab2");
    EXPECT_EQ(log.Take().size(), 1u);
}

TEST_F(SmallControls, AToastStaysItsWholeTimeFromItsLastShowing) {
    const auto toast = Build<CompUIToastPopup>();
    const auto group = toast->GetComponent<CanvasGroup>();
    // The two showings last 3.4 seconds together, and the toast is still opaque after them, so the
    // second one started the time again. It is half faded about 2.24 seconds after that showing
    // and gone by 2.58.
    for (const double seconds : {1.5, 1.9}) {
        toast->Object().SetActive(false);
        toast->Object().SetActive(true);
        Advance(seconds);
    }
    EXPECT_EQ(group->alpha, 1);
    Advance(0.34);
    EXPECT_NEAR(group->alpha, 0.5, 0.06);
    Advance(0.34);
    EXPECT_FALSE(toast->IsRunning());
    // The alpha is put back at the end, or the next showing would begin invisible.
    EXPECT_EQ(group->alpha, 1);
}

TEST_F(SmallControls, AnItemNoticeBeginsAnewWithEachItem) {
    const auto notice = Build<CompGUIItemNoti>();
    notice->Show({10000, 5});
    Advance(1.8);
    notice->Show({10001, 1200});
    // By now 3.2 seconds have passed since the first item but only 1.4 since the second. The
    // notice is still up at full size, and is gone at 2.1 seconds after the second.
    Advance(1.4);
    EXPECT_EQ(TextOf("itemCntText"), "X1,200");
    EXPECT_EQ(ShownAt("CompGUIItemNoti/root")->LocalScale(), Vector3::kOne);
    Advance(0.7);
    EXPECT_FALSE(notice->IsRunning());
}

TEST_F(SmallControls, GroupsAppearOneAFrameAndGoTogether) {
    const auto activator = Build<CompInorderActivator>("\n  inorderItemList x3\n    inorderObjectList x2 hidden");
    activator->Activate();
    // Each item brings two objects. The first pair is there as soon as Activate returns, each
    // frame adds another, and after the third there is nothing left to add.
    for (const size_t shown : {2, 4, 6, 6}) {
        EXPECT_EQ(AllShownAt("inorderObjectList").size(), shown);
        Step();
    }
    activator->SetEnabled(false);
    EXPECT_FALSE(IsShown("inorderObjectList"));
}

struct FillingGauges : ScreenTest {};

TEST_F(FillingGauges, AFillWrapsAroundAndTellsOfItOnce) {
    const auto director = Build<CompSlideUpDirector>("\n  startFillTime = 0.09\n  showDurationForExpMax = 0.03");
    Heard values(director->onValueChanged);
    Heard ups(director->onUp);
    director->Play(0.8f, 0.45f);
    Advance(1);
    // 0.8 and 0.45 make 1.25, so the fill passes its full mark once and comes to rest at 0.25.
    EXPECT_THAT(values.carried, testing::Pointwise(testing::FloatNear(1e-3f), {.9f, 0.f, .1f, .2f, 1.f, 0.f, .25f}));
    EXPECT_EQ(ups.times, 1);

    director->Play(0.5f, 0.5f);
    director->Play(0.2f, 0.3f);
    // The fill from 0.5 by 0.5 would have reached the full mark. Starting another cuts it short,
    // and its onUp is raised at once, not lost. The new one ends at 0.5 and adds none.
    EXPECT_EQ(ups.times, 2) << "for the one that was cut short";
    Advance(1);
    EXPECT_EQ(values.carried.back(), 0.5f);
    EXPECT_EQ(ups.times, 2);
}

TEST_F(FillingGauges, AFillIsFasterAfterTheButtonWasHeldAWhile) {
    const auto director = Build<CompSlideUpDirector>("\n  isSpeedUp = true");
    // Holding counts from now. The first fill is still running after 0.3 seconds; the second
    // starts 1.3 seconds into the hold and is done in the same time.
    director->SpeedUpStartedTime = float(Time::Unscaled());
    for (const bool isStillPlaying : {true, false}) {
        director->Play(0, 0.5f);
        Advance(0.3);
        EXPECT_EQ(director->IsPlaying(), isStillPlaying);
        Advance(1);
    }
}

TEST_F(FillingGauges, HealthGlidesAndNeverOvershoots) {
    const auto health = Build<CompHpGauge>();
    const auto gauge = health->GetComponent<Gauge>();
    health->Set(1);
    health->SetValue(0.5f);
    Step();
    EXPECT_FLOAT_EQ(gauge->value, 0.99f);
    // At this speed a single step would go far past 0.5, so the value has to stop at its target.
    health->SetSpeed(500);
    Step();
    EXPECT_FLOAT_EQ(gauge->value, 0.5f);
}

TEST_F(FillingGauges, ExperienceCountsThroughTheLevels) {
    const auto director = Build<CompGUIProgressUpDirector>();
    // Level 2 begins at 100 and level 3 at 300, and the second figure is what is left above the
    // start of the level. A total of 900 stays at level 3 with 600 left.
    const std::tuple<int, int, int> kCases[] = {{99, 1, 99}, {100, 2, 0}, {300, 3, 0}, {350, 3, 50}, {900, 3, 600}};
    for (const auto& [total, level, exp] : kCases) {
        EXPECT_EQ(director->GetLevel(total), level);
        EXPECT_EQ(director->GetExp(total), exp);
    }
    director->startLevel = 2;
    director->startExp = 150;
    director->Play(200);
    EXPECT_EQ(TextOf("levelText") + TextOf("expText"), "Lv. 2+0");
    Advance(1.1);
    // Level 2 is 200 wide, so 150 and 200 more fill it and leave 150 in level 3, where the bar
    // stands at half. The text counts the 200 gained, not the 150 left.
    EXPECT_EQ(TextOf("levelText") + TextOf("expText"), "Lv. 3+200");
    EXPECT_EQ(ShownAt("progressImage")->GetComponent<Image>()->fill, 0.5f);
}

}  // namespace
