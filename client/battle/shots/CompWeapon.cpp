/*
 * Times a weapon's attacks and launches their shots for the slot that holds it. Play sets the
 * clock and settles whether the shots carry conditions; OnFrame then starts each attack that is
 * due, fires the shots whose delay has passed, and at the end reports to the slot and stops. Shoot
 * works in a fixed order: whom to exclude, whom to aim at, the spawn, the shot's fields, and its
 * Init last. The owner is reached through compWeaponSlot, which OnLostCompweaponSlot clears, so
 * Member may be called only where slot and partyMember are known to be there.
 */
#include "client/battle/shots/CompWeapon.h"

#include <algorithm>

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/DamageManager.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompBeHittableManager.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/motion/JTargetTransformFollower.h"
#include "engine/math/VectorMath.h"

COMPONENT(CompWeapon, BattleOrder::kWeapons);

void CompWeapon::OnAwake() {
    dontUsePlayOnEnable = true;
    _jPoolObject = GetComponent<JPoolObject>();
    _jTargetTransformFollower = GetComponent<JTargetTransformFollower>();
    if (const auto& follower = _jTargetTransformFollower) {
        follower->dontUsePlayOnEnable = follower->useManualUpdate = true;
    }
}

PartyMember& CompWeapon::Member() const { return *compWeaponSlot->partyMember; }

AllyFlagsType CompWeapon::TargetAlly() const {
    return targetAllyRelationType == AllyRelationType::Enemy ? Member().enemyAlly : Member().myAlly;
}

// Its life

void CompWeapon::Play() {
    JPlayableMono::Play();
    _isPlaySound = _isLastAttack = false;
    _isShooting = true;
    _prevAttackStartTime = _nextAttackStartTime = CurrentTime();
    RefreshShootTime();
    const bool isReady = _checkConditionCoolTime <= 0;
    // Drawn once and kept for the whole play. The cool time starts only on success, so a failed
    // try may be repeated with the next Play.
    _isConditionOK = isReady && IsConditionOK();
    if (_isConditionOK) _checkConditionCoolTime = conditionCooltime;
    _currentAttackCount = 0;
}

void CompWeapon::Stop() {
    JPlayableMono::Stop();
    _isShooting = false;
}

void CompWeapon::OnLostCompweaponSlot() {
    compWeaponSlot = nullptr;
    // One with a life time of its own is left for that to end.
    if (_jPoolObject && !_jPoolObject->hasLifeTime) JPool::Instance()->Despawn(_jPoolObject->Id());
}

void CompWeapon::Create_Pool() {
    const Ref<JPoolObject> shot = compShotPrefab ? compShotPrefab->GetComponent<JPoolObject>() : nullptr;
    if (shot) JPool::Instance()->Create_Pool(shot, compShotPoolCount);
}

bool CompWeapon::IsConditionOK() const {
    if (!compWeaponSlot || !compWeaponSlot->partyMember) return false;
    if (conditionType == eConditionType::LowTeamHp && !IsTeamHurt()) return false;
    // Exactly at conditionValue the owner counts as low, while IsTeamHurt wants less than it.
    if (conditionType == eConditionType::LowMyHp && Member().hp / Member().maxHp > conditionValue) return false;
    return QVCommon::RandRatio(compShotCondtion * 100);
}

bool CompWeapon::IsTeamHurt() const {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    const Ally* ally = battle ? battle->Get_Ally(Member().myAlly) : nullptr;
    bool isHurt = false;
    if (ally) {
        ally->ForEachMember([&](const PartyMember& member) {
            // The fallen don't count as hurt; one living member below the value is enough.
            isHurt = isHurt || (member.hp > 0 && member.hp / member.maxHp < conditionValue);
        });
    }
    return isHurt;
}

// Its attacks

bool CompWeapon::IsEndAllShoot() const { return std::ranges::all_of(shootInfo_List, &ShootInfo::isShooted); }

/// Drawn anew in each frame, so that a change of speed counts at once.
void CompWeapon::RefreshNextAttackStartTime() {
    float interval = attackInterval.Value();
    if (useAttackSpeed && compWeaponSlot && compWeaponSlot->compActor) {
        const float ratio = compWeaponSlot->compActor->AttackSpeedRatio();
        // An interval of 1 at ratio 2 becomes 0.5; a ratio of 0 or less counts as 0.01, which
        // makes it 100.
        interval /= ratio > 0 ? ratio : 0.01f;
    }
    _nextAttackStartTime = _prevAttackStartTime + interval;
}

