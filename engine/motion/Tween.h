#pragma once

#include "engine/math/Color.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Playing.h"
#include "engine/objects/Component.h"

// Changes of values. A later change of the same field or place ends the earlier one, and so does a target that is
// hidden or destroyed meanwhile.

struct Timing {
    Ease ease = Ease::OutQuad;
    float delay = 0;      // seconds, before the first time
    int32_t times = 1;    // or kForever
    bool swings = false;  // every second time back
    Pace pace = Pace::ByPlace;

    FIELDS(Timing, ease, delay, times, swings, pace);
};

namespace detail {

/// Whose value changes.
struct Changed {
    Life life;
    const GameObject* object = nullptr;  // it, or that of a component

    template <class T> static Changed Of(const Ref<T>& target) {
        if constexpr (std::is_base_of_v<Component, T>)
            return {target.BoundLife(), target ? &target->Object() : nullptr};
        if constexpr (std::is_same_v<T, GameObject>) return {target.BoundLife(), target.Get()};
        return {target.BoundLife()};
    }
};

template <class Value> Playing TweenField(Changed whose, Value& field, Value goal, float seconds, const Timing& how);

/// A Callback<float> that remembers where its owner is.
struct ShareSetter {
    template <class F>
        requires std::is_constructible_v<Callback<float>, F>
    ShareSetter(F function) : set(std::move(function)), whose{set.Untyped().owner.life} {}
    template <class Owner, class F> ShareSetter(Owner* owner, F function) : ShareSetter(Ref<Owner>(owner), function) {}
    template <class Owner, class F>
    ShareSetter(const Ref<Owner>& owner, F function) : set(owner, std::move(function)), whose(Changed::Of(owner)) {}

    Callback<float> set;
    Changed whose;
};

}  // namespace detail

/// From what it is now. The field is a float, double, int32_t, int64_t, Vector2, Vector3 or Color.
template <class T, class Class, class Value>
Playing Tween(Ref<T> target, Value Class::* field, std::type_identity_t<Value> goal, float seconds, Timing how = {}) {
    return target ? detail::TweenField(detail::Changed::Of(target), (*target).*field, goal, seconds, how) : Playing();
}

template <class T, class Class, class Value>
Playing Tween(T* target, Value Class::* field, std::type_identity_t<Value> goal, float seconds, Timing how = {}) {
    return Tween(Ref<T>(target), field, goal, seconds, how);
}

/// `Tween({this, &Class::SetShare}, 0.3f)` calls it with the eased share in each frame, and last with that of the end.
Playing Tween(detail::ShareSetter set, float seconds, Timing how = {});

Playing MoveTo(Ref<GameObject> object, Vector3 localGoal, float seconds, Timing how = {});
Playing ScaleTo(Ref<GameObject> object, Vector3 localGoal, float seconds, Timing how = {});
