/*
 * Runs the slot machine's button and what is drawn around it. A press or SpinByItself starts a
 * spin with RunSlot, and the machine answers through OnSlotEvent, which moves the button's
 * animation on and holds the ticket count still until the spin ends. Automatic spinning and the
 * stake live in UserSettings: code here sets the value there, and the listening Refresh methods
 * redraw. OnLateFrame polls the rest, the tickets each frame outside a spin and the lucky event
 * once a second.
 */
#include "client/ui/battle/CompBattleUISpawnEnergy.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Scene/QVExtension.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/AssetEnergy.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Motion.h"
#include "engine/widgets/InputField.h"

COMPONENT(CompBattleUISpawnEnergy);

namespace {

// Each value picks the row of BUTTON_ANIM at the same position, so both must keep the same order:
// kBeginsAuto is 2 and leads from auto into auto_idle.
enum ButtonState { kCalm, kStopsAuto, kBeginsAuto, kPressed, kReleased };
/// The last of each goes on.
const std::vector<std::string> BUTTON_ANIM[] = {
    {"idle"}, {"auto_return", "idle"}, {"auto", "auto_idle"}, {"touch", "touch_idle"}, {"touch_return", "idle"}};

constexpr double LongPressTime = 1;                   // seconds of game time
constexpr float kBetweenSpins = 0.5f;                 // likewise
constexpr float kEmptyBar = 0.07f, kBarRoom = 0.86f;  // of its groove, whose ends are round
constexpr float kFade = 0.3f;

std::shared_ptr<const AssetEnergy> Tickets() {
    return MyPlayerData().Get<SubPlayerData_Asset>().GetAsset<AssetEnergy>(AssetId::Asset_SlotTicket);
}

const SubPlayerData_GameInfo& PlayerProgress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }

// An index such as slotMachineMultiple holds, not a number of tickets.
int32_t HighestStake() {
    const auto tickets = Tickets();
    return UserSettings::GetMaxTicketMulIndex(tickets ? tickets->Count() : BigInt());
}

}  // namespace

void CompBattleUISpawnEnergy::OnAwake() {
    compBattleController_Campaign = CompBattleController_Main::Instance();
    if (compBattleController_Campaign) slotMachine = compBattleController_Campaign->GetComponent<CompBattleEggSpawn>();
    Hide(multipleDetailGroup, luckyChanceInfoObj, resolveAttackOrRaid, luckyChangeEnableFX);
    UserSettings::useAutoEggBreak.OnValueChanged.Add(this, &CompBattleUISpawnEnergy::RefreshAutoChanged);
    UserSettings::slotMachineMultiple.OnValueChanged.Add(this, &CompBattleUISpawnEnergy::RefreshMulipleChanged);

    ticketMulBtn->onClick.Add(this, &CompBattleUISpawnEnergy::OnClickMultiple);
    luckyChangeUsingToggle->SetSilently(UserSettings::useAutoLuckyChangeTicket.Value());
    luckyChangeUsingToggle->onChange.Add(this, [this](bool isOn) {
        UserSettings::useAutoLuckyChangeTicket.SetValue(isOn);
        UpdateEventInfo();
    });
    luckyChanceInfoButton->onClick.Add(this, [] { JPop::Instance()->ShowPopup(JPopupEnum::PopLuckyChanceEventInfo); });
    BindingButton(slotMachineButton, {this, &CompBattleUISpawnEnergy::OnPressDownEggButton},
                  {this, &CompBattleUISpawnEnergy::OnPressUpEggButton});
}

// The settings tell only of changes, so both handlers are called by hand to draw the present
// values.
void CompBattleUISpawnEnergy::OnEnable() {
    Show(ticketGauge);
    Update_Refresh(true);
    RefreshAutoChanged();
    RefreshMulipleChanged();
    SetActiveResolveAttackOrRaid();
}

void CompBattleUISpawnEnergy::OnDisable() {
    Hide(ticketGauge);
    // Ends a press that is still held. If the flag stayed, OnPressDownEggButton would take the
    // next press for a repeat and ignore it.
    onPressEggButton = false;
}

