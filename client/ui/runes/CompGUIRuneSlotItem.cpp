/*
 * Shows one socket of the altar and passes a tap on to the main screen, which keeps track of the
 * selected socket.
 */
#include "client/ui/runes/CompGUIRuneSlotItem.h"

#include "client/ui/runes/CompGUIRuneItem.h"
#include "client/ui/runes/CompGUIRuneSystemMain.h"

COMPONENT(CompGUIRuneSlotItem);

void CompGUIRuneSlotItem::Set(const RuneSlotDto& slot) {
    // Kept for an empty socket too, since the rune list asks the selected socket for its index.
    defaultSlotIndex = slot.idx;
    if (slot.runeId < 1) return SetNone();
    _runeId = slot.runeId;
    runeItem->Set(slot);
}

void CompGUIRuneSlotItem::SetNone() {
    _runeId = 0;
    runeItem->SetNone();
}

void CompGUIRuneSlotItem::ChangeState(bool isSelected) { Apply(stateGroup, isSelected ? "Select" : "Normal"); }

void CompGUIRuneSlotItem::OnSelect() {
    const auto main = Object().GetComponentInParent<CompGUIRuneSystemMain>();
    if (main->IsAnim()) return;
    // The manage state has to be entered before the socket is selected; taps during an animation
    // are dropped.
    if (main->state() != CompGUIRuneSystemMain::State::Manage) {
        main->ChangeState(CompGUIRuneSystemMain::State::Manage);
    }
    main->SelectSlot(this);
}

void CompGUIRuneSlotItem::PlayEffect(std::string_view clip) {
    if (animator && !animator->Now()) animator->Play(clip);
}
