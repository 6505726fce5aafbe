#pragma once

#include "client/ui/views/ISet.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"
#include "engine/math/Color.h"

class Button;
class CompElementGroup;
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
    static constexpr Color kShape{0.2f, 0.16f, 0.3f};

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
    /// Only its dark shape, for who is yet to be met.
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

/// A plainer card of one of the player's dragons, which draws as soon as it is set.
class CompGUICharacter : public Component, public ISet<const DataCharacter*>, public HasLayoutRole {
public:
    /// With null it stays as it was drawn.
    void Set(const DataCharacter* dragon) override;
    Ref<const DataCharacter> Character() const { return _dragon; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    Ref<Image> bgImage, iconImage, starImage;
    Ref<Label> countText;
    bool isBig = false;
    Ref<const DataCharacter> _dragon;

    FIELDS(CompGUICharacter, bgImage, iconImage, starImage, countText, isBig);
};

/// A row of dragons. Its elements may be any views of a dragon's table row, or of the player's record.
class CompGUICharGroup : public Component {
public:
    bool usePlayerData = false;  // else the rows; null for an id that has none

    void Set(std::vector<std::string> charIds);
    void Set(std::string charId) { Set(std::vector{std::move(charId)}); }
    void Refresh();
    const std::optional<std::vector<std::string>>& CharId_List() const { return _charIdList; }

private:
    Ref<CompElementGroup> charIconGroup;
    std::optional<std::vector<std::string>> _charIdList;

    FIELDS(CompGUICharGroup, charIconGroup, usePlayerData);
};

/// Shows whether the player has a dragon. Say Collect, then Refresh.
class CompGUICharIconState : public Component {
public:
    enum class StateType { Have, Had, Empty, Lock };  // Collect never chooses the last

    std::string charId;
    StateType state = StateType::Have;

    void Collect(std::string id);
    void Refresh() const;

private:
    struct StateItem {
        std::vector<Ref<GameObject>> gameObject_Array;
        FIELDS(StateItem, gameObject_Array);
    };

    std::vector<StateItem> stateItemArray{4};  // by StateType

    FIELDS(CompGUICharIconState, stateItemArray);
};
