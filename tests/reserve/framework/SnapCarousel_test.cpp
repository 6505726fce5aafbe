/*
 * Drags and snaps a carousel of equal items and checks which one comes to rest on the dock. Build
 * makes a fresh carousel, subscribes to the snap event of its kind and waits for the opening snap
 * to item 0. What is heard after that collects in a list that the tests compare with the index and
 * the real position of the items. Time has to pass after a release or a snap, because the motion
 * runs over several frames.
 */
#include "client/reserve/framework/SnapCarousel.h"

#include "engine/templates/Templates.h"
#include "tests/support/CanvasTest.h"

using testing::ElementsAre;

namespace {

/// Five items that lie 200 apart, in a view of 600 around the screen's middle.
class SnapCarouselTest : public CanvasTest {
protected:
    // An item centred here is on the dock. With item 0 moved left to x = 240, OnDock gives (640 -
    // 240) / 200 = 2.
    static constexpr Vector2 kMiddle{640, 360};

    void Build(const std::string& kind, const std::string& lines = "") {
        // A test may build several times; the old carousel goes at once so that it cannot catch
        // the next touches.
        if (carousel) DestroyNow(carousel->Object());
        carousel = BuildObject("carousel : " + kind + R"(
  size = 600 200
  left : Button hidden
  moveLeftButton = left
  content
    gap = 0
    item : CompGUISnapItem, Canvas, Image x5
      size = 200 100
)" + lines,
                               canvas)
                       ->GetComponent<SnapCarousel>();
        // Listening starts before the first frames pass, or the opening snap would be missed. The
        // exchange then empties the list, so tests see only their own snaps.
        const auto hear = [this](int32_t index) { snaps.push_back(index); };
        if (Scroll()) Scroll()->onSnap.Add(carousel, hear);
        if (const auto slider = carousel.As<CompGUISnapSlider>()) slider->snapEvent.Add(carousel, hear);
        Advance(1);
        EXPECT_THAT(std::exchange(snaps, {}), ElementsAre(0));
    }
    Ref<CompGUISnapScroll> Scroll() const { return carousel.As<CompGUISnapScroll>(); }
    /// Which item is on the dock, with a fraction between two.
    float OnDock() const { return (kMiddle.x - carousel->GetItem(0)->Object().Position().x) / 200; }

    Ref<SnapCarousel> carousel;
    std::vector<int32_t> snaps;
};

TEST_F(SnapCarouselTest, ComesToRestOnAnItemHoweverItIsLetGo) {
    const struct {
        float way;
        int frames, heldFrames;
        int32_t least, most;
    } kDrags[] = {{-230, 100, 50, 1, 1}, {-60, 100, 50, 0, 0}, {-250, 4, 0, 3, 4}, {280, 10, 0, 0, 0}};
    for (const char* kind : {"CompGUISnapScroll", "CompGUISnapSlider"}) {
        for (const auto& drag : kDrags) {
            SCOPED_TRACE(testing::Message() << kind << " " << drag.way);
            Build(kind);
            Pull(kMiddle, kMiddle + Vector2{drag.way, 0}, drag.frames);
            Step(drag.heldFrames);
            Lift(kMiddle + Vector2{drag.way, 0});
            Advance(4);
            EXPECT_THAT(carousel->currentIndex, testing::AllOf(testing::Ge(drag.least), testing::Le(drag.most)));
            EXPECT_NEAR(OnDock(), carousel->currentIndex, 1e-3);
            // One release reports one snap, even when the carousel falls back to the item it came
            // from.
            EXPECT_THAT(std::exchange(snaps, {}), ElementsAre(carousel->currentIndex));
        }
    }
}

TEST_F(SnapCarouselTest, SnapsToAnIndexWithinItsItems) {
    Build("CompGUISnapScroll");
    // Index 99 is cut down to the last item, 4. After 0.26 seconds the carousel is about halfway.
    Scroll()->PlaySnap(99, false);
    Advance(0.26);
    EXPECT_NEAR(OnDock(), 2, 0.3);
    Advance(0.5);
    EXPECT_NEAR(OnDock(), 4, 1e-3);

    carousel->Object().Find("left")->GetComponent<Button>()->onClick.Raise();
    Advance(1);
    Scroll()->PlaySnap(-3, true);
    Advance(1);
    // The snap to 4 is absent because it was called with false. The button's step from 4 to 3 is
    // reported, and so is -3, cut to 0.
    EXPECT_THAT(snaps, ElementsAre(3, 0));
}

TEST_F(SnapCarouselTest, ADragStopsASnapWhereItIs) {
    Build("CompGUISnapScroll", "  snapType = Speed");
    Scroll()->PlaySnap(4, true);
    Advance(2);
    // With this type the carousel covers about one item a second, so it is at 2 on its way to 4.
    EXPECT_NEAR(OnDock(), 2, 0.05);
    Pull(kMiddle, kMiddle + Vector2{20, 0}, 1);
    Advance(3);
    // The finger moves 20, a tenth of an item, and is not lifted. The broken-off snap neither
    // resumes nor reports.
    EXPECT_NEAR(OnDock(), 2, 0.15);
    EXPECT_TRUE(snaps.empty());
}

TEST_F(SnapCarouselTest, ItemsShrinkDarkenAndRecedeWithTheirDistance) {
    Build("CompGUISnapScroll", R"(
  useConvex = true
  convexRange = 400
  useConvexGradient = true
  convexGradient.keys.0 = 0 #fff
  convexGradient.keys.1 = 1 #000
  useConvexOrderInLayer = true
  convexOrderInLayerOrigin = 7)");
    for (const auto& item : carousel->GetItemList()) item->canvas = item->GetComponent<Canvas>();
    // No step follows, so this call itself has to bring the canvases just assigned up to date.
    carousel->GetItemList(true);
    for (const auto& [index, scale, light, order] :
         {std::tuple{0, 1.f, 1.f, 10007}, {1, 0.75f, 0.5f, 7507}, {3, 0.5f, 0.f, 7}}) {
        const Ref<CompGUISnapItem> item = carousel->GetItem(index);
        EXPECT_NEAR(item->Object().LocalScale().x, scale, 1e-3);
        EXPECT_NEAR(item->GetComponent<Image>()->color.r, light, 1e-3);
        EXPECT_NEAR(item->canvas->order, order, 1);
    }
}

TEST_F(SnapCarouselTest, ReachesItemsThatAreAddedAndGetsAlongWithoutAny) {
    Build("CompGUISnapScroll");
    Scroll()->CreateAndAddItem(carousel->GetItem(0));
    Scroll()->PlaySnap(5, true);
    Advance(1);
    EXPECT_NEAR(OnDock(), 5, 1e-3);

    while (carousel->GetItem(0)) Scroll()->RemoveItem(carousel->GetItem(0));
    // Without items there is nothing to snap to, so the request passes without a report and the 5
    // stays alone in the list.
    Scroll()->PlaySnap(1, true);
    Advance(1);
    EXPECT_THAT(snaps, ElementsAre(5));
}

}  // namespace
