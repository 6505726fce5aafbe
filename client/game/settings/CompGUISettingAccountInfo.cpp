/*
 * Shows the player's account and its links to other sign-ins, and carries out logout and deletion.
 * CheckLoginState reads the links into two flags, which decide what the toggles show and whether a
 * new link may be started. Logout asks, signs out with the publisher, and erases the device only
 * if that succeeded. Deletion asks, has the server delete the account, and then erases the device
 * whatever the publisher answers. Both ways meet in EraseDevice, and JKernel's ResetAll starts the
 * game afresh after it.
 */
#include "client/game/settings/CompGUISettingAccountInfo.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/Util/PersistentDataPath.h"
#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/data/player/PlayerData.h"
#include "client/game/kit/JIdentity.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/sdk/Push.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUIToggleItem.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Preferences.h"

COMPONENT(CompGUISettingAccountInfo);

void CompGUISettingAccountInfo::OnAwake() {
    for (const auto& toggle : {facebookToggle, googleToggle, appleToggle, orlixToggle}) {
        if (!toggle) continue;
        // Each toggle starts off, and shows a link only once CheckLoginState has found one.
        toggle->SetIsOn(false);
        toggle->onValueChanged.Add(this, &CompGUISettingAccountInfo::OnValueChanged);
    }
    btnCopyUid->onClick.Add(this, &CompGUISettingAccountInfo::OnClickCopyUid);
    SetLocales();
}

void CompGUISettingAccountInfo::SetLocales() {
    Write(TXT_Logout, Text(StringId::Str_UI_Setting_AccountInfo_Logout));
    Write(TXT_Withdrawal, Text(StringId::Str_UI_Setting_AccountInfo_Withdrawal));
    Write(TXT_AccountEdit, Text(StringId::Str_UI_Setting_AccountInfo_AccountEdit));
    Write(TXT_UserInfo, Text(StringId::Str_UI_Setting_AccountInfo_UserInfo));
    Write(TXT_Version, Application::Info().version);
    Write(TXT_Patch, std::to_string(DOduradiraConfig::Instance().cdnNum));
    const bool hasPlayer = !JPlayerDataManager::IsNull();  // the title's settings know none yet
    Show(playerFact, hasPlayer);
    Show(serverFact, hasPlayer);
    Show(btnWithdrawal, hasPlayer);
    // What follows reads MyPlayerData, so it must stay behind this check.
    if (!hasPlayer) return;
    const TimeSpan offset = MyPlayerData().CreatedServerUtcOffset();
    Write(TXT_Mid, std::to_string(MyPlayerData().uid));
    // The sign is written with the hours and the minutes get two digits: an offset of five and a
    // half hours reads +5:30, and an offset of zero 0:00.
    Write(TXT_Utc, Format("{0:+#;-#;0}:{1:00}", {offset.Hours(), offset.Minutes()}));
}

// Runs whenever the page is enabled and after a new link, so that the flags OnValueChanged relies
// on are fresh. In the editor nothing is asked and both flags stay false.
void CompGUISettingAccountInfo::CheckLoginState() {
    if (DOduradiraConfig::isEditor()) return;
    _googleConnect = JMarketPlatform::IsGoogleLogIned();
    _appleConnect = JMarketPlatform::IsGameCenterLogIned();
    googleToggle->SetIsOn(_googleConnect);
    appleToggle->SetIsOn(_appleConnect);
    const bool isConnected = _googleConnect || _appleConnect;
    // A provider id is enough for the logout button, even while neither link exists and the lock
    // is drawn open.
    Show(btnLogout, isConnected || JMarketPlatform::Instance()->orlixProviderId);
    Draw(lock, isConnected ? "icon/lock" : "icon/unlock");
    Write(hint, Text(isConnected ? StringId::Str_Setting_SuccessConnect : StringId::Str_UI_Setting_ConnectionDesc));
}

void CompGUISettingAccountInfo::OnClickCopyUid() {
    Clipboard::SetText(std::to_string(MyPlayerData().uid));
    Toast(Text(StringId::Str_UI_Setting_CopyUID), ToastLook::Info, 3);
}

// Links

/// A tap never changes a toggle by itself: it shows what the publisher says.
void CompGUISettingAccountInfo::OnValueChanged(Ref<CompGUIToggleItem> item) {
    // The toggles share this handler and are told apart by the id of the JIdentity beside them.
    const std::string& id = item->GetComponent<JIdentity>()->id;
    if (id == "Facebook" || id == "Orlix") return;
    if (id != "Google" && id != "Apple") return Log::Warning("Unknown login type: " + id);
    const bool isGoogle = id == "Google";
    // Takes the tap back: a toggle without a link goes off again, and comes on only when
    // OnOrlixConnected has read the links anew.
    item->SetIsOn(isGoogle ? _googleConnect : _appleConnect);
    // One link is the limit. With Google linked, a tap on Apple starts nothing and only shows the
    // toast.
    if (_googleConnect || _appleConnect) return Toast(Text(StringId::Str_ToastMsg_AlreadyRinkAccount));
    const Callback<bool> onConnected{this, &CompGUISettingAccountInfo::OnOrlixConnected};
    if (isGoogle)
        JMarketPlatform::Instance()->OrlixConnectGoogle(onConnected);
    else
        JMarketPlatform::Instance()->OrlixConnectGameCenter(onConnected);
}

// A failure needs no redraw, since the toggle was put back before the connection began.
void CompGUISettingAccountInfo::OnOrlixConnected(bool success) {
    Toast(Text(success ? StringId::Str_Setting_SuccessConnect : StringId::Str_Setting_FailConnect));
    if (success) CheckLoginState();
}