void CompBattleUISpawnEnergy::OnFrame() { SpinByItself(); }

void CompBattleUISpawnEnergy::OnLateFrame() {
    if (!compBattleController_Campaign) return;
    // Left out while a spin runs, so that the label and prevValue hold the count from its
    // beginning, which OnSlotEvent needs at the end.
    if (!lockRefresh) Update_Refresh(false);
    Show(hint, IsEnableAutoSpin() && !UserSettings::useAutoEggBreak.Value());
    if (checkTime <= 0) UpdateEventInfo();
    if (onPressEggButton) OnPressedEggButton();
    checkTime -= Time::Delta();
}

// Tickets

void CompBattleUISpawnEnergy::Update_Refresh(bool p_Force) {
    const auto tickets = Tickets();
    if (!tickets) return;
    const BigInt count = tickets->Count(), max = tickets->MaxCount();
    const auto cap = int32_t(max.ToInt64());
    if (count != prevValue || cap != currentMaxCount || p_Force) {
        spawnEnergyText->text = Format("{0} / {1}", {count, max});
        // A count over the limit fills the bar no further, and a limit of 0 counts as full. With
        // 30 of 50 tickets the share is 0.6 and the bar stands at 0.07 + 0.86 * 0.6 = 0.586; full
        // is 0.93.
        const double share = cap > 0 ? double(count.ToInt64()) / cap : 1;
        energyBarNormal_Slider->value = kEmptyBar + kBarRoom * float(std::clamp(share, 0., 1.));
    }
    prevValue = count;
    currentMaxCount = cap;
    if (count < max) return ShowChargeTime();
    // With the countdown at 0, the first call below the limit writes the time at once.
    updateRemindTime = 0;
    Hide(remindTimeText);
}

void CompBattleUISpawnEnergy::ShowChargeTime() {
    // Called with each refresh below the limit, but the text is written only once a second, when
    // the countdown has run out. The caller has already checked that there is a ticket asset.
    if (updateRemindTime <= 0) {
        updateRemindTime = 1;
        Show(remindTimeText);
        const auto tickets = Tickets();
        // The gauge is the part of the charge that is done: 300 seconds with a gauge of 0.25 leave
        // 225, shown as 3 minutes and 45 seconds.
        const auto left = TimeSpan::FromSeconds(tickets->GetCharginTime() * (1 - tickets->NormalizeChargeGauge()));
        std::string text = Text(StringId::Str_Common_RemindTime_Unit, left.Minutes(), left.Seconds(),
                                tickets->SubTableItem().chargingCount);
        if (!text.empty()) remindTimeText->text = std::move(text);
    }
    updateRemindTime -= Time::Delta();
}

void FlashLabel(const Ref<Label>& label) {
    constexpr Color kGlow{0.984f, 0.871f, 0.282f, 1};
    const Timing twice{.times = 2, .swings = true};
    Tween(label, &Label::color, kGlow, 0.5f, twice);
    ScaleTo(label->Object(), Vector3::kOne * 1.2f, 0.5f, twice);
}

// The button

void CompBattleUISpawnEnergy::PlayButton(int32_t state) { animator->PlayQueue(BUTTON_ANIM[state], {.loop = true}); }

void CompBattleUISpawnEnergy::OnPressDownEggButton() {
    if (std::exchange(onPressEggButton, true) || !slotMachine) return;
    onPressTime = Time::Game();
    if (slotMachine->IsNotEnableSlot()) {
        UserSettings::useAutoEggBreak.SetValue(false);
        if (slotMachine->IsWaitBossClear())
            JPop::Instance()->PopMessage({.message = Text(StringId::Str_ToastMsg_CannotEnterPortalBossBattle)});
        return;
    }
    // A press during automatic spinning ends it and still asks for a spin. RefreshAutoChanged then
    // picks the animation and drops the held press, so that the same hold does not switch it on
    // again.
    if (UserSettings::useAutoEggBreak.Value())
        UserSettings::useAutoEggBreak.SetValue(false);
    else
        PlayButton(kPressed);
    JAudio::Instance()->PlaySFX(SoundId::lever);
    if (!slotMachine->RunSlot(true, {this, &CompBattleUISpawnEnergy::OnSlotEvent})) {
        // Asked before the setting is cleared. If it is on, clearing it lets RefreshAutoChanged
        // choose the animation; if it is off, the pressed button has to be let go here.
        if (!UserSettings::useAutoEggBreak.Value()) PlayButton(kReleased);
        UserSettings::useAutoEggBreak.SetValue(false);
    }
    remindSpawnTime = kBetweenSpins;
}

