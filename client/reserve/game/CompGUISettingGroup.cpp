/*
 * Chooses the visible rows once, on waking, from the pending purchase, the country and the
 * operating system, and reads the linked logins again whenever the page is enabled. Each login is
 * painted by putting its state group into one of two named states. The restart and the profile
 * stand apart from this and are run on request.
 */
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/JOrlixIAP.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"

/// The page with all settings. Its rows are components of their own; here it is decided which of them are there.
class CompGUISettingGroup : public Component {
public:
    void OnAwake() override {
        // While the shop does not exist, nothing counts as pending. The cancel button and
        // etc2Parent hang on this one condition.
        const bool isPending = !JOrlixIAP::IsNull() && JOrlixIAP::Instance()->IsExistPendingProduct();
        Show(pendingProductCancelButton, isPending);
        Show(etc2Parent, isPending);
        Show(compPushAlarmNight, JMarketPlatform::CountryCode() == "KR");
        const bool isDevice = !DOduradiraConfig::isEditor();
        const OsType os = JMarketPlatform::Instance()->osType;
        // A device shows at most one of these two, by its system, and the Orlix row beside it. In
        // the editor all three are hidden.
        Show(goGameCenterLogIn, isDevice && os == OsType::IOS);
        Show(goGoogleLogIn, isDevice && os == OsType::ANDROID);
        Show(goOrlixLogIn, isDevice);
    }
    // A link can change while the page is closed, so reading it once in OnAwake would not be
    // enough.
    void OnEnable() override { RefreshIDPList(); }

    void RefreshIDPList() {
        if (DOduradiraConfig::isEditor()) return;
        const auto player = JMarketPlatform::orlixPlayerInfo();
        bool isAnyLinked = false;
        // Without player information each login shows NotConnected. The results are also gathered
        // in isAnyLinked, for which one linked provider is enough.
        const auto show = [&](const Ref<CompGUIStateGroup>& look, AuthV4::ProviderType provider) {
            const bool isLinked = player && player->providerInfoData.Contains(provider);
            Apply(look, isLinked ? "Connected" : "NotConnected");
            isAnyLinked |= isLinked;
        };
        show(gameCenterLoginStateGroup, AuthV4::ProviderType::APPLE);
        show(googleLoginStateGroup, AuthV4::ProviderType::GOOGLE);
        show(orlixLoginStateGroup, AuthV4::ProviderType::ORLIX);
        if (isAnyLinked) Apply(connectedStateGroup, "Connected");
    }

    // The reset waits for the window, so he has seen the message before everything starts over.
    Routine CR_Restart() {
        co_await Confirm({.title = Text(StringId::Str_UI_Etc_RestartPopupTitle),
                          .message = Text(StringId::Str_UI_Etc_RestartPopupMsg),
                          .confirmButtonText = Text(StringId::Str_Word_Confirm)});
        JKernel::Instance()->ResetAll();
    }

private:
    void OnClickShowProfile() { AuthV4::showProfile(JMarketPlatform::Instance()->orlixPlayerId, {}); }

    Ref<CompGUIStateGroup> connectedStateGroup, googleLoginStateGroup, gameCenterLoginStateGroup, orlixLoginStateGroup;
    Ref<GameObject> goGoogleLogIn, goGameCenterLogIn, goOrlixLogIn, compPushAlarmNight, etc2Parent;
    Ref<Button> pendingProductCancelButton;

    FIELDS(CompGUISettingGroup, connectedStateGroup, googleLoginStateGroup, gameCenterLoginStateGroup,
           orlixLoginStateGroup, goGoogleLogIn, goGameCenterLogIn, goOrlixLogIn, compPushAlarmNight, etc2Parent,
           pendingProductCancelButton);
    ACTIONS(CompGUISettingGroup, OnClickShowProfile);
};
COMPONENT(CompGUISettingGroup);
