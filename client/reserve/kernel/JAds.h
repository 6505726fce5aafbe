#pragma once

#include "client/DOduradira/JCoreSingleton.h"

class RewardedAd;

/// One rewarded video at a time. The kernel does not make it: who wants it says Create.
class JAds : public JCoreSingleton<JAds> {
public:
    static bool IsEnabled();
    static const std::string& Admob_RewardedVideoAdUnitId();
    /// What the advertising SDK calls this device in its list of test devices.
    static std::string GetAndroidAdMobID();
    static std::string Md5Sum(std::string_view text);

    /// While it has none, asking loads one.
    bool IsAdsVideoLoaded();
    /// Tells whether the reward is earned: some frames after the video, at once false without one, and at once true
    /// where ads are switched off.
    void Show_AdsVideo(Callback<bool> onVideoClosed);

    bool DontClearOnReset() const override { return true; }
    void OnFrame() override;

private:
    static constexpr double kSecondsBetweenRequests = 15;

    void CreateAndLoadRewardedAd();
    void OnLoaded(std::shared_ptr<RewardedAd> ad);
    Routine CR_Close();
    Routine CR_Reload();

    std::shared_ptr<RewardedAd> _ad;
    Callback<bool> _onVideoClosed;
    bool _needToReward = false, _isStarted = false, _isClosed = false;
    double _lastRequestTime = -kSecondsBetweenRequests;  // real

    FIELDS(JAds);
};
