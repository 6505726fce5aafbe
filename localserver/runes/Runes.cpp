/*
 * Answers the client's requests about runes: showing, wearing, levelling, merging, summoning, and
 * claiming rewards for summon levels. The handlers work on the parts of account.runes, which
 * Ensure makes on first use. Merge does the work for both merge requests, and Answer then reads
 * the final counts. RuneLedger renews the daily free summons and the sale rate, which
 * PayForSummons reads when Summon asks it for the price.
 */
#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/RuneCommands.h"
#include "localserver/events/Events.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"
#include "localserver/realm/Realm.h"
#include "localserver/runes/RuneUrn.h"

namespace {

template <class T> T& Ensure(std::optional<T>& part) { return part ? *part : part.emplace(); }

RuneItemDto* FindRune(Account& account, int64_t id) {
    // The pointer leads into runeList, so it must not be used after the list has grown.
    std::vector<RuneItemDto>& runes = Ensure(account.runes.runeItemInfo).runeList;
    const auto rune = std::ranges::find(runes, id, &RuneItemDto::id);
    return rune != runes.end() ? &*rune : nullptr;
}

const SubTableItem_Rune* RowOf(const Account& account, int64_t id) {
    return account.Tables().Get<SubTable_Rune>().Get_Item(int32_t(id));
}

/// The sum of all levels, each rune once.
RuneMasteryInfoDto MasteryOf(Account& account) {
    RuneMasteryInfoDto& mastery = Ensure(account.runes.masteryInfo);
    mastery.sumLv = 0;
    for (const RuneItemDto& rune : Ensure(account.runes.runeItemInfo).runeList) mastery.sumLv += rune.lv;
    return mastery;
}

eStatus ShowRunes(Account& account, const ReqRuneMainInfo&, ResRuneMainInfo& answer) {
    answer.info = {Ensure(account.runes.runeSummonInfo), Ensure(account.runes.runeSlotInfo)};
    return eStatus::Success;
}
ANSWERS(RuneMainInfo, ShowRunes);

eStatus Equip(Account& account, const ReqRuneEquip& request, ResRuneEquip& answer) {
    const SubTableItem_Rune* row = RowOf(account, request.runeId);
    const RuneItemDto* rune = FindRune(account, request.runeId);
    if (!row || !rune) return eStatus::NotExistItem;
    std::vector<RuneSlotDto>& slots = Ensure(account.runes.runeSlotInfo).slotList;
    const auto index = int32_t(row->slotIndex);
    const auto worn = std::ranges::find(slots, index, &RuneSlotDto::idx);
    // There is one entry for a slotIndex: another rune of that slot overwrites it, and only a slot
    // not worn before adds one.
    RuneSlotDto& slot = worn != slots.end() ? *worn : slots.emplace_back();
    slot = {.idx = index, .lv = rune->lv, .runeId = rune->id, .runeLv = rune->lv, .runeCount = rune->count};
    answer.runeSlotInfo = account.runes.runeSlotInfo;
    return eStatus::Success;
}
ANSWERS(RuneEquip, Equip);

eStatus RaiseRune(Account& account, const ReqRuneLevelUp& request, ResRuneLevelUp& answer) {
    const SubTableItem_Rune* row = RowOf(account, request.runeId);
    RuneItemDto* rune = FindRune(account, request.runeId);
    const auto* chips =
        row ? account.Tables().Get<SubTable_AssetMoney>().Get_ItemByItemId(int32_t(row->costAssetItemId)) : nullptr;
    if (!chips || !rune) return eStatus::NotExistItem;
    // The level asked for is the one to reach, and may lie several above the present one; the cost
    // runs from rune->lv up to it.
    if (request.level <= rune->lv) return eStatus::BadRequest;
    if (request.level > account.Tables().Get_ConfigInt(ConfigId::RuneMaxLevel)) return eStatus::ExceedLimit;
    if (!account.Pay(chips->assetId, row->Get_LevelUpCost(rune->lv, request.level))) {
        return Lacks(chips->assetId, answer);
    }
    rune->lv = request.level;
    answer.runeItemInfo.emplace().runeList = {*rune};
    answer.masteryInfo = MasteryOf(account);
    return eStatus::Success;
}
ANSWERS(RuneLevelUp, RaiseRune);

/// Spare copies make as many of the next rune of that slot as they can. Answers those that have changed.
std::vector<int64_t> Merge(Account& account, int64_t id) {
    const SubTableItem_Rune *row = RowOf(account, id), *next = RowOf(account, id + 1);
    RuneItemDto* rune = FindRune(account, id);
    // The next rune is the row with the following id, and must share the slot; the last of a slot
    // therefore can't be merged. An advanceCount below 1 is turned away before the division.
    if (!row || !rune || !next || next->slotIndex != row->slotIndex || row->advanceCount < 1) return {};
    // With 17 copies and an advanceCount of 5, 3 are made, 15 go and 2 stay.
    const int64_t made = rune->count / row->advanceCount;
    if (made == 0) return {};
    // Taken off before Give, since rune would dangle if the list grew.
    rune->count -= made * row->advanceCount;
    account.Give({next->id, made});
    return {id, next->id};
}

void Answer(Account& account, const std::vector<int64_t>& changed, std::optional<RuneItemInfoDto>& answer) {
    // Runes are looked up again by id rather than kept as pointers, so the counts are those after
    // all merging.
    for (const int64_t id : changed) Ensure(answer).runeList.push_back(*FindRune(account, id));
}

eStatus MergeOne(Account& account, const ReqRuneUpgrade& request, ResRuneUpgrade& answer) {
    const std::vector<int64_t> changed = Merge(account, request.runeId);
    Answer(account, changed, answer.runeItemInfo);
    return changed.empty() ? eStatus::NotEnough : eStatus::Success;
}
ANSWERS(RuneUpgrade, MergeOne);

/// From the lowest on, so that what one merge makes goes into the next.
eStatus MergeSlot(Account& account, const ReqRuneUpgradeAll& request, ResRuneUpgradeAll& answer) {
    std::vector<int64_t> changed;
    // Relies on the table listing a slot's runes from the lowest up. With an advanceCount of 5, 25
    // copies of the first make 5 of the second, which make 1 of the third in the same pass.
    for (const auto& row : account.Tables().Get<SubTable_Rune>()) {
        if (int32_t(row.slotIndex) != request.slotIndex) continue;
        for (const int64_t id : Merge(account, row.id)) {
            // The second rune comes up twice there, once as made and once as used, but is answered
            // once.
            if (std::ranges::count(changed, id) == 0) changed.push_back(id);
        }
    }
    Answer(account, changed, answer.runeItemInfo);
    return changed.empty() ? eStatus::NotEnough : eStatus::Success;
}
ANSWERS(RuneUpgradeAll, MergeSlot);

// To summon them

/// The rune festival gives free summons every day, and takes something off what gems pay.
constexpr int32_t kFreeADay = 3, kSale = 30;  // percent
constexpr int32_t kMostAtOnce = 100'000;

struct RuneLedger {
    void CatchUp(Account& account) {
        RuneSummonInfoDto& summons = Ensure(account.runes.runeSummonInfo);
        const int64_t endOfDay = account.Today().end.UnixMilliseconds();
        // The stored end of day tells whether this day was handled already. On a new day freeCount
        // is set to 3, not raised by 3, so unused ones don't add up.
        if (std::exchange(summons.freeCountExpireDt, endOfDay) == endOfDay) return;
        summons.freeCount = summons.maxFreeCount = kFreeADay;
        summons.saleRate = kSale;
    }
    /// Also of the levels of runes that he has won since.
    void Welcome(Account& account, ResLogin& answer) { answer.runeInfo->masteryInfo = MasteryOf(account); }
    // No fields, as what it changes lies in the account's runeSummonInfo and masteryInfo.
    FIELDS(RuneLedger);
};
LEDGER(RuneLedger);

eStatus PayForSummons(Account& account, const ReqRuneSummon& request, ResRuneSummon& answer) {
    constexpr int64_t kForFree = 0;
    const bool isFestival = IsOpen(account, eHotTime::RuneSummon);
    RuneSummonInfoDto& summons = Ensure(account.runes.runeSummonInfo);
    if (request.itemId == kForFree) {
        if (!isFestival || request.summonCount != 1) return eStatus::BadRequest;
        return summons.freeCount-- > 0 ? eStatus::Success : eStatus::NotEnough;
    }
    const bool isByGems = request.itemId == AssetItemId::Gem;
    const char* assetId = isByGems ? AssetId::Asset_Gem : AssetId::Asset_RuneSummonTicket;
    int64_t price = request.summonCount;
    if (isByGems) price *= account.Tables().Get_ConfigInt(ConfigId::RuneSummonCost_Gem);
    // Multiplied before dividing, so only the end is rounded down: 1,005 gems at 30 percent off
    // are 70,350 / 100 = 703. Tickets are not reduced.
    if (isByGems && isFestival) price = price * (100 - summons.saleRate) / 100;
    return account.Pay(assetId, price) ? eStatus::Success : Lacks(assetId, answer);
}

eStatus Summon(Account& account, const ReqRuneSummon& request, ResRuneSummon& answer) {
    if (request.summonCount < 1 || request.summonCount > kMostAtOnce) return eStatus::BadRequest;
    const eStatus paid = PayForSummons(account, request, answer);
    if (paid != eStatus::Success) return paid;

    RuneSummonInfoDto& summons = Ensure(account.runes.runeSummonInfo);
    const RuneUrn urn(account.Tables());
    OrderedMap<int32_t, int64_t> drawn;
    Dice dice = account.Dice("rune");
    // Each draw sees the count before it, so a level reached within a batch holds for the rest of
    // it.
    for (int32_t i = 0; i < request.summonCount; ++i) ++drawn[urn.Draw(dice, summons.summonCount++).id];
    answer.summonInfo = summons;
    for (const auto& [id, count] : drawn) {
        account.Give({id, count});
        answer.summonInfo->runeIdAndCountList.push_back({id, count});
    }
    return eStatus::Success;
}
ANSWERS(RuneSummon, Summon);

eStatus ClaimLevel(Account& account, const ReqRuneSummonLevelReward& request, ResRuneSummonLevelReward&) {
    RuneSummonInfoDto& summons = Ensure(account.runes.runeSummonInfo);
    const auto* level = account.Tables().Get<SubTable_RuneSummonLevel>().Get_Item(std::to_string(request.summonLevel));
    // Rewards are claimed one level after another: after level 2 only 3 is accepted, so none is
    // paid twice or skipped.
    if (!level || request.summonLevel != summons.summonRewardLevel + 1) return eStatus::AlreadyProcessed;
    if (level->needCount > summons.summonCount) return eStatus::NotYet;
    summons.summonRewardLevel = request.summonLevel;
    // A level without a reward is still marked as claimed, or it would block the next.
    if (level->rewardAssetItemCount > 0) account.Grant(level->rewardAssetItemId, level->rewardAssetItemCount);
    return eStatus::Success;
}
ANSWERS(RuneSummonLevelReward, ClaimLevel);

}  // namespace
