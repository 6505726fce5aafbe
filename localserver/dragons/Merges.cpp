#include "localserver/dragons/Merges.h"

#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "localserver/realm/Account.h"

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
