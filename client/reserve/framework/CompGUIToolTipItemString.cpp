/*
 * Hands its two string ids and its own object to the tooltip manager when a pointer goes down on
 * it.
 */
#include "client/reserve/framework/CompGUIToolTipItemString.h"

#include "client/ui/framework/widgets/CompGUIToolTipItem.h"
#include "client/ui/framework/widgets/CompToolTipManager.h"

COMPONENT(CompGUIToolTipItemString);

void CompGUIToolTipItemString::OnPointerDown(const Pointer&) {
    CompToolTipManager::Instance()->OpenTooltip(nameId, descId, Object());
}
