/*
 * Lays out every template on a usual, a very wide and a very high screen and measures where its
 * parts end up. The usual screen decides what is examined: pictures that cover it must cover the
 * other two as well, and round buttons near a side must keep their distance when the screen gets
 * wider. Results are kept by object path, because each copy is destroyed before the next one is
 * built.
 */
#include "engine/canvas/Arranger.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CoversScreen.h"
#include "engine/canvas/Pen.h"
#include "engine/draw/Draw.h"
#include "engine/layout/AutoLayout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "tests/Game.h"
#include "tests/support/AllTemplates.h"

namespace {

constexpr Vector2 kUsual{1280, 720}, kWidest{1680, 720}, kHighest{1280, 960};

// Both rectangles are in the parent's units, so their difference no longer depends on where the
// parent lies. With the screen's corner at -200 and the object at -180, the object is 20 from the
// edge.
Rect PlaceOnScreen(const GameObject& object) {
    const Rect screen = ScreenInParent(object), place = PlaceInParent(object);
    return {place.x - screen.x, place.y - screen.y, place.width, place.height};
}

/// Of all templates, as they lie on a screen of one form.
class Edges : public GameTest {
protected:
    // The size of the screen outlasts a test, so the usual one is put back for whatever runs next.
    ~Edges() override { Draw::Open(int32_t(kUsual.x), int32_t(kUsual.y)); }

    static void ForEachTemplateOn(Vector2 screen, auto look) {
        Draw::Open(int32_t(screen.x), int32_t(screen.y));
        const Ref<GameObject> canvas = BuildObject("Canvas");
        for (const Ref<GameObject>& original : AllTemplates()) {
            const Ref<GameObject> copy = Instantiate(original, canvas);
            // Such a template gets the usual size on every screen. What should reach further has
            // to do so through the step below.
            if (copy->GetComponent<AutoLayout>()) copy->SetLayout({.size = kUsual});
            // No frame passes between building a copy and looking at it, so the parts that cover
            // the screen are stretched here by hand.
            for (const auto& room : copy->GetComponentsInChildren<CoversScreen>(Search::AlsoInactive))
                SetPlaceInParent(room->Object(), ScreenInParent(room->Object()));
            look(*copy);
            DestroyNow(copy);
        }
        DestroyNow(canvas);
    }
};

// Backgrounds

Rect PlaceOfPicture(const Image& image) {
    const Rect place = PlaceOnScreen(image.Object());
    // A picture that keeps its form without covering may leave part of its place empty, so just
    // the part it is fitted to counts.
    return image.covers || !image.keepsForm ? place : Pen::Fitted(image.WantedSize(), place);
}

/// By the points along its edges.
bool CoverScreen(const std::vector<Rect>& places) {
    // Nine points on each edge, one unit inside the screen. At a width of 1280 they lie at 1,
    // 160.75 and so on up to 1279. Different places may cover different points, and an empty list
    // covers none.
    constexpr int kPoints = 8;
    for (int i = 0; i <= kPoints; ++i) {
        const Vector2 along = (Screen::Size() - Vector2{2, 2}) * (float(i) / kPoints) + Vector2{1, 1};
        const Vector2 far = Screen::Size() - Vector2{1, 1};
        for (const Vector2 point : {Vector2{along.x, 1}, {along.x, far.y}, {1, along.y}, {far.x, along.y}}) {
            if (std::ranges::none_of(places, [&](const Rect& place) { return place.Contains(point); })) return false;
        }
    }
    return true;
}

/// One picture may lie there several times, such as a land beside its mirror images.
std::set<std::string> BackgroundsOf(const GameObject& top) {
    std::map<std::pair<const GameObject*, std::string>, std::vector<Rect>> groups;
    for (const auto& image : top.GetComponentsInChildren<Image>(Search::AlsoInactive)) {
        // Pictures are grouped by parent and name, so that mirrored halves are judged together.
        // Two different pictures that share an edge do not add up.
        if (image->picture.starts_with("bg/"))
            groups[{image->Object().Parent().Get(), image->picture}].push_back(PlaceOfPicture(*image));
    }
    std::set<std::string> covering;
    for (const auto& [group, places] : groups) {
        if (CoverScreen(places)) covering.insert(fmt::format("{}: {}", group.first->Path(), group.second));
    }
    return covering;
}

TEST_F(Edges, AreReachedByEachBackgroundOnEachFormOfScreen) {
    std::set<std::string> usual;
    ForEachTemplateOn(kUsual, [&](const GameObject& top) { usual.merge(BackgroundsOf(top)); });
    // Guards against an empty search, with which the loop below would pass without checking
    // anything.
    EXPECT_GT(usual.size(), 50);
    for (const Vector2 screen : {kWidest, kHighest}) {
        std::set<std::string> covering;
        ForEachTemplateOn(screen, [&](const GameObject& top) { covering.merge(BackgroundsOf(top)); });
        for (const std::string& background : usual) {
            EXPECT_TRUE(covering.contains(background))
                << background << " leaves a strip of " << screen.x << " x " << screen.y;
        }
    }
}

// Side buttons

bool IsSideButton(const Button& button) { return button.look.starts_with("round_") && button.Object().Find("words"); }

/// How far each that stands beside an edge is from it: paths and units.
std::map<std::string, float> SideButtonsOf(const GameObject& top) {
    constexpr float kBeside = 64;
    std::map<std::string, float> ways;
    for (const auto& button : top.GetComponentsInChildren<Button>(Search::AlsoInactive)) {
        if (!IsSideButton(*button)) continue;
        const Rect place = PlaceOnScreen(button->Object());
        // The distance to the nearer side. On a width of 1280, a button at 1180 that is 80 wide is
        // 20 from the right. One that sticks out gives a negative number and is left out, like one
        // that is 64 or more away.
        const float way = std::min(place.x, Screen::Size().x - place.x - place.width);
        if (way >= 0 && way < kBeside) ways[button->Object().Path()] = way;
    }
    return ways;
}

TEST_F(Edges, AreFollowedByTheRoundButtonsBesideThem) {
    std::map<std::string, float> usual, widest;
    ForEachTemplateOn(kUsual, [&](const GameObject& top) { usual.merge(SideButtonsOf(top)); });
    ForEachTemplateOn(kWidest, [&](const GameObject& top) { widest.merge(SideButtonsOf(top)); });
    EXPECT_GT(usual.size(), 10);
    // Path and distance must both agree: a button 20 from the right at a width of 1280 must be 20
    // from it at 1680. The wide screen may have further buttons in the map.
    EXPECT_THAT(widest, testing::IsSupersetOf(usual));
}

}  // namespace
