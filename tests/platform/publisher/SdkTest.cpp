/*
 * Carries an SDK test from call to listener. A call is recorded as JSON in sent, Answer builds a
 * reply to it and queues it in later, and the next frame takes it from there to the listener,
 * whose arguments the ear writes down as text. The local fixture has no script; it rebuilds the
 * world around a device that stays.
 */
#include "tests/platform/publisher/SdkTest.h"

#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "engine/content/Content.h"
#include "engine/templates/Scene.h"
#include "engine/values/Strings.h"

static std::string OperationOf(const JsonTree& call) { return call["class"].AsText() + "." + call["method"].AsText(); }

ScriptedSdk::ScriptedSdk() { ORLIXEnginePlugin::InitPlugin(); }

std::string ScriptedSdk::callNative(std::string_view call) {
    sent.emplace_back(call);
    return returns.ValueOr(OperationOf(JsonTree::Parse(call)));
}

// A position marks what has been taken, and sent itself is not emptied, because Answer still looks
// up the handler of a call there.
std::vector<std::string> ScriptedSdk::TakeCalls() {
    std::vector<std::string> calls;
    for (; _taken < sent.size(); ++_taken) {
        const JsonTree call = JsonTree::Parse(sent[_taken]);
        OrderedMap<std::string, JsonTree> own = call.Members();
        for (const char* key : {"targetObject", "class", "method", "platform", "handler"}) own.Remove(key);
        calls.push_back(OperationOf(call) + (own.empty() ? "" : " " + JsonTree::From(own).ToString()));
    }
    return calls;
}

// Searches from the newest call back, so a repeated operation is answered for its latest listener.
// The given keys are set last and can replace the usual ones, even the method or the handler.
void ScriptedSdk::Answer(std::string_view operation, std::string_view keys, const ResultAPI& result) {
    for (auto text = sent.rbegin(); text != sent.rend(); ++text) {
        const JsonTree call = JsonTree::Parse(*text);
        if (OperationOf(call) != operation) continue;
        JsonTree own, answer = JsonTree::Object({{"class", call["class"]},
                                                 {"method", call["method"]},
                                                 {"handler", call["handler"]},
                                                 {"resultAPI", result.toJson()}});
        EXPECT_TRUE(JsonTree::Parse(keys, own)) << keys;
        for (const auto& [key, value] : own.Members()) answer.Set(key, value);
        return later.push_back(answer.ToString());
    }
    ADD_FAILURE() << operation << " was never called";
}

std::string SdkEar::Shown(const ResultAPI& result) {
    const int32_t errorCode = int32_t(result.errorCode), code = int32_t(result.code);
    return errorCode == 0 && code == 0 ? "ok" : std::to_string(errorCode) + "/" + std::to_string(code);
}

std::string SdkEar::Shown(const std::vector<ResultAPI>& results) {
    std::vector<std::string> texts;
    for (const ResultAPI& result : results) texts.push_back(Shown(result));
    return "[" + Join(texts, ",") + "]";
}

void SdkEar::Hear(std::initializer_list<std::string> arguments) {
    if (!_heard.empty()) _heard += '\n';
    _heard += Join(arguments, " ");
}

void SdkTest::Check(std::initializer_list<Case> cases) {
    for (const Case& each : cases) {
        each.call();
        // Stops at the first mismatch, since the answer below needs the call to have been made.
        ASSERT_THAT(sdk.TakeCalls(), testing::ElementsAre(each.sent));
        // The operation is the text before the first space; without a space, find gives npos and
        // the whole text is taken.
        sdk.Answer(each.sent.substr(0, each.sent.find(' ')), each.answer);
        Step();
        EXPECT_EQ(ear.Take(), each.heard) << each.sent;
    }
}

void LocalSdkTest::Restart() {
    // Destroys the old world before building the new one; the device is another member and keeps
    // its contents.
    world.emplace();
    Content::Put("scenes/Nothing.txt", "Nothing");
    Scene::Load("Nothing");
    ORLIXEnginePlugin::InitPlugin();
    // Runs one frame and drops what was heard, so a test starts with an empty ear.
    Heard();
}

std::string LocalSdkTest::Heard(double seconds) {
    world->Step(seconds);
    return ear.Take();
}
