/*
 * Lets the player choose copies of uncommon dragons for extraction. Enter loads the team preset
 * and the saved filter, connects the controls and empties the choice; Exit disconnects them. The
 * choice is a list of ids with one entry for each copy, and the deck above and the counts in the
 * rows are both derived from it. Whatever changes the choice, filter or order ends in Refresh,
 * which rebuilds both lists.
 */
#include "client/reserve/screens/CompGUIWindow_Extraction.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/motion/JTransNormalTime.h"
#include "client/game/settings/UserSettings.h"
#include "client/reserve/screens/DragonListItems.h"
#include "client/reserve/screens/ListSelectors.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Screen.h"

COMPONENT(CompGUIWindow_Extraction);

namespace {

using Extraction = CompGUIWindow_Extraction;

const SubPlayerData_Character& Roost() { return MyPlayerData().Get<SubPlayerData_Character>(); }

/// The two directions of an order have one name.
constexpr const char* kOrders[] = {
    StringId::Str_UI_DragonList_Uncommon_SortAllignPower, StringId::Str_UI_DragonList_Uncommon_SortAllignRarity,
    StringId::Str_UI_DragonList_Uncommon_SortAllignLevel, StringId::Str_UI_DragonList_Uncommon_SortAllignName,
    StringId::Str_UI_DragonList_Uncommon_SortAllignGet};

}  // namespace

void Extraction::Enter(bool) {
    // Needed before the first Refresh: both the filter and the team marks of the rows read it.
    currentDataTeamPreset = Roost().Get_DataTeamPreset(teamPresetId);
    filterType = UserSettings::evolSetFilterType.Value();
    filterDropdown->SetList(*currentDataTeamPreset, Roost().Get_DataCharacter_List(CharacterType::Uncommon));
    filterDropdown->Select(filterType);
    // Each handler is added after its control has its starting value, so setting that value cannot
    // call back into this window.
    filterDropdown->OnSelected.Add(this, &Extraction::OnFilterDropDownSelected);
    charAlignFilter->SetFilterType(filterType);
    charAlignFilter->onAlign.Add(this, &Extraction::OnAlignDropDownValueChanged);
    charAlignFilter->onFilter.Add(this, &Extraction::OnFilterDropDownSelected);
    charAlignFilter->Close();
    selectedEvolSetIdList.clear();
    Refresh();
}

void Extraction::Exit() {
    // These must match the pairs added in Enter; one left behind would be added a second time on
    // the next visit.
    filterDropdown->OnSelected.Remove({this, &Extraction::OnFilterDropDownSelected});
    charAlignFilter->onAlign.Remove({this, &Extraction::OnAlignDropDownValueChanged});
    charAlignFilter->onFilter.Remove({this, &Extraction::OnFilterDropDownSelected});
}

void Extraction::Refresh() {
    ShowChosen();
    ShowLines();
}

/// Who was chosen first stands last.
void Extraction::ShowChosen() {
    Show(tipGo, selectedEvolSetIdList.empty());
    OrderedMap<std::string, int32_t> counts;
    // Choices A, B, A become A 2 and B 1, and after the reversal the deck reads B x1, A x2.
    for (const std::string& id : selectedEvolSetIdList) ++counts[id];
    using Chosen = std::pair<std::string, int32_t>;
    std::vector<Chosen> chosen(counts.begin(), counts.end());
    std::ranges::reverse(chosen);
    Fill(deckItemContainer, std::move(chosen), [](CompGUIExtractionDeckItem& item, const Chosen& line) {
        item.evolSetId = line.first;
        // The result is used unchecked, so a chosen id must belong to a known line with a major
        // dragon.
        item.charIcon->Set(*Roost().Get_DataEvolutionSet(line.first)->MajorDataCharacter());
        item.charIcon->Refresh();
        item.countText->text = Format("x{0}", {line.second});
    });
}

void Extraction::ShowLines() {
    std::vector<const DataEvolutionSet*> lines = Roost().Get_DataCharacter_List(CharacterType::Uncommon);
    // A line stays only if it is owned and has at least one copy to give.
    std::erase_if(lines, [](const DataEvolutionSet* line) { return !line->isHave || line->count == 0; });
    lines = FilterUtil::ToFilter(lines, EvolSetFilterGroup::All, filterType, *currentDataTeamPreset);
    // Two neighbouring sorting values are the directions of one order: 4 and 5 both give 2, the
    // level. kOrders must therefore follow the order of CharSortingDropType; a value beyond it
    // gets no text.
    const size_t order = size_t(sortingType) / 2;
    alignText->text = order < std::size(kOrders) ? Text(kOrders[order]) : "";
    Fill(scrollPooling, AlignUtil::ToAlign(std::move(lines), sortingType),
         [this](CompGUIExtractionEvolSetItem& row, const DataEvolutionSet* line) { OnRefreshEvolSetItem(row, line); });
}

void Extraction::OnRefreshEvolSetItem(CompGUIExtractionEvolSetItem& row, const DataEvolutionSet* line) const {
    const auto chosen = std::ranges::count(selectedEvolSetIdList, line->evolSetId);
    row.compEvolSet->Set(*line, "", false);
    Show(row.selectMark, chosen > 0);
    row.currSelectCountText->text = FormatValue(chosen);
    row.maxSelectCountText->text = Format("/{0}", {line->count});
    Show(row.teamMark, currentDataTeamPreset->Contains(line->evolSetId));
    if (!row.activeDirection) return;
    // With the flag already off, the row jumps to the end of its animation, so redrawing after a
    // choice does not play it again. With the flag on, it is left to play and the flag is then
    // cleared.
    if (!row.activeDirection->playOnEnable) row.activeDirection->PlayAt_NormalizedTime(1);
    row.activeDirection->playOnEnable = false;
}

void Extraction::OnDisable() {
    const GameObject& list = scrollPooling->Object();
    // Sets the flag again, so that the rows animate on the next opening. Inactive rows are
    // included, because the list may use them then.
    for (const auto& row : list.GetComponentsInChildren<CompGUIExtractionEvolSetItem>(Search::AlsoInactive))
        if (row->activeDirection) row->activeDirection->playOnEnable = true;
    CompGUIWindow::OnDisable();
}

void Extraction::OnDeckItemclicked(Ref<CompGUIExtractionDeckItem> item) {
    // Takes back one copy, not the whole line: from A, B, A a click on A leaves B, A.
    const auto first = std::ranges::find(selectedEvolSetIdList, item->evolSetId);
    if (first != selectedEvolSetIdList.end()) selectedEvolSetIdList.erase(first);
    Refresh();
}

// Serves both filter controls. The choice is not filtered, so a chosen line stays in the deck even
// when its row is hidden.
void Extraction::OnFilterDropDownSelected(EvolSetFilterType type) {
    filterType = type;
    Refresh();
}

void Extraction::OnAlignDropDownValueChanged(CharSortingDropType type) {
    sortingType = type;
    Refresh();
}
