/*
 * Interrupts a boss's attack patterns with a timed ultimate ability. OnFrame counts the wait down,
 * and once that is over and the boss idles, Announce starts the ready state. LetGo then counts
 * that state down and starts the ability itself; in all other frames the base class runs its
 * patterns. Each of the two states has its own optional condition, which OnFrame takes off once
 * the state is left.
 */
#include "client/battle/animation/QVAncientDragon.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/animation/QVCompMonster.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/control/CompBattleController.h"

COMPONENT(QVAncientDragon, BattleOrder::kAttackLoops);

static constexpr float kReadySeconds = 5, kMessageSeconds = 5;

void QVAncientDragon::OnAwake() {
    _ckeckUltimateAbilityTime = ultimateAbilityTime;
    QVCompPatten::OnAwake();
}

void QVAncientDragon::Play_Weapon() {
    // A new start of the weapons gives the full wait again, whatever was left of the last one.
    _ckeckUltimateAbilityTime = ultimateAbilityTime;
    QVCompPatten::Play_Weapon();
}

void QVAncientDragon::OnFrame() {
    if (!_isPlaying || !controller || !controller->IsPlayWeapon()) return;
    // The wait may end in the middle of an attack. The patterns then go on until the boss is idle,
    // while the time falls below zero.
    if (_ckeckUltimateAbilityTime <= 0 && controller->IsPlayingState(QVCompController::idleAnimHash))
        Announce();
    else if (controller->IsPlayingState(ultimateAbilityReadyAnim))
        LetGo();
    else
        QVCompPatten::OnFrame();

    // Asked anew after the branches, since they may have changed the state. While one of these
    // states plays the wait stays full, so it runs only in normal fighting.
    const bool isHeld = controller->IsPlayingState(ultimateAbilityReadyAnim) ||
                        controller->IsPlayingState(ultimateAbilityAnim) ||
                        controller->IsPlayingState(QVCompBoss::groggyAniHash);
    _ckeckUltimateAbilityTime = isHeld ? ultimateAbilityTime : _ckeckUltimateAbilityTime - Time::Delta();
    EndCondition(staggerRateCondition, ultimateAbilityReadyAnim);
    EndCondition(immuneCondition, ultimateAbilityAnim);
}

void QVAncientDragon::Announce() {
    // The message is optional: without a battle or ids the ability still begins, and SelectRandom
    // never gets an empty list.
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (battle && !messageIdList.empty())
        battle->Invoke_ShowBattleMessage(JTableManager::Get_String(SelectRandom(messageIdList)), kMessageSeconds);
    _checkUltimateReadyTime = kReadySeconds;
    controller->Play(ultimateAbilityReadyAnim);
    if (staggerRateCondition) controller->AddCondtion(*staggerRateCondition);
}

void QVAncientDragon::LetGo() {
    _checkUltimateReadyTime -= Time::Delta();
    if (_checkUltimateReadyTime > 0) return;
    controller->Attack(ultimateAbilityAnim, 1, 0);
    if (staggerRateCondition) controller->RemoveCondition(*staggerRateCondition);
    if (immuneCondition) controller->AddCondtion(*immuneCondition);
}

/// Also when a stun has broken the state off.
void QVAncientDragon::EndCondition(const Ref<ConditionObject>& condition, std::string_view state) {
    if (condition && !controller->IsPlayingState(state) && controller->IsHaveCondition(*condition))
        controller->RemoveCondition(*condition);
}
