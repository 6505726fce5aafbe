#include "client/ui/windows/CompGUIJPopWindowItem_Reward.h"

#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Stack.h"

COMPONENT(CompGUIJPopWindowItem_Reward);

static constexpr size_t kMostWithoutScrolling = 9;

void CompGUIJPopWindowItem_Reward::Init() {
    Show(mainItemGroup, !mainAsset_List.empty());
    if (mainAsset_List.empty()) return;
    mainItemGroup->Set(mainAsset_List);
    scrollRect->isDraggable = mainAsset_List.size() > kMostWithoutScrolling;
    FitRow();
    scrollRect->SetPosition({});
}

/// A view begins at its left end, so a short row gets a short one.
void CompGUIJPopWindowItem_Reward::FitRow() const {
    const float gap = scrollRect->GetComponent<Stack>()->gap;
    const float tile = mainItemGroup->GetComponent<CompElementGroup>()->Template()->Size().x;
    Layout layout = scrollRect->Object().GetLayout();
    layout.size.x = (tile + gap) * float(std::min(mainAsset_List.size(), kMostWithoutScrolling)) - gap;
    scrollRect->Object().SetLayout(layout);
}