// Runs in each late frame while the button is held. Pressed at 12.0, it switches on in the first
// frame from 13.0 on, if the content is open.
void CompBattleUISpawnEnergy::OnPressedEggButton() {
    if (Time::Game() - onPressTime >= LongPressTime && !UserSettings::useAutoEggBreak.Value() && IsEnableAutoSpin())
        UserSettings::useAutoEggBreak.SetValue(true);
}

bool CompBattleUISpawnEnergy::IsEnableAutoSpin() const { return PlayerProgress().IsOpenContent(ContentId::AutoSpin); }

void CompBattleUISpawnEnergy::RefreshAutoChanged() {
    const bool isAuto = UserSettings::useAutoEggBreak.Value();
    onPressEggButton = false;
    remindSpawnTime = kBetweenSpins;
    Show(autoFXs, isAuto);
    // auto_return is only the way out of auto_idle. If something else plays while the setting is
    // off, as when this is enabled, the button goes straight to idle.
    PlayButton(isAuto ? kBeginsAuto : animator->IsPlaying("auto_idle") ? kStopsAuto : kCalm);
    slotMachineButton->look = isAuto ? "spin_auto" : "spin";
    Show(caption, !isAuto);
}

/// What passes, such as a question or an answer that is on its way, only delays the next spin.
void CompBattleUISpawnEnergy::SpinByItself() {
    // Leaving here does not touch remindSpawnTime, so the pause between spins stands still and
    // later goes on from where it was.
    if (!UserSettings::useAutoEggBreak.Value() || !slotMachine || !slotMachine->CanSpinNow() ||
        slotMachine->IsKeepingPortal() || CompBattleUIMenu::IsFieldCovered() || PlayerProgress().LuckySlotCnt() > 0)
        return;
    remindSpawnTime -= Time::Delta();
    if (remindSpawnTime > 0) return;
    // The pause is used up by now and is not begun again, so the spin comes in the first frame
    // that lets it through.
    if (InputField::Selected() && !slotMachine->IsRunSlotEnable()) return;  // it would offer more over what he writes
    if (!slotMachine->RunSlot(false, {this, &CompBattleUISpawnEnergy::OnSlotEvent}))
        UserSettings::useAutoEggBreak.SetValue(false);
    remindSpawnTime = kBetweenSpins;
}

void CompBattleUISpawnEnergy::OnSlotEvent(eSlotEvent event) {
    switch (event) {
        case eSlotEvent::Begin:
            // The lock holds back only OnLateFrame. The forced refresh below still runs and sets
            // prevValue to the count that the spin begins with.
            lockRefresh = true;
            SetActiveResolveAttackOrRaid();
            return Update_Refresh(true);
        case eSlotEvent::AnimationStep1:
            if (!UserSettings::useAutoEggBreak.Value()) PlayButton(kReleased);
            return;
        case eSlotEvent::End:
            lockRefresh = false;
            if (animator->IsPlaying("touch_idle")) PlayButton(kReleased);  // it has shown nothing
            // prevValue still has the count from the beginning, as the next refresh comes only in
            // OnLateFrame. A spin that began with 20 tickets and ends with 35 flashes the label;
            // one that ends with 20 does not.
            if (const auto tickets = Tickets(); tickets && tickets->Count() != prevValue) FlashLabel(spawnEnergyText);
            return SetActiveResolveAttackOrRaid();
        default: return;
    }
}

// The stake

