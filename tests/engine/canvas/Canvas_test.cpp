/*
 * Checks whole frames of the canvas by drawing them and reading pixels back. Tests put widgets on
 * the canvas of the fixture, change them, and ask Shows for the colour at a point, which first
 * steps a frame so that the change takes effect. Covered are sizes, drawing order, masks and
 * groups, cameras, transforms, filled images, suggested values and widgets that throw.
 */
#include "engine/canvas/Staging.h"
#include "engine/draw/Drawable.h"
#include "engine/templates/Templates.h"
#include "engine/view/Camera.h"
#include "tests/support/CanvasTest.h"
#include "tests/support/HeardLog.h"

namespace {

constexpr Color kRed = Color::Hex(0xff0000), kGreen = Color::Hex(0x00ff00), kBlue = Color::Hex(0x0000ff),
                kBlack = Color::Hex(0);

class Patch : public Widget {
public:
    Color color = kRed;
    bool throws = false;

    void Draw(const Pen& pen) override {
        // The clipping is set before the throw, so an abandoned Draw also shows whether the clip
        // is lifted again for the widgets that follow.
        const auto clipping = pen.Clip(pen.Whole());
        if (throws) throw std::runtime_error("no ink");
        pen.Fill(pen.Whole(), color);
    }
    FIELDS(Patch, color);
};
COMPONENT(Patch);

/// Fails in all that a frame asks of it between its hooks.
class Clueless : public Widget, public Arranger {
public:
    void Draw(const Pen&) override {}
    void Arrange() override {}
    bool HasChanged() const override { return lost->IsActive(); }
    std::optional<Rect> TouchedPart() const override { return PlaceInParent(*lost); }
    std::optional<Rect> ClipOfChildren() const override { return PlaceInParent(*lost); }

    // Stays empty, so each question that goes through it fails. Arrange has an empty body and
    // cannot itself be the source of the line that the test expects under its name; HasChanged is
    // what fails there.
    Ref<GameObject> lost;
    FIELDS(Clueless, lost);
};
COMPONENT(Clueless);

// Draws nothing but keeps what it was last given, so that a test can compare position, scale and
// tint exactly.
class CanvasSprite : public Component, public Drawable {
public:
    Vector2 origin;
    float pixelsPerUnit = 0;
    Rgba tint;

    void OnDraw(Vector2 at, float size, Rgba color) override { origin = at, pixelsPerUnit = size, tint = color; }
    FIELDS(CanvasSprite);
};
COMPONENT(CanvasSprite);

class CanvasDrawing : public CanvasTest {
protected:
    Ref<GameObject> Paint(Color color, Rect place = {0, 0, 100, 100}, Ref<GameObject> parent = {}) {
        const Ref<Patch> patch = Put<Patch>("patch", place, parent);
        patch->color = color;
        return patch->Object();
    }
    // Each call runs a frame of its own, so several calls joined by && look at successive frames.
    bool Shows(Color color, int32_t x = 50, int32_t y = 50) {
        Step();
        return Draw::Read().At(x, y) == Rgba::Of(color);
    }
};

}  // namespace

TEST_F(CanvasDrawing, CoversEveryScreenWithAtLeastItsUnits) {
    // The canvas must ignore the place and scale of its parent, or all the numbers below would
    // shift and double.
    const auto holder = GameObject::Create("holder");
    holder->SetLocalPosition({5, 6, 7});
    holder->SetLocalScale({2, 2, 2});
    canvas->SetParent(holder);
    const auto patch = Paint(kRed, {10, 20, 100, 50});
    // The scale is the smaller of width / 1280 and height / 720, so neither side falls below those
    // units. For 3200 by 1440 it is min(2.5, 2) = 2, giving 1600 by 720; for 640 by 480 it is 0.5,
    // giving 1280 by 960.
    const std::pair<Vector2, Vector2> cases[] = {
        {{640, 360}, {1280, 720}}, {{3200, 1440}, {1600, 720}}, {{640, 480}, {1280, 960}}};
    for (const auto& [pixels, units] : cases) {
        Draw::Open(int32_t(pixels.x), int32_t(pixels.y));
        Step();
        EXPECT_EQ(canvas->Size(), units);
        // Places are given from the top, but RectOf counts from the bottom: the lower edge lies 20
        // + 50 = 70 units below the top, and the centre 20 + 25 = 45.
        EXPECT_EQ(Canvas::RectOf(*patch), (Rect{10, units.y - 70, 100, 50}));
        EXPECT_EQ(patch->Position().XY(), (Vector2{60, units.y - 45}));
    }
    // Still at half a pixel per unit. The area ends 480 - 470 = 10 pixels above the lower edge,
    // which makes 20 units, and its 600 by 470 pixels become 1200 by 940.
    Draw::SetSafeArea({20, 0, 600, 470});
    EXPECT_EQ(Screen::SafeArea(), (Rect{40, 20, 1200, 940}));
}

