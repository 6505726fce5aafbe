/*
 * Reads XML into structs and writes it back, checking the text, the values and the messages for
 * input that does not fit. Deck holds the kinds that need their own form in XML: an enum, optional
 * numbers and a map whose entries are written as <i> with <k> and <v>. Ranks adds a map that is
 * written in the order of its keys.
 */
#include "engine/formats/Xml.h"

#include <gmock/gmock.h>

#include "engine/values/OrderedMap.h"

namespace {

enum class Side { Left, Right };
NAMES(Side, Left, Right);

struct Card {
    int level = 1;
    std::string name;
    std::unique_ptr<Card> next;
    FIELDS(Card, level, name, next);
};

struct Deck {
    Side side = Side::Left;
    std::vector<std::optional<double>> rates;
    OrderedMap<int, Card> cards;
    // Not among the FIELDS, so it is neither read nor written; it records that OnRead runs after
    // the cards are in.
    size_t countWhenRead = 0;

    void OnRead() { countWhenRead = cards.size(); }
    FIELDS(Deck, side, rates, cards);
};

// A type of its own, so that the sorting can be set for it without touching other maps from int to
// bool.
struct Ranks : OrderedMap<int, bool> {};

}  // namespace

// Has to stand outside the unnamed namespace, and before the first use of Ranks with ToXml. It
// copies the description of the base map and changes one flag.
template <> struct TypeOf<Ranks> {
    static constexpr Type kValue = [] {
        Type type = kType<OrderedMap<int, bool>>;
        type.isSortedInXml = true;
        return type;
    }();
};

namespace {

TEST(Xml, WritesEveryKindAsItWasReadAlsoByWayOfIndentedText) {
    const std::string text = R"(<Deck><side>Right</side><rates><double>0.1</double><double nil="true" /></rates>)"
                             R"(<cards><i><k><int>7</int></k><v><Card><level>2</level><name>a</name>)"
                             R"(<next nil="true" /></Card></v></i></cards></Deck>)";
    Deck deck, again;
    EXPECT_EQ(FromXml(text, deck).error, "");
    EXPECT_EQ(deck.countWhenRead, 1u);
    EXPECT_EQ(FromXml(ToXml(deck, {.isIndented = true, .hasDeclaration = true}), again).error, "");
    EXPECT_EQ(ToXml(again), text);
    EXPECT_EQ(ToXml(Deck(), {.isIndented = true}), "<Deck>\n  <side>Left</side>\n  <rates />\n  <cards />\n</Deck>");
}

TEST(Xml, KeepsEveryCharacterOfAText) {
    // An XML parser turns a bare "\r\n" into "\n", and XML 1.0 has no place for \x01, so such
    // characters survive only if the writer gives them a special form.
    for (const std::string text : {"", "  ", " a\r\nb\r", "<b>&amp;]]>", "\x01용"}) {
        KeptTexts kept;
        std::string_view view = "old";
        // A string_view owns nothing; `kept` holds the characters it points to. Without it the
        // read below is refused.
        EXPECT_EQ(FromXml(ToXml(text), view, &kept).error, "");
        EXPECT_EQ(view, text);
        EXPECT_FALSE(FromXml(ToXml(text), view));
    }
}

TEST(Xml, WritesASortedMapByKey) {
    Ranks ranks;
    // Put in out of order; as text "10" would come before "2", so the keys must be compared as
    // numbers.
    for (const int key : {10, -1, 2}) ranks[key] = true;
    EXPECT_THAT(ToXml(ranks), testing::MatchesRegex(".*>-1<.*>2<.*>10<.*"));
}

TEST(Xml, PassesOverWhatIsNoFieldAndExpandsNoEntity) {
    Card card;
    // The reference stays as the letters "&e;", the comment drops out, and the CDATA part joins
    // the same name. The level of 9 belongs to the unknown <old> and must not reach the card.
    const ReadResult read = FromXml(R"(<!DOCTYPE Card [<!ENTITY e SYSTEM "file:///etc/hostname">]><?hint?>
        <Card><old><level>9</level></old><name>&e;<!-- c --><![CDATA[<]]></name><next><level> 4 </level></next></Card>)",
                                    card);
    ASSERT_EQ(read.error, "");
    EXPECT_EQ(card.level, 1);
    EXPECT_EQ(card.name, "&e;<");
    EXPECT_EQ(card.next->level, 4);
}

TEST(Xml, SaysWhatIsWrongAndWhere) {
    const std::string entry = "<i><k><int>1</int></k><v><Card /></v></i>";
    std::string chain = "<Deck><cards><i><k><int>1</int></k><v><Card>";
    // Opened and closed 10,000 times each, so that depth is all that is wrong.
    for (int i = 0; i < 10'000; ++i) chain += "<next>";
    for (int i = 0; i < 10'000; ++i) chain += "</next>";
    const std::pair<std::string, std::string> cases[] = {
        {"<Card />", "expected <Deck>"},
        {"<Deck /><Deck />", "more than one root"},
        {"  ", "No document element"},
        {"<Deck><side></Deck>", "mismatch"},
        {"<Deck><rates><double>x</double></rates></Deck>", "rates[0]: expected double"},
        {"<Deck><cards>" + entry + entry + "</cards></Deck>", "cards[1]: the key is there already"},
        {"<Deck><cards><i><k><int>1</int></k></i></cards></Deck>", "cards[0]: expected <v>"},
        {chain + "</Card></v></i></cards></Deck>", "nested too deeply"},
    };
    for (const auto& [text, error] : cases) {
        Deck deck;
        EXPECT_THAT(FromXml(text, deck).error, testing::HasSubstr(error));
    }
}

}  // namespace
