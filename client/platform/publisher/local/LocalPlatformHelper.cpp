// All three browsers are the machine's own, and every permission is granted.

#include "client/platform/publisher/local/LocalSdk.h"
#include "engine/device/Device.h"

namespace {

using ErrorCode = ResultAPI::ErrorCode;
using Code = ResultAPI::Code;

void Share(LocalCall& call) {
    if (!call["shareMedia"].IsNull()) return call.Fail(ErrorCode::NOT_SUPPORTED, Code::PlatformHelperNotSupported);
    Device::Share(call["shareSubject"].AsText(), call["shareText"].AsText());
}

void RequestUserPermissions(LocalCall& call) {
    if (call["requests"].IsNull()) return call.Fail(ErrorCode::INVALID_PARAM, Code::PlatformHelperEmptyPermissions);
    call.Answer({{"granted", call["requests"]}, {"denied", JsonTree::List()}});
}

void Open(LocalCall& call, const JsonTree& url) {
    if (!Device::OpenAddress(url.AsText())) call.Fail(ErrorCode::INVALID_PARAM, Code::PlatformHelperInvalidParam);
}

void ShowInApp(LocalCall& call) { Open(call, JsonTree::Parse(call["param"].AsText())["url"]); }

constexpr LocalService::Operation kOperations[] = {
    {"share", Share},
    {"requestUserPermissions", RequestUserPermissions},
    {"completeUpdate"},
    {"getLaunchParameters"},
    {"showInAppBrowser", ShowInApp},
    {"showInAppWebView", ShowInApp},
    {"openBrowser", [](LocalCall& call) { Open(call, call["url"]); }},
};
const LocalService kService("PlatformHelper", kOperations);

}  // namespace
