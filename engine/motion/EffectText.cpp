/*
 * Turns lines of text into emitters, and an effect's emitters into lists of particles whose place,
 * size and colour follow from their age alone. Parse fills a map of effects. BurstOf looks one up
 * and, the first time, has a Scatterer draw all its looks from seeded random numbers. After that
 * nothing is simulated: whoever draws asks a particle for its state at an age, in any order.
 * Particles point to the emitters inside the map, so those must stay in place and unchanged while
 * a burst is in use.
 */
#include "engine/motion/EffectText.h"

#include <algorithm>
#include <random>
#include <utility>

#include <fmt/format.h>

#include "engine/math/ColorMath.h"
#include "engine/math/VectorMath.h"
#include "engine/motion/WordLine.h"
#include "engine/values/Strings.h"

namespace detail {
namespace {

// PlaceAt divides by the drag, so zero must not reach it. The price is small: without drag of its
// own a particle covers about 0.975 of its speed in the first second.
constexpr float kLeastDrag = 0.05f;

// Effects may start each other at their ends without end.
constexpr size_t kMostParticles = 2000;
// Counts the effect itself, so its ends can start others three times in a row. Particles of the
// last generation end without children.
constexpr int kMostGenerations = 4;

// The first number is the lower bound of the second, so a range cannot run backwards.
Emitter::Range ReadRange(WordLine& line, std::string_view what, float least) {
    const float first = line.Number(what, least);
    return {first, line.Number(what, first)};
}

// Reads at least one, since SpreadOver cannot work with an empty list. A word that begins with a
// letter is the next setting and is left for ReadEmitter. The end is asked for first, because an
// empty word has no front.
std::vector<float> ReadSizes(WordLine& line) {
    std::vector<float> sizes;
    do sizes.push_back(line.Number("a size", 0, 2000));
    while (!line.IsAtEnd() && !IsAsciiLetter(line.Peek().front()));
    return sizes;
}

std::vector<Color> ReadColors(WordLine& line) {
    std::vector<Color> colors;
    do {
        const std::string_view word = line.Word("a colour");
        // The first colour may have any form that ParseHtml takes. Later ones are only recognised
        // by their '#'; another word ends the list.
        if (!Color::ParseHtml(word, colors.emplace_back())) WordLine::Refuse(fmt::format("\"{}\" is no colour", word));
    } while (line.Peek().starts_with('#'));
    return colors;
}

// clang-format off
constexpr std::pair<std::string_view, void (*)(WordLine&, Emitter&)> kWords[] = {
    {"count",   [](WordLine& line, Emitter& e) { e.count = int32_t(line.Number("count", 1, kMostParticles)); }},
    {"over",    [](WordLine& line, Emitter& e) { e.over = line.Number("over", 0); }},
    {"delay",   [](WordLine& line, Emitter& e) { e.delay = line.Number("delay", 0); }},
    {"life",    [](WordLine& line, Emitter& e) { e.life = ReadRange(line, "life", 0.001f); }},
    {"from",    [](WordLine& line, Emitter& e) { e.from = {line.Number("x"), line.Number("y")};
                                                 e.radius = line.Number("the radius", 0); }},
    {"speed",   [](WordLine& line, Emitter& e) { e.speed = ReadRange(line, "speed", 0); }},
    {"toward",  [](WordLine& line, Emitter& e) { e.direction = line.Number("the direction");
                                                 e.width = line.Number("the width", 0, 360); }},
    {"gravity", [](WordLine& line, Emitter& e) { e.gravity = line.Number("gravity"); }},
    {"drag",    [](WordLine& line, Emitter& e) { e.drag = line.Number("drag", 0); }},
    {"size",    [](WordLine& line, Emitter& e) { e.sizes = ReadSizes(line); }},
    {"colour",  [](WordLine& line, Emitter& e) { e.colors = ReadColors(line); }},
    {"turn",    [](WordLine& line, Emitter& e) { e.startTurn = line.Number("the start angle");
                                                 e.spin = line.Number("the degrees a second"); }},
    {"gather",  [](WordLine& line, Emitter& e) { e.gather = line.Number("gather", 0, 0.99f); }},
    {"end",     [](WordLine& line, Emitter& e) { e.end = line.Word("the effect at the end"); }},
};
// clang-format on

Emitter ReadEmitter(WordLine& line) {
    const std::string picture(line.Word("the picture"));
    // A bare name is looked for in fx: "spark" becomes "fx/spark", while "icons/coin" stays as it
    // is.
    Emitter emitter{.picture = picture.find('/') != std::string::npos ? picture : "fx/" + picture};
    while (!line.IsAtEnd()) {
        const std::string_view word = line.Word("a word");
        const auto* row = std::ranges::find(kWords, word, [](const auto& known) { return known.first; });
        // The row is past the end of the table here, so the call below relies on Refuse not
        // returning.
        if (row == std::end(kWords)) WordLine::Refuse(fmt::format("an emitter has no \"{}\"", word));
        // Each setting assigns, so a word that comes twice in a line counts as it was given last.
        row->second(line, emitter);
    }
    return emitter;
}

// The values stand at equal distances over the share from 0 to 1. With three values, 0.75 gives
// place 1.5, halfway between the second and the third. At 1 `before` is already the last index,
// and the min keeps the next one inside the list.
template <class Value> Value SpreadOver(const std::vector<Value>& values, float share) {
    const float place = Clamp01(share) * float(values.size() - 1);
    const size_t before = size_t(place);
    return LerpUnclamped(values[before], values[std::min(before + 1, values.size() - 1)], place - float(before));
}

// Since y points down, 90 is downwards and -90 upwards.
Vector2 Towards(float degrees) { return {std::cos(ToRadians(degrees)), std::sin(ToRadians(degrees))}; }

}  // namespace

Vector2 Particle::PlaceAt(float age, std::optional<Vector2> goal) const {
    // Solves the flight under drag in closed form, so any age can be asked for without the steps
    // before it. `glide` is the time that the starting speed is still worth: it nears 1 / drag as
    // the age grows. expm1 keeps it exact when drag * age is tiny.
    const float drag = std::max(kLeastDrag, emitter->drag), glide = -std::expm1(-drag * age) / drag;
    const Vector2 flight = velocity * glide + Vector2{0, emitter->gravity * (age - glide) / drag};
    if (!goal) return start + flight;
    // One born at a goal flies relative to where the goal is now, so it follows when that moves.
    const Vector2 place = (fromGoal ? *goal + *fromGoal : start) + flight;
    // The pull goes from 0 at the `gather` share of life to 1 at its end, then is smoothed. With
    // gather 0.6 and 0.7 of life gone it is 0.25, which moves the particle 0.15625 of the way. At
    // the end it is exactly at the goal, whatever its flight.
    const float pull = emitter->gather ? InverseLerp(*emitter->gather, 1, age / life) : 0;
    return LerpUnclamped(place, *goal, pull * pull * (3 - 2 * pull));
}

// SpreadOver clamps the share, so an age outside of the life gives the first or the last size;
// colours do likewise.
float Particle::SizeAt(float age) const { return SpreadOver(emitter->sizes, age / life); }

Color Particle::ColorAt(float age) const { return SpreadOver(emitter->colors, age / life); }

/// Chooses the particles of one look, the same ones on every machine.
class EffectText::Scatterer {
public:
    // The seed depends on the look alone, so a look comes out the same whenever it is made.
    Scatterer(const EffectText& text, uint32_t look) : _text(text), _random(look + 1) {}

