#pragma once

#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/formats/JsonTree.h"

/// The social network's SDK, on the main thread. Any of its answers may fail to come.
class SocialNetwork {
public:
    struct Result {
        bool IsSuccess() const { return error.empty() && !isCancelled; }

        std::string error;
        bool isCancelled = false;
        JsonTree answer;  // of a Get
    };

    static SocialNetwork& Real();
    virtual ~SocialNetwork() = default;

    virtual bool IsInitialized() const = 0;
    virtual bool IsLoggedIn() const = 0;
    /// `onHide` is told whether the game is seen, each time that a screen of the SDK covers it or goes.
    virtual void Init(Callback<> onInitComplete, Callback<bool> onHide) = 0;
    virtual void ActivateApp() = 0;

    virtual void LogInWithReadPermissions(std::vector<std::string> permissions, Callback<Result> onResult) = 0;
    /// Asks its graph for a path.
    virtual void Get(std::string path, Callback<Result> onResult) = 0;
    /// Opens its dialog, in the form that it finds best.
    virtual void ShareLink(std::string link, std::string title, std::string description, Callback<Result> onResult) = 0;
};
