/*
 * Fills a card with a clan's emblem and name, or with the look for no clan.
 */
#include "client/ui/social/ClanCard.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/net/records/Profile.h"
#include "client/ui/framework/Parts.h"

COMPONENT(ClanCard);

void ClanCard::Show(const ClanInfo* clan, bool isHidden) {
    Object().SetActive(!isHidden);
    // An emblem needs two sprite names, the flag first and the symbol second; with fewer,
    // noSymbolObj is shown.
    const bool hasEmblem = clan && clan->emblem.size() >= 2;
    ::Show(symbolObj, hasEmblem);
    ::Show(noSymbolObj, !hasEmblem);
    if (hasEmblem) {
        Draw(flagImg, ResourceManager::Get_Sprite(clan->emblem[0]));
        Draw(symbolImg, ResourceManager::Get_Sprite(clan->emblem[1]));
    }
    Write(nameText, clan ? clan->name : "[-]");
}
