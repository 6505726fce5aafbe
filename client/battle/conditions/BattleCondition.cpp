/*
 * Puts the effects of a condition's current state on an actor and takes them off again. Apply
 * raises counters, changes stats, adds a shield and starts the ticks, and Disapply takes back what
 * lasts with the multiplier and shield that Apply stored. In between, Update performs the ticks
 * and returns true when the condition is over. The actor holds counters instead of flags so that
 * conditions of the same kind can overlap, which requires that each raise is matched by one
 * lowering.
 */
#include "client/battle/conditions/BattleCondition.h"

#include <algorithm>
#include <limits>

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/battle/actors/CompActor.h"
#include "client/game/kit/JLinkEffect.h"
#include "engine/values/Numbers.h"

namespace {

constexpr int32_t kAllDebuffs = 10'000;
constexpr int32_t kForEver = std::numeric_limits<int32_t>::max();  // an immortality that no condition ends

/// Whether a first tick is due at once. Otherwise its countdown begins, unless it runs already.
bool BeginTicks(float interval, float& countdown) {
    // An interval of 0 means a single tick at Apply. IsTickDue refuses it, so it never repeats.
    if (interval == 0) return true;
    // With an interval of 2 the first tick comes after some 2 seconds. Applying again doesn't push
    // back a countdown that runs.
    if (countdown == 0) countdown = interval;
    return false;
}

/// Counts down, and begins anew with each tick.
bool IsTickDue(float interval, float& countdown) {
    if (interval <= 0) return false;
    const bool isDue = countdown <= 0;
    if (isDue) countdown = interval;
    // The frame of the tick counts as well: with an interval of 1 and frames of 0.25 the countdown
    // leaves it at 0.75, reaches 0 three frames later, and the fourth ticks.
    countdown -= Time::Delta();
    return isDue;
}

}  // namespace

void BattleCondition::Apply(float effectMul) {
    // Kept for Disapply and for later ticks, which must use the same factor.
    _multiplyValue = effectMul;
    const ConditionObject::State* state = GetCurrentStat();
    if (!state) return;
    _isApplied = true;
    CompActor& actor = *_compActor;
    if (state->lockOption.enabled && state->lockOption.lockAttack) actor.AddDisableWeaponCount();
    if (state->statOption.enabled) ChangeStats(state->statOption, effectMul);
    // The endless value is the largest int32_t, so raising it would overflow. EndImmortality
    // leaves it alone in the same way.
    if (state->immortalOption.enabled && actor.immotalStack != kForEver) ++actor.immotalStack;
    if (state->immuneDamageOption.enabled) ++actor.immuneDamageStack;
    if (state->immuneOption.enabled) {
        ++actor.immuneConditionStack;
        // Immunity also clears what the actor already bears, with a number that serves as "all".
        actor.RemoveCondition(kAllDebuffs, true);
    }
    if (state->shieldOption.enabled) AddShield(state->shieldOption);
    if (state->damageOption.enabled && BeginTicks(state->damageOption.interval, _damageCountdown))
        SetDamage(state->damageOption);
    if (state->healOption.enabled && BeginTicks(state->healOption.interval, _healCountdown))
        RecoveryHP(state->healOption);
    ShowEffects();
    if (dataObject->sfxIdx > 0) JAudio::Instance()->PlaySFX(dataObject->sfxIdx);
    TellChange();
}

void BattleCondition::Disapply() {
    // A second call, or one without a successful Apply, does nothing and so can't lower a counter
    // twice.
    if (!std::exchange(_isApplied, false)) return;
    // Relies on the state that Apply found being there still.
    const ConditionObject::State& state = *GetCurrentStat();
    CompActor& actor = *_compActor;
    if (state.lockOption.enabled) {
        if (state.lockOption.lockAttack) actor.RemoveDisableWeaponCount();
        // A boss counts each lock that ends, even one that didn't stop its attacks.
        if (actor.GetPartyMember()->CharacterType() == CharacterType::Boss) actor.SetStunCount(actor.StunCount() + 1);
    }
    // What was added with a factor of 1.5 is added here with -1.5, so the same option must still
    // be in place.
    if (state.statOption.enabled) ChangeStats(state.statOption, -_multiplyValue);
    if (state.immortalOption.enabled) EndImmortality();
    if (state.immuneDamageOption.enabled) --actor.immuneDamageStack;
    if (state.immuneOption.enabled) --actor.immuneConditionStack;
    // Damage may have eaten into the shield. If this condition gave 100 and 80 are left, the
    // difference of -20 becomes 0. Without a shield 0 is taken off.
    actor.shieldPoint = std::max<int64_t>(actor.shieldPoint - std::exchange(_addedShield, 0), 0);
    if (state.removBuffOption.enabled) actor.RemoveCondition(state.removBuffOption.count, state.removBuffOption.deBuff);
    _holdEffect.Release();
    _masterHoldEffect.Release();
    TellChange();
}

