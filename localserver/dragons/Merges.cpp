#include "localserver/dragons/Merges.h"

#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/commands/DragonCommands.h"
#include "localserver/dragons/Rolls.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Dice.h"

namespace {

/// Two of the last common grade make a rare or better dragon. All other merges are the client's: see BookMerges.
eStatus Merge(Account& account, const ReqDragonMerge& request, ResDragonMerge& answer) {
    DragonInfo* merged = account.dragons.Find(request.evoSetId);
    if (request.evoSetId != CharacterId::DragonCommon09 || !merged) return eStatus::InvalidDragon;
    if (request.count < 1 || request.count > merged->count / 2) return eStatus::NotEnough;
    merged->count -= 2 * request.count;

    Gains gains;
    const SubTableItem_EvolutionSet* staged = StagedDragon(account, request.tutorialIdx);
    Dice dice = account.Dice("merge");
    const RarityOdds odds = OddsOf(account, "Merge");
    for (int32_t i = 0; i < request.count; ++i) {
        account.GiveDragon(staged ? *staged : RollDragon(account, dice, odds), 1, gains);
    }
    account.Enlist(gains);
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
    for (const CombineInfo& merge : merges) {
        const auto* grade = grades.Get_ItemBySetId(merge.evoSetId);
        DragonInfo* merged = account.dragons.Find(merge.evoSetId);
        if (!grade || !merged || !grades.ContainsKey(grade->id + 1)) continue;

        const int32_t count = std::clamp(merge.count, 0, merged->count / 2);
        if (count == 0) continue;
        const auto* next = grades.Get_Item(grade->id + (merge.isLucky ? 2 : 1));
        const std::string_view result = (next ? next : grades.Get_Item(grade->id + 1))->evoId;
        merged->count -= 2 * count;
        Gains gains;
        account.GiveDragon(*account.Tables().Get<SubTable_EvolutionSet>().Get_Item(result), count, gains);
        account.Did(Deed::CommonMerge, count);
    }
}

void ForgetCommonDragons(Account& known) {
    for (const auto& grade : known.Tables().Get<SubTable_CharacterGradeCommonStep>()) known.dragons.Remove(grade.evoId);
}
