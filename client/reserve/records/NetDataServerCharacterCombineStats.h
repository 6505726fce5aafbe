#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "engine/base/Fields.h"
#include "engine/values/OrderedMap.h"

class Table;

/// How often merges gave each rarity and each character. Chances are in percent.
struct ReportInfo {
    int64_t totalCount = 0;  // without characters that the tables lack
    OrderedMap<RarityId, int64_t> rarityCountDic;
    OrderedMap<RarityId, double> rarityChanceDic;
    OrderedMap<std::string, int64_t> charCountDic;
    OrderedMap<std::string, double> charChanceDic;
};

/// The results of the merges under one set of terms.
struct StatsByTerms {
    std::string termsId;
    OrderedMap<std::string, int64_t> charCountDic;

    ReportInfo GetReportInfo(const Table& table) const;

    FIELDS(StatsByTerms, termsId, charCountDic);
};

/// The server's count of a season's merges.
struct NetDataServerCharacterCombineStats {
    std::string seasonId;
    OrderedMap<std::string, StatsByTerms> combineResultDic;

    ReportInfo GetReportInfo(const Table& table) const;

    FIELDS(NetDataServerCharacterCombineStats, seasonId, combineResultDic);
};

struct ServerCharacterCombineChanceRequest {
    std::string seasonId;
    FIELDS(ServerCharacterCombineChanceRequest, seasonId);
};

struct ServerCharacterCombineChanceResponse {
    enum class ResultType { None, Success, Error, Fail_Req_CheckValue, Fail_WrongSeasonId };
    NetDataServerCharacterCombineStats netDataServerCharacterCombineStats;
    ResultType resultType = {};
    FIELDS(ServerCharacterCombineChanceResponse, netDataServerCharacterCombineStats, resultType);
};
NAMES(ServerCharacterCombineChanceResponse::ResultType, None, Success, Error, Fail_Req_CheckValue, Fail_WrongSeasonId);
