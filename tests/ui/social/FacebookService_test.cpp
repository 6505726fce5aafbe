#include "client/ui/social/FacebookService.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/data/player/PlayerData.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/platform/publisher/local/LocalSocialNetwork.h"
#include "engine/draw/Png.h"
#include "tests/ScreenTest.h"
#include "tests/support/HeardLog.h"

namespace {

class SocialNetworkTest : public ScreenTest {
protected:
    SocialNetworkTest() {
        DOduradiraConfig::Instance().pictureHosts = {"127.0.0.1:8080", "photos.example"};
        server.http.On(".png", PhotoOf(256));
    }

    static std::string PhotoOf(int32_t side) {
        return detail::EncodePng({side, side, std::vector<Rgba>(size_t(side) * size_t(side))});
    }
    bool Link() {
        bool isLinked = false;
        service->SetFacebookProfile({}, {service, [&](bool is) { isLinked = is; }});
        Advance(1);
        return isLinked;
    }
    int64_t PhotosAsked() const {
        return std::ranges::count_if(server.http.requests, [](auto& one) { return one.url.ends_with(".png"); });
    }
    Picture Download(std::string_view url) {
        Picture found;
        service->DownloadTexture(url, {service, [&](Picture picture) { found = picture; }});
        Advance(0.2);
        return found;
    }

    LocalSocialNetwork network;
    Replacement<SocialNetwork> replacement{network};
    Ref<FacebookService> service = FacebookService::Instance();
};

TEST_F(SocialNetworkTest, ASilentOneDelaysTheStartForTenSeconds) {
    network.manner = LocalSocialNetwork::Manner::IsSilent;
    std::optional<bool> hasStarted;
    const Callback<bool> take(service, [&](bool is) { hasStarted = is; });
    service->StartRoutine(FacebookService::InitializeOnlyCoroutine(take));
    Advance(9.5);
    EXPECT_EQ(hasStarted, std::nullopt);
    Advance(1);
    EXPECT_EQ(hasStarted, false);
    network.manner = LocalSocialNetwork::Manner::LogsIn;
    service->StartRoutine(FacebookService::InitializeOnlyCoroutine(take));
    EXPECT_EQ(hasStarted, true);
}

TEST_F(SocialNetworkTest, LinksTheAccountOnlyOfWhoLogsIn) {
    network.manner = LocalSocialNetwork::Manner::Refuses;
    EXPECT_FALSE(Link());
    EXPECT_FALSE(MyPlayerData().profile.connectedFacebook);
    EXPECT_FALSE(JGameServer::Instance()->IsWait());

    network.manner = LocalSocialNetwork::Manner::LogsIn;
    EXPECT_TRUE(Link());
    EXPECT_TRUE(MyPlayerData().profile.connectedFacebook);
    EXPECT_TRUE(service->MyPicture);
    EXPECT_EQ(server.Sent<PacketEnum::ConnectFacebook>().url, service->MyPictureUrl);
}

TEST_F(SocialNetworkTest, LinksNobodyWhileTheGameIsReset) {
    JGameServer::DestroyImmediate();
    EXPECT_FALSE(Link());
    EXPECT_FALSE(MyPlayerData().profile.connectedFacebook);
}

TEST_F(SocialNetworkTest, AsksOnlyListedHostsForPhotosAndEachOnce) {
    const HeardLog refusals;
    for (const char* url : {"https://elsewhere.example/a.png", "http://photos.example/a.png", "file:///a.png",
                            "https://photos.example@elsewhere.example/a.png", "http://127.0.0.1:81/a.png"}) {
        EXPECT_FALSE(Download(url)) << url;
    }
    EXPECT_EQ(PhotosAsked(), 0);
    const Picture photo = Download("https://photos.example/a.png");
    EXPECT_TRUE(photo);
    EXPECT_EQ(Download("https://photos.example/a.png"), photo);
    EXPECT_EQ(PhotosAsked(), 1);
}

TEST_F(SocialNetworkTest, ShowsOnePhotoToAllWhoAskForItAtTheSameTime) {
    std::vector<Picture> photos;
    for (int32_t row = 0; row < 3; ++row)
        service->DownloadTexture("https://photos.example/a.png",
                                 {service, [&](Picture picture) { photos.push_back(picture); }});
    Advance(0.2);
    EXPECT_THAT(photos, testing::ElementsAre(photos[0], photos[0], photos[0]));
    EXPECT_EQ(Download("https://photos.example/a.png"), photos[0]);
}

TEST_F(SocialNetworkTest, LetsTheOldestPhotosGoWhereManyAreShown) {
    const auto urlOf = [](int32_t player) { return Format("https://photos.example/{0}.png", {player}); };
    for (int32_t player = 0; player < 70; ++player) {
        const Picture photo = Download(urlOf(player));
        EXPECT_EQ(Download(urlOf(player)), photo) << player;
    }
    Picture kept;
    EXPECT_FALSE(service->TryGetCachedTexture(urlOf(5), kept));
    EXPECT_TRUE(service->TryGetCachedTexture(urlOf(6), kept));
}

TEST_F(SocialNetworkTest, TakesNoHugePhotoAndNoWordAboutAnotherHost) {
    const HeardLog refusals;
    server.http.On("huge", PhotoOf(513));
    server.http.On("moved", [](const HttpRequest& request) {
        EXPECT_FALSE(request.headers.empty());  // with which no redirection is followed
        return ScriptedHttp::Reply{.status = 302, .headers = {{"Location", "https://elsewhere.example/"}}};
    });
    for (int times = 0; times < 2; ++times) EXPECT_FALSE(Download("https://photos.example/huge.png"));
    EXPECT_EQ(PhotosAsked(), 1) << "it stays what it is";
    EXPECT_FALSE(Download("https://photos.example/moved"));
}

}  // namespace
