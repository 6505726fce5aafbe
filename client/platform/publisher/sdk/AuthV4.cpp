/*
 * Turns account requests into named calls to the publisher SDK and its JSON answers back into
 * typed values. A call names its method, packs its arguments under fixed keys and sends them. The
 * keys given to Send pick the parts of the answer that follow the result in the listener's
 * parameters, in the same order. Calls sent without a listener hand back the answer at once, and
 * the getters read their value from it. AuthV4 and its Helper go to two separate SDK modules, so a
 * method name may occur in both with different answers. Method names and keys are shared with the
 * SDK, so renaming a C++ method must leave its strings alone.
 */
#include "client/platform/publisher/sdk/AuthV4.h"

#include "client/platform/publisher/sdk/SdkCall.h"
#include "engine/base/Log.h"

namespace {

using Call = CallOf<"AuthV4">;
using HelperCall = CallOf<"AuthV4Helper">;

/// They come as a list or as an object, whose keys say nothing.
std::vector<AuthV4::ProviderInfo> ProvidersIn(const JsonTree& json) {
    // Both shapes run through the same code: the list form is read in one go, then the members of
    // an object are appended one by one. An object {"a": P, "b": Q} thus gives P and Q in member
    // order, and the keys "a" and "b" are dropped, since a provider carries its own type and name.
    auto providers = FromSdk<std::vector<AuthV4::ProviderInfo>>(json);
    for (const auto& [key, member] : json.Members()) providers.push_back(FromSdk<AuthV4::ProviderInfo>(member));
    return providers;
}

// As designed: the key counts, not its value.
void TellDismissal(const AuthV4::onAuthV4DialogDismiss& tell, const JsonTree& answer) { tell(answer.Has("isDismiss")); }

}  // namespace

// Builds the player by hand because its parts are read in different ways: the inherited profile by
// ReadFields, the tokens and device id by key, and the two provider collections through
// ProvidersIn, which accepts either shape.
AuthV4::PlayerInfo AuthV4::PlayerInfo::From(const JsonTree& json) {
    // Aggregate initialisation goes by position: first the ProfileInfo base, then accessToken,
    // playerToken and did as declared. Swapping two of these strings in the struct would still
    // compile but would mix up the tokens. The maps are left empty here and filled below.
    PlayerInfo player{ReadFields<ProfileInfo>(json), json["accessToken"].AsText(), json["playerToken"].AsText(),
                      json["did"].AsText()};
    // The type inside the record becomes the key, whatever key the JSON used. A provider with
    // providerType GOOGLE is therefore found under GOOGLE, even if it came as an element of a
    // list.
    for (const ProviderInfo& provider : ProvidersIn(json["providerInfoData"]))
        player.providerInfoData.Add(provider.providerType, provider);
    // Keyed by name, because the single CUSTOM type could not tell two custom providers apart.
    for (const ProviderInfo& provider : ProvidersIn(json["customProviderInfoData"]))
        player.customProviderInfoData.Add(provider.providerName, provider);
    return player;
}

// The listener is told in either case, but at different moments: before the scene is loaded it
// runs inside this call, before setup returns, and nothing is sent to the SDK. A caller must
// therefore have its own state ready before it calls.
void AuthV4::setup(onAuthV4Setup listener) {
    if (ORLIXEnginePlugin::isAfterSceneLoaded()) {
        // The three keys fill the listener's bool, string and provider list in that order, after
        // the result. Changing the order of either side means changing both.
        Call("setup").Send(listener, "isAutoSignIn", "did", "providerTypeList");
        return;
    }
    // One text serves the log and the result, so what the listener receives can be found again in
    // the log.
    constexpr char kTooEarly[] =
        "AuthV4.setup must be called after the scene is loaded. Call it after the scene's initialisation.";
    Log::Error(kTooEarly);
    // The values after the result are placeholders: no automatic sign-in, an empty device id and
    // no providers. The listener has to look at DEVELOPER_ERROR before it reads them.
    listener({ResultAPI::ErrorCode::DEVELOPER_ERROR, ResultAPI::Code::CommonNotSupported, kTooEarly}, false, {}, {});
}

void AuthV4::checkMaintenance(bool isShow, onAuthV4Maintenance listener) {
    Call("checkMaintenance", {{"isShow", isShow}}).Send(listener, "AuthV4MaintenanceInfoList");
}

// The answer has the same key and the same records as that of checkMaintenance, so one listener
// can serve both. It must then know by itself which check it was given to, as the records do not
// say.
void AuthV4::checkBlacklist(bool isShow, onAuthV4Maintenance listener) {
    Call("checkBlacklist", {{"isShow", isShow}}).Send(listener, "AuthV4MaintenanceInfoList");
}

