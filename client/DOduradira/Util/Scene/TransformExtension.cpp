/*
 * Places, turns, measures and searches game objects, in the world or in their parent's space. A
 * layout can add its own share to an object's local position, so the conversions start from the
 * world position and take that share into account. The initialising calls build on each other: the
 * full one runs those for position, rotation and scale in turn.
 */
#include "client/DOduradira/Util/Scene/TransformExtension.h"

#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

namespace {

/// Of its pivot, with what its layout adds to the local position.
Vector3 PositionInParent(const GameObject& object) {
    const Ref<GameObject> parent = object.Parent();
    return parent ? parent->ToLocal(object.Position()) : object.Position();
}

/// The left lower one, from its own pivot.
Vector2 CornerOf(const GameObject& object) { return -object.Size() * object.GetLayout().pivot; }

}  // namespace

void TranslateTargetForward(Ref<GameObject> object, Ref<GameObject> target, float distance) {
    object->SetPosition(target->Position() + target->Forward() * distance);
}

void LookAtReverse(Ref<GameObject> object, Vector3 point) {
    // Facing along the line from the point to the object leaves the point behind it. At the point
    // itself that line has no direction to turn to.
    if (!IsNear(object->Position(), point)) object->SetRotation(LookRotation(object->Position() - point));
}

Vector3 LocalToLocalPosition(Ref<GameObject> from, Ref<GameObject> to) {
    if (!to->Parent()) return to->Position();
    // The bracket is the layout's share, taken off because the layout adds it again. With a share
    // of 10 and a goal at 30 in the parent, the local position is 20.
    return to->Parent()->ToLocal(from->Position()) - (PositionInParent(*to) - to->LocalPosition());
}

Ref<GameObject> DeepFind(Ref<GameObject> object, std::string_view text) {
    // Each child's whole branch is searched before its next sibling. The name of the starting
    // object is not tested.
    for (const auto& child : object->OwnedChildren()) {
        if (child->name.find(text) != std::string::npos) return *child;
        if (const Ref<GameObject> found = DeepFind(*child, text)) return found;
    }
    return nullptr;
}

void InitTransform(Ref<GameObject> object, bool local) {
    // This keeps the local z, which InitPosition then clears.
    if (local) SetAnchoredPosition(object, {});
    InitPosition(object, local);
    InitRotation(object, local);
    InitScale(object);
}

void InitPosition(Ref<GameObject> object, bool local) {
    local ? object->SetLocalPosition({}) : object->SetPosition({});
}

void InitRotation(Ref<GameObject> object, bool local) {
    local ? object->SetLocalRotation({}) : object->SetRotation({});
}

void InitScale(Ref<GameObject> object) { object->SetLocalScale(Vector3::kOne); }

void SetAnchoredPosition(Ref<GameObject> object, Vector2 position) {
    Layout layout = object->GetLayout();
    layout.offset = position;
    object->SetLayout(layout);
    // Only z survives, since a local x or y would be added to the offset.
    object->SetLocalPosition({0, 0, object->LocalPosition().z});
}

void Expand(Ref<GameObject> object) {
    // Replaces the whole layout, so an earlier offset or pivot does not survive.
    object->SetLayout({.anchors = {0, 0, 1, 1}});
    object->SetLocalPosition({});
    object->isPlacedByHand = true;
}

Rect Get_WorldRect(Ref<GameObject> object) {
    // Converting both corners brings in scale and turn. The size is their difference, so it is
    // negative along an axis where the turn swaps them.
    const Vector3 first = object->ToWorld(WithZ(CornerOf(*object), 0));
    const Vector3 last = object->ToWorld(WithZ(CornerOf(*object) + object->Size(), 0));
    return {first.x, first.y, last.x - first.x, last.y - first.y};
}

Rect Get_LocalRect(Ref<GameObject> object) {
    // For a size of 100 by 40, a pivot in the middle and a position of (10, 0), the corner is
    // (-40, -20).
    const Vector2 corner = PositionInParent(*object).XY() + CornerOf(*object);
    return {corner.x, corner.y, object->Size().x, object->Size().y};
}
