#pragma once

#include "engine/base/Fields.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"

struct NetDataNotice {
    std::string noticeId;
    DateTime updatedUtcTime;
    OrderedMap<std::string, std::string> dic;  // its text, by language code

    /// "Loading..." when it has none in this language.
    std::string GetMessage(std::string_view language) const;
    /// The language itself when there is a text in it.
    std::optional<std::string> CheckMyLanguage(std::string_view language) const;
    /// Packed and encoded, with plain line feeds.
    std::string EncodeMessage(std::string_view language) const;
    std::string ToString() const;

    FIELDS(NetDataNotice, noticeId, updatedUtcTime, dic);
};

/// A reward for those who come within a window of time.
struct OnTimeRewardInfo {
    enum class OsType { All, Google, Apple };
    DateTime createdUtcTime, startLocalTime, endLocalTime;
    std::string assetId, tag;
    int64_t count = 0;
    std::string titleStringId, titleString, description;
    OsType osType = {};
    FIELDS(OnTimeRewardInfo, createdUtcTime, startLocalTime, endLocalTime, assetId, tag, count, titleStringId,
           titleString, description, osType);
};
NAMES(OnTimeRewardInfo::OsType, All, Google, Apple);
