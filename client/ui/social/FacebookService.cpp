#include "client/ui/social/FacebookService.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/PlayerData.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/platform/publisher/SocialNetwork.h"
#include "engine/base/Log.h"
#include "engine/device/Outside.h"
#include "engine/draw/Draw.h"
#include "engine/network/Http.h"
#include "engine/network/Url.h"
#include "engine/objects/Waits.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"

COMPONENT(FacebookService);

namespace {

constexpr double kLongestStart = 10;  // seconds
constexpr int32_t kAttempts = 2, kPhotoSize = 256;

// Of what others have put on the network
constexpr int32_t kLongestDownload = 15;  // seconds
constexpr int64_t kMostPhotoBytes = 300'000;
constexpr int32_t kLongestSide = 512;  // pixels
constexpr size_t kMostKept = 64;

SocialNetwork& Network() { return Outside<SocialNetwork>(); }

/// co_await gives what `ask` is told.
template <class Told> auto Answer(Ref<FacebookService> service, const auto& ask) {
    const auto answer = std::make_shared<std::optional<Told>>();
    ask(Callback<Told>(service, [answer](Told told) { *answer = std::move(told); }));
    return Until([answer] { return answer->has_value(); }, [answer] { return **answer; });
}

/// Encrypted, unless it is on this machine.
bool MayAsk(const std::string& address) {
    const std::optional<Url> url = Url::Parse(address);
    return url && (url->scheme == "https" || url->IsLoopback()) &&
           std::ranges::count(DOduradiraConfig::Instance().pictureHosts, url->Authority()) > 0;
}

std::string PicturePath(std::string_view user, int32_t size) {
    return Format("/{0}/picture?height={1}&width={2}&redirect=false", {user, size, size});
}

}  // namespace

bool FacebookService::IsInitialized() { return Network().IsInitialized(); }
bool FacebookService::IsLoggedIn() { return Network().IsLoggedIn(); }

// Its start and the login

Routine FacebookService::InitializeOnlyCoroutine(Callback<bool> onCompleted) {
    co_await Instance()->EnsureInitializedAsync();
    onCompleted(IsInitialized());
}

Routine FacebookService::EnsureInitializedAsync() {
    if (IsInitialized()) co_return Network().ActivateApp();
    if (!_initInProgress) {
        _initInProgress = true;
        const auto finish = [this] {
            Network().ActivateApp();
            _initInProgress = false;
        };
        Network().Init({this, finish}, {});
    }
    co_await UntilOrTimeOut([this] { return !_initInProgress; }, kLongestStart);
    _initInProgress = false;
}

Routine FacebookService::LoginAsync(Callback<bool> onDone) {
    co_await EnsureInitializedAsync();
    const auto login = co_await Answer<SocialNetwork::Result>(
        this, [](const auto& tell) { Network().LogInWithReadPermissions({"public_profile"}, tell); });
    onDone(login.IsSuccess() && IsLoggedIn());
}

// What it reads

Routine FacebookService::GraphGet(std::string path, Callback<JsonTree> onDone) {
    const auto result =
        co_await Answer<SocialNetwork::Result>(this, [&](const auto& tell) { Network().Get(path, tell); });
    if (!result.error.empty()) Log::Error("FB.API error: " + result.error + " path=" + path);
    onDone(result.error.empty() ? result.answer : JsonTree());
}

bool FacebookService::TryExtractPictureUrl(const JsonTree& answer, std::string& url) {
    url = answer["data"]["url"].AsText();
    return !url.empty();
}

/// Of one person. Without an address the callback is not called.
Routine FacebookService::CR_Picture(std::string path, Callback<std::string, Picture> onDone) {
    std::string url;
    co_await GraphGet(path, {this, [&](const JsonTree& answer) { TryExtractPictureUrl(answer, url); }});
    if (url.empty()) co_return;
    const Picture picture = co_await Answer<Picture>(this, [&](const auto& tell) { DownloadTexture(url, tell); });
    onDone(url, picture);
}

Routine FacebookService::FetchMyProfileAsync(int32_t pictureSize, Callback<bool> onDone) {
    if (!IsLoggedIn()) co_return onDone(false);
    JsonTree me;
    for (int32_t attempt = 1; attempt <= kAttempts && !me.IsObject(); ++attempt) {
        co_await GraphGet("/me?fields=id,name,email", {this, [&](const JsonTree& answer) { me = answer; }});
        if (!me.IsObject()) co_await RealSeconds(0.2 * attempt);
    }
    if (!me.IsObject()) co_return onDone(false);
    for (const auto& [key, field] : {std::pair{"id", &MyId}, {"name", &MyName}, {"email", &MyEmail}}) {
        if (me.Has(key)) *field = me[key].AsText();
    }
    const auto keepPicture = [this](const std::string& url, Picture picture) {
        MyPictureUrl = url;
        MyPicture = picture;
    };
    co_await CR_Picture(PicturePath("me", pictureSize), {this, keepPicture});
    onDone(true);
}

