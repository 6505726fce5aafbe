/*
 * Opens and closes the panel of the damage meter and hands the counting on to CompGUIDamageMeter,
 * which goes on while the panel is hidden.
 */
#include "client/ui/battle/CompDamageMeter.h"

#include "client/ui/battle/CompGUIDamageMeter.h"
#include "client/ui/framework/Show.h"
#include "engine/Widgets.h"

COMPONENT(CompDamageMeter);

void CompDamageMeter::OnAwake() {
    closeButton->onClick.Add(this, &CompDamageMeter::Hide);
    Hide();
}

void CompDamageMeter::Open() {
    if (compGUIDamageMeter->IsOpenOK()) Show(panel);
}

void CompDamageMeter::Hide() { ::Hide(panel); }
void CompDamageMeter::Clear() { compGUIDamageMeter->Clear(); }
void CompDamageMeter::Set(const std::vector<ActorRef>& actors) { compGUIDamageMeter->Set(actors); }
void CompDamageMeter::Set(CompActor& actor) { compGUIDamageMeter->Add(actor); }
void CompDamageMeter::Refresh() { compGUIDamageMeter->Refresh(); }
// Neither Clear nor Set turns the counting on again.
void CompDamageMeter::Stop() { compGUIDamageMeter->IgnoreAccumulateDamage = true; }
