/*
 * Collects the keys of one SDK call, registers its handler if there is one, and passes the call to
 * the native layer. Keys and hearing must be complete before sending, because SendFor reads both.
 */
#include "client/platform/publisher/sdk/SdkCall.h"

ResultAPI ResultOf(const JsonTree& answer) { return ResultAPI::From(answer["resultAPI"]); }

SdkCall::SdkCall(std::string_view className, std::string_view method, Keys keys)
    : _call(ORLIXEnginePlugin::createParam(className, method)), _keys(JsonTree::Object(keys)) {}

SdkCall& SdkCall::With(std::string_view key, JsonTree value) {
    _keys.Set(key, std::move(value));
    return *this;
}

SdkCall& SdkCall::Hearing(ORLIXEnginePlugin::Hearing hearing) {
    _hearing = std::move(hearing);
    return *this;
}

JsonTree SdkCall::SendFor(ORLIXEnginePlugin::Handler handler) {
    // The handler is registered while _call has no keys of the service yet; these are added
    // afterwards, behind the handler's id.
    if (handler) _call.Set("handler", ORLIXEnginePlugin::pushHandler(_call, std::move(handler), _hearing));
    for (const auto& [key, value] : _keys.Members()) _call.Set(key, value);
    return ORLIXEnginePlugin::callNative(_call);
}
