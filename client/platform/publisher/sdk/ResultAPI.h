#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Callback.h"
#include "engine/base/Names.h"

class JsonTree;

/// How an operation of the publisher's SDK has ended.
struct ResultAPI {
    enum class ErrorCode : int32_t {
        SUCCESS = 0,
        NOT_OWNED = 10,
        ITEM_DELIVERY_DELAYED = 11,
        ITEM_PENDING = 12,
        AUTHORIZED = 20,
        IAPSUCCESS = 90,
        INVALID_PARAM = -1,
        NOT_SUPPORTED = -2,
        IN_PROGRESS = -3,
        TIMEOUT = -4,
        NETWORK = -5,
        CANCELED = -6,
        NEED_INITIALIZE = -7,
        RESPONSE_FAIL = -8,
        INVALID_SESSION = -9,
        NEED_RESTORE = -10,
        CONFLICT_PLAYER = -11,
        BLACKLIST = -12,
        DEVELOPER_ERROR = -13,
        DUPLICATED_PROMOTION_CODE = -14,
        PLAYER_CHANGE = -15,
        USER_OUT = -16,
        NEED_EXIT = -17,
        UNDEFINED = -98,
        UNKNOWN = -99,
    };

    enum class Code : int32_t {
#define CODE(name, value) name = value,
#include "client/platform/publisher/sdk/ResultCodes.inc"
#undef CODE
    };

    ErrorCode errorCode = ErrorCode::SUCCESS;
    Code code = Code::Success;
    std::string errorMessage = "SUCCESS", message = "SUCCESS";
    int64_t latencyMs = 0;

    /// From a "resultAPI" object. Numbers that no member has are the unknown ones, and so are both for what is no
    /// object.
    static ResultAPI From(const JsonTree& json);
    JsonTree toJson() const;

    /// As designed: either code suffices, since the answers of the conflict dialog are successes with a negative
    /// `code`.
    bool isSuccess() const { return errorCode >= ErrorCode::SUCCESS || code >= Code::Success; }
    bool needExit() const { return errorCode == ErrorCode::NEED_EXIT; }
    std::string toString() const;
};
NAMES(ResultAPI::ErrorCode, SUCCESS, NOT_OWNED, ITEM_DELIVERY_DELAYED, ITEM_PENDING, AUTHORIZED, IAPSUCCESS,
      INVALID_PARAM, NOT_SUPPORTED, IN_PROGRESS, TIMEOUT, NETWORK, CANCELED, NEED_INITIALIZE, RESPONSE_FAIL,
      INVALID_SESSION, NEED_RESTORE, CONFLICT_PLAYER, BLACKLIST, DEVELOPER_ERROR, DUPLICATED_PROMOTION_CODE,
      PLAYER_CHANGE, USER_OUT, NEED_EXIT, UNDEFINED, UNKNOWN);

/// Hears how an operation has ended, and what it has brought.
template <class... Payload> using SdkListener = Callback<const ResultAPI&, const Payload&...>;
