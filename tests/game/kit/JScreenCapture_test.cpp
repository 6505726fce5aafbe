/*
 * Checks blurring and resizing on tiny pictures with results worked out by hand, then the capture
 * requests, and last the blur on a real screen.
 */
#include "client/game/kit/JScreenCapture.h"

#include "client/game/kit/JBlur.h"
#include "tests/support/CanvasTest.h"

namespace {

class JScreenCaptureTest : public CanvasTest {
protected:
    Ref<JScreenCapture> capture = JScreenCapture::Create();
};

TEST_F(JScreenCaptureTest, APassIsAMovingMeanThatRepeatsTheEdges) {
    const std::vector<Rgba> line{{90, 0, 0, 0}, {0, 0, 0, 9}, {0, 0, 0}, {0, 30, 0}};
    // With radius 1 each value is the mean of three, and the edge counts twice: (90 + 90 + 0) / 3
    // = 60 at the start, (0 + 30 + 30) / 3 = 20 at the end.
    const std::vector<Rgba> mean{{60, 0, 0}, {30, 0, 0}, {0, 10, 0}, {0, 20, 0}};
    EXPECT_EQ(JScreenCapture::OneDimensialBlur({4, 1, line}, 1, true).colors, mean);
    EXPECT_EQ(JScreenCapture::OneDimensialBlur({1, 4, line}, 1, false).colors, mean);
    EXPECT_EQ(JScreenCapture::Blur({2, 2, line}, 0, 1).At(0, 0), (Rgba{90, 0, 0}));
    // Each new pixel averages two old ones, (90 + 0) / 2 = 45, and the single row is repeated.
    EXPECT_EQ(JScreenCapture::Resize({4, 1, line}, 2, 2).At(0, 1), (Rgba{45, 0, 0}));
}

TEST_F(JScreenCaptureTest, OnlyTheLastRequestIsAnswered) {
    std::vector<int32_t> widths;
    const Callback<Picture> note{capture, [&](Picture picture) { widths.push_back(picture.width); }};
    capture->CaptureAndBlur(note);
    // The unusual width shows which request was answered.
    capture->CaptureAndBlur(note, {.resizeWidth = 7, .blurIterations = 0});
    Step();
    EXPECT_TRUE(widths.empty());
    Step(3);
    EXPECT_THAT(widths, testing::ElementsAre(7));
}

TEST_F(JScreenCaptureTest, ABlurFadesInOverWhatWasThereAndFreesItsPicture) {
    const Ref<Image> half = Put<Image>("half", {0, 0, 640, 720});
    half->picture = "bg/plain";
    half->keepsForm = false;
    Time::SetSpeed(0);
    const Ref<JBlur> blur = BuildObject("JBlur", canvas)->GetComponent<JBlur>();
    Advance(0.14);
    EXPECT_NEAR(blur->GetComponent<CanvasGroup>()->alpha, 0.5, 0.15);
    Advance(0.2);

    const Pixels screen = Draw::Read();
    EXPECT_EQ(screen.At(100, 300).r, 255);
    // White and black meet at 640, so the blur gives about half of 255 there, while far from the
    // edge both stay pure.
    EXPECT_NEAR(screen.At(640, 300).r, 128, 12);
    EXPECT_EQ(screen.At(1200, 300).r, 0);

    const Picture picture = blur->blurRawImage->picture;
    blur->Object().SetActive(false);
    // The picture was held from before, so the test can see it become invalid.
    Step(2);
    EXPECT_FALSE(picture);
}

}  // namespace
