/*
 * Holds the records that the game and the SDK's chat exchange as JSON. The first group goes out as
 * the params of an operation, and the second comes back in answers and events. FIELDS lists the
 * members of a record for the generic reading and writing, so a new member has to be added there
 * too. Where the JSON does not fit the members one to one, the record declares its own From or
 * TOJSON beside that list. Chat_Events.cpp shows both directions, with ToSdk for messages sent and
 * FromSdk for events heard.
 */
#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/base/Fields.h"
#include "engine/values/OrderedMap.h"

/// The game's own chat uses many of the same words. ToSdk writes all these records.
namespace orlix {

// NONE is what a record holds until it is filled. A new enumerator has to go into NAMES as well,
// since that list is what gives the values their texts.
enum class ChannelType { NONE, PRIVATE, PUBLIC, GROUP, ONE_ON_ONE };
NAMES(ChannelType, NONE, PRIVATE, PUBLIC, GROUP, ONE_ON_ONE);

enum class SortType { None, ChannelId, ChannelName, RegTime };
NAMES(SortType, None, ChannelId, ChannelName, RegTime);

enum class ReactionType { None, Like };
NAMES(ReactionType, None, Like);

// Unlike the enums above, this one has no empty value, so a report whose reason nobody sets goes
// out as INSULT.
enum class ReasonType { INSULT, FRAUD, SPAM, ETC };
NAMES(ReasonType, INSULT, FRAUD, SPAM, ETC);

// What is sent

struct ChannelSendMessageParams {
    std::string channelId, message, extraData, replyMessageId;
    std::vector<int64_t> mentionedPlayerIds;

    FIELDS(ChannelSendMessageParams, channelId, message, extraData, replyMessageId, mentionedPlayerIds);
};

struct DirectSendMessageParams {
    // 0 stands for a receiver not yet set, so the caller has to fill it before sending.
    int64_t toPlayerId = 0;
    std::string message, extraData;

    FIELDS(DirectSendMessageParams, toPlayerId, message, extraData);
};

struct CreateChannelParams {
    std::string channelId, password, channelName;
    int32_t maxMemberCount = 0;
    ChannelType type = ChannelType::NONE;
    bool chatHistoryAllowed = false;
    int64_t otherPlayerId = 0;

    FIELDS(CreateChannelParams, channelId, password, channelName, maxMemberCount, type, chatHistoryAllowed,
           otherPlayerId);
};

struct GetChannelsParams {
    // The default filter sets neither type, id, name nor sort, and asks for page 1 with ten
    // channels to a page.
    ChannelType type = ChannelType::NONE;
    std::string channelId, channelName;
    SortType sort = SortType::None;
    std::string pageOrder;
    int32_t pageSize = 10, pageNumber = 1;

    FIELDS(GetChannelsParams, type, channelId, channelName, sort, pageOrder, pageSize, pageNumber);
};

struct EnterChannelParams {
    std::string channelId, password;

    FIELDS(EnterChannelParams, channelId, password);
};

struct ReportMessageParams {
    std::string channelId, messageId;
    int64_t reporteePlayerId = 0;
    ReasonType reasonType = ReasonType::INSULT;
    std::string reasonDetail;

    FIELDS(ReportMessageParams, channelId, messageId, reporteePlayerId, reasonType, reasonDetail);
};

struct ChannelMessageListQueryParams {
    int32_t prevSize = 0, nextSize = 0;
    std::string messageId, order;

    FIELDS(ChannelMessageListQueryParams, prevSize, nextSize, messageId, order);
};

struct TranslateParams {
    // A caller who does not know the language of the text can leave "auto" as it is.
    std::string message, sourceLanguage = "auto";
    // A list in spite of its name: one text can be asked for in several languages at once, which
    // is why TranslationData is a map.
    std::vector<std::string> targetLanguage;

    // Written by hand, so a member added to FIELDS below has to be checked there as well.
    JsonTree TOJSON() const;

    FIELDS(TranslateParams, message, sourceLanguage, targetLanguage);
};

// What is heard

struct ChannelMessage {
    std::string messageId;
    // A player's id here and in DirectMessage, but text in the two notice records.
    int64_t from = 0;
    std::string extraData, to, message;  // `to` is the channel
    bool translated = false;
    // Holds something of use only while `translated` is true; `message` keeps its own place, so
    // both can be shown.
    std::string translatedMessage, timestamp;
    int64_t timestampMillis = 0;
    std::string replyMessageId, replyMessage, replyExtraData;
    std::vector<int64_t> mentionedPlayerIds;
    // Keyed by kind, not by player. If players 7 and 9 have both reacted with Like, there is one
    // entry, Like with {7, 9}, and the size of its list is the count to show.
    OrderedMap<ReactionType, std::vector<int64_t>> reactions;  // who has reacted so

