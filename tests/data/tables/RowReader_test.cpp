/*
 * Feeds short tab-separated texts through TableParser and RowReader and compares the Sample
 * records that come out. Rows reads a whole text, while Cell builds a text of one row around a
 * single cell, so a test names just the value it is about. Records hold views into the text they
 * came from, so the fixture keeps the texts until the test is over. Faulty cells fall back to a
 * value or write a log line, but a few kinds throw TableError.
 */
#include "client/data/tables/RowReader.h"

#include "engine/math/Color.h"
#include "tests/support/HeardLog.h"
#include "tests/support/Tables.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

enum class Tint { Plain, Fire, Water };
NAMES(Tint, Plain, Fire, Water);

struct Prize {
    int32_t item = 0, count = 0;
    FIELDS(Prize, item, count);
};

struct Sample {
    int32_t id = -1;
    float rate = 0;
    bool flag = false;
    std::string_view text;
    // Starts as Water so that a cell naming no member shows: "fire" has to write Plain, not leave
    // the field alone.
    Tint tint = Tint::Water, numbered = Tint::Plain;
    DateTime date, stamp;
    Color color;
    std::optional<int32_t> maybe;
    std::vector<std::string_view> words;
    std::vector<int32_t> numbers, group;
    std::vector<Tint> tints;
    std::vector<Prize> prizes;
    Prize best;
    FIELDS(Sample, id, rate, flag, text, tint, numbered, date, stamp, color, maybe, words, numbers, group, tints,
           prizes, best);
};

// Pairs a header with the path of a field and, where needed, its own way of reading; other fields
// go by their own names. Braces span a series: "Item_{09-11}" is three columns, of which Item_09
// fills prizes[0] and Item_11 prizes[2].
const Column kExceptions[] = {{"Numbered", "numbered", AsNumber}, {"Stamp", "stamp", As<ParseTimeStamp>},
                              {"Group", "group", As<ParseGroup>}, {"Item_{09-11}", "prizes.item"},
                              {"Count{1-3}x", "prizes.count"},    {"BestItem", "best.item"}};

class TableText : public testing::Test {
protected:
    std::vector<Sample> Rows(std::string text) {
        // A forward_list never moves its elements, so views into earlier texts stay valid when a
        // test calls this again.
        const TableParser parser(_kept.emplace_front(std::move(text)));
        TextsLoader loader({});
        RowReader reader(RecordOf<Sample>(), kExceptions, {"Samples", parser, loader, _kept});
        std::vector<Sample> rows;
        // The pointer serves for this one Read; the next emplace_back may move the rows.
        for (const TableParser::Line& line : parser.Rows()) reader.Read(line, &rows.emplace_back());
        return rows;
    }

    // The second column puts a tab behind the cell. Without it an empty cell would make an empty
    // line, which is skipped, and at(0) would throw.
    Sample Cell(const std::string& column, const std::string& cell) {
        return Rows(column + "\tnote\n" + cell + "\t").at(0);
    }

private:
    std::forward_list<std::string> _kept;
};

TEST_F(TableText, FindsColumnsHoweverADesignerWritesThem) {
    // Notes in brackets, "#", dots, case and a byte order mark do not count, and of two equal
    // headers the first wins, hence 7.
    for (const char* header : {"Id(int)\tx", " #I.D (key)\tx", "\xEF\xBB\xBFid\tx", "Id\tid"}) {
        EXPECT_EQ(Rows(std::string(header) + "\n7\t8").at(0).id, 7) << header;
    }
    // Here the first header is no match, because of a further word or an inner space, so the 8 of
    // the second column is read.
    for (const char* header : {"Id 메모\tId", "I d\tId", "\tId\r"})
        EXPECT_EQ(Rows(std::string(header) + "\n7\t8").at(0).id, 8) << header;
}

TEST_F(TableText, SkipsOnlyEmptyLinesAndReadsEitherLineEnd) {
    // Of the lines after the header, two give rows: the one with "1" and the one holding a lone
    // tab, whose empty id keeps -1. The blanks around "one", even the no-break space, are trimmed.
    const auto rows = Rows("id\ttext\r\n1\t one\xC2\xA0\r\n\r\n\n\t\n\r");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].text, "one");
    EXPECT_EQ(rows[1].id, -1);
}

TEST_F(TableText, FindsATabAnywhereInALongLine) {
    // Moves the first tab through 140 positions, so a search that works in blocks meets it at
    // every offset of a block.
    for (size_t length = 0; length < 140; ++length) {
        const std::string text(length, 'a');
        const Sample row = Rows("text\tnote\tid\n" + text + "\t\t7\n\t\t8").at(0);
        EXPECT_EQ(std::pair(row.text, row.id), std::pair(std::string_view(text), 7));
    }
}

