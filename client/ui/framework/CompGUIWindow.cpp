/*
 * Takes a full-screen window through its visits, as the window manager directs. Furnish completes
 * a window once after loading; then each visit begins with Arrive, which connects the back buttons
 * and the HUD's tabs around the subclass's own Enter, and ends with Leave, which disconnects them
 * around Exit. While it is enabled, the window also hears of new days, income and packets. The HUD
 * is shared by all windows, so whatever Arrive hangs onto it must come off again in Leave.
 */
#include "client/ui/framework/CompGUIWindow.h"

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/framework/scene/JGameObject_Label.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/framework/widgets/PointerRelays.h"
#include "engine/canvas/Canvas.h"
#include "engine/layout/AutoLayout.h"
#include "engine/templates/ShortForm.h"

COMPONENT(CompGUIWindow);
SHORT_FORM(CompGUIWindow::TabData);

namespace {

/// A window that fails must not leave the change half done, with no way back.
void Guarded(const auto& step) {
    // The error is logged and goes no further, so the caller's next steps still run: when Exit
    // throws, onExit is still called and the window still disappears.
    try {
        step();
    } catch (...) {
        Log::Caught("[CompGUIWindow]");
    }
}

}  // namespace

void CompGUIWindow::TabData::ReadShort(const ShortForm& written) {
    // Borrows the short form of a tab button; the fields that it doesn't know, such as
    // guideArrowTargetLabel, keep their values.
    const auto tab = written.As<CompGUITabButton::Data>();
    iconSprite = tab.iconSprite;
    stringId = tab.tabName;
    content = tab.content;
}

void CompGUIWindow::OnEnable() {
    Listen(OnDailyChangedApplied(), &CompGUIWindow::BeginDay);
    Listen(SubPlayerData_GameInfo::OnIncomeChanged(), &CompGUIWindow::ShowIncome);
    if (const auto server = JGameServer::Instance()) server->AddListener(this);
}

void CompGUIWindow::OnDisable() {
    if (const auto server = JGameServer::Instance()) server->RemoveListener(this);
}

void CompGUIWindow::BackWindow() {
    if (!CompGUICloseOnBackButton::CloseTopIn(Object())) CompGUIWindowManager::Instance()->Back_Window();
}

void CompGUIWindow::ReturnToField() { CompGUIWindowManager::Instance()->Close_Window(); }

/// Adds what its template has not said. The veil is the manager's, and stays while windows change.
void CompGUIWindow::Furnish() {
    // Added here and not in OnEnable, because it has to hear of the day while the window is
    // inactive. A running window gets BeginDay through OnEnable's listener, so nothing is missed
    // then.
    OnDailyChangedApplied().Add(this, [this] { _hasMissedDay = !IsRunning(); });
    AutoLayout& layout = *AddComponentOnly<AutoLayout>(Object());
    Suggest(layout, &AutoLayout::hasVeil, false);
    const Ref<CompGUIHUDSetter> setter = GetComponent<CompGUIHUDSetter>();
    // Where the HUD shows its back button, which a window without a setter gets too, the window
    // needs no close button of its own.
    if (!setter || setter->optionData.showBackButton) Suggest(layout, &AutoLayout::hasCloseButton, false);
    // SetSeen relies on this group, and on the setter that is added below if the template has
    // none.
    if (alphaZeroInsteadInactive) AddComponentOnly<CanvasGroup>(Object());
    if (setter) return;
    Object().AddComponent<CompGUIHUDSetter>()->optionData = {
        .showTabPanel = !tabDatas.empty(), .showHudAssetIds = {AssetId::Asset_Gold, AssetId::Asset_Gem}};
}

void CompGUIWindow::Arrive(WindowId id, bool isBack) {
    const Ref<CompGUIHUD> hud = CompGUIHUD::Instance();
    Guarded([&] { EnterBeforeActive(isBack); });
    if (alphaZeroInsteadInactive) SetSeen(true);
    hud->Add_BackButtonEvent({this, &CompGUIWindow::BackWindow});
    // The Empty window leaves the device's back key alone, as there is nothing to go back to from
    // it.
    if (id != WindowId::Empty)
        JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &CompGUIWindow::BackWindow});
    Object().SetActive(true);
    if (!tabDatas.empty()) {
        // Chooses the opening tab before the two handlers are added, which is why they don't hear
        // of it.
        Assign_HudData();
        hud->TabGroup()->AddTerm(this, [this](int32_t index) { return OnHudTabTerms(index); });
        hud->TabGroup()->onSelect.Add(this, &CompGUIWindow::OnHudTabSelected);
    }
    // The exchange comes first, so the mark is cleared on every arrival. Only a window that is
    // returned to catches up on the day; one that is opened anew gets just its Enter.
    const bool isOfYesterday = std::exchange(_hasMissedDay, false) && isBack;
    Guarded([&] { Enter(isBack); });
    if (isOfYesterday && IsRunning()) Guarded([&] { BeginDay(); });
}

void CompGUIWindow::Leave(bool staysInHistory) {
    const Ref<CompGUIHUD> hud = CompGUIHUD::Instance();
    hud->Remove_BackButtonEvent({this, &CompGUIWindow::BackWindow});
    JTouchInput::Instance()->Remove_OnBackButtonClickedEvent({this, &CompGUIWindow::BackWindow});
    hud->TabGroup()->RemoveTermsOf(this);
    hud->TabGroup()->onSelect.Remove({this, &CompGUIWindow::OnHudTabSelected});
    Guarded([&] { Exit(); });
    Guarded(onExit);
    JPop::Instance()->ClosePopupAll();
    // A window that stays in the history this way remains active, so it still hears of days,
    // income and packets. With no way back to it, it is switched off like the others.
    if (alphaZeroInsteadInactive && staysInHistory)
        SetSeen(false);
    else
        Object().SetActive(false);
}

void CompGUIWindow::SetSeen(bool isSeen) {
    const Ref<CanvasGroup> group = GetComponent<CanvasGroup>();
    group->alpha = isSeen ? 1 : 0;
    group->takesInput = isSeen;
    GetComponent<CompGUIHUDSetter>()->SetEnabled(isSeen);
}

void CompGUIWindow::Assign_HudData() {
    const Ref<CompGUITabGroup> group = CompGUIHUD::Instance()->TabGroup();
    // Asks for one button per tab; the loop relies on getting no more than that.
    const std::vector<Ref<CompGUITabButton>> buttons = group->Get_TabButton_List(int32_t(tabDatas.size()));
    for (size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->SetIconSprite(tabDatas[i].iconSprite);
        buttons[i]->SetTabName(Text(tabDatas[i].stringId));
        buttons[i]->content = tabDatas[i].content;
        if (const auto target = buttons[i]->GetComponent<JGameObject_GuideArrowTarget>())
            target->Set_Label(tabDatas[i].guideArrowTargetLabel);
    }
    // Comes after the loop, so that the chosen button already has its content.
    group->Select_Tab(selectedTabIndex);
}
