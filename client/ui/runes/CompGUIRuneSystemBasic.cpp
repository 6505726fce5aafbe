/*
 * Keeps hold of the window that a page or popup lies in, and announces its requests through the
 * player's runes.
 */
#include "client/ui/runes/CompGUIRuneSystemBasic.h"

#include "client/ui/runes/CompGUIWindow_RuneSystem.h"
#include "client/ui/runes/Runes.h"

COMPONENT(CompGUIRuneSystemBasic);

void CompGUIRuneSystemBasic::Init(CompGUIWindow_RuneSystem& window) { manager = window; }

void CompGUIRuneSystemBasic::NotifyRuneRequest(RuneActionType action) const {
    MyRunes().NotifyRuneAction(action, ActionPhase::BeforeSend);
}
