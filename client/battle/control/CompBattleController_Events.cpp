/*
 * Turns what happens in a battle into calls on whoever implements the matching listener interface,
 * by way of Tell. The methods differ in when they let news through: some always, others while the
 * stage is working, while it is played, or already during its preparation. News that comes outside
 * that time is dropped, not kept for later. Spawning and despawning also pass the actor on to a
 * second call once the listeners have been told.
 */
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/CompBattleController.h"

// Each of these says when it may tell, and then tells.

void CompBattleController::Invoke_OnFolderbleStateChanged(int32_t state) {
    Tell(&IBattleControllerEvent_OnChangeFolderbleState::OnChangeFolderbleState, state);
}
void CompBattleController::Invoke_OnSummonBoss() { Tell(&IBattleControllerEvent_SummonBoss::SummonBoss); }
void CompBattleController::Invoke_OnRefrashUIEvent() { Tell(&IBattleControllerEvent_ReflashUI::ReflashUI); }
void CompBattleController::Invoke_OnRefrashCombActorCounting() {
    Tell(&IBattleControllerEvent_OnCompActorCounting::OnCompActorCounting);
}
void CompBattleController::Invoke_OnBeginSpecialMode() {
    Tell(&IBattleControllerEvent_OnSpecialModeBegin::OnSpecialModeBegin);
}
void CompBattleController::Invoke_OnStageToComeback() {
    Tell(&IBattleControllerEvent_OnStageToComeback::OnStageToComeback);
}
void CompBattleController::Invoke_OnStageToRush() { Tell(&IBattleControllerEvent_OnStageToRush::OnStageToRush); }

void CompBattleController::Invoke_ReflashReward() {
    // Rewards, camera shakes and battle messages make sense only during play, so before and after
    // it they are swallowed.
    if (IsPlaying()) Tell(&IBattleControllerEvent_ReflashReward::ReflashReward);
}
void CompBattleController::Invoke_CameraShake(float power) {
    if (IsPlaying()) Tell(&IBattleControllerEvent_CameraShake::CameraShake, power);
}

// Words

void CompBattleController::Invoke_ReceiveChatMessage(const MessageData& message) {
    Tell(&IBattleControllerEvent_OnReceiveChatMessage::ReceiveChat, message);
}
void CompBattleController::Invoke_ReceiveWisperMessage(std::string_view nick, std::string_view message, bool isNoti) {
    // The listener takes the message first and the nick second, the reverse of this method. Both
    // are string views, so the compiler would not notice a mix-up.
    Tell(&IBattleControllerEvent_OnReceiveChatMessage::ReceiveWhisper, message, nick, isNoti);
}
void CompBattleController::Invoke_ReadWisper() { Tell(&IBattleControllerEvent_OnReceiveChatMessage::ReadWisper); }
void CompBattleController::Invoke_ShowBattleMessage(std::string_view message, float seconds) {
    if (IsPlaying()) Tell(&IBattleControllerEvent_OnReceiveBattleMessage::RecvMessage, message, seconds);
}

// Actors

void CompBattleController::Invoke_OnCompActorSelected(CompActor& actor, bool isSelected) {
    Tell(&IBattleControllerEvent_OnCompActorSelected::OnCompActorSelected, actor, isSelected);
}
void CompBattleController::Invoke_OnCompActorSpawned(CompActor& actor) {
    if (!IsStageWorking()) return;
    // Listeners come first because they may still alter the actor: the DealBoss mode sets the
    // giant's level here, before the call below passes him on.
    Tell(&IBattleControllerEvent_OnCompActorSpawned::OnCompActorSpawned, actor);
    Invoke_CompActorSpawn(actor);
}
void CompBattleController::Invoke_OnCompActorDespawn(CompActor& actor) {
    // Done before the check, so that a dragon leaving after the end of play doesn't leave its bar
    // behind. For actors without a bar it does nothing.
    ReleaseDragonHpBar(actor.CompActorUid());
    if (!IsPlaying()) return;
    Tell(&IBattleControllerEvent_OnCompActorDespawn::OnCompActorDespawn, actor);
    Invoke_CompActorDespawn(actor);
}
void CompBattleController::Invoke_OnCompActorDeath(ActorUid actor) {
    // Deaths outside play go unheard, so an actor who falls after the verdict can't bring about
    // another one.
    if (IsPlaying()) Tell(&IBattleControllerEvent_OnCompActorDeath::OnCompActorDeath, actor);
}
void CompBattleController::Invoke_OnCompActorAlive(ActorUid actor) {
    // Wider than for deaths, since actors already come alive during preparation. Modes that arm
    // them on this event must therefore check for themselves whether the fight has begun.
    if (IsPlayingOrPreparing()) Tell(&IBattleControllerEvent_OnCompActorAlive::OnCompActorAlive, actor);
}
void CompBattleController::Invoke_OnCompActorOverlapedByDrag(ActorUid dragged, ActorUid other) {
    // Dragging, holding and combining dragons are tied to a working stage rather than to play
    // itself.
    if (!IsStageWorking()) return;
    Tell(&IBattleControllerEvent_OnCompActorOverlapedByDrag::OnCompActorOverlapedByDrag, dragged, other);
}
void CompBattleController::Invoke_OnCompActorHold(ActorUid actor) {
    if (IsStageWorking()) Tell(&IBattleControllerEvent_OnCompActorHold::OnCompActorHold, actor);
}
void CompBattleController::Invoke_OnCompActorUnHold(ActorUid actor) {
    if (IsStageWorking()) Tell(&IBattleControllerEvent_OnCompActorUnHold::OnCompActorUnHold, actor);
}
void CompBattleController::Invoke_OnGetNewDragonInBattle(ActorUid actor) {
    if (IsStageWorking()) Tell(&IBattleControllerEvent_OnGetNewDragonInBattle::OnGetNewDragonInBattle, actor);
}
void CompBattleController::Invoke_OnCombinedDragon(ActorUid actor) {
    if (IsStageWorking()) Tell(&IBattleControllerEvent_OnCombinedDragon::OnCombinedDragon, actor);
}
void CompBattleController::Invoke_OnUseDragonSkillHit(ActorUid actor) {
    if (IsStageWorking()) Tell(&IBattleControllerEvent_UseDragonSkill::UseDragonSkill, actor);
}
