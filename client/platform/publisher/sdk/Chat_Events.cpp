// Events, and the answers to sent messages, carry a "uniqueKey" in place of a listener's id.

#include <mutex>

#include <fmt/core.h>

#include "client/platform/publisher/sdk/Chat.h"
#include "client/platform/publisher/sdk/SdkCall.h"
#include "engine/base/Log.h"
#include "engine/formats/Guid.h"
#include "engine/objects/PerWorld.h"
#include "engine/values/Unicode.h"

namespace orlix {
namespace {

using Call = CallOf<"Chat">;
using Hear = ORLIXEnginePlugin::Handler;
using MethodAndKey = std::pair<std::string, std::string>;

using Hearers = PerWorld<OrderedMap<MethodAndKey, Hear>>;

// Both are keyed by the SDK method and the unique key. An event handler stays until it is removed
// and may hear many events, while a send listener is taken out by the first answer.
Hearers eventHandlers, sendListeners;
std::mutex hearersMutex;  // guards both, since any thread may add and remove; never held while one of them hears

// Both are empty when there is none.

Hear Find(Hearers& hearers, const MethodAndKey& address) {
    // The handler is returned as a copy so that it can run after the lock is released. std::mutex
    // is not recursive, so a handler that adds or removes handlers while it runs must not find it
    // held.
    const std::lock_guard lock(hearersMutex);
    return hearers->ValueOr(address);
}

// Looks up and removes under one lock, so two threads with the same address can't both get the
// listener.
Hear Take(Hearers& hearers, const MethodAndKey& address) {
    const std::lock_guard lock(hearersMutex);
    Hear taken = hearers->ValueOr(address);
    hearers->Remove(address);
    return taken;
}

/// Of handler.
struct Kind {
    // addMethod is sent to the SDK and is also half of the key in eventHandlers, since events come
    // back under that method. removeMethod is sent and nothing more; `name` is for the log.
    std::string_view name, addMethod, removeMethod;
};
constexpr Kind kConnection{"Connection", "addConnectionListener", "removeConnectionListener"},
    kChannel{"Channel", "addChannelListener", "removeChannelListener"},
    kDirectMessage{"DirectMessage", "addDirectMessageListener", "removeDirectMessageListener"},
    kUser{"User", "addUserListener", "removeUserListener"},
    kCustomData{"CustomData", "addCustomDataListener", "removeCustomDataHandler"};

// For kDirectMessage with a key that nobody has registered, this writes
// "handleEventForDirectMessageHandler directMessageHandler not exist".
void LogUnheard(const Kind& kind, const JsonTree& event) {
    const std::string variable = ToLower(kind.name.substr(0, 1)).append(kind.name.substr(1));
    const std::string reason = event["uniqueKey"].IsNull() ? "uniqueKey is null." : variable + "Handler not exist";
    Log::Info(fmt::format("handleEventFor{}Handler {}", kind.name, reason));
}

// Receives what the SDK sends by unique key and routes it. Without an event name it is the answer
// to a sent message and goes to the listener that Send kept; with one it goes to the handler that
// Add kept. An answer that finds no listener is dropped quietly, because messages may be sent
// without one.
void executeEngine(const JsonTree& answer) {
    const MethodAndKey address{answer["method"].AsText(), answer["uniqueKey"].AsText()};
    if (answer["event"].AsText().empty()) {
        if (const Hear listener = Take(sendListeners, address)) listener(answer);
        return;
    }
    const Hear handler = Find(eventHandlers, address);
    // A null key is refused even if the lookup found something: the address holds the key as text,
    // where null may look like a real key.
    if (handler && !answer["uniqueKey"].IsNull()) return handler(answer);
    // Reached when nobody could hear the event. A method that belongs to none of the five kinds is
    // passed over without a log line.
    for (const Kind& kind : {kConnection, kChannel, kDirectMessage, kUser, kCustomData}) {
        if (kind.addMethod == address.first) LogUnheard(kind, answer);
    }
}

// An entry with the same method and key is replaced, so adding a second handler under a used key
// silences the first.
void Keep(Hearers& hearers, std::string_view method, std::string_view uniqueKey, Hear hear) {
    // Done at each Keep, before the caller sends anything, so no separate setup is needed for
    // answers to arrive.
    ORLIXEnginePlugin::SetEventHandler("Chat", executeEngine);
    const std::lock_guard lock(hearersMutex);
    (*hearers)[MethodAndKey(method, uniqueKey)] = std::move(hear);
}

// With a listener, the call carries a random key by which executeEngine finds it again. Without
// one, no key is made and nothing is kept.
template <class Params> void Send(std::string_view method, const Params& params, const SdkListener<Params>& listener) {
    Call call(method, {{"params", ToSdk(params).ToString()}});
    if (listener) {
        const std::string uniqueKey = Guid::Random().ToDigits();
        // Kept before the call is sent, or a quick answer could find no listener. The lambda
        // copies listener and params, as the references may be gone when the answer comes.
        Keep(sendListeners, method, uniqueKey, [=](const JsonTree& answer) { listener(ResultOf(answer), params); });
        call.With("uniqueKey", uniqueKey);
    }
    call.Send();
}

// The handler stays on this side and the SDK gets just the key. It is kept first so that an event
// right after the call already finds it.
void Add(const Kind& kind, std::string_view uniqueKey, Hear handler) {
    Keep(eventHandlers, kind.addMethod, uniqueKey, std::move(handler));
    Call(kind.addMethod, {{"uniqueKey", uniqueKey}}).Send();
}

void Remove(const Kind& kind, std::string_view uniqueKey) {
    // Looked up by addMethod, since that is what Add kept it under. If the key is unknown, the SDK
    // is not called at all.
    if (!Take(eventHandlers, MethodAndKey(kind.addMethod, uniqueKey)))
        return Log::Info(fmt::format("remove{}Handler uniqueKey not exist. {}", kind.name, uniqueKey));
    Call(kind.removeMethod, {{"uniqueKey", uniqueKey}}).Send();
}

/// If the event has this name, the callback gets what it holds under the key.
template <class T> void On(const JsonTree& event, const char* name, const Callback<const T&>& tell, const char* key) {
    // The record is read only when the name matches, so a handler can list several of these in a
    // row, each with its own type and key.
    if (event["event"] == name) tell(FromSdk<T>(event[key]));
}

// Shared by the answer to reconnect and the "onReconnected" event, which carry the same two lists.
void TellReconnected(const SdkListener<ChannelIds, ChannelIds>& tell, const JsonTree& answer) {
    tell(ResultOf(answer), JsonTextsOf(answer["channelIds"]), JsonTextsOf(answer["failChannelIds"]));
}

}  // namespace

void Chat::reconnect(SdkListener<ChannelIds, ChannelIds> listener) {
    Call("reconnect").SendReading(listener, TellReconnected);
}

void Chat::sendMessage(const ChannelSendMessageParams& param, SdkListener<ChannelSendMessageParams> listener) {
    Send("sendMessageWithChannelSendMessageParams", param, listener);
}

void Chat::sendMessage(const DirectSendMessageParams& param, SdkListener<DirectSendMessageParams> listener) {
    Send("sendMessageWithDirectSendMessageParams", param, listener);
}

void Chat::addConnectionHandler(std::string_view uniqueKey, ConnectionHandler handler) {
    // The handler is captured by value, and that copy lives in eventHandlers until it is removed
    // or replaced.
    Add(kConnection, uniqueKey, [handler](const JsonTree& event) {
        if (event["event"] == "onConnected") handler.OnConnected();
        if (event["event"] == "onReconnectStarted") handler.OnReconnectStarted();
        if (event["event"] == "onReconnected") TellReconnected(handler.OnReconnected, event);
        if (event["event"] == "onDisconnected") handler.OnDisconnected();
    });
}

void Chat::addChannelHandler(std::string_view uniqueKey, ChannelHandler handler) {
    Add(kChannel, uniqueKey, [handler](const JsonTree& event) {
        On(event, "onEnteredMember", handler.OnEnteredMember, "member");
        On(event, "onExitedMember", handler.OnExitedMember, "member");
        On(event, "onDeletedChannel", handler.OnDeletedChannel, "channel");
        On(event, "onNoticeMessage", handler.OnNoticeMessage, "message");
        On(event, "onChannelMessage", handler.OnChannelMessage, "message");
        On(event, "onAddReaction", handler.OnAddReaction, "reaction");
        On(event, "onRemoveReaction", handler.OnRemoveReaction, "reaction");
    });
}

void Chat::addDirectMessageHandler(std::string_view uniqueKey, DirectMessageHandler handler) {
    Add(kDirectMessage, uniqueKey,
        [handler](const JsonTree& event) { On(event, "onDirectMessage", handler.OnDirectMessage, "message"); });
}

// Direct messages are heard here as well as in a DirectMessageHandler. Both can use the same
// unique key, as their add methods differ.
void Chat::addUserHandler(std::string_view uniqueKey, UserHandler handler) {
    Add(kUser, uniqueKey, [handler](const JsonTree& event) {
        On(event, "onDirectMessage", handler.OnDirectMessage, "message");
        On(event, "onNoticeMessage", handler.OnNoticeMessage, "message");
    });
}

void Chat::addCustomDataHandler(std::string_view uniqueKey, CustomDataHandler handler) {
    Add(kCustomData, uniqueKey,
        [handler](const JsonTree& event) { On(event, "onCustomData", handler.OnCustomData, "data"); });
}

// Each remove reaches its own kind alone: a key used for both a user and a channel handler has to
// be removed twice.
void Chat::removeConnectionHandler(std::string_view uniqueKey) { Remove(kConnection, uniqueKey); }
void Chat::removeChannelHandler(std::string_view uniqueKey) { Remove(kChannel, uniqueKey); }
void Chat::removeDirectMessageHandler(std::string_view uniqueKey) { Remove(kDirectMessage, uniqueKey); }
void Chat::removeUserHandler(std::string_view uniqueKey) { Remove(kUser, uniqueKey); }
void Chat::removeCustomDataHandler(std::string_view uniqueKey) { Remove(kCustomData, uniqueKey); }

}  // namespace orlix
