#pragma once

#include "client/platform/publisher/SocialNetwork.h"

/// Plays the social network on this machine, with one account and two friends. Their photos are on the local server.
class LocalSocialNetwork final : public SocialNetwork {
public:
    /// What becomes of a login.
    enum class Manner { LogsIn, Refuses, IsSilent };

    Manner manner = Manner::LogsIn;
    std::string sharedLink;  // the last one

    bool IsInitialized() const override { return _isInitialized; }
    bool IsLoggedIn() const override { return _isLoggedIn; }
    void Init(Callback<> onInitComplete, Callback<bool> onHide) override;
    void ActivateApp() override {}
    void LogInWithReadPermissions(std::vector<std::string> permissions, Callback<Result> onResult) override;
    void Get(std::string path, Callback<Result> onResult) override;
    void ShareLink(std::string link, std::string title, std::string description, Callback<Result> onResult) override;

private:
    bool _isInitialized = false, _isLoggedIn = false;
};
