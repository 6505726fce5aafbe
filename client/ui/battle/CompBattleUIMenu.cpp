/*
 * Holds the state of the buttons and menu around the battle. Opening and closing both pass through
 * SetMenuShow, which keeps the back key, the sound, the animator and the listeners of OnShow in
 * step. IsButtonClickEnable is the gate that taps ask before they act. Battle events bring
 * everything back to a closed menu at each stage and whenever a window opens or closes, while
 * settings and player data move the menu button and refresh the labels.
 */
#include "client/ui/battle/CompBattleUIMenu.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/PartyMember.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleDrag.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/events/SubPlayerData_AchievementGrowth.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/events/SubTable_AchievementGrowthGroup.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/battle/CompBattleUIQuickLevelUp.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/views/PopAssetList.h"
#include "engine/Motion.h"

COMPONENT(CompBattleUIMenu);

namespace {

constexpr char kMenu[] = "Menu";          // the animator's flag
constexpr double kRestAfterToggle = 0.5;  // game seconds in which no button answers
constexpr double kChoice = 5;             // real seconds

bool areEventButtonsUnfolded = true;  // through all scenes

}  // namespace

Ref<CompBattleUIMenu> CompBattleUIMenu::OfMainMode() {
    const auto battle = CompBattleController_Main::Instance();
    return battle ? battle->GetComponent<CompBattleUIMenu>() : nullptr;
}

bool CompBattleUIMenu::IsFieldCovered() {
    const auto windows = CompGUIWindowManager::Instance();
    const auto menu = OfMainMode();
    return (windows && windows->IsShow()) || CompGUIPop::IsActivePop(JPopupEnum::ChatPop) ||
           JPop::Instance()->IsPopWindowShow() || (menu && menu->IsMenuShow());
}

bool CompBattleUIMenu::IsNestInSight() { return OfMainMode() && !IsFieldCovered() && !CompGUIPop::IsActivePop(); }

// The menu

void CompBattleUIMenu::SetMenuShow(bool isShown) {
    // Setting the same state again does nothing, so the back key is registered once and OnShow is
    // raised only on a real change.
    if (std::exchange(_isMenuShown, isShown) == isShown) return;
    const Callback<> onBackKey{this, &CompBattleUIMenu::OnBackKey};
    if (const auto input = JTouchInput::Instance()) {
        isShown ? input->Add_OnBackButtonClickedEvent(onBackKey) : input->Remove_OnBackButtonClickedEvent(onBackKey);
    }
    Show(hideMenuButton, isShown);
    if (isShown) {
        _menuOpenedAt = Time::Real();
        JPop::Instance()->ClosePopup(JPopupEnum::ChatPop);  // it would lie over the rooms
        // Shown at once on opening, but on closing only CR_PutMenuAway hides it, after the clip.
        Show(menu);
        RefreshEggList();
    }
    OnShow.Raise(isShown);
    JAudio::Instance()->PlaySFX(isShown ? SoundId::panel_up : SoundId::panel_down);
    if (quickLevelUp) quickLevelUp->Hide();
    anim->Set(kMenu, isShown);
    if (!isShown) StartRoutine(CR_PutMenuAway());
}

bool CompBattleUIMenu::HasJustOpened() const { return IsMenuShow() && Time::Real() < _menuOpenedAt + kChoice; }

Routine CompBattleUIMenu::CR_PutMenuAway() {
    co_await anim->Now();
    // If the menu was opened again while the closing clip ran, it must stay.
    if (!IsMenuShow()) Show(menu, false);
}

// With true the quick level-up panel is hidden in any case. With false it is hidden only if the
// menu was open, since SetMenuShow does that on a change; with the menu closed it is left as it
// is.
void CompBattleUIMenu::Hide(bool ignoreQuick) {
    SetMenuShow(false);
    if (ignoreQuick && quickLevelUp) quickLevelUp->Hide();
}

void CompBattleUIMenu::ToggleMenu() {
    // Before the check, so that automatic breaking can't be what refuses this tap; only a spin
    // still running or a held button can.
    UserSettings::useAutoEggBreak.SetValue(false);
    if (!IsButtonClickEnable(eButtonLock::Menu)) return;
    SetMenuShow(!IsMenuShow());
    // Only a toggle sets this, not the back key or a stage change. After a toggle at 12.0, taps
    // are refused without a word until 12.5.
    _menuClickTime = Time::Game();
}

