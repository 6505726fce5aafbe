/*
 * Turns an object's local place and layout into its place and size in the world, and back again
 * for the setters. Marking runs down the tree and computing runs up it: a reader that finds its
 * flag set first has its parent brought up to date. So no computed object lies below a marked one,
 * and marking may stop at the first object that is already marked.
 */
#include <algorithm>
#include <utility>

#include "engine/objects/Component.h"

// Places in the world are kept. A setter marks all below as moved, and the next reader computes them.

namespace {

/// Along an axis that is scaled to nothing, every value is as good as 0.
Vector3 Unscaled(Vector3 value, Vector3 scale) {
    const auto divide = [](float a, float b) { return b != 0 ? a / b : 0; };
    return {divide(value.x, scale.x), divide(value.y, scale.y), divide(value.z, scale.z)};
}

}  // namespace

void GameObject::MarkTreeMoved() {
    _hasMoved = true;
    for (const auto& child : _children) child->MarkMoved();
}

void GameObject::FindOwnCanvas() {
    _hasCanvas = std::ranges::any_of(_components, [](const auto& component) { return component->Class().IsCanvas(); });
    MarkMoved();
}

void GameObject::ComputePlace() const {
    _hasMoved = false;
    _isOnCanvas = _hasCanvas || (_parent && _parent->IsOnCanvas());
    if (!_parent) {
        _world = _local;
        _size = _layout.size;
        return;
    }
    // This call also refreshes the parent's _size, which the next line reads directly.
    const Place& above = _parent->InWorld();
    _size = _parent->_size * _layout.anchors.Size() + _layout.size;
    _world = {_parent->ToWorld(PlaceByLayout() + _local.position), above.rotation * _local.rotation,
              above.scale * _local.scale};
}

/// Of its pivot, from its parent's pivot.
Vector3 GameObject::PlaceByLayout() const {
    // With anchors {0, 1, 0, 0} and a parent of 200 by 100 whose pivot is its middle, share is
    // (-0.5, 0.5), which leads to (-100, 50), the upper left corner.
    const Vector2 share = _layout.anchors.Corner() + _layout.anchors.Size() * _layout.pivot - _parent->_layout.pivot;
    const Vector2 place = _parent->Size() * share + _layout.offset + _parent->_childShift;
    return {place.x, place.y, 0};
}

// Takes off what ComputePlace will add, the parent's place and that of the layout, and stores the
// rest.
void GameObject::SetPosition(Vector3 position) {
    SetLocalPosition(_parent ? _parent->ToLocal(position) - PlaceByLayout() : position);
}

void GameObject::SetRotation(Quaternion rotation) {
    SetLocalRotation(_parent ? _parent->Rotation().Inverse() * rotation : rotation);
}

// Needs a parent, whose scale it divides by.
void GameObject::SetPlaceInWorld(const Place& place) {
    SetPosition(place.position);
    SetRotation(place.rotation);
    SetLocalScale(Unscaled(place.scale, _parent->Scale()));
}

Vector3 GameObject::ToWorld(Vector3 localPoint) const {
    const Place& place = InWorld();
    return place.position + place.rotation * (localPoint * place.scale);
}

Vector3 GameObject::ToLocal(Vector3 worldPoint) const {
    const Place& place = InWorld();
    return Unscaled(place.rotation.Inverse() * (worldPoint - place.position), place.scale);
}

void GameObject::SetLayout(const Layout& layout) {
    if (std::exchange(_layout, layout) != layout) MarkMoved();
}

// Its own place does not depend on the shift, so only the children are marked.
void GameObject::SetChildShift(Vector2 shift) {
    if (std::exchange(_childShift, shift) == shift) return;
    for (const auto& child : _children) child->MarkMoved();
}
