/*
 * Plain records for the talk between client and server: an envelope for requests, one for answers,
 * and the bodies of single calls. They carry data and next to no logic. FIELDS lists every member
 * of its record and NAMES every value of its enum, so a member or value added to one must be added
 * to the list beside it. Plain numbers, flags and enums start from zero or false, so a record that
 * nobody has filled has a defined content.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/OsType.h"
#include "engine/base/Fields.h"
#include "engine/values/DateTime.h"

/// The envelope of every request. It holds the session's keys: never log it.
struct CommonRequest {
    // MOBILE is the zero value, so a request whose mode was never set counts as one from a device,
    // and IsEditor() returns false.
    enum class Mode { MOBILE, EDITOR };
    int64_t uid = 0;
    std::string uidPasswordHash;
    int32_t clientSessionKey = 0;
    std::string serverClientSessionKeyHash;
    Mode mode = {};
    OsType osType = {};
    std::string osInfo, deviceUID, deviceModel, deviceType, deviceName, clientVersion, language, userlanguage;
    DateTime clientTime, deviceUtcNow, deviceLocalNow;
    int32_t serialNumber = 0;
    std::string hash;
    bool isUseLocalTable = false, isEmptyRequest = false;
    AuthPlatformType authPlatformType = {};
    bool enableRedisCache = false;
    std::string advertisingId;
    bool ignoreServerClose = false;
    int32_t gameServer = 0;

    bool IsEditor() const { return mode == Mode::EDITOR; }

    FIELDS(CommonRequest, uid, uidPasswordHash, clientSessionKey, serverClientSessionKeyHash, mode, osType, osInfo,
           deviceUID, deviceModel, deviceType, deviceName, clientVersion, language, userlanguage, clientTime,
           deviceUtcNow, deviceLocalNow, serialNumber, hash, isUseLocalTable, isEmptyRequest, authPlatformType,
           enableRedisCache, advertisingId, ignoreServerClose, gameServer);
};
NAMES(CommonRequest::Mode, MOBILE, EDITOR);

// OPEN is the zero value. A default CommonResponse therefore reads as an open server, and its
// result has to be looked at before its status.
enum class ServerStatus { OPEN, CLOSE };
NAMES(ServerStatus, OPEN, CLOSE);

// The values fall into bands: 20000 is success, 40000 and up are failures, 60000 and up are
// errors. Values without a number count on from the one before, so FAIL_Physical is 40001,
// FAIL_ParameterCheck 40004 and ERROR_TableMigration 60027. A value put in the middle of a band
// shifts those after it, and both ends of the connection must agree on the numbers; add new ones
// at the end of a band.
enum class GameServerResult {
    NONE,
    SUCCESS = 20000,
    FAIL = 40000,
    FAIL_Physical,
    FAIL_GetRedisDatabase,
    FAIL_Logical,
    FAIL_ParameterCheck,
    ERROR = 60000,
    ERROR_UnHandled,
    ERROR_Exception,
    ERROR_WWW,
    ERROR_Init,
    ERROR_Server,
    ERROR_ServerClosed,
    ERROR_H,
    ERROR_Time,
    ERROR_DeviceTime,
    ERROR_UtcOffset,
    ERROR_Protocol,
    ERROR_Hash,
    ERROR_UID,
    ERROR_Request,
    ERROR_ClientVersion,
    ERROR_TableVersion,
    ERROR_ClientAction,
    ERROR_ServerAction,
    ERROR_PlayerDataMismatch,
    ERROR_DB,
    ERROR_PlatformAuth,
    ERROR_Session,
    ERROR_Serialize,
    ERROR_BlockedUser,
    ERROR_DuplicatedRequest,
    ERROR_RedisException,
    ERROR_TableMigration
};
NAMES(GameServerResult, NONE, SUCCESS, FAIL, FAIL_Physical, FAIL_GetRedisDatabase, FAIL_Logical, FAIL_ParameterCheck,
      ERROR, ERROR_UnHandled, ERROR_Exception, ERROR_WWW, ERROR_Init, ERROR_Server, ERROR_ServerClosed, ERROR_H,
      ERROR_Time, ERROR_DeviceTime, ERROR_UtcOffset, ERROR_Protocol, ERROR_Hash, ERROR_UID, ERROR_Request,
      ERROR_ClientVersion, ERROR_TableVersion, ERROR_ClientAction, ERROR_ServerAction, ERROR_PlayerDataMismatch,
      ERROR_DB, ERROR_PlatformAuth, ERROR_Session, ERROR_Serialize, ERROR_BlockedUser, ERROR_DuplicatedRequest,
      ERROR_RedisException, ERROR_TableMigration);

struct CommonResponse {
    // Starts as NONE, not SUCCESS, so an answer that was never filled cannot pass for a good one.
    GameServerResult gameServerResult = {};
    int64_t uid = 0;
    ServerStatus serverStatus = {};
    DateTime serverOpenTime, serverCloseTime;
    std::string serverMessage_Error;
    std::vector<std::string> supportBundleVersionArray;
    std::string hash, commonRequestHash;
    DateTime serverTime;
    int64_t serverTimeAddFakeMins = 0;
    std::string marketUrl, newestClientVersion;
    std::vector<std::string> photonChatServerAppId_Array;
    FIELDS(CommonResponse, gameServerResult, uid, serverStatus, serverOpenTime, serverCloseTime, serverMessage_Error,
           supportBundleVersionArray, hash, commonRequestHash, serverTime, serverTimeAddFakeMins, marketUrl,
           newestClientVersion, photonChatServerAppId_Array);
};

struct LogInRequest {
    std::string localTableXml, serverCode;
    FIELDS(LogInRequest, localTableXml, serverCode);
};

/// It holds the player's tokens: never log it.
struct OrlixAuthRequest {
    int64_t orlixPlayerId = 0;
    std::string orlixDid, orlixToken, orlixProviderId, orlixGooglePlayerIdAuthCode, orlixServerZone;
    FIELDS(OrlixAuthRequest, orlixPlayerId, orlixDid, orlixToken, orlixProviderId, orlixGooglePlayerIdAuthCode,
           orlixServerZone);
};

struct GetServerInfoRequest {
    FIELDS(GetServerInfoRequest);
};

// The index and the address belong together: they tell the client which game server to use and
// where it is.
struct GetServerInfoResponse {
    int32_t gameServerIndex = 0;
    std::string url_GameServer;
    FIELDS(GetServerInfoResponse, gameServerIndex, url_GameServer);
};

struct GetServerTimeRequest {
    FIELDS(GetServerTimeRequest);
};

// Empty, because the time itself has its place in the envelope, as CommonResponse::serverTime.
struct GetServerTimeResponse {
    FIELDS(GetServerTimeResponse);
};

struct GetTableRequest {
    std::string language;
    FIELDS(GetTableRequest, language);
};

// Both tables travel as encoded text, so a reader has to decode them before they can be parsed.
struct GetTableResponse {
    std::string tableEncoded, stringTableEncoded;
    FIELDS(GetTableResponse, tableEncoded, stringTableEncoded);
};

// The error carries its own player and time, apart from those of the envelope, so it can still
// tell whom it befell and when if it is sent later. A playerUid of 0 is the default, for an error
// without a player set.
struct ClientErrorRequest {
    std::string type, text, stackTrace;
    int64_t playerUid = 0;
    DateTime logDateTime;
    FIELDS(ClientErrorRequest, type, text, stackTrace, playerUid, logDateTime);
};

struct ClientErrorResponse {
    FIELDS(ClientErrorResponse);
};
