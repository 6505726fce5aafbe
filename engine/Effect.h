#pragma once

// Particle effects.

#include "engine/Motion.h"
#include "engine/motion/Effect.h"