void CompWeapon::RefreshShootTime() {
    for (ShootInfo& info : shootInfo_List) info.shootTime = _prevAttackStartTime + info.delay;
}

void CompWeapon::OnFrame() {
    // Runs down before the return below, so it goes on while the weapon is idle.
    _checkConditionCoolTime -= Time::Delta();
    if (shootInfo_List.empty() || !_isShooting) return;
    // Before the first attack the next start is the moment of Play; refreshing it would add a
    // whole interval of waiting.
    if (_currentAttackCount > 0) {
        RefreshNextAttackStartTime();
        RefreshShootTime();
    }
    // All that a long frame has missed; but without an interval, one a frame for ever.
    while (!_isLastAttack && CurrentTime() >= _nextAttackStartTime) {
        StartAttack();
        if (isLooping && _nextAttackStartTime <= _prevAttackStartTime) break;
    }
    for (ShootInfo& info : shootInfo_List) {
        if (!info.isShooted && info.shootTime <= CurrentTime()) {
            // Marked even if Shoot then declines, so a shot without a target isn't made up later.
            info.isShooted = true;
            Shoot(info);
        }
    }
    if (!IsFinished()) return;
    // The slot is told before Stop, so a Play called from that report would be undone.
    if (compWeaponSlot) compWeaponSlot->OnWeaponEndAllAttack(*this);
    Stop();
}

/// Shots that the last attack still owes come first.
void CompWeapon::StartAttack() {
    for (ShootInfo& info : shootInfo_List) {
        // Fires at once what a long delay or a long frame has left over. Before the first attack
        // the marks may stem from an earlier play and owe nothing.
        if (_currentAttackCount > 0 && !info.isShooted) Shoot(info);
        info.isShooted = false;
    }
    ++_currentAttackCount;
    if (!isLooping) _isLastAttack = _currentAttackCount >= attackCount;
    // Goes on from the planned start, not from now: with Play at 0, an interval of 0.5 and a first
    // frame at 1.1, attacks count from 0, 0.5 and 1.0, and the next is due at 1.5.
    _prevAttackStartTime = _nextAttackStartTime;
    RefreshNextAttackStartTime();
    RefreshShootTime();
}

// A shot

void CompWeapon::Shoot(const ShootInfo& info) {
    if (!compWeaponSlot || !compWeaponSlot->compActor || !compWeaponSlot->partyMember || !compShotPrefab) return;
    // Must come before ChooseTarget, whose search reads the set.
    NoteExcluded();
    const SharedAgent target = ChooseTarget();
    if (target) target->Refresh_JTargetTransform();
    // ifNoTargetNoShoot asks for reach as well; without it the weapon shoots with no target or at
    // one too far away.
    if (ifNoTargetNoShoot && !(target && IsInReach(target))) return;

    const float scale = CompActor::BASIC_SCALE();
    const Ref<JPoolObject> spawned = JPool::Instance()->Spawn(
        compShotPrefab->GetComponent<JPoolObject>(), {Object().Position(), DirectionOf(info), Vector3::kOne * scale});
    if (!spawned) return;
    spawned->stringTag = CompShot::JPoolObjectShotTag;
    const auto layer = int32_t(compWeaponSlot->compActor->EffectLayer());
    if (spawned->Object().layer != layer) QVCommon::ChangeLayer(spawned->Object(), layer, true);

    CompShot& shot = *spawned->GetComponent<CompShot>();
    shot.myAlly = Member().myAlly;
    shot.enemyAlly = Member().enemyAlly;
    shot.excludedTarget_HashSet = _excludedTarget_HashSet;
    shot.jTargetTransformAgent = target;
    shot.compWeapon = _jPoolObject ? _jPoolObject->Lend(*this) : this;
    shot.enableCondition = _isConditionOK;
    shot.attackInfo = MakeAttack();
    shot.Init();
    PlaySound();
}

