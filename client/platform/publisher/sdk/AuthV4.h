/*
 * Declares the requests a game can make about its player's account, and the records in which the
 * answers arrive. Requests are static and keep no state here. Most report through a listener whose
 * first argument is the result, while a few getters return their value directly. FIELDS names the
 * members of a record that are exchanged as JSON. A typical path is setup, then a sign-in that
 * yields a PlayerInfo, then connect for a further provider and, if its account already has an
 * owner, one of the conflict calls. Helper offers combined operations over the same records.
 */
#pragma once

#include "client/platform/publisher/sdk/PermissionViewData.h"
#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/values/OrderedMap.h"

/// The player's account at the publisher: set-up, sign-in, providers, and the SDK's own screens.
struct AuthV4 {
    // The numbers are fixed and have gaps, such as 5, 11, 13 and 17, so a new provider needs an
    // explicit value and the existing ones must not be renumbered. It also has to be added to
    // NAMES below the struct.
    enum class ProviderType {
        GUEST = 0,
        ORLIX = 1,
        FACEBOOK = 2,
        GOOGLE = 3,
        QQ = 4,
        VK = 6,
        WECHAT = 7,
        APPLE = 8,
        SIGNIN_APPLE = 9,
        LINE = 10,
        WEVERSE = 12,
        GOOGLE_PLAY_GAMES = 14,
        HUAWEI = 15,
        FUNTAP = 16,
        STEAM = 18,
        X = 19,
        TELEGRAM = 20,
        XIAOMI = 21,
        CUSTOM = 98,
        AUTO = 99,
    };
    // Counting starts at 1, so EXIT is 2 and DONE is 3. A value-initialised action is 0 and
    // matches none of the three, which a switch over it has to allow for.
    enum class AuthV4MaintenanceActionType { OPEN_URL = 1, EXIT, DONE };
    enum class UserStatus {
        VERIFIED,
        SUPERVISED,
        SUPERVISED_APPROVAL_PENDING,
        SUPERVISED_APPROVAL_DENIED,
        UNKNOWN,
        REQUIRED
    };

    // The default type is GUEST, which is a real provider. A record that was never filled
    // therefore looks like a guest, and a listener should go by the result first.
    struct ProviderInfo {
        ProviderType providerType = ProviderType::GUEST;
        std::string providerName, providerUserId, providerEmail;
        FIELDS(ProviderInfo, providerType, providerName, providerUserId, providerEmail);
    };

    struct ProfileInfo {
        int64_t playerId = 0;
        std::string playerName, playerImageUrl;
        FIELDS(ProfileInfo, playerId, playerName, playerImageUrl);
    };

    // One player with the profile inherited and the sign-in data added. FIELDS lists only the
    // members declared here, so From has to read the ProfileInfo part separately.
    struct PlayerInfo : ProfileInfo {
        std::string accessToken, playerToken;  // never log them
        std::string did;                       // of the device
        // Holds one entry per provider type, in a map whose key repeats the providerType of its
        // value. Code that adds an entry has to keep the two equal, as From does.
        OrderedMap<ProviderType, ProviderInfo> providerInfoData;
        OrderedMap<std::string, ProviderInfo> customProviderInfoData;  // by providerName

        static PlayerInfo From(const JsonTree& json);
        FIELDS(PlayerInfo, accessToken, playerToken, did, providerInfoData, customProviderInfoData);
    };

    // A further button of a notice, with its own action and url, independent of those of the
    // notice that holds it.
    struct AuthV4MaintenanceExtraButton {
        AuthV4MaintenanceActionType action{};
        std::string url, button;
        FIELDS(AuthV4MaintenanceExtraButton, action, url, button);
    };

    // One notice, used for maintenance and blacklist answers alike. The dates are kept as the
    // texts that came, so they need parsing before they can be compared. An action of 0 means that
    // none was set.
    struct AuthV4MaintenanceInfo {
        std::string title, message, button;
        AuthV4MaintenanceActionType action{};
        std::string url;
        int32_t remainingTime = 0;
        std::string startDate, endDate, customerButton, customerLink;
        std::vector<AuthV4MaintenanceExtraButton> exButtons;
        FIELDS(AuthV4MaintenanceInfo, title, message, button, action, url, remainingTime, startDate, endDate,
               customerButton, customerLink, exButtons);
    };

    struct ParentalConsentInfo {
        std::string dateOfBirth, guardianEmail;
        FIELDS(ParentalConsentInfo, dateOfBirth, guardianEmail);
    };

    // Personal data in plain texts, including a phone number and a date of birth. Treat it like
    // the tokens of PlayerInfo and keep it out of logs.
    struct Identity {
        std::string phoneNumber, phoneCode, dateOfBirth, hashedDi;
        FIELDS(Identity, phoneNumber, phoneCode, dateOfBirth, hashedDi);
    };

