/*
 * Carries calls to the SDK's native layer and leads its answers back to their listeners. What a
 * getter reads comes back from callNative at once; later answers are fetched by SdkAnswerPump,
 * parsed in callEngine and matched in popHandler. That search tries the listeners kept for good,
 * then the one waiting under the answer's id, then the event handler of the class. InitPlugin has
 * to run first, since without the pump nothing is sent and nothing is fetched.
 */
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"

#include <algorithm>
#include <mutex>

#include "client/platform/publisher/sdk/NativeLayer.h"
#include "engine/base/Log.h"
#include "engine/device/Outside.h"
#include "engine/objects/Component.h"
#include "engine/objects/PerWorld.h"
#include "engine/templates/Scene.h"
#include "engine/values/Unicode.h"

/// Brings the native layer's later answers into the frame.
class SdkAnswerPump : public Component {
public:
    // Walks a list that has already left the native layer, so calls made by a listener can't
    // disturb the walk.
    void OnFrame() override {
        for (const std::string& answer : Outside<NativeLayer>().TakeAnswers()) {
            try {
                ORLIXEnginePlugin::callEngine(answer);
            } catch (...) {
                Log::Caught("ORLIXEnginePlugin", "callEngine");  // and the other listeners still hear theirs
            }
        }
    }

    FIELDS(SdkAnswerPump);
};
COMPONENT(SdkAnswerPump);

namespace {

constexpr char kTargetObject[] = "ORLIXEnginePlugin", kPlatform[] = "engine";
constexpr char kMutedClass[] = "SocialGoogle";  // its answers use their listeners up, and tell them nothing

using Handler = ORLIXEnginePlugin::Handler;
using Operation = std::pair<std::string, std::string>;  // class and method

struct Waiting {
    Operation operation;
    Handler handler;
    // Views, not copies: the texts must outlive the wait, as string literals do.
    std::vector<std::string_view> eventsToCome, otherMethods;
};

struct Bridge {
    Ref<SdkAnswerPump> pump;
    int32_t handlerId = 0;
    OrderedMap<int32_t, Waiting> waiting;
    OrderedMap<Operation, Handler> keptForGood;
    OrderedMap<std::string, Callback<const JsonTree&>> eventHandlers;  // by class
};
PerWorld<Bridge> bridge;
std::mutex eventHandlersMutex;  // guards those alone, since their services may be called on any thread

Operation OperationOf(const JsonTree& json) { return {json["class"].AsText(), json["method"].AsText()}; }

// Copies the handler under the lock and lets go before anyone calls it. A handler may therefore
// call SetEventHandler itself without locking the mutex twice.
Handler EventHandlerOf(const std::string& className) {
    const std::lock_guard lock(eventHandlersMutex);
    return bridge->eventHandlers.ValueOr(className);
}

/// A copy, since a listener may make calls that change the tables. Empty when nobody shall hear the answer.
Handler popHandler(const JsonTree& answer) {
    const Operation operation = OperationOf(answer);
    // Comes before any look at the id, so a kept listener hears its operation even when the answer
    // carries another id or none.
    if (const Handler* kept = bridge->keptForGood.Find(operation)) return *kept;

    // Ids count up from 0, so -1 for a missing one finds no entry.
    const int32_t id = answer["handler"].AsInt(-1);
    Waiting* const waiting = bridge->waiting.Find(id);
    // An answer that names an "event" goes to the class's handler even if its id is waiting, and
    // that entry stays in the table.
    if (!waiting || waiting->operation.first != operation.first || !answer["event"].AsText().empty())
        return EventHandlerOf(operation.first);

    // A call of "share", for example, may be answered as "shareText".
    const bool isItsAnswer =
        waiting->operation == operation || std::ranges::count(waiting->otherMethods, operation.second) != 0;
    const Handler handler = isItsAnswer ? waiting->handler : nullptr;
    if (!waiting->eventsToCome.empty()) {
        const std::string event = ToUpper(answer["promotionEventType"].AsText());
        // With OPEN and CLOSE to come, "open" is erased and heard, and CLOSE keeps the entry
        // alive. A second "open" erases nothing and is dropped.
        if (!handler || std::erase(waiting->eventsToCome, event) == 0) return nullptr;
    }
    if (waiting->eventsToCome.empty()) bridge->waiting.Remove(id);
    return handler;
}

}  // namespace

void ORLIXEnginePlugin::InitPlugin() {
    // A second call changes nothing, so answers are never fetched by two pumps.
    if (bridge->pump) return;
    const Ref<GameObject> object = GameObject::Create(kTargetObject);
    // Without this the pump would go with its scene, and later answers would stay unfetched.
    Scene::Keep(object);
    bridge->pump = object->AddComponent<SdkAnswerPump>();
}

bool ORLIXEnginePlugin::isAfterSceneLoaded() { return !Scene::Name().empty(); }

JsonTree ORLIXEnginePlugin::createParam(std::string_view className, std::string_view methodName) {
    return JsonTree::Object(
        {{"targetObject", kTargetObject}, {"class", className}, {"method", methodName}, {"platform", kPlatform}});
}

int32_t ORLIXEnginePlugin::pushHandler(const JsonTree& call, Handler handler, Hearing hearing) {
    // Counts up for kept listeners too, so every call gets a number of its own.
    const int32_t id = bridge->handlerId++;
    if (hearing.isForGood) {
        bridge->keptForGood[OperationOf(call)] = std::move(handler);
    } else {
        bridge->waiting.Add(
            id, {OperationOf(call), std::move(handler), std::move(hearing.events), std::move(hearing.otherMethods)});
    }
    return id;
}

void ORLIXEnginePlugin::SetEventHandler(std::string_view className, Callback<const JsonTree&> handler) {
    const std::lock_guard lock(eventHandlersMutex);
    bridge->eventHandlers[className] = std::move(handler);
}

JsonTree ORLIXEnginePlugin::callNative(const JsonTree& call) {
    return bridge->pump ? JsonTree::Parse(Outside<NativeLayer>().callNative(call.ToString())) : JsonTree();
}

void ORLIXEnginePlugin::callEngine(std::string_view text) {
    const JsonTree answer = JsonTree::Parse(text);
    const Handler handler = popHandler(answer);
    if (handler && answer["class"].AsText() != kMutedClass) handler(answer);
}