TEST_F(CanvasDrawing, CanvasesAreDrawnInTheirOrderThenAsTheyStandInTheTree) {
    Paint(kRed);
    const Ref<Canvas> second = Make<Canvas>();
    Paint(kGreen, {0, 0, 100, 100}, second->Object());
    EXPECT_TRUE(Shows(kGreen));
    // With equal orders the place in the tree decides, so moving the second canvas to the front
    // puts it beneath the first.
    second->Object().SetSiblingIndex(0);
    EXPECT_TRUE(Shows(kRed));
    second->order = 1;
    EXPECT_TRUE(Shows(kGreen));
    second->SetEnabled(false);
    EXPECT_TRUE(Shows(kRed));
}

TEST_F(CanvasDrawing, AnInnerCanvasWithAnOrderLeavesItsPlaceAndItsMaskButNotItsGroup) {
    const Ref<GameObject> mask = Put<Mask>("mask", {0, 0, 60, 60})->Object();
    const Ref<Canvas> inner = Paint(kGreen, {0, 0, 100, 100}, mask)->AddComponent<Canvas>();
    Paint(kRed, {0, 0, 30, 30});
    // Without an order of its own the inner canvas is drawn in its place: red, which comes later,
    // covers it at 10, and the 60 units of the mask cut it off before 80.
    EXPECT_TRUE(Shows(kRed, 10, 10) && Shows(kGreen) && Shows(kBlack, 80, 80));

    inner->order = 1;
    // Now it lies above red and reaches its full 100 units, past the mask.
    EXPECT_TRUE(Shows(kGreen, 10, 10) && Shows(kGreen, 80, 80) && Shows(kBlack, 120, 120));

    Staging& staging = Staging::Of(*mask);  // a page that is turned away, and a window that fades
    staging.isFolded = true;
    EXPECT_TRUE(Shows(kRed, 10, 10));
    staging.isFolded = false, staging.alpha = 0;
    EXPECT_TRUE(Shows(kRed, 10, 10));
    staging.alpha = 1;

    // Folding and fading the parent hid the inner canvas even though it is drawn apart from it,
    // and a group must do the same.
    mask->AddComponent<CanvasGroup>()->alpha = 0;
    EXPECT_TRUE(Shows(kRed, 10, 10));
}

TEST_F(CanvasDrawing, ACanvasFollowsTheLastCameraThatSeesItsLayer) {
    Paint(kRed);
    canvas->layer = 5;
    const Ref<Camera> below = Make<Camera>(), above = Make<Camera>();
    below->background = kGreen;
    above->background = kBlue;
    above->order = 1;
    EXPECT_TRUE(Shows(kRed));
    // Layer 5 is no longer seen by the upper camera, so the canvas goes to the lower one and the
    // blue background covers it.
    above->layers = 1;
    EXPECT_TRUE(Shows(kBlue));
    below->layers = 1;
    // No camera sees the layer any more, and the canvas is then drawn over them all.
    EXPECT_TRUE(Shows(kRed));
}

TEST_F(CanvasDrawing, ARawImageShowsWhatACameraDrawsInEveryFrame) {
    const Ref<Camera> camera = Make<Camera>();
    camera->background = kBlue;
    // With a size the camera draws into a picture of its own, which the image then stretches over
    // its 100 by 100 units.
    camera->pictureSize = {8, 8};
    const Ref<RawImage> image = Put<RawImage>("viewer", {0, 0, 100, 100});
    Step();
    image->picture = camera->Drawn();
    EXPECT_TRUE(Shows(kBlue));
}