    // A fresh record already reads as VERIFIED with both bounds 0. These values alone do not prove
    // that an answer came, which is why onAuthV4GetAgeRange wraps the record in an optional that
    // must be tested first.
    struct AgeRange {
        UserStatus userStatus = UserStatus::VERIFIED;
        int32_t ageLower = 0, ageUpper = 0;
        std::string mostRecentApprovalDate, ageRangeId;
        FIELDS(AgeRange, userStatus, ageLower, ageUpper, mostRecentApprovalDate, ageRangeId);
    };

    /// isAutoSignIn, the device's id, the providers on offer
    using onAuthV4Setup = SdkListener<bool, std::string, std::vector<ProviderType>>;
    using onAuthV4SignIn = SdkListener<std::optional<PlayerInfo>>;
    /// The other player whom the provider's account belongs to.
    using onAuthV4Connect = SdkListener<std::optional<PlayerInfo>>;
    using onDeviceProviderInfo = SdkListener<ProviderInfo>;
    using onAuthV4Maintenance = SdkListener<std::vector<AuthV4MaintenanceInfo>>;
    /// Player ids by the provider's user ids.
    using onGetProviderFriendsList = SdkListener<ProviderType, OrderedMap<std::string, int64_t>>;
    using onAuthV4GetAgeRange = SdkListener<std::optional<AgeRange>>;
    using onAuthV4DialogDismiss = Callback<bool>;

    /// Before the first scene it is refused at once.
    static void setup(onAuthV4Setup listener);
    /// With `isShow` the SDK shows its own notice.
    static void checkMaintenance(bool isShow, onAuthV4Maintenance listener);
    // Reports through the maintenance records, so a listener written for checkMaintenance fits
    // here as well.
    static void checkBlacklist(bool isShow, onAuthV4Maintenance listener);

    // Signing in and out

    static void signIn(ProviderType providerType, onAuthV4SignIn listener);
    // Signs in by a key instead of a ProviderType, but reports the player in the same way as
    // signIn.
    static void signInWithAuthKey(std::string_view authKey, onAuthV4SignIn listener);
    static void showSignIn(onAuthV4SignIn listener);
    static void signOut(SdkListener<> listener);
    static void playerDelete(SdkListener<> listener);
    // Answers at once from the SDK. The same value also comes as the first value after the result
    // in the setup listener.
    static bool isAutoSignIn();
    // The flag given to the listener is the one in the SDK's answer, not an echo of `enabled`, so
    // take the state from there.
    static void setAutoLoginEnabled(bool enabled, SdkListener<bool> listener);
    /// Empty while nobody is signed in.
    static std::optional<PlayerInfo> getPlayerInfo();
    // Profiles come as a list of their own. Match them to the request by playerId instead of
    // relying on position or on equal length.
    static void getProfile(const std::vector<int64_t>& playerIdList, SdkListener<std::vector<ProfileInfo>> listener);
    static void refreshAccessToken(SdkListener<std::string> listener);

    // Several players on one device

    static void signInWithStoredPlayerId(int64_t playerId, bool useAutoSignIn, onAuthV4SignIn listener);
    static void getStoredPlayerIdList(SdkListener<std::vector<int64_t>> listener);
    static void storeCurrentPlayerId(SdkListener<> listener);
    static void deleteStoredPlayerId(int64_t playerId, SdkListener<> listener);

    // Providers, and the conflict when one's account belongs to another player

    static void connect(ProviderType providerType, onAuthV4Connect listener);
    static void connectWithAuthKey(std::string_view authKey, onAuthV4Connect listener);
    // Takes a type, so it cannot say which of several custom providers is meant.
    // disconnectWithName does that.
    static void disconnect(ProviderType providerType, SdkListener<> listener);
    static void disconnectWithName(std::string_view providerName, SdkListener<> listener);
    static void checkProvider(ProviderType providerType, onDeviceProviderInfo listener);
    /// Hears every change, until another takes its place.
    static void setProviderChangedListener(onDeviceProviderInfo listener);
    static void getProviderFriendsList(ProviderType providerType, onGetProviderFriendsList listener);
    // Settles a conflict without a screen: the caller names the player to go on with, and the
    // listener receives the player who is then signed in.
    static void selectConflict(int64_t selectedPlayerId, onAuthV4SignIn listener);
    // Here the choice is made on the SDK's screen. Both trees are sent as they are, without any
    // check of their content, so the caller is responsible for their form.
    static void showConflictSelection(const JsonTree& currentPlayerData, const JsonTree& conflictPlayerData,
                                      onAuthV4SignIn listener);
    static void resolveConflict(SdkListener<> listener);

    // Screens

