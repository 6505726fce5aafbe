#include "engine/draw/Draw.h"

#include <limits>
#include <random>

#include <gmock/gmock.h>

#include "engine/draw/Bitmaps.h"
#include "engine/draw/Display.h"
#include "engine/draw/Loops.h"
#include "engine/draw/Surfaces.h"
#include "engine/draw/Text.h"
#include "tests/engine/draw/Colors.h"
#include "tests/support/Allocations.h"

namespace {

Picture FourColors() { return Draw::Make({2, 2, {kRed, kGreen, kBlue, kWhite}}); }

TEST(Draw, BlendsTintsAndClips) {
    Draw::Open(20, 4);
    Draw::Fill({0, 0, 20, 4}, kBlue);
    Draw::Copy(FourColors(), {0, 0, 2, 2}, {128, 255, 255});
    Draw::Clip({4, 0, 13, 4});
    Draw::Clip({0, 1, 20, 1});
    Draw::Fill({0, 0, 20, 4}, kRed.Faded(0.5f));
    Draw::Unclip();
    Draw::Fill({0, 3, 20, 1}, kGreen);
    Draw::Unclip();

    const Pixels screen = Draw::Read();
    EXPECT_EQ(screen.At(0, 0), (Rgba{128, 0, 0}));
    EXPECT_EQ(screen.At(1, 1), (Rgba{128, 255, 255}));
    EXPECT_EQ(CountOf({128, 0, 127}, screen), 13);
    EXPECT_EQ(CountOf(kGreen, screen), 13 + 1);
}

TEST(Draw, AQuadTurnsMirrorsAndFlashes) {
    const Picture picture = FourColors();
    const auto drawn = [&](const Vector2(&corners)[4], Rgba color = {}, float flash = 0) {
        return Draw::Read(Draw::Paint(2, 2, [&] { Draw::Quad(picture, corners, color, flash); })).colors;
    };
    using testing::ElementsAre;
    EXPECT_THAT(drawn({{2, 0}, {2, 2}, {0, 2}, {0, 0}}), ElementsAre(kBlue, kRed, kWhite, kGreen));
    EXPECT_THAT(drawn({{2, 0}, {0, 0}, {0, 2}, {2, 2}}), ElementsAre(kGreen, kRed, kWhite, kBlue));
    EXPECT_THAT(drawn({{0, 0}, {2, 0}, {2, 2}, {0, 2}}, kRed.Faded(0.5f), 1), testing::Each(kWhite.Faded(0.5f)));
    EXPECT_THAT(drawn({{0.5f, 0}, {2.5f, 0}, {2.5f, 2}, {0.5f, 2}}),
                ElementsAre(kRed.Faded(0.5f), Rgba{128, 128, 0}, kBlue.Faded(0.5f), Rgba{128, 128, 255}));
}

TEST(Draw, NeighboursDoNotShineIntoAPart) {
    Draw::Open(40, 40);
    Draw::Quad(FourColors().Part(0, 0, 1, 1), {{20, 1}, {38, 19}, {20, 37}, {2, 19}});

    const Pixels screen = Draw::Read();
    EXPECT_TRUE(std::ranges::all_of(screen.colors, [](Rgba color) { return color.g == 0 && color.b == 0; }));
    int64_t red = 0;
    for (const Rgba color : screen.colors) red += color.r;
    EXPECT_NEAR(double(red) / 255, 36 * 36 / 2, 4);
}

TEST(Draw, WhatIsNoPlaceDrawsNothing) {
    Draw::Open(16, 16);
    const Picture picture = FourColors();
    for (const float far : {std::numeric_limits<float>::quiet_NaN(), std::numeric_limits<float>::infinity(), -1e30f}) {
        Draw::Quad(picture, {{far, 0}, {9, 0}, {9, 9}, {0, 9}});
        Draw::Copy(picture, {far, far, far, far});
        Draw::Fill({far, 0, 9, 9}, kRed);
        Draw::Text("far", {}, {far, 0, far, 9}, Align::Center, Fit::Button);
    }
    Draw::Quad(picture, {{0, 0}, {4, 4}, {12, 12}, {8, 8}});
    Draw::Unclip();

    EXPECT_EQ(CountOf(kBlack, Draw::Read()), 16 * 16);
}

TEST(Draw, AFreedPictureLastsItsFrameAndThenIsHarmless) {
    Draw::Open(2, 2);
    const Picture picture = FourColors();
    const Picture painted = Draw::Paint(2, 2, [&] { Draw::Copy(picture, {0, 0, 2, 2}); });
    Draw::Copy(picture, {0, 0, 2, 2});
    Draw::Free(picture);
    EXPECT_EQ(Draw::Read().At(0, 0), kRed);

    Draw::BeginFrame();
    const Picture next = FourColors();
    Draw::Free(picture);
    Draw::Copy(picture, {0, 0, 2, 2});
    EXPECT_FALSE(picture);
    EXPECT_EQ(Draw::Read().At(0, 0), kBlack);
    EXPECT_EQ(Draw::Read(painted), Draw::Read(next));
}

TEST(Draw, WhatIsNotUsedForAWhileIsFreedAndComesBack) {
    const auto load = [] {
        return std::array{Draw::Load("icon/gold", 32), Surfaces::Load("card", 90, 70),
                          Text::Set("Gold", {}, {}, Align::Left, Fit::None).picture};
    };
    const std::array unused = load();
    const Picture used = Draw::Load("icon/gem", 32), own = FourColors();

    for (uint32_t frame = 0; frame < 2 * detail::Bitmaps::kFramesKept; ++frame) {
        Draw::BeginFrame();
        Draw::Copy(used, {0, 0, 32, 32});
    }

    EXPECT_TRUE(used && own);
    for (const Picture& picture : unused) EXPECT_FALSE(picture);
    for (const Picture& picture : load()) EXPECT_TRUE(picture);
}

TEST(Draw, FillsOnlyWhatDiffers) {
    const auto frame = [](Rgba corners, bool hasMore) {
        Draw::BeginFrame();
        Draw::Fill({0, 0, 10, 10}, corners);
        if (hasMore) Draw::Fill({600, 0, 5, 5}, kBlue);
        Draw::Fill({20, 20, 1200, 680}, kWhite);
        Draw::Fill({1270, 710, 10, 10}, corners);
        return Filling::Changes();
    };
    EXPECT_EQ(frame(kRed, false), 1280 * 720);
    EXPECT_EQ(frame(kRed, false), 0);
    EXPECT_EQ(frame(kGreen, true), 225);
    EXPECT_EQ(frame(kGreen, false), 25);
}

/// Things of every kind, which change at random.
class RandomScene {
public:
    static constexpr int32_t kWidth = 333, kHeight = 150;

