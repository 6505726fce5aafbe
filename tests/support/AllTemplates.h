#pragma once

#include "engine/objects/GameObject.h"

/// The originals of all templates, but for parts that can't be built without their whole, which has them.
std::vector<Ref<GameObject>> AllTemplates(const std::string& folder = "templates");
