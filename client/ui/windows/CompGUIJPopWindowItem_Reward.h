#pragma once

#include "client/DOduradira/Pop/JPopItems.h"
#include "client/data/player/goods/ItemInfo.h"

/// The view of a message window that shows rewards.
class CompGUIJPopWindowItem_Reward : public JPopWindowItem {
public:
    std::vector<ItemInfo> mainAsset_List;

    void Init();

    FIELDS(CompGUIJPopWindowItem_Reward);
};
