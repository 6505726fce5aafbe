// Small panels of battles that only a template names.

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/net/records/NetDataCharacter.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/views/ISet.h"
#include "engine/Component.h"

namespace {

/// The card of another player's dragon, in his skin if there is one.
class CompGUIBingoDungeonBattleInfo : public Component, public ISet<const NetDataCharacter*> {
public:
    // A null dragon empties the id. Refresh returns before it draws when the table has no row for
    // the id, so the card then keeps the images it had.
    void Set(const NetDataCharacter* dragon) override {
        charId = dragon ? dragon->GetCharacterID() : "";
        Refresh();
    }
    void Refresh() const {
        const auto* row = Tables().Get<SubTable_Character>().Get_Item(charId);
        if (!row) return;
        const auto* skin = Tables().Get<SubTable_CharacterSkin>().Get_Item(skinId);
        // A skin that the table marks as the default one counts as no skin: the icon then comes
        // from the dragon's own row. The same happens when no skin is found.
        const bool isDressed = skin && !skin->isDefaultSkin;
        Draw(iconImage, ResourceManager::Get_Sprite(isDressed ? skin->iconSpriteName : row->iconName));
        // Background and stars come from the dragon's row whatever he wears; a skin changes the
        // icon alone.
        Draw(bgImage, ResourceManager::Get_Sprite(row->BgSpriteName()));
        Draw(starImage, ResourceManager::GetSprite_Star(row->starCount, row->rarityId, false));
    }

private:
    Ref<Image> bgImage, iconImage, starImage;
    std::string charId, skinId;

    FIELDS(CompGUIBingoDungeonBattleInfo, bgImage, iconImage, starImage, charId, skinId);
};
COMPONENT(CompGUIBingoDungeonBattleInfo);

}  // namespace
