/*
 * Shows or hides its own object by the death state of one dragon line, checked at Set and when
 * stats are refreshed.
 */
#include "client/ui/views/HurtMark.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"

COMPONENT(HurtMark);

void HurtMark::Set(const DataEvolutionSet* line) {
    _line = line;
    // Subscribed here rather than on enabling, as Refresh may switch off this very object.
    SubscribeOnce(MyPlayerData().Get<SubPlayerData_Character>().OnStatsRefreshed, {this, &HurtMark::Refresh});
    Refresh();
}

void HurtMark::Refresh() const { Object().SetActive(_line && _line->IsDeathState()); }
