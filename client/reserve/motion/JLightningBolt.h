#pragma once

#include "client/DOduradira/Util/UpdateInterval.h"
#include "client/game/motion/JPlayableMono.h"
#include "engine/math/Curve.h"
#include "engine/values/Random.h"

class Cord;

/// A jagged cord from one object to another. Its own object is stretched between them, so the cord's points run from
/// z = 0 to 1.
class JLightningBolt : public JPlayUpdateMono {
public:
    enum class TextureAnimationMode { None, Random, Loop, PingPong };

    Ref<GameObject> startTransform, endTransform;  // while one is gone, it stays as it is
    Vector3 startOffset, endOffset;                // along the world's axes
    Ref<Cord> lineRenderer;                        // without one: that of its object

    int32_t lineRendererSegmentCount = 1;
    float lineRendererUpdateInterval = 0.05f;  // seconds
    float zAxisRandomFactor = 0.25f;           // how far inner points stray along it, in its lengths
    Curve randomRangeCurve;                    // and aside, over its length

    int32_t textureRows = 1, textureColumns = 1;  // of tiles in the cord's picture
    TextureAnimationMode textureAnimationMode = TextureAnimationMode::PingPong;
    float textureAnimationUpdateInterval = 0.05f;

    bool useXOffsetAnimation = false;    // scrolls a picture of one column along it
    float xOffsetAnimationDuration = 0;  // seconds, which are also the share that is scrolled
    bool xOffsetAnimationInverseDirection = false;
    bool useXOffsetAnimationPositionCurve = false;
    Curve xOffsetAnimationPositionCurve = Curve::EaseInOut(0, 0, 1, 1);

    bool IsTextureColumnsOne() const { return textureColumns == 1; }
    void Init_TextureTile();
    void Update_LineRenderer();
    void Update_TextureOffset();

    bool IsDependOnOthersPosition() const override { return true; }
    void Play() override;
    void DoUpdate() override;
    void OnAwake() override { Init_TextureTile(); }

private:
    Cord& Line();
    void Stretch();
    int32_t NextTile(int32_t count);
    void Scroll();

    UpdateInterval _lineTimer{0}, _textureTimer{0};
    Random _randomGenerator{0};
    float _xOffsetAnimationStartedTime = 0, _distance = 0;
    int32_t _animationOffsetIndex = 0, _animationPingPongDirection = 1;

    FIELDS(JLightningBolt, startTransform, endTransform, startOffset, endOffset, lineRenderer, lineRendererSegmentCount,
           lineRendererUpdateInterval, zAxisRandomFactor, randomRangeCurve, textureRows, textureColumns,
           textureAnimationMode, textureAnimationUpdateInterval, useXOffsetAnimation, xOffsetAnimationDuration,
           xOffsetAnimationInverseDirection, useXOffsetAnimationPositionCurve, xOffsetAnimationPositionCurve);
};
NAMES(JLightningBolt::TextureAnimationMode, None, Random, Loop, PingPong);
