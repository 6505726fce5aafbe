// What raises a dragon that he has.

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_AwakenPoint.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionCost.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "engine/values/Numbers.h"
#include "localserver/account/Standing.h"
#include "localserver/dragons/Stats.h"
#include "localserver/realm/Answers.h"
#include "localserver/shop/Offers.h"

namespace {

// Adds up the cost of each level on its own: three levels from level 10 cost those of 10, 11 and
// 12. The count must be limited beforehand, as the loop runs once per level.
int64_t PriceOfLevels(const Account& account, const DragonInfo& dragon, int32_t levels) {
    const SubTableItem_Character* stage = StageOf(account.Tables(), dragon);
    // The highest level on the account goes into the cost of every level, beside the level itself.
    const int64_t best = account.Count(AssetId::Asset_DragonMaxLevel).ToInt64();
    int64_t price = 0;
    for (int32_t level = dragon.level; stage && level < dragon.level + levels; ++level) {
        // Costs beyond the range of 64 bits are cut to its limit, rather than wrapped, before they
        // are added.
        price += Saturate<int64_t>(Stat::Get_Cost(Stat::Get_CostLevel(level, stage->addCostLevel), best));
    }
    return price;
}

eStatus LevelUp(Account& account, const ReqDragonLevelUp& request, ResDragonLevelUp& answer) {
    DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    // An entry with evolution 0 doesn't count as a dragon that he has, so it can't be trained.
    if (!dragon || dragon->evolution == 0) return eStatus::NotExistDragon;
    if (request.upgradeCount < 1) return eStatus::BadRequest;
    // Comes before the price, so that a huge count neither overflows nor keeps its loop running.
    if (request.upgradeCount > HighestLevel(account) - dragon->level) return eStatus::DragonMaxLevel;
    if (!account.Pay(AssetId::Asset_Gold, PriceOfLevels(account, *dragon, request.upgradeCount))) {
        return Lacks(AssetId::Asset_Gold, answer);
    }
    dragon->level += request.upgradeCount;
    account.Did(Deed::DragonLevelUp, request.upgradeCount);
    return eStatus::Success;
}
ANSWERS(DrageonLevelUp, LevelUp);

// Skills, stars and awakening

eStatus TrainSkill(Account& account, const ReqDragonSkillLevelUp& request, ResDragonSkillLevelUp& answer) {
    DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    const auto skills = SkillsOf(account.Tables(), request.evoSetId);
    // The index comes from the client, and must lie within both the table's skills and the saved
    // levels. For an unknown line there are no skills, so every index fails.
    if (!dragon || request.index < 0 || request.index >= std::min(std::ssize(skills), std::ssize(dragon->skillLv)))
        return eStatus::InvalidDragon;
    const SubTableItem_Skill* skill = skills[size_t(request.index)];
    // A reference, so that the raise after the payment reaches the dragon itself.
    int32_t& level = dragon->skillLv[size_t(request.index)];
    if (request.upgradeCount < 1) return eStatus::BadRequest;
    if (request.upgradeCount > skill->maxLevel - level) return eStatus::DragonMaxEnchant;
    int64_t price = 0;
    for (int32_t i = 0; i < request.upgradeCount; ++i) {
        // With a base of 100 and 10 more per level, three levels from level 2 cost 120, 130 and
        // 140, so 390.
        price += skill->costLevel0Value + int64_t{level + i} * skill->costAddPerLevel;
    }
    const auto* element = StageOf(account.Tables(), *dragon)->MainAttributeSubTableItem;
    // Skills are paid in the essence of the dragon's main element, not in gold.
    const std::string_view essence = element ? element->skillPointAssetId : "";
    if (!account.Pay(essence, price)) return Lacks(essence, answer);
    level += request.upgradeCount;
    account.Did(Deed::DragonEnchantUp, request.upgradeCount);
    return eStatus::Success;
}
ANSWERS(DrageonSkillLevelUp, TrainSkill);

eStatus Evolve(Account& account, const ReqDragonEvolution& request, ResDragonEvolution& answer) {
    DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    // The stage before the evolution. It is needed until the end, for the cost as well as for the
    // comparison after it.
    const SubTableItem_Character* stage = dragon ? StageOf(account.Tables(), *dragon) : nullptr;
    if (!stage || dragon->evolution == 0) return eStatus::NotExistDragon;
    if (dragon->evolution >= DataEvolutionSet::DRAGON_MAX_EVOLUTION) return eStatus::ExceedLimit;
    // Looked up by the rarity, element and stars of the present stage. Without a row the dragon
    // can't evolve, just as with too few copies.
    const auto* cost = account.Tables().Get<SubTable_EvolutionCost>().Get_ItemByRarity(
        stage->rarityId, stage->mainAttributeId, stage->starCount);
    if (!cost || dragon->count < cost->costCharacterCount) return eStatus::NotEnoughEvolutionMaterial;
    dragon->count -= cost->costCharacterCount;
    ++dragon->evolution;
    // Each evolution opens one more chapter of the story, as yet unread.
    dragon->storyRewards.push_back(false);
    account.AddMastery(*stage->EvolutionSetSubTableItem, 1);
    // Compares table rows: it is new only if the higher evolution leads to another stage, and not
    // if it stays within the same one.
    answer.isNew = StageOf(account.Tables(), *dragon) != stage;
    OfferGrowth(account, *dragon);
    return eStatus::Success;
}
ANSWERS(DragonEvolution, Evolve);

/// Copies first, and dream stones for what they lack.
eStatus Awaken(Account& account, const ReqDragonAwaken& request, ResUpdateBasic& answer) {
    DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    const SubTableItem_Character* stage = dragon ? StageOf(account.Tables(), *dragon) : nullptr;
    // Awakening begins only where evolution has ended.
    if (!stage || dragon->evolution < DataEvolutionSet::DRAGON_MAX_EVOLUTION) return eStatus::InvalidDragon;
    const auto* next = account.Tables().Get<SubTable_Awaken>().Get_Item(dragon->awaken + 1);
    if (!next) return eStatus::ExceedLimit;
    const auto* copy =
        account.Tables().Get<SubTable_AwakenPoint>().Get_ItemByRarity(stage->rarityId, stage->mainAttributeId);
    // How many points one copy is worth. With 0, everything is paid in stones, and the division
    // below is left out.
    const int32_t worth = copy ? copy->point : 0;
    // Rounded up: 25 points at 10 a copy ask for 3 copies. If he has only 2, both are used and 5
    // stones make up the rest.
    const int32_t copies = worth > 0 ? std::min(dragon->count, (next->needPoint + worth - 1) / worth) : 0;
    // Three copies are worth 30 of the 25 points, so the difference must not fall below 0.
    const int32_t stones = std::max(next->needPoint - copies * worth, 0);
    if (!account.Pay(AssetId::Asset_AwakenStone, stones)) {
        answer.message = AssetId::Asset_AwakenStone;
        return eStatus::NotEnoughAwakenMaterial;
    }
    // Copies are taken only once the stones are paid, so a refusal leaves the dragon as it was.
    dragon->count -= copies;
    ++dragon->awaken;
    // Called when both the copies and the awakening have their new values.
    account.TradeUselessCopies(*stage->EvolutionSetSubTableItem);
    return eStatus::Success;
}
ANSWERS(DragonAwaken, Awaken);

/// Each chapter of its story pays once, when it is first read.
eStatus ReadStory(Account& account, const ReqDragonUpdateStory& request, ResRewardInfo& answer) {
    constexpr int32_t kGemsForTheFirst = 10, kGemsForAnother = 5;
    DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    // Chapters are numbered from 1, and there are as many as the dragon has evolutions.
    if (!dragon || request.index < 1 || request.index > dragon->evolution) return eStatus::NotYet;
    // The saved list may be shorter than the evolution allows, so it is brought to full length
    // before it is indexed.
    dragon->storyRewards.resize(size_t(std::max<int32_t>(dragon->evolution, 1)));
    Flag& isRead = dragon->storyRewards[size_t(request.index) - 1];
    if (isRead) return eStatus::AlreadyProcessed;
    // A reference into the dragon's list, so this is what makes a second request fail.
    isRead = true;
    answer.rewardAssets =
        account.Give({AssetItemId::GemFree, request.index == 1 ? kGemsForTheFirst : kGemsForAnother}).items;
    return eStatus::Success;
}
ANSWERS(UpdateDragonStoryReward, ReadStory);

/// The one that friends may borrow.
eStatus Lend(Account& account, const ReqChangeHelperDragon& request, ResBasic&) {
    const DragonInfo* dragon = account.dragons.Find(request.evoSetId);
    // Only a dragon that has evolution 1 or more can be lent.
    if (!dragon || dragon->evolution == 0) return eStatus::NotExistDragon;
    account.profile.helperDragonId = request.evoSetId;
    return eStatus::Success;
}
ANSWERS(ChangeHelperDragon, Lend);

}  // namespace
