/*
 * Keeps the identity of the signed-in player for the login, links further providers to his
 * account, and leads him to the store. Facts that must outlast a reset are in the per-world
 * LastingFacts, the rest in the component itself. RecordSignIn copies what the SDK knows after a
 * sign-in. Linking runs through ConnectIDP, which passes an account conflict on to ShowConflict,
 * and that may end in a reset of the whole game.
 */
#include "client/platform/publisher/JMarketPlatform.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/EncodeUtil.h"
#include "client/DOduradira/Util/PhysicalCountryInfo.h"
#include "client/net/JGameServer.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/platform/publisher/sdk/Configuration.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

COMPONENT(JMarketPlatform);

namespace {

using Code = ResultAPI::Code;
using ProviderType = AuthV4::ProviderType;

constexpr char kOtherCountry[] = "ETC";

PerWorld<JMarketPlatform::LastingFacts> lasting;

}  // namespace

JMarketPlatform::LastingFacts& JMarketPlatform::Lasting() { return *lasting; }

void JMarketPlatform::OnCreated() {
    SetCountryCode(DOduradiraConfig::Instance().overrideCountryCodeOnEditor);
    lasting->AdvertisingId = Device::Ids().advertisingId;
    // Derived from the id, which therefore has to be read first.
    lasting->AdvertisingIdEnabled = !lasting->AdvertisingId.empty();
}

// May be asked before the component exists. SetCountryCode, in contrast, needs an instance.
std::string JMarketPlatform::CountryCode() { return IsNull() ? kOtherCountry : Instance()->_countryCode; }

void JMarketPlatform::SetCountryCode(std::string_view countryCode) {
    Instance()->_countryCode = PhysicalCountryInfo::IsCountryCode(countryCode) ? countryCode : kOtherCountry;
}

// The account

void JMarketPlatform::RecordSignIn(const AuthV4::PlayerInfo& player) {
    lasting->isOrlixInitDone = true;
    logInAuthStatus = LogInAuthStatus::Success;
    orlixServerZoneType = NameOf(Configuration::getZone());
    orlixPlayerId = player.playerId;
    orlixPlayerToken = player.playerToken;
    orlixDid = player.did;
    // This reads osType, which has to be right before a sign-in is recorded.
    orlixProviderId = ProviderIdOf(player);
}

std::optional<std::string> JMarketPlatform::ProviderIdOf(const AuthV4::PlayerInfo& player) const {
    // A player may have linked both. On Android Google then wins, elsewhere Apple does. With
    // neither of them there is no id.
    const AuthV4::ProviderInfo* google = player.providerInfoData.Find(ProviderType::GOOGLE);
    if (google && osType == OsType::ANDROID) return "GOOGLE";
    if (player.providerInfoData.Contains(ProviderType::SIGNIN_APPLE)) return "SIGNIN_APPLE";
    return google ? std::optional(google->providerUserId) : std::nullopt;
}

void JMarketPlatform::AskForInviter(Callback<> onAnswered) {
    static constexpr auto remember = [](const std::string& inviter) {
        JPlayerDataManager::ForLogin().inviterPlayerId = inviter;
        JPlayerDataManager::ForLogin().isInvited = !inviter.empty();
    };
    const auto onSender = [onAnswered](const ResultAPI& result, const AppInvitationSenderInfo& sender) {
        if (result.isSuccess()) remember(sender.vid);
        onAnswered();
    };
    Promotion::setEngagementReady(true);
    // Overwritten before the request, so that a failed answer doesn't leave an earlier inviter in
    // place.
    remember("");
    Promotion::getAppInvitationSenderInfo({this, onSender});
}

std::string JMarketPlatform::TestString() const { return EncodeUtil::Hash(std::to_string(orlixPlayerId) + "e"); }
// The key of the preference is the hash of its name. The field orlixPlayerId keeps its value.
void JMarketPlatform::DeleteOrlixID() { Preferences::DeleteKey(EncodeUtil::Hash("orlixPlayerId")); }
void JMarketPlatform::DeleteOrlixPlayerToken() { Preferences::DeleteKey(EncodeUtil::Hash("orlixPlayerToken")); }

// Its providers

bool JMarketPlatform::IsLinked(ProviderType providerType) {
    const std::optional<AuthV4::PlayerInfo> player = orlixPlayerInfo();
    return player && player->providerInfoData.Contains(providerType);
}

void JMarketPlatform::OrlixConnectOrlix(Callback<bool> action) {
    // When it is linked already, action is never called, so nobody may wait for it.
    if (!IsOrlixLogIned()) ConnectIDP(ProviderType::ORLIX, action);
}

void JMarketPlatform::ConnectIDP(ProviderType providerType, Callback<bool> action) {
    // Three answers don't reach action from here: a cancelled Apple login gets the SDK's dialog, a
    // player on the blacklist makes the game quit, and a conflict is handed to ShowConflict
    // together with action. A conflict that comes without the other player can't be shown, and
    // falls through to action(false).
    const auto onConnect = [this, action](const ResultAPI& result, const std::optional<AuthV4::PlayerInfo>& player) {
        if (result.code == Code::AuthV4AppleLoginCancel) return AuthV4::Helper::showGameCenterLoginCancelDialog([] {});
        if (result.code == Code::AuthV4UserInBlacklist) return JKernel::Instance()->GameQuit();
        if (result.code == Code::AuthV4ConflictPlayer && player) return ShowConflict(player->playerId, action);
        action(result.code == Code::Success);
    };
    AuthV4::Helper::connect(providerType, {this, onConnect});
}

void JMarketPlatform::ShowConflict(int64_t otherPlayerId, Callback<bool> action) {
    const auto onChosen = [action](const ResultAPI& result, const std::optional<AuthV4::PlayerInfo>&) {
        // Only a change to the other account leads to the reset, and action then hears nothing.
        // Every other answer, even a plain success, is told as not linked.
        if (result.code != Code::AuthV4PlayerChange) return action(false);
        JGameServer::Instance()->socket->Disconnect(true);
        JKernel::Instance()->ResetAll();
    };
    AuthV4::Helper::showConflict({otherPlayerId, {{"", ""}}}, {this, onChosen});
}

// The store

void JMarketPlatform::Show_UpdatePopup(bool showCloseButton) const {
    // The text takes this client's version first, then the newest. The code at its end is the
    // player's id at the publisher, 0 until RecordSignIn has run.
    const std::string message = Text(StringId::Str_System_NewVersionMsg, DOduradiraConfig::Instance().clientVersion,
                                     lasting->newestClientVersion) +
                                "\n<color=#FF8080>" + Text(StringId::Str_System_SeverCheckMsg_0_Rich) +
                                "</color>\n\nCSCode : " + std::to_string(orlixPlayerId);
    JPop::Instance()->PopWindow({.title = Text(StringId::Str_System_NewVersionMsgTitle),
                                 .message = message,
                                 .confirmButtonText = Text(StringId::Str_System_GoToStoreButton),
                                 .onConfirm = &Go_Market,
                                 .showCloseButton = showCloseButton,
                                 .overPopLoading = true});
}

// The address is read when the button is pressed, not when the window opens.
void JMarketPlatform::Go_Market() { Device::OpenAddress(lasting->marketUrl); }
