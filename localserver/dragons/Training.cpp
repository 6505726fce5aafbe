// What raises a dragon that he has.

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/net/commands/DragonCommands.h"
#include "engine/values/Numbers.h"
#include "localserver/account/Standing.h"
#include "localserver/realm/Answers.h"

namespace {

int64_t PriceOfLevels(const Account& account, const DragonInfo& dragon, int32_t levels) {
    const SubTableItem_Character* stage = StageOf(account.Tables(), dragon);
    const int64_t best = account.Count(AssetId::Asset_DragonMaxLevel).ToInt64();
    int64_t price = 0;
    for (int32_t level = dragon.level; stage && level < dragon.level + levels; ++level) {
        price += Saturate<int64_t>(Stat::Get_Cost(Stat::Get_CostLevel(level, stage->addCostLevel), best));
    }
    return price;
}

eStatus LevelUp(Account& account, const ReqDragonLevelUp& request, ResDragonLevelUp& answer) {
    DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    if (!dragon || dragon->evolution == 0) return eStatus::InvalidDragon;
    if (request.upgradeCount < 1) return eStatus::BadRequest;
    if (request.upgradeCount > HighestLevel(account) - dragon->level) return eStatus::DragonMaxLevel;
    if (!account.Pay(AssetId::Asset_Gold, PriceOfLevels(account, *dragon, request.upgradeCount))) {
        return Lacks(AssetId::Asset_Gold, answer);
    }
    dragon->level += request.upgradeCount;
    account.Did(Deed::DragonLevelUp, request.upgradeCount);
    return eStatus::Success;
}
ANSWERS(DrageonLevelUp, LevelUp);

}  // namespace
