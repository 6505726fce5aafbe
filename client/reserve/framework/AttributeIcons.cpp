/*
 * Shows elements as icons and fills a section of the dragon book. The attribute group works in two
 * steps: Collect looks up a character's main attribute, and Refresh hands it to the icon. The book
 * section does its work in one Refresh: it gathers the dragons of its element from the player's
 * data, sorts them, fills the list, and then sets the icon and the name.
 */
#include "client/reserve/framework/AttributeIcons.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/reserve/screens/CompGUIPop_CharBookItem.h"
#include "client/ui/framework/lists/Fill.h"
#include "engine/values/StableSort.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIAttributeIcon);
COMPONENT(CompGUIAttributeGroup);
COMPONENT(CompGUICharAttributeGroup);

namespace {

int32_t RarityIndexOf(Ref<const DataCharacter> dragon) {
    // A dragon without a rarity row sorts as if its index were 0.
    const SubTableItem_Rarity* rarity = dragon->CharSubTableItem().RaritySubTableItem;
    return rarity ? rarity->index : 0;
}

std::vector<Ref<const DataCharacter>> BookPageOf(std::string_view attributeId) {
    const auto& store = MyPlayerData().Get<SubPlayerData_Character>();
    std::vector<Ref<const DataCharacter>> dragons;
    for (const DataEvolutionSet* line : store.Get_DataCharacter_List(CharacterType::Uncommon)) {
        // A line is represented by its major dragon alone, and is left out if it has none.
        const DataCharacter* first = line->MajorDataCharacter();
        if (first && line->AttributeId() == attributeId) dragons.push_back(first);
    }
    // Ascending and stable: indices 3, 1, 3 become 1, 3, 3, with the two 3s still in the store's
    // order.
    StableSort(dragons, RarityIndexOf);
    return dragons;
}

}  // namespace

void CompGUIAttributeIcon::Refresh() {
    if (iconImage && !attributeId.empty()) iconImage->picture = ResourceManager::GetSprite_AttributeIcon(attributeId);
}

void CompGUIAttributeGroup::Collect(std::string_view charId) {
    // An unknown id keeps the attribute that was collected before.
    if (const auto* row = Tables().Get<SubTable_Character>().Get_Item(charId)) _mainAttributeId = row->mainAttributeId;
}

void CompGUIAttributeGroup::Refresh() {
    if (!mainAttributeIcon) return;
    mainAttributeIcon->attributeId = _mainAttributeId;
    mainAttributeIcon->Refresh();
}

void CompGUICharAttributeGroup::Refresh() {
    Fill(characterElementGroup, BookPageOf(attributeId),
         [](CompGUIPop_CharBookItem& item, Ref<const DataCharacter> dragon) {
             item.dataCharacter = dragon;
             item.Refresh();
         });
    attributeIcon->attributeId = attributeId;
    attributeIcon->Refresh();
    const auto* element = Tables().Get<SubTable_Attribute>().Get_Item(attributeId);
    if (attributeText && element) attributeText->text = element->AttributeName1();
}