void AuthV4::signIn(ProviderType providerType, onAuthV4SignIn listener) {
    Call("signIn", {{"providerType", providerType}}).Send(listener, "playerInfo");
}

void AuthV4::signInWithAuthKey(std::string_view authKey, onAuthV4SignIn listener) {
    Call("signInWithAuthKey", {{"authKey", authKey}}).Send(listener, "playerInfo");
}

void AuthV4::showSignIn(onAuthV4SignIn listener) { Call("showSignIn").Send(listener, "playerInfo"); }

void AuthV4::signOut(SdkListener<> listener) { Call("signOut").Send(listener); }

void AuthV4::playerDelete(SdkListener<> listener) { Call("playerDelete").Send(listener); }

// Asks the SDK and waits for the answer in place, with no listener. Nothing is cached here, so a
// later call may give another value.
bool AuthV4::isAutoSignIn() { return Call("isAutoSignIn").Send()["isAutoSignIn"].AsFlag(); }

void AuthV4::setAutoLoginEnabled(bool enabled, SdkListener<bool> listener) {
    Call("setAutoLoginEnabled", {{"enabled", enabled}}).Send(listener, "enabled");
}

// The answer carries the player under the method's own name, not under "playerInfo" as the sign-in
// calls do. The result is a copy: a sign-out or a refreshed token does not change a PlayerInfo
// that the caller still holds.
std::optional<AuthV4::PlayerInfo> AuthV4::getPlayerInfo() {
    return FromSdk<std::optional<PlayerInfo>>(Call("getPlayerInfo").Send()["getPlayerInfo"]);
}

// The ids pass through DecimalTexts before they are sent, whereas calls with a single id, such as
// showProfile, hand over the int64_t itself.
void AuthV4::getProfile(const std::vector<int64_t>& playerIdList, SdkListener<std::vector<ProfileInfo>> listener) {
    Call("getProfile", {{"playerIdList", DecimalTexts(playerIdList)}}).Send(listener, "profileInfoList");
}

// Only the new token reaches the listener. Copies of PlayerInfo taken earlier keep the old
// accessToken, so the caller has to replace it there.
void AuthV4::refreshAccessToken(SdkListener<std::string> listener) {
    Call("refreshAccessToken").Send(listener, "accessToken");
}

void AuthV4::signInWithStoredPlayerId(int64_t playerId, bool useAutoSignIn, onAuthV4SignIn listener) {
    Call("signInWithStoredPlayerId", {{"playerId", playerId}, {"useAutoSignIn", useAutoSignIn}})
        .Send(listener, "playerInfo");
}

void AuthV4::getStoredPlayerIdList(SdkListener<std::vector<int64_t>> listener) {
    Call("getStoredPlayerIdList").Send(listener, "playerIdList");
}

// Sends no id, so it is the SDK that decides who the current player is. The calls around it name
// the player explicitly.
void AuthV4::storeCurrentPlayerId(SdkListener<> listener) { Call("storeCurrentPlayerId").Send(listener); }

void AuthV4::deleteStoredPlayerId(int64_t playerId, SdkListener<> listener) {
    Call("deleteStoredPlayerId", {{"playerId", playerId}}).Send(listener);
}

// The player in the answer comes from "conflictPlayer" and is not the one now signed in. It is the
// other owner of the provider's account, whose playerId can then go to selectConflict.
void AuthV4::connect(ProviderType providerType, onAuthV4Connect listener) {
    Call("connect", {{"providerType", providerType}}).Send(listener, "conflictPlayer");
}

void AuthV4::connectWithAuthKey(std::string_view authKey, onAuthV4Connect listener) {
    Call("connectWithAuthKey", {{"authKey", authKey}}).Send(listener, "conflictPlayer");
}

void AuthV4::disconnect(ProviderType providerType, SdkListener<> listener) {
    Call("disconnect", {{"providerType", providerType}}).Send(listener);
}

// Picks the provider by name instead of by type, which suits the entries of
// customProviderInfoData, whose keys are such names.
void AuthV4::disconnectWithName(std::string_view providerName, SdkListener<> listener) {
    Call("disconnectWithName", {{"providerName", providerName}}).Send(listener);
}

void AuthV4::checkProvider(ProviderType providerType, onDeviceProviderInfo listener) {
    Call("checkProvider", {{"providerType", providerType}}).Send(listener, "providerInfo");
}

