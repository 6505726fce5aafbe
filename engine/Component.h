#pragma once

// All that a component of the client is written against.

#include "engine/base/Log.h"
#include "engine/objects/Component.h"
#include "engine/objects/Listeners.h"
#include "engine/templates/Scene.h"
#include "engine/templates/Templates.h"
