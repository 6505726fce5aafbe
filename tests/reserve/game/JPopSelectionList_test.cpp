/*
 * Checks two pop-ups: a selection list that runs one row's action on confirmation, and a boss
 * banner that goes away by itself. Rows record their index when their action runs, so the record
 * shows both which row was taken and that nothing ran twice. The banner is judged by whether it is
 * still running after a given time or after its parent was hidden.
 */
#include "client/reserve/game/JPopSelectionList.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/game/kit/JPopBoss.h"
#include "engine/canvas/Canvas.h"
#include "tests/Game.h"

namespace {

class PopItemsTest : public GameTest {
protected:
    void Show(int32_t count, int32_t selected) {
        std::vector<JPopSelectionList::DataItem> items;
        for (int32_t i = 0; i < count; ++i) items.push_back({"Row", {list, [this, i] { chosen.push_back(i); }}});
        list->Show("Choose", selected, items);
    }

    Ref<JTouchInput> input = JTouchInput::Create();
    Ref<JPopSelectionList> list = BuildObject("JPopSelectionList")->GetComponent<JPopSelectionList>();
    std::vector<int32_t> chosen;
};

TEST_F(PopItemsTest, TheListRunsTheActionOfTheConfirmedRowInSpiteOfLocks) {
    input->Add_DisallowUIInputLabel("tutorial");
    Show(30, 29);
    EXPECT_FALSE(input->AllowRayInput());
    // Counting the hidden original as 0, the element [29] is row 28, which replaces the
    // preselected 29.
    Do("click compItemTemplate[29]\nclick confirmButton");  // the hidden original is the first
    EXPECT_THAT(chosen, testing::ElementsAre(28));
    // Closing gives back the ray input the list had blocked, while the tutorial's lock on the UI
    // stays.
    EXPECT_TRUE(input->AllowRayInput() && !input->AllowUIInput());

    Show(3, 1);
    // Rows left from the showing of 30 must not remain.
    EXPECT_EQ(list->Object().GetComponentsInChildren<JPopSelectionItem>().size(), 3u);
    Do("click confirmButton");
    // Index 5 is outside the two rows: confirming closes the list but runs no action.
    Show(2, 5);
    Do("click confirmButton\nexpect no confirmButton");
    EXPECT_THAT(chosen, testing::ElementsAre(28, 1));
}

TEST_F(PopItemsTest, TheBossBannerBeginsAnewAndHidesItself) {
    const Ref<JPopBoss> banner = BuildObject("JPopBoss", Make<Canvas>()->Object())->GetComponent<JPopBoss>();
    for (int showing = 0; showing < 2; ++showing) {
        banner->Show();
        Advance(1.8);
        // The second showing begins at 1.8 seconds and is still running 1.8 later, so Show
        // restarts the time; it ends by 2 seconds.
        EXPECT_TRUE(banner->IsRunning());
    }
    Advance(0.2);
    EXPECT_FALSE(banner->IsRunning());

    const Ref<GameObject> hud = banner->Object().Parent();
    // Hiding the parent makes the banner inactive without a call to the banner itself.
    const auto cover = [&](bool isCovered) { hud->SetActive(!isCovered); };
    banner->Show();
    cover(true);
    cover(false);
    EXPECT_FALSE(banner->IsRunning()) << "it comes back with what has hidden it";
    cover(true);
    banner->Show();
    cover(false);
    EXPECT_FALSE(banner->IsRunning()) << "it announces what nobody has seen";
}

}  // namespace
