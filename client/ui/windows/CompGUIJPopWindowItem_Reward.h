#pragma once

#include "client/DOduradira/Pop/JPopItems.h"
#include "client/data/player/goods/ItemInfo.h"

class CompGUI_ItemGroup;
class ScrollView;

/// The view of a message window that shows rewards in a row.
class CompGUIJPopWindowItem_Reward : public JPopWindowItem {
public:
    std::vector<ItemInfo> mainAsset_List;

    void Init();

private:
    float FitRow() const;
    void FitWindow(float rowWidth);

    Ref<CompGUI_ItemGroup> mainItemGroup;
    Ref<ScrollView> scrollRect;

    FIELDS(CompGUIJPopWindowItem_Reward, mainItemGroup, scrollRect);
};
