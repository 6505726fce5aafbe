/*
 * Runs two buttons that share one place on the screen. A press on the first starts a spin of the
 * slot machine, whose events swap in the second and, at the end, bring the first back; a press on
 * the second starts the lucky change. The spin count is polled from the player's data each late
 * frame, except while a spin runs. One flag marks a press still held, another a toss or swap still
 * running, and both must be clear for a toss.
 */
#include "client/ui/battle/CompBattleUILuckySlotButton.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Scene/QVExtension.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/Table.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/battle/CompBattleUISpawnEnergy.h"
#include "client/ui/framework/Screen.h"
#include "engine/Motion.h"

COMPONENT(CompBattleUILuckySlotButton);

namespace {

// PlayButton uses these as indices into the table below, so both must keep the same order.
enum LuckyButtonState { kResting, kTouched, kReturning };
/// The last of each goes on.
const std::vector<std::string> LUCKY_BUTTON_ANIM[] = {{"idle"}, {"touch", "touch_idle"}, {"touch_return", "idle"}};

constexpr char LUCKYBUTTON_IDLE[] = "Idle", LUCKYBUTTON_PULL[] = "Pull";
constexpr Vector3 kBelowTheScreen{0, -500, 0};
constexpr float kSwap = 0.2f;  // seconds, each way

}  // namespace

void CompBattleUILuckySlotButton::OnAwake() {
    compBattleController_Campaign = CompBattleController_Main::Instance();
    if (compBattleController_Campaign) slotMachine = compBattleController_Campaign->GetComponent<CompBattleEggSpawn>();
    BindingButton(slotMachineButton, {this, &CompBattleUILuckySlotButton::OnPressDownEggButton},
                  {this, &CompBattleUILuckySlotButton::OnPressUp});
    BindingButton(luckyChangeButton, {this, &CompBattleUILuckySlotButton::OnPressDownLuckyButton},
                  {this, &CompBattleUILuckySlotButton::OnPressUp});
    ticketButton->onClick.Add(this, [] { Toast(Text(StringId::Str_ToastMsgGSM_CannotModifyKeyRate)); });
}

void CompBattleUILuckySlotButton::OnEnable() {
    Show(spinGauge);
    Listen(UserSettings::slotMachineMultiple.OnValueChanged, &CompBattleUILuckySlotButton::RefreshMulipleChanged);
    RefreshMulipleChanged();
    // Forced, because a count equal to prevValue, such as 0 on the first enable, would leave the
    // label undrawn.
    Update_Refresh(true);
    SetCurrentButton(0);
}

void CompBattleUILuckySlotButton::OnDisable() {
    Hide(spinGauge);
    // A lock left over from a swap or toss would keep luckyChangeButton deaf after the next
    // enable.
    onPressEggButton = luckyMachineLock = false;
}

void CompBattleUILuckySlotButton::OnLateFrame() {
    if (compBattleController_Campaign && !lockRefresh) Update_Refresh(false);
    // With neither button held the press is over, even if no release was reported.
    if (!slotMachineButton->IsPressed() && !luckyChangeButton->IsPressed()) onPressEggButton = false;
}

void CompBattleUILuckySlotButton::Update_Refresh(bool p_Force) {
    const int32_t left = MyPlayerData().Get<SubPlayerData_GameInfo>().LuckySlotCnt();
    if (left == prevValue && !p_Force) return;
    const int32_t all = Tables().Get_ConfigInt(ConfigId::GoldSlotMachineSpinCount);
    spawnEnergyText->text = Format("{0}/{1}", {left, all});
    spinsLeft->value = float(left);
    // At least 1, so that a configured count of 0 doesn't give the gauge an empty range.
    spinsLeft->max = float(std::max(all, 1));
    prevValue = left;
}

void CompBattleUILuckySlotButton::RefreshMulipleChanged() { ShowStake(ticketMulText, ticketButton); }

