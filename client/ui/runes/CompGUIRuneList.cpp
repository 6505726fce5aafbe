/*
 * Shows the runes of the chosen socket and keeps one of them selected. Refresh does the main work:
 * it asks the main screen for the socket, rebuilds the list from the tables and the player's
 * runes, settles the selection, fills the cells and tells the listeners. Cells exist only for part
 * of the list, so preview levels and waiting effects are kept by rune id and handed over when a
 * cell is filled. When the player's runes change, the previews are dropped, the list is refreshed,
 * and counts noted before a merge of all decide which runes glow.
 */
#include "client/ui/runes/CompGUIRuneList.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_relics.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/runes/CompGUIRuneItem.h"
#include "client/ui/runes/CompGUIRuneManage.h"
#include "client/ui/runes/CompGUIRuneSlotItem.h"
#include "client/ui/runes/CompGUIRuneSystemMain.h"
#include "engine/values/StableSort.h"

COMPONENT(CompGUIRuneList);

namespace {

constexpr std::string_view kSlotNames[] = {StringId::Str_UI_RuneSlot_Neutral, StringId::Str_UI_RuneSlot_Fire,
                                           StringId::Str_UI_RuneSlot_Water, StringId::Str_UI_RuneSlot_Tree};

}  // namespace

void CompGUIRuneList::OnAwake() { _manage = Object().GetComponentInParent<CompGUIRuneManage>(Search::AlsoInactive); }

void CompGUIRuneList::OnEnable() {
    Listen(MyRunes().OnChanged, &CompGUIRuneList::OnRuneInfoChanged);
    Refresh();
}

// The slot

/// The panels beside it ask while it still sleeps.
int32_t CompGUIRuneList::GetSelectedSlotIndex() const {
    // Looked up at each call rather than in OnAwake, which may not have run yet. With no socket
    // selected, the last one shown counts, and before the first Refresh the -1 becomes 0.
    const auto main = Object().GetComponentInParent<CompGUIRuneSystemMain>(Search::AlsoInactive);
    const Ref<CompGUIRuneSlotItem>& slot = main->SelectedSlotItem();
    return slot ? slot->SlotIndex() : std::max(lastSelectedSlotIndex, 0);
}

int64_t CompGUIRuneList::GetEquippedRuneId() const {
    const std::span<const RuneSlotDto> slots = MyRunes().SlotList();
    // Found by the record's idx, not by its place in the list; a socket without a record gives 0.
    const auto slot = std::ranges::find(slots, GetSelectedSlotIndex(), &RuneSlotDto::idx);
    return slot != slots.end() ? slot->runeId : 0;
}

void CompGUIRuneList::ShowSlotName() const {
    // Keeps the index within the four names: a slot of 6 would show the last one, at 3. The
    // sprites come from a list of their own length, hence the second check below.
    const auto index = size_t(std::clamp(lastSelectedSlotIndex, 0, int32_t(std::ssize(kSlotNames)) - 1));
    Write(txtSlotName, Text(kSlotNames[index]));
    if (index < spriteAttributes.size()) Draw(imgAttribute, spriteAttributes[index]);
}

// Its runes

/// By their ids. Those that he lacks have neither level nor copies.
std::vector<RuneItemDto> CompGUIRuneList::BuildFilteredList(int32_t slot) const {
    std::vector<RuneItemDto> runes;
    for (const SubTableItem_Rune& row : Tables().Get<SubTable_Rune>()) {
        if (int32_t(row.slotIndex) != slot) continue;
        const RuneItemDto* owned = FindMyRune(row.id);
        runes.push_back(owned ? *owned : RuneItemDto{.id = row.id});
    }
    // MoveToBestRune depends on this order, as it takes the highest id for the best rune.
    StableSort(runes, &RuneItemDto::id);
    return runes;
}