    Burst Scatter(const Kind& kind) {
        Add(kind, {});
        // `begin` is kept from one generation to the next, and `end` is fixed before children are
        // added. So each pass goes through just those that the pass before has added.
        for (size_t begin = 0, generation = 1; generation < kMostGenerations; ++generation) {
            for (const size_t end = _particles.size(); begin < end; ++begin) AddChildrenOf(_particles[begin]);
        }
        if (_particles.empty()) return {};
        const auto [first, last] = std::ranges::minmax_element(_particles, {}, &Particle::End);
        // Asks whether `gather` was given, not whether it is above 0: gathering from birth counts
        // too.
        const bool hasGoal = std::ranges::any_of(
            _particles, [](const Particle& particle) { return particle.emitter->gather || particle.fromGoal; });
        return {_particles, first - _particles.begin(), first->End(), last->End(), hasGoal};
    }

private:
    struct Source {
        float second = 0;
        Vector2 place;
        std::optional<Vector2> fromGoal;
    };

    // Taken by value: a reference into _particles would dangle as soon as Add makes the list grow.
    void AddChildrenOf(Particle parent) {
        const auto kind = _text._effects.find(parent.emitter->end);
        // An end that names no effect of this text starts nothing.
        if (kind == _text._effects.end()) return;
        Source source{parent.End(), parent.PlaceAt(parent.life, std::nullopt)};
        // With the goal at zero, the result is the distance from the goal. It is zero for a parent
        // that gathers, so its children start at the goal itself.
        if (parent.emitter->gather || parent.fromGoal) source.fromGoal = parent.PlaceAt(parent.life, Vector2());
        Add(kind->second, source);
    }

