#pragma once

#include "engine/base/Callback.h"
#include "engine/math/Vector.h"
#include "engine/motion/Playing.h"

class Button;
class GameObject;
class Gauge;
class Slider;

/// Either may be empty. Each call adds to those before.
void BindingButton(Ref<Button> button, Callback<> onPressDown, Callback<> onPressUp);

/// Moves a value from 0 to 1 evenly, in game time, in place of any routine of that widget. With `loop` a lower value is
/// reached by filling up first and starting again from 0, which takes the duration twice.
void SetValue(Ref<Slider> slider, float value, float duration, bool loop);
void SetValue(Ref<Gauge> gauge, float value, float duration, bool loop);

/// Moves its anchored position there in jumps, at least one. `snapping` rounds the way and the jumps to whole units.
Playing DoAnchorJump(Ref<GameObject> element, Vector2 endValue, float jumpPower, int32_t numJumps, float duration,
                     bool snapping = false);
/// Jumps so on the battlefield, where the ground runs along z and up is -x. The x of `endValue` is such a height: it
/// lands at its negative. Its y stays.
Playing DOJump2D(Ref<GameObject> object, Vector3 endValue, float jumpPower, int32_t numJumps, float duration,
                 bool snapping = false);

/// Ends with the task, whatever its outcome.
template <class Task> Routine WaitForTaskCompletion(Task task) {
    co_await Until([&task] { return task.IsDone(); });
}