// The order matters here. On a change of socket the old selection is forgotten first, so that
// ChooseSelection starts afresh; the listeners are told last, when list, selection and cells
// agree. They are told even if the selection is the same as before.
void CompGUIRuneList::Refresh() {
    const int32_t slot = GetSelectedSlotIndex();
    const bool isOtherSlot = std::exchange(lastSelectedSlotIndex, slot) != slot;
    if (isOtherSlot) selectedRuneId = kNone;
    ShowSlotName();
    filteredRunes = BuildFilteredList(slot);
    Show(empty_obj, filteredRunes.empty());
    // Has to be read before ChooseSelection, which usually replaces kNone.
    const bool isFirstChoice = selectedRuneId == kNone;  // also when the first rune of this slot has come
    ChooseSelection();
    Fill(scrollPooling, filteredRunes,
         [this](CompGUIRuneItem& cell, const RuneItemDto& rune, int32_t index) { FillCell(cell, rune, index); },
         {.isFromTop = isOtherSlot});
    // Comes after Fill, because the index it scrolls to belongs to the new list.
    if (isFirstChoice) MoveToBestRune();
    btnUpgradeAll->look = HasUpgradeableRune() ? "button_leaf" : "button_off";
    OnSelectionChanged.Raise(selectedRuneId);
}

/// The one that was selected, else the one that is set, else the first with copies.
void CompGUIRuneList::ChooseSelection() {
    // A selection that the new list lacks is dropped. If a rune is set in the socket but isn't in
    // the list, nothing is selected; the search for copies is only for a socket with no rune.
    if (!FindShown(selectedRuneId)) selectedRuneId = kNone;
    if (selectedRuneId != kNone) return;
    const int64_t equipped = GetEquippedRuneId();
    if (equipped > 0) {
        if (FindShown(equipped)) selectedRuneId = equipped;
        return;
    }
    const auto first = std::ranges::find_if(filteredRunes, [](const RuneItemDto& rune) { return rune.count > 0; });
    if (first != filteredRunes.end()) selectedRuneId = first->id;
}

// Walks back from the end: if the list holds ids 11 to 14 and the player has 11 and 13, it scrolls
// to index 2. If he has none of them, the list stays where it is.
void CompGUIRuneList::MoveToBestRune() const {
    for (auto index = int32_t(filteredRunes.size()) - 1; index >= 0; --index) {
        if (FindMyRune(filteredRunes[size_t(index)].id)) return scrollPooling->ScrollTo(index);
    }
}

// The pointer leads into filteredRunes and is good only until the next Refresh, which replaces
// that list.
const RuneItemDto* CompGUIRuneList::FindShown(int64_t runeId) const {
    const auto found = std::ranges::find(filteredRunes, runeId, &RuneItemDto::id);
    return found != filteredRunes.end() ? &*found : nullptr;
}

void CompGUIRuneList::FillCell(CompGUIRuneItem& cell, const RuneItemDto& rune, int32_t index) {
    // A preview level takes the place of the recorded one, so it is still there when the cell is
    // filled again after scrolling.
    const int32_t* preview = previewLevels.Find(rune.id);
    cell.Set(
        RuneSlotDto{.idx = index, .runeId = rune.id, .runeLv = preview ? *preview : rune.lv, .runeCount = rune.count});
    cell.SetState(rune.id == selectedRuneId, rune.id == GetEquippedRuneId());
    // Remove also reports whether the rune was waiting, so a postponed effect plays once and is
    // then forgotten.
    if (_awaitedEffects.Remove(rune.id)) cell.PlayGradeUpEffect();
}

Ref<CompGUIRuneItem> CompGUIRuneList::CellOf(int64_t runeId) const {
    const RuneItemDto* rune = FindShown(runeId);
    // The distance from the start of the list is the rune's index. The result is null for a rune
    // of another socket and for one that has no cell just now.
    const Ref<GameObject> cell = rune ? scrollPooling->CellOf(int32_t(rune - filteredRunes.data())) : nullptr;
    return cell ? cell->GetComponent<CompGUIRuneItem>() : nullptr;
}

// The selection

