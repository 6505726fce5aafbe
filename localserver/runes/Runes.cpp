#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/summons/SubTable_RuneSummon.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/data/tables/summons/SubTable_RuneSummonRateGroup.h"
#include "client/net/commands/RuneCommands.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"

namespace {

constexpr int32_t kMostAtOnce = 35;

template <class T> T& Ensure(std::optional<T>& part) { return part ? *part : part.emplace(); }

RuneItemDto* FindRune(Account& account, int64_t id) {
    std::vector<RuneItemDto>& runes = Ensure(account.runes.runeItemInfo).runeList;
    const auto rune = std::ranges::find(runes, id, &RuneItemDto::id);
    return rune != runes.end() ? &*rune : nullptr;
}

const SubTableItem_Rune* RowOf(const Account& account, int64_t id) {
    return account.Tables().Get<SubTable_Rune>().Get_Item(static_cast<int32_t>(id));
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
    const auto index = static_cast<int32_t>(row->slotIndex);
    const auto worn = std::ranges::find(slots, index, &RuneSlotDto::idx);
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
        row ? account.Tables().Get<SubTable_AssetMoney>().Get_ItemByItemId(static_cast<int32_t>(row->costAssetItemId))
            : nullptr;
    if (!chips || !rune) return eStatus::NotExistItem;
    const BigInt highest =
        account.Count(AssetId::Asset_RuneMaxLevel) + account.Tables().Get_ConfigInt(ConfigId::RuneMaxLevel);
    if (request.level <= rune->lv) return eStatus::BadRequest;
    if (request.level > highest) return eStatus::ExceedLimit;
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
    if (!row || !rune || !next || next->slotIndex != row->slotIndex || row->advanceCount < 1) return {};
    const int64_t made = rune->count / row->advanceCount;
    if (made == 0) return {};
    rune->count -= made * row->advanceCount;
    account.Give({next->id, made});
    return {id, next->id};
}

void Answer(Account& account, const std::vector<int64_t>& changed, std::optional<RuneItemInfoDto>& answer) {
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
    for (const auto& row : account.Tables().Get<SubTable_Rune>()) {
        if (static_cast<int32_t>(row.slotIndex) != request.slotIndex) continue;
        for (const int64_t id : Merge(account, row.id)) {
            if (std::ranges::count(changed, id) == 0) changed.push_back(id);
        }
    }
    Answer(account, changed, answer.runeItemInfo);
    return changed.empty() ? eStatus::NotEnough : eStatus::Success;
}
ANSWERS(RuneUpgradeAll, MergeSlot);

// To summon them

/// That which so many summons have reached, from 0.
size_t LevelOf(const Account& account, int32_t summons) {
    size_t level = 0;
    for (const auto& row : account.Tables().Get<SubTable_RuneSummonLevel>()) {
        int32_t id = 0;
        if (row.needCount <= summons && ParseValue(row.id, id)) level = std::max(level, static_cast<size_t>(id));
    }
    return level;
}

const SubTableItem_Rune& Draw(const Account& account, Dice& dice, size_t level) {
    const auto& rarities = account.Tables().Get<SubTable_RuneSummon>();
    const RuneRarity rarity =
        dice.Pick(rarities,
                  [=](const SubTableItem_RuneSummon& row) {
                      return row.levels.empty() ? 0 : row.levels[std::min(level, row.levels.size() - 1)];
                  })
            .rarity;
    const auto tiers = account.Tables().Get<SubTable_RuneSummonRateGroup>().Rows();
    return dice.Pick(account.Tables().Get<SubTable_Rune>(), [&](const SubTableItem_Rune& rune) -> double {
        const auto tier = static_cast<size_t>(rune.order);
        const bool isPossible = rune.rarity == rarity && !tiers.empty() && tier < tiers.front().orders.size();
        return isPossible ? tiers.front().orders[tier] : 0;
    });
}

eStatus Summon(Account& account, const ReqRuneSummon& request, ResRuneSummon& answer) {
    const bool isByGems = request.itemId == AssetItemId::Gem;
    const char* assetId = isByGems ? AssetId::Asset_Gem : AssetId::Asset_RuneSummonTicket;
    const int32_t price = isByGems ? account.Tables().Get_ConfigInt(ConfigId::RuneSummonCost_Gem) : 1;
    if (request.summonCount < 1 || request.summonCount > kMostAtOnce) return eStatus::BadRequest;
    if (!account.Pay(assetId, int64_t{price} * request.summonCount)) return Lacks(assetId, answer);

    RuneSummonInfoDto& summons = Ensure(account.runes.runeSummonInfo);
    OrderedMap<int32_t, int64_t> drawn;
    Dice dice = account.Dice("rune");
    for (int32_t i = 0; i < request.summonCount; ++i) {
        ++drawn[Draw(account, dice, LevelOf(account, summons.summonCount++)).id];
    }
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
    if (!level || request.summonLevel != summons.summonRewardLevel + 1) return eStatus::AlreadyProcessed;
    if (level->needCount > summons.summonCount) return eStatus::NotYet;
    summons.summonRewardLevel = request.summonLevel;
    if (level->rewardAssetItemCount > 0) account.Grant(level->rewardAssetItemId, level->rewardAssetItemCount);
    return eStatus::Success;
}
ANSWERS(RuneSummonLevelReward, ClaimLevel);

}  // namespace
