/*
 * Fills a character's icon from the tables. The Set methods only store values, and Refresh turns
 * them into pictures and texts, so a Refresh has to follow each Set. IconOf chooses between the
 * picture of a skin and that of the character; PictureOf uses it as well, for callers that have a
 * dragon but no icon.
 */
#include "client/ui/framework/widgets/CompGUICharIcon.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUICharIcon);

namespace {

const SubTableItem_Character* RowOf(std::string_view charId) {
    return Tables().Get<SubTable_Character>().Get_Item(charId);
}

std::string_view SkinIdOf(const DataCharacter& dragon) {
    return dragon.DataEvolSet() ? dragon.DataEvolSet()->SubTableItem().skinId : "";
}

std::string IconOf(const SubTableItem_Character& row, std::string_view wornSkinId) {
    // No skin id and an id that the table lacks both end in a null skin, and so in the character's
    // own picture.
    const auto* skin = wornSkinId.empty() ? nullptr : Tables().Get<SubTable_CharacterSkin>().Get_Item(wornSkinId);
    // A default skin also gives way to the character's own picture.
    return ResourceManager::Get_Sprite(skin && !skin->isDefaultSkin ? skin->iconSpriteName : row.iconName);
}

}  // namespace

std::string CompGUICharIcon::PictureOf(const DataCharacter& dragon) {
    // The same condition that Set stores as isBestChar, but ignoreSkin has no say here.
    return IconOf(dragon.CharSubTableItem(), dragon.IsLastEvolInHaveCount() ? SkinIdOf(dragon) : "");
}

void CompGUICharIcon::OnAwake() {
    // Added once. The handler reads charId when it is clicked, so a later Set needs no new
    // registration.
    if (showBookDetailButton) showBookDetailButton->onClick.Add(this, &CompGUICharIcon::ShowBookDetail);
}

void CompGUICharIcon::Set(const DataCharacter& dragon) {
    charId = dragon.characterId;
    skinId = SkinIdOf(dragon);
    level = dragon.Level();
    count = dragon.Count();
    isBestChar = dragon.IsLastEvolInHaveCount();
}

// Takes the id alone; level, count and skin keep their values.
void CompGUICharIcon::Set(const SubTableItem_Character& row) { charId = row.id; }

void CompGUICharIcon::Refresh() {
    const SubTableItem_Character* row = RowOf(charId);
    // Leaves before any widget is touched, so with an unknown id the icon goes on showing what it
    // did.
    if (!row) return;
    // The parts are tested one by one, so a template may leave out those that it does not need.
    if (iconImage) iconImage->picture = IconOf(*row, isBestChar && !ignoreSkin ? skinId : "");
    if (bgImage) bgImage->picture = ResourceManager::GetSprite_EvolutionBg(row->evolutionId);
    if (attributeImage) attributeImage->picture = ResourceManager::GetSprite_AttributeIcon(row->mainAttributeId);
    // With the format `x{0}` a count of 3 reads `x3`.
    if (countText) countText->text = Format(countFormat, {count});
    if (nameText) nameText->text = row->CharacterName();
    if (rarityText) rarityText->text = row->RaritySubTableItem ? row->RaritySubTableItem->StrName() : "";
    if (starImage) starImage->picture = ResourceManager::GetSprite_Star(*row, isBigStar);
    if (thumbNailImage) thumbNailImage->ShowNamed(JResources::LoadTexture(row->thumbNailName.value_or(""), Object()));
    // The group's states are named after rarities. One that has no state leaves the look
    // unchanged.
    if (rarityGroup) rarityGroup->Apply(NameOf(row->rarityId));
}

void CompGUICharIcon::ShowAsShape(bool isShape) const {
    // Only the tint changes and the picture stays, so calling this with false needs no Refresh.
    if (iconImage) iconImage->color = isShape ? kFaceShape : Color();
}

void CompGUICharIcon::ShowBookDetail() const {
    CompGUIWindow_DragonDetailNew::Open(WindowId::DragonBookDetail, charId);
}
