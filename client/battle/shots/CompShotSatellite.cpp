/*
 * Moves a satellite of a shot to whatever followWhom names, once a frame and also at once when a
 * hit calls for it. Where the target or the last hit has no agent, it goes to the bullet; where
 * the actor or weapon is gone, it stays where it was. The shot must have a bullet whatever is
 * followed, since that is looked up first.
 */
#include "client/battle/shots/CompShotSatellite.h"

#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompShotBullet.h"
#include "client/battle/shots/CompWeapon.h"

COMPONENT(CompShotSatellite, BattleOrder::kSatellites);

void CompShotSatellite::OnAwake() { _compShot = Object().GetComponentInParent<CompShot>(Search::AlsoInactive); }

void CompShotSatellite::ManaualUpdate() {
    const CompShot& shot = *_compShot;
    const GameObject& bullet = shot.compShotBullet->Object();
    switch (followWhom) {
        case FollowWhom::None: return;
        case FollowWhom::MyActor: {
            // An actor that no longer stands is still followed while it disappears; after that the
            // satellite stays put.
            const ActorRef& actor = shot.attackInfo.compActor;
            const bool isThere =
                actor && (actor->GetPartyMember()->IsStanding() || actor->AliveStatus() == AliveStatus::Disappearing);
            return isThere ? Follow(actor->Object()) : void();
        }
        case FollowWhom::MyWeapon: return shot.compWeapon ? Follow(shot.compWeapon->Object()) : void();
        case FollowWhom::MyBullet: return Follow(bullet);
        case FollowWhom::TargetEnemy:
            return shot.jTargetTransformAgent ? Follow(*shot.jTargetTransformAgent, {}) : Follow(bullet);
        case FollowWhom::BulletAndHitEnemy:
            return shot.hitJTargetTransformAgent ? Follow(*shot.hitJTargetTransformAgent, shot.hitOffset)
                                                 : Follow(bullet);
    }
}

void CompShotSatellite::Follow(const JTargetTransformAgent& agent, Vector3 offset) {
    // The offset lies in the agent's own axes: after half a turn about y, (0, 0, 1) lands at (0,
    // 0, -1) from it.
    Follow(agent.Position() + agent.Rotation() * offset, agent.Rotation());
}

void CompShotSatellite::Follow(const GameObject& object) { Follow(object.Position(), object.Rotation()); }

void CompShotSatellite::Follow(Vector3 position, Quaternion rotation) {
    if (followPosition && Object().Position() != position) Object().SetPosition(position);
    if (followRotation && Object().Rotation() != rotation) Object().SetRotation(rotation);
}
