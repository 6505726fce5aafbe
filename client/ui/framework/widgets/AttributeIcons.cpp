/*
 * Puts an attribute on screen as an icon, as a character's main attribute, or as a page of dragons
 * with its name. In CompGUIAttributeGroup, Collect looks the attribute up and Refresh passes it to
 * the icon, so Collect has to come first. CompGUICharAttributeGroup gets its dragons from
 * BookPageOf, asks its list for as many elements and fills them by index.
 */
#include "client/ui/framework/widgets/AttributeIcons.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/SubPlayerData_Character.h"
#include "client/data/tables/SubTable_Attribute.h"
#include "client/data/tables/SubTable_Character.h"
#include "client/data/tables/SubTable_Rarity.h"
#include "client/ui/dragon/CompGUIPop_CharBookItem.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "engine/values/StableSort.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIAttributeIcon);
COMPONENT(CompGUIAttributeGroup);
COMPONENT(CompGUICharAttributeGroup);

namespace {

int32_t RarityIndexOf(const DataCharacter* dragon) {
    const SubTableItem_Rarity* rarity = dragon->CharSubTableItem().RaritySubTableItem;
    // A dragon without a rarity row counts as index 0.
    return rarity ? rarity->index : 0;
}

std::vector<const DataCharacter*> BookPageOf(std::string_view attributeId) {
    const auto& store = MyPlayerData().Get<SubPlayerData_Character>();
    std::vector<const DataCharacter*> dragons;
    for (const DataEvolutionSet* line : store.Get_DataCharacter_List(CharacterType::Uncommon)) {
        // Each matching evolution line gives one dragon, its major one, however many it holds.
        if (line->AttributeId() == attributeId) dragons.push_back(line->MajorDataCharacter());
    }
    // Stable, so dragons of one rarity keep the order in which the store listed them.
    StableSort(dragons, RarityIndexOf);
    return dragons;
}

}  // namespace

void CompGUIAttributeIcon::Refresh() {
    // With an empty id the picture stays as it was.
    if (iconImage && !attributeId.empty()) iconImage->picture = ResourceManager::GetSprite_AttributeIcon(attributeId);
}

void CompGUIAttributeGroup::Collect(std::string_view charId) {
    // An unknown character leaves the attribute of the call before.
    if (const auto* row = Tables().Get<SubTable_Character>().Get_Item(charId)) _mainAttributeId = row->mainAttributeId;
}

void CompGUIAttributeGroup::Refresh() {
    if (!mainAttributeIcon) return;
    mainAttributeIcon->attributeId = _mainAttributeId;
    mainAttributeIcon->Refresh();
}

void CompGUICharAttributeGroup::Refresh() {
    const std::vector<const DataCharacter*> dragons = BookPageOf(attributeId);
    const auto items =
        characterElementGroup->Get_Element_List<CompGUIPop_CharBookItem>(int32_t(dragons.size()), false, true);
    // Runs over the elements but also indexes the dragons, so the list must not return more
    // elements than it was asked for.
    for (size_t i = 0; i < items.size(); ++i) {
        items[i]->dataCharacter = dragons[i];
        items[i]->Refresh();
    }
    // The icon and the element group have to be set, while the text may be absent.
    attributeIcon->attributeId = attributeId;
    attributeIcon->Refresh();
    const auto* element = Tables().Get<SubTable_Attribute>().Get_Item(attributeId);
    if (attributeText && element) attributeText->text = element->AttributeName1();
}
