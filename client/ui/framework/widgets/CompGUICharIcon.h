#pragma once

#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"
#include "engine/math/Color.h"

class Button;
class CompGUIStateGroup;
class DataCharacter;
class Image;
class Label;
class RawImage;
struct SubTableItem_Character;

/// A dragon on a square tile of any size. Say Set or fill its fields, then Refresh. Its template may leave out any of
/// its parts; the usual one has `countText` and `nameText` hidden.
class CompGUICharIcon : public Component, public HasLayoutRole {
public:
    /// With the skin that it wears, if it is the best of its line.
    static std::string PictureOf(const DataCharacter& dragon);

    /// Who is yet to be met. So faint that a page of them is no black wall.
    static constexpr Color kFaceShape{0.2f, 0.16f, 0.3f, 0.45f};

    std::string charId, skinId;
    int32_t level = 0, count = 0;
    bool isBestChar = false;  // the stage that its line has reached: only that one wears the skin
    bool ignoreSkin = false, isBigStar = false;
    std::string countFormat = "x{0}";

    void Set(const DataCharacter& dragon);
    /// Takes nothing but its id.
    void Set(const SubTableItem_Character& row);
    /// Nothing for an id that the tables lack.
    void Refresh();
    /// Only its shape, for who is yet to be met.
    void ShowAsShape(bool isShape) const;

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }
    void OnAwake() override;

private:
    void ShowBookDetail() const;

    Ref<Image> iconImage, bgImage, starImage, attributeImage;
    Ref<Label> countText, nameText, rarityText;
    Ref<RawImage> thumbNailImage;
    Ref<CompGUIStateGroup> rarityGroup;  // None, Rare, Epic, Legendary, Chronicle
    Ref<Button> showBookDetailButton;

    FIELDS(CompGUICharIcon, iconImage, bgImage, starImage, attributeImage, countText, nameText, rarityText,
           thumbNailImage, rarityGroup, showBookDetailButton, charId, ignoreSkin, isBigStar, countFormat);
};
