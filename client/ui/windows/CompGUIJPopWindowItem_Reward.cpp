#include "client/ui/windows/CompGUIJPopWindowItem_Reward.h"

#include "client/ui/framework/Show.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/widgets/ScrollView.h"

COMPONENT(CompGUIJPopWindowItem_Reward);

static constexpr size_t kMostWithoutScrolling = 9;

void CompGUIJPopWindowItem_Reward::Init() {
    Show(mainItemGroup, !mainAsset_List.empty());
    if (mainAsset_List.empty()) return;
    mainItemGroup->Set(mainAsset_List);
    scrollRect->isDraggable = mainAsset_List.size() > kMostWithoutScrolling;
    scrollRect->SetPosition({});
}
