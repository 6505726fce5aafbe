#include "client/ui/chances/GachaRateInfo.h"

#include "client/DOduradira/Figures.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Parts.h"
#include "engine/values/Format.h"

COMPONENT(GachaRateInfo);

void GachaRateInfo::Set(const SubTableItem_EvolutionSet* table, float rate) {
    const SubTableItem_Character* dragon = table ? table->UnitCharItem() : nullptr;
    const SubTableItem_Attribute* element = dragon ? dragon->MainAttributeSubTableItem : nullptr;
    Apply(dragon ? dragon->CharacterName() : "", element ? element->AttributeName1() : "", rate);
}

void GachaRateInfo::Set(const SubTableItem_Item* itemTable, float rate) {
    Apply(itemTable ? itemTable->Name() : "", "", rate);
}

void GachaRateInfo::Apply(std::string name, std::string attribute, float rate) {
    Write(nameText, std::move(name));
    Write(attributeText, std::move(attribute));
    Write(ratioText, PercentText(rate, "F4"));
}
