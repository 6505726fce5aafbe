/*
 * Tests a group of tabs in which the chosen tab decides which page is shown. The fixture builds a
 * group with three tabs and three labels as their pages, and selected records each index that
 * onSelect carries. Tests choose with Select_Tab or with a tap, then compare the pages shown, the
 * looks of the tab buttons and the indexes heard.
 */
#include "client/ui/framework/widgets/CompGUITabGroup.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/ui/views/CompGUIViewContentUnlockState.h"
#include "engine/Widgets.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

using testing::ElementsAre;

namespace {

struct TabGroupTest : ScreenTest {
    // The members below are built before this body runs, so the half second passes with the screen
    // already in place.
    TabGroupTest() { Advance(0.5); }

    // The names are joined in a fixed order, so a page left open by mistake shows up, as in
    // "firstthird".
    std::string ShownPages() {
        std::string shown;
        for (const std::string page : {"first", "second", "third"}) shown += IsShown(page) ? page : "";
        return shown;
    }
    std::string LookOfTab(int32_t index) const { return group->Get_TabButton(index)->GetComponent<Button>()->look; }

    // An entry of tabs is a name, an icon if it has one, and the page it opens. Quotes keep a name
    // with spaces together.
    const Ref<GameObject> screen = BuildObject(R"(
screen : Canvas
  window : AutoLayout
    group : CompGUITabGroup
      tabs = Str_Word_Confirm icon/gem first | "Two words" second | "Third" third
    first : Label
    second : Label
    third : Label
)");
    // Members are initialised in the order they are declared: group needs screen, and selected
    // needs group.
    const Ref<CompGUITabGroup> group = screen->GetComponentInChildren<CompGUITabGroup>();
    Heard<int32_t> selected{group->onSelect};
};

TEST_F(TabGroupTest, BeginsWithTheTabsOfItsTemplate) {
    ASSERT_EQ(group->TabButtonCount(), 3);
    EXPECT_EQ(group->Get_TabButton(0)->TabName(), Text(StringId::Str_Word_Confirm));
    EXPECT_EQ(group->Get_TabButton(0)->IconSprite(), "icon/gem");
    EXPECT_EQ(group->Get_TabButton(1)->TabName(), "Two words");
}

TEST_F(TabGroupTest, CanBeUsedBeforeItHasBeenShown) {
    const auto unseen = BuildObject(R"(unseen : CompGUITabGroup hidden
  tabs = "One" one | "Two" two
  one : Label
  two : Label)")
                            ->GetComponent<CompGUITabGroup>();
    EXPECT_EQ(unseen->TabButtonCount(), 2);
    // Both calls reach the group while it is hidden, and both must still hold once it is shown.
    unseen->Select_Tab(1);
    unseen->Get_TabButton(0)->Object().SetActive(false);

    unseen->Object().SetActive(true);
    EXPECT_TRUE(IsShown("two"));
    EXPECT_FALSE(IsShown("one") || IsShown("unseen/compTabButtonGroup/tab[0]"));
}

TEST_F(TabGroupTest, ShowsOnlyThePageOfTheTabThatWasTapped) {
    group->Select_Tab(0, false);
    EXPECT_EQ(ShownPages(), "first");

    Tap("tab[2]");
    Tap("tab[2]");

    // Neither the choice made with false nor the second tap on the same tab is heard.
    EXPECT_THAT(selected.carried, ElementsAre(2));
    EXPECT_EQ(ShownPages(), "third");
    EXPECT_EQ(LookOfTab(0), "side_off");
    EXPECT_EQ(LookOfTab(2), "side_on");
}

TEST_F(TabGroupTest, KeepsItsLookButTakesTheIndexWhenAChoiceIsRefusedOrMissing) {
    group->Select_Tab(0, false);
    const Ref<Label> owner = Make<Label>();
    std::vector<int32_t> askedLater;
    // Terms are asked in the order they were added, and a refusal ends the asking. The second term
    // therefore never hears of 2, but does hear of 3 and -1, which pass both terms and then find
    // no tab.
    group->AddTerm(owner, [](int32_t index) { return index != 2; });
    group->AddTerm(group, [&](int32_t index) { return askedLater.push_back(index), true; });

    for (const int32_t index : {2, 3, -1}) {
        group->Select_Tab(index);
        Step();
        EXPECT_EQ(group->TabIndex(), index);
        EXPECT_EQ(ShownPages(), "first");
        EXPECT_EQ(LookOfTab(0), "side_on");
    }
    EXPECT_EQ(selected.times, 0);
    EXPECT_THAT(askedLater, ElementsAre(3, -1));

    // The last argument passes over the terms, so 2 is chosen although owner still refuses it. The
    // plain call below succeeds once that term is gone, and is heard even though the index is 2
    // already.
    group->Select_Tab(2, true, false);
    group->RemoveTermsOf(owner);
    group->Select_Tab(2);
    EXPECT_THAT(selected.carried, ElementsAre(2, 2));
}

TEST_F(TabGroupTest, DressesTheChosenOneAmongHiddenAndLockedTabs) {
    group->Select_Tab(2);
    group->Get_TabButton(1)->SetButtonLock(true);
    group->Get_TabButton(0)->Object().SetActive(false);
    Step();

    EXPECT_EQ(LookOfTab(1), "side_off");
    EXPECT_EQ(LookOfTab(2), "side_on");
}

TEST_F(TabGroupTest, WiresTheTabsThatCodeAsksFor) {
    // The group grows from three tabs to five here, and Add_TabButton makes the sixth, at index 5.
    // Taps on 4 and 5 prove that the new ones are connected too.
    EXPECT_EQ(group->Get_TabButton_List(5).size(), 5u);
    group->Add_TabButton()->RefreshNoti(true);
    Step();
    Tap("tab[4]");
    Tap("tab[5]");
    EXPECT_THAT(selected.carried, ElementsAre(4, 5));
    EXPECT_TRUE(IsShown("tab[5]/notiOb"));

    // Asking for fewer tabs hides the rest without removing them, so the count stays at 6.
    EXPECT_EQ(group->Get_TabButton_List(2).size(), 2u);
    EXPECT_FALSE(IsShown("tab[2]"));
    EXPECT_EQ(group->TabButtonCount(), 6);
}

TEST_F(TabGroupTest, ATabOfLockedContentDoesNothing) {
    for (const auto& [contentId, clicks] : {std::pair{"Shop", 1}, {"NoSuchContent", 0}}) {
        const Ref<GameObject> tab = BuildObject(
            std::string("tab : CompGUITabButton, CompGUIViewContentUnlockState\n  contentId = ") + contentId);
        int times = 0;
        tab->GetComponent<CompGUITabButton>()->onClick = {tab, [&] { ++times; }};
        // The click is raised on the Button itself, so it is the tab that must hold it back, not
        // the handling of touches.
        tab->GetComponent<Button>()->onClick.Raise();
        EXPECT_EQ(times, clicks) << contentId;
    }
}

}  // namespace
