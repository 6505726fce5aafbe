#pragma once

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/battle/actors/ActorTypes.h"
#include "client/battle/actors/MinMaxRandom.h"
#include "client/battle/shots/HitTargetSet.h"
#include "client/game/motion/JPlayableMono.h"
#include "client/game/motion/JTargetTransform.h"

class CompShot;
class CompWeaponSlot;
class JTargetTransformFollower;
class PartyMember;
struct AttackInfo;

/// Fires attacks, each of which is a pass through its list of shots. It lives by its own clock, so a pause tag on it
/// holds all that it was about to do. A slot lends it from a pool, plays it and stops it.
class CompWeapon : public JPlayableMono, public IJPoolCreator {
public:
    /// What a shot gets of the target that its slot has inherited.
    enum class TargetInheritType {
        Exclude_All_InheritedHitTargets,  // a new one that has not been hit yet
        Exclude_Last_InheritedHitTarget,
        AllNewTarget,
        Use_Last_InheritedHitTarget,
        Use_InheritedTarget,
    };

    struct ShootInfo {
        Vector3 angleOffsets;  // degrees
        float delay = 0;       // seconds after the attack began

        bool isShooted = false;
        float shootTime = 0;  // by the weapon's clock

        FIELDS(ShootInfo, angleOffsets, delay);
    };

    bool useAttackSpeed = false;  // the interval is divided by that of its actor

    AllyRelationType targetAllyRelationType = AllyRelationType::Enemy;
    TargetFindType targetFindType = TargetFindType::Closest;
    std::vector<CharacterType> ignoreCharTypeList;  // who is never chosen
    bool targetIncludeMe = false;
    TargetInheritType targetInheritType = TargetInheritType::Exclude_All_InheritedHitTargets;
    bool ifNoTargetNoShoot = false;  // nor at one that is further away than this
    float noShotTargetDistance = 0;

    // Whether the shots of a play apply their conditions
    eConditionType conditionType = eConditionType::None;
    float conditionValue = 0;     // the share of health below which it may be so
    float conditionCooltime = 0;  // seconds after it was so
    float compShotCondtion = 1;   // chance from 0 to 1

    Ref<CompShot> compShotPrefab;
    int32_t compShotPoolCount = 10;

    bool isLooping = true;  // until it is stopped
    int32_t attackCount = 1;
    MinMaxRandom attackInterval{0};  // seconds from start to start
    std::vector<ShootInfo> shootInfo_List;

    float damageRatio = 1;
    int32_t pecentDamage = 0;  // of the target's full health, which it loses at least

    int32_t soundId = 0;          // below 1 for none
    bool isSoundOneShot = false;  // only with the first shot of a play

    bool useRandomDirection = false;
    float arcHorizontalAngleRandomRange = 0, arcVerticalAngleRandomRange = 0;  // degrees

    float _particleAlphaMultiply = 1;  // nothing reads these two
    MinMaxRandom shootStartDelay{0};

    static DamageAttributeType GetDamageAttributeType(std::string_view attributeId);

    Ref<CompWeaponSlot> compWeaponSlot;  // who holds it
    Ref<JTargetTransformFollower> Follower() const { return _jTargetTransformFollower; }

    void Play() override;
    void Stop() override;
    bool IsShooting() const { return _isShooting; }
    bool IsEndAllShoot() const;
    bool IsFinished() const { return _isLastAttack && IsEndAllShoot(); }
    float ParticleAlphaMultiply() const { return _particleAlphaMultiply; }

    /// Its slot lets it go: it returns to its pool, unless that gives it a lifetime.
    void OnLostCompweaponSlot();

    void Create_Pool() override;
    void OnAwake() override;
    void OnFrame() override;

private:
    PartyMember& Member() const;
    AllyFlagsType TargetAlly() const;
    bool IsConditionOK() const;
    bool IsTeamHurt() const;
    void RefreshNextAttackStartTime();
    void RefreshShootTime();
    void StartAttack();
    void Shoot(const ShootInfo& info);
    void NoteExcluded();
    SharedAgent FindTarget() const;
    SharedAgent ChooseTarget() const;
    bool IsInReach(const SharedAgent& target) const;
    Quaternion DirectionOf(const ShootInfo& info) const;
    AttackInfo MakeAttack() const;
    void PlaySound();

    Ref<JPoolObject> _jPoolObject;
    Ref<JTargetTransformFollower> _jTargetTransformFollower;
    HitTargetSet _excludedTarget_HashSet;  // of the shot that is being fired
    float _prevAttackStartTime = 0, _nextAttackStartTime = 0;
    int32_t _currentAttackCount = 0;
    float _checkConditionCoolTime = 0;
    bool _isConditionOK = false;
    bool _isPlaySound = false, _isLastAttack = false, _isShooting = false;

    FIELDS(CompWeapon, useAttackSpeed, targetAllyRelationType, targetFindType, ignoreCharTypeList, targetIncludeMe,
           targetInheritType, ifNoTargetNoShoot, noShotTargetDistance, conditionType, conditionValue, conditionCooltime,
           compShotCondtion, compShotPrefab, compShotPoolCount, _particleAlphaMultiply, shootStartDelay, isLooping,
           attackCount, attackInterval, shootInfo_List, damageRatio, pecentDamage, soundId, isSoundOneShot,
           useRandomDirection, arcHorizontalAngleRandomRange, arcVerticalAngleRandomRange);
};
NAMES(CompWeapon::TargetInheritType, Exclude_All_InheritedHitTargets, Exclude_Last_InheritedHitTarget, AllNewTarget,
      Use_Last_InheritedHitTarget, Use_InheritedTarget);
