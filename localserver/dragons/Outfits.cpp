/*
 * Sells outfits, raises their levels, puts one on, and sums what the owned ones add to gold.
 * Buying and raising share one request: the level found in the account decides which of the two
 * happens. Each request is checked in full before it pays, and the account's outfits change only
 * after the payment.
 */
#include "localserver/dragons/Outfits.h"

#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/net/commands/TamerCommands.h"
#include "localserver/people/Clan.h"
#include "localserver/realm/Answers.h"

namespace {

/// An outfit at level 0 is bought, by who has come far enough on the star road and has the one that it varies.
eStatus Tailor(Account& account, const ReqTamerLevelUp& request, ResTamerLevelUp& answer) {
    const auto* outfit = account.Tables().Get<SubTable_GoddessCloth>().Get_Item(request.tamerId);
    if (!outfit) return eStatus::NotExistItem;
    const int32_t level = account.tamers.ValueOr(request.tamerId).level;
    if (request.updateCount < 1 || (level == 0 && request.updateCount > 1)) return eStatus::BadRequest;
    // Compared with the levels that are left, so that a huge count can't overflow a sum.
    if (request.updateCount > outfit->maxLevel - level) return eStatus::ExceedLimit;
    // An outfit that names itself as its main one varies no other, so it needs only the star road
    // points.
    const bool isForSale = account.user.gameInfo.starRoadPoint >= outfit->unlockStarRoadPoint &&
                           (outfit->mainId == outfit->id || account.tamers.Contains(outfit->mainId));
    if (level == 0 && !isForSale) return eStatus::NotOpen;

    int64_t price = level == 0 ? outfit->unlockCostAssetValue : 0;
    // Each level costs its own price: two levels from level 3 add the costs of 3 and 4.
    for (int32_t i = 0; level > 0 && i < request.updateCount; ++i) price += outfit->Get_NormalCost(level + i);
    const std::string_view assetId = level == 0 ? outfit->unlockCostAssetId : outfit->normalCostAssetId;
    if (!account.Pay(assetId, price)) return Lacks(assetId, answer);
    if (level == 0) {
        account.Give({request.tamerId, 1});
    } else {
        account.tamers.At(request.tamerId).level += request.updateCount;
    }
    answer.tamerInfo = account.tamers.At(request.tamerId);
    answer.ingameBuff = BuffsOf(account);
    account.Did(Deed::TamerLevelUp, request.updateCount);
    return eStatus::Success;
}
ANSWERS(TamerLevelUp, Tailor);

eStatus Wear(Account& account, const ReqTamerEquip& request, ResTamerEquip&) {
    if (!account.tamers.Contains(request.tamerId)) return eStatus::NotExistItem;
    account.user.gameInfo.equipTamer = request.tamerId;
    return eStatus::Success;
}
ANSWERS(TamerEquip, Wear);

}  // namespace

double GoldOfOutfits(const Account& account) {
    double percent = 0;
    for (const auto& [id, outfit] : account.tamers) {
        const auto* row = account.Tables().Get<SubTable_GoddessCloth>().Get_Item(id);
        // A row with 2 per level, at level 5, adds 10 percent, which leaves here as 0.1.
        if (row && row->holdEffectId == "Gold") percent += double{row->holeValuePerLv} * outfit.level;
    }
    return percent / 100;
}
