/*
 * Completes a player's card with what the server knows: the routine asks by the uid that the
 * opener gave, takes the answer into its own copy of the card, and hands that copy to the popup.
 * Without a profile in the answer, nothing opens.
 */
#include "client/ui/social/PlayerCardData.h"

#include "client/DOduradira/Util/Game/RankColor.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/ui/framework/Screen.h"

void PlayerCardData::Take(const Profile& answered) {
    uid = answered.uid;
    state = answered.GetState();
    nick = answered.nick;
    rank = answered.ranking;
    rankStr = RankColor::Words(rank);
    starRoad = answered.score;
    lastAccessTimeMs = answered.lastAccessTimeMs;
    clanInfo = answered.clanInfo;
}

Routine CR_OpenPlayerCard(PlayerCardData card) {
    const auto answer = co_await Ask<PacketEnum::ProfileInfo>({.targetUid = card.uid});
    if (!answer || !answer->profileInfo) co_return;
    card.Take(*answer->profileInfo);
    JPop::Instance()->ShowPlayerCard(card);
}
