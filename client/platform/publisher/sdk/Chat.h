/*
 * Declares the game's access to the publisher's chat: static requests that answer one listener
 * each, and handlers that hear events as they come. The game registers handlers under keys of its
 * choosing, connects, and then creates or enters channels. Requests report their own outcome,
 * while messages and people coming and going reach the handlers. The five kinds of handler are
 * kept apart, so one key can serve a whole screen, which then has to remove each kind it added.
 */
#pragma once

#include "client/platform/publisher/sdk/ChatRecords.h"

namespace orlix {

/// Each id is JSON, so it has its quotes.
using ChannelIds = std::vector<std::string>;

// What hears events. Callbacks that it lacks are passed over.

struct ConnectionHandler {
    // Neither of these two carries data or a result. They only mark a moment, so a handler that
    // needs details has to ask for them.
    Callback<> OnConnected, OnReconnectStarted;
    // The first list holds the channels that were restored and the second those that were not.
    // Both can have entries in one event, so a good result should not keep a handler from looking
    // at the second.
    SdkListener<ChannelIds, ChannelIds /*failed*/> OnReconnected;
    Callback<> OnDisconnected;
};

// What happens in channels. The records come by reference, so copy whatever has to outlive the
// callback. One handler hears of channels in general and has to tell them apart by what the
// records contain.
struct ChannelHandler {
    Callback<const EnteredMember&> OnEnteredMember;
    Callback<const ExitedMember&> OnExitedMember;
    Callback<const DeletedChannel&> OnDeletedChannel;
    Callback<const ChannelNoticeMessage&> OnNoticeMessage;
    Callback<const ChannelMessage&> OnChannelMessage;
    Callback<const Reaction&> OnAddReaction, OnRemoveReaction;
};

struct DirectMessageHandler {
    Callback<const DirectMessage&> OnDirectMessage;
};

// Also takes direct messages, like DirectMessageHandler, but counts as a kind of its own. Adding
// one under a key does not displace the other under the same key.
struct UserHandler {
    Callback<const DirectMessage&> OnDirectMessage;
    Callback<const NoticeMessage&> OnNoticeMessage;
};

// Custom data comes as a plain string, so parsing it and coping with malformed content is up to
// the handler.
struct CustomDataHandler {
    Callback<const std::string&> OnCustomData;
};

/// The SDK's own chat. That of the game runs over the game server's push channel.
struct Chat {
    static void connect(SdkListener<> listener);
    static void connect(std::string_view /*extraData*/, SdkListener<> listener) { connect(listener); }
    // The listener has the same form as OnReconnected. The ids in both lists include their quotes:
    // a channel abc comes as five characters, so remove the quotes before comparing it with a
    // channelId or passing it to enterChannel.
    static void reconnect(SdkListener<ChannelIds, ChannelIds /*failed*/> listener);
    static void disconnect(SdkListener<> listener);
    // Answers at once, for the present moment only. To follow the connection over time, use a
    // ConnectionHandler.
    static bool isConnected();

    /// The listener gets back what was sent, to try again.
    static void sendMessage(const ChannelSendMessageParams& param, SdkListener<ChannelSendMessageParams> listener = {});
    // The type of `param` selects between channel and direct messages, and the listener gets back
    // a record of that same type. It may be left out if a failed message need not be sent again.
    static void sendMessage(const DirectSendMessageParams& param, SdkListener<DirectSendMessageParams> listener = {});

    // A handler takes the place of the one of its kind with the same key.

    static void addConnectionHandler(std::string_view uniqueKey, ConnectionHandler handler);
    static void addChannelHandler(std::string_view uniqueKey, ChannelHandler handler);
    static void addDirectMessageHandler(std::string_view uniqueKey, DirectMessageHandler handler);
    static void addUserHandler(std::string_view uniqueKey, UserHandler handler);
    static void addCustomDataHandler(std::string_view uniqueKey, CustomDataHandler handler);
    // Removes only the connection handler with this key. Handlers of other kinds under the same
    // key stay until their own remove call.
    static void removeConnectionHandler(std::string_view uniqueKey);
    static void removeChannelHandler(std::string_view uniqueKey);
    static void removeDirectMessageHandler(std::string_view uniqueKey);
    static void removeUserHandler(std::string_view uniqueKey);
    static void removeCustomDataHandler(std::string_view uniqueKey);

    static void createChannel(const CreateChannelParams& param, SdkListener<> listener);
    static void deleteChannel(std::string_view channelId, SdkListener<> listener);
    static void enterChannel(const EnterChannelParams& param, SdkListener<> listener);
    static void exitChannel(std::string_view channelId, SdkListener<> listener);
    // With no `param` the request goes out without any parameters. The page in the answer is
    // optional, so test it before asking for more channels.
    static void getChannels(const std::optional<GetChannelsParams>& param,
                            SdkListener<std::vector<Channel>, std::optional<ChannelPage>> listener);
    static void getChannelsByUser(SdkListener<std::vector<Channel>> listener);
    static void getChannelInfo(std::string_view channelId,
                               SdkListener<std::optional<Channel>, std::vector<Member>> listener);
    static void getChannelMembers(std::string_view channelId, SdkListener<std::vector<Member>> listener);

    static void getBlockMembers(SdkListener<std::vector<BlockMember>> listener);
    // Takes the player's id, not a Member. The listener gets only a result, so call
    // getBlockMembers for the list after the change.
    static void blockMember(int64_t blockPlayerId, SdkListener<> listener);
    static void unblockMember(int64_t blockPlayerId, SdkListener<> listener);
    static void reportMessage(const ReportMessageParams& param, SdkListener<> listener);
    static void translate(const TranslateParams& param, SdkListener<std::optional<TranslationData>> listener);
};

}  // namespace orlix
