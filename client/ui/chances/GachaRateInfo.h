#pragma once

#include "engine/Component.h"

class Label;
struct SubTableItem_EvolutionSet;
struct SubTableItem_Item;

/// One line of a list of chances: what it is, and how likely.
class GachaRateInfo : public Component {
public:
    /// `rate` is in percent. A dragon comes with its element.
    void Set(const SubTableItem_EvolutionSet* table, float rate);
    void Set(const SubTableItem_Item* itemTable, float rate);

private:
    void Apply(std::string name, std::string attribute, float rate);

    Ref<Label> nameText, attributeText, ratioText;  // each may be left out

    FIELDS(GachaRateInfo, nameText, attributeText, ratioText);
};
