#pragma once

#include "engine/objects/GameObject.h"

/// Puts it so far ahead of the target.
void TranslateTargetForward(Ref<GameObject> object, Ref<GameObject> target, float distance);
/// Turns its back to the point, unless it stands there.
void LookAtReverse(Ref<GameObject> object, Vector3 point);
/// The local position that puts `to` where `from` is. For a `to` without a parent, its own position.
Vector3 LocalToLocalPosition(Ref<GameObject> from, Ref<GameObject> to);

/// The first below it, depth first, whose name contains the text.
Ref<GameObject> DeepFind(Ref<GameObject> object, std::string_view text);

// To zero, no turn and a scale of 1: in its parent, or in the world.
void InitTransform(Ref<GameObject> object, bool local);  // a local one also loses its layout's offset
void InitPosition(Ref<GameObject> object, bool local);
void InitRotation(Ref<GameObject> object, bool local);
void InitScale(Ref<GameObject> object);

/// Puts its pivot so far from its anchors: the offset of its layout, to which no local position is then added.
void SetAnchoredPosition(Ref<GameObject> object, Vector2 position);
/// Makes it fill its parent.
void Expand(Ref<GameObject> object);
/// From its left lower corner to its right upper one.
Rect Get_WorldRect(Ref<GameObject> object);
/// From its parent's pivot, without its own scale and turn.
Rect Get_LocalRect(Ref<GameObject> object);
