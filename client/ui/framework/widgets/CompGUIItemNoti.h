#pragma once

#include "engine/Component.h"

class Image;
class Label;
struct ItemInfo;

/// An item that was gained pops in, stays a second and pops out.
class CompGUIItemNoti : public Component {
public:
    /// With an item that the tables lack it stays, and shows the one before.
    void Show(const ItemInfo& item);

private:
    Routine CR_Pop();

    Ref<GameObject> root;
    Ref<Image> itemImg;
    Ref<Label> itemCntText;

    FIELDS(CompGUIItemNoti, root, itemImg, itemCntText);
};
