/*
 * Shows a dragon's model, element, rarity, stars and name on a banner for a given number of
 * seconds, after which the banner switches itself off. Set fills it and starts the clock; OnFrame
 * runs the clock down.
 */
#include "client/ui/battle/CompBattleUIGetDragon.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/Parts.h"

COMPONENT(CompBattleUIGetDragon);

void CompBattleUIGetDragon::Set(const DataCharacter& dragon, float seconds) {
    const SubTableItem_Character& row = dragon.CharSubTableItem();
    jShow3DPrefab->Init(row.HighModelResourcePath());
    Apply(attributeStateGroup, row.mainAttributeId);
    Apply(rarityStateGroup, NameOf(row.rarityId));
    Draw(star_Image, ResourceManager::Get_Sprite(row.BigStarSpriteName()));
    Write(dragonName, row.CharacterName());
    // A call while the banner is still up replaces the dragon and gives the new one its full time.
    _time = 0;
    _duration = seconds;
    JAudio::Instance()->PlaySFX(SoundId::banner);
    Object().SetActive(true);
}

void CompBattleUIGetDragon::OnFrame() {
    if (_time >= _duration) Object().SetActive(false);
    // The clock stands still while the field is covered, so the banner's time isn't used up behind
    // a window. The check above comes first, so a banner of 0 seconds goes at its first frame.
    if (!CompBattleUIMenu::IsFieldCovered()) _time += Time::Delta();
}
