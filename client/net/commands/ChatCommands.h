/*
 * Carries a player's report or block of another one to the server; an empty report text is
 * allowed, since its lower limit is 0.
 */
#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"

struct ReqChatReport : ReqCommon {
    static constexpr Limit kLimits[] = {{"msg", 0, 10'000}};
    int64_t targetUid = 0;
    std::string msg;
    FIELDS(ReqChatReport, targetUid, msg);
};

struct ReqChatBlock : ReqCommon {
    int64_t targetUid = 0;
    FIELDS(ReqChatBlock, targetUid);
};
