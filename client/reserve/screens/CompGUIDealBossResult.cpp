#include "client/reserve/screens/CompGUIDealBossResult.h"

#include "client/battle/actors/PartyMember.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/league/ScoreResults.h"
#include "client/ui/results/CompGUIPartyMemberDamageRanking.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGUIDealBossResult);

void CompGUIDealBossResult::OnAwake() {
    confirmButton->onClick.Add(this, [this] {
        OnClose.Raise();
        Destroy(Object());
    });
}

void CompGUIDealBossResult::Play() {
    double sum = 0;
    for (const auto& member : partyMember_List) sum += member->totalRealDamage;
    Count(prevBestScore, BigInt::FromDouble(sum));
    ShowDamage(dealGroup, partyMember_List);
}
