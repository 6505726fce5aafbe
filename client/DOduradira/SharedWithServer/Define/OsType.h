#pragma once

#include "engine/base/Names.h"

enum class OsType { ANDROID, IOS };
NAMES(OsType, ANDROID, IOS);
