/*
 * Ties a card to one actor: SetCompActor takes its picture and dragon, OnFrame follows its alive
 * status, and a click on the button hands the dragon to the callback.
 */
#include "client/reserve/screens/CompGUIUnConnomDragonInfo.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/animation/QVCompDragon.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIUnConnomDragonInfo);

void CompGUIUnConnomDragonInfo::OnAwake() { m_button->onClick.Add(this, &CompGUIUnConnomDragonInfo::OnClick); }

void CompGUIUnConnomDragonInfo::SetCompActor(Ref<CompActor> actor, Callback<QVCompDragon&> onClick) {
    m_compActor = actor;
    if (!actor) return;
    m_dragon = actor->Object().GetComponentInChildren<QVCompDragon>(Search::AlsoInactive);
    m_dragonImg->picture =
        ResourceManager::Get_Sprite(actor->GetPartyMember()->subTableItem->thumbNailName.value_or(""));
    // A card may be given another actor, so the former callback has to go before the new one is
    // added.
    OnClickEvent.Clear();
    OnClickEvent.Add(std::move(onClick));
}

void CompGUIUnConnomDragonInfo::OnFrame() {
    if (!m_compActor || !m_dragon) return;
    // Relies on the order of AliveStatus: Disappearing and whatever comes after it count as
    // fallen.
    m_state->Apply(m_compActor->AliveStatus() >= AliveStatus::Disappearing ? "Die" : "Normal");
}

void CompGUIUnConnomDragonInfo::OnClick() {
    if (m_dragon) OnClickEvent.Raise(*m_dragon);
}
