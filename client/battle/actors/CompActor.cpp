/*
 * Leads an actor through its life as a state machine. SetAliveStatus stores a status in the party
 * member, runs its Begin step and passes it to the children; OnFrame then runs the matching Update
 * step until that sets the next status. The usual path is Appearing, Alive, Disappearing,
 * Disappeared, after which Despawn may give the object back to its pool and OnDespawned clears
 * what belongs to this life. Events can end that life in the middle of a step, so steps that raise
 * them hold an ActorRef to notice it. The weapon methods start, stop and pause what the slots
 * carry.
 */
#include "client/battle/actors/CompActor.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/animation/QVCompController.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/field/CompDraggable.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompWeapon.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/motion/JTargetTransform.h"
#include "engine/math/VectorMath.h"
#include "engine/motion/Ease.h"
#include "engine/view/Visual.h"

COMPONENT(CompActor, BattleOrder::kActors);

namespace {

constexpr float kSecondsUntilRevival = 3, kSecondsUntilAttackedLeave = 3;

void Enable(const Ref<CompDraggable>& handle, bool isEnabled) {
    if (handle) handle->SetEnabled(isEnabled);
}

// Reaches 1 when the time is over and may pass it, so callers test for 1 or more. Begun at 10 with
// a duration of 2, it gives 0.5 at 11. A duration of 0 counts as over at once.
float ShareOfTime(double begin, float duration) { return duration > 0 ? float((Time::Game() - begin) / duration) : 1; }

}  // namespace

// Its object

void CompActor::OnAwake() { CollectParts(); }

/// Also before it is awake: a pool tells it of its first life earlier.
void CompActor::CollectParts() {
    // Whichever of OnAwake and OnSpawnedBeforeEnable comes first does the search; later lives
    // reuse the same lists.
    if (_hasParts) return;
    _hasParts = true;
    _poolObject = GetComponent<JPoolObject>();
    _compDraggable = GetComponent<CompDraggable>();
    _animationController = Object().GetComponentInChildren<QVCompController>(Search::AlsoInactive);
    _compWeaponSlotList = Object().GetComponentsInChildren<CompWeaponSlot>(Search::AlsoInactive);
    _compBeHittable_List = Object().GetComponentsInChildren<CompBeHittable>(Search::AlsoInactive);
    _childWeaponControlList = Object().GetComponentsInChildren<IWeaponControll>(Search::AlsoInactive);
    _childsArriveList = Object().GetComponentsInChildren<IAlive>(Search::AlsoInactive);
    // The actor is an IAlive itself. Left in this list, it would be sent its own status by
    // SetAliveStatus, which would call itself again and again.
    std::erase_if(_childsArriveList, [this](const Ref<IAlive>& child) { return child.Get() == this; });
    _effect_Reward = Object().FindBelow("Reward");
    _shadow = Object().FindBelow("shadow");
    if (mainModel) _renderer = mainModel->GetComponentInChildren<Visual>(Search::AlsoInactive);
}

void CompActor::Create_Pool() {
    const Ref<JPool> pools = JPool::Instance();
    const auto prepare = [&](const Ref<JPoolObject>& effect, int32_t count) {
        if (effect) pools->Create_Pool(effect, count);
    };
    prepare(beHitEffectPrefab, 5);
    prepare(combineEffectJPoolObject, 1);
    prepare(deathEffectJPoolObject, 6);
    prepare(spawnEffectJPoolObject, 6);
    pools->Create_Pool(ResourceManager::GetPoolName_GUIInGameConditionInfo(), 1);
}

void CompActor::PrepareToCome(int32_t count) const {
    const Ref<JPool> pools = JPool::Instance();
    if (spawnEffectJPoolObject) pools->Create_Pool(spawnEffectJPoolObject, count);
    // Searches afresh instead of reading _compWeaponSlotList, which is empty on a template that
    // has not collected its parts.
    for (const Ref<CompWeaponSlot>& slot : Object().GetComponentsInChildren<CompWeaponSlot>(Search::AlsoInactive)) {
        for (const CompWeaponSlot::WeaponSlot& entry : slot->weaponSlot_List) {
            if (entry.weaponJPoolObject) pools->Create_Pool(entry.weaponJPoolObject, count);
        }
    }
}

void CompActor::OnSpawnedBeforeEnable() {
    CollectParts();
    Register();
    if (mainModel) mainModel->SetLocalScale(Vector3::kOne);  // its last life may have ended while it grew
    Show_MainModel(true);
    ShowEffect_Reward(false);
}

