/*
 * Leads a fighter through lists of attacks. While it plays, OnFrame starts the next attack
 * whenever the controller is idle, has an enemy and the pause is over, and it draws a new pattern
 * when the current one is used up. Starting and stopping both drop the current pattern.
 */
#include "client/battle/animation/QVCompPatten.h"

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/battle/animation/QVCompController.h"
#include "client/battle/control/BattleOrder.h"
#include "engine/objects/Time.h"
#include "engine/templates/ShortForm.h"

COMPONENT(QVCompPattenData);
COMPONENT(QVCompPatten, BattleOrder::kAttackLoops);
SHORT_FORM(QVCompPattenData::PattenInfo);

void QVCompPattenData::PattenInfo::ReadShort(const ShortForm& written) {
    // "3.5..4.4 skill 1" gives the delay "3.5..4.4", the state "skill" and the slot 1.
    const auto [pause, attack] = written.CutAt(' ');
    const auto [state, slot] = attack.CutAt(' ');
    delay = pause.As<MinMaxRandom>();
    animation = state.Text();
    weaponIndex = slot.As<int32_t>();
}

void QVCompPatten::OnAwake() {
    if (!controller) controller = GetComponent<QVCompController>();
    // Otherwise the controller's own loop would attack in between.
    if (controller) controller->UsingAutoAttack = false;
}

void QVCompPatten::Begin(bool isPlaying) {
    _isPlaying = isPlaying;
    _currentPatten = nullptr;
    _currentPattenIndex = 0;
}

bool QVCompPatten::HasNextAttack() const {
    return _currentPatten && _currentPattenIndex < _currentPatten->pattenList.size();
}

void QVCompPatten::OnFrame() {
    if (!_isPlaying || !controller || !controller->IsPlayingState(QVCompAnimation::idleAnimHash)) return;
    if (!controller->IsFindEnemy()) return;
    // Only idle time with an enemy in reach of the search counts, so the attack clip itself isn't
    // part of the pause.
    _checkTime -= Time::Delta();
    if (_checkTime > 0) return;
    if (!HasNextAttack()) {
        _currentPatten = SelectRandom(pattenInfos);
        _currentPattenIndex = 0;
        // The time stays used up, so the next frame draws again.
        if (!HasNextAttack()) return;
    }
    const QVCompPattenData::PattenInfo& attack = _currentPatten->pattenList[_currentPattenIndex++];
    // As designed: a faster boss waits longer.
    _checkTime = attack.delay.Value() * controller->GetActtackSpeedRatio();
    controller->Attack(attack.animation, 1, attack.weaponIndex);
}
