/*
 * Keeps track of the popups that run and decides how each may be closed. A popup enters a shared
 * list when it is enabled and leaves it when it is disabled, so that the static methods can ask
 * about the running popups or hide them. Its opening time, taken in its first frame, holds back
 * both the close button and the back key for a moment. Whichever way it goes, OnDisable does the
 * clearing up.
 */
#include "client/ui/framework/CompGUIPop.h"

#include <algorithm>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/game/kit/JBlur.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/widgets/PointerRelays.h"
#include "engine/Widgets.h"
#include "engine/canvas/FadesAway.h"
#include "engine/layout/AutoLayout.h"
#include "engine/templates/Templates.h"

COMPONENT(CompGUIPop);

namespace {

constexpr double kBackKeyDelay = 0.5;  // whatever closeEnableDealy says
constexpr Color kVeilOverBlur{0.169f, 0.137f, 0.314f, 0.35f};

PerWorld<std::vector<Ref<CompGUIPop>>> compGUIPopList;  // those that run, the latest last
PerWorld<int32_t> blockBackButtonLockCount;

}  // namespace

bool CompGUIPop::IsActivePop(JPopupEnum butFor) {
    return std::ranges::any_of(*compGUIPopList, [butFor](const Ref<CompGUIPop>& popup) {
        return butFor == JPopupEnum::None || popup->GetPopupEnum() != butFor;
    });
}

void CompGUIPop::DeactiveLast() {
    // Hiding a popup makes OnDisable erase it from the list, so Hide gets a Ref of its own and not
    // a reference into the list.
    if (IsActivePop()) Hide(Ref(compGUIPopList->back()));
}

// Works on a copy, since the list shrinks while its popups are hidden.
void CompGUIPop::DeactiveAll() { Hide(std::vector(*compGUIPopList)); }

void CompGUIPop::LockBackButton() { ++*blockBackButtonLockCount; }
void CompGUIPop::UnlockBackButton() { --*blockBackButtonLockCount; }
bool CompGUIPop::IsBlockBackButton() { return *blockBackButtonLockCount > 0; }

void CompGUIPop::OnAwake() {
    if (closeBtn) closeBtn->onClick.Add(this, &CompGUIPop::OnCloseButton);
    // ShowBlur reads this component without a check, so it must be there before OnEnable.
    if (!GetComponent<AutoLayout>()) Object().AddComponent<AutoLayout>();
}

void CompGUIPop::OnEnable() {
    compGUIPopList->push_back(this);
    ShowBlur();
    Listen(OnDailyChangedApplied(), &CompGUIPop::BeginDay);
    Listen(SubPlayerData_GameInfo::OnIncomeChanged(), &CompGUIPop::ShowIncome);
    if (const auto input = JTouchInput::Instance()) {
        input->Add_OnBackButtonClickedEvent({this, &CompGUIPop::OnBackButtonClicked});
    }
}

void CompGUIPop::ShowBlur() {
    const Ref<GameObject> canvas = Object().Parent();
    const Ref<AutoLayout> window = GetComponent<AutoLayout>();
    // Only a popup that lies directly under a canvas counts as over the screen; one deeper inside
    // a screen gets no blur.
    const bool isOverScreen = canvas && canvas->GetComponent<Canvas>() && window->IsEnabled() && window->hasVeil;
    if (!isOverScreen) return;
    const Ref<GameObject> blur = BuildObject("JBlur", canvas);
    // Takes the popup's own index, which moves the popup one further, so that the blur is drawn
    // just behind it.
    blur->SetSiblingIndex(Object().SiblingIndex());
    blurRawImage = blur->GetComponent<JBlur>()->blurRawImage;
    AddComponentOnly<FadesAway>(Object())->veil = kVeilOverBlur;
}

void CompGUIPop::OnStart() {
    _openTime = Time::Unscaled();
    Open();
}

void CompGUIPop::OnDisable() {
    std::erase(*compGUIPopList, Ref<CompGUIPop>(this));
    // The blur is the popup's sibling and not its child, so it would stay on the screen without
    // this.
    if (blurRawImage) Destroy(blurRawImage->Object());
    if (const auto input = JTouchInput::Instance()) {
        input->Remove_OnBackButtonClickedEvent({this, &CompGUIPop::OnBackButtonClicked});
    }
    // Comes last, so that listeners who ask IsActivePop no longer find this popup.
    OnClose.Raise();
}

void CompGUIPop::OnCloseButton() {
    if (Time::Unscaled() > _openTime + closeEnableDealy) Close();
}

void CompGUIPop::Close() { JPop::Instance()->ClosePopup(this); }

bool CompGUIPop::IsBackKeyEnable() const {
    // termsOnBack is asked last, only when neither ignoreBack nor a lock has already refused.
    if (ignoreBack || IsBlockBackButton() || (termsOnBack && !termsOnBack())) return false;
    return Time::Unscaled() >= _openTime + kBackKeyDelay;
}

void CompGUIPop::OnBackButtonClicked() {
    // Something inside the popup that closes on the back key uses up the press, and the popup
    // itself stays.
    if (CompGUICloseOnBackButton::CloseTopIn(Object())) return;
    if (IsBackKeyEnable()) destroyOnBack ? Destroy(Object()) : Object().SetActive(false);
}