void CompActor::OnDespawned() {
    // Raised before anything is cleared, so listeners still find the status, shield and conditions
    // of the life that ends.
    OnDespawn.Raise(*this);
    if (_partyMember) _partyMember->aliveStatus = AliveStatus::None;
    // Told directly and not through SetAliveStatus, so no Begin step runs.
    for (const Ref<CompBeHittable>& target : _compBeHittable_List) target->SetAliveStatus(AliveStatus::None);
    LeaveField();
    _attackStateEffect.Release();
    _reviveEffect.Release();
    Unregister();
    aliveDelay = 0;
    useAppearingPositionTween = useAliveNoDamage = false;
    // A mode that has made it immortal for its own battle never takes that back.
    immotalStack = immuneDamageStack = immuneConditionStack = _disableWeaponCount = 0;
    shieldPoint = 0;
    SilenceFighting();
    OnAlive.Clear();
    OnDespawn.Clear();
    OnConditionChanged.Clear();
    for (const Ref<CompWeaponSlot>& slot : _compWeaponSlotList) slot->SetOwner(nullptr, nullptr);
}

void CompActor::OnDestroy() { Unregister(); }

void CompActor::Despawn() {
    if (_partyMember && _partyMember->CharacterType() == CharacterType::Boss) {
        SpawnFx(desposeEffectJPoolObject, Object().Position(), Object().Rotation());
    }
    // An actor without a JPoolObject stays where it is. The status is not touched here;
    // OnDespawned sets it to None.
    if (_poolObject) JPool::Instance()->Despawn(_poolObject->Id());
}

void CompActor::SilenceFighting() {
    OnDeath.Clear();
    OnBeHit.Clear();
    onAttack.Clear();
    onKill.Clear();
    onRecovery.Clear();
}

// Its life

void CompActor::Init(std::shared_ptr<PartyMember> member, Ref<QVTamer> tamer, ::AliveStatus status) {
    if (!member) return;
    _tamer = tamer;
    // The member has to be in place before SetAliveStatus, which does nothing without one and
    // whose Begin steps read it.
    _partyMember = std::move(member);
    _partyMember->SetCompActor(*this);
    isSelected = false;
    SetAliveStatus(status);
    ChangeState();
}

// Calls may nest. If a listener sets Disappearing during BeginAlive, the inner call tells the
// children Disappearing; the outer one then finds that the status is no longer Alive and tells
// them nothing, so they don't end up with the older status.
void CompActor::SetAliveStatus(::AliveStatus status) {
    if (!_partyMember) return;
    const ActorRef thisLife = *this;
    _partyMember->aliveStatus = status;
    NoteStatusChange();
    switch (status) {
        case AliveStatus::None: break;
        case AliveStatus::Appearing: BeginAppearing(); break;
        case AliveStatus::Alive: BeginAlive(); break;
        case AliveStatus::ReviveReady: BeginReviveReady(); break;
        case AliveStatus::Disappearing: BeginDisappearing(); break;
        case AliveStatus::Disappeared: BeginDisappeared(); break;
    }
    // Who has heard of it may have sent it on.
    for (size_t i = 0; i < _childsArriveList.size() && thisLife && AliveStatus() == status; ++i) {
        if (const Ref<IAlive> child = _childsArriveList[i]) child->SetAliveStatus(status);
    }
}

void CompActor::OnFrame() {
    // Without a member the status is None, so the Update steps can use _partyMember unchecked.
    switch (AliveStatus()) {
        case AliveStatus::None: break;
        case AliveStatus::Appearing: UpdateAppearing(); break;
        case AliveStatus::Alive: UpdateAlive(); break;
        case AliveStatus::ReviveReady: UpdateReviveReady(); break;
        case AliveStatus::Disappearing: UpdateDisappearing(); break;
        case AliveStatus::Disappeared: UpdateDisappeared(); break;
    }
}

void CompActor::BeginGame() {
    if (_animationController) _animationController->OnBeginGame();
}

void CompActor::BeginAppearing() {
    _isPlayingWeapon = ForceNoDamage = false;
    SetIsDefaultLayer(true);
    disappearedReasonType = DisappearedReasonType::Hit;
    _appearingStartedTime = Time::Game();
    // IsReviveEnable is true while _reviveTime is 0, so clearing it gives the new life its revival
    // back.
    _noDamageEnd = _refrectionTime = _reviveTime = 0;
    _layerChangedOnBehit = false;
    PartyMember& member = *_partyMember;
    member.isSpawned = true;
    member.position = Object().Position();  // others keep away from it at once
    if (member.hp <= 0) {                   // enemies come back with the member of their last life
        member.hp = member.maxHp;
        member.staggerHP = member.staggerMaxHP;
    }
    for (const Ref<CompBeHittable>& target : _compBeHittable_List) {
        if (target->hideMe) target->Object().SetActive(true);
    }
    for (const Ref<CompWeaponSlot>& slot : _compWeaponSlotList) {
        // OnDespawned took the owner away, so it is set again for each life, before the slot's
        // Init.
        slot->SetOwner(*this, _partyMember);
        slot->Init();
    }
    Enable(_compDraggable, false);
}

