/*
 * Shared ground of the detail pages: Enter stores the dragon before it calls Set, because an
 * overriding Set reads it.
 */
#include "client/ui/dragon/CompGUIDragonDetailBasic.h"

#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIDragonDetailBasic);

void CompGUIDragonDetailBasic::Enter(const DataCharacter& dragon) {
    Object().SetActive(true);
    dataCharacter = dragon;
    Set();
}

void CompGUIDragonDetailBasic::SetStat(const StatInfo& ui, double before, double next) {
    ui.current->text = CompGUINumberSimplyManager::ApplyNumberSimply(before);
    // Zero stands for no next value, as at the last awakening.
    ui.next->text = next == 0 ? "-" : CompGUINumberSimplyManager::ApplyNumberSimply(next);
}
