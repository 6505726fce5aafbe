/*
 * Plays particle effects, either for an Effect component or loose on the spot given to ShowEffect.
 * A run holds a burst and a clock; the place, size and colour of a particle are computed from its
 * age whenever somebody draws or reads them. An Effect keeps its present run in _now, and
 * MoveParticles stores world shifts beside it, which reading and drawing add. Shifts belong to
 * particles by their number in the burst.
 */
#include "engine/motion/Effect.h"

#include <algorithm>

#include "engine/draw/Draw.h"
#include "engine/draw/Memo.h"
#include "engine/math/Scalars.h"
#include "engine/motion/EffectText.h"
#include "engine/motion/Motion.h"
#include "engine/motion/MotionTexts.h"
#include "engine/values/Numbers.h"
#include "engine/view/Overlay.h"

using detail::MotionTexts;
using detail::Particle;

COMPONENT(Effect);

namespace {

/// In the units of an effect that is drawn at `origin`. None when nobody sees it.
std::optional<Vector2> PlaceOfGoal(const Ref<GameObject>& goal, Vector2 origin, float pixelsPerUnit) {
    const std::optional<Sight> sight = goal && pixelsPerUnit != 0 ? SightOf(*goal) : std::nullopt;
    if (!sight) return std::nullopt;
    const Vector2 way = sight->ToPixel(goal->Position()) - origin;
    // A negative pixelsPerUnit mirrors x but not y, and DrawParticles multiplies by the same
    // signs. At -50, a way of (100, 50) pixels becomes (-2, 1) units.
    return Vector2{way.x / pixelsPerUnit, way.y / std::abs(pixelsPerUnit)};
}

/// Of the largest size that the emitter's particles reach.
Picture PictureOf(const detail::Emitter& emitter, float pixelsPerUnit) {
    const float height = std::clamp(std::ranges::max(emitter.sizes) * std::abs(pixelsPerUnit), 8.f, 512.f);
    const int32_t rounded = CeilToInt(Visual::SizeStep(height));
    auto& [picture, revision] = emitter.drawn;
    // The picture is kept with the emitter and loaded anew only if there is none yet, or the
    // height or the revision has changed.
    if (std::exchange(revision, detail::MemoRevision()) != detail::MemoRevision() || picture.height != rounded ||
        !picture)
        picture = Draw::Load(emitter.picture, 0, rounded);
    return picture;
}

/// A name, a look and a time: where its particles are is computed when they are drawn.
class EffectRun : public detail::Motion {
public:
    static const EffectRun& Of(const Playing& playing) { return static_cast<EffectRun&>(*playing.Record()); }

    size_t ParticleCount() const { return _burst.particles.size(); }

    /// `visit(number, particle, age)`
    void ForEachLiving(auto visit) const {
        const float second = Time();
        for (size_t number = 0; number < ParticleCount(); ++number) {
            const Particle& particle = _burst.particles[number];
            // Born at 0.2 with a life of 1, a particle is visited from 0.2 until just before 1.2.
            // The number counts the unborn and the dead too, so that it can index _shifts.
            if (const float age = second - particle.birth; age >= 0 && age < particle.life)
                visit(number, particle, age);
        }
    }

    /// `moved(number, pixel)` says where one is drawn that would be at that pixel.
    void DrawParticles(Vector2 origin, float pixelsPerUnit, Rgba tint, const Ref<GameObject>& goalObject,
                       float lengthScale, auto moved) const {
        const std::optional<Vector2> goal =
            _burst.hasGoal ? PlaceOfGoal(goalObject, origin, pixelsPerUnit) : std::nullopt;
        const Vector2 toPixels{pixelsPerUnit, std::abs(pixelsPerUnit)};
        const detail::Emitter* emitter = nullptr;
        Picture picture;
        ForEachLiving([&](size_t number, const Particle& particle, float age) {
            // Looked up only when the emitter differs from that of the particle visited before.
            if (std::exchange(emitter, particle.emitter) != particle.emitter)
                picture = PictureOf(*emitter, pixelsPerUnit);
            const float turn = ToRadians(particle.turn + particle.spin * age);
            const Vector2 half = Vector2{std::cos(turn), std::sin(turn)} * (particle.SizeAt(age) / 2);
            // The size is the height, and the width follows from the picture's shape: 64 by 32
            // pixels at size 1 and lengthScale 1 is 2 units wide. Mirroring comes after the turn,
            // so the turn is mirrored as well.
            const Vector2 right = half * toPixels * (picture.Size().x / picture.Size().y * lengthScale);
            const Vector2 down = Vector2{-half.y, half.x} * toPixels;
            const Vector2 middle = moved(number, origin + particle.PlaceAt(age, goal) * toPixels);
            Draw::Quad(picture,
                       {middle - right - down, middle + right - down, middle + right + down, middle - right + down},
                       tint * Rgba::Of(particle.ColorAt(age)));
        });
    }

