/*
 * Turns requests to the device's system into calls of the class "PlatformHelper", and reads their
 * answers for the listeners. Most go out through SdkCall, and those without a listener are sent
 * and forgotten. The last two methods never reach the SDK: they save a picture and decode digits
 * on the spot.
 */
#include "client/platform/publisher/sdk/PlatformHelper.h"

#include <stdexcept>

#include "client/platform/publisher/sdk/SdkCall.h"
#include "engine/device/Application.h"
#include "engine/draw/Draw.h"
#include "engine/formats/Hex.h"

using Call = CallOf<"PlatformHelper">;

// The answer may bear the name of what was shared instead of "share", so both other names are
// allowed; otherwise the listener would not be told.
void PlatformHelper::share(const PlatformShare& platformShare, SdkListener<> listener) {
    Call("share", {{"shareType", int32_t(platformShare.shareType)},
                   {"shareSubject", JsonTree::From(platformShare.subject)},
                   {"shareText", JsonTree::From(platformShare.text)},
                   {"shareMedia", ListOrNull(platformShare.media)}})
        .Hearing({.otherMethods = {"shareText", "shareMedia"}})
        .Send(listener);
}

void PlatformHelper::requestUserPermissions(const std::vector<std::string>& requests,
                                            onRequestUserPermissions listener) {
    Call("requestUserPermissions", {{"requests", ListOrNull(requests)}})
        .SendReading(listener, [](auto& tell, const JsonTree& answer) {
            tell(ResultOf(answer), JsonTextsOf(answer["granted"]), JsonTextsOf(answer["denied"]));
        });
}

void PlatformHelper::completeUpdate(int32_t completeState) {
    Call("completeUpdate", {{"completeState", completeState}}).Send();
}

void PlatformHelper::getLaunchParameters(SdkListener<std::string> listener) {
    Call("getLaunchParameters").Send(listener, "parameters");
}

void PlatformHelper::showInAppBrowser(const InAppBrowserParam& param, SdkListener<> listener) {
    // The parameters cross as a text that itself holds JSON, not as a nested object.
    Call("showInAppBrowser", {{"param", ToSdk(param).ToString()}}).Send(listener);
}

void PlatformHelper::showInAppWebView(const InAppWebViewParam& param, SdkListener<> listener) {
    Call("showInAppWebView", {{"param", ToSdk(param).ToString()}}).Send(listener);
}

void PlatformHelper::openBrowser(const OpenBrowserParam& param) {
    Call("openBrowser", {{"url", param.url}, {"useIncognitoMode", param.useIncognitoMode}}).Send();
}

std::string PlatformHelper::saveQrcodeToPng(std::string_view image) {
    const std::string folder = Application::DataFolder(), path = folder + "/ShareImage.png";
    const Picture picture = Draw::Decode(image);
    // The order matters: nothing is saved without a picture, nor without a folder, where the path
    // would be "/ShareImage.png" at the root.
    const bool isSaved = picture && !folder.empty() && Draw::Save(picture, path);
    // Reached whether or not the saving worked, so the decoded picture is released either way.
    Draw::Free(picture);
    return isSaved ? path : "";
}

std::string PlatformHelper::StringToByteArray(std::string_view hex) {
    // "0aff" gives the two bytes 0x0A and 0xFF. The string holds raw bytes and may contain zeros,
    // so use its size, not a terminator.
    if (const auto bytes = FromHex(hex)) return *bytes;
    throw std::invalid_argument("not pairs of hexadecimal digits");
}
