/*
 * Borrows effects from the pool and dresses them as the look says. Both ways of spawning go
 * through Prepare, which sets tag, layer and follower only where the look asks for them, and end
 * in a reference that Release gives back.
 */
#include "client/battle/actors/FxRef.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/game/motion/JTargetTransformFollower.h"

namespace {

FxRef Prepare(const Ref<JPoolObject>& spawned, const FxLook& look) {
    // An empty spawn passes through as an empty reference, so callers need no test of their own.
    if (!spawned) return {};
    if (look.isShot) spawned->stringTag = "shot";
    if (look.layer != LayerType::NONE) Set_LayerRecursively(spawned->Object(), look.layer);
    if (look.follow) FollowPlace(*spawned, look.follow);
    return FxRef(spawned);
}

SpawnPlace PlaceOf(Vector3 position, Quaternion rotation, const FxLook& look) {
    return {.position = position, .rotation = rotation, .scale = look.scale};
}

}  // namespace

FxRef::FxRef(const Ref<JPoolObject>& spawned) : _fx(spawned ? spawned->Lend(*spawned) : nullptr) {}

void FxRef::Release() {
    // The pool may be gone before its borrowers. The reference is emptied in any case, so a second
    // call does nothing.
    if (_fx && !JPool::IsNull()) JPool::Instance()->Despawn(_fx->Id());
    _fx = nullptr;
}

FxRef SpawnFx(const Ref<JPoolObject>& original, Vector3 position, Quaternion rotation, const FxLook& look) {
    return original ? Prepare(JPool::Instance()->Spawn(original, PlaceOf(position, rotation, look)), look) : FxRef();
}

FxRef SpawnFx(std::string_view poolName, Vector3 position, Quaternion rotation, const FxLook& look) {
    return Prepare(JPool::Instance()->Spawn(poolName, PlaceOf(position, rotation, look)), look);
}

void FollowPlace(const JPoolObject& fx, const Ref<GameObject>& target) {
    const auto follower = fx.GetComponent<JTargetTransformFollower>();
    // An effect without this component stays where it was spawned.
    if (!follower) return;
    follower->useTransform = true;
    follower->targetTransform = target;
    follower->follow_Rotation = false;
    follower->Play();
}
