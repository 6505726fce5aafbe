/*
 * Stores the teams and names that the client sends for its decks. Both handlers look up the deck
 * in the account, change it in place through the pointer and answer with its new state. A new team
 * is first held against the places of its world and then against CanFight, and a refusal comes
 * before anything is written.
 */
#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/commands/DeckCommands.h"
#include "localserver/realm/Answers.h"

namespace {

/// Rare or better, and each once.
bool CanFight(const Account& account, const std::vector<DeckSetting>& team) {
    return std::ranges::all_of(team, [&](const DeckSetting& member) {
        const auto* line = account.Tables().Get<SubTable_EvolutionSet>().Get_Item(member.id);
        // Counting over the whole team catches a dragon that is named twice: in A, B, A the count
        // for A is 2, and the team is refused. An empty team passes.
        return line && line->rarityId != RarityId::None && account.dragons.Contains(member.id) &&
               std::ranges::count(team, member.id, &DeckSetting::id) == 1;
    });
}

eStatus StoreDeck(Account& account, const ReqSaveDeck& request, ResSaveDeck& answer) {
    const DeckInfo& wanted = request.deckInfo;
    DeckInfo* deck = account.FindDeck(wanted.worldId, wanted.deckIdx);
    if (!deck) return eStatus::NotEnoughTeamPreset;
    // Without a team in the request the stored one stays, and the name is still taken over.
    if (wanted.deckSetting) {
        if (std::ssize(*wanted.deckSetting) > account.PlacesInDeck(wanted.worldId)) return eStatus::NotEnoughSlot;
        if (!CanFight(account, *wanted.deckSetting)) return eStatus::InvalidDragon;
        deck->deckSetting = wanted.deckSetting;
    }
    deck->deckName = wanted.deckName;
    answer.deckInfo = *deck;
    // In these the one that was saved last fights: their windows show no other to choose from.
    if (wanted.worldId == WorldId::RankingPVP || wanted.worldId == WorldId::DealBoss)
        account.user.gameInfo.modeDeckInfo[wanted.worldId] = wanted.deckIdx;
    return eStatus::Success;
}
ANSWERS(SaveDeck, StoreDeck);

eStatus RenameDeck(Account& account, const ReqChangeDeckName& request, ResSaveDeck& answer) {
    DeckInfo* deck = account.FindDeck(request.worldId, request.deckIdx);
    if (!deck) return eStatus::NotEnoughTeamPreset;
    deck->deckName = request.deckName;
    answer.deckInfo = *deck;
    return eStatus::Success;
}
ANSWERS(ChangeDeckName, RenameDeck);

}  // namespace
