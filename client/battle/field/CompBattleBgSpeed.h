#pragma once

#include "client/battle/control/BattleListener.h"

class CompGroundFieldCamera;
class Label;

/// Lets the ground rush past while enemies fall in quick succession, and counts them.
class CompBattleBgSpeed : public BattleListener<BattleEventOrder::kController>,
                          public IBattleControllerEvent_OnCompActorDeath,
                          public IBattleControllerEvent_OnStageStop {
public:
    Ref<Label> comboText;
    Ref<GameObject> comboInfoGo;  // is shown while a combo lasts; may be none
    int32_t maxCombo = 0;
    float maxCameraSpeed = 0;
    float speedPerCombo = 2;  // shares of the usual speed
    // Seconds
    float comboContinuousTime = 3;          // from one kill to the next
    float comboSpeedContinuousTime = 0.3f;  // until the ground slows down again
    float speedAccelerationDuration = 0.3f;

    void OnCompActorDeath(ActorUid actor) override;
    void OnStageStop() override { nowComboSpeed = false; }  // the ground comes to rest
    void OnFrame() override;

private:
    static Ref<CompGroundFieldCamera> Ground();
    void Accelerate(float speed) const;
    void EndCombo();

    int32_t curCombo = 0;
    bool nowCombo = false, nowComboSpeed = false;
    float curComboTime = 0, curComboSpeedTime = 0;

    FIELDS(CompBattleBgSpeed, comboText, comboInfoGo, maxCombo, comboContinuousTime, comboSpeedContinuousTime,
           speedAccelerationDuration, maxCameraSpeed, speedPerCombo);
};
