#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/base/Fields.h"

struct PlatformShare {
    enum class ShareType { TEXT = 1, MEDIA };

    ShareType shareType = ShareType::TEXT;
    std::optional<std::string> subject, text;
    std::vector<std::string> media;  // paths of files
};

struct InAppBrowserParam {
    std::string url, navigationColor, buttonColor;
    bool urlBarHiding = false, autoRedirectToExternalBrowser = false;

    FIELDS(InAppBrowserParam, url, navigationColor, buttonColor, urlBarHiding, autoRedirectToExternalBrowser);
};

struct InAppWebViewParam {
    std::string url, postData;
    bool useUserSession = false, useGameWindow = false;

    FIELDS(InAppWebViewParam, url, postData, useUserSession, useGameWindow);
};

struct OpenBrowserParam {
    std::string url;
    bool useIncognitoMode = false;
};

/// What the device's system does for the game: sharing, permissions, browsers.
struct PlatformHelper {
    /// The granted ones, then the denied ones. Each name is JSON, so it has its quotes.
    using onRequestUserPermissions = SdkListener<std::vector<std::string>, std::vector<std::string>>;

    static void share(const PlatformShare& platformShare, SdkListener<> listener);
    static void requestUserPermissions(const std::vector<std::string>& requests, onRequestUserPermissions listener);
    static void completeUpdate(int32_t completeState);
    static void getLaunchParameters(SdkListener<std::string> listener);

    static void showInAppBrowser(const InAppBrowserParam& param, SdkListener<> listener);
    static void showInAppWebView(const InAppWebViewParam& param, SdkListener<> listener);
    static void openBrowser(const OpenBrowserParam& param);

    /// Leaves the picture as ShareImage.png in the data folder, and gives that path. Empty when the bytes are no
    /// picture, or it can't be written.
    static std::string saveQrcodeToPng(std::string_view image);
    /// Throws std::invalid_argument unless the text is pairs of hexadecimal digits.
    static std::string StringToByteArray(std::string_view hex);
};