void CompGUIRuneList::SetSelectedRuneId(int64_t runeId, bool notify) {
    // Ids below 1 are all turned into kNone, so that going from -1 to 0 isn't taken for a change.
    if (runeId < 1) runeId = kNone;
    if (std::exchange(selectedRuneId, runeId) == runeId) return;
    UpdateVisibleSelection();
    if (notify) OnSelectionChanged.Raise(selectedRuneId);
}

// Sets only the marks of the cells that exist, which spares a full refill; the others get theirs
// in FillCell.
void CompGUIRuneList::UpdateVisibleSelection() const {
    const int64_t equipped = GetEquippedRuneId();
    for (size_t i = 0; i < filteredRunes.size(); ++i) {
        const int64_t id = filteredRunes[i].id;
        if (const auto cell = CellOf(id)) cell->SetState(id == selectedRuneId, id == equipped);
    }
}

void CompGUIRuneList::OnRuneItemSelected(Ref<CompGUIRuneItem> cell) {
    SetSelectedRuneId(cell->RuneSlot().runeId, true);
}

// Levels before the server knows them

void CompGUIRuneList::SetPreviewLevel(int64_t runeId, int32_t level) {
    previewLevels[runeId] = level;
    if (const auto cell = CellOf(runeId)) cell->SetLevel(level);
}

void CompGUIRuneList::ClearPreviewLevel(int64_t runeId) {
    if (!previewLevels.Remove(runeId)) return;
    const RuneItemDto* rune = FindShown(runeId);
    // The rune can't be null here, since CellOf finds a cell only for a rune that is in the list.
    // The level goes back to that of the last Refresh.
    if (const auto cell = CellOf(runeId)) cell->SetLevel(rune->lv);
}

// Merging

void CompGUIRuneList::PlayGradeUpEffect(int64_t runeId) {
    if (runeId < 1) return;
    if (const auto cell = CellOf(runeId))
        cell->PlayGradeUpEffect();
    else
        _awaitedEffects[runeId] = true;
}

// The ids are taken by value because the routine goes on after its caller has returned. A negative
// interval counts as no wait.
Routine CompGUIRuneList::PlayGradeUpEffectsSequential(std::vector<int64_t> runeIds) {
    for (const int64_t id : runeIds) {
        PlayGradeUpEffect(id);
        co_await Seconds(std::max(gradeUpEffectInterval, 0.f));
    }
}

// Looks only at the socket shown. An advanceCount of 0 marks a rune that can't be merged, whatever
// its count.
bool CompGUIRuneList::HasUpgradeableRune() const {
    return std::ranges::any_of(filteredRunes, [](const RuneItemDto& rune) {
        const SubTableItem_Rune* row = FindRuneRow(rune.id);
        return row && row->advanceCount > 0 && rune.count >= row->advanceCount;
    });
}

void CompGUIRuneList::OnUpgradeAll() {
    if (!HasUpgradeableRune()) return Toast(Text(StringId::Str_ToastMsg_CannotRuneMerge));
    // Noted before the request goes out, as these are the counts that OnRuneInfoChanged compares
    // with the new ones.
    for (const RuneItemDto& rune : filteredRunes) _countsBefore[rune.id] = rune.count;
    _manage->OnRuneUpgradeAll(GetSelectedSlotIndex());
}

// The previews go before Refresh, so that the cells are filled with the recorded levels. The
// counts are compared after it, because FindShown has to see the new list.
void CompGUIRuneList::OnRuneInfoChanged() {
    previewLevels.clear();
    Refresh();
    std::vector<int64_t> changed;
    // Taking the counts out makes them serve for one change only. A rune that went from 7 copies
    // to 2 glows, one that stayed at 3 doesn't, and without a merge of all the map is empty and
    // nothing glows.
    const auto before = std::exchange(_countsBefore, {});
    for (const auto& [id, count] : before) {
        const RuneItemDto* rune = FindShown(id);
        if (rune && rune->count != count) changed.push_back(id);
    }
    // An earlier run is stopped first, so that two of them don't play at the same time.
    StopRoutines("PlayGradeUpEffectsSequential");
    if (!changed.empty()) StartRoutine(PlayGradeUpEffectsSequential(std::move(changed)));
}
