#pragma once

#include "client/platform/publisher/sdk/NativeLayer.h"
#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/device/Outside.h"
#include "engine/formats/JsonTree.h"
#include "tests/support/TestDevice.h"
#include "tests/support/WorldTest.h"

/// Plays the native layer while it lives. It needs a World, and starts the bridge.
class ScriptedSdk : public NativeLayer {
public:
    ScriptedSdk();

    /// The calls since the last time, without the keys that all have: `Push.unregisterLocalPush {"noticeID":7}`.
    std::vector<std::string> TakeCalls();
    /// Answers the latest call of "Push.getRemotePush" in the next frame, with these keys beside the usual ones.
    void Answer(std::string_view operation, std::string_view keys = "{}", const ResultAPI& result = {});

    std::string callNative(std::string_view call) override;
    std::vector<std::string> TakeAnswers() override { return std::exchange(later, {}); }

    std::vector<std::string> sent;                 // every call, as it has crossed
    OrderedMap<std::string, std::string> returns;  // the immediate answers, by operation
    std::vector<std::string> later;                // what crosses in the next frame

private:
    size_t _taken = 0;
    Replacement<NativeLayer> _replacement{*this};
};

/// A listener of any operation, which writes down what it hears: `ear.Any()`.
class SdkEar : public Tracked {
public:
    struct AnyListener {
        SdkEar* ear;
        template <class... Args> operator Callback<Args...>() const {
            return {ear, [ear = ear](Args... args) { ear->Hear({Shown(args)...}); }};
        }
    };

    AnyListener Any() { return {this}; }
    /// Its arguments as JSON with spaces between, and a line for each time. A result is "ok" or "errorCode/code".
    std::string Take() { return std::exchange(_heard, {}); }

private:
    static std::string Shown(const ResultAPI& result);
    static std::string Shown(const std::vector<ResultAPI>& results);
    template <class T> static std::string Shown(const T& value) { return JsonTree::From(value).ToString(); }
    void Hear(std::initializer_list<std::string> arguments);

    std::string _heard;
};

/// For the services of the SDK, against a scripted native layer.
class SdkTest : public WorldTest {
protected:
    struct Case {
        std::function<void()> call;
        std::string sent;           // as TakeCalls gives it
        std::string answer = "{}";  // its own keys
        std::string heard;          // as SdkEar gives it; empty for a call without a listener
    };

    /// Makes each call, answers it with success, and compares.
    void Check(std::initializer_list<Case> cases);
    SdkEar::AnyListener Listener() { return ear.Any(); }

    TestDevice device;
    ScriptedSdk sdk;
    SdkEar ear;
};

/// For the services of the SDK, against the local native layer.
class LocalSdkTest : public testing::Test {
protected:
    LocalSdkTest() { Restart(); }

    /// A new run of the program on the same device.
    void Restart();
    SdkEar::AnyListener Listener() { return ear.Any(); }
    /// What the listeners hear within the next frame, which takes so long.
    std::string Heard(double seconds = 0.02);

    TestDevice device;
    std::optional<World> world;
    SdkEar ear;
};
