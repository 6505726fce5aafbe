/*
 * Draws the icon of one dragon and whether its line is owned. dataCharacter must be set before
 * Refresh.
 */
#include "client/reserve/screens/CompGUIPop_CharBookItem.h"

#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"

COMPONENT(CompGUIPop_CharBookItem);

void CompGUIPop_CharBookItem::Refresh() {
    charIcon->Set(*dataCharacter);
    charIcon->Refresh();
    const DataEvolutionSet* line = dataCharacter->DataEvolSet();
    // A dragon without a line counts as not owned.
    hasStateGroup->Apply(line && line->isHave ? "Has" : "None");
}