void CompActor::UpdateAppearing() {
    // Who is struck down while still appearing goes straight to Disappearing and is never Alive.
    if (!_partyMember->IsHealthy()) {
        disappearedReasonType = DisappearedReasonType::Attacked;
        return SetAliveStatus(AliveStatus::Disappearing);
    }
    // With an aliveDelay of 0 the share is 1, so it turns Alive in its first frame of Appearing.
    const float share = ShareOfTime(_appearingStartedTime, aliveDelay);
    if (useAppearingPositionTween) {
        Object().SetPosition(
            LerpUnclamped(appearingStartedPosition, appearingTargetPosition, Eased(Ease::OutSine, share)));
    }
    if (share >= 1) SetAliveStatus(AliveStatus::Alive);
}

void CompActor::BeginAlive() {
    _stunCount = 0;
    _stunCheckTime = 0;
    _partyMember->position = Object().Position();
    appearingStartedPosition = appearingTargetPosition = {};
    aliveDelay = 0;
    Enable(_compDraggable, _partyMember->isUser);
    if (useAliveNoDamage) Set_NoDamage(aliveNoDamageDuration);
    const ActorRef thisLife = *this;
    // Taken out before it is raised, so a return to Alive after a revival does not raise it again.
    // The local event also survives a listener that despawns the actor, which clears OnAlive.
    const Event<ActorUid> once = std::move(OnAlive);
    once.Raise(_uid);
    if (thisLife) OnStaticAlive().Raise(*this);
}

void CompActor::UpdateAlive() {
    const ActorRef thisLife = *this;
    _partyMember->position = Object().Position();
    _partyMember->aliveDuration += Time::Delta();
    if (!BlockUpdateCondition()) UpdateCondition();
    UpdateSysnergyCondition();
    UpdateLift();
    // Checked after the conditions, so whatever they did to its health counts in this same frame.
    if (thisLife && !_partyMember->IsHealthy()) {
        disappearedReasonType = DisappearedReasonType::Attacked;
        // Replaces the default of 0.5 seconds. Meanwhile BeginDisappearing lets it be dragged,
        // unless its type is Common.
        disappearingDuration = kSecondsUntilAttackedLeave;
        SetAliveStatus(AliveStatus::Disappearing);
    }
    if (thisLife) UpdateRunningConditions();
}

void CompActor::BeginReviveReady() {
    LoseTargets();
    // Being above 0 from now on, this also makes IsReviveEnable false until the next
    // BeginAppearing.
    _reviveTime = Time::Game() + kSecondsUntilRevival;
    _partyMember->hp = _partyMember->maxHp;
    onRecovery.Raise();
    _reviveEffect.Release();
    _reviveEffect = SpawnFx("respawn_buff_loop_eff", Object().Position(), {}, {.follow = Object()});
}

void CompActor::UpdateReviveReady() {
    if (Time::Game() < _reviveTime) return;
    _reviveEffect.Release();
    SpawnFx("respawn_eff", Object().Position());
    // Runs BeginAlive again, so the stun count returns to 0 and, with useAliveNoDamage, the time
    // without damage starts anew.
    SetAliveStatus(AliveStatus::Alive);
}

void CompActor::BeginDisappearing() {
    _disappearingStartedTime = Time::Game();
    _disappearingStartedPosition = Object().Position();
    // The player may still pick up those whom others have attacked.
    if (_partyMember->CharacterType() != CharacterType::Common) Enable(_compDraggable, !_partyMember->IsHealthy());
    Stop_Weapon();
    if (disappearedReasonType == DisappearedReasonType::Hit) Show_DieEffect();
}

void CompActor::UpdateDisappearing() {
    using Reason = DisappearedReasonType;
    const bool isHit = disappearedReasonType == Reason::Hit;
    const bool isAtOnce = disappearedReasonType == Reason::Evolved || disappearedReasonType == Reason::Extracted;
    // Evolved and Extracted are over in their first frame. A hit has its own duration: with the
    // default of 0.5, the share is 0.5 after a quarter of a second.
    const float share =
        isAtOnce ? 1 : ShareOfTime(_disappearingStartedTime, isHit ? disappearingByHitDuration : disappearingDuration);
    if (disappearedReasonType == Reason::Combined) {
        Object().SetPosition(LerpUnclamped(_disappearingStartedPosition, disappearingByCombinedTargetPosition,
                                           Eased(Ease::InExpo, share)));
    }
    if (share >= 1) SetAliveStatus(AliveStatus::Disappeared);
}

