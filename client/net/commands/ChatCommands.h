#pragma once

#include "client/net/Records.h"

struct ReqChatReport : ReqCommon {
    int64_t targetUid = 0;
    std::string msg;
    FIELDS(ReqChatReport, targetUid, msg);
};

struct ReqChatBlock : ReqCommon {
    int64_t targetUid = 0;
    FIELDS(ReqChatBlock, targetUid);
};
