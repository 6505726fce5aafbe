/*
 * A player's runes: those he owns, those in slots, his mastery and his summoning. RuneLoginInfoDto
 * bundles all four parts and RuneMainInfoDto only slots and summoning. The parts are optional, so
 * a missing part can be told from one with an empty list.
 */
#pragma once

#include "engine/base/Fields.h"

// Declaring the type is enough for the pointers below; code that reads through them needs its full
// definition.
struct SubTableItem_Rune;

/// One kind of rune that the player owns.
struct RuneItemDto {
    int32_t id = 0, lv = 0;
    int64_t count = 0;

    // Left out of FIELDS, so it is null until somebody sets it. It does not own the item, which
    // has to outlive this record.
    const SubTableItem_Rune* data = nullptr;  // linked by the client

    FIELDS(RuneItemDto, id, lv, count);
};

struct RuneItemInfoDto {
    std::vector<RuneItemDto> runeList;
    FIELDS(RuneItemInfoDto, runeList);
};

struct RuneSlotDto {
    int32_t idx = 0, lv = 0, runeId = 0, runeLv = 0;
    int64_t runeCount = 0;

    // A newly made slot starts with null again, so whenever a new record replaces an old one the
    // link must be set anew.
    const SubTableItem_Rune* data = nullptr;  // linked by the client

    FIELDS(RuneSlotDto, idx, lv, runeId, runeLv, runeCount);
};

struct RuneSlotInfoDto {
    std::vector<RuneSlotDto> slotList;
    FIELDS(RuneSlotInfoDto, slotList);
};

struct RuneMasteryInfoDto {
    int32_t sumLv = 0;
    FIELDS(RuneMasteryInfoDto, sumLv);
};

struct RuneIdAndCountDto {
    int32_t id = 0;
    int64_t count = 0;
    FIELDS(RuneIdAndCountDto, id, count);
};

struct RuneSummonInfoDto {
    std::vector<RuneIdAndCountDto> runeIdAndCountList;
    int32_t summonRewardLevel = 0, summonCount = 0, freeCount = 0;
    int64_t freeCountExpireDt = 0;
    int32_t maxFreeCount = 0, saleRate = 0;
    FIELDS(RuneSummonInfoDto, runeIdAndCountList, summonRewardLevel, summonCount, freeCount, freeCountExpireDt,
           maxFreeCount, saleRate);
};

struct RuneMainInfoDto {
    // Test each part before use, as either can come without the other.
    std::optional<RuneSummonInfoDto> runeSummonInfo;
    std::optional<RuneSlotInfoDto> runeSlotInfo;
    FIELDS(RuneMainInfoDto, runeSummonInfo, runeSlotInfo);
};

/// All of it, as the login tells it.
struct RuneLoginInfoDto {
    std::optional<RuneMasteryInfoDto> masteryInfo;
    std::optional<RuneItemInfoDto> runeItemInfo;
    std::optional<RuneSlotInfoDto> runeSlotInfo;
    std::optional<RuneSummonInfoDto> runeSummonInfo;
    FIELDS(RuneLoginInfoDto, masteryInfo, runeItemInfo, runeSlotInfo, runeSummonInfo);
};
