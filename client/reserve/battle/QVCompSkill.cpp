/*
 * Keeps skill objects at their actor and carries out area and shot skills. An area skill spawns
 * its effect, and at each event of that effect's animation Hit gathers the targets, narrows them
 * by the shape and hands them to OnProcessSkillEffectEvent. A shooter spawns one shot for each
 * place and fills it in Launch. Init has to set the actor first, or the object stays put and
 * nothing is spawned.
 */
#include "client/reserve/battle/QVCompSkill.h"

#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/DamageManager.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompShot.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/motion/QVAnimation.h"
#include "client/reserve/battle/QVSkillShape.h"

COMPONENT(QVCompSkill, BattleOrder::kSkills);
COMPONENT(QVCompSkill_Area, BattleOrder::kSkills);
COMPONENT(QVCompSkill_Shooter, BattleOrder::kSkills);

void QVCompSkill::OnLateFrame() {
    if (!compActor) return;
    Object().SetPosition(compActor->Object().Position());
    Object().SetRotation(compActor->Object().Rotation());
}

void QVCompSkill_Area::OnSkillAction() {
    // This way skips Hit, so no shape narrows the targets and the battle controller hears of no
    // hit.
    if (!effect) return OnProcessSkillEffectEvent(GetTargetList());
    if (!compActor) return;
    const Place place = GetEffectPosAndRot();
    const FxRef spawned = SpawnFx(effect, place.position, place.rotation, {.layer = compActor->EffectLayer()});
    const Ref<QVAnimation> animation = spawned ? spawned->GetComponent<QVAnimation>() : nullptr;
    if (!animation) return;
    const Ref<QVSkillShape> shape = spawned->GetComponent<QVSkillShape>();
    // Targets are asked for inside Hit, so each event sees those present at that moment, not those
    // at the spawn.
    animation->Play({this, [this, shape] { Hit(shape); }});
}

void QVCompSkill_Area::Hit(Ref<QVSkillShape> shape) {
    const Targets targets = GetTargetList();
    if (targets.empty()) return;
    // The shape answers with a list that all shapes share; the copy keeps the hits intact if
    // handling them tests another shape. Without a shape all targets are hit.
    const Targets hits = shape ? shape->GetCollisionList(targets) : targets;
    // This runs even when the shape touched nobody, but the controller is told only of real hits.
    OnProcessSkillEffectEvent(hits);
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!hits.empty() && compActor && battle) battle->Invoke_OnUseDragonSkillHit(compActor->CompActorUid());
}

void QVCompSkill_Shooter::OnSkillAction() {
    if (!compActor) return;
    for (const ShottingInfo& info : GetEffectPosAndRot()) {
        const FxRef spawned = SpawnFx(compShotJPoolObject, info.position, info.rotation,
                                      {.isShot = true, .layer = compActor->EffectLayer()});
        // A spawn that fails or has no CompShot is passed over, and the remaining places still get
        // theirs.
        if (const Ref<CompShot> shot = spawned ? spawned->GetComponent<CompShot>() : nullptr) Launch(*shot);
    }
}

void QVCompSkill_Shooter::Launch(CompShot& shot) {
    // Relies on the caller having checked compActor.
    const std::shared_ptr<PartyMember>& member = compActor->GetPartyMember();
    shot.myAlly = member->myAlly;
    shot.enemyAlly = member->enemyAlly;
    shot.jTargetTransformAgent = GetTargetTransform();
    const std::string_view element = member->subTableItem->mainAttributeId;
    shot.attackInfo = {.compActor = compActor,
                       .partyMember = member,
                       .damageInfo = {.level = member->level,
                                      .attributeId = DamageManager::GetDamageAttributeType(element),
                                      .stat = member->currentStat},
                       .skillData = GetAttackData()};
    shot.Init();
}