Routine FacebookService::LoginAndFetchProfileAsync(int32_t pictureSize, Callback<bool> onDone) {
    bool isIn = false;
    co_await LoginAsync({this, [&](bool hasLoggedIn) { isIn = hasLoggedIn; }});
    if (!isIn) co_return onDone(false);
    for (int32_t frame = 0; frame < 2; ++frame) co_await NextFrame();
    co_await FetchMyProfileAsync(pictureSize, onDone);
}

Routine FacebookService::FetchFriendsAsync(bool withPictures, int32_t pictureSize, Callback<> onDone) {
    Friends.clear();
    if (!IsLoggedIn()) co_return onDone();
    JsonTree found;
    co_await GraphGet("/me/friends?limit=5000", {this, [&](const JsonTree& answer) { found = answer["data"]; }});
    for (const JsonTree& user : found.Items()) {
        const std::string id = user["id"].Flattened();
        if (!id.empty()) Friends.push_back({.id = id, .name = user["name"].AsText()});
    }
    for (size_t i = 0; withPictures && i < Friends.size(); ++i) {
        const auto keep = [this, i](const std::string& url, Picture picture) {
            if (i >= Friends.size()) return;
            Friends[i].pictureUrl = url;
            Friends[i].picture = picture;
        };
        co_await CR_Picture(PicturePath(Friends[i].id, pictureSize), {this, keep});
    }
    onDone();
}

Routine FacebookService::GetUserPictureAsync(std::string userId, int32_t size, Callback<Picture> onDone) {
    Picture found;
    co_await CR_Picture(PicturePath(userId, size),
                        {this, [&](const std::string&, Picture picture) { found = picture; }});
    onDone(found);
}

// Pictures

void FacebookService::DownloadTexture(std::string_view url, Callback<Picture> onDone) {
    Picture known;
    if (url.empty() || TryGetCachedTexture(url, known)) return onDone(known);
    StartRoutine(CoDownloadTexture(std::string(url), onDone));
}

Routine FacebookService::CoDownloadTexture(std::string url, Callback<Picture> onDone) {
    if (!MayAsk(url)) {
        Log::Error("Texture download failed: its host is not listed");
        co_return onDone({});
    }
    // With a header no redirection is followed, which could lead to another host.
    const HttpTransfer transfer = Http::Send({.url = url,
                                              .headers = {{"Accept", "image/png, image/jpeg"}},
                                              .timeoutSeconds = kLongestDownload,
                                              .mostBytes = kMostPhotoBytes});
    co_await transfer;
    const HttpAnswer& answer = transfer.Answer();
    if (!answer.IsSuccess()) {
        Log::Error(Format("Texture download failed: {0} {1}", {answer.status, answer.error}));
        co_return onDone({});
    }
    Picture picture = Draw::Decode(answer.body);
    if (std::max(picture.width, picture.height) > kLongestSide) {
        Draw::Free(picture);
        picture = {};
    }
    // Several rows may have asked for it at the same time. All of them show the first that came.
    if (Picture first; TryGetCachedTexture(url, first))
        Draw::Free(std::exchange(picture, first));
    else
        Keep(url, picture);  // also none, or each row that shows its owner would ask for it again
    onDone(picture);
}

/// Whoever still shows one that has to go sees his default in its place.
void FacebookService::Keep(const std::string& url, Picture picture) {
    _texByUrl.emplace_back(url, picture);
    if (_texByUrl.size() <= kMostKept) return;
    auto oldest = _texByUrl.begin();
    if (oldest->second == MyPicture) ++oldest;
    Draw::Free(oldest->second);
    _texByUrl.erase(oldest);
}

bool FacebookService::TryGetCachedTexture(std::string_view url, Picture& picture) const {
    const auto kept = std::ranges::find(_texByUrl, url, &std::pair<std::string, Picture>::first);
    if (kept == _texByUrl.end()) return false;
    picture = kept->second;
    return true;
}

void FacebookService::ClearTextureCache() {
    for (const auto& [url, picture] : _texByUrl) Draw::Free(picture);
    _texByUrl.clear();
}

// The player's account

bool FacebookService::SetProfileImg(RawImage& image) const {
    if (!MyPicture) return false;
    image.picture = MyPicture;
    return true;
}

void FacebookService::SetFacebookProfile(Ref<RawImage> image, Callback<bool> onDone) {
    StartRoutine(CR_SetFacebookProfile(image, onDone));
}

Routine FacebookService::CR_SetFacebookProfile(Ref<RawImage> image, Callback<bool> onDone) {
    bool isRead = false;
    const Callback<bool> take(this, [&](bool hasRead) { isRead = hasRead; });
    if (IsInitialized() && IsLoggedIn())
        co_await FetchMyProfileAsync(kPhotoSize, take);
    else
        co_await LoginAndFetchProfileAsync(kPhotoSize, take);
    // A reset takes them away, one after the other.
    if (!isRead || JPlayerDataManager::IsNull() || JGameServer::IsNull()) co_return onDone(false);
    if (image) SetProfileImg(*image);
    JGameServer::Instance()->Send<PacketEnum::ConnectFacebook>({.url = MyPictureUrl});
    ChangePlayerData().profile.connectedFacebook = true;
    onDone(true);
}
