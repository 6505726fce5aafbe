#pragma once

#include "engine/Component.h"

class Camera;

/// On a camera whose sharpness follows the player's choice.
class CustomCameraSettings : public Component {
public:
    enum class RenderScaleMode { Inherit, Multiply, Override };

    RenderScaleMode renderScaleMode = RenderScaleMode::Inherit;
    float renderScale = 1;

    /// The share of the screen's pixels that it draws.
    float GetRenderScale(float globalScale) const;

    FIELDS(CustomCameraSettings, renderScaleMode, renderScale);
};
NAMES(CustomCameraSettings::RenderScaleMode, Inherit, Multiply, Override);

/// What counts for all cameras.
struct CustomRenderPipelineAsset {
    float renderScale = 1;
    // The engine's own ways of drawing need none of these.
    bool allowHDR = false, useDynamicBatching = true, useGPUInstancing = true, useSRPBatcher = true;
};

/// Says how sharply cameras draw. The engine does the drawing.
class CustomRenderPipeline {
public:
    explicit CustomRenderPipeline(const CustomRenderPipelineAsset& asset) : _asset(asset) {}

    void Render(std::span<const Ref<Camera>> cameras) const;

private:
    CustomRenderPipelineAsset _asset;
};
