/*
 * Holds the messages for saving, renaming and fetching decks. A save sends a whole DeckInfo and
 * may get one back, which RequestExecutor_UpdatePlayerDeck stores. That executor takes a plain
 * ReqCommon, so it also fits other commands answered with ResSaveDeck.
 */
#pragma once

#include "client/net/Limit.h"
#include "client/net/Records.h"
#include "client/net/records/DeckInfo.h"
#include "client/net/records/NetDataPVPDeck.h"

struct ReqSaveDeck : ReqCommonDragon {
    /* These names aren't members of the request itself but belong to what deckInfo holds, such as
       deckSetting. A slotIndex of -1 is within the limits. */
    static constexpr Limit kLimits[] = {{"cx", -10'000, 10'000},
                                        {"cz", -10'000, 10'000},
                                        {"deckName", 0, 64},
                                        {"deckSetting", 0, 20},
                                        {"slotIndex", -1, 20}};
    DeckInfo deckInfo;
    FIELDS(ReqSaveDeck, deckInfo);
};

struct ReqChangeDeckName : ReqCommon {
    static constexpr Limit kLimits[] = {{"deckName", 0, 64}};
    std::string worldId;
    int32_t deckIdx = 0;
    std::string deckName;
    FIELDS(ReqChangeDeckName, worldId, deckIdx, deckName);
};

struct ResSaveDeck : ResUpdateBasic {
    /* When there is none, the executor leaves the player's decks alone. */
    std::optional<DeckInfo> deckInfo;
    FIELDS(ResSaveDeck, deckInfo);
};

void RequestExecutor_UpdatePlayerDeck(PlayerData& player, const ReqCommon& request, const ResSaveDeck& answer);

struct ReqPlayerDeck : ReqCommon {
    int64_t targetUid = 0;
    std::string worldId;
    bool rand = false;
    FIELDS(ReqPlayerDeck, targetUid, worldId, rand);
};

struct ResNetDeck : ResUpdateBasic {
    std::optional<NetDataPVPDeck> netDataDeck;
    std::vector<DragonEggInfo> targetDragonEggList;
    std::vector<HelperFriendInfo> helperDragons;
    FIELDS(ResNetDeck, netDataDeck, targetDragonEggList, helperDragons);
};
