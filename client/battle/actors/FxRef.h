#pragma once

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/DOduradira/Util/Scene/LayerType.h"

/// An effect that a pool has lent. It is empty once that is back, whoever has brought it there.
class FxRef {
public:
    FxRef() = default;
    explicit FxRef(const Ref<JPoolObject>& spawned);

    explicit operator bool() const { return bool(_fx); }
    JPoolObject* operator->() const { return _fx.operator->(); }
    JPoolObject* Get() const { return _fx.Get(); }

    /// Gives it back, unless it has gone by itself.
    void Release();

private:
    Ref<JPoolObject> _fx;
};

struct FxLook {
    Vector3 scale = Vector3::kOne;
    bool isShot = false;                // it goes back when all shots do
    LayerType layer = LayerType::NONE;  // of all of it; NONE: as its template says
    Ref<GameObject> follow;             // its place, not its turn
};

// Empty for a template or pool that is not there.
FxRef SpawnFx(const Ref<JPoolObject>& original, Vector3 position, Quaternion rotation = {}, const FxLook& look = {});
FxRef SpawnFx(std::string_view poolName, Vector3 position, Quaternion rotation = {}, const FxLook& look = {});

/// From now on it moves with that object, and keeps its turn.
void FollowPlace(const JPoolObject& fx, const Ref<GameObject>& target);
