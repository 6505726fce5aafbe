#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/Picture.h"

class RawImage;

/// The client's link to the social network.
class FacebookService {
public:
    /// Tells whether the network's SDK has started.
    static Routine InitializeOnlyCoroutine(Callback<bool> onCompleted = {});
    /// Begins to load the player's own.
    static void SetFacebookProfile();
    /// Gives the image the player's own photo. False, and nothing changed, while that is not loaded.
    static bool SetProfileImg(RawImage& image);
    /// Tells the picture at that address, which the service keeps, or none. At once when it has it already.
    static void DownloadTexture(std::string_view url, Callback<Picture> onDone);
};
