#pragma once

#include "client/battle/field/CompBattleEggSpawn.h"

class Button;
class Gauge;
class Label;

/// The buttons of the golden slot machine: one spins it, and the other tosses its coin.
class CompBattleUILuckySlotButton : public Component {
public:
    void OnAwake() override;
    void OnEnable() override;
    void OnLateFrame() override;
    void OnDisable() override;

private:
    using eSlotEvent = CompBattleEggSpawn::eSlotEvent;

    void Update_Refresh(bool p_Force);
    void RefreshMulipleChanged();
    /// 0 is the one that spins, 1 the one that tosses.
    void SetCurrentButton(int32_t index);
    void ChangeButton(int32_t index) { StartRoutine(CR_ChangeButton(index)); }
    Routine CR_ChangeButton(int32_t index);
    void PlayButton(int32_t state);

    void OnPressDownEggButton();
    void OnPressDownLuckyButton();
    void OnPressUp() { onPressEggButton = false; }
    Routine CR_Pull();
    void OnSlotEvent(eSlotEvent event);

    Ref<QVAnimationUI> slotButtonAnimator;
    Ref<Animator> luckyButtonAnimator;
    std::vector<Ref<Label>> ticketMulText;
    Ref<GameObject> spinGauge;  // which lies in the machine, and is seen with this
    Ref<Label> spawnEnergyText;
    Ref<Gauge> spinsLeft;
    Ref<Button> ticketButton, slotMachineButton, luckyChangeButton;

    Ref<CompBattleController_Main> compBattleController_Campaign;
    Ref<CompBattleEggSpawn> slotMachine;
    int32_t prevValue = 0;
    bool lockRefresh = false;  // a spin runs
    bool onPressEggButton = false;
    int32_t currentButtonType = 0;
    bool luckyMachineLock = false;  // a toss or a change of the buttons runs

    FIELDS(CompBattleUILuckySlotButton, slotButtonAnimator, luckyButtonAnimator, ticketMulText, spinGauge,
           spawnEnergyText, spinsLeft, ticketButton, slotMachineButton, luckyChangeButton);
};
