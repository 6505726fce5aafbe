#pragma once

// What moves by itself: changes of values, and clips on objects.

#include "engine/Component.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
