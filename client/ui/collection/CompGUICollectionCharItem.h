#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class Image;
struct SubTableItem_CharacterSkin;

/// One look, as a tile.
class CompGUICollectionCharItem : public Component, public HasLayoutRole {
public:
    const SubTableItem_CharacterSkin* skin = nullptr;  // of the tables that are loaded

    void Set(const SubTableItem_CharacterSkin& look, bool isOwned);

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    Ref<Image> charThumbnailImage;

    FIELDS(CompGUICollectionCharItem, charThumbnailImage);
};
