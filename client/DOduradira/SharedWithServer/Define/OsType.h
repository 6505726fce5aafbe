#pragma once

#include "engine/base/Names.h"

enum class OsType { ANDROID, IOS };
NAMES(OsType, ANDROID, IOS);

enum class AuthPlatformType { Editor, Market };
NAMES(AuthPlatformType, Editor, Market);