TEST_F(CanvasDrawing, ScaleAndTurnReachWidgetsAndDrawables) {
    const auto bar = Paint(kRed, {100, 190, 200, 20});
    const Ref<CanvasSprite> sprite = Put<CanvasSprite>("sprite", {150, 10, 0, 0}, bar);
    bar->SetLocalRotation(Quaternion::Euler({0, 0, 90}));
    bar->SetLocalScale({0.5f, 0.5f, 1});
    // The bar turns and shrinks about its centre (200, 200): 200 by 20 becomes 10 wide and 100
    // high, from 195 to 205 across and from 150 to 250 down.
    EXPECT_TRUE(Shows(kRed, 200, 155) && Shows(kBlack, 200, 145) && Shows(kBlack, 210, 200));

    bar->SetLocalRotation({});
    bar->SetLocalScale({-2, 2, 1});
    bar->AddComponent<CanvasGroup>()->alpha = 0.5f;
    Step();
    // The sprite sits 50 units right of the bar's centre; times -2 that is 100 to the left, so 200
    // becomes 100. The mirroring also shows in the sign of the size, and half of 255 rounds to
    // 128.
    EXPECT_EQ(sprite->origin, (Vector2{100, 200}));
    EXPECT_EQ(sprite->pixelsPerUnit, -2);
    EXPECT_EQ(sprite->tint.a, 128);
}

TEST_F(CanvasDrawing, AWidgetThatThrowsSpoilsNothingElse) {
    HeardLog log;
    Paint(kRed, {200, 200, 10, 10})->GetComponent<Patch>()->throws = true;
    Paint(kGreen);

    EXPECT_TRUE(Shows(kGreen));
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Patch.Draw: no ink")));
}

TEST_F(CanvasDrawing, AWidgetThatCannotAnswerDoesNotEndTheFrame) {
    HeardLog log;
    Paint(kGreen, {0, 0, 100, 100}, Put<Clueless>("clueless", {0, 0, 10, 10})->Object());

    // The point lies outside the 10 by 10 parent, so a clip that could not be told must not cut
    // the children off.
    EXPECT_TRUE(Shows(kGreen));
    const std::vector<std::string> lines = log.Take();
    for (const char* question : {"Clueless.Arrange", "Clueless.TouchedPart", "Clueless.ClipOfChildren"})
        EXPECT_THAT(lines, testing::Contains(testing::HasSubstr(question)));
}

TEST_F(CanvasDrawing, AnImageShowsTheShareThatItsFillSays) {
    const Ref<Image> image = Put<Image>("image", {0, 0, 200, 200});
    image->picture = "ui/card";
    // Each case has a point just inside the filled share and one just outside. Left at 0.3 ends at
    // 60 of 200. Round runs clockwise from the top: 0.125 ends on the diagonal at 45 degrees, so
    // (145, 45) is in and (155, 55) is out.
    const struct {
        FillFrom from;
        float fill;
        int32_t seenX, seenY, unseenX, unseenY;
    } cases[] = {{FillFrom::Left, 0.3f, 55, 100, 65, 100},    {FillFrom::Right, 0.3f, 145, 100, 135, 100},
                 {FillFrom::Top, 0.3f, 100, 55, 100, 65},     {FillFrom::Bottom, 0.3f, 100, 145, 100, 135},
                 {FillFrom::Round, 0.125f, 145, 45, 155, 55}, {FillFrom::Round, 0.375f, 155, 145, 145, 155},
                 {FillFrom::Round, 0.5f, 105, 150, 95, 150},  {FillFrom::Round, 0.625f, 55, 155, 45, 145},
                 {FillFrom::Round, 0.75f, 50, 105, 50, 95},   {FillFrom::Round, 0.875f, 45, 55, 55, 45}};
    for (const auto& one : cases) {
        image->fillFrom = one.from;
        image->fill = one.fill;
        EXPECT_TRUE(!Shows(kBlack, one.seenX, one.seenY) && Shows(kBlack, one.unseenX, one.unseenY)) << one.fill;
    }
}

TEST_F(CanvasDrawing, ASuggestionYieldsToTemplatesAndCodeAndCountsOnce) {
    const Ref<Label> plain = Make<Label>(), written = Make<Label>();
    written->align = Align::Right;
    const Ref<Label> copy = Instantiate(BuildObject("title : Label\n  align = Center"))->GetComponent<Label>();
    // Only plain has an align that nobody chose. The template names it for copy and code has set
    // it for written, so both keep theirs.
    for (const Ref<Label>& label : {plain, copy, written}) Suggest(*label, &Label::align, Align::Left);

    EXPECT_EQ(plain->align, Align::Left);
    EXPECT_EQ(copy->align, Align::Center);
    EXPECT_EQ(written->align, Align::Right);
    plain->align = Align::Center;
    EXPECT_FALSE(Suggest(*plain, &Label::align, Align::Left));
}
