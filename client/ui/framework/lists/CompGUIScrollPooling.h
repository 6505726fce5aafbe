#pragma once

#include "client/ui/framework/lists/ItemKeeper.h"
#include "engine/widgets/CellList.h"

/// How a list takes new items.
struct ListLook {
    bool isFromTop = false;    // else it stays where it is, as far as the new items reach
    bool isAsyncLoad = false;  // one cell a frame, for cells that are slow to fill
    float roomAtEnd = 0;       // beyond the last line, for what lies over the list there
};

/// The long list of the game's screens: a few copies of `itemPrototype` show any number of items. Screens say Fill.
/// Sizes and gaps are those of a CellList, which the automatic layout chooses where the template has not.
class CompGUIScrollPooling : public CellList, public ItemKeeper {
public:
    enum class Direction { Vertical, Horizontal };

    /// Without it the list has no end on either side, its indices fall below 0, and a cell is hidden until a handler of
    /// onUpdateItem shows it.
    struct LimitedOption {
        bool enabled = false;
        int32_t max = 0;
    };

    LimitedOption limitedOption;
    Event<int32_t, Ref<GameObject>> onUpdateItem;  // after the fill that came with the items
    Event<Ref<CompGUIScrollPooling>> onEnableAction, onDisableAction;

    void ShowItems(std::unique_ptr<AnyItems> items, ListLook howTo);
    /// Fills the cells in sight again. Scrolling finishes an asynchronous one at once.
    void Refresh(bool isAsyncLoad = false);
    void ResetPosition() { SetPosition({}); }

    /// Of the first cell in the item's line, from the left upper corner of all lines; y is up.
    Vector2 GetItemPos(int32_t index) const;
    /// Of a cell, across the way that it scrolls.
    float ItemSize() const;
    /// Falls below 0 as it scrolls on.
    float AnchoredPosition() const { return direction == Direction::Vertical ? -Position().y : -Position().x; }

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Init();
    void InvokeOnUpdateItem(int32_t itemIndex, GameObject& cell);

    Ref<GameObject> itemPrototype;
    Direction direction = Direction::Vertical;

    FIELDS(CompGUIScrollPooling, itemPrototype, direction);
};
NAMES(CompGUIScrollPooling::Direction, Vertical, Horizontal);
