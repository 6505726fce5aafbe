/*
 * Checks how cells are laid out in a line, table or cube around one anchor cell that keeps its
 * place, and which complaint is logged when a layout is refused. The steps differ by axis, so a
 * result shows which axis moved.
 */
#include "client/reserve/util/PositionOrderer.h"

#include "tests/engine/math/Near.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

using namespace PositionOrder;
using testing::ElementsAre;

namespace {

struct PositionOrdererTest : WorldTest {
    // It only adds cells, so counts within a test must rise.
    void Have(int count) {
        while (std::ssize(orderer.Transforms) < count) orderer.Transforms.push_back(GameObject::Create("cell"));
    }
    Vector3 At(int index) const { return orderer.Transforms[index]->Position(); }

    PositionOrderer orderer{1, 10, 100};
};

}  // namespace

TEST_F(PositionOrdererTest, TheAnchorKeepsItsPlace) {
    Have(5);
    orderer.Transforms[2]->SetPosition({5, 0, 0});
    orderer.ApplyLineOrder(LineAnchor::Center);
    // Cell 0 is two steps before the anchor, cell 2: 5 - 2, 0 - 20 and 0 - 200.
    EXPECT_THAT(At(0), IsAbout(3, -20, -200));
    orderer.ApplyTableOrder(TableAnchor::Custom, Axis2D::ZY, 3, 2);
    // In three columns cell 4 is one row below and one column before cell 2. ZY puts columns on z
    // and rows on y, so x stays 5.
    EXPECT_THAT(At(4), IsAbout(5, -10, -100));
    Have(9);
    orderer.ApplyCubeOrder(CubeAnchor::Up, 2, 2);
    EXPECT_THAT(At(2), IsAbout(5, 0, 0));
    EXPECT_THAT(At(5), IsAbout(6, -10, 100));
}

TEST_F(PositionOrdererTest, KnowsWhereEachAnchorIs) {
    std::vector<int> table, cube;
    Have(8);
    for (int i = 0; i <= 9; ++i) table.push_back(orderer.GetStandardIndexFromTableAnchor(TableAnchor(i), 3));
    Have(27);
    for (int i = 0; i <= 7; ++i) cube.push_back(orderer.GetStandardIndexFromCubeAnchor(CubeAnchor(i), 3, 3));
    // Eight cells leave the last row one short, so anchor 8 falls back to cell 7.
    EXPECT_THAT(table, ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 7, -1));
    EXPECT_THAT(cube, ElementsAre(4, 10, 12, 13, 14, 16, 22, -1));
}

TEST_F(PositionOrdererTest, SaysWhyItMovesNothing) {
    // Without a listener the logged errors would fail the test.
    HeardLog log;
    Have(1);
    orderer.ApplyLineOrder(LineAnchor::Start);
    Have(2);
    orderer.ApplyTableOrder(TableAnchor::TopLeft, Axis2D::XY, 0);
    orderer.ApplyCubeOrder(CubeAnchor::Up, 2, 1);
    orderer.ApplyLineOrder(LineAnchor::Custom, 2);
    // The right end of four columns is cell 3, but there are two cells.
    orderer.ApplyTableOrder(TableAnchor::TopRight, Axis2D::XY, 4);
    using testing::EndsWith;
    EXPECT_THAT(log.Take(), ElementsAre(EndsWith("Transform count in list is too small."),
                                        EndsWith("Column count is too small."), EndsWith("Row count is too small."),
                                        EndsWith("Custom index out of range: 2"), EndsWith("out of range: 3")));
    EXPECT_EQ(At(1), At(0));
}
