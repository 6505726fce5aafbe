/*
 * Checks a scrolling list that shows many items through a few reused cells. Build makes a view 300
 * high with cells of 90 and gaps of 10, so a line takes 100 and three fit; FillFrom hands over
 * consecutive numbers, and Shown reads back what the visible cells hold. A filled list has an end
 * and keeps its items, while one with only an onUpdateItem handler runs on without limit and
 * leaves it to the handler to fill and show each cell. The remaining tests hide the list, drag it,
 * fill it frame by frame or count its allocations.
 */
#include <numeric>

#include "client/reserve/framework/ScrollCompanions.h"
#include "client/ui/framework/lists/Fill.h"
#include "engine/drive/Shown.h"
#include "engine/templates/Templates.h"
#include "tests/support/Allocations.h"
#include "tests/support/CanvasTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct PooledRow : Component {
    int32_t number = -1;
    FIELDS(PooledRow);
};
COMPONENT(PooledRow);

class CompGUIScrollPoolingTest : public CanvasTest {
protected:
    /// Three lines can be seen.
    void Build(const std::string& lines = "", const std::string& more = "") {
        // Removes the earlier list at once, since lookups by name and drags on the canvas could
        // otherwise meet the old one.
        if (list) DestroyNow(list->Object());
        // The text of more joins the line of the component, so it can add further components such
        // as ", CompGUIScrollRestore".
        const auto object = BuildObject("list : CompGUIScrollPooling" + more +
                                            "\n  itemPrototype : PooledRow\n  cellSize = 0 90\n  gap = 10\n" + lines,
                                        canvas);
        SetPlaceInParent(*object, {0, 0, 400, 300});
        list = object->GetComponent<CompGUIScrollPooling>();
    }
    void FillFrom(int32_t first, size_t count, ListLook look = {}) {
        std::vector<int32_t> numbers(count);
        std::iota(numbers.begin(), numbers.end(), first);
        Fill(list, std::move(numbers), [](PooledRow& row, int32_t number) { row.number = number; }, look);
    }
    std::vector<int32_t> Shown() const {
        std::vector<int32_t> numbers;
        for (const auto& row : list->Object().GetComponentsInChildren<PooledRow>()) numbers.push_back(row->number);
        // Cells are reused as the list scrolls, so their order among the children need not be that
        // of the items.
        std::ranges::sort(numbers);
        return numbers;
    }

    void SetUp() override { Build(); }

    Ref<CompGUIScrollPooling> list;
};

TEST_F(CompGUIScrollPoolingTest, CellsThatScrollInShowTheKeptItems) {
    FillFrom(100, 50);
    EXPECT_THAT(Shown(), ElementsAre(100, 101, 102));
    list->ScrollTo(20);
    EXPECT_THAT(Shown(), ElementsAre(120, 121, 122));
    EXPECT_EQ(ItemOf<int32_t>(*list->CellOf(21)), 121);
    // Twenty lines of 100 make 2000; the anchored position counts downwards as negative.
    EXPECT_EQ(list->AnchoredPosition(), -2000);

    // A new fill keeps the scroll position, so item 20 is still on top and shows 220, unless
    // isFromTop sends the list back to its start.
    FillFrom(200, 50);
    EXPECT_THAT(Shown(), ElementsAre(220, 221, 222));
    FillFrom(300, 50, {.isFromTop = true});
    EXPECT_THAT(Shown(), ElementsAre(300, 301, 302));
    FillFrom(0, 0);
    EXPECT_THAT(Shown(), IsEmpty());
}

TEST_F(CompGUIScrollPoolingTest, AScriptCountsTheCellsInSightFromTheFirst) {
    FillFrom(100, 50);
    // Goes one line on, makes a long jump and then one line back, so that cells change places.
    // After ScrollTo(21), "itemPrototype[0]" must be the cell of item 21.
    for (const int32_t first : {0, 1, 21, 20}) {
        list->ScrollTo(first);
        for (const int32_t row : {0, 1, 2})
            EXPECT_EQ(ShownAt("itemPrototype[" + std::to_string(row) + "]"), list->CellOf(first + row)) << first;
    }
}

TEST_F(CompGUIScrollPoolingTest, PlacesLinesAsItsTemplateSays) {
    // Seven lines of 90 with six gaps take 690; with 50 at the end and a view of 300 the list ends
    // at 440, or at 340 when it runs sideways through 400. In the second case two cells share a
    // line, so the sixth item is in the third: 40 + 2 * 100 = 240. Its x is that of the line's
    // start, 40, not of its own column. Four lines with padding take 470, which gives 470 + 50 -
    // 300 = 220.
    const struct {
        const char* lines;
        Vector2 lineOfSixth, end;
        float itemSize;
    } kCases[] = {
        {"  hasThumb = false", {0, -500}, {0, 440}, 400},
        {"  cellSize = 150 90\n  gapInLine = 20\n  padding = 40", {40, -240}, {0, 220}, 150},
        {"  direction = Horizontal\n  cellSize = 90 0\n  hasThumb = false", {500, 0}, {340, 0}, 300},
    };
    for (const auto& one : kCases) {
        Build(one.lines);
        FillFrom(0, 7, {.roomAtEnd = 50});
        EXPECT_EQ(list->GetItemPos(5), one.lineOfSixth) << one.lines;
        EXPECT_EQ(list->End(), one.end) << one.lines;
        EXPECT_EQ(list->ItemSize(), one.itemSize) << one.lines;
    }
}

