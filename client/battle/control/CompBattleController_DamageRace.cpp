/*
 * Keeps the rounds and the score of a fight in which damage is what counts. A derived mode calls
 * Reset in its start and runs CR_ShowRoundInfo, whose end calls BeginFight; until then the clock
 * stands and nobody is armed. Damage to any actor arrives through one static event, is narrowed
 * down to hits on the enemy during play, and goes to the derived OnBossHit, which decides what to
 * pass to Count.
 */
#include "client/battle/control/CompBattleController_DamageRace.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/data/tables/battles/BossStrength.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"

COMPONENT(CompBattleController_DamageRace, BattleOrder::kMode);

void CompBattleController_DamageRace::OnAwake() {
    CompBattleController::OnAwake();
    Hide(roundInfoGo);
    // The event is shared by all actors, so one subscription covers bosses who spawn later as
    // well.
    CompActor::OnStaticBeHit().Add(this, &CompBattleController_DamageRace::OnCompActorDamage);
    JPool::Instance()->Create_Pool(ResourceManager::GetPoolName_GUIInGameDragonDetail(), 1, {}, Label());
}

void CompBattleController_DamageRace::Reset(BigInt bestScore) {
    BestScore = std::move(bestScore);
    _damage = 0;
    currentPhase = 0;
}

// The clock stands still until the fight begins.
void CompBattleController_DamageRace::OnFrame() {
    if (started) CompBattleController::OnFrame();
}

// The rounds

Routine CompBattleController_DamageRace::CR_ShowRoundInfo() {
    // Phases count from 0 and rounds from 1: phase 0 is announced as round 1.
    roundNumText->text = std::to_string(currentPhase + 1);
    Show(roundInfoGo);
    co_await Seconds(roundInfoShowDuration);
    Hide(roundInfoGo);
    // With the default duration of 1 second, the fight begins 1.5 seconds after the banner
    // appears.
    co_await Seconds(0.5);
    BeginFight();
}

void CompBattleController_DamageRace::BeginFight() {
    ArmAll();
    // From here on the clock runs, and OnCompActorAlive arms newcomers whom ArmAll could not
    // reach.
    started = true;
}

void CompBattleController_DamageRace::Strengthen(PartyMember& boss, const BossStrength& life) {
    // Starts from the table's values for that level rather than from the boss's present ones, so
    // the rates of earlier lives don't pile up.
    Stat stat = boss.subTableItem->Get_Stat(life.level);
    boss.SetBasicStat(stat.Merge({.Attack = life.attRate, .Defense = life.defRate, .MaxHp = life.hpRate}));
}

// The fighters

void CompBattleController_DamageRace::OnCompActorAlive(ActorUid uid) {
    CompActor* actor = CompActor::Get_CompActor(uid);
    if (!actor) return;
    if (started) Arm(*actor);
    // Given anew whenever a boss comes alive, and as large as the type allows, so that it doesn't
    // run out during a fight.
    if (actor->GetPartyMember()->myAlly == AllyFlagsType::Evil) actor->immotalStack = INT32_MAX;
}

void CompBattleController_DamageRace::OnCompActorDeath(ActorUid uid) {
    const CompActor* actor = CompActor::Get_CompActor(uid);
    // Only the player's losses can end the race here; a boss's death is ignored.
    if (!actor || !IsPlayingOrPreparing() || actor->GetPartyMember()->myAlly != AllyFlagsType::Good) return;
    if (Get_Ally(AllyFlagsType::Good)->IsAllDeath()) StageFail(StageFailType::AllDead);
}

void CompBattleController_DamageRace::OnCompActorDamage(const DamageResultInfo& info) {
    // A hit may come without a target, so that is tested before its side is looked up.
    if (IsPlaying() && info.behitter && info.behitter->GetPartyMember()->myAlly == AllyFlagsType::Evil) OnBossHit(info);
}

void CompBattleController_DamageRace::Count(double damage) {
    // Infinity and NaN have no whole number to convert to, so such a hit adds nothing.
    if (std::isfinite(damage)) _damage += BigInt::FromDouble(damage);
}
