/*
 * Carries mails and the requests about them, where one request struct serves all the actions.
 */
#pragma once

#include "engine/base/Fields.h"
#include "engine/values/DateTime.h"

struct MessageRewardItem {
    std::string id;
    // 64 bits wide, so don't narrow it to int when handing out the reward.
    int64_t count = 0;
    std::string type;
    FIELDS(MessageRewardItem, id, count, type);
};

/// A mail.
struct MessageInfo {
    std::string id, transactionId;
    int32_t status = 0;
    std::string sender, message;
    std::vector<MessageRewardItem> rewardItems;
    // Four separate times; status is stored beside them and isn't derived from them here.
    DateTime create_at, receive_at, delete_at, expire_at;
    FIELDS(MessageInfo, id, transactionId, status, sender, message, rewardItems, create_at, receive_at, delete_at,
           expire_at);
};

enum class MessageRequestType { None, Insert, List, Receive, ReceiveAll, Delete, DeleteAll };
NAMES(MessageRequestType, None, Insert, List, Receive, ReceiveAll, Delete, DeleteAll);

struct MessageRequest {
    // Starts as None, so an unset request asks for nothing. The type decides which members matter,
    // as both a message id and a whole mail are always present.
    MessageRequestType messageRequestType = {};
    int64_t playerUid = 0;
    std::string messageId;
    MessageInfo messageInfo;
    FIELDS(MessageRequest, messageRequestType, playerUid, messageId, messageInfo);
};
