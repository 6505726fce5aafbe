/*
 * Shows the result view, pairing teams with parties by position and ignoring the surplus of the
 * longer list.
 */
#include "client/ui/raid/ClanRaidResult.h"

#include "client/battle/actors/Ally.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/league/ScoreResults.h"
#include "client/ui/results/CompGUIPartyMemberDamageRanking.h"

COMPONENT(ClanRaidResult);

void ClanRaidResult::Show(const std::vector<std::shared_ptr<Party>>& parties, const BigInt& best, const BigInt& score) {
    Object().SetActive(true);
    for (size_t i = 0; i < std::min(teams.size(), parties.size()); ++i)
        ShowDamage(teams[i], parties[i]->partyMember_List);
    total->prevBestScore = best;
    total->currentScore = score;
    // Both scores must be set before Play, which starts the total's display.
    total->Play();
}
