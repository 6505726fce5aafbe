#include <set>

#include "engine/values/Random.h"
#include "tests/support/CanvasTest.h"

using testing::ElementsAre;

namespace {

class CellListTest : public CanvasTest {
protected:
    void Show(int32_t count) {
        list->Show(original, count, [this](GameObject& cell, int32_t index) {
            cell.GetComponent<Label>()->text = std::to_string(index);
            filled.push_back(index);
            if (meddle) meddle();
        });
    }
    std::vector<int32_t> Filled() { return std::exchange(filled, {}); }

    Ref<CellList> list = Put<CellList>("list", {0, 0, 420, 450});
    Ref<GameObject> original = Put<Label>("cell", {0, 0, 0, 93}, list->Object())->Object();
    std::vector<int32_t> filled;
    std::function<void()> meddle;
};

}  // namespace

TEST_F(CellListTest, ShowsAHundredThousandItemsInAFewCellsOnWholeUnits) {
    Show(100'000);
    EXPECT_THAT(Filled(), ElementsAre(0, 1, 2, 3, 4));
    Advance(0.5);

    list->ScrollTo(99'990);
    Filled();
    const uint32_t revision = canvas->Revision();
    Pull({100, 300}, {100, 300 - 101.25f});

    EXPECT_THAT(Filled(), ElementsAre(99'995));
    EXPECT_NEAR(Seen(*list->CellOf(99'992)).y, 100.75, 0.01);
    EXPECT_EQ(Seen(*list->CellOf(99'992)).width, 400);
    EXPECT_EQ(list->IndexOf(*list->CellOf(99'992)), 99'992);
    EXPECT_EQ(list->IndexOf(*original), -1);
    EXPECT_LE(list->Object().ChildCount(), 7);
    EXPECT_EQ(canvas->Revision(), revision) << "the layouts above have nothing to do";
}

TEST_F(CellListTest, TilesFillLinesEitherWay) {
    list->cellSize = {110, 110};
    Show(7);
    Advance(0.5);
    EXPECT_EQ(Seen(*list->CellOf(4)), (Rect{145, 118, 110, 110}));

    list->isHorizontal = true, list->isVertical = false;
    list->columns = 2;
    Step();
    EXPECT_EQ(Seen(*list->CellOf(4)), (Rect{236, 101, 110, 110}));
    EXPECT_EQ(list->End(), (Vector2{44, 0}));
}

TEST_F(CellListTest, ALineThatIsTooBroadLeavesTheThumbItsRoom) {
    list->padding = 14;
    list->cellSize = {396, 93};  // of 420
    Show(7);
    Advance(0.5);
    EXPECT_EQ(Seen(*list->CellOf(0)).x, list->Object().Size().x - 20 - 396);
}

TEST_F(CellListTest, FewerItemsBringItBackAndHideSpareCells) {
    Show(1000);
    list->ScrollTo(500);
    Filled();
    Show(2);

    EXPECT_EQ(list->Position().y, 0);
    EXPECT_THAT(Filled(), ElementsAre(0, 1));
    EXPECT_EQ(list->Object().GetComponentsInChildren<Label>().size(), 2u);
    list->Refresh();
    EXPECT_THAT(Filled(), ElementsAre(0, 1));
}

TEST_F(CellListTest, CellsComeOneAfterAnotherEachTimeItIsShown) {
    const auto alphaOf = [&](int32_t index) { return list->CellOf(index)->GetComponent<CanvasGroup>()->alpha; };
    list->Object().SetActive(false);
    Show(50);
    EXPECT_THAT(Filled(), testing::IsEmpty());
    for (int time = 0; time < 2; ++time) {
        list->Object().SetActive(true);
        Step(3);
        EXPECT_TRUE(alphaOf(0) > alphaOf(1) && alphaOf(1) > 0 && alphaOf(4) == 0);
        Advance(0.2);
        Show(40);
        Step();
        EXPECT_EQ(alphaOf(4), 1);
        list->Object().SetActive(false);
    }
}

TEST_F(CellListTest, AFillMayDoAnythingToItsList) {
    Random random(3);
    const auto change = [&](int32_t chances) {
        switch (random.NextInt(0, chances)) {
            case 0: return Show(random.NextInt(0, 60));
            case 1: return list->ScrollTo(random.NextInt(-5, 70));
            case 2: return list->RemakeCells();
            case 3: return DestroyNow(list->CellOf(random.NextInt(0, 8))), list->Refresh();
            case 4: list->columns = random.NextInt(0, 4); return;
        }
    };
    Show(30);
    for (int round = 0; round < 200; ++round) {
        meddle = [&] { change(30); };
        change(5);
        Step();
        meddle = nullptr;
        Advance(0.1);
        std::set<int32_t> seen;
        for (const Ref<Label>& label : list->Object().GetComponentsInChildren<Label>()) {
            const int32_t index = list->IndexOf(label->Object());
            ASSERT_TRUE(index >= 0 && index < list->Count() && seen.insert(index).second) << round;
            ASSERT_EQ(label->text, std::to_string(index));
        }
    }
    meddle = [&] { DestroyNow(list->Object()); };
    Show(10);
}