void AuthV4::setProviderChangedListener(onDeviceProviderInfo listener) {
    // isForGood keeps the listener after its first answer. Without it, this would be registered
    // like the one-answer calls around it, and later changes would go unheard.
    Call("setProviderChangedListener").Hearing({.isForGood = true}).Send(listener, "providerInfo");
}

// In spite of its name, "providerUserIdList" is read as a map from the provider's user id to the
// player id, as the listener's type demands. The provider type comes from the answer too, not from
// the argument.
void AuthV4::getProviderFriendsList(ProviderType providerType, onGetProviderFriendsList listener) {
    Call("getProviderFriendsList", {{"providerType", providerType}})
        .Send(listener, "providerType", "providerUserIdList");
}

void AuthV4::selectConflict(int64_t selectedPlayerId, onAuthV4SignIn listener) {
    Call("selectConflict", {{"selectedPlayerId", selectedPlayerId}}).Send(listener, "playerInfo");
}

void AuthV4::showConflictSelection(const JsonTree& currentPlayerData, const JsonTree& conflictPlayerData,
                                   onAuthV4SignIn listener) {
    Call("showConflictSelection",
         {{"currentPlayerData", currentPlayerData}, {"conflictPlayerData", conflictPlayerData}})
        .Send(listener, "playerInfo");
}

void AuthV4::resolveConflict(SdkListener<> listener) { Call("resolveConflict").Send(listener); }

void AuthV4::showProfile(int64_t playerId, SdkListener<> listener) {
    Call("showProfile", {{"playerId", playerId}}).Send(listener);
}

void AuthV4::showInquiry(SdkListener<> listener) { Call("showInquiry").Send(listener); }

void AuthV4::showMyInquiry(SdkListener<> listener) { Call("showMyInquiry").Send(listener); }

void AuthV4::showChatbotInquiry(std::string_view additionalInfo, SdkListener<> listener) {
    Call("showChatbotInquiry", {{"additionalInfo", additionalInfo}}).Send(listener);
}

void AuthV4::showTerms(SdkListener<> listener) { Call("showTerms").Send(listener); }

void AuthV4::resetAgreement() { Call("resetAgreement").Send(); }

void AuthV4::showDeviceManagement(SdkListener<> listener) { Call("showDeviceManagement").Send(listener); }

// Uses its own reader because the record is taken from "data" with ReadFields. Such a reader has
// to call the listener itself, so it must also obtain the result through ResultOf and pass it
// first.
void AuthV4::requestPermissionViewData(SdkListener<std::optional<PermissionViewData>> listener) {
    Call("requestPermissionViewData").SendReading(listener, [](auto& tell, const JsonTree& answer) {
        tell(ResultOf(answer), ReadFields<std::optional<PermissionViewData>>(answer["data"]));
    });
}

// This listener takes a bare bool and no result, so TellDismissal does the reading. An answer with
// "isDismiss": false still tells true, and one without the key tells false.
void AuthV4::showGameCenterLoginCancelDialog(onAuthV4DialogDismiss listener) {
    Call("showGameCenterLoginCancelDialog").SendReading(listener, TellDismissal);
}

void AuthV4::showAdultConfirm(SdkListener<> listener) { Call("showAdultConfirm").Send(listener); }

bool AuthV4::getAgeGateU13() { return Call("getAgeGateU13").Send()["ageGateU13"].AsFlag(); }

void AuthV4::checkAgeGate(bool useCloseButton, SdkListener<std::string> listener) {
    Call("checkAgeGate", {{"useCloseButton", useCloseButton}}).Send(listener, "dateOfBirth");
}

// As with getPlayerInfo, the method's name is also the key of the answer, and the optional lets
// the caller tell missing information from a record with empty texts.
std::optional<AuthV4::ParentalConsentInfo> AuthV4::getParentalConsentInfo() {
    return FromSdk<std::optional<ParentalConsentInfo>>(Call("getParentalConsentInfo").Send()["getParentalConsentInfo"]);
}

void AuthV4::getHashedDi(SdkListener<std::string> listener) { Call("getHashedDi").Send(listener, "hashedDi"); }

void AuthV4::showIdentityVerification(SdkListener<std::optional<Identity>> listener) {
    Call("showIdentityVerification").Send(listener, "identity");
}

void AuthV4::getAgeRange(onAuthV4GetAgeRange listener) { Call("getAgeRange").Send(listener, "ageRange"); }

void AuthV4::showAgeRangeUpdatePermission(std::string_view description, onAuthV4GetAgeRange listener) {
    Call("showAgeRangeUpdatePermission", {{"description", description}}).Send(listener, "ageRange");
}

