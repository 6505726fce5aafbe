#pragma once

#include <functional>
#include <span>

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/formats/JsonTree.h"

/// What goes wrong with an operation. One that fails or is cancelled changes nothing.
struct SdkFault {
    ResultAPI::ErrorCode errorCode = ResultAPI::ErrorCode::SUCCESS;  // any other ends it with this and `code`
    ResultAPI::Code code = ResultAPI::Code::CommonUnknown;
    bool isCancelled = false;  // by the player, with the service's own code for that
    double delay = 0;          // of its answers, in real seconds
    bool answersTwice = false;
    int32_t times = 1;  // how many calls it befalls

    FIELDS(SdkFault, errorCode, code, isCancelled, delay, answersTwice, times);
};

/// The native layer for one machine.
struct LocalSdk {
    /// "IAPV4.purchase". Several faults of one operation befall its calls in turn.
    static void Inject(std::string_view operation, SdkFault fault);

    /// What a service keeps across restarts, in the data folder. Null at first.
    static JsonTree Kept(std::string_view service, std::string_view key);
    static void Keep(std::string_view service, std::string_view key, JsonTree value);

    /// Of who is signed in; 0 for nobody.
    static int64_t PlayerId();
    /// What the game has told Configuration in this run, by the key of that call: "setZone", "appKey".
    static JsonTree Setting(std::string_view key);
};

/// One call, as its operation sees it. One that says nothing has succeeded, and has brought nothing.
class LocalCall {
public:
    using Keys = std::initializer_list<std::pair<std::string_view, JsonTree>>;

    explicit LocalCall(JsonTree call) : _call(std::move(call)) {}

    const JsonTree& operator[](std::string_view key) const { return _call[key]; }

    /// At once, for a getter.
    void Return(Keys keys) { _returned = JsonTree::Object(keys); }
    /// In a later frame, with the call's class, method and id, unless the keys name others. It may be said again.
    void Answer(Keys keys = {}, const ResultAPI& result = {});
    void Fail(ResultAPI::ErrorCode errorCode, ResultAPI::Code code, Keys keys = {});
    /// For a call whose listener waits for what may never happen.
    void LeaveUnanswered() { _isAnswered = true; }
    /// For a call that waits for the player. Whoever asks him says whether he agrees: the call then goes on so, else it
    /// is cancelled.
    std::function<void(bool isYes)> WhenAgreed(void (*goOn)(LocalCall& call));
    /// For a call that shows what he can only close. Without more to say, it has succeeded.
    std::function<void(bool)> WhenClosed(void (*goOn)(LocalCall& call) = [](LocalCall&) {});

    /// Those of LocalSdk, for the call's own service.
    JsonTree Kept(std::string_view key) const { return LocalSdk::Kept(_call["class"].AsText(), key); }
    void Keep(std::string_view key, JsonTree value) const {
        LocalSdk::Keep(_call["class"].AsText(), key, std::move(value));
    }

private:
    friend class LocalNativeLayer;

    SdkFault _fault;
    ResultAPI::Code _cancelCode = ResultAPI::Code::CommonUnknown;
    JsonTree _call, _returned = JsonTree::Object();
    std::vector<JsonTree> _answers;
    bool _isAnswered = false;
};

/// Adds a service's half, by one constant in its own source. An operation that nobody has added fails as unsupported.
struct LocalService {
    struct Operation {
        std::string_view method;
        void (*run)(LocalCall& call) = nullptr;  // none: it only succeeds
    };

    LocalService(std::string_view className, std::span<const Operation> operations,
                 ResultAPI::Code cancelCode = ResultAPI::Code::CommonUnknown);
};
