#pragma once

// Dragons, foes and bosses.

#include "engine/Motion.h"
#include "engine/motion/Figure.h"
