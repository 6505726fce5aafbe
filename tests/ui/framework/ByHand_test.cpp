/*
 * Builds a window from a handwritten text template, opens it through the window manager and
 * follows the data both ways. The template's lines fill the window's label fields, the text that
 * Enter writes into those fields shows up in nested parts, and a tap comes back as a handler call.
 * The template has to be stored before the window is asked for.
 */
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "tests/ScreenTest.h"

/// With a field in each place where a page or a piece has something for it.
class HarvestWindow : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::Friend;

    void Enter(bool) override { txtRemainTime->text = "2D 04H", price->text = "300"; }
    void OnClickPick() { ++picked; }

    Ref<Label> txtTitle, txtRemainTime, price;
    int32_t picked = 0;

    FIELDS(HarvestWindow, txtTitle, txtRemainTime, price, picked);
    ACTIONS(HarvestWindow, OnClickPick);
};
COMPONENT(HarvestWindow);

namespace {

using ByHand = ScreenTest;

TEST_F(ByHand, AWindowIsAPageWhosePartsItsFieldsTake) {
    PutTemplate("GUIWindow_Friend_Prefab", R"(
HarvestWindow : BoardPage
  room.picture = bg/hall
  title.text = Str_Caption_Shop
  txtTitle = title
  season : Chip
    icon.picture = icon/clock
    at = 236 76
  txtRemainTime = season.words
  pickButton : PricedButton
    caption = Str_Caption_Post
    price.icon.picture = icon/gem
    at = 972 604 272 88
  price = pickButton.price.amount
)");
    CompGUIWindowManager::Create();
    const auto window = ShowWindow<HarvestWindow>();
    Do("advance 1");
    EXPECT_EQ(window->txtTitle->text, Text("Str_Caption_Shop"));
    EXPECT_EQ(TextOf("season/words"), "2D 04H");
    EXPECT_EQ(TextOf("pickButton/price/amount"), "300");
    // No line of the template ties pickButton to OnClickPick, so the count of 1 shows that the tap
    // still found the handler, and found it once.
    Tap("pickButton");
    EXPECT_EQ(window->picked, 1);
    SavePictures("by_hand");
}

}  // namespace
