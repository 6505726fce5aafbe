/*
 * Carries the data of account calls: the lookup of a player's accounts, a change of nickname, a
 * change of the Japan law value, the reset of an id and withdrawal. The structs are plain data in
 * pairs of request and response, with no logic of their own. Members stand a second time in FIELDS
 * and the enumerators of the nested enums in NAMES, so an addition has to be made in both places.
 */
#pragma once

#include "engine/base/Fields.h"
#include "engine/values/DateTime.h"

/// Why an account is blocked. The numbers are the server's.
enum class BlockType {};

/// One of the player's accounts on the servers.
struct NetDataGlobalAccount {
    std::string serverCode, marketPlatform;
    int64_t uid = 0;
    DateTime lastLogInUTCDateTime;
    FIELDS(NetDataGlobalAccount, serverCode, marketPlatform, uid, lastLogInUTCDateTime);
};

struct GlobalAccountRequest {
    FIELDS(GlobalAccountRequest);
};

struct GlobalAccountResponse {
    bool isExistInExtraInfoDB = false;
    std::string test;
    std::vector<NetDataGlobalAccount> netDataGlobalAccount_List;
    int64_t orlixPlayerId = 0;
    bool isBlocked = false;
    DateTime blockedDateTime, unblockDateTime;
    // BlockType names no enumerators, yet an enum class has int beneath it and holds whatever
    // number arrives. Code that tells the reasons apart must compare numbers.
    BlockType blockType = {};
    bool isWithdraw = false;
    DateTime withdrawDateTime;
    FIELDS(GlobalAccountResponse, isExistInExtraInfoDB, test, netDataGlobalAccount_List, orlixPlayerId, isBlocked,
           blockedDateTime, unblockDateTime, blockType, isWithdraw, withdrawDateTime);
};

struct ChangeNicknameRequest {
    std::string tryNickname;
    FIELDS(ChangeNicknameRequest, tryNickname);
};

struct ChangeNicknameResponse {
    enum class Result { None, Success, Fail_AlreadyExist, Fail_AnotherReason, Error };
    // Zero is None, so a response that nobody has filled reads as neither a success nor a failure.
    Result result = {};
    std::string newName;
    FIELDS(ChangeNicknameResponse, result, newName);
};
NAMES(ChangeNicknameResponse::Result, None, Success, Fail_AlreadyExist, Fail_AnotherReason, Error);

struct ChangeCreatedJapanRawRequest {
    bool newJapanLaw = false;
    FIELDS(ChangeCreatedJapanRawRequest, newJapanLaw);
};

struct ChangeCreatedJapanLawResponse {
    enum class Result { None, Success, Error };
    Result result = {};
    // The request sends a bool, but the values before and after the change come back as text.
    std::string prevJapanLaw, currJapanLaw;
    FIELDS(ChangeCreatedJapanLawResponse, result, prevJapanLaw, currJapanLaw);
};
NAMES(ChangeCreatedJapanLawResponse::Result, None, Success, Error);

struct OrlixPlayerIdResetRequest {
    FIELDS(OrlixPlayerIdResetRequest);
};

struct OrlixPlayerIdResetResponse {
    FIELDS(OrlixPlayerIdResetResponse);
};

struct WithdrawalOrlixRequest {
    FIELDS(WithdrawalOrlixRequest);
};

struct WithdrawalOrlixResponse {
    bool isDelete = false;
    // This response has no result enum; the outcome is spread over the flag, a bare number and a
    // text.
    int32_t result_code = 0;
    std::string result_message;
    FIELDS(WithdrawalOrlixResponse, isDelete, result_code, result_message);
};

struct WithdrawalRequest {
    enum class ActionType { SetTrue, SetFalse, Check };
    // There is no None here and zero is SetTrue, so a request left at its default asks for a
    // change. Set Check explicitly to only ask.
    ActionType actionType = {};
    int64_t playerUid = 0;
    FIELDS(WithdrawalRequest, actionType, playerUid);
};
NAMES(WithdrawalRequest::ActionType, SetTrue, SetFalse, Check);

struct WithdrawalResponse {
    enum class ResultType { None, Success, Fail, Error };
    ResultType resultType = {};
    // Separate from resultType: that one tells how the request went, this one the state of the
    // withdrawal.
    bool isWithdrawal = false;
    DateTime withdrawalDateTime;
    FIELDS(WithdrawalResponse, resultType, isWithdrawal, withdrawalDateTime);
};
NAMES(WithdrawalResponse::ResultType, None, Success, Fail, Error);
