/*
 * Draws a jagged bolt by stretching its own object between two ends and scattering a cord's points
 * in that object's space. Play clears the cord and starts the timers; DoUpdate then follows the
 * ends, throws new points, changes the tile and scrolls, in that order. Stretch comes first
 * because it sets _distance, from which the sideways scatter is measured.
 */
#include "client/reserve/motion/JLightningBolt.h"

#include <algorithm>

#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/battle/actors/CompActor.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"
#include "engine/view/Lines.h"

COMPONENT(JLightningBolt, 30);  // when its ends have moved

Cord& JLightningBolt::Line() {
    if (!lineRenderer) lineRenderer = AddComponentOnly<Cord>(Object());
    return *lineRenderer;
}

void JLightningBolt::Init_TextureTile() {
    // At least one tile each way, or the scale below would divide by zero.
    textureRows = std::max(textureRows, 1), textureColumns = std::max(textureColumns, 1);
    Line().textureScale = {1 / float(textureColumns), 1 / float(textureRows)};
    // Each bolt has its own order of tiles, and takes no draw from the battle's chance.
    _randomGenerator = Random(uint64_t(Object().InstanceId()));
}

void JLightningBolt::Play() {
    JPlayUpdateMono::Play();
    _xOffsetAnimationStartedTime = CurrentTime();
    Line().from = Line().to = nullptr;
    Line().points.clear();
    _lineTimer = UpdateInterval(lineRendererUpdateInterval);
    _textureTimer = UpdateInterval(textureAnimationUpdateInterval);
    if (lineRendererSegmentCount == 1) Update_LineRenderer();
    DoUpdate();
}

void JLightningBolt::DoUpdate() {
    if (startTransform && endTransform) Stretch();
    // A bolt of one segment keeps the points that Play gave it; with more, they are thrown anew at
    // each interval, so the bolt flickers.
    if (_lineTimer.IsOnTime(CurrentTime()) && lineRendererSegmentCount > 1) Update_LineRenderer();
    if (_textureTimer.IsOnTime(CurrentTime())) Update_TextureOffset();
    // Comes after Update_TextureOffset, which sets both parts of the offset: the row chosen there
    // stays, and x is replaced.
    if (useXOffsetAnimation && IsTextureColumnsOne() && xOffsetAnimationDuration != 0) Scroll();
}

void JLightningBolt::Stretch() {
    Object().SetPosition(startTransform->Position() + startOffset);
    Vector3 way = endTransform->Position() + endOffset - Object().Position();
    // Ends that meet would give no direction to look along and a length of zero.
    if (IsNear(way, {})) way = {0, 0, 0.0001f};
    _distance = way.Length();
    Object().SetLocalScale({1, 1, _distance / CompActor::BASIC_SCALE()});
    Object().SetRotation(LookRotation(way));
}

void JLightningBolt::Update_LineRenderer() {
    Random& random = Random::Shared();
    std::vector<Vector3>& points = Line().points;
    points.clear();
    const int32_t count = std::max(lineRendererSegmentCount, 1);
    for (int32_t i = 0; i <= count; ++i) {
        float z = float(i) / float(count);
        // The two ends stay exactly at 0 and 1. With four segments and a factor of 0.25, point 1
        // lands between 0 and 0.5.
        if (i > 0 && i < count) z += random.NextFloat(-zAxisRandomFactor, zAxisRandomFactor);
        // Only z is stretched by the object's scale, so the sideways range has to be multiplied by
        // the length here.
        const float range = randomRangeCurve.Evaluate(z) * _distance;
        points.push_back({random.NextFloat(-range, range), random.NextFloat(-range, range), Clamp01(z)});
    }
}

void JLightningBolt::Update_TextureOffset() {
    const int32_t columns = std::max(textureColumns, 1), rows = std::max(textureRows, 1);
    int32_t tile = NextTile(rows * columns);
    // PingPong over a single tile steps to -1 and 1, and both are shown as tile 0. This also
    // catches an index left over from a larger grid.
    if (tile < 0 || tile >= rows * columns) tile = 0;
    const int32_t row = tile / columns;
    // With 4 columns and 2 rows, tile 5 is in row 1 and column 1, so the offset is 0.25, 0.5.
    Line().textureOffset = {float(tile % columns) / float(columns), float(row) / float(rows)};
}

int32_t JLightningBolt::NextTile(int32_t count) {
    if (textureAnimationMode == TextureAnimationMode::None) return 0;
    if (textureAnimationMode == TextureAnimationMode::Random) return _randomGenerator.NextInt(0, count);
    int32_t& next = _animationOffsetIndex;
    const int32_t tile = next;
    if (textureAnimationMode == TextureAnimationMode::Loop) {
        if (++next >= count) next = 0;
    } else if ((next += _animationPingPongDirection) >= count) {
        // Turns round without showing the end tile twice: four tiles go 0, 1, 2, 3, 2, 1, 0, 1.
        next = count - 2, _animationPingPongDirection = -1;
    } else if (next < 0) {
        next = 1, _animationPingPongDirection = 1;
    }
    return tile;
}

void JLightningBolt::Scroll() {
    float u = std::fmod(CurrentTime() - _xOffsetAnimationStartedTime, xOffsetAnimationDuration);
    if (useXOffsetAnimationPositionCurve) u = xOffsetAnimationPositionCurve.Evaluate(u);
    Line().textureOffset.x = xOffsetAnimationInverseDirection ? u : 1 - u;
}
