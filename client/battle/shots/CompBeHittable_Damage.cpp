/*
 * Takes a hit from its attack values to lost health. BeHit computes the damage, Reduced applies
 * the campaign and boss rules, and TakeStagger splits off the gauge's part. SetDamage then hands
 * the blow to a protector, or lets the shield absorb what it can, credits the attacker, tells the
 * actor and has ThrowBack return the thorns' share. Calls with ready-made damage enter at
 * SetDamage and skip the earlier steps.
 */
#include <algorithm>
#include <cmath>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/DamageManager.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompShot.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/motion/JMaterial_ColorAnimation.h"
#include "engine/values/Numbers.h"

namespace {

/// Without a row, the rule changes nothing.
float RuleValue(std::string_view key, float without = 1) {
    const double value = Tables().Get_ConfigDouble(key);
    // A stored 0 can't be told from a missing row, so it gives the default as well.
    return value == 0 ? without : float(value);
}

std::string_view AttributeOf(const PartyMember& member) { return member.subTableItem->mainAttributeId; }

/// Dragons are weaker against stages that are far above their level.
float CampaignFactor(int32_t stage, int32_t level) {
    // With a ratio of 2, level 60 is worth stage 30, so stage 50 is 20 ahead. A rate of 0.98 then
    // gives 0.98 to the power of 20, about 0.67.
    const auto ahead = float(stage) - float(level) / RuleValue(ConfigId::DragonLevelStageRatio);
    // The exponent is at least 1, so the rate counts once even when the stage isn't ahead. The
    // limit is the lowest factor that can come out.
    return std::max(RuleValue(ConfigId::CampaignDecreaseRateLimit, 0),
                    std::pow(RuleValue(ConfigId::CampaignDecreaseRate), std::max(1.f, ahead)));
}

/// Clones and servants fight for somebody else.
ActorRef CreditedActor(const ActorRef& attacker) {
    if (!attacker) return nullptr;
    const ActorRef& master = attacker->GetPartyMember()->master;
    return master ? master : attacker;
}

void Credit(const ActorRef& actor, double pure, double final, int64_t real, bool isTold) {
    if (!actor) return;
    PartyMember& member = *actor->GetPartyMember();
    member.totalPureDamage += pure;
    member.totalFinalDamage += final;
    member.totalRealDamage += double(real);
    if (isTold) actor->onAttack.Raise(*actor, float(real));
}

}  // namespace

DamageResultInfo CompBeHittable::BeHit(const CompShot& shot) {
    return shot.noDamage ? DamageResultInfo() : BeHit(shot.attackInfo);
}

DamageResultInfo CompBeHittable::BeHit(const AttackInfo& attackInfo) {
    CompActor& actor = Actor();
    // Holds for the good side only; others with NoDamage go on to be hit.
    if (actor.NoDamage() && actor.GetPartyMember()->myAlly == AllyFlagsType::Good) return {};
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    const bool isRanking = battle && battle->modeId == ModeId::RankingPVP;
    const float stageBonus = isRanking ? 0 : RuleValue(ConfigId::StageAttributeUpValue, 0);

    DamageResultInfo result = DamageManager::Instance().Get_DamageResultInfo(attackInfo, actor, stageBonus);
    // The campaign and boss rules come first, so the gauge and the health both work from the
    // reduced damage.
    const double damage = TakeStagger(attackInfo, result, Reduced(attackInfo, result.finalDamage));
    result.finalDamage = result.displayDamage = damage;
    SetDamage(attackInfo.compActor, attackInfo.damageCreateType, result, false, true);
    if (attackInfo.compActor && attackInfo.compActor->useLayerChangeOnHit) actor.LiftOnHit();
    // SetDamage got a copy, so the caller sees the damage as it was before protector and shield.
    return result;
}

/// By the rules of the campaign and of neutral bosses.
double CompBeHittable::Reduced(const AttackInfo& attackInfo, double damage) const {
    // Without the attacker's member there is no level or element to apply the rules to.
    if (!attackInfo.partyMember) return damage;
    const PartyMember &attacker = *attackInfo.partyMember, &own = *Actor().GetPartyMember();
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (battle && battle->modeId == ModeId::Campaign && own.myAlly == AllyFlagsType::Evil) {
        // A blow never falls below 1 by this rule, however far ahead the stage is.
        damage = std::max(1., damage * CampaignFactor(battle->CurrentStageNum(), attacker.level));
    }
    const bool areNeutral = AttributeOf(attacker) == AttributeId::Neutral && AttributeOf(own) == AttributeId::Neutral;
    if (areNeutral && attacker.CharacterType() == CharacterType::Boss) {
        damage = std::max(1., damage * RuleValue(ConfigId::NeutralEnemyDamageDecreaseRate));
    }
    return damage;
}