bool BattleCondition::Update() {
    const ConditionObject::State* state = GetCurrentStat();
    if (!state) return true;
    // Both reasons to end are read before the ticks. A shield that a tick uses up ends the
    // condition with the next call, and a condition that ends now still gets a tick that is due.
    const bool isShieldUsedUp = state->shieldOption.enabled && _compActor->shieldPoint < 1;
    // A protector that is dead counts as gone, too.
    const bool isProtectorGone = state->protectorOption.enabled && !(master && master->IsAlive());
    if (state->damageOption.enabled && IsTickDue(state->damageOption.interval, _damageCountdown))
        SetDamage(state->damageOption);
    if (state->healOption.enabled && IsTickDue(state->healOption.interval, _healCountdown))
        RecoveryHP(state->healOption);
    return isShieldUsedUp || isProtectorGone;
}

bool BattleCondition::HaveProectorCondition() const {
    const ConditionObject::State* state = GetCurrentStat();
    return state && state->protectorOption.enabled;
}

void BattleCondition::ChangeStats(const StatOption& option, float factor) {
    PartyMember& member = *_compActor->GetPartyMember();
    option.AddTo(member.conditonStat, factor);
    member.RefreshCurrentStat();
}

void BattleCondition::AddShield(const ShieldOption& option) {
    // The ratio refers to the health of the caster, not of the bearer; without a caster only the
    // constant part is left.
    const double fullHealth = master ? master->GetPartyMember()->maxHp : 0;
    // The multiplier applies to the constant alone: 1000 health with a ratio of 0.2 and a constant
    // of 50 at a multiplier of 2 give 200 + 100 = 300.
    _addedShield = Saturate<int64_t>(fullHealth * option.addRatio + double(option.addConst) * _multiplyValue);
    // A negative rest counts as 0, so it doesn't reduce the new shield.
    _compActor->shieldPoint = std::max<int64_t>(_compActor->shieldPoint, 0) + _addedShield;
}

/// Who was only kept alive by it dies now.
void BattleCondition::EndImmortality() {
    CompActor& actor = *_compActor;
    if (actor.immotalStack != kForEver) --actor.immotalStack;
    // Another immortality still keeps the actor, and one that is already dying isn't sent there
    // again.
    if (!actor.IsImmotal() && actor.GetPartyMember()->hp <= 0 && actor.IsAlive())
        actor.SetAliveStatus(AliveStatus::Disappearing);
}

/// It is never thrown back, and no protector takes it.
void BattleCondition::SetDamage(const DamageOption& option) {
    // A share of the bearer's full health, without the multiplier: 0.05 of 2000 takes 100 with
    // each tick.
    const double damage = _compActor->GetPartyMember()->maxHp * option.value;
    const DamageResultInfo result{.attacker = master,
                                  .behitter = *_compActor,
                                  .initialDamage = damage,
                                  .finalDamage = damage,
                                  .displayDamage = damage};
    _compActor->SetDamage(master, DamageCreateType::Skill, result, true, false);
}

void BattleCondition::RecoveryHP(const HealOption& option) {
    if (!master) return;
    // Healing grows with the caster's attack: 500 at a value of 0.4 and a multiplier of 1.5
    // restores 300. That is why there is none without a caster.
    _compActor->RecoveryHP(master->GetPartyMember()->currentStat.Attack * option.value * _multiplyValue, true);
}

// What its bearer and its caster show

void BattleCondition::ShowEffects() {
    const float size = (master ? master->conditionEffectScale : 1) * CompActor::BASIC_SCALE();
    const CompActor& actor = *_compActor;
    if (const Ref<JPoolObject>& original = dataObject->holdEffect) {
        const GameObject& model = original->Object();
        const Quaternion rotation = dataObject->ignoreRotation ? model.LocalRotation() : actor.Object().Rotation();
        const FxRef effect = SpawnFx(
            original, actor.Object().Position(), rotation,
            {.scale = model.LocalScale() * size, .layer = actor.EffectLayer(), .follow = actor.ConditionOptionPivot()});
        // Only an effect without a lifetime of its own is held, for Disapply to release. The
        // others end by themselves.
        if (!original->hasLifeTime) _holdEffect = effect;
    }
    if (dataObject->masterEffect && master) ShowMasterEffect(*dataObject->masterEffect);
}

void BattleCondition::ShowMasterEffect(const JPoolObject& original) {
    Vector3 scale = original.Object().LocalScale() * master->conditionEffectScale * CompActor::BASIC_SCALE();
    // On the other side the effect is mirrored along z.
    if (master->GetPartyMember()->myAlly != AllyFlagsType::Good) scale.z = -scale.z;
    const FxRef effect =
        SpawnFx(dataObject->masterEffect, master->Object().Position(), {},
                {.scale = scale, .layer = LayerType::Default, .follow = master->ConditionOptionPivot()});
    if (!original.hasLifeTime) _masterHoldEffect = effect;
    const Ref<JLinkEffect> link = effect ? effect->Object().GetComponentInChildren<JLinkEffect>() : nullptr;
    // A link is drawn from the caster to the bearer, if the effect has one.
    if (link) link->Set(master->Object(), _compActor->Object());
}

void BattleCondition::Set_LayerRecursively(LayerType layer) {
    // Reaches only the held effect of the bearer; the caster's keeps its layer.
    if (_holdEffect) ::Set_LayerRecursively(_holdEffect->Object(), layer);
}

void BattleCondition::TellChange() {
    // The flag is set before the event, so handlers already see it.
    _compActor->conditionOptionUIRefresh = true;
    _compActor->OnConditionChanged.Raise();
}
