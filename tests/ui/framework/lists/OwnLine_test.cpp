/*
 * Tests a separate line that stands below a pooled list while the list does not show the item it
 * follows. The list is 400 high without that line and gives up 100 of it when the line appears.
 */
#include "client/ui/framework/lists/OwnLine.h"

#include <numeric>

#include "engine/templates/Templates.h"
#include "tests/support/CanvasTest.h"

namespace {

using OwnLineTest = CanvasTest;

TEST_F(OwnLineTest, StandsBelowTheListOnlyWhileThatDoesNotShowIt) {
    const auto page = BuildObject(R"(page
  own
  list : CompGUIScrollPooling, OwnLine
    line = own
    room = 100
    cellSize = 0 90
    gap = 10
    itemPrototype : Image
)",
                                  canvas);
    const Ref<GameObject> own = page->Find("own"), object = page->Find("list");
    SetPlaceInParent(*page, {0, 0, 1280, 720});
    SetPlaceInParent(*object, {0, 0, 400, 300});
    const auto list = object->GetComponent<CompGUIScrollPooling>();
    std::vector<int32_t> places(50);
    std::iota(places.begin(), places.end(), 1);
    Fill(list, places, [](Image&, int32_t) {});
    const auto ownLine = object->GetComponent<OwnLine>();

    struct Case {
        int32_t place, first;
        bool isOwnShown;
    };
    // ScrollTo counts from 0 and places from 1, so place 22 is the second line after scrolling to
    // 20. Place 4 would fit into 400 but not into the 300 that remain, so the line stays. Place 51
    // is not in the list at all.
    for (const Case& one :
         {Case{2, 0, false}, Case{2, 20, true}, Case{22, 20, false}, Case{4, 0, true},  // the line that it would cover
          Case{51, 0, true}, Case{50, 49, true}}) {
        SCOPED_TRACE(testing::Message() << one.place << " from " << one.first);
        ownLine->Follow<int32_t>([&](int32_t place) { return place == one.place; });
        list->ScrollTo(one.first);
        // Showing the line shrinks the list and so changes what is in sight; several frames prove
        // that the answer does not flip back and forth.
        for (int frame = 0; frame < 3; ++frame) {
            Step();
            EXPECT_EQ(own->IsActive(), one.isOwnShown);
            EXPECT_EQ(Seen(*object).y + Seen(*object).height, one.isOwnShown ? 300 : 400);
        }
    }
    // Replaces the last predicate, which refers to a variable of the finished loop, and hides the
    // line without waiting for a frame.
    ownLine->Follow(OwnLine::kAlwaysSeen);
    EXPECT_FALSE(own->IsActive());
}

}  // namespace
