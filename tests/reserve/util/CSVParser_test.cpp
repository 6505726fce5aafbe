/*
 * Pins down how CSV text becomes records, including its departures from usual CSV.
 */
#include "client/reserve/util/CSVParser.h"

#include <gmock/gmock.h>

TEST(CSVParser, ReadsRecordsByTheNamesInTheFirstLine) {
    // A line whose first field is empty is skipped, but a quoted empty one counts. Missing columns
    // are left out, extra ones dropped, and the last of two equal names wins.
    const std::pair<std::string, std::vector<CSVParser::Record>> cases[] = {
        {"", {}},
        {"id,name", {}},
        {"id,name\r\n1,\"a,b\"\n\r,skipped\r\r2,용\n", {{{"id", "1"}, {"name", "a,b"}}, {{"id", "2"}, {"name", "용"}}}},
        {"a,b\n1\n2,3,4\n\"\",", {{{"a", "1"}}, {{"a", "2"}, {"b", "3"}}, {{"a", ""}, {"b", ""}}}},
        {"\"a\", b,c,c\n1,2,3,4", {{{"\"a\"", "1"}, {" b", "2"}, {"c", "4"}}}},
        {"a\n\"x\"\"y\\n\\\"\"", {{{"a", "x\"\"yn"}}}},
        {"a,b\n1,2\"3,4", {{{"a", "1,2\"3"}, {"b", "4"}}}}};
    for (const auto& [text, records] : cases) EXPECT_TRUE(CSVParser::Parse(text) == records) << text;
}