// The helper

void AuthV4::Helper::signIn(onAuthV4Helper listener) { HelperCall("signIn").Send(listener, "playerInfo"); }

// The listener has the same type as for signIn, so the answer is read for a "playerInfo" here too,
// whereas AuthV4::signOut passes on the result alone.
void AuthV4::Helper::signOut(onAuthV4Helper listener) { HelperCall("signOut").Send(listener, "playerInfo"); }

void AuthV4::Helper::playerDelete(onAuthV4Helper listener) { HelperCall("playerDelete").Send(listener, "playerInfo"); }

std::vector<AuthV4::ProviderType> AuthV4::Helper::getIDPList() {
    return FromSdk<std::vector<ProviderType>>(HelperCall("getIDPList").Send()["idpList"]);
}

void AuthV4::Helper::syncAccount(ProviderType providerType, onAuthV4Helper listener) {
    HelperCall("syncAccount", {{"providerType", providerType}}).Send(listener, "playerInfo");
}

// Reads "playerInfo", where AuthV4::connect reads "conflictPlayer". The two listener types are
// alike, so the compiler will not notice if one is used for the other.
void AuthV4::Helper::connect(ProviderType providerType, onAuthV4Helper listener) {
    HelperCall("connect", {{"providerType", providerType}}).Send(listener, "playerInfo");
}

void AuthV4::Helper::disconnect(ProviderType providerType, onAuthV4Helper listener) {
    HelperCall("disconnect", {{"providerType", providerType}}).Send(listener, "playerInfo");
}

void AuthV4::Helper::showGameCenterLoginCancelDialog(onAuthV4DialogDismiss listener) {
    HelperCall("showGameCenterLoginCancelDialog").SendReading(listener, TellDismissal);
}

void AuthV4::Helper::showConflict(onAuthV4Helper listener) { HelperCall("showConflict").Send(listener, "playerInfo"); }

// Gives the dialog something to show about a player. The id and the values go as one nested
// object: playerId 7 with "level" set to 30 becomes {"player_id": 7, "game_data": {"level": "30"}}
// under "playerData".
void AuthV4::Helper::showConflict(const ConflictSingleViewInfo& viewInfo, onAuthV4Helper listener) {
    const JsonTree playerData =
        JsonTree::Object({{"player_id", viewInfo.playerId}, {"game_data", JsonTree::From(viewInfo.playerData)}});
    HelperCall("showConflict", {{"playerData", playerData}}).Send(listener, "playerInfo");
}

void AuthV4::Helper::switchAccount(onAuthV4Helper listener) {
    HelperCall("switchAccount").Send(listener, "playerInfo");
}

void AuthV4::Helper::resolveConflict(onAuthV4Helper listener) {
    HelperCall("resolveConflict").Send(listener, "playerInfo");
}

void AuthV4::Helper::showLeaderboard(onAuthV4Helper listener) {
    HelperCall("showLeaderboard").Send(listener, "playerInfo");
}

void AuthV4::Helper::leaderboardsSubmitScore(std::string_view leaderboardId, int64_t score, onAuthV4Helper listener) {
    HelperCall("leaderboardsSubmitScore", {{"leaderboardId", leaderboardId}, {"score", score}})
        .Send(listener, "playerInfo");
}

void AuthV4::Helper::showAchievements(onAuthV4Helper listener) {
    HelperCall("showAchievements").Send(listener, "playerInfo");
}

void AuthV4::Helper::achievementsReveal(std::string_view achievementId, onAuthV4Helper listener) {
    HelperCall("achievementsReveal", {{"achievementId", achievementId}}).Send(listener, "playerInfo");
}

void AuthV4::Helper::achievementsUnlock(std::string_view achievementId, onAuthV4Helper listener) {
    HelperCall("achievementsUnlock", {{"achievementId", achievementId}}).Send(listener, "playerInfo");
}

// Without a listener the answer is dropped, so a caller who needs to know the outcome takes the
// overload with three arguments.
void AuthV4::Helper::achievementsIncrement(std::string_view achievementId, int32_t value) {
    HelperCall("achievementsIncrement", {{"achievementId", achievementId}, {"value", value}}).Send();
}

void AuthV4::Helper::achievementsIncrement(std::string_view incrementalAchievementId, int32_t value,
                                           onAuthV4Helper listener) {
    HelperCall("achievementsIncrement", {{"incrementalAchievementId", incrementalAchievementId}, {"value", value}})
        .Send(listener, "playerInfo");
}