    Vector2 PlaceOfFirst(std::optional<Vector2> goal) const {
        // Without a first particle this is the origin until "first" is told, and then the goal if
        // there is one. Otherwise the clamped age holds the particle where it was born before its
        // birth, and at its last place after its life.
        if (!_burst.first) return _hasToldFirst ? goal.value_or(Vector2()) : Vector2();
        const Particle& first = _burst.particles[*_burst.first];
        return first.PlaceAt(std::clamp(Time() - first.birth, 0.f, first.life), goal);
    }

    bool HasTold(std::string_view event) const override { return _hasToldFirst && event == "first"; }

protected:
    EffectRun(std::string_view effect, bool repeats)
        : _text(MotionTexts::Effects()), _burst(_text->BurstOf(effect, MotionTexts::NextLook())), _repeats(repeats) {
        _length = _burst.length;
        GoTo(0);
    }

private:
    void GoTo(float second) {
        // A jump past firstEnd leaves "first" untold in this round; a jump exactly onto it does
        // not. Once told, it is not told again when the effect repeats.
        _awaitsFirst = !_hasToldFirst && second <= _burst.firstEnd;
        Plan(second, _awaitsFirst ? _burst.firstEnd : _length);
    }

    void OnDue() override {
        if (!_awaitsFirst) return _repeats ? GoTo(0) : End();
        // Noted and planned before it is told, since a listener may stop or move this run.
        _hasToldFirst = true;
        GoTo(_burst.firstEnd);
        TellEvent();
    }
    void OnSetTime(float second) override { GoTo(second); }
    void OnFinish() override { Plan(_length, kNever); }

    // Declared before _burst, whose initializer reads it, and held because _burst is a reference
    // got from it.
    std::shared_ptr<const detail::EffectText> _text;
    const detail::Burst& _burst;
    bool _repeats;
    bool _awaitsFirst = true, _hasToldFirst = false;
};

class OwnedRun final : public EffectRun, public detail::Recycled<OwnedRun> {
public:
    explicit OwnedRun(const Effect& owner) : EffectRun(owner.effect, owner.repeats) {
        // The run gets a pointer to the owner's speed, so it is first tied to the owner's life.
        DependOn(owner.PresentLife(), &owner.Object());
        Begin(IsReal(owner.pace, &owner.Object()), &owner.speed);
    }
};

class LooseRun final : public EffectRun, public Visual, public detail::Recycled<LooseRun> {
public:
    LooseRun(std::string_view effect, const GameObject& at, const EffectLook& look)
        : EffectRun(effect, false), _host(Overlay::Above(at)), _goal(look.goal) {
        // Taken once, so the effect does not follow the object when that moves. The goal, in
        // contrast, is looked up at each drawing.
        _stand = {.position = at.Position() + look.offset,
                  .scale = Vector3::kOne * look.scale,
                  .layer = at.layer,
                  .host = _host.Get()};
        order = look.order;
        SetSpeed(look.speed);
        Begin(_stand.host != nullptr);
    }

private:
    std::optional<Stand> Stands() override {
        // _stand keeps a plain pointer to the overlay, which is used only while the Ref still
        // gives the same one.
        return IsOver() || _stand.host != _host.Get() ? std::nullopt : std::optional(_stand);
    }
    void OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) override {
        DrawParticles(origin, pixelsPerUnit, tint, _goal, 1, [](size_t, Vector2 pixel) { return pixel; });
    }

