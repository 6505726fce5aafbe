/*
 * Plays out a settled round, then either opens the next countdown or ends the duel. TamerAction
 * stores the server's result in resActionInfo, runs TamerActionAnim for both keepers at once and
 * branches on the player's result type. The blows reported by the clips pick their effects and may
 * show the new hit points early; these come from resActionInfo by way of IsFirst, so it has to be
 * stored before an animation starts. EndGame passes a copy of it on to the result view.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/PlayerData.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/ui/duel/TamerBattleGame.h"
#include "client/ui/framework/Screen.h"
#include "engine/values/Random.h"

namespace {

constexpr std::string_view kHit = "attack";  // the moment of a blow, in its clip
constexpr float kShakeUnits = 9;

/// Shown from its beginning.
void Restart(const Ref<GameObject>& effect) {
    Show(effect, false);
    Show(effect);
}

}  // namespace

// The result names its keepers p1 and p2, and the player may be either. The p1 and p2 values used
// here are picked by this test, which reads whatever result was stored last.
bool TamerBattleGame::IsFirst() const { return MyPlayerData().uid == resActionInfo.p1Uid; }

void TamerBattleGame::ShowHpOfResult() {
    SetHP(true, IsFirst() ? resActionInfo.p1Hp : resActionInfo.p2Hp);
    SetHP(false, IsFirst() ? resActionInfo.p2Hp : resActionInfo.p1Hp);
}

Routine TamerBattleGame::TamerAction(TamerBattleActionInfo info) {
    resActionInfo = info;
    const Action mine{IsFirst() ? info.p1Action : info.p2Action}, others{IsFirst() ? info.p2Action : info.p1Action};
    SetEnergy(true, IsFirst() ? info.p1Energy : info.p2Energy);
    SetEnergy(false, IsFirst() ? info.p2Energy : info.p1Energy);
    // Started on its own so that both sides move together, then awaited below. The longer one sets
    // the pace: with the default times, GetEnergy against SpecialAttack takes 5 seconds, not 2 +
    // 5.
    const RoutineHandle myTurn = StartRoutine(TamerActionAnim(mine, others, true));
    co_await TamerActionAnim(others, mine, false);
    co_await myTurn;
    PlayEffect(Effect::None);
    // Needed even after a blow, since OnHit shows no hit points against Defend or another Attack,
    // and a round without blows shows none at all.
    ShowHpOfResult();

    const int32_t outcome = IsFirst() ? info.p1ResultType : info.p2ResultType;
    if (outcome == int32_t(TamerBattleActionResultType::Ing))
        co_await BeginNextRound();
    else
        co_await EndGame(mine, others);
}

Routine TamerBattleGame::BeginNextRound() {
    curPlayTime = playTime;
    ShowTime(false);
    SetRound(curRound + 1);
    // The last round's choice does not carry over: each new round starts with GetEnergy selected.
    actionType = Action::GetEnergy;
    SetBtnSelect(actionType, false);
    _timer.Stop();
    Restart(turnStartObj);
    co_await RealSeconds(1);
    Show(turnStartObj, false);
    // Changed only after the one-second sign is gone, right before the new countdown, so the old
    // round's mark stands while the sign is shown.
    isInput = false;
    _timer = StartRoutine(UpdateTimer());
}

Routine TamerBattleGame::EndGame(Action mine, Action others) {
    // Set before the first wait, so that it already holds while the death animations play. These
    // run one after the other if both keepers have fallen.
    _isOver = true;
    const int32_t enemyHp = IsFirst() ? resActionInfo.p2Hp : resActionInfo.p1Hp;
    if (curHp <= 0) co_await TamerActionAnim(Action::Die, others, true);
    if (enemyHp < 1) co_await TamerActionAnim(Action::Die, mine, false);
    if ((IsFirst() ? resActionInfo.p1ResultType : resActionInfo.p2ResultType) ==
        int32_t(TamerBattleActionResultType::Leave)) {
        Toast(Text(StringId::Str_ToastMsg_MatchEndByForceQuit));
    }
    isStart = false;
    _onChangeState(TamerBattleState::Result, std::make_shared<RenewResTamerBattleAction>(resActionInfo));
}

Routine TamerBattleGame::TamerActionAnim(Action source, Action target, bool isMy) {
    const Ref<QVAnimationUI> actor = Character(isMy);
    const auto swing = [&](void (TamerBattleGame::*onHit)(Action, Action, bool)) {
        if (!actor) return;
        // Captures copies, because the clip reports its blow after swing has returned. Without a
        // model there is no report, and the hit points wait for the end of TamerAction.
        const auto hit = [this, onHit, source, target, isMy](std::string_view told) {
            if (told == kHit) (this->*onHit)(source, target, isMy);
        };
        actor->PlayQueue({"i_pillow", "idle"}, {.loop = true, .onNotication = {this, hit}});
    };
    float seconds = 0;
    switch (source) {
        case Action::GetEnergy:
            PlayEffect(Effect::ChargingEnergy, isMy);
            seconds = getEnergyAnimTime;
            break;
        case Action::Attack:
            swing(&TamerBattleGame::OnHit);
            seconds = actor ? actor->GetAnimDuration("i_pillow") : 0;
            break;
        case Action::Defend:
            PlayEffect(Effect::Shield, isMy);
            seconds = defendAnimTime;
            break;
        case Action::SpecialAttack:
            swing(&TamerBattleGame::OnSpecialHit);
            // The same clip as for Attack, but the wait is the configured time instead of the
            // clip's length.
            seconds = specialAttackAnimTime;
            break;
        case Action::Die:
            if (actor) actor->Play("i_dying");
            seconds = actor ? actor->GetAnimDuration("i_dying") : 0;
            break;
        default: break;
    }
    co_await RealSeconds(seconds);
}

void TamerBattleGame::OnHit(Action source, Action target, bool isMy) {
    if (source == target) PlayEffect(Effect::Cancel);
    // Two attacks show Cancel and stop here. Against SpecialAttack nothing is shown either, as the
    // other side's OnSpecialHit deals with that.
    if (target != Action::Defend && target != Action::GetEnergy) return;
    PlayEffect(Effect::None);
    // The effect belongs to the side that is struck: when the player attacks, isMy is true and the
    // enemy's entry, index 1, is played.
    PlayEffect(target == Action::Defend ? Effect::ShieldToDamage : Effect::EnergyToDamage, !isMy);
    StartRoutine(CR_Shake(!isMy));
    if (target == Action::GetEnergy) ShowHpOfResult();
}

void TamerBattleGame::OnSpecialHit(Action source, Action target, bool isMy) {
    if (source == target) PlayEffect(Effect::Cancel);
    if (target == Action::Defend || target == Action::GetEnergy) {
        PlayEffect(Effect::None);
        PlayEffect(target == Action::Defend ? Effect::ShieldToDamage : Effect::EnergyToDamage, !isMy);
    }
    // Has to follow the None above, which also hides specialHitEffects and would wipe this one
    // out.
    PlayEffect(Effect::SkillToDamage, isMy);
    if (target != Action::SpecialAttack) ShowHpOfResult();
}

void TamerBattleGame::PlayEffect(Effect type, bool isMyPos) {
    // The player's effect comes first in each pair. The lists are filled through FIELDS, and at()
    // throws if one has fewer than two entries.
    const size_t side = isMyPos ? 0 : 1;
    switch (type) {
        case Effect::None: return Hide(effCancel, shieldEffects, energyToHitEffects, engergyEffects, specialHitEffects);
        case Effect::Cancel: return Restart(effCancel);
        case Effect::Shield: return Restart(shieldEffects.at(side));
        case Effect::EnergyToDamage: return Restart(energyToHitEffects.at(side));
        case Effect::ShieldToDamage: return Restart(shieldToToHitEffects.at(side));
        case Effect::ChargingEnergy: return Restart(engergyEffects.at(side));
        case Effect::SkillToDamage: return Restart(specialHitEffects.at(side));
    }
}

Routine TamerBattleGame::CR_Shake(bool isMy) {
    const Ref<GameObject> model = (isMy ? myCharacterPos : enemyCharacerPos)->MainGo();
    for (float t = 0; model && t < actionShakeTime; co_await NextFrame()) {
        // Fades evenly to nothing: with a shake time of 1 second, the reach is 9 units at the
        // start and 4.5 after half a second. A shake time of zero never enters the loop, so
        // nothing is divided by it.
        const float strength = kShakeUnits * (1 - t / actionShakeTime);
        const Vector3 away = Random::Shared().InUnitSphere() * strength;
        model->SetLocalPosition({away.x, away.y, 0});
        t += Time::UnscaledDelta();
    }
    if (model) model->SetLocalPosition({});
}
