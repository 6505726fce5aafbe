#include <algorithm>

#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_TreasureEffect.h"
#include "client/data/tables/summons/SubTable_TreasureSummonGroup.h"
#include "client/net/commands/TreasureCommands.h"
#include "localserver/events/Events.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"

namespace {

constexpr int32_t kTicket = 10037, kMarkedTicket = 10038, kFirstMarkedGroup = 2000, kWhole = 10'000;

/// Marked groups are open only while their boost lasts, and take the marked ticket.
eStatus DigForTreasure(Account& account, const ReqDragonTreasureSummon& request, ResDragonTreasureSummon& answer) {
    const bool isMarked = request.groupIndex >= kFirstMarkedGroup;
    const auto* ticket =
        account.Tables().Get<SubTable_AssetMoney>().Get_ItemByItemId(isMarked ? kMarkedTicket : kTicket);
    if (!ticket || (request.multiple != 1 && request.multiple != 10)) return eStatus::BadRequest;
    if (isMarked && !IsOpen(account, eHotTime::TreasurePickup)) return eStatus::NotOpen;
    const auto& rows = account.Tables().Get<SubTable_TreasureSummonGroup>();
    const auto prizes = rows.FindAll(&SubTableItem_TreasureSummonGroup::groupIndex, request.groupIndex);
    if (prizes.empty()) return eStatus::NotExist;
    if (!account.Pay(ticket->assetId, request.multiple)) return Lacks(ticket->assetId, answer);

    Dice dice = account.Dice("treasure");
    for (int32_t i = 0; i < request.multiple; ++i) {
        const auto& prize = dice.Pick(prizes, &SubTableItem_TreasureSummonGroup::summonProbability);
        Gains gains;
        for (const ItemInfo& item : prize.items) {
            if (item.cnt > 0) account.Give(item, gains);
        }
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

/// A failure makes the next attempt likelier.
eStatus Polish(Account& account, const ReqDragonTreasureUpgrade& request, ResDragonTreasureUpgrade& answer) {
    DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    if (!dragon) return eStatus::NotExistDragon;
    const auto steps = account.Tables().Get<SubTable_TreasureEffect>().Get_Item(request.evoSetId);
    const auto next = std::ranges::find(steps, dragon->treasureLevel + 1, &SubTableItem_TreasureEffect::step);
    if (next == steps.end()) return eStatus::ExceedLimit;
    if (!PayForStep(account, **next)) return eStatus::NotEnough;

    const int32_t chance = (*next)->upgradeProbability + dragon->treasureUpgradeAddProbability;
    const bool isSuccess = account.Dice("polish").NextInt(0, kWhole) < chance;
    dragon->treasureLevel += isSuccess ? 1 : 0;
    dragon->treasureUpgradeAddProbability =
        isSuccess ? 0 : dragon->treasureUpgradeAddProbability + (*next)->addProbability;
    answer.dragonTreasureUpgrade = {request.evoSetId,      isSuccess, (*next)->step,
                                    dragon->treasureLevel, chance,    dragon->treasureUpgradeAddProbability};
    return eStatus::Success;
}
ANSWERS(DragonTreasureUpgrade, Polish);

}  // namespace
