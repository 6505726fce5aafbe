/*
 * Checks how a stack places its children in columns, rows and grids, and how its own size follows
 * them. Changes to children, fields or text take effect in the next Step, while ArrangeNow lays
 * out at once, even on an inactive object. Unless a test sets them, the gap is 8 and the padding
 * 0. A box of width 0 in a column, or of height 0 in a row, fills the space there.
 */
#include "tests/support/CanvasTest.h"

namespace {

class StackTest : public CanvasTest {
protected:
    Ref<GameObject> Box(Vector2 size, Ref<GameObject> parent = {}) {
        return Put<TouchArea>("box", {0, 0, size.x, size.y}, parent ? parent : stack->Object())->Object();
    }

    Ref<Stack> stack = Put<Stack>("stack", {0, 0, 300, 100});
};

}  // namespace

TEST_F(StackTest, AColumnFollowsItsChildrenAndItsOwnFieldsUnasked) {
    stack->padding = 10;
    const auto ground = Box({}), narrow = Box({100, 40}), middle = Box({100, 30}), wide = Box({0, 20});
    ground->SetLayout({.anchors{0, 0, 1, 1}});
    Step();
    EXPECT_EQ(PlaceInParent(*narrow), (Rect{100, 10, 100, 40}));
    // Padding 10, heights 40 and 30 and two gaps of 8 put the last box at 96; its width becomes
    // 300 - 2 * 10. Its height of 20 and the lower padding make the stack 126 high, which the
    // ground fills without taking a place in the column.
    EXPECT_EQ(PlaceInParent(*wide), (Rect{10, 96, 280, 20}));
    EXPECT_EQ(PlaceInParent(*ground), (Rect{0, 0, 300, 126}));

    middle->SetActive(false);
    Step();
    EXPECT_EQ(PlaceInParent(*wide).y, 58);
    stack->gap = 0;
    Step();
    EXPECT_EQ(PlaceInParent(*wide).y, 50);
    SetPlaceInParent(*narrow, {0, 0, 100, 5});
    Step();
    EXPECT_EQ(PlaceInParent(*wide).y, 15);
    SetPlaceInParent(stack->Object(), {0, 0, 500, 100});
    Step();
    EXPECT_EQ(PlaceInParent(*wide).width, 480);
}

TEST_F(StackTest, RowsAndGrids) {
    const auto first = Box({50, 40}), second = Box({70, 0}), third = Box({50, 60});
    stack->isRow = true;
    stack->fitsContent = false;
    stack->align = Align::Right;
    ArrangeNow(stack->Object());
    // The row takes 50 + 8 + 70 + 8 + 50 = 186, so aligned right it begins at 300 - 186 = 114.
    EXPECT_EQ(PlaceInParent(*first), (Rect{114, 30, 50, 40}));
    EXPECT_EQ(PlaceInParent(*second), (Rect{172, 0, 70, 100}));

    stack->columns = 2;
    stack->fitsContent = true;
    stack->align = Align::TopLeft;
    SetPlaceInParent(*second, {0, 0, 0, 10});
    ArrangeNow(stack->Object());
    // Two columns share 300 - 8, so each is 146 wide and the second begins at 154.
    EXPECT_EQ(PlaceInParent(*second), (Rect{154, 0, 146, 10}));
    EXPECT_EQ(PlaceInParent(*third), (Rect{0, 48, 50, 60}));
    EXPECT_EQ(stack->Object().Size().y, 108);
    stack->growsUp = true;
    ArrangeNow(stack->Object());
    EXPECT_EQ(PlaceInParent(*first), (Rect{0, 68, 50, 40}));
    EXPECT_EQ(PlaceInParent(*third), (Rect{0, 0, 50, 60}));
    stack->growsUp = false;

    stack->isCentered = true;
    stack->fitsContent = false;
    SetPlaceInParent(stack->Object(), {0, 0, 300, 208});
    ArrangeNow(stack->Object());
    EXPECT_EQ(PlaceInParent(*first), (Rect{0, 50, 50, 40}));
    // Rows of 40 and 60 with their gap take 108 of 208, so 50 stay free above. The lone box's cell
    // of 146 is centred at (300 - 146) / 2 = 77, and the box keeps to its left edge.
    EXPECT_EQ(PlaceInParent(*third), (Rect{77, 98, 50, 60}));
}

TEST_F(StackTest, ALongerTextDeepWithinPushesWhatFollowsInTheSameFrame) {
    const Ref<Stack> inner = Put<Stack>("inner", {}, stack->Object());
    const Ref<Label> label = Put<Label>("label", {}, inner->Object());
    const auto below = Box({10, 10});
    Step();
    const float oneLine = label->Object().Size().y;

    label->text = "A sentence that is far too long for one line of three hundred units";
    Step();

    EXPECT_EQ(label->Object().Size(), (Vector2{300, label->WantedSize(300).y}));
    EXPECT_GT(label->Object().Size().y, 2 * oneLine);
    EXPECT_FLOAT_EQ(PlaceInParent(*below).y, label->Object().Size().y + 8);

    stack->Object().SetActive(false);
    label->text = "Short";
    ArrangeNow(stack->Object());
    EXPECT_FLOAT_EQ(stack->Object().Size().y, oneLine + 18);
}

TEST_F(StackTest, ATextEndsWithTheRowThatItWouldRunOutOf) {
    stack->isRow = true;
    stack->fitsContent = false;
    Box({100, 20});
    const Ref<Label> label = Put<Label>("label", {}, stack->Object());
    label->text = "So was mir heute im Nest passiert ist, glaubt mir keiner";
    ArrangeNow(stack->Object());
    EXPECT_EQ(PlaceInParent(label->Object()), (Rect{108, 0, 192, 100}));
}

TEST_F(StackTest, ALongNameLeavesRoomForWhatFollows) {
    stack->isRow = true;
    stack->fitsContent = false;
    stack->align = Align::Left;
    const Ref<Label> name = Put<Label>("name", {}, stack->Object());
    const auto words = Box({100, 20});
    name->mostWidth = 70;
    name->text = "Juniper Featherington the Third";
    ArrangeNow(stack->Object());
    // mostWidth caps the name at 70, and the gap adds 8.
    EXPECT_EQ(PlaceInParent(*words).x, 78);
    name->text = "Jo";
    ArrangeNow(stack->Object());
    EXPECT_LT(PlaceInParent(*words).x, 70);
}

TEST_F(StackTest, BesideAScrollViewItKeepsItsSizeAndTheViewsMargins) {
    const Ref<ScrollView> view = stack->Object().AddComponent<ScrollView>();
    view->padding = 10;
    const auto first = Box({0, 100});
    Box({0, 100});
    Step();

    EXPECT_EQ(PlaceInParent(*first), (Rect{10, 10, 270, 100}));
    // 10 + 100 + 8 + 100 + 10 make 228 of content, of which the kept height of 100 shows, so 128
    // remain to scroll.
    EXPECT_EQ(view->End().y, 128);
}
