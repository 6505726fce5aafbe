#pragma once

#include "engine/objects/GameObject.h"

// How a script names and sees objects. A path is any ending of an object's own path; "tabs[1]" is the second of those
// that have this name in their parent. In a list, "row[0]" is the first row in sight, however far it has scrolled.

/// The shown objects that a path means, in hierarchy order.
std::vector<Ref<GameObject>> AllShownAt(std::string_view path);
/// Throws DriveError unless there is exactly one.
Ref<GameObject> ShownAt(std::string_view path);

/// "text", "color" or "target.x", of the first component that has it. Throws DriveError when none has.
std::string ValueOf(const GameObject& object, std::string_view field);

/// A line for each object with its classes and its text; hidden ones without what lies in them.
std::string TreeOf(const GameObject& object);
