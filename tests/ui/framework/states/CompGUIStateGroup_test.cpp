/*
 * Covers three ways of switching the look of a widget: a group that selects a state by its id, a
 * single state that applies a list of changes, and a selector whose elements sit on the children
 * they change. The component below holds the first two as fields, so the tests can write them as
 * template lines and then apply them. What a state did is read back either as the names of the
 * active children or from the fields of the widgets.
 */
#include "client/ui/framework/states/CompGUIStateGroup.h"

#include "client/reserve/framework/CompGUIStateSelector.h"
#include "tests/support/CanvasTest.h"

class StatesOfAWare : public Component {
public:
    Ref<CompGUIStateGroup> stateGroup;
    // No template here ever writes unwrittenState, so applying it must do nothing.
    GUIState lackState, unwrittenState;
    FIELDS(StatesOfAWare, stateGroup, lackState, unwrittenState);
};
COMPONENT(StatesOfAWare);

namespace {

class StatesTest : public CanvasTest {
protected:
    Ref<StatesOfAWare> Build(std::string_view lines) {
        return BuildObject("StatesOfAWare\n  size = 400 200" + std::string(lines), canvas)
            ->GetComponent<StatesOfAWare>();
    }
    static std::string Shown(const Component& ware) {
        std::string names;
        for (const Ref<GameObject>& child : ware.Object().Children()) {
            // The group is a child of the ware as well, and its name is left out of the answer.
            if (child->IsActive() && child->name != "stateGroup") names += child->name + " ";
        }
        return names;
    }
};

// Each state is an id, a colon and the names it shows. Without a colon the id is also the name, as
// with Locked; with nothing after the colon, as with Gone, all are hidden. One name stands for
// every child called so, here both prices. Of the two entries for Open the first counts, so flag
// stays hidden.
constexpr std::string_view kWare = R"(
  stateGroup.items = Open: buy, price | Sale: buy, price, flag | Locked | Gone: | Open: flag
  stateGroup.selectedId = Open
  buy
  price x2
  flag : Image
  Locked)";

TEST_F(StatesTest, EachStateShowsItsOwnAndAnUnknownOneChangesNothing) {
    const Ref<StatesOfAWare> ware = Build(kWare);
    EXPECT_EQ(Shown(*ware), "buy price price ");

    // The steps build on each other. An unknown id becomes the selected one but leaves the objects
    // as they were, so "Locked" stays through "Unheard", and the empty id keeps the nothing of
    // "Gone".
    const std::pair<const char*, const char*> steps[] = {
        {"Sale", "buy price price flag "}, {"Locked", "Locked "}, {"Unheard", "Locked "}, {"Gone", ""}, {"", ""}};
    for (const auto& [id, shown] : steps) {
        ware->stateGroup->Apply(id);
        EXPECT_EQ(ware->stateGroup->SelectedId(), id);
        EXPECT_EQ(Shown(*ware), shown) << id;
    }
    EXPECT_TRUE(ware->stateGroup->HasState("Gone"));
    EXPECT_FALSE(ware->stateGroup->HasState("Unheard"));
}

TEST_F(StatesTest, AStateMeansTheObjectsThatAreNearestToIt) {
    // The name flag exists on the shelf and in each jar, and a state must mean the one in its own
    // jar. A name that the jar lacks, such as far, is looked for further up.
    const Ref<GameObject> shelf = BuildObject(R"(
shelf
  flag : Image
  jar : Image, CompGUIStateGroup x2
    items = Open: flag, picture ui/card | Shut: jar.picture ui/slot, lid | Lost: far.picture ui/dot
    flag : Image
    lid : Image hidden
  far : Image
)",
                                              canvas);
    const auto jars = shelf->GetComponentsInChildren<CompGUIStateGroup>();
    const auto pictureOf = [](const Component& one) { return one.GetComponent<Image>()->picture; };
    jars[1]->Apply("Open");
    jars[0]->Apply("Shut");
    EXPECT_EQ(pictureOf(*jars[0]), "ui/slot");
    EXPECT_EQ(pictureOf(*jars[1]), "ui/card");
    // Shut does not name flag, so its own jar hides it, while the flags of the shelf and of the
    // other jar stay.
    EXPECT_FALSE(jars[0]->Object().Find("flag")->IsActive());
    EXPECT_TRUE(shelf->Find("flag")->IsActive() && jars[1]->Object().Find("flag")->IsActive());

    jars[1]->Apply("Lost");
    EXPECT_EQ(pictureOf(*shelf->Find("far")->GetComponent<Image>()), "ui/dot");
}

TEST_F(StatesTest, TheSelectedStateIsNotAppliedAgain) {
    const Ref<StatesOfAWare> ware = Build(kWare);
    // Changed by hand behind the group's back: applying the selected id again returns early and
    // does not repair it. Going through another id, even an unknown one, makes Open count as new.
    ware->Object().Find("buy")->SetActive(false);
    ware->stateGroup->Apply("Open");
    EXPECT_EQ(Shown(*ware), "price price ");
    ware->stateGroup->Apply("Unheard");
    ware->stateGroup->Apply("Open");
    EXPECT_EQ(Shown(*ware), "buy price price ");
}

