/*
 * Heals the named dragons for gold, adding up a price for each wounded one and charging the sum
 * once at the end, unless a lesson makes it free.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/net/commands/DragonCommands.h"
#include "localserver/account/Lesson.h"
#include "localserver/realm/Answers.h"

namespace {

int64_t PriceToHeal(const Account& account, const DragonInfo& dragon) {
    const bool isKnockedOut = dragon.wasAttackCount >= account.Tables().Get_ConfigInt(ConfigId::AttackDeathCount);
    const int32_t seconds = account.Tables().Get_ConfigInt(isKnockedOut ? ConfigId::DyingCost : ConfigId::InjuryCost);
    // The configured value is not the price yet: Reward turns it into an amount of gold.
    return account.Reward(AssetItemId::Gold, seconds).cnt;
}

eStatus Heal(Account& account, const ReqDragonHeal& request, ResHealDragon& answer) {
    int64_t price = 0;
    for (const std::string& id : request.evoSetIds) {
        DragonInfo* dragon = account.dragons.Find(id);
        if (!dragon) return eStatus::NotExistDragon;
        // This also keeps a dragon that is named twice from being charged twice, as its count is 0
        // by the second time.
        if (dragon->wasAttackCount == 0) continue;
        // Has to come before the reset, because the price depends on the attack count.
        price += PriceToHeal(account, *dragon);
        dragon->wasAttackCount = 0;
        dragon->lastAttackerUid = 0;
        (answer.healedDragonList ? *answer.healedDragonList : answer.healedDragonList.emplace()).push_back(*dragon);
    }
    const bool isFree = request.isTutorial && IsTaught(account, Deed::DealBossDungeonClear);
    if (!isFree && !account.Pay(AssetId::Asset_Gold, price)) return Lacks(AssetId::Asset_Gold, answer);
    return eStatus::Success;
}
ANSWERS(DragonHeal, Heal);

}  // namespace
