#pragma once

// Cameras, and what stands in the world besides figures and effects.

#include "engine/Component.h"
#include "engine/view/Backdrop.h"
#include "engine/view/BoxCollider.h"
#include "engine/view/Camera.h"
#include "engine/view/Follow.h"
#include "engine/view/Lines.h"
#include "engine/view/Sprite.h"