TEST_F(StatesTest, CopiesSwitchTheirOwnObjects) {
    const Ref<StatesOfAWare> ware = Build(kWare);
    // The references inside the copy have to lead to the copy's own children, or switching the
    // twin would change the original.
    const auto twin = Instantiate(ware->Object())->GetComponent<StatesOfAWare>();
    twin->stateGroup->Apply("Locked");
    EXPECT_EQ(Shown(*twin), "Locked ");
    EXPECT_EQ(Shown(*ware), "buy price price ");
}

TEST_F(StatesTest, AStateSetsOnlyWhatItNames) {
    const Ref<StatesOfAWare> ware = Build(R"(
  lackState = -gone, price.color #ff0000, price.letterSize 30, icon.picture icon/lock, icon.scale 2 2, buy.look card, buy.interactable false, buy.alpha 0.5, icon.disable Image
  gone
  price : Label
  icon : Image
    color = #00ff00
  buy : Button, CanvasGroup)");
    const GameObject& top = ware->Object();
    // The state still refers to this object when it is applied, and must pass over it and carry
    // out the remaining changes.
    DestroyNow(top.Find("gone"));
    ware->unwrittenState.Apply();
    ware->lackState.Apply();

    const Ref<Label> price = top.GetComponentInChildren<Label>();
    EXPECT_EQ(price->color, Color::Hex(0xff0000));
    EXPECT_EQ(price->letterSize, 30);
    const Ref<Image> icon = top.GetComponentInChildren<Image>();
    EXPECT_EQ(icon->picture, "icon/lock");
    // The state does not mention the icon's colour, so the one from the template stays. Likewise a
    // scale of two numbers leaves z at 1.
    EXPECT_EQ(icon->color, Color::Hex(0x00ff00));
    EXPECT_EQ(icon->Object().LocalScale(), (Vector3{2, 2, 1}));
    EXPECT_FALSE(icon->IsEnabled());
    const Ref<Button> buy = top.GetComponentInChildren<Button>();
    EXPECT_EQ(buy->look, "card");
    EXPECT_FALSE(buy->interactable);
    EXPECT_EQ(buy->GetComponent<CanvasGroup>()->alpha, 0.5f);
}

TEST_F(StatesTest, WrongChangesAreErrorsOfTheTemplate) {
    for (const std::string change :
         {"nobody", "box.color red", "box.flavour mint", "box.scale big", "box.enable Label", "-"}) {
        // Mistakes come to light while the template is built, not later when the state is applied.
        EXPECT_THROW(Build("\n  box\n  lackState = " + change), TemplateError) << change;
    }
}

TEST_F(StatesTest, ARecordedRectangleComesBackInEveryMode) {
    const Ref<GameObject> box = Build("\n  box")->Object().Find("box");
    // An anchor width or height of zero pins that axis and any other value stretches it. The four
    // cases are pinned in both, stretched in both, stretched in height only, and filling the
    // parent.
    for (const Rect anchors : {Rect{0.2f, 1, 0, 0}, {0, 0.25f, 1, 0.5f}, {0.5f, 0, 0, 1}, {0, 0, 1, 1}}) {
        const Layout layout{anchors, {7, -9}, {32, 16}, {0.25f, 1}};
        box->SetLayout(layout);
        RectTransformGUIStateItem item{box, {.enabled = true}};
        // Records the present layout, so it must run before the layout is reset; Apply can then
        // bring it back only from the record.
        item.GetPositionElement();
        box->SetLayout({});
        item.Apply();
        EXPECT_EQ(box->GetLayout(), layout) << int(item.positionElement.GetMode());
    }
}

TEST_F(StatesTest, ASelectorAppliesTheElementsOfItsState) {
    const Ref<GameObject> top = BuildObject(R"(
CompGUIStateSelector
  title : Label, CompGUIStateElement
    stateType = Disable
    useText = true
    CompGUIStateElement.text = Closed
  mark : Image, CompGUIStateElement
    stateType = Disable
    isActive = false
    useSprite = true
    sprite = icon/lock)",
                                            canvas);
    const Ref<CompGUIStateSelector> selector = top->GetComponent<CompGUIStateSelector>();
    const Ref<Label> title = top->GetComponentInChildren<Label>();
    // The text is prefixed with its component in the template, as Label has a text too. Nothing is
    // applied until a state is chosen, so the title is still empty.
    EXPECT_EQ(title->text, "");

    selector->Set_StateType(false);
    // Reads the text and overwrites it in one go, so that the second call with the same state
    // shows whether the elements are applied again.
    EXPECT_EQ(std::exchange(title->text, "changed"), "Closed");
    EXPECT_FALSE(top->Find("mark")->IsActive());
    // An element that hides its object leaves the picture alone, even with useSprite set.
    EXPECT_EQ(top->Find("mark")->GetComponent<Image>()->picture, "");
    selector->Set_StateType(false);
    EXPECT_EQ(title->text, "changed");
}

}  // namespace
