#include "client/ui/battle/CompDamageMeter.h"

#include "client/DOduradira/Services/JTouchInput.h"
#include "client/ui/battle/CompGUIDamageMeter.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"

COMPONENT(CompDamageMeter);

void CompDamageMeter::OnAwake() {
    closeButton->onClick.Add(this, &CompDamageMeter::Hide);
    ::Hide(panel);
}

void CompDamageMeter::Open() {
    if (panel->IsActive() || !compGUIDamageMeter->IsOpenOK()) return;
    Show(panel);
    JTouchInput::Instance()->Add_OnBackButtonClickedEvent({this, &CompDamageMeter::Hide});
}

void CompDamageMeter::Hide() {
    ::Hide(panel);
    JTouchInput::Instance()->Remove_OnBackButtonClickedEvent({this, &CompDamageMeter::Hide});
}

void CompDamageMeter::Clear() { compGUIDamageMeter->Clear(); }
void CompDamageMeter::Set(const std::vector<ActorRef>& actors) { compGUIDamageMeter->Set(actors); }
void CompDamageMeter::Set(CompActor& actor) { compGUIDamageMeter->Add(actor); }
void CompDamageMeter::Refresh() { compGUIDamageMeter->Refresh(); }
void CompDamageMeter::Stop() { compGUIDamageMeter->IgnoreAccumulateDamage = true; }
