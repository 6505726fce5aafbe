#include "localserver/battles/Slot.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "engine/values/Numbers.h"
#include "localserver/account/Lesson.h"
#include "localserver/dragons/Outfits.h"
#include "localserver/dragons/Rolls.h"
#include "localserver/events/Events.h"
#include "localserver/events/Fair.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"

namespace {

using Outcome = SubTableItem_SlotMachineResult;

struct SlotLedger {
    SlotResult portal, golden;
    std::vector<std::string> told;  // of the golden one
    int32_t goldenMultiple = 1;     // of the free spins that the golden machine still gives
    int32_t luckyTickets = 0, luckyGauge = 0;

    void Welcome(Account&, ResLogin& answer) {
        if (portal.usingCount > 0) answer.slotResult = portal;
        answer.luckyChangeTicket = luckyTickets;
        answer.luckyChangeTicketGauge = luckyGauge;
    }
    FIELDS(SlotLedger, portal, golden, told, goldenMultiple, luckyTickets, luckyGauge);
};
LEDGER(SlotLedger);

bool IsPortal(const Outcome& row) {
    return row.rewards[0].type == SlotRewardId::Attack || row.rewards[0].type == SlotRewardId::Raid;
}

bool IsTriple(const Outcome& row) { return row.results[0] == row.results[1] && row.results[1] == row.results[2]; }

/// What a row shows beside its prize can be anything else, in any order. Portals and gifts keep their signs.
std::vector<eSlotItem> ReelsOf(const Outcome& row, Random dice) {
    std::vector<eSlotItem> reels(row.results.begin(), row.results.end());
    const eSlotItem prize = reels.front();
    if (IsTriple(row) || IsPortal(row) || prize == eSlotItem::Etc) return reels;
    std::vector<eSlotItem> others;
    for (int32_t symbol = 1; symbol <= int32_t(eSlotItem::DragonEgg); ++symbol) {
        if (eSlotItem(symbol) != prize) others.push_back(eSlotItem(symbol));
    }
    dice.Shuffle(others);
    for (size_t reel = 1; reel < reels.size(); ++reel) {
        if (reels[reel] != prize) reels[reel] = others[reel];
    }
    if (reels[1] != prize) dice.Shuffle(reels);  // two of a kind come first, and let him hope for the third
    return reels;
}

/// A lesson doesn't wait for its egg.
void RipenEggs(Account& account) {
    for (auto& [id, egg] : account.eggs) egg.completeTime = std::min(egg.completeTime, account.Now());
}

/// Who closes the game in the middle of a lesson's spins begins them anew, also when he has had their results already.
bool IsOfLesson(const Account& account, const ReqRunSlot& request) {
    return request.tutorialIdx > 0 &&
           std::ranges::count(StepsLeft(account), Deed::Spin, &SubTableItem_Tutorial::quest) > 0;
}

/// The golden machine has its own rows, and a lucky chance only those with three equal reels. A lesson leads to no
/// nest.
const Outcome& Roll(Account& account, bool isGolden, bool isChance, bool isLesson) {
    const auto& rows = account.Tables().Get<SubTable_SlotMachineResult>();
    Dice dice = account.Dice("slot");
    return dice.Pick(rows, [&](const Outcome& row) -> double {
        const bool isOfGolden = row.rewards[0].type == SlotRewardId::UnCommonDragon;
        const bool mayCome = (!isChance || IsTriple(row)) && (!isLesson || !IsPortal(row));
        return isOfGolden == isGolden && mayCome ? row.rate : 0;
    });
}

int32_t ItemOf(const Table& tables, const SubTableItem_SlotMachineResultReward& reward) {
    if (const auto* line = tables.Get<SubTable_EvolutionSet>().Get_Item(reward.id)) {
        return int32_t(line->evolutionSetNum);
    }
    if (const auto* egg = tables.Get<SubTable_DragonEgg>().Get_Item(reward.id)) return egg->itemId;
    const auto* asset = tables.Get_AssetSubTableItem(reward.id);
    return asset ? asset->itemId : 0;
}

/// With what has come in its place, where it did not fit.
void PayItem(Account& account, const SubTableItem_SlotMachineResultReward& reward, int32_t multiple, ResRunSlot& answer,
             Gains& gains) {
    const int32_t itemId = ItemOf(account.Tables(), reward);
    const size_t before = gains.items.size();
    ItemInfo won = account.Reward(itemId, int64_t{reward.value} * multiple);
    if (itemId == AssetItemId::Gold) won.cnt += int64_t(double(won.cnt) * GoldOfOutfits(account));
    account.Give(won, gains);
    SlotReward paid{std::string(reward.type), std::string(reward.id)};
    std::vector<SlotReward> instead;
    for (const ItemInfo& item : std::span(gains.items).subspan(before)) {
        if (item.itemId == itemId) {
            paid.rewardValue = Saturate<int32_t>(item.cnt);
        } else {
            const bool isGems = reward.type == SlotRewardId::TimeAccel;
            instead.push_back({isGems ? SlotRewardId::Gem : SlotRewardId::Energy,
                               isGems ? AssetId::Asset_GemFree : AssetId::Asset_SlotTicket,
                               Saturate<int32_t>(item.cnt)});
        }
    }
    // The machine names the first.
    const bool hasRoom = paid.rewardValue > 0 || instead.empty();
    instead.insert(hasRoom ? instead.begin() : instead.end(), std::move(paid));
    std::ranges::move(instead, std::back_inserter(answer.rewards));
}

/// The reward names only the rarity.
void PayUncommon(Account& account, std::string_view rarity, int32_t count, ResRunSlot& answer, Gains& gains) {
    const RarityOdds odds{double(rarity == NameOf(RarityId::Rare)), double(rarity == NameOf(RarityId::Epic)),
                          double(rarity == NameOf(RarityId::Legendary))};
    Dice dice = account.Dice("golden slot");
    OrderedMap<const SubTableItem_EvolutionSet*, int32_t> won;
    for (int32_t i = 0; i < count; ++i) ++won[&RollDragon(account, dice, odds)];
    for (const auto& [line, copies] : won) {
        account.GiveDragon(*line, copies, gains);
        answer.rewards.push_back({SlotRewardId::UnCommonDragon, std::string(line->evolutionSetId), copies});
    }
}

void Pay(Account& account, const Outcome& row, int32_t multiple, ResRunSlot& answer) {
    Gains gains;
    for (const auto& reward : row.rewards) {
        if (reward.type.empty()) continue;
        if (reward.type == SlotRewardId::UnCommonDragon) {
            PayUncommon(account, reward.id, reward.value * multiple, answer, gains);
        } else if (reward.id.empty()) {  // a portal or the golden machine
            answer.rewards.push_back({std::string(reward.type), "", reward.value});
        } else {
            PayItem(account, reward, multiple, answer, gains);
        }
        if (reward.type == SlotRewardId::LuckySlot) account.user.gameInfo.luckySlotCnt += reward.value;
        if (reward.type == SlotRewardId::Dragon) account.Did(kDragonsSpun, int64_t{reward.value} * multiple);
        if (reward.type == SlotRewardId::DragonEgg) account.Did(kEggsSpun, int64_t{reward.value} * multiple);
    }
    answer.awakenStoneHistory = std::move(gains.awakenStoneHistory);
}

/// Whose banner shows what has come: that of gems, where they came in place of tickets.
const Outcome& ToldAs(const Account& account, const Outcome& row, const ResRunSlot& answer) {
    if (row.rewards[0].type != SlotRewardId::TimeAccel || answer.rewards[0].rewardType != SlotRewardId::Gem) return row;
    const auto& rows = account.Tables().Get<SubTable_SlotMachineResult>();
    return *std::ranges::find_if(rows, [](const Outcome& each) { return each.rewards[0].type == SlotRewardId::Gem; });
}

/// While that event lasts, each spent ticket fills the gauge by a point.
void FillGauge(Account& account, int32_t tickets) {
    const int32_t full = account.Tables().Get_ConfigInt(ConfigId::SuperChancePointCondition);
    if (full <= 0 || !IsOpen(account, eHotTime::LuckyChanceEvent)) return;
    SlotLedger& slot = account.Of<SlotLedger>();
    slot.luckyGauge += tickets;
    slot.luckyTickets += slot.luckyGauge / full;
    slot.luckyGauge %= full;
}

/// Which machine spins, and for what.
struct Turn {
    bool isGolden = false;  // for nothing, as often as that machine still gives
    bool isStaged = false;  // by a lesson, for one ticket, whatever he stakes
    bool isChance = false;  // for lucky tickets, too
    int32_t multiple = 1;   // of the prize, and of the tickets that it costs
};

Turn TurnOf(Account& account, const ReqRunSlot& request) {
    Turn turn{.isGolden = account.user.gameInfo.luckySlotCnt > 0,
              .isStaged = TakeStaged(account, Deed::Spin, request.tutorialIdx)};
    turn.isChance = !turn.isGolden && request.usingLuckySlotChance;
    if (!turn.isStaged)
        turn.multiple =
            turn.isGolden ? account.Of<SlotLedger>().goldenMultiple : TICKET_MULTIPLE[size_t(request.ticketIdx)];
    return turn;
}

/// False, and nothing is taken, when he has too few tickets.
bool PayFor(Account& account, const Turn& turn) {
    if (turn.isGolden) return account.user.gameInfo.luckySlotCnt--, true;
    SlotLedger& slot = account.Of<SlotLedger>();
    if (turn.isChance && slot.luckyTickets < turn.multiple) return false;
    if (!account.Pay(AssetId::Asset_SlotTicket, turn.multiple)) return false;
    if (turn.isChance) slot.luckyTickets -= turn.multiple;
    FillGauge(account, turn.multiple);
    return true;
}

const Outcome& OutcomeOf(Account& account, const ReqRunSlot& request, const Turn& turn) {
    const auto& rows = account.Tables().Get<SubTable_SlotMachineResult>();
    const Outcome* staged = turn.isStaged ? rows.Get_Item(request.tutorialIdx) : nullptr;
    return staged ? *staged : Roll(account, turn.isGolden, turn.isChance, IsOfLesson(account, request));
}

/// What the next login shows again, and the next free spins go by.
void Keep(SlotLedger& slot, const Outcome& row, const Turn& turn, const ResRunSlot& answer) {
    const SlotResult result{row.id, turn.multiple, answer.rewards, answer.results};
    if (IsPortal(row)) slot.portal = result;
    if (turn.isGolden) {
        slot.golden = result;
        slot.told.clear();
    } else {
        slot.goldenMultiple = turn.multiple;
    }
}

eStatus Spin(Account& account, const ReqRunSlot& request, ResRunSlot& answer) {
    if (request.ticketIdx < 0 || request.ticketIdx >= std::ssize(TICKET_MULTIPLE)) return eStatus::BadRequest;
    const Turn turn = TurnOf(account, request);
    if (!PayFor(account, turn)) return Lacks(AssetId::Asset_SlotTicket, answer);

    const Outcome& row = OutcomeOf(account, request, turn);
    for (const eSlotItem symbol : ReelsOf(row, account.Dice("reels"))) answer.results.push_back(int32_t(symbol));
    Pay(account, row, turn.multiple, answer);
    answer.tableId = ToldAs(account, row, answer).id;
    if (turn.isStaged) RipenEggs(account);
    SlotLedger& slot = account.Of<SlotLedger>();
    Keep(slot, row, turn, answer);
    answer.usingTicketCount = turn.multiple;
    answer.luckyChangeTicket = slot.luckyTickets;
    answer.luckyChangeTicketGauge = slot.luckyGauge;
    account.Did(Deed::Spin, turn.multiple);
    HangBaubles(account, turn.multiple);
    return eStatus::Success;
}
ANSWERS(RunSlot, Spin);

}  // namespace

const SlotResult& PortalOf(const Account& account) { return account.Of<SlotLedger>().portal; }

const SlotResult& LastGoldenSpinOf(const Account& account) { return account.Of<SlotLedger>().golden; }

bool TellOnce(Account& account, const std::string& news) {
    std::vector<std::string>& told = account.Of<SlotLedger>().told;
    if (std::ranges::count(told, news) > 0) return false;
    told.push_back(news);
    return true;
}

SlotResult TakePortal(Account& account, std::string_view kind) {
    SlotResult& portal = account.Of<SlotLedger>().portal;
    const bool isOfKind = !portal.rewards.empty() && portal.rewards.front().rewardType == kind;
    return isOfKind ? std::exchange(portal, {}) : SlotResult();
}