void CompBattleUILuckySlotButton::PlayButton(int32_t state) {
    slotButtonAnimator->PlayQueue(LUCKY_BUTTON_ANIM[state], {.loop = true});
}

// Spinning

void CompBattleUILuckySlotButton::OnPressDownEggButton() {
    // The flag is set even when no spin starts, so a held finger counts as one press and can't
    // start a spin later.
    if (std::exchange(onPressEggButton, true) || !slotMachine || slotMachine->IsRunningSlot()) return;
    PlayButton(kTouched);
    JAudio::Instance()->PlaySFX(SoundId::lever);
    slotMachine->RunSlot(true, {this, &CompBattleUILuckySlotButton::OnSlotEvent});
}

void CompBattleUILuckySlotButton::OnSlotEvent(eSlotEvent event) {
    if (event == eSlotEvent::Begin) {
        // From here the label keeps the count that the next line draws, until End lifts the lock.
        lockRefresh = true;
        Update_Refresh(true);
    } else if (event == eSlotEvent::AnimationStep2) {
        ChangeButton(1);
    } else if (event == eSlotEvent::End) {
        // Lifted before the check below, or a spin that ends while this isn't running would stop
        // the count from ever refreshing.
        lockRefresh = false;
        if (!IsRunning()) return;
        ChangeButton(0);
        PlayButton(kReturning);
        // prevValue is still the count drawn at Begin. With 3 then and 5 now the label flashes,
        // and the next unlocked refresh writes 5.
        if (MyPlayerData().Get<SubPlayerData_GameInfo>().LuckySlotCnt() != prevValue) FlashLabel(spawnEnergyText);
    }
}

// Tossing the coin

void CompBattleUILuckySlotButton::OnPressDownLuckyButton() {
    if (onPressEggButton || luckyMachineLock) return;
    JAudio::Instance()->PlaySFX(SoundId::lucky_lever);
    onPressEggButton = luckyMachineLock = true;
    StartRoutine(CR_Pull());
}

Routine CompBattleUILuckySlotButton::CR_Pull() {
    co_await luckyButtonAnimator->Play(LUCKYBUTTON_PULL);
    // The machine starts after the pull clip has played through, and its callback lifts the lock
    // that the press set.
    slotMachine->RunLuckyChange({this, [this] { luckyMachineLock = false; }});
}

// One in place of the other

void CompBattleUILuckySlotButton::SetCurrentButton(int32_t index) {
    currentButtonType = index;
    // One that went below the screen in the last toss of the machine before is still there.
    for (const auto& button : {slotMachineButton, luckyChangeButton}) button->Object().SetLocalPosition({});
    Show(luckyChangeButton, index != 0);
    Show(slotMachineButton, index == 0);
    if (index == 0)
        PlayButton(kResting);
    else
        luckyButtonAnimator->Play(LUCKYBUTTON_IDLE);
}

Routine CompBattleUILuckySlotButton::CR_ChangeButton(int32_t index) {
    // Already in place: a spin that never reached AnimationStep2 ends with index 0 still current,
    // and nothing moves.
    if (std::exchange(currentButtonType, index) == index) co_return;
    luckyMachineLock = true;
    const Ref<GameObject> going = (index == 1 ? slotMachineButton : luckyChangeButton)->Object();
    const Ref<GameObject> coming = (index == 1 ? luckyChangeButton : slotMachineButton)->Object();
    going->SetLocalPosition({});
    coming->SetLocalPosition(kBelowTheScreen);
    Show(going);
    Show(coming);
    PlayButton(kResting);
    luckyButtonAnimator->Play(LUCKYBUTTON_IDLE);
    // One after the other: 0.2 seconds down, then 0.2 up, so the lock holds for about 0.4 seconds.
    co_await MoveTo(going, kBelowTheScreen, kSwap);
    Hide(going);
    co_await MoveTo(coming, {}, kSwap);
    luckyMachineLock = false;
}
