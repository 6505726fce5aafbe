/*
 * Fills one line of a list of chances from either a dragon or an item. Both forms of Set reduce
 * their row to plain strings and hand them to ShowPictures and Apply, so a missing row ends as
 * empty texts and hidden pictures while the rate is still written.
 */
#include "client/ui/chances/GachaRateInfo.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Parts.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"

COMPONENT(GachaRateInfo);

void GachaRateInfo::Set(const SubTableItem_EvolutionSet* table, float rate) {
    // Each step passes a null on to the next: without a character there is no element either, and
    // both texts become empty.
    const SubTableItem_Character* dragon = table ? table->UnitCharItem() : nullptr;
    const SubTableItem_Attribute* element = dragon ? dragon->MainAttributeSubTableItem : nullptr;
    ShowPictures(dragon ? dragon->iconName : "", dragon ? dragon->mainAttributeId : "");
    Apply(dragon ? dragon->CharacterName() : "", element ? element->AttributeName1() : "", rate);
}

void GachaRateInfo::Set(const SubTableItem_Item* itemTable, float rate) {
    // Items have no element, so the empty id hides that picture, which matters when a line was
    // used for a dragon before.
    ShowPictures(itemTable ? itemTable->icon : "", "");
    Apply(itemTable ? itemTable->Name() : "", "", rate);
}

void GachaRateInfo::ShowPictures(std::string_view sprite, std::string_view elementId) const {
    Show(icon, !sprite.empty());
    Show(elementIcon, !elementId.empty());
    if (icon) icon->picture = ResourceManager::Get_Sprite(sprite);
    if (elementIcon) elementIcon->picture = ResourceManager::GetSprite_AttributeIcon(elementId);
}

void GachaRateInfo::Apply(std::string name, std::string attribute, float rate) {
    Write(nameText, std::move(name));
    Write(attributeText, std::move(attribute));
    // Four decimals keep small shares visible: 0.0125 percent would show as 0.01 with two.
    Write(ratioText, PercentText(rate, "F4"));
}
