/*
 * Redraws two life bars every frame from the summed life of each party, so there is no stored
 * value to keep in step.
 */
#include "client/ui/battle/CompBattleUIPartyHpBar.h"

#include "client/battle/actors/Ally.h"
#include "engine/widgets/Image.h"

COMPONENT(CompBattleUIPartyHpBar);

static void ShowLife(const Ref<Image>& bar, const std::shared_ptr<const Party>& party) {
    // A missing party or one without members leaves the bar at its last fill.
    if (!bar || !party || party->partyMember_List.empty()) return;
    const double most = party->TotalMaxHp();
    // 300 of 1200 gives 0.25; a total maximum of zero gives an empty bar instead of a division by
    // zero.
    bar->fill = most > 0 ? float(party->TotalHp() / most) : 0;
}

void CompBattleUIPartyHpBar::Refresh() {
    ShowLife(goodParyHpBar, goodParty);
    ShowLife(evilParyHpBar, evilParty);
}
