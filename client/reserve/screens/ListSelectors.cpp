/*
 * Fills drop-downs and button panels from a table or an enum, and turns the player's pick back
 * into an id or an enum value that goes out as an event. Position carries the meaning: an index is
 * looked up in a parallel list or cast straight to the enum, so entries must be built in the order
 * of those values. The popup also keeps the team and the dragon lines it was last given.
 */
#include "client/reserve/screens/ListSelectors.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/ui/dragon/ListSelectors.h"
#include "engine/widgets/DropDown.h"

COMPONENT(CompGUIAttributeDropdown);
COMPONENT(CompGUICharAlignDropdown);
COMPONENT(CompGUIPopCharAlignFilter);

// Drop-downs

void CompGUIAttributeDropdown::OnAwake() {
    // Both lists begin with the entry for all and then grow together, so the table's first row has
    // index 1 in each. Adding to one alone would make OnChange raise the wrong id.
    _attributeIds = {""};
    dropdown->options = {Text(StringId::Str_UI_DragonList_Uncommon_SortAttributeAll)};
    for (const SubTableItem_Attribute& row : Tables().Get<SubTable_Attribute>().Rows()) {
        _attributeIds.emplace_back(row.attributeId);
        dropdown->options.push_back(row.AttributeName1());
    }
}

// The event carries a view into _attributeIds, so a listener that keeps the id must copy it. An
// index outside the list makes at() throw.
void CompGUIAttributeDropdown::OnChange(int32_t index) { OnSelected.Raise(_attributeIds.at(size_t(index))); }

std::string CompGUICharAlignDropdown::Get_AlignDropString(CharSortingDropType type) {
    static constexpr std::array kSortNames{"PowerHigh", "PowerLow", "RarityHigh", "RarityLow", "LevelHigh",
                                           "LevelLow",  "NameHigh", "NameLow",    "GetHigh",   "GetLow"};
    // A negative type turns into a huge size_t, so one comparison covers both ends: 9 gives
    // "GetLow", while 10 and -1 give an empty string.
    const auto order = size_t(type);
    return order < kSortNames.size() ? SortName(kSortNames[order]) : "";
}

void CompGUICharAlignDropdown::OnAwake() {
    dropdown->options.clear();
    // Counts up from 0 so that each option's index equals its enum value, which OnChange relies on
    // when it casts back.
    for (int32_t type = 0; type < int32_t(CharSortingDropType::Length); ++type)
        dropdown->options.push_back(Get_AlignDropString(CharSortingDropType(type)));
}

// Panels of buttons

void CompGUIPopCharAlignFilter::Refresh(int32_t flags) {
    if (flags & AlignInit)
        alignPanel.Build({SortName("Power"), SortName("Rarity"), SortName("Level"), SortName("Name")});
    // Comes after the build, so that with both flags set the choice falls on the new buttons.
    if (flags & AlignRefresh) alignPanel.Choose(alignPanel.index);
    if (flags & FilterInit) {
        std::vector<std::string> filters;
        for (int32_t type = 0; type < int32_t(EvolSetFilterType::Length); ++type)
            filters.push_back(FilterUtil::GetFilterName(EvolSetFilterType(type)));
        filterPanel.Build(filters);
    }
    if (flags & FilterRefresh) filterPanel.Choose(filterPanel.index);
}

void CompGUIPopCharAlignFilter::SetList(std::shared_ptr<const DataTeamPreset> team, FilterUtil::Lines lines) {
    dataTeamPreset = std::move(team);
    dataEvolSetList.assign(lines.begin(), lines.end());
    Refresh();
}

// Gathers only the lines that the player has, and does not call Refresh, so the chosen order and
// filter remain.
void CompGUIPopCharAlignFilter::SetList(std::shared_ptr<const DataTeamPreset> team) {
    const auto& roost = MyPlayerData().Get<SubPlayerData_Character>();
    dataTeamPreset = std::move(team);
    dataEvolSetList.clear();
    for (const DataEvolutionSet* line : roost.Get_DataCharacter_List(CharacterType::Uncommon))
        if (line->isHave) dataEvolSetList.emplace_back(line);
}

void CompGUIPopCharAlignFilter::SetFilterType(EvolSetFilterType type) { filterPanel.Choose(int32_t(type)); }

void CompGUIPopCharAlignFilter::AlignValueChange(Ref<CompGUICharAlignTemplateItem> button) {
    onAlign.Raise(CharSortingDropType(alignPanel.ChooseOrder(button->Index())));
}

void CompGUIPopCharAlignFilter::FilterValueChange(Ref<CompGUICharAlignTemplateItem> button) {
    filterPanel.Choose(button->Index());
    // The cast holds because Refresh built the filter buttons in enum order from 0.
    onFilter.Raise(EvolSetFilterType(button->Index()));
}
