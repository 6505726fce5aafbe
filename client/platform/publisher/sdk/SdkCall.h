#pragma once

#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "client/platform/publisher/sdk/ResultAPI.h"
#include "client/platform/publisher/sdk/SdkRecords.h"

/// A failure where the answer has none.
ResultAPI ResultOf(const JsonTree& answer);

/// One call of a service, for the sources of services. Without a listener it carries no id, and nobody hears its
/// answer.
///
///     using Call = CallOf<"Push">;
///     Call("unregisterLocalPush", {{"noticeID", id}}).Send();
///     Call("getZone").Send()["getZone"].AsText();
///     Call("getRemotePush").Send(listener, "remotePush");
///     Call("showInAppMessages").SendReading(listener, [](auto& tell, const JsonTree& answer) { tell(…); });
class SdkCall {
public:
    using Keys = std::initializer_list<std::pair<std::string_view, JsonTree>>;

    SdkCall(std::string_view className, std::string_view method, Keys keys = {});

    /// One more key, behind the others.
    SdkCall& With(std::string_view key, JsonTree value);
    /// Its listener hears more than the first answer.
    SdkCall& Hearing(ORLIXEnginePlugin::Hearing hearing);

    /// Gives the immediate answer.
    JsonTree Send() { return SendFor(nullptr); }

    /// The listener gets the result, and for each further argument what FromSdk reads under the key in that place.
    template <class... Payload>
    JsonTree Send(const SdkListener<Payload...>& listener, std::conditional_t<true, const char*, Payload>... keys) {
        return SendReading(listener, [keys...](auto& tell, const JsonTree& answer) {
            tell(ResultOf(answer), FromSdk<Payload>(answer[keys])...);
        });
    }

    /// For other shapes: `read(listener, answer)` calls the listener, or doesn't.
    template <class... Args, class Read> JsonTree SendReading(const Callback<Args...>& listener, Read read) {
        if (!listener) return Send();
        return SendFor([listener, read](const JsonTree& answer) { read(listener, answer); });
    }

private:
    JsonTree SendFor(ORLIXEnginePlugin::Handler handler);

    JsonTree _call, _keys;
    ORLIXEnginePlugin::Hearing _hearing;
};

/// A service's name as the argument of a template.
template <size_t kSize> struct ServiceName {
    char text[kSize];
    consteval ServiceName(const char (&name)[kSize]) {
        for (size_t i = 0; i < kSize; ++i) text[i] = name[i];
    }
};

template <ServiceName kName> struct CallOf : SdkCall {
    explicit CallOf(std::string_view method, Keys keys = {}) : SdkCall(kName.text, method, keys) {}
};
