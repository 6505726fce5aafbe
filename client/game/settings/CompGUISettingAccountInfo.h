#pragma once

#include "engine/Component.h"

class Button;
class CompGUISetting;
class CompGUIToggleItem;
class Image;
class Label;

/// Who the player is, and with what he signs in. Here he signs out, and deletes his account.
class CompGUISettingAccountInfo : public Component {
public:
    void Init(Ref<CompGUISetting> popup) { settingManager = popup; }

    /// Without a question.
    static void DeleteAccount();
    /// After its deletion: nothing of it stays on the device, and the next start signs in anew.
    static Routine CR_Forget();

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
    Routine OnClickWithdrawal();
    void SignOut();
    static Routine CR_DeleteAccount();
    static void ResetDatas();
    static void EraseDevice();

    Ref<Label> TXT_Logout, TXT_Withdrawal, TXT_AccountEdit, TXT_UserInfo, TXT_Mid, TXT_Version, TXT_Patch, TXT_Utc;
    Ref<GameObject> playerFact, serverFact;  // the rows of TXT_Mid and TXT_Utc
    Ref<Image> lock;
    Ref<Label> hint;  // what the links are good for
    Ref<Button> btnLogout, btnWithdrawal, btnCopyUid;
    Ref<CompGUIToggleItem> facebookToggle, googleToggle, appleToggle, orlixToggle;

    Ref<CompGUISetting> settingManager;
    bool _googleConnect = false, _appleConnect = false;

    FIELDS(CompGUISettingAccountInfo, TXT_Logout, TXT_Withdrawal, TXT_AccountEdit, TXT_UserInfo, TXT_Mid, TXT_Version,
           TXT_Patch, TXT_Utc, playerFact, serverFact, lock, hint, btnLogout, btnWithdrawal, btnCopyUid, facebookToggle,
           googleToggle, appleToggle, orlixToggle);
    ACTIONS(CompGUISettingAccountInfo, OnClickLogout, OnClickWithdrawal);
};
