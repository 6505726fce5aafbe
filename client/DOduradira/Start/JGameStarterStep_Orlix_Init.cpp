/*
 * Takes the publisher's SDK from configuration to a signed-in player, as a chain of callbacks
 * joined by short waiting routines. A first run configures, sets up and signs in; a run that finds
 * isOrlixInitDone set skips the setup and goes on with the remembered player, or signs in anew
 * after an account deletion. Failures lead back to the setup or to the sign-in screen after a
 * growing wait, unless the game quits or resets. The ways to a player meet in Success, and the
 * step ends in CR_Finish, so CR_Do_Step returning does not mean that the step is over.
 */
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Start/JGameStarter.h"
#include "client/DOduradira/Start/JGameStarterStepBase.h"
#include "client/DOduradira/Text.h"
#include "client/game/settings/UserSettings.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "client/platform/publisher/sdk/Push.h"
#include "engine/device/Application.h"
#include "engine/device/Preferences.h"
#include "engine/values/Unicode.h"

/// Sets the publisher's SDK up and signs the player in. It never fails: it tries again, ever more slowly, or ends the
/// game.
class JGameStarterStep_Orlix_Init : public JGameStarterStepBase {
    using Self = JGameStarterStep_Orlix_Init;
    using Code = ResultAPI::Code;
    using Player = std::optional<AuthV4::PlayerInfo>;

    // Names both the hold on pausing and the delay window. Adding and removing the hold must use
    // the same label.
    static constexpr char kLabel[] = "OrlixInit";

    Routine CR_Do_Step() override {
        JKernel::Instance()->Add_DisallowOnApplicationPauseLabel(kLabel);  // the SDK's screens put the game behind them
        JMarketPlatform::LastingFacts& lasting = JMarketPlatform::Lasting();
        if (!lasting.isOrlixInitDone) {
            // Returns once setup has been requested; OnSetUp then carries the step on to the
            // sign-in.
            co_await CR_StartSdk();
            co_return;
        }
        TellWhereWeAre();
        // The exchange clears the flag while reading it, so one deletion causes one fresh sign-in
        // and a later run takes the remembered player again.
        if (std::exchange(lasting.isAccountDelete, false)) {
            AuthV4::Helper::signIn({this, &Self::OnSignIn});
        } else {
            Success(JMarketPlatform::orlixPlayerInfo());
        }
    }

    // Setting up

    Routine CR_StartSdk() {
        // The configuration is complete before AuthV4::setup is called in SetUp, which is why that
        // call comes last. A retry repeats the setup alone, not this.
        ORLIXEnginePlugin::InitPlugin();
        const bool isLive = DOduradiraConfig::Instance().connectType == eServerType::Live;
        Configuration::setZone(isLive ? ZoneType::REAL : ZoneType::SANDBOX);
        Configuration::setOrlixCertificationKey(DOduradiraConfig::OrlixCertKey());
        Configuration::setGameLanguage(DOduradiraConfig::OrlixLanguageId());
        Configuration::setUseLog(JKernel::DebugMode());

        if (IsOn(OsType::ANDROID) && !UserSettings::isViewPermissionPopup.Value()) {
            JPop::Instance()->PopWaitingClose();
            co_await NextFrame();
            jGameStarter->permissionGo->SetActive(true);
            JPop::Instance()->PopWaiting();
            // Set and saved at once, so that the screen is not shown again at the next start.
            UserSettings::isViewPermissionPopup.SetValue(true);
            Preferences::Save();  // he may end the game here
        }
        SetUp();
    }

    void SetUp() {
        AuthV4::setup({this, [this](const ResultAPI& result, auto&, auto&, auto&) { OnSetUp(result); }});
    }

    // A network error is told to the player before the retry; any other failure is retried without
    // a word.
    void OnSetUp(const ResultAPI& result) {
        if (!result.isSuccess()) return RetrySetUp(result.code == Code::AuthV4NetworkError);
        TellWhereWeAre();
        Push::setForegroundPush({});
        // Not waited for: the sign-in below begins meanwhile. The game quits if the answer is both
        // a failure and a demand to exit; other answers change nothing here.
        AuthV4::checkMaintenance(true, [](const ResultAPI& maintenance, auto&) {
            if (!maintenance.isSuccess() && maintenance.needExit()) Application::Quit();
        });
        AuthV4::Helper::signIn({this, &Self::OnSignIn});
    }

    // Both ways lead to the same waiting routine, either directly or when the player confirms the
    // window.
    void RetrySetUp(bool tellsPlayer) {
        const Callback<> retry(this, &Self::CR_Retry_SetUp);
        if (!tellsPlayer) return retry();
        JPop::Instance()->PopWindow({.title = Text(StringId::Str_System_Server_Delay_Title),
                                     .message = Text(StringId::Str_System_Server_Delay_Content),
                                     .confirmButtonText = Text(StringId::Str_System_Confirm),
                                     .onConfirm = retry,
                                     .lifeTime = 30,
                                     .overPopLoading = true,
                                     .label = kLabel});
    }

