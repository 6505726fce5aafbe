#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/ui/views/ISet.h"
#include "engine/Component.h"
#include "engine/layout/LayoutRole.h"

class CompElementGroup;
class CompGUIToolTipItem;
class Image;
class Label;
class RawImage;

/// A reward on a square tile of any size: its picture, its count unless that is 0, and a tool tip while it is held.
/// An item that the tables lack leaves it as it was.
class CompGUI_Item : public Component, public ISet<ItemInfo>, public HasLayoutRole {
public:
    struct GUIFormat {
        bool showX = false;        // "X3"
        bool simpleCount = false;  // "82.4K"; not for art
    };

    Ref<GameObject> activeGroup, receiveGroup;  // a glow and a check, which its screen shows; hidden when it wakes

    void Set(ItemInfo item) override { Set(item, {}); }
    void Set(ItemInfo item, GUIFormat format);
    void Refresh(GUIFormat format);
    /// From nothing to the count that it shows in full.
    void CountUp() const;
    const ItemInfo& Item() const { return _item; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }
    void OnAwake() override;

private:
    std::vector<Ref<GameObject>> itemTypes;  // the look of an icon, and that of art: dragons, eggs, outfits
    Ref<Image> iconImg, uncountedImg;
    Ref<RawImage> iconRawImg;
    Ref<Label> countText, dragonCountText;
    Ref<GameObject> uncounted;            // in the place of icon and frame, while there is no count
    Ref<CompGUIToolTipItem> toolTipItem;  // without one: the first at or below it
    ItemInfo _item;

    FIELDS(CompGUI_Item, itemTypes, iconImg, iconRawImg, countText, dragonCountText, uncounted, uncountedImg,
           activeGroup, receiveGroup, toolTipItem);
};

/// An item as a line, with its name.
class CompGUI_ItemBasic : public Component, public ISet<ItemInfo>, public HasLayoutRole {
public:
    void Set(ItemInfo item) override { Set(item, false); }
    void Set(ItemInfo item, bool showX);
    void Refresh(bool showX);
    const ItemInfo& Item() const { return _item; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    Ref<Image> iconImg;
    Ref<Label> countText, nameText;
    bool useSimpleNum = false;
    ItemInfo _item;

    FIELDS(CompGUI_ItemBasic, iconImg, countText, nameText, useSimpleNum);
};

/// A row of rewards. Its elements may be any views of an ItemInfo.
class CompGUI_ItemGroup : public Component {
public:
    /// Whoever changes it says Refresh.
    std::optional<std::vector<ItemInfo>> asset_List;

    void Set(std::vector<ItemInfo> items);
    void Set(ItemInfo item) { Set(std::vector{item}); }
    void Refresh();

private:
    Ref<CompElementGroup> assetIconGroup;

    FIELDS(CompGUI_ItemGroup, assetIconGroup);
};
