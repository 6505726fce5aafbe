/*
 * Runs the settings popup: it switches between five pages, writes the titles and introduces itself
 * to the component of each page. A tab's index goes from the tab group to OnSelectTab, which shows
 * the page at that place. The back key first goes through ClosePanel, so panels lying over the
 * pages close before the popup does.
 */
#include "client/game/settings/CompGUISetting.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/Text.h"
#include "client/game/settings/CompGUISettingAccountInfo.h"
#include "client/game/settings/CompGUISettingEnvironment.h"
#include "client/game/settings/CompGUISettingGameOption.h"
#include "client/game/settings/CompGUISettingNotification.h"
#include "client/game/settings/CompGUISettingSupport.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"

COMPONENT(CompGUISetting);

void CompGUISetting::OnAwake() {
    CompGUIPop::OnAwake();
    // True lets the popup itself close, which happens only when ClosePanel found no panel to hide.
    termsOnBack = [this] { return !ClosePanel(); };
    // Without a tab group the titles and the Init calls below are left out, too.
    if (!tabGroup) return;
    tabGroup->onSelect.Add(this, &CompGUISetting::OnSelectTab);
    tabGroup->Select_Tab(0, false, true);
    OnSelectTab(0);
    SetLocales();
    // A component that is not set is skipped, and the others still get their Init.
    const auto init = [this](const auto&... settings) { ((settings ? settings->Init(this) : void()), ...); };
    init(environmentSetting, gameOptionSetting, notificationSetting, accountInfoSetting, supportSetting);
}

bool CompGUISetting::ClosePanel() const {
    // The first active panel is the uppermost, because the list is kept in that order; one call
    // hides just this one.
    const auto open = std::ranges::find_if(panels, [](const auto& panel) { return panel->IsActiveInHierarchy(); });
    if (open == panels.end()) return false;
    Hide(*open);
    return true;
}

void CompGUISetting::OnSelectTab(int32_t index) {
    // The order must match TabType, whose numbers are the tab indices: 0 is the environment, 4 the
    // support page.
    const Ref<GameObject> pages[] = {environmentPanel, gameOptionPanel, notificationPanel, accountInfoPanel,
                                     supportPanel};
    ShowOnly(pages, index);
}

void CompGUISetting::SetLocales() {
    Write(TXT_Title, Text(StringId::Str_UI_Setting_Title));
    Write(TXT_Environment, Text(StringId::Str_UI_Setting_Environment));
    Write(TXT_Notification, Text(StringId::Str_UI_Setting_Notification));
    Write(TXT_AccountInfo, Text(StringId::Str_UI_Setting_AccountInfo));
    Write(TXT_Support, Text(StringId::Str_UI_Setting_Support));
}

void CompGUISetting::HideSupportTab() {
    if (tabGroup) Hide(tabGroup->Get_TabButton(int32_t(TabType::SupportPanel)));
}
