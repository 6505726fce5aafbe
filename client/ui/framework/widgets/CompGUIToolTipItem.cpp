/*
 * A press hands the item's id to the one tooltip manager, and release or leaving closes the panel.
 */
#include "client/ui/framework/widgets/CompGUIToolTipItem.h"

#include "client/data/player/goods/ItemInfo.h"
#include "client/ui/framework/widgets/CompToolTipManager.h"
#include "engine/widgets/Button.h"

COMPONENT(ToolTipTrigger);
COMPONENT(CompGUIToolTipItem);

void ToolTipTrigger::CloseToolTip() { CompToolTipManager::Instance()->SetActiveToolTip(false); }

void CompGUIToolTipItem::Set(const ItemInfo& item) { itemId = item.itemId; }

void CompGUIToolTipItem::OnPointerDown(const Pointer&) {
    // The object itself serves as the icon beside which the panel is placed.
    CompToolTipManager::Instance()->OpenTooltip(button ? button : GetComponent<Button>(), itemId, Object(), delay);
}