    void Add(const Kind& kind, const Source& source) {
        for (const Emitter& emitter : kind.emitters) {
            for (int32_t i = 0; i < emitter.count && _particles.size() < kMostParticles; ++i) Add(emitter, i, source);
        }
    }

    void Add(const Emitter& emitter, int32_t number, const Source& source) {
        // Steps of the golden ratio fill the width evenly for any count, without chance. Numbers
        // 0, 1 and 2 give 0, about -0.76 and 0.47, so the first flies straight ahead.
        const float side = std::fmod(0.618034f * float(number) + 0.5f, 1.f) * 2 - 1;
        const Vector2 around = Towards(Between({0, 360}));
        // The root spreads the starts evenly over the disc's area; without it they would crowd at
        // the centre.
        const Vector2 start = emitter.from + around * (emitter.radius * std::sqrt(Between({0, 1})));
        // Members are initialised in this order, so life, speed and spin draw their random numbers
        // in turn. Another order would change every look. Births are spread with the last one
        // before `over` is up: four over 1 second come at 0, 0.25, 0.5 and 0.75.
        _particles.push_back({
            .emitter = &emitter,
            .birth = source.second + emitter.delay + emitter.over * float(number) / float(emitter.count),
            .life = Between(emitter.life),
            .start = source.place + start,
            .velocity = Towards(emitter.direction + side * emitter.width / 2) * Between(emitter.speed),
            .turn = side * emitter.startTurn,
            .spin = Between({-emitter.spin, emitter.spin}),
            .fromGoal = source.fromGoal ? std::optional(*source.fromGoal + start) : std::nullopt,
        });
    }

    // The upper 24 bits fit a float exactly, which gives a share from 0 to just below 1. The
    // standard distributions may differ between libraries, so none is used.
    float Between(Emitter::Range range) {
        return LerpUnclamped(range.least, range.most, float(_random() >> 8) / 0x1p24f);
    }

    const EffectText& _text;
    std::mt19937 _random;
    std::vector<Particle> _particles;
};

EffectText EffectText::Parse(std::string_view text, std::string_view path) {
    EffectText read;
    std::string name;  // of the effect whose lines these are
    const auto readLine = [&](WordLine& line) {
        if (line.Skip("effect")) {
            // Cleared before the new name is read: if that fails, the callback below must not
            // erase the effect before it, which is complete.
            name.clear();
            name = line.Word("the effect's name");
            // A second effect of the same name replaces the first.
            read._effects[name] = {};
        } else {
            if (name.empty()) WordLine::Refuse(fmt::format("\"{}\" stands in no effect", line.Peek()));
            read._effects[name].emitters.push_back(ReadEmitter(line));
        }
    };
    // Forgets the name along with the effect, so its remaining lines are refused too, up to the
    // next "effect".
    WordLine::ReadAll(text, path, readLine, [&] { read._effects.erase(std::exchange(name, {})); });
    return read;
}

const Burst& EffectText::BurstOf(std::string_view effect, uint32_t look) const {
    static const Burst kEmpty;
    const auto found = _effects.find(effect);
    if (found == _effects.end()) return kEmpty;
    // All looks are made at once, so the list does not grow later and move a burst that somebody
    // refers to.
    std::vector<Burst>& looks = found->second.looks;
    while (looks.size() < kLooks) looks.push_back(Scatterer(*this, uint32_t(looks.size())).Scatter(found->second));
    return looks[look % kLooks];
}

}  // namespace detail
