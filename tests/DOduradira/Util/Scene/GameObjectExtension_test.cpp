/*
 * Checks searches through a small tree of components, the handing of a datum to views, and lists
 * of copies kept at a count. In the tree, deep lies below child and child below top, while hidden
 * is an inactive child of top. The helpers differ in whether they see hidden.
 */
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"

#include "tests/support/WorldTest.h"

using testing::ElementsAre;

namespace {

struct BoundNumber : Component, ISet<int> {
    void Set(int datum) override { number = datum; }
    int number = 0;
    FIELDS(BoundNumber, number);
};
COMPONENT(BoundNumber);

struct GameObjectExtension : WorldTest {
    GameObjectExtension() { hidden->Object().SetActive(false); }

    // Members are built in the order of their declaration, so each parent must stand before its
    // child.
    Ref<BoundNumber> top = Make<BoundNumber>("top"), child = Make<BoundNumber>("child", top->Object());
    Ref<BoundNumber> deep = Make<BoundNumber>("deep", child->Object());
    Ref<BoundNumber> hidden = Make<BoundNumber>("hidden", top->Object());
};

}  // namespace

TEST_F(GameObjectExtension, FindsComponentsByDepthAndName) {
    GameObject& root = top->Object();
    EXPECT_EQ(AddComponentOnly<BoundNumber>(root), top);
    const auto second = root.AddComponent<BoundNumber>();
    EXPECT_THAT(GetComponentsInChildren<BoundNumber>(root, 0), ElementsAre());
    // Depth counts the levels below root, whose own components are left out; inactive objects are
    // counted.
    EXPECT_THAT(GetComponentsInChildren<BoundNumber>(root, 1), ElementsAre(child, hidden));
    EXPECT_THAT(GetComponentsInChildren<BoundNumber>(root, 2), ElementsAre(child, deep, hidden));
    // Only the first component of root is left out, so second stays.
    EXPECT_THAT(GetComponentsInChildren_ExceptTopComponent<BoundNumber>(root, false), ElementsAre(second, child, deep));
    EXPECT_EQ(GetComponentInChildren<BoundNumber>(root, "deep"), deep);
    EXPECT_FALSE(GetComponentInChildren<BoundNumber>(root, "hidden"));
}

TEST_F(GameObjectExtension, HandsADatumToTheActiveViews) {
    Set<int>(top->Object(), 7);
    EXPECT_THAT((std::vector{top->number, deep->number, hidden->number}), ElementsAre(7, 7, 0));
}

TEST_F(GameObjectExtension, KeepsAListOfCopiesAtACount) {
    const auto parent = GameObject::Create("list");
    std::vector<Ref<BoundNumber>> cells;
    deep->number = 4;
    SyncCount(cells, 3, deep, parent);
    // FillCount does not shrink the list, so the third cell survives, with the number copied from
    // deep.
    FillCount(cells, 1, deep, parent);
    EXPECT_EQ(cells.at(2)->number, 4);

    DestroyNow(cells[2]->Object());
    // One entry is already dead, and the list must shrink past it.
    SyncCount(cells, 1, deep, parent);
    Step();
    EXPECT_EQ(parent->GetComponentsInChildren<BoundNumber>(), cells);
    EXPECT_EQ(cells.size(), 1u);
}
