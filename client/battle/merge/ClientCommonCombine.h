#pragma once

#include <cstdint>
#include <string_view>

#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"

/// Merges common dragons ahead of the server, which hears of it with the next dragon request.
struct ClientCommonCombine {
    static constexpr std::string_view kLastGrade = CharacterId::DragonCommon09;

    /// What two of this line become; empty for the last grade, and for great dragons. A lucky merge skips a grade.
    static std::string_view Combine(std::string_view evoSetId, bool isLucky);
    static void RemoveDragonInfo(std::string_view evoSetId, int32_t consumed);
    static void AddDragonInfo(std::string_view evoSetId, int32_t added);
};
