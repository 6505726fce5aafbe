/*
 * Changes a field, an object's place or scale, or the share given to a callback over time. Change
 * keeps the rounds, the easing and the rule of one change for each key, while its subclasses say
 * in Set what a share does. The functions at the end create one and call Start, which plans its
 * clock, begins it and returns the handle. Changes under way that have a key are linked in a table
 * shared by all of them.
 */
#include "engine/motion/Tween.h"

#include <algorithm>

#include "engine/math/ColorMath.h"
#include "engine/motion/Motion.h"
#include "engine/values/Numbers.h"

namespace detail {
namespace {

/// Goes from 0 to 1, as often as its timing says. Its clock counts all rounds, and the delay is before 0.
class Change : public Motion {
public:
    /// `key` is what it changes, of which there is one change at a time; null if that is unknown.
    Playing Start(Changed whose, const void* key, float seconds, const Timing& how) {
        // Holds the motion from here on, through all of Start.
        const Playing playing(*this);
        _length = seconds > 0 ? seconds : 0;
        _ease = how.ease;
        _swings = how.swings;
        // Forever needs a length: with none, the -1 falls to a single round, so the change still
        // comes to its end.
        _times = how.times == kForever && _length > 0 ? kNever : std::max(1, how.times);
        DependOn(whose.life, whose.object);
        // The clock starts below 0 by the delay. With a delay of 0.5 and two rounds of 0.3 seconds
        // it runs from -0.5 to 0.6.
        Plan(how.delay > 0 ? -how.delay : 0, _times * _length);
        Begin(IsReal(how.pace, whose.object));
        if (key) TakeOver(key);
        return playing;
    }

    float Time() const override {
        return HasEnded() ? _length : float(std::max(0.0, Seconds()) - RoundAt(Seconds()) * _length);
    }

protected:
    virtual void Set(float share) = 0;

private:
    /// Those under way that have a key, in chains by its hash.
    static Change*& ChainOf(const void* key) {
        static constinit std::array<Change*, 1024> chains{};
        // The shift leaves the top 10 bits of 64, thus 0 to 1023, which fits the 1024 chains. The
        // two numbers must change together.
        return chains[reinterpret_cast<uintptr_t>(key) * 0x9e3779b97f4a7c15 >> 54];
    }

    void TakeOver(const void* key) {
        Change* earlier = ChainOf(key);
        while (earlier && earlier->_key != key) earlier = earlier->_nextInChain;
        if (earlier) {
            TakeStepOf(*earlier);  // else one that is aimed anew in each frame would never move
            earlier->Stop();
        }
        // Set only on entering a chain, so OnOver can take a key as the sign that this change is
        // in one.
        _key = key;
        _nextInChain = std::exchange(ChainOf(key), this);
    }

    void OnOver() override {
        if (!_key) return;
        Change** link = &ChainOf(_key);
        while (*link != this) link = &(*link)->_nextInChain;
        *link = _nextInChain;
    }

    double RoundAt(double seconds) const {
        // The cap keeps the very end in the last round. With two rounds of 0.5 seconds, 1.0 would
        // be round 2; capped to 1, its share is (1.0 - 0.5) / 0.5 = 1. Times in the delay belong
        // to round 0.
        return seconds < _length || _length == 0 ? 0 : std::min(std::floor(seconds / _length), _times - 1);
    }

    bool GoesBack(double round) const { return _swings && std::fmod(round, 2) == 1; }

    void OnStep(double seconds) override {
        // During the delay the value stays untouched. A change without length has no share to
        // divide out and gets its value from OnDue.
        if (seconds < 0 || _length == 0) return;
        const double round = RoundAt(seconds);
        const float share = float(seconds - round * _length) / _length;
        // The share is turned round before the easing, so the way back retraces the curve of the
        // way there.
        Set(Eased(_ease, GoesBack(round) ? 1 - share : share));
    }

    void OnSetTime(float second) override {
        // Stays in the present round and moves only within it, then shows the value at once.
        Plan(RoundAt(Seconds()) * _length + second, _times * _length);
        OnStep(Seconds());
    }

