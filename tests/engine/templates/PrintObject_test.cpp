/*
 * Checks that printing an object as template text and building that text gives the same object
 * again. Jumble grows a random tree from a seed, PrintObject turns it into text, BuildObject reads
 * it back, and ExpectSame walks both trees in step. References cannot be compared directly, since
 * each tree has objects of its own, so they are compared by Address, the place of their target in
 * its tree. A last test pins down the exact text for one small object.
 */
#include "engine/content/Content.h"
#include "engine/values/Random.h"
#include "tests/engine/templates/Stalls.h"
#include "tests/support/WorldTest.h"

namespace {

/// Makes trees that no author would write: names that are fields, classes and numbers, and texts full of signs.
class Jumble {
public:
    explicit Jumble(uint64_t seed) : _random(seed) {
        // The whole tree stands before fields are filled, so a link may also point to an object
        // that was added after its own.
        for (int32_t left = _random.NextInt(1, 12); left > 0; --left) AddObject();
        for (const auto& sign : All<StallSign>()) Fill(*sign);
        for (const auto& links : All<StallLinks>()) Fill(*links);
    }

    GameObject& Top() const { return *_objects[0]; }

private:
    template <class T> std::vector<Ref<T>> All() const {
        // Objects are switched off at random, so a search of the active ones alone would leave
        // some components unfilled.
        return Top().GetComponentsInChildren<T>(Search::AlsoInactive);
    }
    bool Maybe() { return _random.NextInt(0, 3) == 0; }
    size_t Few() { return size_t(_random.NextInt(0, 3)); }
    template <class List> auto OneOf(const List& list) { return list[_random.NextBits() % std::size(list)]; }
    // The empty list has to be ruled out first, because OneOf takes a remainder by the list's
    // size.
    template <class T> Ref<T> Any() { return All<T>().empty() || Maybe() ? nullptr : OneOf(All<T>()); }

    // Usually a single piece, otherwise several joined or none at all. The pieces are chosen to be
    // mistaken for something else: names of fields, classes and actions, numbers, the signs of the
    // template language, line breaks and a byte order mark. "a" stands there twice, which makes
    // equal names among siblings likelier.
    std::string Text() {
        static const char* const kBits[] = {"a",     "a",  "none", "sign",   "text", "size",        "StallSign",
                                            "Greet", "0",  "x2",   "onRing", " ",    "|",           "#",
                                            " # ",   "\"", "\\",   "\n",     "\r",   "\t",          ".",
                                            "=",     ":",  "->",   "@",      "용",   "\xEF\xBB\xBF"};
        std::string text;
        for (int32_t left = Maybe() ? _random.NextInt(0, 6) : 1; left > 0; --left) text += OneOf(kBits);
        return text;
    }

    void AddObject() {
        static const char* const kClasses[] = {"StallSign", "NeonSign", "StallLinks", "StallKeeper", "Stall"};
        // The first object has no parent and the later ones hang below an earlier one, so it is a
        // single tree with _objects[0] at its top.
        GameObject& object = *GameObject::Create(Text(), _objects.empty() ? nullptr : OneOf(_objects));
        _objects.push_back(object);
        for (size_t left = Few() + Few(); left > 0; --left)
            object.AddComponent(*ComponentClass::Find(OneOf(kClasses)))->SetEnabled(!Maybe());
        object.SetActive(!Maybe());
        object.isPlacedByHand = Maybe();
        if (Maybe()) object.tag = Text();
        if (Maybe()) object.SetLocalPosition(_random.InUnitSphere());
        if (Maybe()) object.SetLocalRotation(Quaternion::Euler(_random.InUnitSphere() * 180));
        if (Maybe()) object.SetLayout({.size = _random.InUnitCircle()});
    }

    void Fill(StallSign& sign) {
        sign.text = Text();
        sign.weight = _random.NextDouble();
        // Ware{9} is a value without a name, which has to survive the printing as well.
        sign.ware = OneOf(std::array{Ware::Fruit, Ware::none, Ware{9}});
        sign.lines.resize(Few());
        for (std::string& line : sign.lines) line = Text();
        sign.shelves.resize(Few());
        for (auto& shelf : sign.shelves) shelf.resize(Few(), 5);
    }

    void Fill(StallLinks& links) {
        // Egg's original lies outside the tree, so this link can be kept only by naming the
        // template.
        links.object = Maybe() ? Templates::Original("Egg") : OneOf(_objects);
        links.sign = Any<StallSign>();
        links.priced = Any<IPriced>();
        links.signs.resize(Few());
        for (auto& sign : links.signs) sign = Any<StallSign>();
        links.offers.resize(Few());
        for (Offer& offer : links.offers) offer = {.title = Text(), .seller = OneOf(_objects)};
    }

