#pragma once

#include <memory>
#include <string_view>

#include "engine/base/Event.h"

/// One loaded video, which can be shown once.
class RewardedAd {
public:
    virtual ~RewardedAd() = default;
    virtual bool CanShowAd() const = 0;
    virtual void Show() = 0;

    Event<> OnAdPaid, OnAdClosed;
};

/// The advertising SDK, on the main thread.
class AdNetwork {
public:
    static AdNetwork& Real();
    virtual ~AdNetwork() = default;

    /// The player has consented, and the SDK has started.
    virtual bool IsReady() const = 0;
    /// Calls back with null for a failure.
    virtual void Load(std::string_view adUnitId, Callback<std::shared_ptr<RewardedAd>> onLoaded) = 0;
};