void CompBattleUIMenu::OnBackKey() {
    // While a popup blocks the back key, the menu stays open.
    if (!CompGUIPop::IsBlockBackButton()) SetMenuShow(false);
}

bool CompBattleUIMenu::IsButtonClickEnable(eButtonLock button) {
    // 0 means that the menu was never toggled, so a tap in the first half second of game time
    // isn't refused.
    if (_menuClickTime > 0 && Time::Game() < _menuClickTime + kRestAfterToggle) return false;
    const bool isSpinning = _battle->IsRunnigSlotMachine() || UserSettings::useAutoEggBreak.Value();
    if (!isSpinning && !_battle->IsHoldButton(button)) return true;
    // In this lesson its own text replaces both others, whatever the reason for the refusal.
    const bool isLesson = TutorialManager::GetQuest() == eTutorialQuest::UnCommonMerge;
    Toast(Text(isLesson     ? StringId::Str_Tutorial_SlotBlock
               : isSpinning ? StringId::Str_Common_RequestRetry
                            : StringId::Str_Toast_TouchLock),
          ToastLook::Fail);
    // The refused tap still stops automatic breaking, so a later one gets through once the running
    // spin is over.
    if (isSpinning) UserSettings::useAutoEggBreak.SetValue(false);
    return false;
}

void CompBattleUIMenu::Clear() {
    Hide(true);
    Do_OnEveryTime_ButtonClicked();
}

void CompBattleUIMenu::SetClickButton() { Clear(); }

void CompBattleUIMenu::Do_OnEveryTime_ButtonClicked() const {
    if (const auto drag = GetComponent<CompBattleDrag>()) drag->Clear_Selected();
}

// Raising levels

void CompBattleUIMenu::ShowQuickLevelUp() {
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(_battle->worldId);
    // A team of 5 is turned away and one of 6 goes on, if at least one of its dragons can gain a
    // level.
    if (team->Count() <= 5 || !quickLevelUp) return;
    if (std::ranges::none_of(team->GetDataEvolSetList(), &DataEvolutionSet::IsEnableLevelUp)) return;
    Hide(false);
    quickLevelUp->Show();
}

void CompBattleUIMenu::ToggleQuickLevelUp() {
    // With true the panel would be hidden before the toggle, and a second tap could never close
    // it.
    Hide(false);
    if (!quickLevelUp) return;
    quickLevelUp->Toogle();
    if (quickLevelUp->IsShow())
        JPop::Instance()->ClosePopup(JPopupEnum::ChatPop);  // on a tablet it would lie over the team
}

void CompBattleUIMenu::SetVisibleQuickLevelUpBtn() const {
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(_battle->worldId);
    Show(quickLevelUpBtn, team->Count() > 0);
}

// Around it

void CompBattleUIMenu::HideTutorialMenu() {
    if (quickLevelUp) quickLevelUp->Hide();
    ::Hide(assetListPop);
    JPop::Instance()->ClosePopup(JPopupEnum::ChatPop);
}

void CompBattleUIMenu::RefreshEggList() const {
    // Raised with no change in the data, to make the listeners draw their lists afresh.
    MyPlayerData().Get<SubPlayerData_DragonEgg>().OnDragonEggChanged.Raise();
}

void CompBattleUIMenu::RefreshAchievementGrowthInfo() const {
    const auto& groups = Tables().Get<SubTable_AchievementGrowthGroup>();
    if (groups.empty() || !achievementGrowthInfo.levelText) return;
    const auto& growth = MyPlayerData().Get<SubPlayerData_AchievementGrowth>();
    // Only the first group of the table is shown; a player without data for it gets an empty
    // label.
    const auto* group = growth.GetDataGroup(groups.begin()->id);
    achievementGrowthInfo.levelText->text = group ? FormatValue(group->CurLevelForDisplay()) : "";
}

