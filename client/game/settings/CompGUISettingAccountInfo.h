#pragma once

#include "engine/Component.h"

class Button;
class CompGUISetting;
class CompGUIToggleItem;
class Label;

/// Who the player is, and with what he signs in. Here he signs out, and deletes his account.
class CompGUISettingAccountInfo : public Component {
public:
    void Init(Ref<CompGUISetting> popup) { settingManager = popup; }

    /// Without a question.
    static void DeleteAccount();

    void OnAwake() override;
    void OnEnable() override { CheckLoginState(); }

private:
    void SetLocales();
    void CheckLoginState();
    void OnClickCopyUid();

    // Links to other sign-ins
    void OnValueChanged(Ref<CompGUIToggleItem> item);
    void OnOrlixConnected(bool success);

    void OnClickLogout();
    void OnClickWithdrawal();
    void SignOut();
    static Routine CR_DeleteAccount();
    /// Nothing of him stays on the device.
    static void ResetDatas();

    Ref<Label> TXT_Logout, TXT_Withdrawal, TXT_AccountEdit, TXT_UserInfo, TXT_Mid, TXT_Version, TXT_Patch, TXT_Utc;
    Ref<Button> btnLogout, btnWithdrawal, btnCopyUid;
    Ref<CompGUIToggleItem> facebookToggle, googleToggle, appleToggle, orlixToggle;

    Ref<CompGUISetting> settingManager;
    bool _googleConnect = false, _appleConnect = false;

    FIELDS(CompGUISettingAccountInfo, TXT_Logout, TXT_Withdrawal, TXT_AccountEdit, TXT_UserInfo, TXT_Mid, TXT_Version,
           TXT_Patch, TXT_Utc, btnLogout, btnWithdrawal, btnCopyUid, facebookToggle, googleToggle, appleToggle,
           orlixToggle);
    ACTIONS(CompGUISettingAccountInfo, OnClickLogout, OnClickWithdrawal);
};
