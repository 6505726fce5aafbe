/*
 * Tests the tooltip that opens while an item's icon is held, and how it shares the press with the
 * button on the same icon. Press and Release feed touches at the icon's centre and let time pass,
 * while clicks counts what the button reports. The last test opens the tooltip through its manager
 * to see where it stands.
 */
#include "client/ui/framework/widgets/CompToolTipManager.h"

#include "client/DOduradira/Text.h"
#include "engine/Widgets.h"
#include "engine/drive/Shown.h"
#include "engine/input/Input.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

namespace {

struct ToolTipTest : ScreenTest {
    ToolTipTest() { Step(); }

    // The finger stays down afterwards, until Release lifts it.
    void Press(double seconds) {
        Input::Feed(Touch{0, TouchPhase::Began, Canvas::RectOf(*icon).Center()});
        Advance(seconds);
    }
    void Release() {
        Input::Feed(Touch{0, TouchPhase::Ended, Canvas::RectOf(*icon).Center()});
        Step(3);
    }

    const Ref<GameObject> icon = BuildObject(R"(
screen : Canvas
  gem : Button, CompGUIToolTipItem
    itemId = 10001
    size = 80 80
)")
                                     ->Find("gem");
    Heard<> clicks{icon->GetComponent<Button>()->onClick};
};

TEST_F(ToolTipTest, ALongPressShowsTheItemInPlaceOfAClick) {
    // A hold of 1.2 seconds is still a click and one of 1.4 seconds opens the tooltip, so the
    // limit lies between them.
    Press(1.2);
    EXPECT_FALSE(IsShown("toolTip"));
    Release();
    // A press that has ended must not open the tooltip late.
    Advance(1);
    EXPECT_FALSE(IsShown("toolTip"));
    EXPECT_EQ(clicks.times, 1);

    Press(1.4);
    EXPECT_EQ(TextOf("itemNameText"), Text("Str_Asset_Gem_Name"));
    Release();
    EXPECT_FALSE(IsShown("toolTip"));
    EXPECT_EQ(clicks.times, 1);

    Tap("gem");
    EXPECT_EQ(clicks.times, 2);
}

TEST_F(ToolTipTest, GivesTheClickBackHoweverItEnds) {
    const std::function<void()> endings[] = {
        [&] { icon->SetActive(false), Step(), icon->SetActive(true); },
        [&] { JKernel::Instance()->OnPauseApp.Raise(true); },
        [&] { CompToolTipManager::Instance()->OpenTooltip(Make<Button>(), 10000, icon, true); },
        [&] { DestroyNow(CompToolTipManager::Instance()->Object()); },
    };
    for (const auto& end : endings) {
        Press(1.4);
        end();
        Step();
        EXPECT_FALSE(IsShown("toolTip"));
        Release();
        // What the release itself does is left out of the count; only the next tap must give
        // exactly one click.
        clicks.times = 0;
        Tap("gem");
        EXPECT_EQ(clicks.times, 1);
    }
}

TEST_F(ToolTipTest, StandsOnTheFirstSideWhereItFits) {
    const struct {
        Vector2 icon, side;  // -1, 0 or 1 each
    } cases[] = {{{640, 360}, {0, 1}}, {{640, 670}, {0, -1}},   {{1230, 50}, {-1, 1}},
                 {{50, 50}, {1, 1}},   {{1230, 670}, {-1, -1}}, {{50, 670}, {1, -1}}};
    for (const auto& [place, side] : cases) {
        icon->SetPosition({place.x, place.y, 0});
        CompToolTipManager::Instance()->OpenTooltip("Str_Asset_Gold_Name", "Str_Asset_Gold_Desc", icon);
        Step(3);
        const Rect tip = Canvas::RectOf(*ShownAt("toolTip"));
        // The icon is 80 wide, so 40 reaches its edge and half the tip's width reaches the tip's
        // centre. For a tip 200 wide beside an icon at 1230, that is 1230 - 40 - 100 = 1090.
        EXPECT_NEAR(tip.Center().x, place.x + side.x * (40 + tip.width / 2), 1);
        EXPECT_NEAR(tip.Center().y, place.y + side.y * (40 + tip.height / 2), 9);
    }
}

}  // namespace
