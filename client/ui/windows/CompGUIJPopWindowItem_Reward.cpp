#include "client/ui/windows/CompGUIJPopWindowItem_Reward.h"

#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Stack.h"

COMPONENT(CompGUIJPopWindowItem_Reward);

namespace {

constexpr size_t kMostWithoutScrolling = 9, kMostLarge = 5;
constexpr Vector2 kTile{92, 96}, kLargeTile{116, 121};
constexpr Vector2 kMost{960, 350};  // of the window
constexpr float kLeastWidth = 500, kWordsHeight = 44, kBesideRow = 96, kBesideWords = 120;

}  // namespace

void CompGUIJPopWindowItem_Reward::Init() {
    Show(mainItemGroup, !mainAsset_List.empty());
    if (mainAsset_List.empty()) return;
    const Ref<GameObject> tile = mainItemGroup->GetComponent<CompElementGroup>()->Template();
    Layout layout = tile->GetLayout();
    layout.size = mainAsset_List.size() <= kMostLarge ? kLargeTile : kTile;
    tile->SetLayout(layout);
    mainItemGroup->Set(mainAsset_List);
    scrollRect->isDraggable = mainAsset_List.size() > kMostWithoutScrolling;
    FitWindow(FitRow());
    scrollRect->SetPosition({});
}

/// A view begins at its left end, so a short row gets a short one. Gives its width.
float CompGUIJPopWindowItem_Reward::FitRow() const {
    const float gap = scrollRect->GetComponent<Stack>()->gap;
    const float tile = mainItemGroup->GetComponent<CompElementGroup>()->Template()->Size().x;
    Layout layout = scrollRect->Object().GetLayout();
    layout.size.x = (tile + gap) * float(std::min(mainAsset_List.size(), kMostWithoutScrolling)) - gap;
    scrollRect->Object().SetLayout(layout);
    return layout.size.x;
}

void CompGUIJPopWindowItem_Reward::FitWindow(float rowWidth) {
    const bool hasWords = messageText && !messageText->text.empty();
    const float words = hasWords ? messageText->WantedSize().x : 0;
    Layout layout = Object().GetLayout();
    layout.size = {std::clamp(std::max(rowWidth + kBesideRow, words + kBesideWords), kLeastWidth, kMost.x),
                   hasWords ? kMost.y : kMost.y - kWordsHeight};
    Object().SetLayout(layout);
}