// Leaving

void CompGUISettingAccountInfo::OnClickLogout() {
    const auto player = JMarketPlatform::orlixPlayerInfo();
    // The editor counts as a guest, and a missing player info does not. A guest is asked the same
    // question under an additional text of his own.
    const bool isGuest =
        DOduradiraConfig::isEditor() || (player && player->providerInfoData.Contains(AuthV4::ProviderType::GUEST));
    const std::string question = Text(StringId::Str_UI_Setting_LogOut_Desc);
    const Callback<> yes{this, &CompGUISettingAccountInfo::SignOut};
    if (isGuest)
        JPop::Instance()->ShowAlarm(Text(StringId::Str_UI_Setting_AccountInfo_GuessLogout), question, yes);
    else
        JPop::Instance()->ShowAlarm(question, yes);
}

/// Who could not be signed out plays on, and hears the server again. On the title nobody plays yet.
void CompGUISettingAccountInfo::SignOut() {
    // The connection is closed before the publisher answers, which is why a refusal has to open it
    // again.
    JGameServer::Instance()->socket->Disconnect(true);
    // The answer may come after the popup is gone, so this callback captures nothing and calls
    // only static methods and singletons.
    AuthV4::Helper::signOut([](const ResultAPI& result, const auto&) {
        if (!result.isSuccess()) {
            if (!JPlayerDataManager::IsNull()) JGameServer::Instance()->socket->Connect();
            return;
        }
        ResetDatas();
        // A logout sets this flag just as a deletion does, and in both cases after EraseDevice has
        // run.
        JMarketPlatform::Lasting().isAccountDelete = true;
    });
}

Routine CompGUISettingAccountInfo::OnClickWithdrawal() {
    // Any answer but yes ends here, with nothing sent and nothing erased.
    if (co_await Ask<PopAlarm>({.contentText = Text(StringId::Str_UI_Setting_AccountInfo_Withdrawal_Desc0),
                                .caption = Text(StringId::Str_UI_Setting_AccountInfo_Withdrawal_Desc1),
                                .isForGood = true}))
        DeleteAccount();
}

// Runs on the kernel instead of this component, so that closing the popup cannot cut the deletion
// off halfway.
void CompGUISettingAccountInfo::DeleteAccount() { JKernel::Instance()->StartRoutine(CR_DeleteAccount()); }

Routine CompGUISettingAccountInfo::CR_DeleteAccount() {
    ReqDeleteAccount request;
    request.isEditor = DOduradiraConfig::isEditor();
    // If the request fails, the device keeps its data and the player stays signed in.
    if (!co_await Ask<PacketEnum::DeleteAccount>(std::move(request))) co_return;
    // The texts are fetched before CR_Forget erases the preferences. The restart hangs on this
    // window's confirmation and belongs to the kernel, since the settings may be closed by then.
    JPopWindow::Request farewell{.title = Text(StringId::Str_UI_Setting_WithdrawalComplete),
                                 .message = Text(StringId::Str_UI_Setting_WithdrawalCompleteDesc),
                                 .onConfirm = {JKernel::Instance(), [] { JKernel::Instance()->ResetAll(); }},
                                 .lifeTime = 10,
                                 .canNotCloseWithOtherPopWindow = true};  // in his language, which is forgotten, too
    co_await CR_Forget();
    JPop::Instance()->PopWindow(std::move(farewell));
}

/// Nothing may leave the device with a dead account: neither a closed popup, nor a publisher who refuses or is silent.
Routine CompGUISettingAccountInfo::CR_Forget() {
    constexpr double kPatience = 5;  // real seconds
    // Holds back input until this routine ends, and so lets go before the farewell window has to
    // be confirmed.
    const InputHold hold("DeleteAccount");
    WaitForSignal answer;
    // The lambda refers to a local that ends with this routine, while the publisher may answer
    // later than the wait lasts; therefore `answer` is also given as the callback's owner. The
    // result is ignored, as the account is already deleted.
    AuthV4::Helper::signOut({&answer, [&answer](const ResultAPI&, const auto&) { answer.Signal(); }});
    // Goes on at the answer or after five seconds, whichever comes first.
    co_await UntilOrTimeOut([&answer] { return answer.HasSignal(); }, kPatience);
    EraseDevice();
    JMarketPlatform::Lasting().isAccountDelete = true;
}

/// The reset drops the player's data as well, once nobody asks for it any more.
void CompGUISettingAccountInfo::ResetDatas() {
    // The erasing comes first, so that the restarted game finds none of the old data.
    EraseDevice();
    JKernel::Instance()->ResetAll();
}

void CompGUISettingAccountInfo::EraseDevice() {
    // The handlers go before the connection, so that none of them is left to react while it
    // closes.
    JGameServer::Instance()->socket->UnregisterHandlerAll();
    JGameServer::Instance()->socket->Disconnect(true);
    // Stands before the deletion of the preferences, so that anything it stores is deleted with
    // them.
    UserSettings::SetGameSpeed(1);
    Preferences::DeleteAll();
    UserSettings::audioSetting.Unload();  // or it would be heard until the next start only
    PersistentDataPath::DeleteAll();
    Push::unregisterAllLocalPushes();
    // The sign-in is held both in these fields and in what the two Delete calls below remove. Both
    // must go, or the old account would remain in one of them.
    JMarketPlatform& platform = *JMarketPlatform::Instance();
    platform.orlixPlayerId = 0;
    platform.orlixPlayerToken.clear();
    platform.orlixDid.clear();
    platform.orlixProviderId.reset();
    JMarketPlatform::DeleteOrlixID();
    JMarketPlatform::DeleteOrlixPlayerToken();
}
