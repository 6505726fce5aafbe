#pragma once

#include <gmock/gmock.h>

#include "engine/math/VectorMath.h"

inline void PrintTo(Vector3 v, std::ostream* out) { *out << '(' << v.x << ", " << v.y << ", " << v.z << ')'; }

MATCHER_P3(IsAbout, x, y, z, "") { return Distance(arg, Vector3{float(x), float(y), float(z)}) < 1e-3f; }
