/*
 * Checks how template texts become trees of game objects with their fields set and their events
 * wired. A test passes a text to BuildObject, often after Put has stored other texts that it
 * builds on, and then compares fields, the shape of the tree, or what a component heard once an
 * event was raised. The order matters: a stored text counts for the builds that come after its
 * Put.
 */
#include "engine/content/Content.h"
#include "tests/engine/templates/Stalls.h"
#include "tests/support/WorldTest.h"

namespace {

using testing::ElementsAre;

/// "top(a b(c) -d)": a minus for each hidden object.
std::string Shape(const GameObject& object) {
    // The minus shows an object's own state. Under a hidden parent the children print without one,
    // as in "-stall(roof(...))".
    std::vector<std::string> children;
    for (const auto& child : object.OwnedChildren()) children.push_back(Shape(*child));
    return (object.IsActive() ? "" : "-") + object.name + (children.empty() ? "" : '(' + Join(children, " ") + ')');
}

class Template : public WorldTest {
protected:
    // The name may hold a folder: "birds/Egg" is stored under that path, yet other texts and
    // Templates::Has know it as "Egg".
    static void Put(const std::string& name, std::string text) {
        Content::Put("templates/" + name + ".txt", std::move(text));
    }
    // The text has to put a T on its top object, since the result is dereferenced unchecked. The
    // reference outlives the Ref that BuildObject returns, so tests rely on the object living on
    // without it.
    template <class T> static T& Build(std::string_view text) { return *BuildObject(text)->GetComponent<T>(); }
    template <class T> static T& At(const Component& top, std::string_view path) {
        return *top.Object().Find(path)->GetComponent<T>();
    }
};

TEST_F(Template, ReadsTexts) {
    // A # with a space after it opens a comment, so "#1" and "#ff8800" stay in the text. Quotes
    // count when they enclose the whole value: they keep outer spaces and a #, and allow escapes.
    // In 5" nails they are plain characters.
    const std::pair<std::string, std::string> cases[] = {
        {"Hello there  # a comment", "Hello there"},
        {"<color=#ff8800>hot</color> #1", "<color=#ff8800>hot</color> #1"},
        {"a = b -> c : d", "a = b -> c : d"},
        {R"(" a | b # c\n\"d\" \\ "  # "why)", " a | b # c\n\"d\" \\ "},
        {R"(5" nails, "new" ones)", R"(5" nails, "new" ones)"},
        {"none", "none"},
        {"용\r", "용"},
        {"", ""},
    };
    for (const auto& [written, meant] : cases)
        EXPECT_EQ(Build<StallSign>("StallSign\n  text = " + written).text, meant);
}

TEST_F(Template, ReadsValuesOfEveryKind) {
    const StallSign& sign = Build<StallSign>(R"(
StallSign
  isLit = true
  ware = Fish
  color = #ff0000
  area = 1 2 3
  area.y = -2.5
  lines = a b | "" | "c | d"
  lines.3 = e
  hours.1 = 20
  shelves = 1 2 | 3
  rotation = 0 90 0
  scale = 2 3
  layer = 5
  tag = Shop
  placed
    size = 30 40
)");
    EXPECT_TRUE(sign.isLit);
    EXPECT_EQ(sign.ware, Ware::Fish);
    EXPECT_EQ(sign.color, (Color{1, 0, 0}));
    // Three numbers are given for four parts, and area.y then replaces the 2 alone.
    EXPECT_EQ(sign.area, (Rect{1, -2.5f, 3, 0}));
    // A quoted "" is an empty item, and the quoted bar splits nothing. Index 3 is one past the
    // three items, so it appends.
    EXPECT_THAT(sign.lines, ElementsAre("a b", "", "c | d", "e"));
    // The text sets only item 1. The 8 is what the field held before.
    EXPECT_THAT(sign.hours, ElementsAre(8, 20));
    // Bars separate the outer items and spaces the inner ones.
    EXPECT_THAT(sign.shelves, ElementsAre(ElementsAre(1, 2), ElementsAre(3)));

    const GameObject& object = sign.Object();
    EXPECT_NEAR(object.Forward().x, 1, 1e-5);
    // Two numbers leave the depth at 1.
    EXPECT_EQ(object.LocalScale(), (Vector3{2, 3, 1}));
    EXPECT_EQ(std::pair(object.layer, object.tag), std::pair(5, std::string("Shop")));
    // Turning or scaling an object doesn't count as placing it. The child counts because it was
    // given a size.
    EXPECT_FALSE(object.isPlacedByHand);
    EXPECT_TRUE(object.Child(0)->isPlacedByHand);
    EXPECT_EQ(object.Child(0)->Size(), (Vector2{30, 40}));
}

TEST_F(Template, RefsAreSeenFromTheTopLine) {
    const Ref<GameObject> top = BuildObject(R"(
market
  lane
    post : StallSign x2
  links : StallLinks
    object = .
    sign = post.1
    priced = links.sign
    signs = post | none
    offers = Fish "two words" 1 2 lane 7 8
)");
    const StallLinks& links = *top->GetComponentInChildren<StallLinks>();
    const auto posts = top->GetComponentsInChildren<StallSign>();
    EXPECT_EQ(links.object, top);
    // Places count from 0, so post.1 is the second of the two posts that x2 made.
    EXPECT_EQ(links.sign, posts[1]);
    // links.sign goes through a field: the path leads to whatever that field refers to.
    EXPECT_EQ(links.priced.Get(), posts[1].Get());
    // One name stands for both posts here, and none adds a null item.
    EXPECT_THAT(links.signs, ElementsAre(posts[0], posts[1], nullptr));
    EXPECT_EQ(links.offers.at(0).title, "two words");
    EXPECT_EQ(links.offers[0].seller, top->Find("lane"));
    // An offer's values fill its fields in order, and the list at the end takes the numbers that
    // are left, 7 and 8.
    EXPECT_THAT(links.offers[0].steps, ElementsAre(7, 8));
    EXPECT_EQ(Shape(*top), "market(lane(post post) links)") << "what a line has said gets no object";
}

TEST_F(Template, TheNearestFieldTakesAnObjectAndAllIsSetBeforeItWakes) {
    const StallRow& row = Build<StallRow>(R"(
StallRow
  stall
    box
      title
        text = inner
      note
  title : Image
    color = red
    Image.color = blue
)");
    // The title lies two levels below the stall and its text is written after it, yet the stall
    // already sees "inner" when it wakes.
    EXPECT_EQ(row.stall->titleAtWaking, "inner");
    // The note sits deep inside the stall, and the row's field still takes it.
    EXPECT_EQ(row.note->Object().Path(), "StallRow/stall/box/note");
    // A plain color goes to the component the row refers to. With the class written before it, the
    // value goes to the Image on the same object.
    EXPECT_EQ(row.title->color, (Color{1, 0, 0}));
    EXPECT_EQ(row.title->GetComponent<Image>()->color, (Color{0, 0, 1}));
}

TEST_F(Template, AClassAndItsSubclassAreOneComponent) {
    const StallLinks& links = Build<StallLinks>(
        "StallLinks\n  sign : NeonSign off\n  priced : StallSign, NeonSign\n  signs = none\n  offers = none");
    // The subclass fits the field, so no plain StallSign is added beside it. The word off disables
    // the component and not its object.
    EXPECT_EQ(links.sign->Class().Name(), "NeonSign");
    EXPECT_FALSE(links.sign->IsEnabled());
    EXPECT_EQ(links.sign->Object().OwnedComponents().size(), 1u);
    EXPECT_EQ(links.Object().Find("priced")->OwnedComponents().size(), 1u);
}

TEST_F(Template, WhatIsMissingIsMadeAndClicksAreWired) {
    Stall& stall = Build<Stall>("Stall\n  posts hidden\n  title.text = Figs\n  pvpInfoButton.caption = Duels");
    // The written posts line, hidden, serves as the first of two posts. The second is made along
    // with the other missing objects, and it is shown.
    EXPECT_EQ(Shape(stall.Object()), "Stall(-posts title leaveButton posts pvpInfoButton)");
    EXPECT_EQ(stall.title->text, "Figs");
    EXPECT_EQ(At<Button>(stall, "pvpInfoButton").caption, "Duels");

    stall.leaveButton->onClick.Raise();
    At<Button>(stall, "pvpInfoButton").onClick.Raise();
    // The text names no Button for the stall itself, but its own click needs one, so it was added
    // to the top object.
    stall.GetComponent<Button>()->onClick.Raise();
    EXPECT_EQ(stall.heard, "leave info own ");
}

TEST_F(Template, AClickThatALineSpeaksOfIsNotGuessed) {
    Stall& stall = Build<Stall>(R"(
Stall
  door : Button
  leaveButton = door
  help -> OnClickPVPInfo
  OnClick = none
  title = none
  posts = none)");
    // The leave click goes to door and the info click to help, so neither leaveButton nor
    // pvpInfoButton is made.
    EXPECT_EQ(Shape(stall.Object()), "Stall(door help)");
    // OnClick = none keeps the stall's own object from getting a Button.
    EXPECT_FALSE(stall.GetComponent<Button>());
    At<Button>(stall, "door").onClick.Raise();
    EXPECT_EQ(stall.heard, "leave ");
}

TEST_F(Template, AClickLeavesTheButtonOfAnInnerClassAlone) {
    Stall& outer = Build<Stall>("Stall\n  inner : Stall\n    pvpInfoButton");
    At<Button>(outer, "inner/pvpInfoButton").onClick.Raise();
    EXPECT_EQ(outer.heard, "");
    // The outer stall didn't settle for the button inside the inner one but got its own. Raising
    // it adds nothing to what the inner stall heard.
    At<Button>(outer, "pvpInfoButton").onClick.Raise();
    EXPECT_EQ(outer.heard, "info ");
    EXPECT_EQ(At<Stall>(outer, "inner").heard, "info ");
}

class Marked : public Component {
    // The names themselves are the test data. The underscore of friend_ only avoids the keyword
    // and is dropped from the object's name.
    Ref<GameObject> popHelp, population, slotLock, block, red_noti, friend_, btnSelect, fxStar, cardSelect;
    std::vector<Ref<GameObject>> pageTabs;
    FIELDS(Marked, popHelp, population, slotLock, block, red_noti, friend_, btnSelect, fxStar, cardSelect, pageTabs);
};
COMPONENT(Marked);

TEST_F(Template, NamesSayHowMissingObjectsBegin) {
    // A mark counts as a word within the name and not as a run of letters: popHelp and slotLock
    // begin hidden, population and block don't. Missing objects follow in the order of FIELDS,
    // after the written cardSelect.
    EXPECT_EQ(Shape(*BuildObject("Marked\n  cardSelect")),
              "Marked(cardSelect -popHelp population -slotLock block -red_noti friend btnSelect -fxStar "
              "pageTabs pageTabs pageTabs)");

    // These lines apply to a title that has to be made. The stall's own line comes later, so
    // letterSize goes from 9 to 30 while the text stays "untitled".
    Put("names", "*title : Image\n  text = untitled\n  letterSize = 9");
    const Stall& stall = Build<Stall>("Stall\n  title.letterSize = 30");
    EXPECT_TRUE(stall.title->GetComponent<Image>());
    EXPECT_EQ(stall.title->text, "untitled");
    EXPECT_EQ(stall.title->letterSize, 30);
}

TEST_F(Template, AnObjectBeginsAsTheTextOfItsClass) {
    Put("Stall", R"(
Stall : StallKeeper hidden
  roof
    title
      text = inner
      letterSize = 9
    note
    lamp x3 -> Greet
  posts = none
  OnClick = none
  OnClickPVPInfo = none)");
    EXPECT_EQ(Shape(*BuildObject("StallRow")),
              "StallRow(-stall(roof(title note lamp lamp lamp) leaveButton) title note)")
        << "the row has not taken the stall's note";

    // Lines of the outer text find their object at any depth: title and lamp change the ones under
    // roof, while flag matches nothing and is added to the stall itself. "shown" overrides the
    // hidden of the stall's text.
    const StallRow& row = Build<StallRow>(R"(
StallRow
  stall shown
    title
      text = outer
      star
    lamp x2 -> Count 1 | 2
    flag)");
    EXPECT_EQ(Shape(row.stall->Object()), "stall(roof(title(star) note lamp lamp) flag leaveButton)");
    EXPECT_EQ(row.stall->title->text, "outer");
    EXPECT_EQ(row.stall->title->letterSize, 9);
    for (const auto& button : row.stall->Object().Find("roof")->GetComponentsInChildren<Button>())
        button->onClick.Raise();
    // x2 cuts the three lamps to two, and the bar deals out the parameters: the first lamp counts
    // 1, the second 2. Greet is replaced, or it would be heard as well.
    EXPECT_THAT(row.stall->GetComponent<StallKeeper>()->heard, ElementsAre("1", "2"));

    // Without a number the line changes all three lamps.
    EXPECT_EQ(Shape(*BuildObject("Stall\n  lamp hidden")->Find("roof")), "roof(title note -lamp -lamp -lamp)");
    EXPECT_EQ(BuildObject("Stall\n  lamp x5")->Find("roof")->GetComponentsInChildren<Button>().size(), 5u);
}

TEST_F(Template, ATextWithoutAClassIsAPieceThatManyReuse) {
    Put("Plank", "Plank : StallSign\n  text = plain\n  nail x2\n    size = 4 4");
    Put("Gate", "Gate : Plank\n  text = open\n  latch");
    // Gate builds on Plank, and Plank on StallSign, each text overriding the one below it: "open"
    // wins over "plain". The object takes its name from the line, north.
    const StallSign& gate = Build<StallSign>("north : Gate\n  nail.size = 6 6");
    EXPECT_EQ(Shape(gate.Object()), "north(nail nail latch)");
    EXPECT_EQ(gate.text, "open");
    EXPECT_EQ(gate.Object().Find("nail")->Size(), (Vector2{6, 6}));
}

TEST_F(Template, APieceNamedFurtherOutCounts) {
    Put("StallSign", "StallSign\n  text = plain\n  lamps = 3");
    Put("Painted", "Painted : StallSign\n  text = painted");
    Put("Fence", "Fence\n  board : StallSign");
    const Ref<GameObject> fence = BuildObject("north : Fence\n  board : Painted");
    const StallSign& board = *fence->Find("board")->GetComponent<StallSign>();
    // Fence asks for a StallSign, but the line further out says Painted, which wins. Painted
    // starts from the StallSign text, so the 3 lamps remain although the text changes.
    EXPECT_EQ(std::pair(board.text, board.lamps), std::pair(std::string("painted"), uint8_t(3)));
}

TEST_F(Template, APlaceIsMeasuredFromTheLeftUpperCorner) {
    const Ref<GameObject> wall = BuildObject(R"(
wall
  size = 200 100
  corner
    at = 10 20 30 40
  middle
    middle = 60 50 30 40
  moved
    size = 8 6
    at = 5 7
)");
    // Positions are those of the middle, with y upward. This gives the distance from the wall's
    // lower left corner to the object's.
    const auto lowerLeft = [&](std::string_view name) {
        const GameObject& object = *wall->Find(name);
        return object.Position().XY() - object.Size() / 2 - (wall->Position().XY() - wall->Size() / 2);
    };
    // With a wall 100 high, a top edge at 20 and a height of 40 leave 100 - 20 - 40 = 40 below the
    // corner.
    EXPECT_EQ(lowerLeft("corner"), (Vector2{10, 40}));
    // Here 60 50 is the middle: 60 - 30 / 2 = 45 and 100 - 50 - 40 / 2 = 30.
    EXPECT_EQ(lowerLeft("middle"), (Vector2{45, 30}));
    // Two numbers move the object and keep its size: 100 - 7 - 6 = 87.
    EXPECT_EQ(lowerLeft("moved"), (Vector2{5, 87}));
    EXPECT_TRUE(wall->Find("corner")->isPlacedByHand);
}

TEST_F(Template, ParametersComeFromAboveThenFromTheLineThenFromTheEvent) {
    StallKeeper& keeper = Build<StallKeeper>(R"(
StallKeeper : StallSign
  lane : StallSign
    text = near
    bell : StallBell
      onCall -> Sell 1 2 "ripe figs"
      onCall -> Greet
  bell.onRing -> Point " rang"
  slider : Slider -> Greet)");
    At<StallBell>(keeper, "lane/bell").onCall.Raise(7, "Ann");
    At<StallBell>(keeper, "lane/bell").onRing.Raise();
    At<Slider>(keeper, "slider").onChange.Raise(1);
    // "near" comes from the lane's sign, which is closer above the bell than the keeper's own. 7
    // and "Ann" are what the event carried. Both onCall lines run, in their written order, and
    // Greet does without the event's values.
    EXPECT_THAT(keeper.heard, ElementsAre("2,near,ripe figs,7,Ann", "Greet", "bell rang", "Greet"));
}

TEST_F(Template, AWireFindsItsActionWhereItsObjectIsNow) {
    const auto first = Make<StallKeeper>(), second = Make<StallKeeper>();
    const Ref<GameObject> row = BuildObject("row -> Count 4", first->Object());
    row->GetComponent<Button>()->onClick.Raise();
    // The action is looked up when the event is raised, so after the move the second keeper hears
    // it and the first hears nothing more.
    row->SetParent(second->Object());
    row->GetComponent<Button>()->onClick.Raise();
    EXPECT_THAT(first->heard, ElementsAre("4"));
    EXPECT_THAT(second->heard, ElementsAre("4"));

    row->SetParent(nullptr);
    // Without a parent no object above the row offers Count, which shows only at the click.
    EXPECT_THROW(row->GetComponent<Button>()->onClick.Raise(), TemplateError);
    EXPECT_THROW(BuildObject("row -> Count 4"), TemplateError) << "a kept template is checked against each parent";
}

TEST_F(Template, OriginalsSleepAndMayReferToEachOther) {
    Put("Hen", "Hen : StallChain, Stall\n  title.text = hen\n  next = @Egg");
    Put("birds/Egg", "Egg : StallChain\n  next = @Hen\n  shell -> Greet");
    EXPECT_TRUE(Templates::Has("Egg"));
    EXPECT_FALSE(Templates::Has("names"));

    const Ref<GameObject> hen = Templates::Original("Hen");
    // The circle closes on the same original and not on a further copy.
    EXPECT_EQ(hen->GetComponent<StallChain>()->next->next, hen->GetComponent<StallChain>());
    const Ref<GameObject> copy = Instantiate(hen);
    EXPECT_FALSE(copy->IsActive());
    copy->SetActive(true);
    hen->SetActive(true);
    EXPECT_EQ(copy->GetComponent<Stall>()->titleAtWaking, "hen");
    // Setting an original active doesn't wake it, whereas its copy wakes as soon as it is
    // activated.
    EXPECT_EQ(hen->GetComponent<Stall>()->titleAtWaking, "");
    EXPECT_EQ(Build<Stall>("Hen").titleAtWaking, "hen") << "a name that is no class stands for its text, too";
}

TEST_F(Template, ChangedContentCountsAndOldOriginalsStay) {
    Put("StallSign", "StallSign\n  text = old");
    const Ref<GameObject> old = Templates::Original("StallSign");
    // The change is made to a built object, and the next build still starts from the text.
    Build<StallSign>("StallSign").text = "changed by its owner";
    EXPECT_EQ(Build<StallSign>("StallSign").text, "old");

    Put("StallSign", "StallSign\n  text = new");
    EXPECT_EQ(Build<StallSign>("StallSign").text, "new");
    EXPECT_EQ(Templates::Original("StallSign")->GetComponent<StallSign>()->text, "new");
    Step();
    // The Ref held since before the change keeps showing the old text, also after a step of the
    // world.
    EXPECT_EQ(old->GetComponent<StallSign>()->text, "old");
}

}  // namespace
