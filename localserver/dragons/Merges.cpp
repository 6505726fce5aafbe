#include "localserver/dragons/Merges.h"

#include <cmath>

#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "localserver/dragons/Rolls.h"
#include "localserver/people/Clan.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"

namespace {

/// What one throw of luck is worth at most: on a full field of the better dragons that a spin brings.
constexpr double kMostAtOnce = 50 << 6;

/// The client throws for the luck of a merge, by the rate that it has been told. It is believed up to what that rate
/// makes likely: the average, and four times the usual distance from it. Each merge counts by its dragons' worth, or he
/// could keep his luck for the best.
struct LuckLedger {
    double rate = 0;    // in percent
    double likely = 0;  // worth of what merges with luck
    int64_t lucky = 0;

    void Welcome(Account&, ResLogin& answer) {
        rate = answer.ingameBuff ? answer.ingameBuff->buffs.ValueOr(InGameBuffId::MergeLuckyRate) : 0;
    }
    bool IsLucky(int64_t worth, bool isSaid, double rateNow) {
        const double known = std::max(rate, rateNow);
        likely += known / 100 * double(worth);
        const double most = likely + 4 * std::sqrt(likely * kMostAtOnce) + 2 * kMostAtOnce;
        const bool isLucky = isSaid && known > 0 && double(lucky + worth) <= most;
        if (isLucky) lucky += worth;
        return isLucky;
    }
    FIELDS(LuckLedger, rate, likely, lucky);
};
LEDGER(LuckLedger);

/// Two of the last common grade make a rare or better dragon. All other merges are the client's: see BookMerges.
eStatus Merge(Account& account, const ReqDragonMerge& request, ResDragonMerge& answer) {
    DragonInfo* merged = account.dragons.Find(request.evoSetId);
    if (request.evoSetId != CharacterId::DragonCommon09 || !merged) return eStatus::InvalidDragon;
    if (request.count < 1 || request.count > merged->count / 2) return eStatus::NotEnough;
    merged->count -= 2 * request.count;

    Gains gains;
    const SubTableItem_EvolutionSet* staged = StagedDragon(account, Deed::UnCommonMerge, request.tutorialIdx);
    Dice dice = account.Dice("merge");
    const RarityOdds odds = OddsOf(account, "Merge");
    for (int32_t i = 0; i < request.count; ++i) {
        account.GiveDragon(staged ? *std::exchange(staged, nullptr) : RollDragon(account, dice, odds), 1, gains);
    }
    account.Did(Deed::UnCommonMerge, request.count);
    answer.mergeResultList = std::move(gains.dragons);
    answer.awakenStoneHistory = std::move(gains.awakenStoneHistory);
    answer.deckInfo = std::move(gains.deckInfo);
    return eStatus::Success;
}
ANSWERS(DragonMerge, Merge);

}  // namespace

void BookMerges(Account& account, const std::vector<CombineInfo>& merges) {
    const auto& grades = account.Tables().Get<SubTable_CharacterGradeCommonStep>();
    const double rate = SkillBonus(account, ClanSkillEffectType::MergeRateBonus).value1;
    for (const CombineInfo& merge : merges) {
        const auto* grade = grades.Get_ItemBySetId(merge.evoSetId);
        DragonInfo* merged = account.dragons.Find(merge.evoSetId);
        if (!grade || !merged || !grades.ContainsKey(grade->id + 1)) continue;

        const int32_t count = std::clamp(merge.count, 0, merged->count / 2);
        if (count == 0) continue;
        const auto* afterNext = grades.Get_Item(grade->id + 2);  // null where luck changes nothing
        const int64_t worth = int64_t{count} << grade->id;
        const bool isLucky = afterNext && account.Of<LuckLedger>().IsLucky(worth, merge.isLucky, rate);
        const std::string_view result = (isLucky ? afterNext : grades.Get_Item(grade->id + 1))->evoId;
        merged->count -= 2 * count;
        Gains gains;
        account.GiveDragon(*account.Tables().Get<SubTable_EvolutionSet>().Get_Item(result), count, gains);
        account.Did(Deed::CommonMerge, count);
    }
}

void ForgetCommonDragons(Account& known) {
    for (const auto& grade : known.Tables().Get<SubTable_CharacterGradeCommonStep>()) known.dragons.Remove(grade.evoId);
}
