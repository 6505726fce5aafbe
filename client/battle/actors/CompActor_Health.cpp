/*
 * Keeps an actor's hit points, which live in its party member, from a hit to its outcome.
 * SetDamage passes a hit to the first hittable part; OnDamage takes a computed result off the hit
 * points, tells the listeners, and then may end the life or make it wait for revival. Protection
 * and stun immunity are end times compared with the game clock, so nothing has to switch them off.
 */
#include <algorithm>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/data/tables/Table.h"

// Its hit points: what protects them, takes them and brings them back.

namespace {

// Counts of 3 and more share the last entry.
double ImmuneTimeAfter(int32_t stunCount) {
    const Table& table = Tables();
    if (stunCount == 1) return table.Get_ConfigDouble(ConfigId::StunStackPerImmuneTime0);
    if (stunCount == 2) return table.Get_ConfigDouble(ConfigId::StunStackPerImmuneTime1);
    return table.Get_ConfigDouble(ConfigId::StunStackPerImmuneTime2);
}

}  // namespace

void CompActor::SetDamage(const ActorRef& attacker, DamageCreateType type, const DamageResultInfo& result,
                          bool reflection, bool prodectorEnable) {
    // Without a part the hit is dropped. Only the first part gets it, while healing goes to all.
    if (_compBeHittable_List.empty()) return;
    _compBeHittable_List.front()->SetDamage(attacker, type, result, reflection, prodectorEnable);
}

void CompActor::OnDamage(const DamageResultInfo& result, bool reflection) {
    // Depends on the order of the enum: whatever stands between Appearing and ReviveReady can be
    // hit.
    const bool isInPlay = AliveStatus() >= AliveStatus::Appearing && AliveStatus() <= AliveStatus::ReviveReady;
    if (!isInPlay) return;  // what was still flying kills nobody twice
    // Asked once, before the listeners run, so that one answer decides both the loss and the
    // death.
    const bool isProtected = NoDamage();
    PartyMember& member = *_partyMember;
    if (!isProtected) {
        // With 30 left, a hit of 50 gives -20, which becomes 0, or 1 if thrown back. A hit of
        // exactly 30 leaves 0 in both cases.
        member.hp -= result.finalDamage;
        // As designed: what is thrown back leaves 1, but kills when it takes exactly all.
        if (member.hp < 0) member.hp = reflection ? 1 : 0;
    }
    // A listener may end this actor. This reference is therefore tested before the member is read
    // again.
    const ActorRef thisLife = *this;
    OnBeHit.Raise(result);
    OnStaticBeHit().Raise(result);
    if (!isProtected && thisLife && member.hp <= 0 && !IsImmotal()) DieOrRevive();
}

static bool HasReviveCondition(const ConditionHost& host) {
    return std::ranges::any_of(host.Conditions(),
                               [](const auto& condition) { return condition->dataObject->IsRevive(); });
}

// ReviveReady also makes NoDamage true, so an actor that waits for its revival loses nothing more.
void CompActor::DieOrRevive() {
    if (!_partyMember->IsStanding()) return;  // a listener was faster
    const bool comesBack =
        _partyMember->CharacterType() == CharacterType::Uncommon && IsReviveEnable() && HasReviveCondition(*this);
    SetAliveStatus(comesBack ? AliveStatus::ReviveReady : AliveStatus::Disappearing);
}

void CompActor::OnDamgeStagger(const DamageResultInfo& result) {
    if (!NoDamage()) _partyMember->staggerHP = std::max(_partyMember->staggerHP - result.finalDamage, 0.0);
}

void CompActor::RecoveryHP(double addHP, bool showUI) {
    if (addHP == 0 || !IsAlive()) return;
    // Capped here, but the parts hear the full amount: at 90 of 100, healing 30 gives 100 and they
    // get 30.
    _partyMember->hp = std::min(_partyMember->hp + addHP, _partyMember->maxHp);
    for (const Ref<CompBeHittable>& target : _compBeHittable_List) target->RecoveryHP(addHP, showUI);
    onRecovery.Raise();
}

void CompActor::RecoveryStaggerHP() {
    _partyMember->staggerHP = _partyMember->staggerMaxHP;
    // The empty result lets the listeners run although nobody was hit.
    OnBeHit.Raise({});
}

// Does not use RecoveryHP, which turns away those who are not alive. The status stays as it is.
void CompActor::Resurrection() {
    for (const Ref<CompBeHittable>& target : _compBeHittable_List) target->RecoveryHP(INT32_MAX, false);
    _partyMember->hp = _partyMember->maxHp;
}

bool CompActor::NoDamage() const {
    return AliveStatus() == AliveStatus::ReviveReady || ForceNoDamage || Time::Game() < _noDamageEnd;
}

// The last call counts, even if it is shorter: 10 seconds set at 5 end at 15, but 1 second set at
// 6 ends them at 7.
void CompActor::Set_NoDamage(float duration) { _noDamageEnd = Time::Game() + duration; }

bool CompActor::IsStunImmune() const { return Time::Game() < _stunCheckTime; }

void CompActor::SetStunCount(int32_t count) {
    // Only a rising count starts the immunity anew. A fall, even to 0, lets the time that is
    // running go on.
    if (count > _stunCount) _stunCheckTime = Time::Game() + ImmuneTimeAfter(count);
    _stunCount = count;
}

bool CompActor::IsReflectionEnable() const { return Time::Game() > _refrectionTime; }
