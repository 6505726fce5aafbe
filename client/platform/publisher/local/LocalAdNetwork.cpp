// This machine has no videos to show: each counts as watched to its end.

#include "client/platform/publisher/AdNetwork.h"

namespace {

class WatchedAd final : public RewardedAd {
    bool CanShowAd() const override { return !_wasShown; }

    void Show() override {
        _wasShown = true;
        OnAdPaid.Raise();
        OnAdClosed.Raise();
    }

    bool _wasShown = false;
};

class LocalAdNetwork final : public AdNetwork {
    bool IsReady() const override { return true; }

    void Load(std::string_view, Callback<std::shared_ptr<RewardedAd>> onLoaded) override {
        onLoaded(std::make_shared<WatchedAd>());
    }
};

}  // namespace

AdNetwork& AdNetwork::Real() {
    static LocalAdNetwork network;
    return network;
}
