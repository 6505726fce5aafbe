#pragma once

#include <functional>

#include "engine/base/Callback.h"
#include "engine/formats/JsonTree.h"

/// The bridge to the SDK's native layer. It keeps the listeners of calls, and hands each answer to its own. Services
/// use it through SdkCall. It outlives scenes and resets of the kernel.
struct ORLIXEnginePlugin {
    /// Which answers a listener hears.
    struct Hearing {
        /// Each of these "promotionEventType"s once. Without any, the first answer with its id.
        std::vector<std::string_view> events;
        /// Every answer of its operation, whatever the id, until another listener takes its place.
        bool isForGood = false;
        /// What its answer may be called instead.
        std::vector<std::string_view> otherMethods;
    };
    using Handler = std::function<void(const JsonTree& answer)>;

    /// Until then there is no native layer: getters give their defaults, and no listener is ever called.
    static void InitPlugin();
    static bool isAfterSceneLoaded();

    /// The keys that every call begins with.
    static JsonTree createParam(std::string_view className, std::string_view methodName);
    /// Keeps the handler for the answers to this call, and gives its id: 0, 1, 2…
    static int32_t pushHandler(const JsonTree& call, Handler handler, Hearing hearing);
    /// For a service with events of its own: it gets the answers of its class that name an "event", and those that no
    /// listener waits for.
    static void SetEventHandler(std::string_view className, Callback<const JsonTree&> handler);

    /// Null where the native layer answers nothing, or no JSON.
    static JsonTree callNative(const JsonTree& call);
    /// One later answer. What can't be read, or finds no listener of its class and method, is dropped.
    static void callEngine(std::string_view text);
};
