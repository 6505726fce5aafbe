/*
 * Carries a shot's bullet along with its satellite, copying its place and either its rotation or
 * the direction moved since the step before, until the shot clears isfollowing.
 */
#include "client/battle/shots/CompShotBullet.h"

#include "client/battle/control/BattleOrder.h"
#include "client/battle/shots/CompShotSatellite.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(CompShotBullet, BattleOrder::kBullets);

void CompShotBullet::OnSpawnedBeforeEnable() {
    _isFirstFrame = true;
    isfollowing = bool(followCompShotSatellite);
}

void CompShotBullet::ManaualUpdate() {
    if (!isfollowing) return;
    if (followCompShotSatellite) {
        const GameObject& satellite = followCompShotSatellite->Object();
        const Vector3 position = satellite.Position();
        Object().SetPosition(position);
        if (followRotation) {
            Object().SetRotation(satellite.Rotation());
        } else if (!_isFirstFrame) {
            // The first step after a spawn has no earlier place to look from, so the bullet keeps
            // its rotation then.
            const Vector3 way = position - _prevPosition;
            Object().SetRotation(LookRotation(IsNear(way, {}) ? Vector3::kForward : way));
        }
    }
    _prevPosition = Object().Position();
    _isFirstFrame = false;
}