// A hit raises the death events, then sends a monster back to its pool and leaves others on the
// field. Attacked leaves the actor there too, but without death events. Every other reason
// despawns it at once.
void CompActor::BeginDisappeared() {
    const ActorRef thisLife = *this;
    LoseTargets();
    if (disappearedReasonType == DisappearedReasonType::Hit) {
        OnDeath.Raise(_uid);
        if (thisLife) OnStaticDeath().Raise(*this);
        // A listener may have despawned it already; what follows would then act on an object that
        // has left this life.
        if (!thisLife) return;
        if (_partyMember->CharacterType() == CharacterType::Monster) return Despawn();
        if (_partyMember->isUser) Enable(_compDraggable, true);
    } else if (disappearedReasonType != DisappearedReasonType::Attacked) {
        return Despawn();
    }
    // Reached by those who stay on the field; for the others OnDespawned does this.
    SilenceFighting();
}

void CompActor::UpdateDisappeared() {
    _partyMember->position = Object().Position();
    // Repeated each frame, so a condition or pause tag that arrives after the end does not stay.
    LeaveField();
}

void CompActor::LeaveField() {
    RemoveCondition();
    RemoveSynergyCondition();
    ClearPauseWeaponTag();
}

void CompActor::LoseTargets() {
    for (const Ref<CompBeHittable>& target : _compBeHittable_List) {
        if (target->jTargetTransform) target->jTargetTransform->Lost();
    }
}

bool CompActor::IsMergeEnable(bool checkAppear) const {
    using Reason = DisappearedReasonType;
    // The id may stand anywhere within the set id. The reason holds until the next BeginAppearing,
    // so one that was combined or extracted stays excluded.
    return _partyMember && _partyMember->EvoSetId().find(CharacterId::DragonCommon09) != std::string_view::npos &&
           disappearedReasonType != Reason::Combined && disappearedReasonType != Reason::Extracted &&
           !(checkAppear && AliveStatus() == AliveStatus::Appearing);
}

// Its weapons

void CompActor::Play_Weapon() {
    // A repeated call does nothing, so no slot is started twice.
    if (!IsEnableWeapon() || _isPlayingWeapon) return;
    _isPlayingWeapon = true;
    for (const Ref<CompWeaponSlot>& slot : _compWeaponSlotList) {
        if (slot->Object().IsActiveInHierarchy() && !slot->blockPlayByActor) slot->Play();
    }
    for (const Ref<IWeaponControll>& child : _childWeaponControlList) child->Play_Weapon();
}

void CompActor::Stop_Weapon() {
    if (!_isPlayingWeapon) return;
    _isPlayingWeapon = false;
    for (const Ref<CompWeaponSlot>& slot : _compWeaponSlotList) {
        // Unlike Play_Weapon this does not ask for blockPlayByActor, so slots that were started by
        // other means stop as well.
        if (slot->Object().IsActiveInHierarchy()) slot->Stop();
    }
    for (const Ref<IWeaponControll>& child : _childWeaponControlList) child->Stop_Weapon();
}

// Bans add up: after two of them the first removal leaves 1 and the weapons stay off, the second
// leaves 0 and a living actor plays again.
void CompActor::ChangeDisableWeaponCount(int32_t change) {
    _disableWeaponCount += change;
    if (!IsEnableWeapon())
        Stop_Weapon();
    else if (IsAlive())
        Play_Weapon();
}

// Reaches the weapons in the slots and leaves _isPlayingWeapon as it is, so pausing and stopping
// are independent.
void CompActor::AddPauseWeaponTag(std::string_view tag) {
    ForEachWeapon(_compWeaponSlotList, [tag](CompWeapon& weapon) { weapon.AddPauseTag(tag); });
}

void CompActor::RemovePauseWeaponTag(std::string_view tag) {
    ForEachWeapon(_compWeaponSlotList, [tag](CompWeapon& weapon) { weapon.RemovePauseTag(tag); });
}

void CompActor::ClearPauseWeaponTag() {
    ForEachWeapon(_compWeaponSlotList, [](CompWeapon& weapon) { weapon.ClearPauseTag(); });
}

float CompActor::AttackSpeedRatio() const {
    // However far it is slowed, the ratio stays at 0.1 or more: a speed of 0 gives 0.1. Without a
    // member it is 1.
    return _partyMember ? std::max(_partyMember->currentStat.GetAttackSpeed(), 0.1f) : 1;
}

// Without a member it is a fixed 3 seconds.
float CompActor::AttackDelay() const { return _partyMember ? _partyMember->attackDelay.Value() : 3; }
