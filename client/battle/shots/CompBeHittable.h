#pragma once

#include <array>

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/IAlive.h"

class CompCollider;
class CompShot;
class JMaterial_ColorAnimation;
class JTargetTransform;
struct AttackInfo;
struct DamageResultInfo;

/// What can be hit of an actor: its circles, the point that shots fly to, and the way from a contact to lost health. An
/// actor has one or more of them below it; the first takes what CompActor::SetDamage is told.
class CompBeHittable : public Component, public IAlive, public IJPoolCreator {
public:
    bool homingTarget = true;     // can be chosen as a target
    int32_t unfindableStack = 0;  // not while this is above 0
    bool showHPBar = true;
    float hpBarYOffset = 1;  // numbers float there, too
    Ref<JTargetTransform> jTargetTransform;
    Ref<JMaterial_ColorAnimation> hitMaterialEffect;  // plays at each damage; may be none
    bool hideMe = false;                              // until its actor appears
    int32_t GroupId = 0;                              // those of a group fight only each other

    /// None while it can't be hit.
    CompBeHittableUid Uid() const { return _compBeHittableUid; }
    /// Whose it is.
    CompActor& Actor() const { return *_compActor; }
    /// All circles below it, in hierarchy order.
    const std::vector<Ref<CompCollider>>& Get_CompCollider_List() const { return _compCollider_List; }

    /// All 0 from a shot without damage.
    DamageResultInfo BeHit(const CompShot& shot);
    DamageResultInfo BeHit(const AttackInfo& attackInfo);
    /// A damage that has been computed. It goes to a protector, or to the shield and then to the actor, who may throw
    /// some of it back.
    void SetDamage(const ActorRef& attacker, DamageCreateType type, DamageResultInfo result, bool reflection,
                   bool prodectorEnable);
    void SetStaggerDamage(const ActorRef& attacker, const DamageResultInfo& result);

    // These two only show a number.
    void RecoveryHP(double add, bool showUi);
    void ShowDamageType(DamageCreateType type, const DamageResultInfo& result);

    ::AliveStatus AliveStatus() const override { return _aliveStatus; }
    void SetAliveStatus(::AliveStatus status) override;
    void Create_Pool() override;

    void OnAwake() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    friend class CompBeHittableManager;

    struct ShownNumber {
        int64_t spawnId = JPoolObject::kNoId;
    };
    struct NumberPlace {
        Vector2 away;  // metres to the right and upwards
        float size = 1;
        int64_t* spawnId = nullptr;  // who stands there; may be null
    };

    void Leave();
    void RemoveFromRegistry();
    double Reduced(const AttackInfo& attackInfo, double damage) const;
    double TakeStagger(const AttackInfo& attackInfo, const DamageResultInfo& result, double damage);
    int64_t TakeFromShield(DamageResultInfo& result);
    void ThrowBack(const ActorRef& attacker, DamageCreateType type, const DamageResultInfo& result);
    bool IsGiant() const;
    Vector2 NextNumberPlace();
    NumberPlace FreePlaceOverGiant(bool isHeavy);
    void ShowNumber(std::string_view poolName, double number, float height, bool isHeavy);

    CompBeHittableUid _compBeHittableUid = CompBeHittableUid::None;
    ::AliveStatus _aliveStatus = ::AliveStatus::None;
    bool _isInEnabledDone = false;  // registered since it was enabled or appeared
    Ref<CompActor> _compActor;
    std::vector<Ref<CompCollider>> _compCollider_List;
    double _lastNumberAt = -10;  // seconds
    float _lastNumberHeight = 0;
    std::array<ShownNumber, 7> _numbersOverGiant;  // the latest in each place
    size_t _lastLightPlace = 0;

    FIELDS(CompBeHittable, homingTarget, unfindableStack, showHPBar, hpBarYOffset, jTargetTransform, hitMaterialEffect,
           hideMe, GroupId);
};
