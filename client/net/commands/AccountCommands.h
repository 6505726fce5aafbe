/*
 * Declares the records of the account, profile and card code commands. Requests build on ReqCommon
 * and so get the player's uid when the command is made; answers build on ResBasic, or on
 * ResUpdateBasic where they can change the player's data. Each record names only its own fields in
 * FIELDS.
 */
#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"

struct ReqReview : ReqCommon {
    bool like = false;
    FIELDS(ReqReview, like);
};

struct ReqDeleteAccount : ReqCommon {
    bool isEditor = false;
    FIELDS(ReqDeleteAccount, isEditor);
};

struct ReqSetAlarm : ReqCommon {
    static constexpr Limit kLimits[] = {{"type", 0, 3}};
    bool isOn = false;
    int32_t type = 0;
    FIELDS(ReqSetAlarm, isOn, type);
};

struct ReqProfileInfo : ReqCommon {
    int64_t targetUid = 0;
    FIELDS(ReqProfileInfo, targetUid);
};

struct ResProfileInfo : ResBasic {
    std::optional<Profile> profileInfo;
    FIELDS(ResProfileInfo, profileInfo);
};

struct ReqChangeNick : ReqCommon {
    /* Counted in bytes, not letters: of letters that take three bytes in UTF-8, six fit (18) and
       seven don't (21). */
    static constexpr Limit kLimits[] = {{"nickName", 4, 20}};
    std::string nickName;
    FIELDS(ReqChangeNick, nickName);
};

struct ReqChangeComment : ReqCommon {
    /* The content may be empty, and may exceed the 100 bytes that a text has without a limit of
       its own. */
    static constexpr Limit kLimits[] = {{"type", 1, 3}, {"content", 0, 140}};
    int32_t type = 0;
    std::string content;
    FIELDS(ReqChangeComment, type, content);
};

/* Also takes along the merges not yet reported, by way of ReqCommonDragon. */
struct ReqChangeProfile : ReqCommonDragon {
    int32_t thumb = 0, frame = 0;
    FIELDS(ReqChangeProfile, thumb, frame);
};

struct ReqChangeHelperDragon : ReqCommon {
    std::string evoSetId;
    FIELDS(ReqChangeHelperDragon, evoSetId);
};

void RequestExecutor_ChangeHelperDragon(PlayerData& player, const ReqChangeHelperDragon& request,
                                        const ResBasic& answer);

struct ReqConnectFacebook : ReqCommon {
    /* Needed because the default of 100 bytes is short for a URL. */
    static constexpr Limit kLimits[] = {{"url", 0, 500}};
    std::string url;
    FIELDS(ReqConnectFacebook, url);
};

struct ReqCheckCardCode : ReqCommon {
    std::string code;
    FIELDS(ReqCheckCardCode, code);
};

/* Adds nothing of its own: whatever the code brings arrives in the inherited parts. */
struct ResCheckCardCode : ResUpdateBasic {
    FIELDS(ResCheckCardCode);
};

struct ReqSelectCardCode : ReqCommon {
    std::string code, game;
    bool receive = false;
    FIELDS(ReqSelectCardCode, code, game, receive);
};

struct ResSelectCardCode : ResUpdateBasic {
    FIELDS(ResSelectCardCode);
};

struct InviterInfo {
    std::string playerId;
    FIELDS(InviterInfo, playerId);
};
