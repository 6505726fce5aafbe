/*
 * Shows the icon and rarity of the dragon in selectedDataCharacter and leads on to its detail
 * window. The selection has to be set before OpenViewer is called.
 */
#include "client/ui/battle/CompBattleUISelectedCharViewer.h"

#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "client/ui/views/CompGUIView.h"
#include "engine/Widgets.h"

COMPONENT(CompBattleUISelectedCharViewer);

void CompBattleUISelectedCharViewer::OnAwake() {
    if (goDetailButton) goDetailButton->onClick.Add(this, &CompBattleUISelectedCharViewer::ShowDetail);
}

void CompBattleUISelectedCharViewer::OpenViewer() {
    // With nothing selected the viewer stays as it was, open or closed.
    if (!selectedDataCharacter) return;
    Object().SetActive(true);
    charIcon->Set(*selectedDataCharacter);
    charIcon->Refresh();
    Bind<const SubTableItem_Rarity*>(rarityState->Object(),
                                     selectedDataCharacter->CharSubTableItem().RaritySubTableItem);
}

void CompBattleUISelectedCharViewer::ShowDetail() {
    // The selection is read at the press, so the window opens for the dragon selected now, even if
    // it has changed since the icon was drawn.
    if (selectedDataCharacter)
        CompGUIWindow_DragonDetailNew::Open(WindowId::DragonDetail, selectedDataCharacter->characterId);
}
