/*
 * Shows the window of the group's tree with made-up data, without a server, and checks its marks,
 * gems and names. Enter builds the answer that the window would get, hands it over and lets a
 * second pass. The test does so for a small and a large group in turn and closes the window
 * between them.
 */
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/fair/CompGUIWindow_EventTree.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "tests/ScreenTest.h"

namespace {

class EventTree : public ScreenTest {
protected:
    // The windows need their manager before ShowWindow is called.
    EventTree() { CompGUIWindowManager::Create(); }

    void Enter(int32_t groupScore, int32_t group) {
        ResTreeEventInfo info;
        info.groupScore = groupScore;
        info.eventInfo.emplace().seasonId = 3001;
        info.eventInfo->seasonEndTime = EventUIUtil::GetNowUnixMs() + 3'600'000;
        // Rank 1 gets 99 points, the same as the player's own entry in info.me below.
        for (int32_t rank = 1; rank <= group; ++rank) info.entries.push_back({rank, 100.0 - rank, rank});
        // Only the first player has a profile, so the second row must show "-" for a name. The
        // markup in the first name is there to be seen in the pictures.
        info.profiles = {{.uid = 1, .nick = "<size=80>Boss"}};
        info.me = {{1, 99, 1}};
        ShowWindow<CompGUIWindow_EventTree>([&](auto& tree) { tree.Set(std::move(info)); });
        Do("advance 1");
    }
};

TEST_F(EventTree, GrowsWithItsGroupAndPaysSmallOnesLess) {
    struct Case {
        int32_t score, group;
        std::string marks, gems;
    };
    // 4,875 points light the first of five marks, 12,500 light all of them, and the larger group's
    // gems are 100 instead of 40.
    for (const Case& one : {Case{4'875, 12, "10000", "40"}, Case{12'500, 45, "11111", "100"}}) {
        Enter(one.score, one.group);
        std::string marks;
        for (int32_t i = 0; i < 5; ++i) marks += IsShown("stepMarks[" + std::to_string(i) + "]") ? '1' : '0';
        EXPECT_EQ(marks.substr(0, one.marks.size()), one.marks);
        EXPECT_EQ(TextOf("myRaningItem/itemGroup/template[0]/iconLook/countText"), one.gems);
        EXPECT_EQ(TextOf("itemPrototype[1]/nameText"), "-");
        SavePictures("events/tree-" + one.marks);
        Do("back\nadvance 0.5");
        // The window must be gone before the next case shows its own.
        EXPECT_FALSE(CompGUIWindowManager::Instance()->IsShow());
    }
}

}  // namespace
