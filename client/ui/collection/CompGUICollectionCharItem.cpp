/*
 * Fills a tile with a look's icon and remembers the look for whoever reads the tile later.
 */
#include "client/ui/collection/CompGUICollectionCharItem.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "engine/widgets/Image.h"

COMPONENT(CompGUICollectionCharItem);

void CompGUICollectionCharItem::Set(const SubTableItem_CharacterSkin& look, bool isOwned) {
    skin = &look;
    charThumbnailImage->picture = ResourceManager::Get_Sprite(look.iconSpriteName);
    // A look he lacks keeps its picture but is tinted.
    charThumbnailImage->color = isOwned ? Color() : CompGUICharIcon::kFaceShape;
}
