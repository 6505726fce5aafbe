/*
 * Moves its object to a random offset from a pivot, by call, on enabling or in frames. Blink adds
 * the pivot's position to what DrawOffset returns, and rangeType decides which of the three ranges
 * that is drawn from. A flag that is cleared on each enabling makes the first frame blink once
 * even when blinkOnUpdate is off.
 */
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "engine/Component.h"
#include "engine/math/VectorMath.h"
#include "engine/values/Random.h"

/// Jumps to places around a pivot that are drawn at random.
class CompBlink : public Component {
public:
    enum class RangeType { Circle, Cube, Sphere };

    struct Radii {
        float minRadius = 0, maxRadius = 1;

        // With radii 2 and 5 it adds a draw between 0 and 3 to 2. The draw is even along the
        // radius, not over the area.
        float Draw() const { return minRadius + QVCommon::Rand(maxRadius - minRadius); }
        FIELDS(Radii, minRadius, maxRadius);
    };

    /// Between an inner and an outer box.
    struct CubeRange {
        Vector3 sizeMin, sizeMax = Vector3::kOne;

        FIELDS(CubeRange, sizeMin, sizeMax);
    };

    Ref<GameObject> pivotTransform;  // none: itself
    bool blinkOnEnable = false;
    bool blinkOnUpdate = false;  // in each frame; else only in the first after each enabling
    RangeType rangeType = RangeType::Circle;
    Radii circleRange, sphereRange;
    CubeRange cubeRange;

    // Without a pivot each jump starts from where the last one ended, so the object wanders.
    void Blink() { Object().SetPosition((pivotTransform ? *pivotTransform : Object()).Position() + DrawOffset()); }

    void OnEnable() override {
        if (blinkOnEnable) Blink();
        _isStartBlink = false;
    }
    void OnFrame() override {
        // The exchange stands first so that the flag is set even when blinkOnUpdate alone would
        // do.
        if (!std::exchange(_isStartBlink, true) || blinkOnUpdate) Blink();
    }

private:
    Vector3 DrawOffset() const {
        switch (rangeType) {
            case RangeType::Circle: {
                // Normalized, so that only the direction counts and the distance comes from the
                // radii. A y of 0 keeps the object at the pivot's height.
                const Vector2 direction = Normalized(Random::Shared().InUnitCircle());
                return Vector3{direction.x, 0, direction.y} * circleRange.Draw();
            }
            case RangeType::Cube:
                return {DrawSide(cubeRange.sizeMin.x, cubeRange.sizeMax.x),
                        DrawSide(cubeRange.sizeMin.y, cubeRange.sizeMax.y),
                        DrawSide(cubeRange.sizeMin.z, cubeRange.sizeMax.z)};
            case RangeType::Sphere: return Random::Shared().OnUnitSphere() * sphereRange.Draw();
        }
        return {};
    }

    // Sizes are full edge lengths, hence the halves: inner 2 and outer 6 give a distance between 1
    // and 3, then a sign by a coin toss.
    static float DrawSide(float inner, float outer) {
        const float distance = inner / 2 + QVCommon::Rand(outer / 2 - inner / 2);
        return QVCommon::Rand(2) == 0 ? -distance : distance;
    }

    bool _isStartBlink = false;

    FIELDS(CompBlink, pivotTransform, blinkOnEnable, blinkOnUpdate, rangeType, circleRange, sphereRange, cubeRange);
    ACTIONS(CompBlink, Blink);
};
NAMES(CompBlink::RangeType, Circle, Cube, Sphere);

COMPONENT(CompBlink);
