/*
 * Finds the grade that a merge leads to, and books dragons in and out of the player's evolution
 * sets.
 */
#include "client/battle/merge/ClientCommonCombine.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"

std::string_view ClientCommonCombine::Combine(std::string_view evoSetId, bool isLucky) {
    const auto& steps = Tables().Get<SubTable_CharacterGradeCommonStep>();
    const auto* step = evoSetId == kLastGrade ? nullptr : steps.Get_ItemBySetId(evoSetId);
    if (!step) return {};  // great dragons have no step
    // Luck skips one grade: from id 4 it leads to 6 instead of 5. Past the end of the table the
    // result is kLastGrade, lucky or not.
    const auto* next = steps.Get_Item(step->id + (isLucky ? 2 : 1));
    return next ? next->evoId : kLastGrade;
}

void ClientCommonCombine::RemoveDragonInfo(std::string_view evoSetId, int32_t consumed) {
    DataEvolutionSet* line = ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(evoSetId);
    // A set that the player data does not return is passed over silently.
    if (line) line->Apply_Remove_Count(consumed);
}

void ClientCommonCombine::AddDragonInfo(std::string_view evoSetId, int32_t added) {
    DataEvolutionSet* line = ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(evoSetId);
    if (line) line->Apply_Add_Count(added);
}