    Random _random;
    std::vector<Ref<GameObject>> _objects;
};

/// Without the printer's help: its place among the siblings, all the way up.
std::string Address(const GameObject* object) {
    if (!object) return "none";
    return object->Parent() ? Address(object->Parent().Get()) + '/' + std::to_string(object->SiblingIndex())
                            : object->name;
}

// Adds the component's index on its object, as in "a/2:1", since one object may carry several
// components of the same class.
std::string Address(const Component* component) {
    if (!component) return "none";
    const auto all = component->Object().GetComponents<Component>();
    return Address(&component->Object()) + ':' +
           std::to_string(std::ranges::find(all, component, &Ref<Component>::Get) - all.begin());
}

auto FactsOf(const GameObject& one) {
    return std::tuple(one.name, one.tag, one.IsActive(), one.isPlacedByHand, one.LocalPosition(), one.LocalRotation(),
                      one.GetLayout(), one.ChildCount(), one.OwnedComponents().size());
}

// Ties references to the fields, so the result must not outlive the sign. The weight is compared
// exactly, so its printed form must read back as the same double.
auto FactsOf(const StallSign& one) { return std::tie(one.text, one.weight, one.ware, one.lines, one.shelves); }

std::vector<std::string> FactsOf(const StallLinks& links) {
    std::vector<std::string> facts{Address(links.object.Get()), Address(links.sign.Get()),
                                   Address(links.priced.As<Component>().Get())};
    // The lists' lengths need no check of their own: a missing entry makes the list of facts
    // shorter, and the vectors differ.
    for (const auto& sign : links.signs) facts.push_back(Address(sign.Get()));
    for (const Offer& offer : links.offers) facts.push_back(offer.title + Address(offer.seller.Get()));
    return facts;
}

// The order of checks matters. Equal facts mean equal counts of children and components, so the
// indices below are valid for both trees, and equal class names mean that As finds in the second
// component what it found in the first. A failed ASSERT leaves only the present call, so callers
// up the tree go on with the next child.
void ExpectSame(const GameObject& built, const GameObject& printed) {
    ASSERT_EQ(FactsOf(built), FactsOf(printed));
    for (size_t i = 0; i < built.OwnedComponents().size(); ++i) {
        Component &one = *built.OwnedComponents()[i], &other = *printed.OwnedComponents()[i];
        ASSERT_EQ(std::pair(one.Class().Name(), one.IsEnabled()), std::pair(other.Class().Name(), other.IsEnabled()));
        if (one.As<StallSign>()) EXPECT_EQ(FactsOf(*one.As<StallSign>()), FactsOf(*other.As<StallSign>()));
        if (one.As<StallLinks>()) EXPECT_EQ(FactsOf(*one.As<StallLinks>()), FactsOf(*other.As<StallLinks>()));
    }
    for (int32_t i = 0; i < built.ChildCount(); ++i) ExpectSame(*built.Child(i), *printed.Child(i));
}

using PrintObjects = WorldTest;

TEST_F(PrintObjects, RandomTreesAreBuiltAgainAsTheyWere) {
    Content::Put("templates/Egg.txt", "Egg");
    // A template that shares its name with a class. If building the printed text brought the
    // intruder in, the count of children would differ.
    Content::Put("templates/StallSign.txt", "StallSign\n  intruder");
    // Stops at the first seed that fails, and the trace then shows the text that was printed for
    // it.
    for (uint64_t seed = 0; seed < 500 && !HasFailure(); ++seed) {
        const Jumble jumble(seed);
        const std::string text = PrintObject(jumble.Top());
        SCOPED_TRACE(text);
        ASSERT_NO_THROW(ExpectSame(*BuildObject(text), jumble.Top()));
    }
}

TEST_F(PrintObjects, SaysOnlyWhatDiffersAndKeepsWires) {
    const Ref<GameObject> object = BuildObject(R"(
StallKeeper
  rotation = 10 -20 0
  bell hidden -> Point "a | b"
  chain : StallChain
    next = none)");
    // Points out of the printed tree, to an object that the text has no name for. The expected
    // text therefore has no line for next.
    object->GetComponentInChildren<StallChain>()->next = Make<StallChain>("outside");
    const std::string text = PrintObject(*object);
    EXPECT_EQ(text, R"(StallKeeper : StallKeeper exact
  rotation = 10 -20 0
  bell : Button hidden
    onClick -> Point "a | b"
  chain : StallChain
)");
    const Ref<GameObject> again = BuildObject(text);
    // The raised click passes its source, the object bell, and the quoted word, so Point notes
    // "bell" + "a | b". The | within quotes does not split the value.
    again->Child(0)->GetComponent<Button>()->onClick.Raise();
    EXPECT_THAT(again->GetComponent<StallKeeper>()->heard, testing::ElementsAre("bella | b"));
}

}  // namespace