void CompBattleUIMenu::FoldEvents() {
    // Read from the state group itself: anything but Active turns to Active. The result is kept
    // for the next scene, where OnBattleAwake applies it.
    areEventButtonsUnfolded = eventButtonStateGroup->SelectedId() != "Active";
    eventButtonStateGroup->Apply(areEventButtonsUnfolded ? "Active" : "Deactive");
}

/// While eggs break by themselves it leaves the thumb's way. Golden spins wait for a tap, and meanwhile it is back.
void CompBattleUIMenu::SlideMenuButton() {
    const int32_t goldenSpins = MyPlayerData().Get<SubPlayerData_GameInfo>().LuckySlotCnt();
    const bool isAside = UserSettings::useAutoEggBreak.Value() && goldenSpins == 0;
    // User info changes for many reasons, so the slide starts only when the side changes. With
    // automatic breaking on and no golden spins the button goes to -500; when the count becomes 1
    // it returns to 0.
    if (!menuButton || std::exchange(_isMenuButtonAside, isAside) == isAside) return;
    MoveTo(menuButton->Object(), {isAside ? -500.0f : 0.0f, 0, 0}, 0.5f, {.ease = Ease::InCubic});
}

// What the battle tells

void CompBattleUIMenu::OnBattleAwake() {
    // Must come before Wire, because the handlers of the buttons use _battle without a check.
    _battle = GetComponent<CompBattleController_Main>();
    Wire();
    ::Hide(hideMenuButton, assetListPop, summonBtnEventGroup, runeSummonBtnEventGroup, dpsButton);
    if (eventButtonStateGroup) eventButtonStateGroup->Apply(areEventButtonsUnfolded ? "Active" : "Deactive");
    MyPlayerData().Get<SubPlayerData_AchievementGrowth>().OnAppliedGroupLevelUp.Add(
        this, [this] { RefreshAchievementGrowthInfo(); });
    RefreshAchievementGrowthInfo();
    MyPlayerData().Get<SubPlayerData_Shop>().OnOffersChanged.Add(this, &CompBattleUIMenu::OpenLimitShop);
    UserSettings::useAutoEggBreak.OnValueChanged.Add(this, &CompBattleUIMenu::SlideMenuButton);
    MyPlayerData().Get<SubPlayerData_GameInfo>().OnChangedUserInfo.Add(this, &CompBattleUIMenu::SlideMenuButton);
    // Once by hand, as the two events above tell only of later changes.
    SlideMenuButton();
}

void CompBattleUIMenu::OnSetActiveUI(bool isActive) {
    IsActive = isActive;
    Show(canvas, isActive);
}

void CompBattleUIMenu::OnInitEveryStage() {
    if (worldStateGroup) worldStateGroup->Apply("Normal");
    SetVisibleQuickLevelUpBtn();
    SetMenuShow(false);
    ::Hide(dpsButton);
}

// The argument is ignored: a window that opens and one that closes both leave the menu and the
// quick level-up panel hidden.
void CompBattleUIMenu::OnWindowShowStateChanged(bool) {
    SetVisibleQuickLevelUpBtn();
    Hide(true);
}

void CompBattleUIMenu::SummonBoss() {
    if (!dpsButton) return;
    // Hidden at the start of each stage, so the button returns only when a boss is summoned.
    Show(dpsButton);
    dpsButton->Object().SetLocalScale({});
    ScaleTo(dpsButton->Object(), Vector3::kOne, 0.5f, {.ease = Ease::OutBounce});
}

void CompBattleUIMenu::OnCompActorSpawned(CompActor& actor) {
    // Dereferenced unchecked: an actor announced here must have its party member.
    const PartyMember& member = *actor.GetPartyMember();
    // Such a dragon may be the first in the team, which is when the quick level-up button has to
    // appear.
    if (member.myAlly == AllyFlagsType::Good && member.CharacterType() == CharacterType::Uncommon) {
        SetVisibleQuickLevelUpBtn();
    }
}

void CompBattleUIMenu::OnStageBeginPlay() {
    // A panel left open from the stage before still shows the old team, so it is filled again.
    if (quickLevelUp && quickLevelUp->IsShow()) quickLevelUp->SettingDragonInfo();
}
