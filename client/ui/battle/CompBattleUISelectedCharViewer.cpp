#include "client/ui/battle/CompBattleUISelectedCharViewer.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/animation/QVCompDragon.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "client/ui/views/CompGUIView.h"
#include "engine/Widgets.h"

COMPONENT(CompBattleUISelectedCharViewer);
COMPONENT(CompGUIUnConnomDragonInfo);

void CompBattleUISelectedCharViewer::OnAwake() {
    if (goDetailButton) goDetailButton->onClick.Add(this, &CompBattleUISelectedCharViewer::ShowDetail);
}

void CompBattleUISelectedCharViewer::OpenViewer() {
    if (!selectedDataCharacter) return;
    Object().SetActive(true);
    charIcon->Set(*selectedDataCharacter);
    charIcon->Refresh();
    Bind<const SubTableItem_Rarity*>(rarityState->Object(),
                                     selectedDataCharacter->CharSubTableItem().RaritySubTableItem);
}

void CompBattleUISelectedCharViewer::ShowDetail() {
    if (selectedDataCharacter)
        CompGUIWindow_DragonDetailNew::Open(WindowId::DragonDetail, selectedDataCharacter->characterId);
}

void CompGUIUnConnomDragonInfo::OnAwake() { m_button->onClick.Add(this, &CompGUIUnConnomDragonInfo::OnClick); }

void CompGUIUnConnomDragonInfo::SetCompActor(Ref<CompActor> actor, Callback<QVCompDragon&> onClick) {
    m_compActor = actor;
    if (!actor) return;
    m_dragon = actor->Object().GetComponentInChildren<QVCompDragon>(Search::AlsoInactive);
    m_dragonImg->picture =
        ResourceManager::Get_Sprite(actor->GetPartyMember()->subTableItem->thumbNailName.value_or(""));
    OnClickEvent.Clear();
    OnClickEvent.Add(std::move(onClick));
}

void CompGUIUnConnomDragonInfo::OnFrame() {
    if (!m_compActor || !m_dragon) return;
    m_state->Apply(m_compActor->AliveStatus() >= AliveStatus::Disappearing ? "Die" : "Normal");
}

void CompGUIUnConnomDragonInfo::OnClick() {
    if (m_dragon) OnClickEvent.Raise(*m_dragon);
}
