#pragma once

#include "client/battle/shots/CompShotCollider.h"

/// Once a frame, finds what each shot touches and tells it. There is one in a battle scene.
class CompShotColliderManager : public Component {
public:
    /// A second one destroys its own object.
    static Ref<CompShotColliderManager> Instance();

    /// From the next pass on.
    void AddShotCollider(CompShotCollider& collider);
    void RemoveShotCollider(CompShotCollider& collider);

    void OnAwake() override;
    void OnFrame() override;

private:
    void CloseGaps();
    void FindTouched(const CompShotCollider& collider);

    std::vector<CompShotCollider*> _shotColliderList;  // in the order of their launch; null: it has left
    std::vector<CollisionInfo> _touched;               // by the collider that is being tested

    FIELDS(CompShotColliderManager);
};
