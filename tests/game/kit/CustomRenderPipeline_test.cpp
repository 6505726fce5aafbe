/*
 * Checks the resolution a camera ends up with after rendering, from the scale of the pipeline, the
 * player's quality setting and the camera's own settings. Draw sets up a fresh camera for each
 * case.
 */
#include "client/game/kit/CustomRenderPipeline.h"

#include "client/game/settings/UserSettings.h"
#include "engine/View.h"
#include "tests/support/TestDevice.h"
#include "tests/support/WorldTest.h"

namespace {

struct CustomRenderPipelineTest : WorldTest {
    TestDevice device;

    float Draw(float assetScale, int32_t quality, bool hasSettings, CustomCameraSettings::RenderScaleMode mode = {},
               float scale = 1, uint32_t layers = ~0u) {
        UserSettings::resolutionQuality.SetValue(quality);
        const Ref<Camera> camera = GameObject::Create("camera")->AddComponent<Camera>();
        camera->layers = layers;
        if (hasSettings) {
            const auto settings = camera->Object().AddComponent<CustomCameraSettings>();
            settings->renderScaleMode = mode;
            settings->renderScale = scale;
        }
        CustomRenderPipeline({.renderScale = assetScale}).Render(std::vector{camera});
        return camera->resolution;
    }
};

TEST_F(CustomRenderPipelineTest, ThePlayersChoiceCountsForCamerasThatFollowIt) {
    using enum CustomCameraSettings::RenderScaleMode;
    // Without settings on the camera the lowest quality is ignored; with them it halves the
    // resolution.
    EXPECT_FLOAT_EQ(Draw(1, 0, false), 1);
    EXPECT_FLOAT_EQ(Draw(1, 0, true), 0.5f);
    // Quality 1 counts as 0.85, so 0.8 * 0.85 = 0.68.
    EXPECT_FLOAT_EQ(Draw(1, 1, true, Override, 0.8f), 0.68f);
    // Quality 2 takes nothing away: 0.5 * 0.5 = 0.25.
    EXPECT_FLOAT_EQ(Draw(0.5f, 2, true, Multiply, 0.5f), 0.25f);
    EXPECT_FLOAT_EQ(Draw(1, 0, true, Inherit, 1, 0), 1);  // it shows nothing
    // A scale this close to 1 is rounded to full resolution.
    EXPECT_FLOAT_EQ(Draw(0.995f, 2, true), 1);
}

}  // namespace
