/*
 * Checks a group that makes copies of a template child and shows as many of them as are asked for,
 * hiding or destroying the rest. Each element notes the index that the group tells it, so a list
 * of indices stands for the elements and their order. SetUp builds a plain group, and a test that
 * needs other template lines calls Build again, which points the member at the new group. The
 * later tests go through Fill, which ties a list of items to the elements and lets them be asked
 * for afterwards.
 */
#include "client/reserve/framework/ScrollCompanions.h"
#include "client/ui/framework/lists/Fill.h"
#include "engine/templates/Templates.h"
#include "tests/support/CanvasTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct NumberedElement : Component, IIndexer {
    // Stays -1 until the group gives the element a place, which is how a test recognises an
    // element that was written in the template text.
    int32_t index = -1;
    std::string word;

    int32_t Index() const override { return index; }
    void SetIndex(int32_t told) override { index = told; }
    void SetWord(const std::string& given) { word = given; }
    FIELDS(NumberedElement);
};
COMPONENT(NumberedElement);

class CompElementGroupTest : public CanvasTest {
protected:
    void Build(const std::string& lines) {
        group = BuildObject("group : CompElementGroup\n" + lines, canvas)->GetComponent<CompElementGroup>();
    }
    static std::vector<int32_t> Indices(const std::vector<Ref<NumberedElement>>& elements) {
        std::vector<int32_t> indices;
        for (const auto& element : elements) indices.push_back(element->index);
        return indices;
    }
    // Passing false leaves out hidden elements, so this shows what can be seen, while ElementCount
    // also counts those kept in reserve.
    std::vector<int32_t> Shown() const { return Indices(group->Get_Element_List<NumberedElement>(false)); }
    std::vector<int32_t> Need(int32_t count, bool useDestroy = false, bool useCreate = true) const {
        return Indices(group->Get_Element_List<NumberedElement>(count, useDestroy, useCreate));
    }

    // The template is written as shown on purpose: the group has to hide it itself, as the first
    // test checks at its end.
    void SetUp() override { Build("  template : NumberedElement shown"); }

    Ref<CompElementGroup> group;
};

TEST_F(CompElementGroupTest, ShowsExactlyAsManyAsAreNeeded) {
    // The steps run on one group, each from where the last left it. Asking for 3 after 5 hides two
    // and keeps five; 7 without creating shows those five; 2 with destroying leaves two; 4 makes
    // two more; -1 counts as none and keeps all four.
    const struct {
        int32_t needed;
        bool useDestroy, useCreate;
        std::vector<int32_t> shown;
        int32_t kept;
    } kSteps[] = {{5, false, true, {0, 1, 2, 3, 4}, 5},  {3, false, true, {0, 1, 2}, 5},
                  {7, false, false, {0, 1, 2, 3, 4}, 5}, {2, true, true, {0, 1}, 2},
                  {4, false, true, {0, 1, 2, 3}, 4},     {-1, false, true, {}, 4}};
    for (const auto& step : kSteps) {
        EXPECT_EQ(Need(step.needed, step.useDestroy, step.useCreate), step.shown);
        EXPECT_EQ(Shown(), step.shown);
        EXPECT_EQ(group->ElementCount(), step.kept);
        Step();
        // The one child more than the kept elements is the template.
        EXPECT_EQ(group->Object().ChildCount(), step.kept + 1);
    }
    EXPECT_FALSE(group->Template()->IsActive());
}

