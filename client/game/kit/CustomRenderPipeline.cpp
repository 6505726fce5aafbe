/*
 * Sets each camera's resolution from the asset's scale, which a CustomCameraSettings on the camera
 * may replace or multiply and then lowers by the player's quality choice. A camera without that
 * component takes the asset's scale whatever the player chose.
 */
#include "client/game/kit/CustomRenderPipeline.h"

#include <cmath>

#include "client/game/settings/UserSettings.h"
#include "engine/View.h"

COMPONENT(CustomCameraSettings);

float CustomCameraSettings::GetRenderScale(float globalScale) const {
    float scale = renderScaleMode == RenderScaleMode::Inherit ? globalScale : renderScale;
    if (renderScaleMode == RenderScaleMode::Multiply) scale *= globalScale;
    // Quality counts in each mode, even Override. With Multiply, a global 0.8 and an own 0.5 give
    // 0.4, and Mid makes that 0.34.
    switch (UserSettings::resolutionQuality.Value()) {
        case int32_t(QualityType::Low): return scale * 0.5f;
        case int32_t(QualityType::Mid): return scale * 0.85f;
        default: return scale;
    }
}

/// One that is as good as whole needs no picture between, and nor does one that shows nothing.
void CustomRenderPipeline::Render(std::span<const Ref<Camera>> cameras) const {
    constexpr float kAsGoodAsWhole = 0.01f;
    for (const Ref<Camera>& camera : cameras) {
        if (!camera) continue;
        const auto settings = camera->GetComponent<CustomCameraSettings>();
        const float scale = settings ? settings->GetRenderScale(_asset.renderScale) : _asset.renderScale;
        const bool isWhole = camera->layers == 0 || std::abs(scale - 1) <= kAsGoodAsWhole;
        camera->resolution = isWhole ? 1 : scale;
    }
}
