/*
 * Loads a rewarded video, shows it and reports whether the reward was earned. Show_AdsVideo keeps
 * the callback and starts the ad, whose events only set flags. OnFrame sees the closing and starts
 * two routines: CR_Close drops the ad and gives the answer, and CR_Reload asks for the next one
 * later.
 */
#include "client/reserve/kernel/JAds.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/platform/publisher/AdNetwork.h"
#include "engine/device/Device.h"
#include "engine/device/Outside.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/values/Unicode.h"

COMPONENT(JAds);

bool JAds::IsEnabled() { return DOduradiraConfig::Instance().enableAD; }

const std::string& JAds::Admob_RewardedVideoAdUnitId() {
    const DOduradiraConfig& config = DOduradiraConfig::Instance();
    const bool isTest = config.enableADXInspection || JKernel::DebugMode();
    return isTest ? config.adxTest_admobAndroid_RewardedVideo_AdUnitId : config.admobAndroid_RewardedVideo_AdUnitId;
}

std::string JAds::GetAndroidAdMobID() { return ToUpper(Md5Sum(Device::Ids().androidId)); }

std::string JAds::Md5Sum(std::string_view text) { return ToHex(Md5(text)); }

bool JAds::IsAdsVideoLoaded() {
    if (_ad) return _ad->CanShowAd();
    CreateAndLoadRewardedAd();
    return false;
}

void JAds::CreateAndLoadRewardedAd() {
    AdNetwork& network = Outside<AdNetwork>();
    // The last time starts at -15, so a first request at 0 passes: 0 + 15 is not below 15.
    if (!network.IsReady() || Time::Real() - _lastRequestTime < kSecondsBetweenRequests) return;
    _lastRequestTime = Time::Real();
    network.Load(Admob_RewardedVideoAdUnitId(), {this, &JAds::OnLoaded});
}

void JAds::OnLoaded(std::shared_ptr<RewardedAd> ad) {
    if (!ad) return;
    _ad = std::move(ad);
    _ad->OnAdPaid.Add(this, [this] { _needToReward = true; });
    _ad->OnAdClosed.Add(this, [this] { _isClosed = true; });
}

void JAds::Show_AdsVideo(Callback<bool> onVideoClosed) {
    if (!IsEnabled()) return onVideoClosed(true);
    if (!_ad || !_ad->CanShowAd()) {
        CreateAndLoadRewardedAd();
        return onVideoClosed(false);
    }
    _onVideoClosed = std::move(onVideoClosed);
    // A closed flag left from an earlier showing would end this one at once.
    _needToReward = _isClosed = false;
    _isStarted = true;
    _ad->Show();
}

void JAds::OnFrame() {
    if (!_isStarted || !_isClosed) return;
    _isStarted = false;
    StartRoutine(CR_Close());
    StartRoutine(CR_Reload());
}

Routine JAds::CR_Close() {
    // A payment event that comes shortly after the closing still counts, as _needToReward is read
    // only below.
    for (int32_t frame = 0; frame < 4; ++frame) co_await NextFrame();
    if (const Ref<JAudio> audio = JAudio::Instance()) audio->Apply_JAudioSetting();  // the video may have changed it
    // Each can be shown once.
    _ad.reset();
    _onVideoClosed(_needToReward);
}

Routine JAds::CR_Reload() {
    co_await RealSeconds(10);
    // The 15 second limit holds here too: after a request made during the wait, this one may do
    // nothing.
    CreateAndLoadRewardedAd();
}
