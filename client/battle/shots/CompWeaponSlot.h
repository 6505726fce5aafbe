#pragma once

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/ActorTypes.h"
#include "client/battle/shots/HitTargetSet.h"
#include "client/game/motion/JPlayableMono.h"
#include "client/game/motion/JTargetTransform.h"

class CompBeHittable;
class CompWeapon;
class JTargetTransformFollower;
class PartyMember;
class ShortForm;

/// Makes a shooter of its object: an actor, a shot, or something that a shot has left behind. It holds weapons at
/// places that move with it. Whoever owns it says for whom it shoots, then calls Init once in each life, then Play.
class CompWeaponSlot : public JPlayableMono, public IJPoolCreator, public IJPoolObjectEvent {
public:
    /// `weaponSlot_List = @Breath | @Hiss tail`: a weapon, and the point that it is mounted on.
    struct WeaponSlot {
        Ref<JPoolObject> weaponJPoolObject;           // may be none
        Ref<JTargetTransform> jTargetTransform;       // none: that of the slot
        bool followTransform = true;                  // the weapon moves with it
        bool connectAliveStatusToBeHittable = false;  // nothing reads these two
        Ref<CompBeHittable> compBeHittable;

        Ref<CompWeapon> compWeapon;  // empty once it is back in its pool
        bool isFinished = false;     // it has fired its last shot

        void ReadShort(const ShortForm& written);
        FIELDS(WeaponSlot, weaponJPoolObject, jTargetTransform, followTransform, connectAliveStatusToBeHittable,
               compBeHittable);
    };

    bool blockPlayByActor = false;  // the events of a clip play it, not the actor
    float assignedDamageRatio = 1;  // of the damage of its owner
    std::vector<WeaponSlot> weaponSlot_List;
    bool despawnOnAllWeaponFinished = true;  // for one that stands alone

    // For whom it shoots
    ActorRef compActor;
    std::shared_ptr<PartyMember> partyMember;
    DamageCreateType damageCreateType = DamageCreateType::Master;

    // What it has from the shot that has left it
    HitTargetSet excludedTarget_HashSet;
    SharedAgent inheritedJTargetTransformAgent, inheritedHitJTargetTransformAgent;  // whom it flew to; whom it hit

    void SetOwner(const ActorRef& actor, std::shared_ptr<PartyMember> member,
                  DamageCreateType type = DamageCreateType::Master);
    /// Takes its weapons from their pools, and gives back those that it had.
    void Init();
    void Play() override;
    void Stop() override;
    /// From now on each Play fires its weapons' attacks once.
    void SetAttakOptionByAnimation();
    /// Its follower. It moves by the slot's own steps.
    Ref<JTargetTransformFollower> Follower() const { return _jTargetTransformFollower; }

    void OnWeaponEndAllAttack(CompWeapon& weapon);

    void Create_Pool() override;
    void OnSpawnedBeforeEnable() override {}
    void OnDespawned() override;
    void OnAwake() override;
    void OnFrame() override;

private:
    void Mount(WeaponSlot& entry);
    void ReleaseWeapons();

    Ref<JPoolObject> _weaponSlotJPoolObject;  // of its object, or of one above
    Ref<JTargetTransformFollower> _jTargetTransformFollower;
    bool _isStandAlone = false;

    FIELDS(CompWeaponSlot, blockPlayByActor, assignedDamageRatio, weaponSlot_List, despawnOnAllWeaponFinished);
};

/// All that these slots hold now.
void ForEachWeapon(std::span<const Ref<CompWeaponSlot>> slots, auto visit) {
    for (const Ref<CompWeaponSlot>& slot : slots) {
        for (const CompWeaponSlot::WeaponSlot& entry : slot->weaponSlot_List) {
            if (entry.compWeapon) visit(*entry.compWeapon);
        }
    }
}
