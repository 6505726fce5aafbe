#pragma once

#include "engine/Component.h"

class CompShot;
class JTargetTransformAgent;

/// The part of a shot that sticks to something.
class CompShotSatellite : public Component {
public:
    enum class FollowWhom {
        None,
        MyActor,
        MyWeapon,
        MyBullet,
        TargetEnemy,        // without one: the bullet
        BulletAndHitEnemy,  // where it has hit last; until then the bullet
    };

    FollowWhom followWhom = FollowWhom::None;
    bool followPosition = true, followRotation = true;

    /// A step at once, besides that of each frame.
    void ManaualUpdate();

    void OnAwake() override;
    void OnFrame() override { ManaualUpdate(); }

private:
    void Follow(Vector3 position, Quaternion rotation);
    void Follow(const GameObject& object);
    void Follow(const JTargetTransformAgent& agent, Vector3 offset);

    Ref<CompShot> _compShot;

    FIELDS(CompShotSatellite, followWhom, followPosition, followRotation);
};
NAMES(CompShotSatellite::FollowWhom, None, MyActor, MyWeapon, MyBullet, TargetEnemy, BulletAndHitEnemy);
