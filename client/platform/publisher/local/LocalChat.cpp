// A chat in which the player is alone, and which forgets all at the end of the run. Translations are the text itself.

#include <algorithm>

#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/ChatRecords.h"
#include "client/platform/publisher/sdk/SdkRecords.h"
#include "engine/objects/PerWorld.h"
#include "engine/values/OrderedSet.h"

namespace {

using namespace orlix;
using ErrorCode = ResultAPI::ErrorCode;
using Code = ResultAPI::Code;

struct Room {
    // memberCount is 1 while he is inside and 0 once he has left. The room itself stays until it
    // is deleted.
    Channel channel;  // its one member is the player
    std::string password;
    std::vector<ChannelMessage> history;
};

struct Run {
    bool isConnected = false;
    OrderedMap<std::string, Room> rooms;                            // by channel id
    OrderedMap<std::string, OrderedSet<std::string>> listenerKeys;  // by the method that has added them
    OrderedSet<int64_t> blocked;
    // Counts over all rooms, so a message id occurs once in a run.
    int64_t messageCount = 0;
};
PerWorld<Run> run;

// The records come as JSON text within the call's own JSON, so they have to be parsed once more.
JsonTree Unpacked(const LocalCall& call, std::string_view key) { return JsonTree::Parse(call[key].AsText()); }

void Refuse(LocalCall& call) { call.Fail(ErrorCode::INVALID_PARAM, Code::ChatInvalidParam); }

/// Answers the call, and then tells the listeners of one kind.
void AnswerAndRaise(LocalCall& call, const char* method, const char* event, const char* key = "data",
                    const JsonTree& value = {}) {
    // The plain answer goes out first, then one more for each listener, told apart by uniqueKey:
    // two listeners make three answers to one call. Without listeners of that kind only the first
    // is given.
    call.Answer({{"type", call["type"]}});
    for (const std::string& uniqueKey : run->listenerKeys.ValueOr(method))
        call.Answer({{"method", method}, {"event", event}, {"uniqueKey", uniqueKey}, {key, value}});
}

void AnswerAndRaiseInChannel(LocalCall& call, const char* event, const char* key, const JsonTree& value) {
    AnswerAndRaise(call, "addChannelListener", event, key, value);
}

// Files the key under the name of the called method, which is where AnswerAndRaise looks it up. As
// the keys form a set, adding one twice still raises each event once for it.
void AddListener(LocalCall& call) { run->listenerKeys[call["method"].AsText()].Add(call["uniqueKey"].AsText()); }

// The call carries the name of the removing method, so the name under which the key was added has
// to be passed in.
void RemoveListener(LocalCall& call, const char* addMethod) {
    run->listenerKeys[addMethod].Remove(call["uniqueKey"].AsText());
}

template <bool kIsConnected> void SetConnected(LocalCall& call) {
    // Set before the listeners are told, so that one which asks at once finds the new state. The
    // rooms stay as they are: a disconnected player has not left them.
    run->isConnected = kIsConnected;
    AnswerAndRaise(call, "addConnectionListener", kIsConnected ? "onConnected" : "onDisconnected");
}

void Reconnect(LocalCall& call) {
    run->isConnected = true;
    // Tells no connection listener, unlike connect. The answer names the rooms in which the player
    // still is.
    JsonTree entered = JsonTree::List();
    for (const auto& [id, room] : run->rooms) {
        if (room.channel.memberCount != 0) entered.Add(id);
    }
    call.Answer({{"channelIds", entered}});
}

template <auto kRun> void Connected(LocalCall& call) {
    run->isConnected ? kRun(call) : call.Fail(ErrorCode::NETWORK, Code::ChatNotConnected);
}

/// A call names its channel in one of three places.
template <auto kRun> void FindRoom(LocalCall& call) {
    // The channelId of the call itself wins. Otherwise it is taken from the record under
    // "channel", or from "params" where there is no such record.
    const std::string inRecord = Unpacked(call, call["channel"].IsNull() ? "params" : "channel")["channelId"].AsText();
    Room* const room = run->rooms.Find(call["channelId"].AsText(inRecord));
    room ? kRun(call, *room) : Refuse(call);
}
// The connection is tested before the room is sought, so a disconnected call fails with NETWORK
// even if its channel does not exist.
template <auto kRun> constexpr auto InRoom = Connected<FindRoom<kRun>>;

void CreateChannel(LocalCall& call) {
    const JsonTree params = Unpacked(call, "params");
    Room room{ReadFields<Channel>(params), params["password"].AsText()};
    // Set after the fields are read, so the call can't choose another owner or count. The player
    // is inside at once and need not enter his own room.
    room.channel.owner = std::to_string(LocalSdk::PlayerId());
    room.channel.memberCount = 1;
    // A channel without an id is refused, and so is one whose id is taken. Creating a channel
    // raises no event.
    if (room.channel.channelId.empty() || !run->rooms.Add(room.channel.channelId, room)) Refuse(call);
}

void DeleteChannel(LocalCall& call, Room& room) {
    // Takes the id before Remove ends the room. The reference is dead after that, so nothing below
    // may use it.
    const DeletedChannel deleted{room.channel.channelId};
    run->rooms.Remove(deleted.channelId);
    AnswerAndRaiseInChannel(call, "onDeletedChannel", "channel", ToSdk(deleted));
}

template <bool kEnters> void Pass(LocalCall& call, Room& room) {
    // Leaving asks for no password. It is read here just as CreateChannel reads it, so a room made
    // without one lets in a call without one.
    if (kEnters && Unpacked(call, "params")["password"].AsText() != room.password) return Refuse(call);
    // Set and not counted, so entering twice still leaves one member.
    room.channel.memberCount = kEnters ? 1 : 0;
    const EnteredMember member{room.channel.channelId, LocalSdk::PlayerId()};
    AnswerAndRaiseInChannel(call, kEnters ? "onEnteredMember" : "onExitedMember", "member", ToSdk(member));
}

void GetChannels(LocalCall& call) {
    const auto wanted = ReadFields<GetChannelsParams>(Unpacked(call, "params"));
    // The size is a divisor below, so 0 must not get through.
    if (wanted.pageSize < 1) return Refuse(call);
    JsonTree channels = JsonTree::List();
    ChannelPage page{wanted.pageSize, wanted.pageNumber};
    for (const auto& [id, room] : run->rooms) {
        // NONE fits each type, and an empty id or name fits each room, since any text starts with
        // the empty one.
        const bool isWanted = (wanted.type == ChannelType::NONE || wanted.type == room.channel.type) &&
                              id.starts_with(wanted.channelId) &&
                              room.channel.channelName.starts_with(wanted.channelName);
        if (!isWanted) continue;
        // Divides the number of matches before this one. With a size of 2, the first three matches
        // give 0/2+1 = 1, 1/2+1 = 1 and 2/2+1 = 2. After the loop, totalPages is thus the page of
        // the last match.
        page.totalPages = page.totalElements++ / page.size + 1;
        // Pages count from 1. Matches on other pages are counted but not listed, so the loop has
        // to run to the end for the totals.
        if (page.totalPages == page.currentPage) channels.Add(ToSdk(room.channel));
    }
    call.Answer({{"channels", channels}, {"channelPage", ToSdk(page)}});
}

void GetChannelsByUser(LocalCall& call) {
    JsonTree channels = JsonTree::List();
    for (const auto& [id, room] : run->rooms) {
        if (room.channel.memberCount != 0) channels.Add(ToSdk(room.channel));
    }
    call.Answer({{"channels", channels}});
}

void GetChannelInfo(LocalCall& call, Room& room) {
    // As long as memberCount says: the player once, or nobody after he has left.
    const std::vector<Member> members(size_t(room.channel.memberCount), {LocalSdk::PlayerId()});
    call.Answer({{"channel", ToSdk(room.channel)}, {"members", ToSdk(members)}});
}

void SendToChannel(LocalCall& call, Room& room) {
    if (room.channel.memberCount == 0) return Refuse(call);
    auto message = ChannelMessage::From(Unpacked(call, "params"));
    // The id, the sender and the channel are set after the record is read, so whatever the call
    // says about them is overwritten.
    message.messageId = std::to_string(++run->messageCount);
    message.from = LocalSdk::PlayerId();
    message.to = room.channel.channelId;
    // Where no history is allowed, the listeners still get the message, but Query and React can't
    // find it later.
    if (room.channel.chatHistoryAllowed) room.history.push_back(message);
    AnswerAndRaiseInChannel(call, "onChannelMessage", "message", ToSdk(message));
}

/// Around the message that is named, or before the end.
void Query(LocalCall& call, Room& room) {
    const auto wanted = ReadFields<ChannelMessageListQueryParams>(Unpacked(call, "params"));
    const auto begin = room.history.begin(), end = room.history.end();
    // Gives the end if no message has that id, and then only earlier messages are returned.
    const auto named = std::ranges::find(room.history, wanted.messageId, &ChannelMessage::messageId);
    const auto first = named - std::clamp<ptrdiff_t>(wanted.prevSize, 0, named - begin);
    // The 1 is for the named message itself. With the messages 1 to 5, the name 3 and both sizes
    // 1, the range is 2, 3, 4, the next id is 5 and the previous one is 1. Without a name only 5
    // is returned. The clamps turn negative sizes into 0 and keep large ones within the history.
    const auto last = named + std::clamp<ptrdiff_t>(wanted.nextSize + ptrdiff_t(1), 0, end - named);
    // The range is half open: last is already the message after it, and first[-1] the one before.
    // Each is read only where it exists.
    const ChannelMessageListQueryResponse response{last != end,
                                                   last != end ? last->messageId : "",
                                                   first != begin,
                                                   first != begin ? first[-1].messageId : "",
                                                   {first, last}};
    call.Answer({{"response", ToSdk(response)}});
}

template <bool kAdds> void React(LocalCall& call, Room& room) {
    const auto message = std::ranges::find(room.history, call["messageId"].AsText(), &ChannelMessage::messageId);
    const ReactionType type = call["type"].AsEnum(ReactionType::None);
    // An unknown message changes nothing, but the event is raised all the same.
    if (message != room.history.end()) {
        // Removing first serves both cases. As the player is the only member, a reaction is there
        // once or not at all, however often it is added.
        message->reactions.Remove(type);
        if (kAdds) message->reactions[type] = {LocalSdk::PlayerId()};
    }
    const Reaction reaction{room.channel.channelId, call["messageId"].AsText(), LocalSdk::PlayerId()};
    const char* event = kAdds ? "onAddReaction" : "onRemoveReaction";
    AnswerAndRaiseInChannel(call, event, "reaction", ToSdk(reaction).Set("type", type));
}

void GetBlockMembers(LocalCall& call) {
    JsonTree members = JsonTree::List();
    // The list is only kept and told: sending and querying do not look at it.
    for (const int64_t playerId : run->blocked) members.Add(ToSdk(BlockMember{playerId}));
    call.Answer({{"blockMembers", members}});
}

void Translate(LocalCall& call) {
    const auto wanted = ReadFields<TranslateParams>(Unpacked(call, "params"));
    JsonTree translations = JsonTree::Object();
    for (const std::string& language : wanted.targetLanguage) translations.Set(language, wanted.message);
    call.Answer({{"translations", translations}});
}

// Events are raised only for connection and channel listeners, so the other kinds have entries
// without a function. A direct message is refused even when connected, as there is nobody to get
// it.
constexpr LocalService::Operation kOperations[] = {
    {"connect", SetConnected<true>},
    {"reconnect", Reconnect},
    {"disconnect", SetConnected<false>},
    {"isConnected", [](LocalCall& call) { call.Return({{"isConnected", run->isConnected}}); }},
    {"sendMessageWithChannelSendMessageParams", InRoom<SendToChannel>},
    {"sendMessageWithDirectSendMessageParams", Connected<Refuse>},
    {"addConnectionListener", AddListener},
    {"addChannelListener", AddListener},
    {"addDirectMessageListener"},
    {"addUserListener"},
    {"addCustomDataListener"},
    {"removeConnectionListener", [](LocalCall& call) { RemoveListener(call, "addConnectionListener"); }},
    {"removeChannelListener", [](LocalCall& call) { RemoveListener(call, "addChannelListener"); }},
    {"removeDirectMessageListener"},
    {"removeUserListener"},
    {"removeCustomDataHandler"},
    {"createChannel", Connected<CreateChannel>},
    {"deleteChannel", InRoom<DeleteChannel>},
    {"enterChannel", InRoom<Pass<true>>},
    {"exitChannel", InRoom<Pass<false>>},
    {"getChannels", Connected<GetChannels>},
    {"getChannelsByUser", Connected<GetChannelsByUser>},
    {"getChannelInfo", InRoom<GetChannelInfo>},
    {"getChannelMembers", InRoom<GetChannelInfo>},
    {"getBlockMembers", GetBlockMembers},
    {"blockMember", [](LocalCall& call) { run->blocked.Add(call["blockPlayerId"].AsInt64()); }},
    {"unblockMember", [](LocalCall& call) { run->blocked.Remove(call["blockPlayerId"].AsInt64()); }},
    {"reportMessage"},
    {"translate", Translate},
    {"ChannelMessageListQuery", InRoom<Query>},
    {"ChannelSetTranslationEnabled"},
    {"ChannelAddReaction", InRoom<React<true>>},
    {"ChannelRemoveReaction", InRoom<React<false>>},
};
const LocalService kService("Chat", kOperations);

}  // namespace
