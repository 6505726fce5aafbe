/*
 * Declares the rune messages, from the main info through equipping, levelling and upgrading to
 * summoning and its level rewards. Requests name either a single rune by runeId or a slot by
 * slotIndex. Answers wrap their parts in optionals over the common updates of ResUpdateBasic, and
 * the executor overloads at the end store the parts that are present.
 */
#pragma once

#include "client/net/Records.h"
#include "client/net/records/RuneInfo.h"

struct ReqRuneMainInfo : ReqCommon {
    FIELDS(ReqRuneMainInfo);
};

struct ResRuneMainInfo : ResUpdateBasic {
    /* Empty if the answer brings no info; the executor then changes nothing but still announces
       the action. */
    std::optional<RuneMainInfoDto> info;
    FIELDS(ResRuneMainInfo, info);
};

struct ReqRuneDetailInfo : ReqCommon {
    /* Starts at 0, so a caller who forgets to set it still sends a number; set it each time. */
    int32_t slotIndex = 0;
    FIELDS(ReqRuneDetailInfo, slotIndex);
};

struct ResRuneDetailInfo : ResUpdateBasic {
    /* The three parts are optional one by one, so an answer may renew the mastery without touching
       the items or the slot. */
    std::optional<RuneMasteryInfoDto> masteryInfo;
    std::optional<RuneItemInfoDto> runeItemInfo;
    std::optional<RuneSlotInfoDto> runeSlotInfo;
    FIELDS(ResRuneDetailInfo, masteryInfo, runeItemInfo, runeSlotInfo);
};

struct ReqRuneMasteryInfo : ReqCommon {
    FIELDS(ReqRuneMasteryInfo);
};

struct ResRuneMasteryInfo : ResUpdateBasic {
    std::optional<RuneMasteryInfoDto> masteryInfo;
    FIELDS(ResRuneMasteryInfo, masteryInfo);
};

struct ReqRuneSummon : ReqCommon {
    int64_t itemId = 0;
    /* Starts at 0, so the caller must set the count along with the item. */
    int32_t summonCount = 0;
    FIELDS(ReqRuneSummon, itemId, summonCount);
};

struct ResRuneSummonInfo : ResUpdateBasic {
    std::optional<RuneSummonInfoDto> summonInfo;
    FIELDS(ResRuneSummonInfo, summonInfo);
};

/* Adds no field; as a kind of ResRuneSummonInfo it is stored by that type's executor. Give it an
   overload of its own only if it should be handled differently. */
struct ResRuneSummon : ResRuneSummonInfo {
    FIELDS(ResRuneSummon);
};

struct ReqRuneEquip : ReqCommon {
    int64_t runeId = 0;
    FIELDS(ReqRuneEquip, runeId);
};

struct ResRuneEquip : ResUpdateBasic {
    /* Equipping brings back the slot info only; the rune's item data stays as the store has it. */
    std::optional<RuneSlotInfoDto> runeSlotInfo;
    FIELDS(ResRuneEquip, runeSlotInfo);
};

struct ReqRuneLevelUp : ReqCommon {
    int64_t runeId = 0;
    int32_t level = 0;
    FIELDS(ReqRuneLevelUp, runeId, level);
};

struct ResRuneLevelUp : ResUpdateBasic {
    std::optional<RuneItemInfoDto> runeItemInfo;
    /* Comes along because a level-up may change the mastery too; without it the stored mastery
       stays. */
    std::optional<RuneMasteryInfoDto> masteryInfo;
    FIELDS(ResRuneLevelUp, runeItemInfo, masteryInfo);
};

struct ReqRuneUpgrade : ReqCommon {
    /* Names one rune, whereas ReqRuneUpgradeAll names a slot instead. */
    int64_t runeId = 0;
    FIELDS(ReqRuneUpgrade, runeId);
};

struct ResRuneUpgrade : ResUpdateBasic {
    std::optional<RuneItemInfoDto> runeItemInfo;
    FIELDS(ResRuneUpgrade, runeItemInfo);
};

struct ReqRuneUpgradeAll : ReqCommon {
    int32_t slotIndex = 0;
    FIELDS(ReqRuneUpgradeAll, slotIndex);
};

struct ResRuneUpgradeAll : ResUpdateBasic {
    /* The same type as in ResRuneUpgrade, and both are stored as merged runes. */
    std::optional<RuneItemInfoDto> runeItemInfo;
    FIELDS(ResRuneUpgradeAll, runeItemInfo);
};

struct ReqRuneSummonLevelReward : ReqCommon {
    int32_t summonLevel = 0;
    FIELDS(ReqRuneSummonLevelReward, summonLevel);
};

struct ResRuneSummonLevelReward : ResUpdateBasic {
    /* No fields of its own: what the reward changes can only come in the common part. */
    FIELDS(ResRuneSummonLevelReward);
};

/* The overloads differ only in the answer, since the request comes as ReqCommon; an executor that
   needs the request's own fields would have to take its exact type. */
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneMainInfo& answer);
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneDetailInfo& answer);
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneMasteryInfo& answer);
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneSummonInfo& answer);
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneEquip& answer);
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneLevelUp& answer);
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneUpgrade& answer);
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneUpgradeAll& answer);
void RequestExecutor_Rune(PlayerData& player, const ReqCommon& request, const ResRuneSummonLevelReward& answer);