void CompWeapon::NoteExcluded() {
    _excludedTarget_HashSet.Clear();
    const HitTargetSet& inherited = compWeaponSlot->excludedTarget_HashSet;
    if (targetInheritType == TargetInheritType::Exclude_All_InheritedHitTargets) {
        _excludedTarget_HashSet.Add(inherited);
    } else if (targetInheritType == TargetInheritType::Exclude_Last_InheritedHitTarget) {
        _excludedTarget_HashSet.Add(inherited.Last());
    }
    if (targetIncludeMe) return;
    // Unless targetIncludeMe is set, the owner's own parts are neither found here nor hit by the
    // shot, which is handed the same set.
    for (const Ref<CompBeHittable>& own : compWeaponSlot->compActor->BeHittables()) {
        _excludedTarget_HashSet.Add(own->Uid());
    }
}

SharedAgent CompWeapon::ChooseTarget() const {
    const auto unlessLost = [](const SharedAgent& agent) {
        return agent && agent->GetJTargetTransform() ? agent : nullptr;
    };
    switch (targetInheritType) {
        case TargetInheritType::Use_Last_InheritedHitTarget:
            // An inherited target that is lost isn't replaced by a search, so the shot starts
            // without one or, with ifNoTargetNoShoot, isn't fired.
            return unlessLost(compWeaponSlot->inheritedHitJTargetTransformAgent);
        case TargetInheritType::Use_InheritedTarget: return unlessLost(compWeaponSlot->inheritedJTargetTransformAgent);
        default: return FindTarget();
    }
}

SharedAgent CompWeapon::FindTarget() const {
    if (targetAllyRelationType == AllyRelationType::Me) return CompShot::AgentOf(*compWeaponSlot->compActor);
    const Ref<CompBeHittableManager> targets = CompBeHittableManager::Instance();
    if (!targets) return nullptr;
    return targets->Find({.from = Object().Position(),
                          .side = TargetAlly(),
                          .type = targetFindType,
                          .excluded = _excludedTarget_HashSet,
                          .ignored = ignoreCharTypeList,
                          .group = Member().groupId});
}

bool CompWeapon::IsInReach(const SharedAgent& target) const {
    return Distance(Object().Position(), target->Position()) <= noShotTargetDistance;
}

Quaternion CompWeapon::DirectionOf(const ShootInfo& info) const {
    Vector3 turn = info.angleOffsets;
    if (useRandomDirection) {
        // Centres the draw: in a range of 30, a draw of 0 turns by -15 and one of 30 by 15.
        const auto spread = [](float range) { return QVCommon::Rand(range) - range / 2; };
        const float x = spread(arcVerticalAngleRandomRange), y = spread(arcHorizontalAngleRandomRange);
        turn += {x, y, spread(arcHorizontalAngleRandomRange)};
    }
    // The turn is made within the weapon's own axes, since its rotation stands on the left.
    return Object().Rotation() * Quaternion::Euler(turn);
}

DamageAttributeType CompWeapon::GetDamageAttributeType(std::string_view attributeId) {
    return DamageManager::GetDamageAttributeType(attributeId);
}

/// Only the actor's own attacks have its strength.
AttackInfo CompWeapon::MakeAttack() const {
    const CompWeaponSlot& slot = *compWeaponSlot;
    AttackInfo attack{.compActor = slot.compActor,
                      .partyMember = slot.partyMember,
                      .assignedDamageRatioOfWeapon = damageRatio,
                      .damageCreateType = slot.damageCreateType,
                      .damageInfo = {.damageCoefficient = 0},
                      .pecentDamage = pecentDamage};
    // For the other types the coefficient stays 0 and no level or stat is passed on; pecentDamage
    // goes along in either case.
    if (slot.damageCreateType == DamageCreateType::Master) {
        attack.damageInfo = {.damageCoefficient = slot.assignedDamageRatio,
                             .level = Member().level,
                             .attributeId = GetDamageAttributeType(Member().subTableItem->mainAttributeId),
                             .stat = Member().currentStat};
    }
    return attack;
}

void CompWeapon::PlaySound() {
    // An id below 1 means no sound. With isSoundOneShot the mark stays until the next Play, so
    // only the first shot is heard; otherwise each one is.
    if (soundId < 1 || _isPlaySound) return;
    if (!JAudio::IsNull()) JAudio::Instance()->PlaySFX(soundId);
    _isPlaySound = isSoundOneShot;
}
