/*
 * Animates bars and jumps, and binds press callbacks to buttons. The SetValue overloads share
 * Animate, which shows the value at once or starts a routine that moves it frame by frame. Both
 * jumps describe their path with Jumps, and a tween asks it for the place at each share of the
 * duration.
 */
#include "client/DOduradira/Util/Scene/QVExtension.h"

#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/DOduradira/Util/Scene/TransformExtension.h"
#include "engine/input/Pointer.h"
#include "engine/math/VectorMath.h"
#include "engine/motion/Tween.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Gauge.h"
#include "engine/widgets/Slider.h"

namespace {

// The two overloads let the templates below drive either kind of bar.
void Show(Slider& slider, float value) { slider.Set(value); }
void Show(Gauge& gauge, float value) { gauge.value = value; }

template <class Bar> Routine CR_Move(Ref<Bar> bar, float from, float to, float duration) {
    for (float elapsed = 0; elapsed < duration;) {
        elapsed += Time::Delta();
        // The last step shows the target itself, not a value past it: with a duration of 1 and
        // frames of 0.4, the shares are 0.4 and 0.8, then the target.
        Show(*bar, elapsed < duration ? Lerp(from, to, elapsed / duration) : to);
        co_await NextFrame();
    }
}

template <class Bar> Routine CR_SetValue(Ref<Bar> bar, float before, float after, float duration, bool loop) {
    // A fall from 0.8 to 0.2 is shown as a rise to 1 and then from 0 to 0.2. Each part takes the
    // full duration, so the whole takes twice as long.
    const bool wraps = loop && before > after;
    if (wraps) co_await CR_Move(bar, before, 1, duration);
    co_await CR_Move(bar, wraps ? 0 : before, after, duration);
}

template <class Bar> void Animate(Ref<Bar> bar, float before, float after, float duration, bool loop) {
    // An earlier animation would otherwise go on writing its own values. This stops all other
    // routines of the bar, too.
    bar->StopAllRoutines();
    // A bar that isn't running gets its final value directly, with no routine.
    if (duration <= 0 || !bar->IsRunning()) return Show(*bar, after);
    bar->StartRoutine(CR_SetValue(bar, before, after, duration, loop));
}

/// In a plane of its own: x is the way along the ground, y the height.
struct Jumps {
    Vector2 start, way;
    float power;
    int32_t count;
    bool snaps;

    Vector2 At(float share) const {
        // Goes from 0 to 1 and back once for each jump: with two, it is 1 at shares 0.25 and 0.75,
        // and 0 at 0, 0.5 and 1. A count below 1 makes one jump.
        const float upAndDown = PingPong(share * 2 * float(std::max(count, 1)), 1);
        const Vector2 place = start + Vector2{way.x * share, power * Eased(Ease::OutQuad, upAndDown)};
        const float rise = way.y * Eased(Ease::OutQuad, share);
        return snaps ? Vector2{std::rint(place.x), std::rint(place.y) + rise} : Vector2{place.x, place.y + rise};
    }
};

}  // namespace

void BindingButton(Ref<Button> button, Callback<> onPressDown, Callback<> onPressUp) {
    // A trigger already on the button is used again, and an empty callback adds no handler.
    const Ref<PointerTrigger> trigger = AddComponentOnly<PointerTrigger>(button->Object());
    if (onPressDown) trigger->onDown.Add(trigger, [onPressDown](const Pointer&) { onPressDown(); });
    if (onPressUp) trigger->onUp.Add(trigger, [onPressUp](const Pointer&) { onPressUp(); });
}

void SetValue(Ref<Slider> slider, float value, float duration, bool loop) {
    Animate(slider, slider->Value(), value, duration, loop);
}

void SetValue(Ref<Gauge> gauge, float value, float duration, bool loop) {
    Animate(gauge, gauge->value, value, duration, loop);
}

Playing DoAnchorJump(Ref<GameObject> element, Vector2 endValue, float jumpPower, int32_t numJumps, float duration,
                     bool snapping) {
    const Vector2 start = element->GetLayout().offset + element->LocalPosition().XY();
    // The path is fixed here: the tween holds a copy, so later moves of the element don't change
    // it.
    const Jumps jumps{start, endValue - start, jumpPower, numJumps, snapping};
    const auto place = [element, jumps](float share) { SetAnchoredPosition(element, jumps.At(share)); };
    return Tween({element, place}, duration);
}

Playing DOJump2D(Ref<GameObject> object, Vector3 endValue, float jumpPower, int32_t numJumps, float duration,
                 bool snapping) {
    const Vector2 start{object->Position().z, -object->Position().x};
    const Jumps jumps{start, Vector2{endValue.z, endValue.x} - start, jumpPower, numJumps, snapping};
    const auto place = [object, jumps](float share) {
        const Vector2 at = jumps.At(share);
        // The object's y is read anew at each step, so whatever else changes it keeps its effect.
        object->SetPosition({-at.y, object->Position().y, at.x});
    };
    return Tween({object, place}, duration);
}
