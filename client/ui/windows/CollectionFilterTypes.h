#pragma once

#include "engine/base/Names.h"

// What the collection window shows. Apart from its popup, since the preferences store them.

enum class SkinCollectionFilterType { All, Active, UnActive };
NAMES(SkinCollectionFilterType, All, Active, UnActive);

enum class CharacterCollectionFilterType { All, Active, UnActive };
NAMES(CharacterCollectionFilterType, All, Active, UnActive);
