/*
 * Looks for backgrounds that fill the usual screen but leave a strip free on a wider or a higher
 * one. CoveringOn opens a screen of the given size, copies each template onto it and gathers the
 * names of the pictures that reach its edges. The test takes the names found at 1280 x 720 as its
 * measure and expects them again on the other forms.
 */
#include "engine/canvas/Arranger.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CoversScreen.h"
#include "engine/canvas/Pen.h"
#include "engine/draw/Draw.h"
#include "engine/widgets/Image.h"
#include "tests/Game.h"
#include "tests/support/AllTemplates.h"

namespace {

/// Pictures of one name that lie beside each other, such as a land and its mirror images.
using Group = std::pair<const GameObject*, std::string>;

class Backgrounds : public GameTest {
protected:
    // Gives the tests that follow the usual screen again, since CoveringOn changes it for the
    // whole process.
    ~Backgrounds() override { Draw::Open(1280, 720); }

    /// Of the groups that cover a screen of this form.
    static std::set<std::string> CoveringOn(Vector2 screen) {
        // The screen must have its size before the canvas is built and the copies are measured on
        // it.
        Draw::Open(int32_t(screen.x), int32_t(screen.y));
        const Ref<GameObject> canvas = BuildObject("Canvas");
        std::set<std::string> covering;
        for (const Ref<GameObject>& original : AllTemplates()) {
            const Ref<GameObject> copy = Instantiate(original, canvas);
            CollectCovering(*copy, covering);
            // Removed before the next one comes, so that just one template lies on the canvas at a
            // time.
            DestroyNow(copy);
        }
        DestroyNow(canvas);
        return covering;
    }

private:
    static void CollectCovering(const GameObject& top, std::set<std::string>& covering) {
        // Rooms that cover the screen are placed before any image is measured, as the images
        // inside them take their places from them. Inactive ones count too.
        for (const auto& room : top.GetComponentsInChildren<CoversScreen>(Search::AlsoInactive))
            SetPlaceInParent(room->Object(), ScreenInParent(room->Object()));
        // Keyed by parent and picture, so two halves side by side are judged together, while the
        // same picture under another parent is judged by itself.
        std::map<Group, std::vector<Rect>> groups;
        for (const auto& image : top.GetComponentsInChildren<Image>(Search::AlsoInactive)) {
            const GameObject* parent = image->Object().Parent().Get();
            if (!image->picture.empty() && !HasGroundBehindIt(*image))
                groups[{parent, image->picture}].push_back(PlaceOnScreen(*image));
        }
        for (const auto& [group, places] : groups) {
            // The path and the picture make a name that is the same for each form of screen, so
            // the sets can be compared.
            if (Cover(places)) covering.insert(fmt::format("{}: {}", group.first->Path(), group.second));
        }
    }

    /// A page with round corners.
    static bool HasGroundBehindIt(const Image& image) { return image.picture == "story/page"; }

    static Rect PlaceOnScreen(const Image& image) {
        const Rect screen = ScreenInParent(image.Object());
        Rect place = PlaceInParent(image.Object());
        // Both places are measured in the same parent, so the difference counts from the screen's
        // corner, as the points in Cover do.
        place.x -= screen.x, place.y -= screen.y;
        // A stretched image fills its whole place. Others keep their form and may be drawn smaller
        // than it, so their fitted size is what counts.
        const bool isStretched = image.covers || !image.keepsForm || image.picture.starts_with("ui/");
        return isStretched ? place : Pen::Fitted(image.WantedSize(), place);
    }

    /// By the points along its edges.
    static bool Cover(const std::vector<Rect>& places) {
        constexpr int kPoints = 8;
        for (int i = 0; i <= kPoints; ++i) {
            // Nine points along each side, one pixel within the edge: at a width of 1280 they go
            // from 1 over 160.75 to 1279.
            const Vector2 along = (Screen::Size() - Vector2{2, 2}) * (float(i) / kPoints) + Vector2{1, 1};
            const Vector2 far = Screen::Size() - Vector2{1, 1};
            for (const Vector2 point : {Vector2{along.x, 1}, {along.x, far.y}, {1, along.y}, {far.x, along.y}}) {
                // Each point may lie in a different picture of the group. One bare point is enough
                // to fail, and the middle of the screen plays no part.
                if (std::ranges::none_of(places, [&](const Rect& place) { return place.Contains(point); }))
                    return false;
            }
        }
        return true;
    }
};

TEST_F(Backgrounds, ReachTheEdgesOfEachFormOfScreen) {
    const std::set<std::string> usual = CoveringOn({1280, 720});
    // If the search found next to nothing, the loops below would pass without having compared
    // anything.
    EXPECT_GT(usual.size(), 50);
    for (const Vector2 screen : {Vector2{1680, 720}, {1280, 960}}) {
        const std::set<std::string> covering = CoveringOn(screen);
        for (const std::string& background : usual)
            EXPECT_TRUE(covering.contains(background))
                << background << " leaves a strip of " << screen.x << " x " << screen.y;
    }
}

}  // namespace
