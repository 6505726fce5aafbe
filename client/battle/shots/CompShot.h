#pragma once

#include <span>

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/battle/actors/AttackInfo.h"
#include "client/battle/actors/FxRef.h"
#include "client/battle/actors/IAlive.h"
#include "client/battle/actors/MinMaxRandom.h"
#include "client/battle/shots/CompShotCollider.h"
#include "client/battle/shots/HitTargetSet.h"
#include "client/game/motion/JPlayableMono.h"
#include "client/game/motion/JTargetTransform.h"
#include "engine/math/Curve.h"

class CompBeHittable;
class CompCollider;
class CompShotBullet;
class CompShotSatellite;
class CompWeapon;
class CompWeaponSlot;
class ConditionObject;
class ShortForm;
class SynergyConditionObject;

/// What flies at a target. A weapon or a skill takes one from its pool, says whose attack it is, and launches it with
/// Init. Its object stays where it was launched, and its bullet flies. It ends when it has hit often enough, flown far
/// enough or lived long enough, and may leave an effect and another weapon slot behind.
class CompShot : public Component,
                 public IAlive,
                 public IJPoolCreator,
                 public IJPoolObjectEvent,
                 public IJPoolObjectEventOnLifeTimeEnd {
public:
    static constexpr char JPoolObjectShotTag[] = "shot";  // on all that shots consist of and leave behind

    enum class HomingType { None, NormalHoming, InterpolationHoming };

    /// `shotEffectInfo_List = picture | trail 0.5`: what is switched off so many seconds after its end.
    struct ShotEffectInfo {
        Ref<GameObject> go;
        float offDelay = 0;

        bool isOff = false;

        void ReadShort(const ShortForm& written);
        FIELDS(ShotEffectInfo, go, offDelay);
    };

    /// Nothing reads it.
    struct AdditionStatOption {
        bool enabled = false;
        float value = 0;

        FIELDS(AdditionStatOption, enabled, value);
    };

    /// `conditionParamArray = @Dazzled, chance 0.4 | @Chilled, groupId 1 | @Pinned, groupId 1, weight 2`. Of those with
    /// the same group only one is chosen at each hit.
    struct ConditionParam {
        struct SelectGroup {
            bool enabled = false;
            int32_t groupId = 0, weight = 1;

            FIELDS(SelectGroup, enabled, groupId, weight);
        };

        SelectGroup selectGroup;
        bool ignoreCommonCharacter = false;  // common dragons never get it
        float chance = 1;
        Ref<ConditionObject> conditionObject;
        int32_t addStack = 1;

        void ReadShort(const ShortForm& written);
        FIELDS(ConditionParam, selectGroup, ignoreCommonCharacter, chance, conditionObject, addStack);
    };

    struct ConditionOption {
        bool enabled = false;
        std::vector<ConditionParam> conditionParamArray;

        FIELDS(ConditionOption, enabled, conditionParamArray);
    };

    struct RetargetingOnInterval {
        bool enabled = false;
        bool resetExcludeTargets = false;  // it may hit the same again
        float interval = 1;

        double lastRetargetTime = 0;

        FIELDS(RetargetingOnInterval, enabled, resetExcludeTargets, interval);
    };

    /// Ends it after a flight of so many metres.
    struct DeathByDistance {
        bool enabled = false;
        float distance = 0;
        Ref<JPoolObject> effectJPoolObject, weaponSlotJPoolObject;
        float weaponSlotChance = 0;
        float damageRatio = 0;  // nothing reads it

        float travelRange = 0;

        FIELDS(DeathByDistance, enabled, distance, effectJPoolObject, weaponSlotJPoolObject, weaponSlotChance,
               damageRatio);
    };

    struct DespawnInfo {
        Vector3 position;
        Quaternion rotation;  // in the shot
        CompShot& compShot;
    };

    /// Those that a pool has lent, in no order: from back to front they may be despawned meanwhile.
    static std::vector<Ref<CompShot>>& EnabledCompShots();
    static void Clear_EnabledCompShot_Dic() { EnabledCompShots().clear(); }
    /// And all that they have left behind.
    static void DespawnAll_ShotTag();
    /// 1 or more always, 0 or less never.
    static bool CheckChance(float chance);
    /// The point by which others follow this actor; null for one without.
    static SharedAgent AgentOf(const CompActor& actor);

    Ref<GameObject> root;  // turned round when the other side shoots; may be none
    AllyRelationType targetAllyRelationType = AllyRelationType::Enemy;
    bool ignoreDespawnWhenOutside = false;
    bool noDamage = false;  // it still counts its hits, applies its conditions and shows its effects
    ConditionOption conditionOption;
    std::vector<Ref<SynergyConditionObject>> synergyConditionOptions;  // by the attacker's synergy level, from 1

    // Its flight. Times count in seconds from the launch.
    float delayEnableCollision = 0;    // until then it touches nobody
    bool useFollow_Satellite = false;  // at first a satellite carries the bullet
    float delay_EndFollowSatellite = 0;
    bool firstAiming = false;  // it looks for a target, and at it
    HomingType homingType = HomingType::None;
    float speed = 1;
    bool useSpeedMultiplyCurve = false;
    Curve speedMultiplyCurve = Curve::Linear(0, 1, 5, 1);
    bool useRandomSpeed = false;
    MinMaxRandom randomSpeed;    // on top
    bool immediateMove = false;  // it begins at its target

    // InterpolationHoming: progress goes from 0 at the launch to 1 at the target
    bool usePositionNormalizedCurve = false;
    Curve positionNormalizedCurve = Curve::Linear(0, 0, 1, 1);
    bool usePositionXOffset = false, usePositionYOffset = false, usePositionZOffset = false;
    Curve positionXOffset = Curve::Linear(0, 0, 1, 0), positionYOffset = Curve::Linear(0, 0, 1, 0),
          positionZOffset = Curve::Linear(0, 0, 1, 0);

    // NormalHoming
    float homingAngularSpeed = 1;  // radians a second
    bool usehomingAngularSpeedMultiplyCurve = false;
    Curve homingAngularSpeedMultiplyCurve = Curve::Linear(0, 1, 5, 1);
    bool useAbsoluteHoming = false;  // from this near it can't miss
    float absoluteHomingDistance = 3;

    // Whom it looks for, and when it looks again. One that flies straight never does.
    bool collisionWithHomingTargetOnly = false;
    TargetFindType targetFindType = TargetFindType::Closest;
    std::vector<CharacterType> ignoreCharTypeList;  // never chosen
    bool retargetingOnTime = false;
    float retargetingOnTime_Delay = 0;
    RetargetingOnInterval retargetingOnInterval;
    bool retargetingOnLostTarget = false;
    bool resetTargetOnHit = false;  // so long after a hit, when all may be hit again
    float resetTargetOnHit_Dealy = 0;

    // What it shows and leaves behind. All templates may be none.
    bool sendCurrentTargetTo_WeaponSlot = false;  // to its own, which shoots from the launch on
    Ref<JPoolObject> creation_EffectJPoolObject, criticalHit_EffectJPoolObject;

    Ref<JPoolObject> deathByHit_EffectJPoolObject, deathByHit_WeaponSlotJPoolObject;
    float deathByHit_WeaponSlotChance = 1;
    bool followTarget_deathByHit_Effect = false, followTarget_deathByHit_WeaponSlot = false;

    Ref<JPoolObject> deathByLifeTime_EffectJPoolObject, deathByLifeTime_WeaponSlotJPoolObject;
    float deathByLifeTime_WeaponSlotChance = 1;
    bool sendCurrentTargetTo_WeaponSlot_DeathByLifeTime = false;

    DeathByDistance deathByDistance;

    bool usePenetrateHit = false;
    int32_t penetrateHitCount = 2;
    Ref<JPoolObject> penetrateHit_EffectJPoolObject, penetrateHit_WeaponSlotJPoolObject;
    float penetrateHit_WeaponSlotChance = 1;
    bool followTarget_penetrateHit_Effect = false, followTarget_penetrateHit_WeaponSlot = false;

    std::vector<ShotEffectInfo> shotEffectInfo_List;
    Ref<CompShotBullet> compShotBullet;

    // Nothing reads these.
    AdditionStatOption additionCriticalChance, additionCriticalDamage, additionIgnoreDefense, additionIgnoreDamage;
    float deathByHit_damageRatio = 0, deathByLifeTime_damageRatio = 0, penetrateHit_damageRatio = 0;

    // Set by who launches it
    AttackInfo attackInfo;
    AllyFlagsType myAlly = AllyFlagsType::Good, enemyAlly = AllyFlagsType::Evil;
    SharedAgent jTargetTransformAgent;  // its target, which may change; null for none
    Ref<CompWeapon> compWeapon;         // empty once that is back in its pool
    bool enableCondition = true;
    HitTargetSet excludedTarget_HashSet;  // those that it has hit, too

    // Of its last hit
    SharedAgent hitJTargetTransformAgent;
    Vector3 hitOffset;  // from the target

    /// Its last moment, for those who have added themselves in this life.
    Event<const DespawnInfo&> OnDespawn;

    void Init();
    AllyFlagsType TargetAlly() const;
    float DistanceForDeathByDistance() const { return deathByDistance.distance; }
    void SetDistanceForDeathByDistance(float distance) { deathByDistance.distance = distance; }
    SharedAgent FindTarget() const;

    ::AliveStatus AliveStatus() const override { return _aliveStatus; }
    void SetAliveStatus(::AliveStatus status) override;

    void TryApplyCondition(CompActor& behitter);
    void TryApplySysnergyCondition(CompActor& behitter, int32_t level);

    void Create_Pool() override;
    void OnSpawnedBeforeEnable() override;
    void OnDespawned() override;
    void OnLifeTimeEnd() override;
    void OnAwake() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroy() override;

private:
    /// What a hit leaves behind.
    struct HitRemains {
        const Ref<JPoolObject>&effect, &slot;
        float slotChance;
        bool doesEffectFollow, doesSlotFollow;
    };

    bool HasEnded() const { return _aliveStatus >= AliveStatus::Disappearing; }
    float Age() const;
    GameObject& Bullet() const;

    void BeginFlight();
    void BeginCollision();
    void EndCollision();
    void PlayPlayables(bool dependOnOthersPosition);
    void UpdateSatellites(bool ofBullet);
    void PlaceBullet();
    void Aim();
    void LeaveRegistry();

    // Each frame
    void EnableDelayedCollision();
    void UpdateTarget();
    void Fly();
    void FlyStraight(float present);
    void FlyNormalHoming(float present);
    void BlendOntoTarget(Vector3 way);
    void FlyInterpolated(float present);
    bool EndByDistance();

    // What it leaves behind
    FxRef LeaveFx(const Ref<JPoolObject>& original, Vector3 position) const;
    Ref<CompWeaponSlot> LeaveSlot(const Ref<JPoolObject>& original, float chance, Vector3 position) const;

    // Its hits
    void OnCollision(std::span<const CollisionInfo> touched);
    bool CanHit(const CollisionInfo& touched) const;
    void Hit(const CollisionInfo& touched);
    void NoteHit(const CompBeHittable& target, Vector3 contact);
    void LeaveAt(const CompBeHittable& target, Vector3 contact, bool isCritical, const HitRemains& remains) const;
    void ApplyConditions(CompActor& behitter);
    void Apply(const ConditionParam& param, CompActor& behitter);

    ::AliveStatus _aliveStatus = ::AliveStatus::None;
    size_t _shotListIndex = 0;
    int32_t _remainHitCount = 0;
    float _finalSpeed = 0;
    Vector3 _prevBulletPosition;
    bool _prevHasJTargetTransformAgent = false;

    // Game times; 0 for never
    double _aliveStartedTime = 0, _disappearingStartedTime = 0, _lastHitTime = 0, _enableCollisionTime = 0;
    double _retargetingOnLostTargetDoneTime = 0;
    float _retargetingOnLostTargetInterval = 0.1f;
    bool _retargetingOnTimeDone = false, _resetTargetOnHit_Done = false;

    /// A flight from a place onto the target.
    struct Approach {
        bool isStarted = false;
        Vector3 from;
        double time = 0;
        float duration = 0;

        float Progress() const;  // from 0 to 1
    };
    Approach _interpolationHoming, _absoluteHoming;
    Vector3 _tempHomingCurrentPosition;
    Quaternion _tempHomingCurrentRotation;

    // Its parts
    Ref<JPoolObject> _jPoolObject;
    Ref<CompWeaponSlot> _compWeaponSlot;  // its own, which shoots from the launch on
    Ref<CompCollider> _bulletCollider;
    std::vector<Ref<CompShotCollider>> _compShotCollider_List;
    std::vector<Ref<CompShotSatellite>> _compShotSatellite_List;
    std::vector<Ref<JPlayableMono>> _playables;

    FIELDS(CompShot, root, targetAllyRelationType, ignoreDespawnWhenOutside, noDamage, conditionOption,
           synergyConditionOptions, delayEnableCollision, useFollow_Satellite, delay_EndFollowSatellite, firstAiming,
           homingType, speed, useSpeedMultiplyCurve, speedMultiplyCurve, useRandomSpeed, randomSpeed, immediateMove,
           usePositionNormalizedCurve, positionNormalizedCurve, usePositionXOffset, usePositionYOffset,
           usePositionZOffset, positionXOffset, positionYOffset, positionZOffset, homingAngularSpeed,
           usehomingAngularSpeedMultiplyCurve, homingAngularSpeedMultiplyCurve, useAbsoluteHoming,
           absoluteHomingDistance, collisionWithHomingTargetOnly, targetFindType, ignoreCharTypeList, retargetingOnTime,
           retargetingOnTime_Delay, retargetingOnInterval, retargetingOnLostTarget, resetTargetOnHit,
           resetTargetOnHit_Dealy, sendCurrentTargetTo_WeaponSlot, creation_EffectJPoolObject,
           criticalHit_EffectJPoolObject, deathByHit_EffectJPoolObject, deathByHit_WeaponSlotJPoolObject,
           deathByHit_WeaponSlotChance, followTarget_deathByHit_Effect, followTarget_deathByHit_WeaponSlot,
           deathByLifeTime_EffectJPoolObject, deathByLifeTime_WeaponSlotJPoolObject, deathByLifeTime_WeaponSlotChance,
           sendCurrentTargetTo_WeaponSlot_DeathByLifeTime, deathByDistance, usePenetrateHit, penetrateHitCount,
           penetrateHit_EffectJPoolObject, penetrateHit_WeaponSlotJPoolObject, penetrateHit_WeaponSlotChance,
           followTarget_penetrateHit_Effect, followTarget_penetrateHit_WeaponSlot, shotEffectInfo_List, compShotBullet,
           additionCriticalChance, additionCriticalDamage, additionIgnoreDefense, additionIgnoreDamage,
           deathByHit_damageRatio, deathByLifeTime_damageRatio, penetrateHit_damageRatio);
};
NAMES(CompShot::HomingType, None, NormalHoming, InterpolationHoming);
