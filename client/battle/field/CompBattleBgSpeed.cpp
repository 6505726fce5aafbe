/*
 * Counts enemies that fall in quick succession and speeds up the ground for each. A death restarts
 * two clocks that OnFrame advances separately: one ends the count, the other returns the ground to
 * its usual speed. The ground may thus slow down while the count lasts, and the next kill speeds
 * it up from the higher count.
 */
#include "client/battle/field/CompBattleBgSpeed.h"

#include "client/battle/actors/CompActor.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "engine/Widgets.h"

COMPONENT(CompBattleBgSpeed);

/// Each stage may bring another one.
Ref<CompGroundFieldCamera> CompBattleBgSpeed::Ground() {
    const auto view = Battle()->compBattleGameCamera.As<CompBattleGameCamera_SkyAndGround>();
    return view ? view->GroundFieldCamera() : nullptr;
}

void CompBattleBgSpeed::Accelerate(float speed) const {
    if (const auto ground = Ground())
        ground->Set_SpeedAnimation(speed, speedAccelerationDuration, CurveType::EaseInOutSine);
}

void CompBattleBgSpeed::OnCompActorDeath(ActorUid actor) {
    const CompActor* fallen = CompActor::Get_CompActor(actor);
    if (!fallen || fallen->GetPartyMember()->myAlly != AllyFlagsType::Evil) return;
    // Only the first kill of a combo shows the display, so this must be tested before nowCombo is
    // set.
    if (!nowCombo && comboContinuousTime > 0 && comboInfoGo) comboInfoGo->SetActive(true);
    nowCombo = nowComboSpeed = true;
    curComboTime = curComboSpeedTime = 0;
    curCombo = std::min(curCombo + 1, maxCombo);
    if (comboText) comboText->text = std::to_string(curCombo);

    const auto ground = Ground();
    if (!ground || !Battle()->IsPlaying()) return;
    // With a cameraSpeed of 10 and a speedPerCombo of 2, the first kill asks for 30 and the second
    // for 50, up to maxCameraSpeed.
    Accelerate(std::min(ground->cameraSpeed * (1 + speedPerCombo * float(curCombo)), maxCameraSpeed));
}

void CompBattleBgSpeed::OnFrame() {
    if (nowCombo) {
        curComboTime += Time::Delta();
        if (curComboTime >= comboContinuousTime) EndCombo();
    }
    if (!nowComboSpeed) return;
    curComboSpeedTime += Time::Delta();
    if (curComboSpeedTime < comboSpeedContinuousTime) return;
    nowComboSpeed = false;
    if (const auto ground = Ground()) Accelerate(ground->cameraSpeed);
}

void CompBattleBgSpeed::EndCombo() {
    nowCombo = false;
    curCombo = 0;
    if (comboInfoGo) comboInfoGo->SetActive(false);
}
