#pragma once

#include "client/DOduradira/Pop/JPopItems.h"
#include "client/data/player/goods/ItemInfo.h"

class CompGUIStateGroup;
class CompGUI_ItemGroup;
class ScrollView;

/// The view of a message window that shows rewards in a row. The fewer there are, the larger they are.
class CompGUIJPopWindowItem_Reward : public JPopWindowItem {
public:
    std::vector<ItemInfo> mainAsset_List;

    void Init();

    void OnEnable() override;

private:
    Vector2 FitRow() const;
    void FitWindow(Vector2 row);

    Ref<CompGUI_ItemGroup> mainItemGroup;
    Ref<ScrollView> scrollRect;
    Ref<CompGUIStateGroup> looks;  // of the tiles: "One" for a single reward, else "Many"
    Ref<Label> nameText;           // of the single one

    FIELDS(CompGUIJPopWindowItem_Reward, mainItemGroup, scrollRect, looks, nameText);
};