    Routine CR_Retry_SetUp() {
        co_await RealSeconds(SecondsBeforeRetry(_retryCount_Setup++));
        SetUp();
    }

    // Needed on both paths, with and without setup, since the server type comes from the
    // configuration and may differ from one run to the next. Both callers do this before they ask
    // for a sign-in.
    static void TellWhereWeAre() {
        JMarketPlatform::SetCountryCode(Configuration::getOrlixCountry());
        Configuration::setServerId(ToLower(NameOf(DOduradiraConfig::Instance().connectType)));
    }

    // Signing in: first without the player, then by the SDK's screen

    void OnSignIn(const ResultAPI& result, const Player& player) {
        if (result.isSuccess()) return Success(player);
        // A blacklisted player is not asked again, and a conflict is left to the SDK's own screen.
        // Failures without a case of their own go to the sign-in screen.
        switch (result.code) {
            case Code::AuthV4UserInBlacklist: return JKernel::Instance()->GameQuit();
            case Code::AuthV4ConflictPlayer: return AuthV4::Helper::showConflict({this, &Self::OnConflictChosen});
            case Code::AuthV4AppleLoginCancel:
                // Outside iOS there is no Game Center dialog to show, so the wait takes its place.
                if (!IsOn(OsType::IOS)) return AskPlayerLater();
                return AuthV4::Helper::showGameCenterLoginCancelDialog({this, &Self::AskPlayer});
            default: return AskPlayer();
        }
    }

    // The order counts: the demand to exit comes before success is looked at, and the two codes
    // that tell what the player chose are compared after failures have been sorted out.
    void OnConflictChosen(const ResultAPI& result, const Player&) {
        if (result.needExit()) return JKernel::Instance()->GameQuit();
        if (!result.isSuccess()) return AskPlayerLater();
        // Another account was chosen, so the game starts over instead of going on with what
        // belongs to the present one.
        if (result.code == Code::AuthV4PlayerChange) return JKernel::Instance()->ResetAll();
        // The choice alone is not the end of it: resolveConflict has to succeed before there is a
        // player to go on with.
        if (result.code == Code::AuthV4PlayerResolved)
            return AuthV4::Helper::resolveConflict({this, &Self::OnResolved});
        AskPlayer();
    }

    void OnResolved(const ResultAPI& result, const Player& player) {
        result.isSuccess() ? Success(player) : AskPlayer();
    }

    /// At once the first time.
    void AskPlayer() { _hasShownSignIn ? AskPlayerLater() : ShowSignIn(); }
    // The callers are plain callbacks that can't wait themselves, so the wait runs in a routine of
    // its own.
    void AskPlayerLater() { StartRoutine(CR_Retry_SignIn()); }

    void ShowSignIn() {
        // Set before the call, so that a failure reported from it already finds the flag and takes
        // the path with the wait.
        _hasShownSignIn = true;
        AuthV4::showSignIn({this, &Self::OnSignIn});
    }

    Routine CR_Retry_SignIn() {
        co_await RealSeconds(SecondsBeforeRetry(_retryCount_SignIn++));
        ShowSignIn();
    }

    void Success(const Player& player) {
        // A success may still come without a player, also from the remembered one. It then counts
        // as a failure, and clearing the flag makes the next run of this step set the SDK up
        // again.
        if (!player) {
            JMarketPlatform::Lasting().isOrlixInitDone = false;
            Log::Error("AuthV4.PlayerInfo isNULL");
            return AskPlayer();
        }
        // Pausing stays disallowed through the retries and is released once a player is there.
        JKernel::Instance()->Remove_DisallowOnApplicationPauseLabel(kLabel);
        JMarketPlatform::Instance()->RecordSignIn(*player);
        StartRoutine(CR_Finish());
    }

    Routine CR_Finish() {
        // Moves the rest into a later frame, out of the callback that reported the player.
        co_await NextFrame();
        Push::requestPushPermission();
        // The step lasts until this has called back; a callback that stayed away would hold the
        // start-up here.
        JMarketPlatform::Instance()->AskForInviter({this, [this] { End_Step(); }});
    }

    // Grows by three seconds each time without an upper limit: 0 earlier retries give 1 second, 1
    // gives 4, 2 give 7.
    static double SecondsBeforeRetry(int32_t earlierRetries) { return 1 + 3.0 * earlierRetries; }
    static bool IsOn(OsType os) { return JMarketPlatform::Instance()->osType == os; }

    // Counted apart, so that trouble with the setup doesn't lengthen the waits between sign-ins.
    int32_t _retryCount_Setup = 0, _retryCount_SignIn = 0;
    bool _hasShownSignIn = false;

    FIELDS(JGameStarterStep_Orlix_Init);
};
COMPONENT(JGameStarterStep_Orlix_Init);
