#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Picture.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"

namespace detail {

/// One line of an effect, as the head of fx/effects.txt explains it.
struct Emitter {
    struct Range {
        float least, most;
    };

    std::string picture;
    int32_t count = 1;
    float over = 0, delay = 0;
    Range life{1, 1}, speed{0, 0};
    Vector2 from;
    float radius = 0;
    float direction = -90, width = 360;
    float gravity = 0, drag = 0;
    std::vector<float> sizes{32};
    std::vector<Color> colors{Color()};
    float startTurn = 0, spin = 0;
    std::optional<float> gather;
    std::string end;

    /// The picture as it was last drawn: most particles of a frame have the same size.
    struct Drawn {
        Picture picture;
        uint32_t revision = 0;
    };
    mutable Drawn drawn;
};

/// All that is chosen for it at random. Where it is follows from this and the time. Units, with y down.
struct Particle {
    const Emitter* emitter;
    float birth, life;
    Vector2 start, velocity;
    float turn, spin;
    std::optional<Vector2> fromGoal;  // its start, if it is born of one that has gathered at a goal

    float End() const { return birth + life; }
    Vector2 PlaceAt(float age, std::optional<Vector2> goal) const;
    float SizeAt(float age) const;
    Color ColorAt(float age) const;
};

/// One of the looks of an effect, with the effects that start where its particles end.
struct Burst {
    std::vector<Particle> particles;       // in drawing order
    std::optional<size_t> first;           // the one that ends first
    float firstEnd = 0.3f, length = 0.3f;  // so long takes an effect that nobody has made
    bool hasGoal = false;                  // else it looks the same wherever that is
};

/// A file of effects.
class EffectText {
public:
    static constexpr uint32_t kLooks = 8;

    /// An effect with a broken line is left out.
    static EffectText Parse(std::string_view text, std::string_view path);

    /// Lasts as long as this text. One without particles for an effect that it does not have.
    const Burst& BurstOf(std::string_view effect, uint32_t look) const;

private:
    struct Kind {
        std::vector<Emitter> emitters;
        mutable std::vector<Burst> looks;  // made when first asked for
    };
    class Scatterer;

    std::map<std::string, Kind, std::less<>> _effects;
};

}  // namespace detail
