#pragma once

#include <optional>
#include <string>

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "engine/values/DateTime.h"

enum class eReason;
struct PlunderLog;
struct ReasonDetail;

/// The game's words for its numbers and kinds, in the player's language. Empty for a value that has none.
struct StringUtil {
    static constexpr int32_t DECKNAME_BYTE_LIMIT = 21;

    static std::string GetCharacterClass(eCharacterClass characterClass);
    /// For 1 to 7, and otherwise none.
    static std::optional<std::string> GetStarString(int32_t starCount);
    static std::string Get_DayOfWeekName(DayOfWeek day);
    /// For 1 to 10.
    static std::string Get_LocalizedAreaNum(int32_t number);
    /// Throws std::out_of_range below 0 and above 3999.
    static std::string Get_Roman(int32_t number);

    /// What everybody may read of an attack or raid. `index` chooses among the wordings for a stolen egg.
    static std::string GetPlunderPublicLog(eReason reason, const ReasonDetail& detail, int32_t index);
    static std::string GetPlunderPublicLog(const PlunderLog& plunder, int32_t index);

    /// The whole characters at its start that fit. One above U+FFFF counts 6 bytes: 3 for each of its UTF-16 units.
    static std::string_view CutStringByUtf8Byte(std::string_view text, int32_t maxByte);
};
