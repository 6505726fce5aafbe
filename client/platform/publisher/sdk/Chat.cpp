// The calls that have one answer, and the records. What arrives by a key is in Chat_Events.cpp.

#include "client/platform/publisher/sdk/Chat.h"

#include "client/platform/publisher/sdk/SdkCall.h"

namespace orlix {
namespace {

using Call = CallOf<"Chat">;

/// The chat wants its records as texts.
template <class T> std::string AsText(const T& record) { return ToSdk(record).ToString(); }

// Keeps the numbers of the list in their order and passes over everything else, so [5, "6", 7]
// gives 5 and 7. The result may be shorter than the list, and positions in the two need not agree.
std::vector<int64_t> PlayerIdsOf(const JsonTree& list) {
    std::vector<int64_t> ids;
    for (const JsonTree& id : list.Items()) {
        if (id.GetKind() == JsonTree::Kind::Number) ids.push_back(id.AsInt64());
    }
    return ids;
}

}  // namespace

// WriteFields puts all the fields in first, then Set replaces "targetLanguage" with what
// ListOrNull makes of it. The order matters, as the plain list would otherwise overwrite the
// adjusted one.
JsonTree TranslateParams::TOJSON() const {
    return WriteFields(*this).Set("targetLanguage", ListOrNull(targetLanguage));
}

// Takes the plain fields first and then reads the id lists again with PlayerIdsOf, so that one bad
// entry costs only itself and not the message.
ChannelMessage ChannelMessage::From(const JsonTree& json) {
    auto message = ReadFields<ChannelMessage>(json);
    message.mentionedPlayerIds = PlayerIdsOf(json["mentionedPlayerIds"]);
    // Drops whatever ReadFields may have put there, so that the map holds only entries that pass
    // the checks below.
    message.reactions.clear();
    for (const auto& [name, players] : json["reactions"].Members()) {
        // A reaction is kept if its name is a known ReactionType and its value is a list. A name
        // this build does not know is skipped, so new kinds of reaction do not spoil the message.
        // A known type with [] still gets an entry, with no players in it.
        const auto type = FromName<ReactionType>(name);
        if (type && players.IsList()) message.reactions[*type] = PlayerIdsOf(players);
    }
    return message;
}

// The messages are read once more after the plain fields, and this second reading is the one that
// stays in `content`.
ChannelMessageListQueryResponse ChannelMessageListQueryResponse::From(const JsonTree& json) {
    auto response = ReadFields<ChannelMessageListQueryResponse>(json);
    response.content = FromSdk<std::vector<ChannelMessage>>(json["content"]);
    return response;
}

// Writes an empty `content` as null instead of []. Code that reads this JSON back must therefore
// accept null where it expects a list.
JsonTree ChannelMessageListQueryResponse::TOJSON() const {
    JsonTree json = WriteFields(*this);
    return content.empty() ? json.Set("content", nullptr) : json;
}

Reaction Reaction::From(const JsonTree& json) {
    auto reaction = ReadFields<Reaction>(json);
    // The JSON calls this field "type" while the member is reactionType, so it is set separately
    // from the others. ReactionType::None stands in when the value gives no usable type.
    reaction.reactionType = json["type"].AsEnum(ReactionType::None);
    return reaction;
}

// The texts are the tree itself, not a member of it. translate accordingly hands over the subtree
// under "translations".
TranslationData TranslationData::From(const JsonTree& json) { return {TextsOf(json)}; }

void Chat::connect(SdkListener<> listener) { Call("connect").Send(listener); }

void Chat::disconnect(SdkListener<> listener) { Call("disconnect").Send(listener); }

bool Chat::isConnected() { return Call("isConnected").Send()["isConnected"].AsFlag(); }

// The parameters travel as one text that contains JSON, not as a nested object. Passing
// ToSdk(param) directly would change the type of the value under "params".
void Chat::createChannel(const CreateChannelParams& param, SdkListener<> listener) {
    Call("createChannel", {{"params", AsText(param)}}).Send(listener);
}

void Chat::deleteChannel(std::string_view channelId, SdkListener<> listener) {
    Call("deleteChannel", {{"channelId", channelId}}).Send(listener);
}

void Chat::enterChannel(const EnterChannelParams& param, SdkListener<> listener) {
    Call("enterChannel", {{"params", AsText(param)}}).Send(listener);
}

void Chat::exitChannel(std::string_view channelId, SdkListener<> listener) {
    Call("exitChannel", {{"channelId", channelId}}).Send(listener);
}

void Chat::getChannels(const std::optional<GetChannelsParams>& param,
                       SdkListener<std::vector<Channel>, std::optional<ChannelPage>> listener) {
    // The call is kept in a variable so that the parameters can be added only if there are some.
    // Without them the key "params" is absent altogether, not null or an empty text.
    Call call("getChannels");
    if (param) call.With("params", AsText(*param));
    call.Send(listener, "channels", "channelPage");
}

void Chat::getChannelsByUser(SdkListener<std::vector<Channel>> listener) {
    Call("getChannelsByUser").Send(listener, "channels");
}

// "channel" fills an optional and "members" a list, so the listener has to test the channel before
// using it, even if it only wants to show the members beside it.
void Chat::getChannelInfo(std::string_view channelId,
                          SdkListener<std::optional<Channel>, std::vector<Member>> listener) {
    Call("getChannelInfo", {{"channelId", channelId}}).Send(listener, "channel", "members");
}

void Chat::getChannelMembers(std::string_view channelId, SdkListener<std::vector<Member>> listener) {
    Call("getChannelMembers", {{"channelId", channelId}}).Send(listener, "members");
}

void Chat::getBlockMembers(SdkListener<std::vector<BlockMember>> listener) {
    Call("getBlockMembers").Send(listener, "blockMembers");
}

void Chat::blockMember(int64_t blockPlayerId, SdkListener<> listener) {
    Call("blockMember", {{"blockPlayerId", blockPlayerId}}).Send(listener);
}

void Chat::unblockMember(int64_t blockPlayerId, SdkListener<> listener) {
    Call("unblockMember", {{"blockPlayerId", blockPlayerId}}).Send(listener);
}

void Chat::reportMessage(const ReportMessageParams& param, SdkListener<> listener) {
    Call("reportMessage", {{"params", AsText(param)}}).Send(listener);
}

// The texts arrive as an optional, so a listener checks that they are there before it looks for a
// language.
void Chat::translate(const TranslateParams& param, SdkListener<std::optional<TranslationData>> listener) {
    Call("translate", {{"params", AsText(param)}}).Send(listener, "translations");
}

// Like the other methods of Channel, this sends the whole channel as a text along with the
// request, under a method name that starts with "Channel" in the same SDK module as Chat. The
// record is written out as it is at the time of the call, so an outdated copy sends outdated
// fields.
void Channel::query(const ChannelMessageListQueryParams& param,
                    SdkListener<std::optional<ChannelMessageListQueryResponse>> listener) const {
    Call("ChannelMessageListQuery", {{"channel", AsText(*this)}, {"params", AsText(param)}}).Send(listener, "response");
}

// The method is const and leaves this copy of the channel as it was. What changes is on the SDK's
// side, so fetch the channel again to see it.
void Channel::setTranslationEnabled(bool isEnabled, SdkListener<> listener) const {
    Call("ChannelSetTranslationEnabled", {{"channel", AsText(*this)}, {"isEnabled", isEnabled}}).Send(listener);
}

// The type goes out and comes back under "type", and the listener gets the one from the answer. No
// ChannelMessage is altered here, so the caller updates its own copy of the reactions.
void Channel::addReaction(std::string_view messageId, ReactionType reactionType,
                          SdkListener<ReactionType> listener) const {
    Call("ChannelAddReaction", {{"channel", AsText(*this)}, {"messageId", messageId}, {"type", reactionType}})
        .Send(listener, "type");
}

// Mirrors addReaction with the same keys, so a change to the arguments of one most likely belongs
// in the other too.
void Channel::removeReaction(std::string_view messageId, ReactionType reactionType,
                             SdkListener<ReactionType> listener) const {
    Call("ChannelRemoveReaction", {{"channel", AsText(*this)}, {"messageId", messageId}, {"type", reactionType}})
        .Send(listener, "type");
}

}  // namespace orlix
