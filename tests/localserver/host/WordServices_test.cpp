/*
 * Posts translation requests to the local server and checks the status alone: 200 for a small one,
 * 413 for too much text, 400 for a malformed or empty one.
 */
#include "tests/localserver/LocalServerTest.h"

namespace {

TEST_F(LocalServerTest, TranslatesNoMoreThanAnybodyReads) {
    const std::string longText(300, '&');
    std::string manyTexts = R"({"q":[")" + longText + '"';
    // Makes 100 texts of 300 characters, 30,000 together; the case below closes the list with
    // "]}".
    for (int i = 1; i < 100; ++i) manyTexts += ",\"" + longText + '"';
    const std::pair<std::string, int32_t> cases[] = {{R"({"q":["hello"],"target":"de"})", 200},
                                                     {manyTexts + "]}", 413},
                                                     {R"({"q":[],"target":"de"})", 400},
                                                     {R"({"q":"hello"})", 400},
                                                     {"[", 400},
                                                     {"", 400}};
    for (const auto& [body, status] : cases) {
        const std::string url = "http://" + server.Address() + "/language/translate/v2?key=a";
        // The substr keeps a failure from printing the whole long body.
        EXPECT_EQ(Ask({.url = url, .method = HttpMethod::Post, .body = body}).status, status) << body.substr(0, 50);
    }
}

}  // namespace