    /// Passes over ids that are no numbers, and reactions that it does not know.
    static ChannelMessage From(const JsonTree& json);

    FIELDS(ChannelMessage, messageId, from, extraData, to, message, translated, translatedMessage, timestamp,
           timestampMillis, replyMessageId, replyMessage, replyExtraData, mentionedPlayerIds, reactions);
};

struct ChannelMessageListQueryResponse {
    // Each flag belongs to the id after it. Both start false, so an empty response reports no
    // further messages in either direction and its ids should not be used.
    bool hasNext = false;
    std::string nextMessageId;
    bool hasPrev = false;
    std::string prevMessageId;
    std::vector<ChannelMessage> content;

    static ChannelMessageListQueryResponse From(const JsonTree& json);
    JsonTree TOJSON() const;

    FIELDS(ChannelMessageListQueryResponse, hasNext, nextMessageId, hasPrev, prevMessageId, content);
};

// A snapshot of a channel with operations on it. These are const, so they leave the record as it
// was received: memberCount, for one, does not follow later events.
struct Channel {
    std::string channelId;
    ChannelType type = ChannelType::NONE;
    std::string owner, channelName;
    int32_t memberCount = 0, maxMemberCount = 0;
    std::string regTime;
    int64_t regTimeMillis = 0;
    bool chatHistoryAllowed = false;

    // Operations of Chat, which send the whole record
    void query(const ChannelMessageListQueryParams& param,
               SdkListener<std::optional<ChannelMessageListQueryResponse>> listener) const;
    void setTranslationEnabled(bool isEnabled, SdkListener<> listener) const;
    // The listener hears a ReactionType beside the result, so one listener can serve several kinds
    // of reaction.
    void addReaction(std::string_view messageId, ReactionType reactionType, SdkListener<ReactionType> listener) const;
    void removeReaction(std::string_view messageId, ReactionType reactionType,
                        SdkListener<ReactionType> listener) const;

    FIELDS(Channel, channelId, type, owner, channelName, memberCount, maxMemberCount, regTime, regTimeMillis,
           chatHistoryAllowed);
};

struct ChannelPage {
    int32_t size = 0, currentPage = 0, totalElements = 0, totalPages = 0;

    FIELDS(ChannelPage, size, currentPage, totalElements, totalPages);
};

struct Member {
    int64_t playerId = 0;
    std::string connectedTime;
    int64_t connectedTimeMillis = 0;

    FIELDS(Member, playerId, connectedTime, connectedTimeMillis);
};

struct BlockMember {
    int64_t playerId = 0;
    std::string blockedTime;
    int64_t blockedTimeMillis = 0;

    FIELDS(BlockMember, playerId, blockedTime, blockedTimeMillis);
};

// Serves for leaving as well, through the alias below. Both names are one type, so functions can't
// be overloaded on them, and the timestamp is that of whichever event brought the record.
struct EnteredMember {
    std::string channelId;
    int64_t playerId = 0;
    std::string timestamp;
    int64_t timestampMillis = 0;

    FIELDS(EnteredMember, channelId, playerId, timestamp, timestampMillis);
};
using ExitedMember = EnteredMember;

struct DeletedChannel {
    std::string channelId, timestamp;
    int64_t timestampMillis = 0;

    FIELDS(DeletedChannel, channelId, timestamp, timestampMillis);
};

struct ChannelNoticeMessage {
    std::string channelId, from, message, timestamp;
    int64_t timestampMillis = 0;

    FIELDS(ChannelNoticeMessage, channelId, from, message, timestamp, timestampMillis);
};

// Shares most names with ChannelMessage, but here `to` is a player's id and a number, where there
// it is the channel's id and text.
struct DirectMessage {
    std::string messageId;
    int64_t from = 0;
    std::string extraData;
    int64_t to = 0;
    std::string message, timestamp;
    int64_t timestampMillis = 0;

    FIELDS(DirectMessage, messageId, from, extraData, to, message, timestamp, timestampMillis);
};

struct NoticeMessage {
    std::string from, message, timestamp;
    int64_t timestampMillis = 0;

    FIELDS(NoticeMessage, from, message, timestamp, timestampMillis);
};

struct Reaction {
    std::string channelId, messageId;
    int64_t playerId = 0;
    ReactionType reactionType = ReactionType::None;  // arrives as "type"

    // Needed because the member's name differs from the key in the JSON, so reading by the names
    // in FIELDS would not find it.
    static Reaction From(const JsonTree& json);

    FIELDS(Reaction, channelId, messageId, playerId, reactionType);
};

struct TranslationData {
    OrderedMap<std::string, std::string> translations;  // by language code

    /// From the object of the translations itself.
    static TranslationData From(const JsonTree& json);

    FIELDS(TranslationData, translations);
};

}  // namespace orlix