    Stand _stand;
    Ref<Overlay> _host;
    Ref<GameObject> _goal;
};

}  // namespace

Playing ShowEffect(std::string_view effect, Ref<GameObject> at, EffectLook look) {
    return at ? Playing(*new LooseRun(effect, *at, look)) : Playing();
}

void Effect::OnEnable() {
    if (playsOnEnable && !_now) Play();
}

Playing Effect::Play() {
    if (!IsRunning()) return {};
    _now.Stop();
    // Shifts are numbered by the particles of the old burst and mean nothing to the new one.
    _shifts.clear();
    return _now = Playing(*new OwnedRun(*this));
}

/// In which an effect lies, facing whoever sees it.
struct Effect::Plane {
    explicit Plane(const Effect& effect)
        : sight(SightOf(effect.Object()).value_or(Sight())),
          origin(sight.ToPixel(effect.Object().Position())),
          distance(sight.DistanceOf(effect.Object().Position())),
          pixelsPerUnit(Stand::Of(effect.Object()).PixelsPerUnitFor(sight)),
          goal(PlaceOfGoal(effect.goal, origin, pixelsPerUnit)) {}

    Vector3 ToWorld(Vector2 place) const {
        return sight.FromPixel(origin + place * Vector2{pixelsPerUnit, std::abs(pixelsPerUnit)}, distance);
    }

    // Members are initialized in this order: the next three need the sight, and the goal needs
    // origin and pixelsPerUnit.
    Sight sight;
    Vector2 origin;
    float distance, pixelsPerUnit;
    std::optional<Vector2> goal;
};

Vector3 Effect::Rider() const {
    if (!_now.Record()) return Object().Position();
    const Plane plane(*this);
    return plane.ToWorld(EffectRun::Of(_now).PlaceOfFirst(plane.goal));
}

std::span<const Vector3> Effect::Shifts() const {
    // The clock stands before the moment of the shift when a new round has begun or the time was
    // set back; the shifts do not apply then.
    return _shifts.empty() || _now.Time() < _shiftedAt ? std::span<const Vector3>() : _shifts;
}

void Effect::ReadParticles(std::vector<Vector3>& places) const {
    places.clear();
    if (!_now) return;
    const Plane plane(*this);
    const std::span<const Vector3> shifts = Shifts();
    EffectRun::Of(_now).ForEachLiving([&](size_t number, const Particle& particle, float age) {
        places.push_back(plane.ToWorld(particle.PlaceAt(age, plane.goal)) +
                         (shifts.empty() ? Vector3() : shifts[number]));
    });
}

void Effect::MoveParticles(std::span<const Vector3> places) {
    if (!_now) return;
    const Plane plane(*this);
    const EffectRun& run = EffectRun::Of(_now);
    // Holds an entry for each particle of the burst, living or not, so that any number is a valid
    // index.
    _shifts.assign(run.ParticleCount(), {});
    _shiftedAt = _now.Time();
    auto place = places.begin();
    run.ForEachLiving([&](size_t number, const Particle& particle, float age) {
        // Places go to the living in the order in which ReadParticles lists them. Surplus places
        // are ignored, and particles without one get no shift. Each shift is measured from the
        // unshifted place and replaces the former: for a particle at 3, moves to 5 and then to 6
        // store 2 and then 3.
        if (place != places.end()) _shifts[number] = *place++ - plane.ToWorld(particle.PlaceAt(age, plane.goal));
    });
}

void Effect::OnDraw(Vector2 origin, float pixelsPerUnit, Rgba tint) {
    if (!_now) return;
    const std::span<const Vector3> shifts = Shifts();
    const Sight sight = shifts.empty() ? Sight() : Seen();
    const float distance = sight.DistanceOf(Object().Position());
    EffectRun::Of(_now).DrawParticles(
        origin, pixelsPerUnit, tint, goal, lengthScale, [&](size_t number, Vector2 pixel) {
            // Shifts are in world units, so the pixel is taken into the world at the object's
            // distance, moved there and brought back.
            return shifts.empty() ? pixel : sight.ToPixel(sight.FromPixel(pixel, distance) + shifts[number]);
        });
}
