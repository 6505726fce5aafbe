/*
 * Digs for dragon treasures with tickets, and spends them to polish a dragon's treasure step by
 * step. A dig rolls among the outcomes of its group and then asks IsTreasureWanted whether the
 * treasure still has a use; if not, polish may take its place. Polishing pays first and then
 * rolls, and raises treasureLevel on success. That level in turn decides which steps
 * IsTreasureWanted still counts.
 */
#include "localserver/dragons/Treasures.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_TreasureEffect.h"
#include "client/data/tables/summons/TreasureRules.h"
#include "client/net/commands/TreasureCommands.h"
#include "engine/values/Strings.h"
#include "localserver/events/Events.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"
#include "localserver/realm/Realm.h"

namespace {

// Groups from the first number on are the marked ones. Chances of polishing are counted in parts
// of the second, so 10,000 is certain.
constexpr int32_t kFirstMarkedGroup = 2000, kWhole = 10'000;

std::vector<TreasureOutcome> OutcomesFor(const Account& account, int32_t group) {
    // The outcomes depend on the dragons that he owns and on the present time, so they are worked
    // out for each request.
    const auto owns = [&](std::string_view line) { return account.dragons.Contains(line); };
    return TreasureOutcomes(account.Tables(), group, owns, account.realm->Now());
}

bool IsMarkedToday(const Account& account, int32_t group) {
    const auto boosts = OpenHotTimes(account);
    const auto* pickup = boosts.Find(int64_t(eHotTime::TreasurePickup));
    // The boost's value is a list of group numbers with commas between them. Whole entries are
    // compared, so 200 isn't found in 2001.
    return pickup && std::ranges::count(Split(pickup->value, ","), std::to_string(group)) > 0;
}

/// The treasure, or the hunt's polish if his dragon wants no more of it.
ItemInfo MainPrize(const Account& account, const SubTableItem_TreasureSummonGroup& row,
                   const std::vector<TreasureOutcome>& outcomes) {
    const ItemInfo treasure = row.items[0];
    if (IsTreasureWanted(account, treasure.itemId)) return treasure;
    // Looked for among the same group's outcomes, so the amount is what that group gives. A group
    // without polish gives the treasure after all.
    const auto polish = std::ranges::find(outcomes, kTreasureEssenceItemId,
                                          [](const TreasureOutcome& one) { return one.row->items[0].itemId; });
    return polish != outcomes.end() ? polish->row->items[0] : treasure;
}

/// Marked groups are open only while the day's boost names them, and take the marked ticket.
eStatus DigForTreasure(Account& account, const ReqDragonTreasureSummon& request, ResDragonTreasureSummon& answer) {
    const bool isMarked = request.groupIndex >= kFirstMarkedGroup;
    const char* ticket = isMarked ? AssetId::Asset_TreasureSummonTicket_1 : AssetId::Asset_TreasureSummonTicket_0;
    // One dig or ten; each takes one ticket.
    if (request.multiple != 1 && request.multiple != 10) return eStatus::BadRequest;
    if (isMarked && !IsMarkedToday(account, request.groupIndex)) return eStatus::NotOpen;
    const std::vector<TreasureOutcome> outcomes = OutcomesFor(account, request.groupIndex);
    // Checked before the payment, so that an empty group costs no ticket and the dice have
    // something to pick from.
    if (outcomes.empty()) return eStatus::NotExist;
    if (!account.Pay(ticket, request.multiple)) return Lacks(ticket, answer);

    Dice dice = account.Dice("treasure");
    for (int32_t i = 0; i < request.multiple; ++i) {
        const auto& prize = *dice.Pick(outcomes, &TreasureOutcome::weight).row;
        Gains gains;
        // Whether the treasure is wanted is asked anew for each dig, so ten digs needn't all end
        // alike. The second item comes with the row whichever way that goes, unless its count is
        // 0.
        for (const ItemInfo& item : {MainPrize(account, prize, outcomes), prize.items[1]}) {
            if (item.cnt > 0) account.Give(item, gains);
        }
        // Names the row that was rolled, also where polish took the treasure's place; the items
        // show what he really got.
        answer.summonResults.push_back(
            {request.groupIndex, prize.id, std::string(prize.dragonId), std::move(gains.items)});
    }
    return eStatus::Success;
}
ANSWERS(DragonTreasureSummon, DigForTreasure);

/// Treasures and materials. Nothing is taken when any of them lacks.
bool PayForStep(Account& account, const SubTableItem_TreasureEffect& step) {
    for (const ItemInfo& item : step.upgradeItems) {
        if (item.cnt <= 0) continue;
        const auto* row = account.Tables().Get<SubTable_Item>().Get_Item(item.itemId);
        // Treasures are counted in a collection of their own, while other materials are paid
        // through their asset.
        if (row && row->type == eItemType::DragonTreasure) {
            ItemInfo* owned = account.treasures.Find(item.itemId);
            if (!owned || owned->cnt < item.cnt) return false;
            owned->cnt -= item.cnt;
            if (owned->cnt == 0) account.treasures.Remove(item.itemId);
        } else if (!row || !account.Pay(row->assetId, item.cnt)) {
            return false;
        }
    }
    return true;
}

// One side of the roll, with its weight.
struct Attempt {
    bool isSuccess;
    int32_t chance;
    FIELDS(Attempt, isSuccess, chance);
};

/// A failure makes the next attempt likelier.
eStatus Polish(Account& account, const ReqDragonTreasureUpgrade& request, ResDragonTreasureUpgrade& answer) {
    DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    if (!dragon) return eStatus::NotExistDragon;
    const auto steps = account.Tables().Get<SubTable_TreasureEffect>().Get_Item(request.evoSetId);
    // Only the step right after the present level can be tried, and without one the treasure is
    // finished.
    const auto next = std::ranges::find(steps, dragon->treasureLevel + 1, &SubTableItem_TreasureEffect::step);
    if (next == steps.end()) return eStatus::ExceedLimit;
    // Paid before the roll, so a failed attempt costs as much as a successful one.
    if (!PayForStep(account, **next)) return eStatus::NotEnough;

    // A base of 3000 and 500 from failures make 3500 of 10,000. The clamp keeps both weights below
    // from becoming negative.
    const int32_t chance = std::clamp((*next)->upgradeProbability + dragon->treasureUpgradeAddProbability, 0, kWhole);
    const bool isSuccess =
        account.Dice("polish")
            .Pick(std::array<Attempt, 2>{{{true, chance}, {false, kWhole - chance}}}, &Attempt::chance)
            .isSuccess;
    dragon->treasureLevel += isSuccess ? 1 : 0;
    // Failures add up until a success sets them back to 0. With 500 for each, a base of 3000
    // stands at 4000 after two.
    dragon->treasureUpgradeAddProbability =
        isSuccess ? 0 : dragon->treasureUpgradeAddProbability + (*next)->addProbability;
    // Holds the step that was tried, the level after it, the chance that applied, and what the
    // next attempt will have on top.
    answer.dragonTreasureUpgrade = {request.evoSetId,      isSuccess, (*next)->step,
                                    dragon->treasureLevel, chance,    dragon->treasureUpgradeAddProbability};
    return eStatus::Success;
}
ANSWERS(DragonTreasureUpgrade, Polish);

}  // namespace

// Adds up what all steps still ahead ask of this item, and compares it with what he holds. If they
// ask for 3 and 5, it is wanted with 7 in hand, but not with 8.
bool IsTreasureWanted(const Account& account, int32_t itemId) {
    const std::string_view line = TryGetTreasureDragonId(account.Tables(), itemId);
    const auto steps = account.Tables().Get<SubTable_TreasureEffect>().Get_Item(line);
    const DragonInfo* dragon = account.dragons.Find(line);
    int64_t wanted = 0;
    for (const auto* step : steps) {
        // Steps already reached need nothing more. Without the dragon, all of them still count.
        if (dragon && step->step <= dragon->treasureLevel) continue;
        for (const ItemInfo& item : step->upgradeItems) wanted += item.itemId == itemId ? item.cnt : 0;
    }
    // A treasure for which no steps are found counts as wanted, so it is never exchanged for
    // polish.
    return steps.empty() || account.treasures.ValueOr(itemId).cnt < wanted;
}
