/*
 * Leads from a grade to the first character of its line, and from a line back to its grade.
 */
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"

#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"

TABLE(SubTable_CharacterGradeCommonStep, .files = {"CommonStep"}, .columns = {{"CharacterId", "evoId"}});

std::string_view SubTableItem_CharacterGradeCommonStep::CharacterID() const {
    const SubTableItem_EvolutionSet* line = table->Get<SubTable_EvolutionSet>().Get_Item(evoId);
    return line && line->UnitCharItem() ? line->UnitCharItem()->id : "";
}

void SubTable_CharacterGradeCommonStep::OnLoaded() {
    // Emptied first, so that loading again leaves no pointers to former rows.
    dicEvo.clear();
    for (const Row& row : *this) dicEvo[row.evoId] = &row;
}