    void Change() {
        const auto some = _things.begin() + ptrdiff_t(_random() % _things.size());
        switch (_random() % 6) {
            case 0: _things.insert(some, NewThing()); break;
            case 1: _things.size() > 5 ? void(_things.erase(some)) : void(); break;
            case 2: std::swap(*some, _things[_random() % _things.size()]); break;
            case 3: some->place.x += Between(-3, 3); break;
            case 4: some->color = NewThing().color; break;
            default: *some = NewThing();
        }
    }

    void Draw() const {
        Draw::BeginFrame();
        for (const Thing& thing : _things) {
            if (!thing.clip.IsEmpty()) Draw::Clip(thing.clip);
            DrawOne(thing);
            if (!thing.clip.IsEmpty()) Draw::Unclip();
        }
    }

private:
    struct Thing {
        uint64_t kind;
        Rect place, clip;
        Rgba color;
        float slant;
    };

    float Between(float low, float high) { return std::uniform_real_distribution(low, high)(_random); }
    Rect NewPlace() { return {Between(-60, kWidth - 60), Between(-40, kHeight), Between(1, 300), Between(1, 120)}; }
    Thing NewThing() {
        const Rgba color = Rgba::Hex(uint32_t(_random())).Faded(Between(0.2f, 2));
        return {_random() % 7, NewPlace(), _random() % 3 ? Rect{} : NewPlace(), _random() % 2 ? kWhite : color,
                Between(-50, 50)};
    }

    static void DrawOne(const Thing& thing) {
        const auto [x, y, width, height] = thing.place;
        const Vector2 slanted[] = {{x, y}, {x + width, y + thing.slant}, {}, {x - thing.slant, y + height}};
        const Vector2 mirrored[] = {{x + width, y}, {x, y}, {}, {x + width, y + height}};
        const Picture card = Surfaces::Load("card", 200, 80);
        switch (thing.kind) {
            case 0: return Draw::Fill(thing.place, thing.color);
            case 1: return Draw::Fill(slanted, thing.color);
            case 2: return Draw::Copy(card, {x, y, 200, 80}, thing.color);
            case 3: return Draw::Copy(card.Part(3, 20, 100, 59), thing.place, thing.color);
            case 4: return Draw::Quad(card, mirrored, thing.color);
            case 5: return Draw::Quad(Draw::Load("icon/gem", 40), slanted, thing.color, thing.slant / 50);
            default: return Draw::Text("1,250", TextStyle::Of(TextLook::Number), {x, y}, thing.color);
        }
    }

    std::mt19937 _random{7};
    std::vector<Thing> _things{12, NewThing()};
};

/// One command after the other: no comparing, no covers, no bands, no threads.
Pixels FilledPlainly() {
    detail::Bitmap bitmap(RandomScene::kWidth, RandomScene::kHeight);
    detail::Blend(bitmap.Finish(), {.kind = detail::Command::Kind::Fill, .color = kBlack}, bitmap.Whole());
    for (const detail::Command& command : detail::CommandsOfFrame()) detail::Blend(bitmap, command, command.bounds);
    return bitmap.Read(bitmap.Whole());
}

TEST(Draw, RandomChangesGiveThePixelsOfAWholeFilling) {
    Draw::Open(RandomScene::kWidth, RandomScene::kHeight);
    RandomScene scene;
    for (int frame = 0; frame < 200; ++frame) {
        for (int i = 0; i < frame % 7; ++i) scene.Change();
        scene.Draw();
        const Pixels screen = Draw::Read();
        ASSERT_EQ(screen, FilledPlainly()) << "frame " << frame;
    }
}

TEST(Draw, SteadyFramesAllocateNothing) {
    Draw::Open(RandomScene::kWidth, RandomScene::kHeight);
    RandomScene scene;
    for (int i = 0; i < 100; ++i) scene.Change();
    const auto frame = [&] {
        scene.Draw();
        Text::Measure("A sentence that is too long to lie within a string", {}, 100);
        Text::CaretPlace("A sentence that is too long to lie within a string", {}, 100, 5);
        Surfaces::Bar("fill_leaf", 50, 24);
        Draw::NaturalSize("icon/a_picture_that_is_missing");
        Draw::Show();
        Filling::Changes();
    };
    frame();
    frame();

    EXPECT_EQ(CountAllocations([&] {
                  for (uint32_t i = 0; i < 2 * detail::Bitmaps::kFramesKept; ++i) frame();
                  Filling::Whole();
              }),
              0);
}

}  // namespace