TEST_F(TableText, ReadsEachTypeAndLeavesTheDefaultForWhatIsNone) {
    for (const auto& [cell, id] : {std::pair{"+7", 7}, {"1,000", -1}, {"3.0", -1}, {"0x10", -1}, {"2147483648", -1}}) {
        EXPECT_EQ(Cell("id", cell).id, id) << cell;
    }
    for (const auto& [cell, flag] : {std::pair{"TRUE", true}, {"Not", true}, {"1", false}, {"yes", false}}) {
        EXPECT_EQ(Cell("flag", cell).flag, flag) << cell;
    }
    for (const auto& [cell, tint] : {std::pair{"Fire", Tint::Fire}, {"fire", Tint::Plain}, {"2", Tint::Plain}}) {
        EXPECT_EQ(Cell("tint", cell).tint, tint) << cell;
    }
    // An empty cell leaves the optional unset, but an unreadable one sets it to 0.
    for (const auto& [cell, maybe] : {std::pair{"", std::optional<int32_t>()}, {"x", 0}, {"4", 4}}) {
        EXPECT_EQ(Cell("maybe", cell).maybe, maybe) << cell;
    }
    // AsNumber makes "2" the third member, while the plain tint column above turns the same cell
    // into Plain.
    EXPECT_EQ(Cell("numbered", "2").numbered, Tint::Water);
    // The comma is dropped as a separator of thousands, not taken for a decimal point; an int cell
    // with a comma is refused instead.
    EXPECT_EQ(Cell("rate", "1,5").rate, 15);
    EXPECT_EQ(Cell("text", "\\nLine1\\nLine2 \\n").text, "Line1\nLine2");
    EXPECT_EQ(Cell("date", "1/31/2024 9:00:00 AM").date, DateTime(2024, 1, 31, 9));
    // Stamps count milliseconds from 1970, so 60000 is one minute past; 0 means no date.
    EXPECT_EQ(Cell("stamp", "60000").stamp, DateTime(1970, 1, 1, 0, 1));
    EXPECT_EQ(Cell("stamp", "0").stamp, DateTime::kMin);
    EXPECT_EQ(Cell("color", "#FF000080").color, (Color{1, 0, 0, 128.f / 255}));
    EXPECT_EQ(Cell("color", "blau").color, Color());
    // Blanks vanish even inside a word, and the gap between two commas stays as an empty word.
    EXPECT_THAT(Cell("words", "a, b,,c d").words, ElementsAre("a", "b", "", "cd"));
    EXPECT_THAT(Cell("words", "").words, ElementsAre());
    EXPECT_THAT(Cell("tints", "Water, 1").tints, ElementsAre(Tint::Water, Tint::Fire));
}

TEST_F(TableText, GroupsAreRangesAndNumbers) {
    // A part whose lower end is no number gives nothing, one whose upper end is none gives its
    // lower end, and a third number is ignored. The last case ends at INT32_MAX, where a counter
    // stepping past the end would overflow.
    const std::pair<const char*, std::vector<int32_t>> cases[] = {
        {"1-3|5", {1, 2, 3, 5}}, {"5-3", {}}, {"a|2", {2}}, {"2-x", {2}},
        {"1-2-9", {1, 2}},       {"-1", {}},  {"", {}},     {"2147483647-2147483647", {INT32_MAX}}};
    for (const auto& [cell, group] : cases) EXPECT_EQ(Cell("group", cell).group, group) << cell;
}

TEST_F(TableText, ASeriesFillsAListOfItsWholeLength) {
    // Item_10 and Count2x are both second in their series and meet in prizes[1]. The third prize
    // has no column here, yet the list is three long.
    const Sample row = Rows("Item_10\tItem_09\tCount2x\tBestItem\n20\t10\t3\t99").at(0);
    EXPECT_THAT(row.prizes,
                ElementsAre(testing::FieldsAre(10, 0), testing::FieldsAre(20, 3), testing::FieldsAre(0, 0)));
    EXPECT_EQ(row.best.item, 99);
}

TEST_F(TableText, BrokenLinesAreNamedAndTheRestIsRead) {
    HeardLog log;
    const auto rows = Rows("numbers\ttext\tid\n1,x,3\ta\n\n4\n5\tb\t6\tmore");
    EXPECT_THAT(rows.at(0).numbers, ElementsAre(1, 3));
    EXPECT_EQ(rows.at(2).id, 6);
    EXPECT_THAT(log.Take(), ElementsAre("Samples, line 2, column numbers: \"x\" is no int",
                                        "Samples, line 4, column text: the line ends before it",
                                        "Samples, line 5, column 4: more cells than the header has"));
    // A range of two billion numbers is refused with an error instead of being filled in.
    EXPECT_THAT([&] { Cell("group", "1-2000000000"); },
                testing::ThrowsMessage<TableError>(HasSubstr("line 2, column Group")));
    EXPECT_THROW(Cell("stamp", "9000000000000000000"), TableError);
}

}  // namespace
