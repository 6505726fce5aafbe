#pragma once

#include "engine/Component.h"

class Image;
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
    void ShowPictures(std::string_view sprite, std::string_view elementId) const;

    // Each may be left out.
    Ref<Label> nameText, attributeText, ratioText;
    Ref<Image> icon, elementIcon;

    FIELDS(GachaRateInfo, nameText, attributeText, ratioText, icon, elementIcon);
};
