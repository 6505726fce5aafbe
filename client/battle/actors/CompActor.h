#pragma once

#include <span>

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/DOduradira/Util/Scene/LayerType.h"
#include "client/battle/actors/AttackInfo.h"
#include "client/battle/actors/FxRef.h"
#include "client/battle/actors/IAlive.h"
#include "client/battle/actors/PartyMember.h"
#include "client/battle/conditions/ConditionHost.h"

class CompBeHittable;
class CompDraggable;
class CompWeaponSlot;
class QVCompController;
class QVTamer;
class Visual;

/// Every combatant on the field: it binds an object to a PartyMember, leads it from its entrance to its end, takes its
/// hits and hosts its conditions. Its object lives many lives, one for each time that it leaves its pool: keep an
/// ActorRef. The sources are split by topic.
class CompActor : public Component,
                  public ConditionHost,
                  public IAlive,
                  public IJPoolCreator,
                  public IJPoolObjectEvent {
public:
    CompActor() : ConditionHost(*this) {}

    // All that are in play, in the order in which they came

    static CompActor* Get_CompActor(ActorUid uid);
    /// Good until one comes or goes.
    static std::span<CompActor* const> Enabled();
    static void Clear_EnabledCompActor_Dic();
    /// Null when there is none. The earlier one of two at the same distance.
    static CompActor* Find_ClosestCompActor(std::string_view characterId, Vector3 from,
                                            ActorUid exclude = ActorUid::None);
    static CompActor* Find_CompActor(std::string_view evoSetId, ActorUid exclude = ActorUid::None);
    /// Somebody of another side is alive in this group.
    static bool IsEnemyAlive(AllyFlagsType ownSide, int32_t groupId);

    // What happens to anybody
    static const Event<CompActor&>& OnStaticAlive();
    static const Event<const DamageResultInfo&>& OnStaticBeHit();
    static const Event<CompActor&>& OnStaticDeath();  // by a hit

    /// The size of all actors, shots and effects in this battle; 1 unless its mode says otherwise.
    static float BASIC_SCALE();
    static void SetBASIC_SCALE(float scale);
    /// No condition ages or ends by its time.
    static bool BlockUpdateCondition();
    static void SetBlockUpdateCondition(bool isBlocked);
    /// Both are as in the beginning again.
    static void ResetSharedState();

    // Its life

    /// Begins one. Nothing without a member.
    void Init(std::shared_ptr<PartyMember> member, Ref<QVTamer> tamer, ::AliveStatus status);
    ::AliveStatus AliveStatus() const override { return _partyMember ? _partyMember->aliveStatus : AliveStatus::None; }
    /// Does what that status begins with, also when it has it already, and tells what lies below.
    void SetAliveStatus(::AliveStatus status) override;
    bool IsAlive() const { return AliveStatus() == AliveStatus::Alive; }
    void BeginGame();
    /// It is still seen, but for everybody else it has left.
    void Unregister();
    void Despawn();
    /// One of the last common dragons, and not on its way out.
    bool IsMergeEnable(bool checkAppear) const;

    ActorUid CompActorUid() const { return _uid; }
    /// Null before its first Init. It stays when the object goes back to its pool.
    const std::shared_ptr<PartyMember>& GetPartyMember() const { return _partyMember; }
    Ref<QVTamer> Tamer() const { return _tamer; }
    Ref<QVCompController> AnimationController() const { return _animationController; }
    std::span<const Ref<CompBeHittable>> BeHittables() const { return _compBeHittable_List; }
    std::span<const Ref<CompWeaponSlot>> WeaponSlots() const { return _compWeaponSlotList; }

    void Create_Pool() override;
    /// Of a template: makes what so many of it bring along, before they come.
    void PrepareToCome(int32_t count) const;
    void OnSpawnedBeforeEnable() override;
    void OnDespawned() override;
    void OnAwake() override;
    void OnFrame() override;
    void OnDestroy() override;

    // Entering and leaving
    float aliveDelay = 0;  // seconds until it is alive
    bool useAppearingPositionTween = false;
    Vector3 appearingStartedPosition, appearingTargetPosition;
    DisappearedReasonType disappearedReasonType = DisappearedReasonType::Hit;
    float disappearingDuration = 0.5f, disappearingByHitDuration = 0.5f;  // seconds
    Vector3 disappearingByCombinedTargetPosition;
    bool isSelected = false;  // the player drags it

    // Its weapons

    void Play_Weapon();
    void Stop_Weapon();
    bool IsPlayingWeapon() const { return _isPlayingWeapon; }
    bool IsEnableWeapon() const { return _disableWeaponCount < 1; }
    // In pairs. They stop its weapons, and start them again if it is alive.
    void AddDisableWeaponCount() { ChangeDisableWeaponCount(1); }
    void RemoveDisableWeaponCount() { ChangeDisableWeaponCount(-1); }
    /// Its weapons stand still while they hold any tag.
    void AddPauseWeaponTag(std::string_view tag);
    void RemovePauseWeaponTag(std::string_view tag);
    void ClearPauseWeaponTag();
    float AttackSpeedRatio() const;
    /// A new draw each time, in seconds.
    float AttackDelay() const;

    // Its hit points

    /// Through its first hit target, where shields and protectors count.
    void SetDamage(const ActorRef& attacker, DamageCreateType type, const DamageResultInfo& result, bool reflection,
                   bool prodectorEnable);
    /// What is left of the hit after those.
    void OnDamage(const DamageResultInfo& result, bool reflection);
    void OnDamgeStagger(const DamageResultInfo& result);
    void RecoveryHP(double addHP, bool showUI);
    void RecoveryStaggerHP();
    void Resurrection();

    bool NoDamage() const;
    void Set_NoDamage(float duration);
    bool IsImmuneDamage() const { return immuneDamageStack > 0; }
    bool IsImmuneCondition() const { return immuneCondition || immuneConditionStack > 0; }
    bool IsImmotal() const { return immotalStack > 0; }
    bool IsStunImmune() const;
    int32_t StunCount() const { return _stunCount; }
    /// A rise keeps further stuns off for a while.
    void SetStunCount(int32_t count);
    /// It has not come back from death in this life, nor is about to.
    bool IsReviveEnable() const { return _reviveTime <= 0; }
    /// No damage is thrown back at it before that time.
    void SetReflectionTime(double time) { _refrectionTime = time; }
    bool IsReflectionEnable() const;

    int64_t shieldPoint = 0;
    int32_t immuneDamageStack = 0, immuneConditionStack = 0;
    int32_t immotalStack = 0;  // INT32_MAX stays
    bool ForceNoDamage = false;
    bool immuneCondition = false;  // by its kind
    bool useAliveNoDamage = false;
    float aliveNoDamageDuration = 0;

    // Its look

    void SetFlip(bool flag);
    /// Of the object "shadow" below it, if there is one. Figures have their own.
    bool EnableShadow() const { return _enableShadow; }
    void SetEnableShadow(bool isEnabled);
    /// Else it is raised above the field, with its conditions.
    bool IsDefaultLayer() const { return _isDefaultLayer; }
    void SetIsDefaultLayer(bool isDefault);
    /// Where its effects belong now.
    LayerType EffectLayer() const;
    /// It stands above the others for a moment, as after a heavy hit.
    void LiftOnHit();
    void EndLiftOnHit();
    void Show_MainModel(bool isShown);
    void ShowEffect_Reward(bool isShown);
    void Show_DieEffect();
    void Show_CombineEffect();
    void ShowRegenEffect();
    /// Shows or takes the mark of an injured dragon.
    void ChangeState();
    /// Where effects of conditions hang.
    Ref<GameObject> ConditionOptionPivot() const { return conditionOptionPivot ? conditionOptionPivot : &Object(); }

    float conditionEffectScale = 1;
    bool useLayerChangeOnHit = false;  // who is hit by it is lifted
    Ref<JPoolObject> beHitEffectPrefab;

    // All fall silent when its object goes back to the pool, so listen again for each life; all but the last three
    // already when it leaves the field.
    Event<ActorUid> OnDeath;  // by a hit
    Event<const DamageResultInfo&> OnBeHit;
    Event<> onRecovery;
    Event<CompActor&, float> onAttack;  // whom it has hit, and the hit points that those lost
    Event<const DamageResultInfo&> onKill;
    Event<ActorUid> OnAlive;  // once
    Event<CompActor&> OnDespawn;
    Event<> OnConditionChanged;

private:
    friend class ActorRef;

    void Register();
    void CollectParts();
    /// Those who listen to the fight hear no more.
    void SilenceFighting();
    void NoteStatusChange();

    void BeginAppearing();
    void BeginAlive();
    void BeginReviveReady();
    void BeginDisappearing();
    void BeginDisappeared();
    void LeaveField();
    void UpdateAppearing();
    void UpdateAlive();
    void UpdateReviveReady();
    void UpdateDisappearing();
    void UpdateDisappeared();
    /// Whoever flies or aims at it gives up.
    void LoseTargets();
    void UpdateLift();

    void ChangeDisableWeaponCount(int32_t change);
    void DieOrRevive();

    Ref<GameObject> mainModel, conditionOptionPivot;
    int32_t dieSoundIdx = 0;
    Ref<JPoolObject> combineEffectJPoolObject, deathEffectJPoolObject, desposeEffectJPoolObject, spawnEffectJPoolObject,
        stunEffectJPoolObject;

    ActorUid _uid = ActorUid::None;
    Lease _life;
    std::shared_ptr<PartyMember> _partyMember;
    Ref<QVTamer> _tamer;

    bool _hasParts = false;
    Ref<JPoolObject> _poolObject;
    Ref<QVCompController> _animationController;
    Ref<GameObject> _effect_Reward, _shadow;
    Ref<Visual> _renderer;
    Ref<CompDraggable> _compDraggable;
    std::vector<Ref<CompWeaponSlot>> _compWeaponSlotList;
    std::vector<Ref<CompBeHittable>> _compBeHittable_List;
    std::vector<Ref<IAlive>> _childsArriveList;
    std::vector<Ref<IWeaponControll>> _childWeaponControlList;

    double _appearingStartedTime = 0, _disappearingStartedTime = 0;
    Vector3 _disappearingStartedPosition;

    int32_t _disableWeaponCount = 0;
    bool _isPlayingWeapon = false;

    int32_t _stunCount = 0;
    double _stunCheckTime = 0, _noDamageEnd = 0, _reviveTime = 0, _refrectionTime = 0;  // game time

    bool _enableShadow = true, _isDefaultLayer = true;
    bool _layerChangedOnBehit = false;
    float _layerChangedOnBehitTimer = 0;
    FxRef _attackStateEffect, _reviveEffect;

    FIELDS(CompActor, mainModel, conditionOptionPivot, conditionEffectScale, disappearingByHitDuration, dieSoundIdx,
           useLayerChangeOnHit, immuneCondition, beHitEffectPrefab, combineEffectJPoolObject, deathEffectJPoolObject,
           desposeEffectJPoolObject, spawnEffectJPoolObject, stunEffectJPoolObject);
};
