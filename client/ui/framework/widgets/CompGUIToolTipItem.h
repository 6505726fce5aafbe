#pragma once

#include "engine/Component.h"

class Button;
struct ItemInfo;

/// An object that explains itself as long as it is pressed.
class ToolTipTrigger : public Component {
public:
    void OnPointerUp(const Pointer&) override { CloseToolTip(); }
    void OnPointerExit(const Pointer&) override { CloseToolTip(); }

    FIELDS(ToolTipTrigger);

private:
    static void CloseToolTip();
};

/// With the name and the description of an item. A press that has shown them is no click of its button.
class CompGUIToolTipItem : public ToolTipTrigger {
public:
    int32_t itemId = 0;
    bool delay = true;  // the press must last a while

    void Set(const ItemInfo& item);

    void OnPointerDown(const Pointer&) override;

private:
    Ref<Button> button;  // without one: that of its object

    FIELDS(CompGUIToolTipItem, itemId, button, delay);
};