/// While the gauge lasts it takes the blows of the right element, and health suffers less from all.
double CompBeHittable::TakeStagger(const AttackInfo& attackInfo, const DamageResultInfo& result, double damage) {
    const PartyMember& own = *Actor().GetPartyMember();
    if (own.staggerHP <= 0) return damage;
    if (attackInfo.partyMember && AttributeId::IsDominate(AttributeOf(*attackInfo.partyMember), AttributeOf(own))) {
        const double stagger =
            damage * attackInfo.partyMember->currentStat.Stagger * (own.currentStat.StaggerDefence + 1);
        DamageResultInfo ofGauge = result;
        // Capped at what the gauge has left: with 30 left, a blow of 60 counts as 30. The copy
        // leaves the health damage as it was.
        ofGauge.finalDamage = ofGauge.displayDamage = std::min(own.staggerHP, stagger);
        SetStaggerDamage(attackInfo.compActor, ofGauge);
    }
    // Applies whatever the attacker's element is, as long as the gauge was above 0 when the blow
    // came.
    return damage * RuleValue(ConfigId::StaggerDamageDecreaseRate);
}

void CompBeHittable::SetStaggerDamage(const ActorRef& attacker, const DamageResultInfo& result) {
    const bool isTold = Actor().GetPartyMember()->CharacterType() != CharacterType::Monster;
    Credit(attacker, result.initialDamage, result.finalDamage, Saturate<int64_t>(result.finalDamage), isTold);
    Actor().OnDamgeStagger(result);
}

void CompBeHittable::SetDamage(const ActorRef& attacker, DamageCreateType type, DamageResultInfo result,
                               bool reflection, bool prodectorEnable) {
    CompActor& actor = Actor();
    // The blow is passed on with prodectorEnable false, so two dragons that protect each other
    // can't hand it back and forth.
    if (const BattleCondition* protection = actor.GetProtectorCondition(); protection && prodectorEnable) {
        if (const ActorRef protector = protection->master; protector && protector->IsAlive()) {
            // With a share of 0.6, a blow of 200 costs the protector 120. This target then loses
            // neither shield nor health, since the method returns here.
            const float share = protection->GetCurrentStat()->protectorOption.value;
            return protector->SetDamage(attacker, type, result * share, reflection, false);
        }
    }
    // Kept before the shield lowers finalDamage: the attacker's final total includes what the
    // shield took, while the real total doesn't.
    const double beforeShield = result.finalDamage;
    const int64_t real = TakeFromShield(result);
    // Blows against a Monster still count in the totals, but don't raise onAttack.
    const bool isTold = actor.GetPartyMember()->CharacterType() != CharacterType::Monster;
    Credit(CreditedActor(attacker), result.initialDamage, beforeShield, real, isTold);
    if (hitMaterialEffect) hitMaterialEffect->Play();
    actor.OnDamage(result, reflection);
    // Thrown damage arrives with reflection set, so two actors with thorns can't throw it back
    // without end. The result has passed the shield by now, so the final damage thrown is a share
    // of what got through.
    if (!reflection) ThrowBack(attacker, type, result);
    // The shield leaves displayDamage alone, so the number appears even when it took everything.
    if (result.displayDamage > 0) ShowDamageType(type, result);
}

/// Gives what reaches the health, in whole points.
int64_t CompBeHittable::TakeFromShield(DamageResultInfo& result) {
    // Saturate keeps a huge value within the range of the integer.
    const int64_t damage = Saturate<int64_t>(result.finalDamage);
    int64_t& shield = Actor().shieldPoint;
    if (shield < 1) return damage;
    // A shield of 30 against 100 drops to 0 and lets 70 through; a shield of 200 drops to 100 and
    // lets nothing through.
    const int64_t taken = std::min(shield, damage);
    shield -= taken;
    result.finalDamage = double(damage - taken);
    return damage - taken;
}

/// By its thorns: at most once a second, and bosses lose only a part of their health at once.
void CompBeHittable::ThrowBack(const ActorRef& attacker, DamageCreateType type, const DamageResultInfo& result) {
    const double share = Actor().GetPartyMember()->currentStat.DamageReflection;
    if (share <= 0 || !Actor().IsReflectionEnable()) return;
    // Set before the attacker is checked, so a blow from nobody also uses up this second.
    Actor().SetReflectionTime(Time::Game() + 1);
    if (!attacker) return;
    DamageResultInfo thrown = result * share;
    const PartyMember& member = *attacker->GetPartyMember();
    if (member.CharacterType() == CharacterType::Boss) {
        // A boss with 50000 health and a limit of 0.01 loses at most 500 here. Without a row the
        // limit is its full health.
        const double most = member.currentStat.MaxHp * RuleValue(ConfigId::ThornToEnemyLimitDamage);
        thrown.initialDamage = thrown.finalDamage = thrown.displayDamage = std::min(thrown.finalDamage, most);
    }
    // As designed: who hits thorns has hurt himself.
    attacker->SetDamage(attacker, type, thrown, true, false);
}