    // Rounds count from 0, so an even number of swinging rounds ends back at 0: of two, the last
    // is round 1. The share is set without easing, to land exactly.
    void OnFinish() override { Set(GoesBack(_times - 1) ? 0 : 1); }

    void OnDue() override {
        OnFinish();
        End();
    }

    double _times = 1;
    Ease _ease = Ease::Linear;
    bool _swings = false;
    const void* _key = nullptr;
    Change* _nextInChain = nullptr;
};

template <class Value> Value Mix(Value from, Value goal, float share) {
    // The sum below could miss the goal by a rounding error.
    if (share == 1) return goal;
    if constexpr (std::is_integral_v<Value>) {
        // The difference is taken in double, where that of two far apart integers cannot overflow.
        // From 3 to 10 at a share of 0.5, 3.5 is rounded to 4 and gives 7.
        return from + Saturate<Value>(std::round((double(goal) - double(from)) * share));
    } else if constexpr (std::is_same_v<Value, Color>) {
        return LerpUnclamped(from, goal, share);
    } else {
        return from + (goal - from) * share;
    }
}

template <class Value> class FieldChange final : public Change, public Recycled<FieldChange<Value>> {
public:
    // The start value is read at creation, thus before any delay has passed.
    FieldChange(Value& field, Value goal) : _field(field), _from(field), _goal(goal) {}

private:
    void Set(float share) override { _field = Mix(_from, _goal, share); }

    Value& _field;
    Value _from, _goal;
};

template <auto kSetter> class PlaceChange final : public Change, public Recycled<PlaceChange<kSetter>> {
public:
    PlaceChange(GameObject& object, Vector3 from, Vector3 goal) : _object(object), _from(from), _goal(goal) {}

private:
    void Set(float share) override { (_object.*kSetter)(Mix(_from, _goal, share)); }

    GameObject& _object;
    Vector3 _from, _goal;
};

class ShareChange final : public Change, public Recycled<ShareChange> {
public:
    explicit ShareChange(Callback<float> set) : _set(std::move(set)) {}

private:
    void Set(float share) override { _set(share); }

    Callback<float> _set;
};

}  // namespace

template <class Value> Playing TweenField(Changed whose, Value& field, Value goal, float seconds, const Timing& how) {
    return (new FieldChange<Value>(field, goal))->Start(whose, &field, seconds, how);
}

// The template's body is in this file, so a further type of value needs its own line here to link.
template Playing TweenField(Changed, float&, float, float, const Timing&);
template Playing TweenField(Changed, double&, double, float, const Timing&);
template Playing TweenField(Changed, int32_t&, int32_t, float, const Timing&);
template Playing TweenField(Changed, int64_t&, int64_t, float, const Timing&);
template Playing TweenField(Changed, Vector2&, Vector2, float, const Timing&);
template Playing TweenField(Changed, Vector3&, Vector3, float, const Timing&);
template Playing TweenField(Changed, Color&, Color, float, const Timing&);

}  // namespace detail

Playing Tween(detail::ShareSetter set, float seconds, Timing how) {
    // Without a function there is nothing to start. The null key below means that changes by
    // callback do not end one another.
    if (!set.set) return {};
    return (new detail::ShareChange(std::move(set.set)))->Start(set.whose, nullptr, seconds, how);
}

// An object's place and scale are no fields to point to: its first two bytes stand for them.

Playing MoveTo(Ref<GameObject> object, Vector3 localGoal, float seconds, Timing how) {
    if (!object) return {};
    return (new detail::PlaceChange<&GameObject::SetLocalPosition>(*object, object->LocalPosition(), localGoal))
        ->Start({object.BoundLife(), object.Get()}, object.Get(), seconds, how);
}

Playing ScaleTo(Ref<GameObject> object, Vector3 localGoal, float seconds, Timing how) {
    if (!object) return {};
    // One byte further than the key of MoveTo, so a move and a scaling of one object run side by
    // side, while a second scaling ends the first.
    return (new detail::PlaceChange<&GameObject::SetLocalScale>(*object, object->LocalScale(), localGoal))
        ->Start({object.BoundLife(), object.Get()}, reinterpret_cast<const char*>(object.Get()) + 1, seconds, how);
}