TEST_F(CompElementGroupTest, MakesOnlyWhatIsMissing) {
    group->Add(true);
    // Returns the newly made elements and not the whole list: number 0 exists already, so 1 and 2
    // come back. The next call asks for two, finds three and makes nothing.
    EXPECT_THAT(Indices(group->CreateIfNotEnough<NumberedElement>(3, false)), ElementsAre(1, 2));
    EXPECT_THAT(group->CreateIfNotEnough(2, true), IsEmpty());
    // An index past the end adds a single element at the next free place, 3, and does not fill up
    // to 7.
    EXPECT_EQ(group->Get_Element(7, true)->GetComponent<NumberedElement>()->index, 3);
    // The flag sets whether the element is shown, so this hides number 0. Numbers 1 and 2 were
    // made hidden, which leaves 3.
    group->Get_Element(0, false);
    EXPECT_THAT(Shown(), ElementsAre(3));

    group->Clear();
    // The elements are gone at once, without a frame in between, and numbering starts again from
    // 0.
    EXPECT_EQ(group->Object().ChildCount(), 1);
    EXPECT_THAT(Need(2), ElementsAre(0, 1));
}

TEST_F(CompElementGroupTest, CanKeepItsOtherChildrenLast) {
    Need(2);
    EXPECT_EQ(group->Template()->SiblingIndex(), 0);
    Build("  template : NumberedElement\n  isSiblingFirst = true");
    Need(2);
    // Both elements now stand before the template, and still in their own order, with number 1
    // second.
    EXPECT_EQ(group->Template()->SiblingIndex(), 2);
    EXPECT_EQ(group->Object().Child(1)->GetComponent<NumberedElement>()->index, 1);
}

TEST_F(CompElementGroupTest, GetsAlongWithTheElementsOfItsTemplateText) {
    Build("  first : NumberedElement\n  element_List = first\n  template = first");
    EXPECT_THAT(Shown(), ElementsAre(-1));
    // With no template nothing can be made: asking for three yields the one element from the text,
    // and asking for the next gives an empty reference.
    group->SetTemplate({});
    EXPECT_THAT(Need(3), ElementsAre(-1));
    EXPECT_FALSE(group->Get_Element(1, true));
}

TEST_F(CompElementGroupTest, KeepsTheItemsThatItIsFilledWith) {
    EXPECT_THAT(ItemsOf<std::string>(*group), IsEmpty());
    Fill(group, std::vector<std::string>{"egg", "gem", "key"}, &NumberedElement::SetWord);
    const auto rows = group->Get_Element_List<NumberedElement>(false);
    // The second fill reuses the rows. The third row loses its item, so asking for it throws, as
    // does asking for items of another type.
    Fill(group, std::vector<std::string>{"oak", "ash"}, &NumberedElement::SetWord);

    EXPECT_EQ(rows[1]->word, "ash");
    EXPECT_EQ(ItemOf<std::string>(*rows[1]), "ash");
    EXPECT_THROW(ItemOf<std::string>(*rows[2]), std::logic_error);
    EXPECT_THROW(ItemsOf<int32_t>(*group), std::logic_error);
}

TEST_F(CompElementGroupTest, AStripOfButtonsMakesOnlyThoseThatItLacks) {
    const auto strip =
        BuildObject("CompGUIScrollButton\n  maxButtonCount = 3\n  buttonGroup\n    template : Button", canvas);
    group = strip->GetComponentInChildren<CompElementGroup>();
    // One button is there beforehand, so only two more may be made to reach the maximum of three.
    group->Add(true);
    strip->GetComponent<CompGUIScrollButton>()->Create_Button();
    EXPECT_EQ(group->Get_Element_List(false).size(), 3u);
}

TEST_F(CompElementGroupTest, SlotsWithoutAnItemAreHidden) {
    const auto slots = group->CreateIfNotEnough<NumberedElement>(2, false);
    // Two slots cannot take three items: "key" is dropped and no slot is added.
    Fill(slots, std::vector<std::string>{"egg", "gem", "key"}, &NumberedElement::SetWord);
    EXPECT_THAT(Shown(), ElementsAre(0, 1));
    // The setter may also take the item's index, here 7 + 0. The second slot has no item and is
    // hidden.
    Fill(slots, std::vector{7}, [](NumberedElement& slot, int number, int32_t index) { slot.index = number + index; });
    EXPECT_THAT(Shown(), ElementsAre(7));
}

}  // namespace
