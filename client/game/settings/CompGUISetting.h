#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUISettingAccountInfo;
class CompGUISettingEnvironment;
class CompGUISettingGameOption;
class CompGUISettingNotification;
class CompGUISettingSupport;
class CompGUITabGroup;
class Label;

/// The popup in which the player changes his settings: five tabs, each with a component of its own.
class CompGUISetting : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::Setting;
    enum class TabType {
        None = -1,
        EnvironmentPanel,
        GameOptionPanel,
        NotificationPanel,
        AccountInfoPanel,
        SupportPanel
    };

    void OnSelectTab(int32_t index);
    /// For the title, where nobody is logged in.
    void HideSupportTab();

    void OnAwake() override;

private:
    /// The back key closes one of them at a time, and the settings last.
    bool ClosePanel() const;
    void SetLocales();

    Ref<CompGUITabGroup> tabGroup;
    Ref<GameObject> environmentPanel, gameOptionPanel, notificationPanel, accountInfoPanel, supportPanel;
    Ref<Label> TXT_Title, TXT_Environment, TXT_GameOption, TXT_Notification, TXT_AccountInfo, TXT_Support;
    Ref<CompGUISettingEnvironment> environmentSetting;
    Ref<CompGUISettingGameOption> gameOptionSetting;
    Ref<CompGUISettingNotification> notificationSetting;
    Ref<CompGUISettingAccountInfo> accountInfoSetting;
    Ref<CompGUISettingSupport> supportSetting;
    std::vector<Ref<GameObject>> panels;  // that lie over the pages, the uppermost first

    FIELDS(CompGUISetting, tabGroup, environmentPanel, gameOptionPanel, notificationPanel, accountInfoPanel,
           supportPanel, TXT_Title, TXT_Environment, TXT_GameOption, TXT_Notification, TXT_AccountInfo, TXT_Support,
           environmentSetting, gameOptionSetting, notificationSetting, accountInfoSetting, supportSetting, panels);
};
