#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "engine/draw/Picture.h"

class JsonTree;
class RawImage;

/// The client's link to the social network. It is made when somebody asks for it, and keeps what it has read until the
/// program ends, also over a reset.
class FacebookService : public JCoreSingleton<FacebookService> {
public:
    struct FBUser {
        std::string id, name, pictureUrl;
        Picture picture;
    };

    static Ref<FacebookService> Instance() { return Create(); }
    static bool IsInitialized();
    static bool IsLoggedIn();

    // The player in that network; empty until they have been read. None of them is for the log.
    std::string MyId, MyName, MyEmail, MyPictureUrl;
    Picture MyPicture;
    std::vector<FBUser> Friends;

    /// Ends at the latest after ten seconds, and tells whether the network's SDK has started.
    static Routine InitializeOnlyCoroutine(Callback<bool> onCompleted = {});

    // Each calls back once, at its end, unless the network never answers.

    Routine EnsureInitializedAsync();
    Routine LoginAsync(Callback<bool> onDone);
    /// Reads who the player is, and his photo of that size.
    Routine FetchMyProfileAsync(int32_t pictureSize, Callback<bool> onDone);
    Routine LoginAndFetchProfileAsync(int32_t pictureSize, Callback<bool> onDone);
    Routine FetchFriendsAsync(bool withPictures, int32_t pictureSize, Callback<> onDone);
    Routine GetUserPictureAsync(std::string userId, int32_t size, Callback<Picture> onDone);

    /// Links the player's account, if it isn't yet, and tells the game server. Tells whether it is linked.
    void SetFacebookProfile(Ref<RawImage> image = {}, Callback<bool> onDone = {});
    /// Gives the image the player's own photo. False, and nothing changed, while that is not loaded.
    bool SetProfileImg(RawImage& image) const;

    /// Tells the picture at that address, which the service keeps, or none. At once when it has it already. Other
    /// players name such addresses, so only listed hosts are asked, and only small pictures are taken.
    void DownloadTexture(std::string_view url, Callback<Picture> onDone);
    bool TryGetCachedTexture(std::string_view url, Picture& picture) const;
    void ClearTextureCache();

    /// The address in the graph's answer for a picture.
    static bool TryExtractPictureUrl(const JsonTree& answer, std::string& url);

    bool DontClearOnReset() const override { return true; }

private:
    /// Null after an error.
    Routine GraphGet(std::string path, Callback<JsonTree> onDone);
    Routine CR_Picture(std::string path, Callback<std::string, Picture> onDone);
    Routine CoDownloadTexture(std::string url, Callback<Picture> onDone);
    Routine CR_SetFacebookProfile(Ref<RawImage> image, Callback<bool> onDone);
    void Keep(const std::string& url, Picture picture);

    std::vector<std::pair<std::string, Picture>> _texByUrl;  // the oldest first
    bool _initInProgress = false;

    FIELDS(FacebookService);
};
