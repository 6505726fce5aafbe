#pragma once

#include "client/battle/field/CompBattleEggSpawn.h"
#include "engine/values/BigInt.h"

class CompGUIStateGroup;
class Gauge;
class Label;
class Toggle;

/// A count that has changed glows and swells twice.
void FlashLabel(const Ref<Label>& label);
/// How many tickets a spin takes. The button looks another way at the highest stake.
void ShowStake(const std::vector<Ref<Label>>& labels, const Ref<Button>& button);

/// The button of the slot machine with what belongs to it: the tickets, the stake, spinning by itself, and the event of
/// lucky spins.
class CompBattleUISpawnEnergy : public Component {
public:
    void OnAwake() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisable() override;

private:
    using eSlotEvent = CompBattleEggSpawn::eSlotEvent;

    // Tickets
    void Update_Refresh(bool p_Force);
    void ShowChargeTime();

    // The button
    void OnPressDownEggButton();
    void OnPressUpEggButton() { onPressEggButton = false; }
    void OnPressedEggButton();
    bool IsEnableAutoSpin() const;
    void RefreshAutoChanged();
    void SpinByItself();
    void OnSlotEvent(eSlotEvent event);
    void PlayButton(int32_t state);

    // The stake
    void OnClickMultiple();
    void RefreshMulipleChanged();
    void ShowMultiDetailObj();
    Routine HideMultiDetailObj();

    void UpdateEventInfo();
    void SetActiveResolveAttackOrRaid();
    Routine CR_FadeNotice(bool isShown);

    Ref<QVAnimationUI> animator;
    std::vector<Ref<GameObject>> autoFXs;
    std::vector<Ref<Label>> ticketMulText;
    Ref<Button> ticketMulBtn;
    Ref<CompGUIStateGroup> multipleDetailGroup;
    Ref<GameObject> ticketGauge;  // which lies in the machine, and is seen with this
    Ref<Label> spawnEnergyText, remindTimeText;
    Ref<Gauge> energyBarNormal_Slider;
    Ref<CanvasGroup> resolveAttackOrRaid;
    Ref<Button> slotMachineButton;
    Ref<Label> caption, hint;  // on the button
    Ref<GameObject> luckyChanceInfoObj;
    Ref<Label> luckyChangeInfoText, luckyChangeEventTime;
    Ref<Gauge> luckyChangeGauge;
    Ref<Toggle> luckyChangeUsingToggle;
    Ref<CompGUIStateGroup> luckyChangeStateGroup;
    std::vector<Ref<GameObject>> luckyChangeEnableFX;
    Ref<Button> luckyChanceInfoButton;

    Ref<CompBattleController_Main> compBattleController_Campaign;
    Ref<CompBattleEggSpawn> slotMachine;
    BigInt prevValue;
    int32_t currentMaxCount = 0;
    float updateRemindTime = 0, remindSpawnTime = 0, checkTime = 0;  // seconds of game time
    bool onPressEggButton = false;
    double onPressTime = 0;
    bool lockRefresh = false;  // a spin runs
    RoutineHandle _multipleDetail;

    FIELDS(CompBattleUISpawnEnergy, animator, autoFXs, ticketMulText, ticketMulBtn, multipleDetailGroup, ticketGauge,
           spawnEnergyText, remindTimeText, energyBarNormal_Slider, resolveAttackOrRaid, slotMachineButton, caption,
           hint, luckyChanceInfoObj, luckyChangeInfoText, luckyChangeEventTime, luckyChangeGauge,
           luckyChangeUsingToggle, luckyChangeStateGroup, luckyChangeEnableFX, luckyChanceInfoButton);
};
