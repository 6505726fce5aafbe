#include "client/reserve/kernel/JAds.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/platform/publisher/AdNetwork.h"
#include "tests/Game.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

struct ScriptedAd : RewardedAd {
    bool CanShowAd() const override { return !isShown; }
    void Show() override { isShown = true; }

    bool isShown = false;
};

struct ScriptedAdNetwork : AdNetwork {
    bool IsReady() const override { return isReady; }
    void Load(std::string_view adUnitId, Callback<std::shared_ptr<RewardedAd>> tell) override {
        asked.emplace_back(adUnitId);
        onLoaded = tell;
    }

    bool isReady = true;
    std::vector<std::string> asked;
    Callback<std::shared_ptr<RewardedAd>> onLoaded;
    Replacement<AdNetwork> replacement{*this};
};

class Ads : public GameTest {
protected:
    Ads() {
        StartServices();
        ads = JAds::Create();
    }

    Ref<JAds> ads;
    SdkEar ear;
};

TEST_F(Ads, AreRewardedUnseenWhereTheyAreSwitchedOff) {
    DOduradiraConfig::Instance().enableAD = false;
    ads->Show_AdsVideo(ear.Any());
    EXPECT_EQ(ear.Take(), "true");
    Advance(1);
    EXPECT_EQ(ear.Take(), "");
}

TEST_F(Ads, AreAskedForAfterConsentAndAtMostEveryFifteenSeconds) {
    ScriptedAdNetwork network;
    network.isReady = false;
    EXPECT_FALSE(ads->IsAdsVideoLoaded());
    network.isReady = true;
    ads->Show_AdsVideo(ear.Any());
    EXPECT_EQ(ear.Take(), "false");
    network.onLoaded(nullptr);

    world.Step(14.9);
    EXPECT_FALSE(ads->IsAdsVideoLoaded());
    DOduradiraConfig::Instance().enableADXInspection = true;
    world.Step(0.2);
    EXPECT_FALSE(ads->IsAdsVideoLoaded());
    EXPECT_THAT(network.asked, ElementsAre("embernest-rewarded", "embernest-rewarded-test"));
}

TEST_F(Ads, TellAfterClosingWhetherTheyHavePaidAndLoadTheNext) {
    ScriptedAdNetwork network;
    ads->IsAdsVideoLoaded();
    for (const bool pays : {true, false}) {
        const auto ad = std::make_shared<ScriptedAd>();
        network.onLoaded(ad);
        network.asked.clear();
        ads->Show_AdsVideo(ear.Any());
        if (pays) ad->OnAdPaid.Raise();
        world.Step(30);
        ad->OnAdClosed.Raise();
        Step(4);
        EXPECT_EQ(ear.Take(), "");
        Step();
        EXPECT_EQ(ear.Take(), pays ? "true" : "false");
        EXPECT_THAT(network.asked, IsEmpty());
        world.Step(10);
        EXPECT_THAT(network.asked, SizeIs(1));
    }
}

TEST_F(Ads, OfThisMachinePayAndOutlastAReset) {
    ads->IsAdsVideoLoaded();
    Reset();
    ASSERT_TRUE(ads->IsAdsVideoLoaded());
    ads->Show_AdsVideo(ear.Any());
    Step(5);
    EXPECT_EQ(ear.Take(), "true");
    EXPECT_FALSE(ads->IsAdsVideoLoaded());
    Advance(20);
    ads->IsAdsVideoLoaded();
    EXPECT_TRUE(ads->IsAdsVideoLoaded()) << "there is another one";
}

TEST_F(Ads, KnowTheDeviceByADigest) {
    device.ids.androidId = "a";
    EXPECT_EQ(JAds::GetAndroidAdMobID(), "0CC175B9C0F1B6A831C399E269772661");
}

}  // namespace
