#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/DOduradira/SharedWithServer/Define/OsType.h"
#include "client/DOduradira/SharedWithServer/Define/PhysicalServerId.h"
#include "client/platform/publisher/sdk/AuthV4.h"

/// What the store and the publisher know of the player. The sign-in step fills it, and the login reads it.
class JMarketPlatform : public JCoreSingleton<JMarketPlatform> {
public:
    enum class LogInAuthStatus { None, Waiting, Success, Fail };

    struct LastingFacts {
        std::string newestClientVersion, marketUrl;
        bool AdvertisingIdEnabled = false;
        std::string AdvertisingId;     // never log it
        bool isOrlixInitDone = false;  // the SDK is set up, and has signed a player in
        bool isAccountDelete = false;  // he has signed out or withdrawn since
    };
    /// What outlasts resets.
    static LastingFacts& Lasting();

    static std::string CountryCode();  // a key of PhysicalCountryInfo
    /// Any other becomes "ETC".
    static void SetCountryCode(std::string_view countryCode);

    // The account

    /// Asks the SDK each time. Empty while nobody is signed in.
    static std::optional<AuthV4::PlayerInfo> orlixPlayerInfo() { return AuthV4::getPlayerInfo(); }
    /// Takes over his ids, and lets the login go on.
    void RecordSignIn(const AuthV4::PlayerInfo& player);
    /// Finds out for the login who has invited the player, and calls back whatever the answer.
    void AskForInviter(Callback<> onAnswered = {});
    std::string TestString() const;
    static void DeleteOrlixID();
    static void DeleteOrlixPlayerToken();

    // Its providers

    static bool IsOrlixLogIned() { return IsLinked(AuthV4::ProviderType::ORLIX); }
    static bool IsGoogleLogIned() { return IsLinked(AuthV4::ProviderType::GOOGLE); }
    static bool IsGameCenterLogIned() { return IsLinked(AuthV4::ProviderType::SIGNIN_APPLE); }
    /// Tells whether it is linked now, unless the game quits or resets, or the SDK's own dialog has the last word.
    void ConnectIDP(AuthV4::ProviderType providerType, Callback<bool> action);
    void OrlixConnectGoogle(Callback<bool> action) { ConnectIDP(AuthV4::ProviderType::GOOGLE, action); }
    void OrlixConnectGameCenter(Callback<bool> action) { ConnectIDP(AuthV4::ProviderType::SIGNIN_APPLE, action); }
    /// Nothing happens when it is linked already.
    void OrlixConnectOrlix(Callback<bool> action);

    // The store

    void Show_UpdatePopup(bool showCloseButton) const;
    static void Go_Market();
    // This client has no leaderboards or achievements there.
    void Social_LeaderBoard(int64_t /*score*/) {}
    void Social_ReportProgress(std::string_view /*achievementId*/, double /*progress*/, const Callback<bool>&) {}
    void Social_ShowLeaderboardUI() {}
    void Social_ShowAchievementsUI() {}

    LogInAuthStatus logInAuthStatus = LogInAuthStatus::None;
    AuthPlatformType authPlatformType = AuthPlatformType::Market;
    OsType osType = OsType::ANDROID;
    MarketPlatformType marketPlatformType = MarketPlatformType::Unified;
    std::string orlixServerZoneType;  // "REAL" or "SANDBOX"
    int64_t orlixPlayerId = 0;        // at the publisher's platform
    std::string orlixPlayerToken;     // never log it
    std::string orlixDid;
    std::optional<std::string> orlixProviderId;  // none for a guest

    FIELDS(JMarketPlatform);

private:
    void OnCreated() override;
    static bool IsLinked(AuthV4::ProviderType providerType);
    std::optional<std::string> ProviderIdOf(const AuthV4::PlayerInfo& player) const;
    void ShowConflict(int64_t otherPlayerId, Callback<bool> action);

    std::string _countryCode;
};
