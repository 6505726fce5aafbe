/*
 * Checks rich text tags, ranged random numbers and event calls that outlast a failing handler.
 */
#include <set>

#include <gmock/gmock.h>

#include "client/DOduradira/Util/EventUtil.h"
#include "client/DOduradira/Util/RandomUtil.h"
#include "client/DOduradira/Util/TextUtil.h"

TEST(TextUtil, NestsItsTagsInOneOrder) {
    EXPECT_EQ(TextUtil::RichText("JAds ", true, "#0099ff"), "<b><color=#0099ff>JAds </color></b>");
    // A size of 0 is written as a tag, but an empty colour is not.
    EXPECT_EQ(TextUtil::RichText("{0}", false, "", 0), "<size=0>{0}</size>");
    EXPECT_EQ(TextUtil::RichText("a", true, "red", 20, true), "<b><i><size=20><color=red>a</color></size></i></b>");
}

TEST(TextUtil, ColoursWhatIsMarked) {
    // A # switches white on and off, and a * does so with red. A mark left open is closed at the
    // end of the text, and the two may nest.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"", ""},
        {"plain", "plain"},
        {"a#b#c*d*e", "a<color=#FFFFFF>b</color>c<color=#FF0000>d</color>e"},
        {"a#용", "a<color=#FFFFFF>용</color>"},
        {"**", "<color=#FF0000></color>"},
        {"*a#b#*", "<color=#FF0000>a<color=#FFFFFF>b</color></color>"},
    };
    for (const auto& [text, marked] : cases) EXPECT_EQ(TextUtil::Get_Marking_TextColor(text), marked);
}

TEST(RandomUtil, ReachesBothEndsAndRepeatsForASeed) {
    const auto draw = [](int32_t seed) {
        RandomUtil::SetSeed(seed);
        std::vector<int32_t> draws(50);
        for (int32_t& number : draws) number = RandomUtil::Rand(-1, 1);
        return draws;
    };
    const auto draws = draw(7);
    EXPECT_THAT(std::set(draws.begin(), draws.end()), testing::ElementsAre(-1, 0, 1));
    EXPECT_EQ(draw(7), draws);
    EXPECT_NE(draw(8), draws);
    // Both ends can be drawn, but the range must not be built from max + 1 in 32 bits, which would
    // overflow here.
    EXPECT_EQ(RandomUtil::Rand(INT32_MAX, INT32_MAX), INT32_MAX);
    // A maximum one below the minimum gives the minimum; two below throws.
    EXPECT_EQ(RandomUtil::Rand(3, 2), 3);
    EXPECT_THROW(RandomUtil::Rand(3, 1), std::out_of_range);
    EXPECT_EQ(RandomUtil::Rand(1.0, 1.0), 1.0);
}

TEST(EventUtil, GoesOnAfterAFailingHandlerWithoutAWord) {
    Tracked owner;
    std::vector<int> heard;
    Event<int> event;
    event.Add(&owner, [&](int number) { heard.push_back(number); });
    event.Add([] { throw std::runtime_error("broken"); });
    event.Add(&owner, [&](int number) { heard.push_back(-number); });
    // The second handler throws; the third must still be called, and nothing may reach the caller.
    EventUtil::TryInvoke(event, 4);
    EXPECT_THAT(heard, testing::ElementsAre(4, -4));
}
