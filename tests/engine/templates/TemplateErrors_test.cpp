/*
 * Pins down the exact messages with which wrong templates are refused. Each test hands a list of
 * texts and messages to Expect, which builds every text, compares the whole message, and checks
 * that no object is left over. The tests go from the form of lines to classes, values, wires and
 * finally errors within template files. Changing the wording of a message in the engine means
 * changing it here too.
 */
#include "engine/content/Content.h"
#include "tests/engine/templates/Stalls.h"
#include "tests/support/WorldTest.h"

namespace {

struct Wrong {
    std::string text, message;
};

class TemplateErrors : public WorldTest {
protected:
    // BuildObject is wrapped in a lambda because the matcher has to call it itself to catch what
    // it throws. The count of children shows that a failed build took its half-built objects away
    // again, which also keeps one case from disturbing the next. A failure prints the text of its
    // case.
    static void Expect(std::initializer_list<Wrong> cases) {
        for (const auto& [text, message] : cases) {
            EXPECT_THAT([&] { BuildObject(text); }, testing::ThrowsMessage<TemplateError>(testing::StrEq(message)))
                << text;
            EXPECT_EQ(ObjectTree::Top().ChildCount(), 0) << text;
        }
    }
};

TEST_F(TemplateErrors, Lines) {
    // The last case shows why the limit must hold for the product of nested counts: 999 objects
    // with 999 below each would make 999 + 998001 = 999000, far above 20000, though neither number
    // is too large by itself.
    Expect({
        {"# nothing", "template:1: the text is empty: write the name of an object"},
        {"a\nb", "template:2: a text is one object: indent this below a"},
        {"a x2", "template:1: a text is one object: leave out x2"},
        {"a\nsize = 1 1", "template:2: indent this below the object that it speaks of"},
        {"a\n\tb", "template:2: indent with spaces, not with tabs"},
        {"a\n    b\n\n  c", "template:4: indent this as far as one of the lines above it"},
        {"a\n  tag = x\n    b", "template:3: only an object has lines below it: indent this less"},
        {"a\n  tag = \"x", R"(template:2: a quote is not closed; within a quoted text, write \" for one)"},
        {"a hiden",
         "template:1: hiden means nothing here: write name : Class, Class x3 hidden -> Action, or name = value"},
        {"a\n  b x0", "template:2: x0 is no object: write b = none"},
        {"a\n  b.c", "template:2: a place with dots needs = value or -> Action behind it"},
        {"a\n  b x2 : Label", "template:2: the classes come first: write b : Class, Class x3 hidden"},
        {"a :", "template:1: a class is missing at the end"},
        {"a\n  = 3", "template:2: a name is missing before = 3"},
        {"a, b", "template:1: , b is too much here; a name with spaces or signs stands in quotes"},
        {"a\n  b x999\n    c x999", "template:2: a template has at most 20000 objects"},
    });
}

// Covers names of classes and fields that a template leaves open. An open field gets an object of
// its own where its class allows it; an interface, an abstract class, a list, or a class that
// contains itself needs a decision, and the message offers the ways to write it.
TEST_F(TemplateErrors, ClassesAndWhatCannotBeGuessed) {
    // Stal is close to Stall, so that is suggested; Xylophonist is close to nothing, so the
    // missing registration is named instead. The StallLinks cases also show the order of fields:
    // with priced settled, the next complaint is about signs.
    Expect({
        {"a : Stal", "template:1: there is no class Stal: write Stall"},
        {"a : Xylophonist", "template:1: there is no class Xylophonist: its source needs a COMPONENT line"},
        {"a : Widget", "template:1: Widget is abstract: write one of its subclasses"},
        {"StallLinks",
         "template:1: the class of priced, IPriced, is an interface: write priced : Class, or priced = none"},
        {"StallLinks\n  priced : Label",
         "template:2: priced is no IPriced: write priced : Class, with a class that is one"},
        {"a\n  StallLinks\n    priced = none",
         "template:2: signs is a list without objects: write signs x3, or signs = none"},
        {"StallFrame",
         "template:1: the class of content, Widget, is abstract: write content : Class, or content = none"},
        {"StallFrame\n  content : Label",
         "template:1: OnClickPage has parameters, so a line must wire it: write name -> OnClickPage values, or "
         "OnClickPage = none"},
        {"StallChain", "template:1: each next would have another next within it: write next = place, or next = none"},
        {"Stall\n  title\n  box\n    title",
         "template:4: 2 objects are called title, but the field holds 1: rename the others, or write title = place"},
    });
}

// Covers the left side of a line, which must lead to a field or object that exists, and the right
// side, which must suit the field's type and the number of places it is meant for.
TEST_F(TemplateErrors, PlacesAndValues) {
    // Places count from 0, so b.2 is past the end of two. One value would serve three places and
    // three values would be dealt out, but two fit neither way. In "color = # ff0000" the sign
    // followed by a space begins a comment, so the value is empty.
    Expect({
        {"StallSign\n  txet = a", "template:2: StallSign has no field or object txet: write text"},
        {"a\n  caption = b", "template:2: a has no field or object caption: write a : Class"},
        {"a\n  b\n  b = 3", "template:3: b is an object, not a field: write b.field = value"},
        {"a\n  0\n  0 = 3", "template:3: 0 is an object, not a field: write 0.field = value"},
        {"a\n  b x2\n  b.2.tag = c", "template:3: there are 2 of b: write a number from 0 to 1"},
        {"a\n  b x3\n    tag = c | d", "template:3: 2 values for 3 places: write one for all, or one for each"},
        {"StallSign\n  text = a | b", "template:2: 2 values for one place: write one, and a text with | in quotes"},
        {"StallSign\n  text.size = 3", "template:2: text has no parts: leave out .size"},
        {"StallSign\n  area.w = 3", "template:2: area has no field w: write one of x, y, width, height"},
        {"StallSign\n  isLit = yes", "template:2: isLit can't be yes: write true or false"},
        {"StallSign\n  lamps = 256", "template:2: lamps can't be 256: write a whole number of 8 bits, without a sign"},
        {"StallSign\n  weight =", "template:2: weight can't be empty: write a number, such as 0.5"},
        {"StallSign\n  ware = Cheese", "template:2: ware can't be Cheese: write one of Fruit, Fish, none"},
        {"StallSign\n  color = # ff0000", "template:2: color can't be empty: write a Color"},
        {"StallSign\n  area = 1 2 3 4 5", "template:2: area has too many values: leave out 5"},
        {"StallSign\n  hours = 1 | 2 | 3", "template:2: hours holds 2 values, not 3"},
        {"a\n  scale = 2", "template:2: scale needs more numbers, such as 1 1 1"},
        {"a\n  layer = 32", "template:2: layer can't be 32: write a number from 0 to 31"},
        {"Stall\n  box\n  title = box", "template:3: box is no Label: write box : Label in its line"},
        {"Stall\n  title = none\n  title.text = a",
         "template:3: title is none here: say what it is in a line before this one"},
        {"StallChain\n  next = @Nest", "template:2: there is no template Nest"},
    });
}

// Covers arrows: the action must exist on a class at or above the object, its parameters must be
// filled by the written values, the event or the objects above, and the arrow must start from one
// certain event.
TEST_F(TemplateErrors, Wires) {
    // In "Sell 1 2 a 3 b" the place takes 1 2, and a, 3 and b fill the text, the number and the
    // name; what is missing is a StallSign above the keeper. Toggle's event carries a bool, which
    // does not pass for Count's int. StallBell has two events, so an arrow in its object's line
    // would be ambiguous.
    Expect({
        {"StallKeeper -> Gret", "template:1: no class has the action Gret: write Greet"},
        {"a -> Greet", "template:1: nothing above a has the action Greet: put it below a class that has"},
        {"StallKeeper -> Greet 3", "template:1: Greet takes fewer values: leave out 3"},
        {"StallKeeper -> Count", "template:1: Count takes one more int: write it behind Count"},
        {"StallKeeper -> Count many", "template:1: Count can't be many: write a whole number of 32 bits"},
        {"StallKeeper : Toggle -> Count",
         "template:1: Count takes int, but the event carries bool: write a value behind Count"},
        {"StallKeeper -> Sell 1 2 a 3 b",
         "template:1: Sell takes the StallSign that StallKeeper lies in: put it below one"},
        {"StallKeeper\n  b : StallBell -> Greet",
         "template:2: b has the events onRing, onCall: write b.onRing -> Action"},
        {"StallKeeper : StallBell\n  onRinng -> Greet",
         "template:2: StallKeeper has no field or object onRinng: write onRing"},
        {"StallKeeper\n  a : Label\n  a.text -> Greet",
         "template:3: text is no event: write text.event -> Greet, or the arrow in the object's own line"},
        {"StallBell\n  onRing = Greet",
         "template:2: onRing takes no value: wire it with an arrow, or write onRing = none"},
    });
}

TEST_F(TemplateErrors, FilesAreBlamedAndNothingStays) {
    Content::Put("templates/StallSign.txt", "# A sign\nStallSign\n  lamps = -1");
    Content::Put("templates/Stall.txt", "Stall\n  annex : Stall");
    // Hen and Egg refer to each other by @, which is allowed, unlike the Stall that lies within
    // itself. The one fault is Hen's layer, and Hen.txt is blamed whether the build starts from
    // Hen or from Egg.
    Content::Put("templates/Hen.txt", "Hen : StallChain\n  next = @Egg\n  layer = 99");
    Content::Put("templates/Egg.txt", "Egg : StallChain\n  next = @Hen");
    Content::Put("templates/a/Twin.txt", "Twin");
    Content::Put("templates/b/Twin.txt", "Twin");
    // Gives objects called title the class StallFrame. In the StallRow case this makes the title
    // fail for want of a class for content, and the message says "below title" to show where.
    Content::Put("templates/names.txt", "title : StallFrame");
    Expect({
        {"a\n  b : StallSign", "StallSign.txt:3: lamps can't be -1: write a whole number of 8 bits, without a sign"},
        {"Stall", "Stall.txt:2: annex lies within itself without end: refer to its text by @Name"},
        {"StallChain\n  next = @Hen", "Hen.txt:3: layer can't be 99: write a number from 0 to 31"},
        {"Egg", "Hen.txt:3: layer can't be 99: write a number from 0 to 31"},
        {"Twin", "Twin.txt:1: it is both templates/a/Twin.txt and templates/b/Twin.txt: rename one of them"},
        {"StallRow\n  stall = none",
         "template:1: below title, the class of content, Widget, is abstract: write content : Class, or content = "
         "none"},
    });
    // Asking again must fail again: Egg's original, begun before Hen failed, must not have been
    // kept as if it were finished, and the shelf must be empty.
    EXPECT_THROW(Templates::Original("Egg"), TemplateError);
    EXPECT_EQ(ObjectTree::Shelf().ChildCount(), 0);
}

}  // namespace
