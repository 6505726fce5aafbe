/*
 * Fills two dragon popups from the data tables. The book makes one section for each row of the
 * attribute table and leaves the rest to that section's own Refresh, while a tapped item leads on
 * to the detail window. The catch notice looks up one character by id and writes its attribute,
 * icon and rarity, with a sub name for one type of character.
 */
#include "client/reserve/screens/DragonBook.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/reserve/framework/AttributeIcons.h"
#include "client/reserve/screens/CompGUIPop_CharBookItem.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"

COMPONENT(CompGUIPop_CharBook);
COMPONENT(CompGUIPop_CatchConfirm);

void CompGUIPop_CharBook::Refresh() {
    std::vector<std::string> elements;
    for (const auto& row : Tables().Get<SubTable_Attribute>()) elements.emplace_back(row.attributeId);
    // The id has to be on the section before its Refresh runs, since it is the one thing that
    // tells the sections apart.
    Fill(attributeElementGroup, std::move(elements), [](CompGUICharAttributeGroup& section, const std::string& id) {
        section.attributeId = id;
        section.Refresh();
    });
}

void CompGUIPop_CharBook::OnCharacterBookItemButtonClicked(Ref<CompGUIPop_CharBookItem> item) {
    // A tap does nothing if the item has no character or the character has no line. Otherwise the
    // page opens on the major character of the line, which need not be the one tapped.
    const DataEvolutionSet* line = item->dataCharacter ? item->dataCharacter->DataEvolSet() : nullptr;
    if (line) CompGUIWindow_DragonDetailNew::Open(WindowId::DragonBookDetail, line->MajorDataCharacter()->characterId);
}

void CompGUIPop_CatchConfirm::Refresh(std::string_view charId) {
    const auto* row = Tables().Get<SubTable_Character>().Get_Item(charId);
    // An unknown id leaves the whole notice as it was.
    if (!row) return;
    const auto* element = row->MainAttributeSubTableItem;
    Write(charAttributeText, element ? element->AttributeName1() : "");
    if (attributeIcon) {
        attributeIcon->attributeId = row->mainAttributeId;
        attributeIcon->Refresh();
    }
    Write(charRarityText, row->RaritySubTableItem ? row->RaritySubTableItem->StrName() : "");
    if (!charSubNameText || row->characterType != CharacterType::Uncommon) return;
    const auto* line = row->EvolutionSetSubTableItem;
    // The sub name is the description of the line's default skin, and is emptied if the line or
    // the skin is missing.
    const auto* skin = line ? line->DefaultSkinSubTableItem() : nullptr;
    charSubNameText->text = skin ? Text(skin->strId_Description) : "";
}
