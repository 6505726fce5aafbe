/*
 * Keeps the answer hidden until a question is tapped, then shows it and hands it the table row
 * that the question carries; without a row nothing changes.
 */
#include "client/ui/help/CompGUIFAQ.h"

#include "client/data/tables/system/SubTable_FAQ.h"
#include "client/ui/framework/Show.h"
#include "client/ui/views/CompGUIDeliver.h"

COMPONENT(CompGUIFAQ);

void CompGUIFAQ::OnAwake() { Hide(popAnswer); }

void CompGUIFAQ::OnQuestionButtonClicked(Ref<CompGUIDeliver> question) {
    const auto* row = question ? question->Get_Object<const SubTableItem_FAQ*>() : nullptr;
    if (!row) return;
    Show(popAnswer);
    HandTo<const SubTableItem_FAQ*>(*popAnswer, row);
}
