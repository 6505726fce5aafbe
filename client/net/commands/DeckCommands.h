#pragma once

#include "client/net/Records.h"
#include "client/net/records/DeckInfo.h"
#include "client/net/records/NetDataPVPDeck.h"

struct ReqSaveDeck : ReqCommonDragon {
    DeckInfo deckInfo;
    FIELDS(ReqSaveDeck, deckInfo);
};

struct ReqChangeDeckName : ReqCommon {
    std::string worldId;
    int32_t deckIdx = 0;
    std::string deckName;
    FIELDS(ReqChangeDeckName, worldId, deckIdx, deckName);
};

struct ResSaveDeck : ResUpdateBasic {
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
