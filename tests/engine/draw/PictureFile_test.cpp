#include <fstream>

#include <gmock/gmock.h>

#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/draw/IconFor.h"
#include "engine/draw/Surfaces.h"
#include "engine/draw/Svg.h"
#include "tests/engine/draw/Colors.h"
#include "tests/support/HeardLog.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

/// Red on the left, blue on the right.
constexpr const char* kFlag = R"(<svg stroke-width="7" width="40" height="20" viewBox="-10 -5 20 10">
<rect x="-10" y="-5" width="10" height="10" fill="#ff0000"/><rect y="-5" width="10" height="10" fill="#0000ff"/></svg>)";

std::string PngOf(const Pixels& pixels) {
    const TemporaryFolder folder;
    EXPECT_TRUE(Draw::Save(Draw::Make(pixels), folder / "saved.png"));
    std::ifstream file(folder / "saved.png", std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

TEST(PictureFile, IsMadeAtTheSizeShown) {
    Content::Put("pictures/flag.svg", kFlag);
    Content::Put("figures/imp/flag.png", PngOf({4, 2, {kRed, kRed, kBlue, kBlue, kRed, kRed, kBlue, kBlue}}));

    EXPECT_EQ(Draw::NaturalSize("flag"), (Vector2{40, 20}));
    EXPECT_EQ(Draw::Load("flag", 90).Size(), (Vector2{90, 45}));
    EXPECT_EQ(Draw::Load("figures/imp/flag.png", 0, 7).Size(), (Vector2{14, 7}));
    for (const char* name : {"flag", "figures/imp/flag.png"}) {
        EXPECT_THAT(Draw::Read(Draw::Load(name, 2, 3)).colors, ElementsAre(kRed, kBlue, kRed, kBlue, kRed, kBlue))
            << name;
    }
}

TEST(PictureFile, WhatIsMissingOrBrokenIsLoggedOnceAndReplaced) {
    const std::string png = PngOf({1, 1, {kRed}});
    Content::Put("pictures/cut/gold.svg", std::string(kFlag, 120));
    Content::Put("pictures/sizeless/gold.svg", "<svg></svg>");
    Content::Put("pictures/cut/coin.png", png.substr(0, 45));
    Content::Put("pictures/huge/coin.png", std::string(png).replace(16, 1, "\x7f"));
    Content::Put("pictures/face/dragon-fire-egg.svg", kFlag);
    const std::pair<const char*, const char*> cases[] = {{"cut/gold", "icon/gold"},
                                                         {"sizeless/gold", "icon/gold"},
                                                         {"cut/coin", "icon/gold"},
                                                         {"huge/coin", "icon/gold"},
                                                         {"item/RemainTime", "icon/clock"},
                                                         {"Character_1021", "icon/egg"},
                                                         {"../../README.md", "icon/spark"},
                                                         {"bg/moon", "bg/stage"},
                                                         {"face/dragon-fire-ancient", "face/dragon-fire-egg"}};

    for (const auto& [name, replacement] : cases) {
        HeardLog log;
        Draw::Load(name, 30);
        EXPECT_EQ(Draw::Read(Draw::Load(name, 48)), Draw::Read(Draw::Load(replacement, 48))) << name;
        EXPECT_THAT(log.Take(), ElementsAre(HasSubstr(name)));
    }
}

TEST(PictureFile, OneThatArrivesLaterTakesThePlaceOfItsReplacement) {
    Draw::Load("flag", 2, 1);
    Content::Put("pictures/flag.svg", kFlag);

    EXPECT_THAT(Draw::Read(Draw::Load("flag", 2, 1)).colors, ElementsAre(kRed, kBlue));
}

TEST(PictureFile, ADamagedResultOnDiskIsMadeAgain) {
    Content::Put("pictures/flag.svg", kFlag);
    const Pixels made = Draw::Read(Draw::Load("flag", 14, 6));
    std::fstream kept(detail::Svg::Parse(kFlag)->KeptPath(14, 6));
    ASSERT_TRUE(kept.seekp(20).write("damage", 6).flush());

    for (int start = 0; start < 2; ++start) {
        Draw::Close();
        EXPECT_EQ(Draw::Read(Draw::Load("flag", 14, 6)), made);
    }
}

TEST(PictureFile, SavingAndDecodingKeepThePixelsOrSayThatTheyFailed) {
    const Pixels pixels{3, 1, {kRed, kGreen.Faded(0.5f), kClear}};
    const TemporaryFolder folder;

    EXPECT_EQ(Draw::Read(Draw::Decode(PngOf(pixels))), pixels);
    EXPECT_FALSE(Draw::Decode("<html>Not found</html>"));
    EXPECT_FALSE(Draw::Save(Draw::Make(pixels), folder / "missing/saved.png"));
    EXPECT_FALSE(Draw::Save(Draw::Make(pixels), "/dev/full"));
}

TEST(Surfaces, BordersKeepTheirFormAtAnySize) {
    const Picture whole = Draw::Load("ui/card", 112, 120), wide = Surfaces::Load("ui/card", 500, 131, 2);

    EXPECT_EQ(Draw::Read(wide.Part(0, 0, 40, 40)), Draw::Read(whole.Part(0, 0, 40, 40)));
    EXPECT_EQ(Draw::Read(wide.Part(460, 83, 40, 48)), Draw::Read(whole.Part(72, 72, 40, 48)));
    EXPECT_EQ(CountOf(Rgba::Hex(0xfffaee), Draw::Read(wide.Part(30, 30, 440, 60))), 440 * 60);
    EXPECT_EQ(Surfaces::ShapeOf("card").pad, (Borders{10, 10, 10, 14}));
    for (const int32_t tiny : {1, 2, 9})
        EXPECT_LT(CountOf(kClear, Draw::Read(Surfaces::Load("card", tiny, 50))), tiny * 5);
}

TEST(Surfaces, ABarLooksLikeItsSurfaceAndNeedsNoNewPictures) {
    for (const int32_t width : {24, 25, 200}) {
        const auto pieces = Surfaces::Bar("fill_leaf", width, 24);
        const Picture bar = Draw::Paint(width, 24, [&] {
            for (const auto& [picture, place] : pieces) Draw::Copy(picture, place);
        });
        EXPECT_EQ(Draw::Read(bar), Draw::Read(Surfaces::Load("fill_leaf", width, 24))) << width;
        EXPECT_EQ(pieces[0].picture, Surfaces::Bar("fill_leaf", 3, 24)[0].picture);
    }
}

TEST(Surfaces, ABrokenRowBecomesAPanel) {
    Content::Put("pictures/ui.txt", "panel 64 64 24 24 24 24 14 14 14 14\ncard 56 60 40 20 40 24 1 1 1 1\n");
    HeardLog log;

    EXPECT_EQ(Draw::Read(Surfaces::Load("card", 90, 70)), Draw::Read(Surfaces::Load("panel", 90, 70)));
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("broken"), HasSubstr("card is missing")));
}

TEST(IconFor, TakesTheLastKnownWord) {
    const std::pair<const char*, const char*> cases[] = {{"txtRemainTime", "clock"},
                                                         {"goldCost", "gem"},
                                                         {"MAX_HP2", "heart"},
                                                         {"GUIRewardsObj", "gift"},
                                                         {"txtFoo", ""}};
    for (const auto& [name, icon] : cases) EXPECT_EQ(IconFor(name), icon) << name;
    EXPECT_EQ(FirstIconFor("CompGUIPop_ClanShop"), "clan");
}

}  // namespace
