#pragma once

#include "client/ui/views/CompGUIView.h"
#include "engine/layout/LayoutRole.h"

class CompGUICharIcon;
class CompGUIStateGroup;
class DataCharacter;
class HurtMark;
struct SubTableItem_Character;

/// A dragon's portrait with its stars, levels and injury. Its template may leave out any of these. Null leaves it as it
/// was.
class CompGUIViewCharIcon : public CompGUIView,
                            public ISet<const SubTableItem_Character*>,
                            public ISet<const DataCharacter*>,
                            public HasLayoutRole {
public:
    void Set(const DataCharacter* dragon) override;
    void Set(const SubTableItem_Character* row) override { SetThumbNail(row); }
    void SetThumbNail(const SubTableItem_Character* row);
    void Refresh() override;

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    /// The best stage of a line wears its skin.
    std::string PortraitOf(const DataCharacter& dragon) const;
    void DrawStars(const SubTableItem_Character& row) const;
    void DrawCard(const auto& dragon) const;

    Ref<CompGUICharIcon> card;  // face, element and stars
    Ref<RawImage> iconImage;
    bool ignoreSkin = false;
    Ref<Label> txtLevel, awakenText, treaserText;
    Ref<Image> starImage;
    Ref<CompGUIStateGroup> rarityStateGroup;  // None, Rare, Epic, Legendary, Chronicle
    Ref<HurtMark> wasAttackObj;
    std::string mainTexture;

    FIELDS(CompGUIViewCharIcon, card, iconImage, ignoreSkin, txtLevel, awakenText, treaserText, starImage,
           rarityStateGroup, wasAttackObj);
};