void CompBattleUISpawnEnergy::OnClickMultiple() {
    if (slotMachine && slotMachine->IsRunningSlot()) return Toast(Text(StringId::Str_Common_RequestRetry));
    const int32_t next = UserSettings::slotMachineMultiple.Value() + 1;
    // With a highest index of 3, 2 leads to 3 and 3 back to 0; an index left too high after
    // tickets were spent also goes to 0. The bubble has to be opened after this, since
    // RefreshMulipleChanged hides it.
    UserSettings::slotMachineMultiple.SetValue(next > HighestStake() ? 0 : next);
    ShowMultiDetailObj();
    // The stake decides how many charges a lucky spin needs, so the event is redrawn now and not
    // at the next check.
    UpdateEventInfo();
}

void ShowStake(const std::vector<Ref<Label>>& labels, const Ref<Button>& button) {
    for (const auto& label : labels) label->text = TimesText(UserSettings::GetUsingTicketCount());
    button->look = UserSettings::slotMachineMultiple.Value() >= HighestStake() ? "stake_high" : "stake";
}

void CompBattleUISpawnEnergy::RefreshMulipleChanged() {
    ShowStake(ticketMulText, ticketMulBtn);
    Hide(multipleDetailGroup);
}

void CompBattleUISpawnEnergy::ShowMultiDetailObj() {
    // The routine of an earlier click must end first, or its Hide would cut the new bubble short.
    _multipleDetail.Stop();
    _multipleDetail = StartRoutine(HideMultiDetailObj());
}

Routine CompBattleUISpawnEnergy::HideMultiDetailObj() {
    multipleDetailGroup->Apply(UserSettings::slotMachineMultiple.Value() < HighestStake() ? "Red" : "Yellow");
    Hide(multipleDetailGroup);
    Show(multipleDetailGroup);
    co_await Seconds(3);
    if (const auto bubble = multipleDetailGroup->GetComponent<Animator>()) bubble->Play("Out");
    co_await Seconds(0.4);
    Hide(multipleDetailGroup);
}

// What else there is to know

void CompBattleUISpawnEnergy::UpdateEventInfo() {
    checkTime = 1;
    const DataHotTimeItem* event = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::LuckyChanceEvent);
    const int32_t held = PlayerProgress().LuckySlotChargingCnt(), needed = UserSettings::GetUsingTicketCount();
    const bool isReady = event && held >= needed;
    Show(luckyChanceInfoObj, event != nullptr);
    // Comes before the return below, so that the effects also go out when the event ends.
    for (const auto& fx : luckyChangeEnableFX) Show(fx, isReady && UserSettings::useAutoLuckyChangeTicket.Value());
    if (!event) return;
    const TimeSpan left = event->GetRemindTime(JTimer::Instance()->Get_UTCNow());
    luckyChangeEventTime->text = HoursAndMinutes(left);
    luckyChangeInfoText->text =
        Text(isReady ? StringId::Str_UI_SuperChanceUpEvent_Possible : StringId::Str_UI_SuperChanceUpEvent_ImPossible,
             held, needed);
    // With 30 charges held and 50 needed the gauge stands at 0.6 and the state is Disable; from 50
    // on it is Enable.
    luckyChangeGauge->value = float(held) / float(needed);
    luckyChangeStateGroup->Apply(isReady ? "Enable" : "Disable");
}

/// A portal that waits for the next spin, mostly because of a boss.
void CompBattleUISpawnEnergy::SetActiveResolveAttackOrRaid() {
    if (!slotMachine) return;
    const bool isWaiting = slotMachine->IsResolveNextSlot();
    // The active state tells whether the notice is shown, which is why OnAwake hides it. Without
    // this check each spin would fade it anew at its beginning and end.
    if (isWaiting == resolveAttackOrRaid->Object().IsActive()) return;
    StartRoutine(CR_FadeNotice(isWaiting));
}

Routine CompBattleUISpawnEnergy::CR_FadeNotice(bool isShown) {
    // It has to be active for either fade. Going away, it is hidden only once the fade is over.
    Show(resolveAttackOrRaid);
    resolveAttackOrRaid->alpha = isShown ? 0 : 1;
    co_await Tween(resolveAttackOrRaid, &CanvasGroup::alpha, isShown ? 1 : 0, kFade);
    if (!isShown) Hide(resolveAttackOrRaid);
}