TEST_F(CompGUIScrollPoolingTest, FillsOneCellAFrameUntilItIsScrolled) {
    FillFrom(100, 50, {.isAsyncLoad = true});
    EXPECT_THAT(Shown(), ElementsAre(100));
    Step();
    EXPECT_THAT(Shown(), ElementsAre(100, 101));
    Step(3);

    FillFrom(200, 50, {.isAsyncLoad = true});
    // The first cell is refilled at once, and the other two still show old numbers until their
    // frame comes. They take no input in the meantime.
    EXPECT_THAT(Shown(), ElementsAre(101, 102, 200));
    EXPECT_FALSE(list->CellOf(1)->GetComponent<CanvasGroup>()->takesInput) << "a tap would mean what it does not show";
    // Scrolling ends the slow filling and completes every cell in sight. At 5 a strip of the
    // fourth line has come into view, hence four numbers.
    list->SetPosition({0, 5});
    EXPECT_THAT(Shown(), ElementsAre(200, 201, 202, 203));
    EXPECT_TRUE(list->CellOf(1)->GetComponent<CanvasGroup>()->takesInput);
}

TEST_F(CompGUIScrollPoolingTest, WithoutALimitTheHandlerShowsTheCells) {
    list->onUpdateItem.Add(list, [](int32_t index, Ref<GameObject> cell) {
        cell->GetComponent<PooledRow>()->number = index;
        // Cell 1 gets its number but is never shown by the handler, so it must stay out of sight.
        if (index != 1) cell->SetActive(true);
    });
    list->Refresh();
    Step();
    EXPECT_THAT(Shown(), ElementsAre(0, 2));
}

TEST_F(CompGUIScrollPoolingTest, WithoutALimitItGoesOnBeforeTheFirstItem) {
    Build("  cellSize = 180 90");  // two cells in a line
    list->onUpdateItem.Add(list, [](int32_t index, Ref<GameObject> cell) {
        cell->GetComponent<PooledRow>()->number = index;
        cell->SetActive(true);
    });
    list->Refresh();
    // The view reaches from -250 to 50 and touches lines -3 to 0, which hold items -6 to 1.
    list->SetPosition({0, -250});
    EXPECT_THAT(Shown(), ElementsAre(-6, -5, -4, -3, -2, -1, 0, 1));
    // Columns must be right for negative indices too: -5 is the second cell of line -3, though -5
    // % 2 is -1 in C++.
    EXPECT_EQ(PlaceInParent(*list->CellOf(-5)).x, PlaceInParent(*list->CellOf(1)).x);
    Pull({200, 50}, {200, 250});
    Lift({200, 250});
    Step(200);
    // The drag of 200 alone leads from -250 to -450; being beyond that shows that the list ran on
    // after the finger was lifted.
    EXPECT_LT(list->Position().y, -450) << "nothing pulls it back";

    list->onUpdateItem.Clear();
    // Items bring the limits back, so the list returns from far before its start to the first
    // three lines.
    FillFrom(100, 50);
    EXPECT_THAT(Shown(), ElementsAre(100, 101, 102, 103, 104, 105));
}

TEST_F(CompGUIScrollPoolingTest, IsFilledWhileHiddenAndTellsWhenItIsShown) {
    Build("", ", CompGUIScrollRestore");
    std::string heard;
    list->onEnableAction.Add(list, [&](Ref<CompGUIScrollPooling>) { heard += "on "; });
    list->onDisableAction.Add(list, [&](Ref<CompGUIScrollPooling>) { heard += "off "; });
    FillFrom(100, 50);
    list->ScrollTo(20);

    Hide(list);
    // Filled while hidden, the list shows the new items as soon as it is on again, and from the
    // first one although it stood at 20.
    FillFrom(200, 50);
    Show(list);
    Step();
    EXPECT_THAT(Shown(), ElementsAre(200, 201, 202));
    EXPECT_EQ(heard, "off on ");
    // The handler writes to the local string heard, which is gone by the time the fixture is torn
    // down, so it must not be called then.
    list->onDisableAction.Clear();
}

TEST_F(CompGUIScrollPoolingTest, ItsThumbCanHideBetweenDrags) {
    Build("", ", CompGUIScrollAutoHide");
    FillFrom(0, 50);
    Step();
    EXPECT_EQ(list->thumbAlpha, 0);
    Pull({200, 250}, {200, 50});
    EXPECT_EQ(list->thumbAlpha, 1);
    EXPECT_GT(list->Position().y, 100);
    Lift({200, 50});
    EXPECT_EQ(list->thumbAlpha, 0);
}

TEST_F(CompGUIScrollPoolingTest, ScrollingAllocatesNothing) {
    FillFrom(0, 100'000);
    const auto scroll = [&] {
        for (int frame = 0; frame < 100; ++frame) list->SetPosition(list->Position() + Vector2{0, 37}), Step();
    };
    // The first run makes whatever is made once and then kept, so that the second measures
    // scrolling alone. Both runs cover 7400 of about 10,000,000, far from the end.
    scroll();
    EXPECT_EQ(CountAllocations(scroll), 0);
}

}  // namespace
