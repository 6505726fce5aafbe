#include "client/reserve/screens/ListSelectors.h"

#include "client/DOduradira/JTableManager.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/ui/dragon/ListSelectors.h"
#include "engine/draw/Rgba.h"
#include "engine/widgets/DropDown.h"

COMPONENT(CompGUIAttributeDropdown);
COMPONENT(CompGUICharAlignDropdown);
COMPONENT(CompGUIEvolSetFilterDropdown);
COMPONENT(CompGUIPopCharAlignFilter);

namespace {

std::string Hex(Color color) {
    const Rgba bytes = Rgba::Of(color);
    return fmt::format("#{:02X}{:02X}{:02X}{:02X}", bytes.r, bytes.g, bytes.b, bytes.a);
}

}  // namespace

// Drop-downs

void CompGUIAttributeDropdown::OnAwake() {
    _attributeIds = {""};
    dropdown->options = {Text(StringId::Str_UI_DragonList_Uncommon_SortAttributeAll)};
    for (const SubTableItem_Attribute& row : Tables().Get<SubTable_Attribute>().Rows()) {
        _attributeIds.emplace_back(row.attributeId);
        dropdown->options.push_back(row.AttributeName1());
    }
}

void CompGUIAttributeDropdown::OnChange(int32_t index) { OnSelected.Raise(_attributeIds.at(size_t(index))); }

std::string CompGUICharAlignDropdown::Get_AlignDropString(CharSortingDropType type) {
    static constexpr std::array kOrders{"PowerHigh", "PowerLow", "RarityHigh", "RarityLow", "LevelHigh",
                                        "LevelLow",  "NameHigh", "NameLow",    "GetHigh",   "GetLow"};
    const auto order = size_t(type);
    return order < kOrders.size() ? SortName(kOrders[order]) : "";
}

void CompGUICharAlignDropdown::OnAwake() {
    dropdown->options.clear();
    for (int32_t type = 0; type < int32_t(CharSortingDropType::Length); ++type)
        dropdown->options.push_back(Get_AlignDropString(CharSortingDropType(type)));
}

void CompGUIEvolSetFilterDropdown::Select(EvolSetFilterType type) { dropdown->Set(int32_t(type)); }

void CompGUIEvolSetFilterDropdown::SetList(const DataTeamPreset& team, FilterUtil::Lines lines) {
    dropdown->options.clear();
    dropdown->captions.clear();
    for (int32_t i = 0; i < int32_t(EvolSetFilterType::Length); ++i) {
        const auto type = EvolSetFilterType(i);
        const std::string name = FilterUtil::GetFilterName(type);
        const int32_t count = FilterUtil::GetFilterCount(type, lines, team);
        dropdown->options.push_back(GetRichText(nameColor, name, countColor, count));
        dropdown->captions.push_back(GetRichText(selectedNameColor, name, selectedCountColor, count));
    }
}

std::string CompGUIEvolSetFilterDropdown::GetRichText(Color nameColor, const std::string& name, Color countColor,
                                                      int32_t count) {
    return Format("<color={0}>{1}</color> <color={2}>({3})</color>", {Hex(nameColor), name, Hex(countColor), count});
}

// Panels of buttons

void CompGUIPopCharAlignFilter::Refresh() {
    alignPanel.Build({SortName("Power"), SortName("Rarity"), SortName("Level"), SortName("Name")});
    std::vector<std::string> filters;
    for (int32_t type = 0; type < int32_t(EvolSetFilterType::Length); ++type)
        filters.push_back(FilterUtil::GetFilterName(EvolSetFilterType(type)));
    filterPanel.Build(filters);
}

void CompGUIPopCharAlignFilter::SetFilterType(EvolSetFilterType type) { filterPanel.Choose(int32_t(type)); }

void CompGUIPopCharAlignFilter::AlignValueChange(Ref<CompGUICharAlignTemplateItem> button) {
    onAlign.Raise(CharSortingDropType(alignPanel.ChooseOrder(button->Index())));
}

void CompGUIPopCharAlignFilter::FilterValueChange(Ref<CompGUICharAlignTemplateItem> button) {
    filterPanel.Choose(button->Index());
    onFilter.Raise(EvolSetFilterType(button->Index()));
}
