/*
 * Checks that character references are decoded in a single pass, so "&amp;lt;" gives "&lt;" and
 * not "<", while unknown names, loose ampersands, surrogates and the zero character stay as they
 * were written.
 */
#include "engine/formats/Html.h"

#include <gtest/gtest.h>

TEST(Html, DecodesReferencesOnceAndLeavesAllElse) {
    const std::pair<const char*, const char*> cases[] = {{"&lt;b&gt; it&#39;s &#x41;", "<b> it's A"},
                                                         {"&amp;lt;", "&lt;"},
                                                         {"&eacute;&frac14;&nbsp;", "é¼\u00a0"},
                                                         {"a & b; &c", "a & b; &c"},
                                                         {"&&amp;;", "&&;"},
                                                         {"&am&;&;&frac;&#xd800;&#0;", "&am&;&;&frac;&#xd800;&#0;"}};
    for (const auto& [text, plain] : cases) EXPECT_EQ(DecodeHtml(text), plain) << text;
}
