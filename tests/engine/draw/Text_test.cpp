#include "engine/draw/Text.h"

#include <gmock/gmock.h>

#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "tests/engine/draw/Colors.h"
#include "tests/support/HeardLog.h"

namespace {

constexpr TextStyle kPlain{.hasMarkup = false};
constexpr const char* kSentences[] = {
    "Merge two dragons, and a <size=30>stronger</size> one <b>hatches</b>.\nHợp nhất rồng",
    "두 마리의 용을 합쳐 보세요",
    "ドラゴンを合体しよう。强大的龙",
    "Объедини драконов, Ένωσε δράκους",
    "ادمج 2 من التنانين (Fire) لتحصل على 1,250",
    "รวมมังกรสองตัวเพื่อสร้างมังกรที่แข็งแกร่ง",
};

Pixels Drawn(std::string_view text, const TextStyle& style = {}, Vector2 box = {}, Fit fit = Fit::None) {
    return Draw::Read(Text::Set(text, style, box, Align::TopLeft, fit).picture);
}

std::vector<std::string> LinesOf(std::string_view text, float width) {
    std::vector<std::string> lines;
    float top = -1;
    for (size_t at = 0; at < text.size(); at = Text::NextPosition(text, at)) {
        const float own = Text::CaretPlace(text, {}, width, at).y;
        if (own != top) lines.emplace_back();
        top = own;
        lines.back() += text.substr(at, Text::NextPosition(text, at) - at);
    }
    return lines;
}

TEST(Text, IsDrawnAsItIsMeasured) {
    for (const char* text : kSentences) {
        for (const float width : {0.f, 60.f, 217.f}) {
            SCOPED_TRACE(testing::Message() << text << " within " << width);
            const TextStyle style = TextStyle::Of(width == 60 ? TextLook::Sentence : TextLook::Title);
            const Vector2 size = Text::Measure(text, style, width);
            EXPECT_TRUE(width == 0 || size.x <= width + 0.1f);
            EXPECT_EQ(Drawn(text, style, size, Fit::Sentence), Drawn(text, style, {width, 0}, Fit::Lines));

            const auto [picture, place] = Text::Set(text, style, size, Align::Left, Fit::Sentence, 2);
            EXPECT_NEAR(place.width / 2, size.x, style.size / 2);
            EXPECT_NEAR(place.Center().y / 2, size.y / 2, style.size / 3);
            // No ink is cut off.
            const Pixels pixels = Draw::Read(picture),
                         inner = Draw::Read(picture.Part(1, 1, picture.width - 2, picture.height - 2));
            EXPECT_EQ(CountOf(style.color, pixels), CountOf(style.color, inner));
            EXPECT_EQ(CountOf(Palette::kInk, pixels), CountOf(Palette::kInk, inner));
            EXPECT_GT(CountOf(style.color, pixels), 1000);
        }
    }
}

TEST(Text, MarkupNestsAndAllElseIsText) {
    const std::pair<const char*, const char*> alike[] = {
        {"<#f00>a<#00ff00>b</color>c</color>d", "<#f00>a</color><color=\"lime\">b</color><#ff0000ff>c</color>d"},
        {"<color=red>a<color=Green>b", "<color=#e8566b>a<color=#4b9440>b"},
        {"<size=30>a<b><size=12>b</b></size>c", "<size=30>a</size><size=12><b>b</b></size><size=30>c"},
        {"</b></color></size>a\r\tb", "a b"},
        {"a\xff\xe2\x82", "a\ufffd\ufffd"}};
    for (const auto& [one, other] : alike) EXPECT_EQ(Drawn(one), Drawn(other)) << one;
    for (const char* text : {"<i>a</i>", "1 < 2 > 0", "<color=nope>a", "<size=-3>a", "<size=nan>a", "<#12>", "<b"}) {
        EXPECT_EQ(Drawn(text), Drawn(text, kPlain)) << text;
    }
    EXPECT_GT(CountOf(kRed, Drawn("<color=#ff0000>HH")), 20);
    EXPECT_EQ(Drawn("<size=31>Ab"), Drawn("Ab", {.size = 31}));
    EXPECT_GT(CountOf(Palette::kText, Drawn("<b>HH")), CountOf(Palette::kText, Drawn("HH")));
    EXPECT_GT(Text::Measure("<b>a</b>", kPlain).x, 4 * Text::Measure("<b>a</b>", {}).x);
}

TEST(Text, LinesBreakWhereTheirScriptAllows) {
    using testing::ElementsAre;
    EXPECT_THAT(LinesOf("one well-fed dragon\n\nend", 95), ElementsAre("one well-", "fed ", "dragon\n", "\n", "end"));
    EXPECT_THAT(LinesOf("mmmmm", 40), ElementsAre("mm", "mm", "m"));
    EXPECT_THAT(LinesOf("合并两条。龙", 85), ElementsAre("合并两", "条。龙"));
    EXPECT_THAT(LinesOf("용을 합쳐요", 85), ElementsAre("용을 ", "합쳐요"));
    EXPECT_THAT(LinesOf("รวมมังกรสองตัว", 70), ElementsAre("รวม", "มังกร", "สองตัว"));
    EXPECT_EQ(Text::Measure("", {}), (Vector2{0, Text::LineHeight({})}));
    EXPECT_EQ(Text::Measure("a\n", {}).y, 2 * Text::LineHeight({}));
}

TEST(Text, FitsByItsRules) {
    struct Case {
        const char* text;
        Fit fit;
        Vector2 box;
        const char* shown;
        float size;
    };
    const auto width = [](const char* text, float size) { return Text::Measure(text, {.size = size}).x + 0.5f; };
    Text::SetNumberUnits({{3, "K"}, {6, "M"}, {9, "B"}});
    const Case cases[] = {
        {"Claim all", Fit::Button, {width("Claim all", 28), 90}, "Claim all", 28},
        {"Claim all", Fit::Sentence, {width("Claim all", 28), 90}, "Claim\nall", 32},
        {"Claim all", Fit::Sentence, {width("Claim all", 28), 40}, "Claim all", 28},
        {"Glowing matchstick", Fit::Sentence, {width("matchstick", 26), 200}, "Glowing\nmatchstick", 26},
        {"Claim all", Fit::Button, {width("Claim all", 23), 90}, "Claim\nall", 32},
        {"Claim all of it", Fit::Button, {width("Claim al…", 24), 30}, "Claim al…", 24},
        {"Claim 12,000 gold", Fit::Button, {width("Claim 12,0…", 24), 30}, "Claim…", 24},
        {"one\ntwo\nthree", Fit::Sentence, {200, 60}, "one\ntwo…", 24},
        {"82,456,000", Fit::Button, {width("82.4M", 32), 90}, "82.4M", 32},
        {"12:30:59", Fit::Button, {20, 90}, "12:30:59", 24},
        {"Claim all", Fit::None, {20, 10}, "Claim all", 32},
    };
    for (const auto& [text, fit, box, shown, size] : cases) {
        EXPECT_EQ(Drawn(text, {.size = 32}, box, fit), Drawn(shown, {.size = size})) << text << " as " << shown;
    }
    EXPECT_EQ(Drawn("1234567890", {.size = 32, .hasMarkup = false}, {width("12345…", 24), 30}, Fit::Button),
              Drawn("12345…", {.size = 24}))
        << "a player may be called so";
    Text::SetNumberUnits({{4, "만"}, {8, "억"}});
    EXPECT_EQ(Drawn("82,456,000", {.size = 32}, {width("8245만", 32), 90}, Fit::Button), Drawn("8245만", {.size = 32}));
    EXPECT_EQ(Drawn("Claim all", {.size = 17}, {width("Claim…", 16), 20}, Fit::Button), Drawn("Claim…", {.size = 16}));
}

TEST(Text, NoWordStandsAloneBelowACentredText) {
    const auto centred = [](const char* text, float width) {
        return Draw::Read(Text::Set(text, {}, {width, 200}, Align::Center, Fit::Sentence).picture);
    };
    const std::pair<const char*, const char*> cases[] = {
        {"Two dragons make one", "Two dragons\nmake one"},
        {"공격력 +1.5%, 체력 +1.5%", "공격력 +1.5%,\n체력 +1.5%"},
        {"Hatch!\nTwo dragons make one", "Hatch!\nTwo dragons\nmake one"},
    };
    for (const auto& [text, seen] : cases) {
        const float width = Text::Measure(text, {}).x - 1;  // only its last word has no room
        EXPECT_EQ(centred(text, width), centred(seen, width)) << text;
        EXPECT_NE(Drawn(text, {}, {width, 200}, Fit::Sentence), Drawn(seen, {}, {width, 200}, Fit::Sentence)) << text;
    }
}

TEST(Text, NumbersRunForwardsWithinArabic) {
    const std::string text = "ذهب 125 قطعة";
    const auto x = [&](size_t byte) { return Text::CaretPlace(text, {}, 0, byte).x; };
    const size_t number = text.find('1');

    EXPECT_FLOAT_EQ(x(0), Text::Measure(text, {}).x);
    EXPECT_LT(x(number + 1), x(number + 2));
    EXPECT_LT(x(number + 3), x(number - 1));
    EXPECT_EQ(x(text.size()), 0);
    EXPECT_LT(Text::Measure("سسس", {}).x, 0.9f * 3 * Text::Measure("س", {}).x) << "Its letters don't join.";
}

TEST(Text, ACaretIsFoundWhereItStands) {
    for (const std::string text :
         {"fine e\u0301 😀 12 \n\nend ", "용을 합쳐 보세요 合并两条龙合并两条龙", "ادمج تنينين", "ที่นี่"}) {
        for (size_t at = 0, before = 0; before < text.size(); before = at, at = Text::NextPosition(text, at)) {
            const Vector2 caret = Text::CaretPlace(text, kPlain, 0, at);
            EXPECT_EQ(Text::PositionAt(text, kPlain, 0, caret + Vector2{1, 5}), at) << text;
            EXPECT_EQ(Text::PreviousPosition(text, at), before) << text;
        }
    }
    EXPECT_EQ(Text::NextPosition("e\u0301x", 0), 3u);
    EXPECT_EQ(Text::PositionAt("one two", kPlain, 50, {500, -9}), 3u);
    EXPECT_EQ(Text::PositionAt("one two", kPlain, 50, {-9, 500}), 4u);
}

TEST(Text, TheLanguageChoosesTheFormOfChineseLetters) {
    const Pixels simplified = Drawn("骨直");
    Text::SetLanguage("ja");

    EXPECT_NE(Drawn("骨直"), simplified);
}

TEST(Text, SignsArePaintedAsKeyboardsWriteThem) {
    const auto hasPaint = [](const Pixels& pixels) {
        return std::ranges::any_of(pixels.colors,
                                   [](Rgba color) { return color.a == 255 && Distance(color, kWhite) > 99; });
    };
    const TextStyle white{.color = kWhite};
    for (const char* sign : {"🐉", "❤️", "☺️", "☺", "⚔️", "☀️", "1️⃣", "용 2️⃣", "👩‍❤️‍👨"})
        EXPECT_TRUE(hasPaint(Drawn(sign, white))) << sign;
    for (const char* sign : {"❤", "❤︎", "12 #", "1\ufe0f2"}) EXPECT_FALSE(hasPaint(Drawn(sign, white))) << sign;
    EXPECT_LT(Text::Measure("1️⃣", {}).x, 1.5f * Text::Measure("🐉", {}).x) << "The digit stands beside its keycap.";
}

TEST(Text, ABrokenFontFallsDownItsChain) {
    Content::Put("fonts/CherryBomb-Regular.otf", "OTTO and nothing more");
    Content::Put("fonts/Quicksand-Bold.ttf", "");
    Content::Put("fonts/BMJUA_ttf.ttf", std::string(5000, '\1'));
    HeardLog log;

    for (const char* text : {"Dragon 12", "보세요"}) {
        EXPECT_EQ(Drawn(text, {.face = Face::Display}), Drawn(text, {.face = Face::Text})) << text;
        EXPECT_GT(CountOf(Palette::kText, Drawn(text)), 10) << text;
    }
    EXPECT_THAT(log.Take(), testing::SizeIs(3));
}

}  // namespace
