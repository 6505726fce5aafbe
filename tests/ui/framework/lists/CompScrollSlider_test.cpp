/*
 * Tests two helpers on one scroll view whose rows all exist from the start, with no pooling. The
 * slider moves the view to a target row or point, at once or over time, and the culling component
 * switches off the content of rows that are out of sight.
 */
#include "client/ui/framework/lists/CompScrollSlider.h"

#include "engine/templates/Templates.h"
#include "tests/support/CanvasTest.h"

using testing::ElementsAre;

namespace {

/// Thirty rows of 100 in a view of 300.
class HandBuiltList : public CanvasTest {
protected:
    std::vector<int32_t> RowsWithContent() const {
        std::vector<int32_t> rows;
        for (const auto& row : view->Object().Children()) {
            // Looks at the row's content, its first child, since it is this and not the row that
            // culling switches.
            if (row->Child(0)->IsActive()) rows.push_back(row->SiblingIndex());
        }
        return rows;
    }

    Ref<ScrollView> view = BuildObject(R"(view : ScrollView, Stack, CompScrollSlider, CompScrollRectCulling
  CompScrollSlider.scrollRect = .
  CompScrollRectCulling.scrollRect = .
  targetOffset = 0 10
  size = 400 300
  gap = 0
  row : CompCullingItem x30
    size = 0 100
    face)",
                                       canvas)
                               ->GetComponent<ScrollView>();
    // Taken from view, so it has to be declared after it.
    Ref<CompScrollSlider> slider = view->GetComponent<CompScrollSlider>();
};

TEST_F(HandBuiltList, ScrollsATargetToWhereItIsWanted) {
    using enum CompScrollSlider::eAlignType;
    // The middle of row 10 lies at 1050. Front puts it 10 below the top edge, 1040; Middle at the
    // centre, 1050 - 150 = 900, without the offset; End 10 above the bottom, 1050 - 290 = 760. The
    // last two cases would leave the range and stop at 0 and 2700.
    for (const auto& [row, align, position] :
         {std::tuple{10, Front, 1040}, {10, Middle, 900}, {10, End, 760}, {0, End, 0}, {29, Front, 2700}}) {
        slider->targetRt = view->Object().Child(row);
        slider->alignType = align;
        slider->ImmediateMoveToTarget();
        Step();
        EXPECT_EQ(view->Position(), (Vector2{0, float(position)})) << row;
    }
}

TEST_F(HandBuiltList, ASecondMotionBeginsWhereTheFirstHasCome) {
    // Points count downwards as negative and the offset of 10 comes off, so the goal is 2000. The
    // second motion starts from the 1000 reached so far, which puts its half at 500.
    slider->MoveToTarget({0, -2010}, 1);
    Advance(0.52);
    EXPECT_NEAR(view->Position().y, 1000, 1);
    slider->MoveToTarget({0, -10}, 1);
    Advance(0.52);
    EXPECT_NEAR(view->Position().y, 500, 1);
    Advance(1);
    EXPECT_EQ(view->Position().y, 0);
}

TEST_F(HandBuiltList, ShowsWhatTheRowsInSightHoldAlsoAfterALongJump) {
    Step();
    EXPECT_THAT(RowsWithContent(), ElementsAre(0, 1, 2));
    view->SetPosition({0, 2050});
    Step();
    EXPECT_THAT(RowsWithContent(), ElementsAre(20, 21, 22, 23));

    // The rows behind move up by one, so the same places in sight now belong to other rows, and
    // their names are numbered anew.
    DestroyNow(view->Object().Child(0));
    Step();
    EXPECT_THAT(RowsWithContent(), ElementsAre(20, 21, 22, 23));
    EXPECT_EQ(view->Object().Child(19)->name, "Item19(Deactive)");
    EXPECT_EQ(view->Object().Child(20)->name, "Item20(Active)");
}

}  // namespace