    static void showProfile(int64_t playerId, SdkListener<> listener);
    static void showInquiry(SdkListener<> listener);
    static void showMyInquiry(SdkListener<> listener);
    static void showChatbotInquiry(std::string_view additionalInfo, SdkListener<> listener);
    static void showTerms(SdkListener<> listener);
    // Has no listener and returns nothing, so the caller does not learn whether it succeeded.
    static void resetAgreement();
    static void showDeviceManagement(SdkListener<> listener);
    static void requestPermissionViewData(SdkListener<std::optional<PermissionViewData>> listener);
    static void showGameCenterLoginCancelDialog(onAuthV4DialogDismiss listener);

    // Age and identity

    static void showAdultConfirm(SdkListener<> listener);
    // A direct answer from the SDK with no result beside it, so a false cannot be told apart from
    // a call that failed.
    static bool getAgeGateU13();
    /// Brings the date of birth.
    static void checkAgeGate(bool useCloseButton, SdkListener<std::string> listener);
    static std::optional<ParentalConsentInfo> getParentalConsentInfo();
    static void getHashedDi(SdkListener<std::string> listener);
    static void showIdentityVerification(SdkListener<std::optional<Identity>> listener);
    static void getAgeRange(onAuthV4GetAgeRange listener);
    static void showAgeRangeUpdatePermission(std::string_view description, onAuthV4GetAgeRange listener);

    struct Helper;
};
// Gives the enumerators their names as text. The list has to match the enum above, so a provider
// added there is added here as well.
NAMES(AuthV4::ProviderType, GUEST, ORLIX, FACEBOOK, GOOGLE, QQ, VK, WECHAT, APPLE, SIGNIN_APPLE, LINE, WEVERSE,
      GOOGLE_PLAY_GAMES, HUAWEI, FUNTAP, STEAM, X, TELEGRAM, XIAOMI, CUSTOM, AUTO);

/// The usual ways through AuthV4, each as one operation.
struct AuthV4::Helper {
    /// What the conflict dialog says of a player.
    struct ConflictSingleViewInfo {
        int64_t playerId = 0;
        // Values are kept as texts whatever their type was, and setting a key again replaces its
        // value.
        OrderedMap<std::string, std::string> playerData;

        // The overloads take text, int32_t or double. An int64_t fits the two numeric ones equally
        // well and does not compile, so convert such a value first, for instance to text if it may
        // exceed the int32_t range.
        void setValue(std::string_view key, std::string_view value) { playerData[key] = value; }
        // Stores the number as text: setValue("level", 30) leaves "30" under "level".
        void setValue(std::string_view key, int32_t value) { playerData[key] = PrintValue(value); }
        void setValue(std::string_view key, double value) { playerData[key] = PrintValue(value); }
    };

    using onAuthV4Helper = SdkListener<std::optional<PlayerInfo>>;

    /// Without asking the player.
    static void signIn(onAuthV4Helper listener);
    static void signOut(onAuthV4Helper listener);
    static void playerDelete(onAuthV4Helper listener);

    // Returns the provider types directly, without a listener or a result. An empty list therefore
    // does not say why it is empty.
    static std::vector<ProviderType> getIDPList();
    static void syncAccount(ProviderType providerType, onAuthV4Helper listener);
    static void connect(ProviderType providerType, onAuthV4Helper listener);
    static void disconnect(ProviderType providerType, onAuthV4Helper listener);
    static void showGameCenterLoginCancelDialog(onAuthV4DialogDismiss listener);

    /// The code says what the player has chosen: AuthV4PlayerChange the other one, AuthV4PlayerResolved the present
    /// one.
    static void showConflict(onAuthV4Helper listener);
    // The view info is turned into JSON during the call, so it may be a temporary of the caller.
    static void showConflict(const ConflictSingleViewInfo& viewInfo, onAuthV4Helper listener);
    static void switchAccount(onAuthV4Helper listener);
    static void resolveConflict(onAuthV4Helper listener);

    static void showLeaderboard(onAuthV4Helper listener);
    // The listener may be left out, as it may for achievementsReveal and achievementsUnlock, when
    // the caller does not care about the outcome.
    static void leaderboardsSubmitScore(std::string_view leaderboardId, int64_t score, onAuthV4Helper listener = {});
    static void showAchievements(onAuthV4Helper listener);
    static void achievementsReveal(std::string_view achievementId, onAuthV4Helper listener = {});
    static void achievementsUnlock(std::string_view achievementId, onAuthV4Helper listener = {});
    // These two send the id under different keys.
    static void achievementsIncrement(std::string_view achievementId, int32_t value);
    // The number of arguments picks the overload. Adding a default listener here would make calls
    // with two arguments ambiguous.
    static void achievementsIncrement(std::string_view incrementalAchievementId, int32_t value,
                                      onAuthV4Helper listener);
};
