/*
 * Sizes a message window to the rewards in it. Init needs mainAsset_List filled; it sets the tile
 * size on the template, makes the tiles, fits the row to them and then the window to the row and
 * the message. Each step measures what the one before has set, so their order matters. OnEnable
 * then lets the tiles grow in.
 */
#include "client/ui/windows/CompGUIJPopWindowItem_Reward.h"

#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/lists/CompElementGroup.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/motion/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Stack.h"

COMPONENT(CompGUIJPopWindowItem_Reward);

namespace {

constexpr size_t kMostWithoutScrolling = 9;
constexpr float kLeastWidth = 500, kMostWidth = 960, kAroundRow = 204;
constexpr float kWordsHeight = 44, kBesideRow = 96, kBesideWords = 120, kBelowRow = 25;
constexpr float kMostAroundMiddle = 376;      // with more, the presents on top would leave the screen
constexpr float kBetweenAppearances = 0.08f;  // seconds

/// A single one has its name and number beside it.
Vector2 TileSize(size_t rewards) {
    if (rewards == 1) return {420, 190};
    if (rewards <= 3) return {140, 146};
    return rewards <= 5 ? Vector2{116, 121} : Vector2{92, 96};
}

}  // namespace

void CompGUIJPopWindowItem_Reward::Init() {
    const size_t count = mainAsset_List.size();
    Show(mainItemGroup, count > 0);
    Show(nameText, count == 1);
    // Without rewards the window keeps the size it had.
    if (count == 0) return;
    const Ref<GameObject> tile = mainItemGroup->GetComponent<CompElementGroup>()->Template();
    Layout layout = tile->GetLayout();
    layout.size = TileSize(count);
    // Must come before the tiles are made from the template and before FitRow measures it.
    tile->SetLayout(layout);
    looks->Apply(count == 1 ? "One" : "Many");
    const ItemInfo& first = mainAsset_List[0];
    if (const SubTableItem_Item* row = first.GetSubTableItem()) nameText->text = row->NameOf(first.cnt);
    mainItemGroup->Set(mainAsset_List);
    scrollRect->isDraggable = count > kMostWithoutScrolling;
    FitWindow(FitRow());
    scrollRect->SetPosition({});
}

/// They appear one after another.
void CompGUIJPopWindowItem_Reward::OnEnable() {
    float delay = 0;
    for (const Ref<GameObject>& tile : mainItemGroup->GetComponent<CompElementGroup>()->Get_Element_List(false)) {
        // Scaled to nothing first, so a tile stays unseen until its delay is over: the third one
        // starts after 0.16 seconds.
        tile->SetLocalScale({});
        ScaleTo(tile, Vector3::kOne, 0.22f, {.ease = Ease::OutBack, .delay = delay});
        delay += kBetweenAppearances;
    }
    if (mainAsset_List.size() == 1) mainItemGroup->Object().GetComponentInChildren<CompGUI_Item>()->CountUp();
}

/// A view begins at its left end, so a short row gets a short one. Gives its size.
Vector2 CompGUIJPopWindowItem_Reward::FitRow() const {
    const float gap = scrollRect->GetComponent<Stack>()->gap;
    const Vector2 tile = mainItemGroup->GetComponent<CompElementGroup>()->Template()->Size();
    Layout layout = scrollRect->Object().GetLayout();
    // A row has one gap fewer than tiles, so one is taken off again. With tiles of 140 and a gap
    // of 10, three give 150 * 3 - 10 = 440. Above nine tiles the view grows no further and the row
    // scrolls.
    layout.size = {(tile.x + gap) * float(std::min(mainAsset_List.size(), kMostWithoutScrolling)) - gap,
                   tile.y + kBelowRow};
    scrollRect->Object().SetLayout(layout);
    return layout.size;
}

void CompGUIJPopWindowItem_Reward::FitWindow(Vector2 row) {
    const bool hasWords = messageText && !messageText->text.empty();
    // Measured against the widest window, which leaves 960 - 120 = 840 for the text.
    const Vector2 words = hasWords ? messageText->WantedSize(kMostWidth - kBesideWords) : Vector2();
    const float height = hasWords ? std::max(words.y, kWordsHeight) : 0;
    if (hasWords) {
        Layout place = messageText->Object().GetLayout();
        place.size.y = height;
        messageText->Object().SetLayout(place);
    }
    Layout layout = Object().GetLayout();
    // The wider of row and words counts, within the limits. kAroundRow includes kWordsHeight,
    // which is therefore exchanged for the real height: a row of 146 without words gives 146 + 204
    // - 44 + 0 = 306.
    layout.size = {std::clamp(std::max(row.x + kBesideRow, words.x + kBesideWords), kLeastWidth, kMostWidth),
                   row.y + kAroundRow - kWordsHeight + height};
    // Shifts only a window higher than kMostAroundMiddle: a height of 306 would give 35 and is cut
    // to 0, while 400 gives -12.
    layout.offset.y = std::min((kMostAroundMiddle - layout.size.y) / 2, 0.f);
    Object().SetLayout(layout);
}
