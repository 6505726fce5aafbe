/*
 * Runs the choosers of the dragon lists: a dropdown of filters with counts, and panels of buttons
 * for filter and sort order. A ChoicePanel keeps the chosen place and one direction bit for each
 * button, and packs both into a single order number. The collection popup uses the same filter
 * panel for characters and skins, remembers a choice for each, and raises an event when the player
 * taps.
 */
#include "client/ui/dragon/ListSelectors.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/ui/framework/Parts.h"
#include "engine/math/ColorMath.h"
#include "engine/widgets/DropDown.h"

COMPONENT(CompGUICharAlignTemplateItem);
COMPONENT(CompGUIEvolSetFilterDropdown);
COMPONENT(CompGUIPopCollectionFilter);

std::string SortName(std::string_view order) {
    return Text(Format("Str_UI_DragonList_Uncommon_SortAllign{0}", {order}));
}

namespace {

// The position of a name is the value of the filter type, for characters and skins alike, because
// taps are cast from the button's index.
std::vector<std::string> CollectionFilters() {
    return {Text(StringId::Str_UI_DragonList_Uncommon_FilterTitleAll), Text(StringId::Str_UI_Collection_Filter_Active),
            Text(StringId::Str_UI_Collection_Filter_Inactive)};
}

}  // namespace

void CompGUIEvolSetFilterDropdown::Select(EvolSetFilterType type) { dropdown->Set(int32_t(type)); }

// Each option is written twice, once in the colours of the list and once as the caption in the
// selected ones. Positions follow EvolSetFilterType, which Select relies on.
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
    return Format("<color=#{0}>{1}</color> <color=#{2}>({3})</color>",
                  {ToHexRgba(nameColor), name, ToHexRgba(countColor), count});
}

// Panels of buttons

void CompGUICharAlignTemplateItem::Set(int32_t place, const std::string& name) {
    // A button without a name is hidden but keeps its place, so the indices of those after it
    // don't shift.
    _index = place;
    nameText->text = name;
    Object().SetActive(!name.empty());
}

void CompGUICharAlignTemplateItem::SetLook(bool isActive, bool isDescending) const {
    Apply(activeGroup, isActive ? "active" : "inactive");
    Apply(alignGroup, isDescending ? "descending" : "ascending");
}

// Forgets the directions but keeps the chosen index, so a caller sets index beforehand or calls
// ShowOrder afterwards.
void ChoicePanel::Build(const std::vector<std::string>& names) {
    _turned = 0;
    // Hides the whole group if no button has a name, which covers an empty list too.
    Show(elementGroup, std::ranges::any_of(names, [](const std::string& name) { return !name.empty(); }));
    Fill(elementGroup, names,
         [](CompGUICharAlignTemplateItem& button, const std::string& name, int32_t place) { button.Set(place, name); });
    Choose(index);
}

void ChoicePanel::Choose(int32_t chosen) {
    index = chosen;
    for (const auto& button : elementGroup->Get_Element_List<CompGUICharAlignTemplateItem>(true))
        button->SetLook(button->Index() == index, !(_turned >> button->Index() & 1));
}

// Tapping the chosen button turns its direction; tapping another only selects it, with the
// direction it had last. With button 1 chosen and descending, a tap sets its bit and returns 2 * 1
// + 1 = 3, and the next tap returns 2.
int32_t ChoicePanel::ChooseOrder(int32_t tapped) {
    if (tapped == index) _turned ^= 1u << tapped;
    Choose(tapped);
    return 2 * tapped + int32_t(_turned >> tapped & 1);
}

// The reverse of ChooseOrder: 3 gives button 1 with its bit set, thus ascending. The other buttons
// go back to descending. The order must not be negative.
void ChoicePanel::ShowOrder(int32_t order) {
    _turned = uint32_t(order & 1) << (order / 2);
    Choose(order / 2);
}

void CompGUIPopCollectionFilter::CharacterCollectionRefresh(int32_t order) {
    _showsSkins = false;
    alignPanel.Build({"", SortName("Rarity")});  // the order by name has no button
    // Has to follow Build, which clears the direction bits.
    alignPanel.ShowOrder(order);
    // Set before Build, which ends by marking the button at index.
    filterPanel.index = _characterFilter;
    filterPanel.Build(CollectionFilters());
}

void CompGUIPopCollectionFilter::SkinCollectionRefresh() {
    _showsSkins = true;
    alignPanel.Build({});
    filterPanel.index = _skinFilter;
    filterPanel.Build(CollectionFilters());
}

void CompGUIPopCollectionFilter::SetCharacterCollectionFilterType(CharacterCollectionFilterType type) {
    _characterFilter = int32_t(type);
    // The panel is touched only while it shows characters; otherwise the value waits for the next
    // CharacterCollectionRefresh.
    if (!_showsSkins) filterPanel.Choose(_characterFilter);
}

void CompGUIPopCollectionFilter::SetSkinCollectionFilterType(SkinCollectionFilterType type) {
    _skinFilter = int32_t(type);
    if (_showsSkins) filterPanel.Choose(_skinFilter);
}

void CompGUIPopCollectionFilter::AlignValueChange(Ref<CompGUICharAlignTemplateItem> button) {
    onCharacterAlign.Raise(alignPanel.ChooseOrder(button->Index()));
}

void CompGUIPopCollectionFilter::FilterValueChange(Ref<CompGUICharAlignTemplateItem> button) {
    // The choice is stored and marked before the event goes out, so listeners find the popup up to
    // date.
    if (_showsSkins) {
        SetSkinCollectionFilterType(SkinCollectionFilterType(button->Index()));
        onSkinFilter.Raise(SkinCollectionFilterType(_skinFilter));
    } else {
        SetCharacterCollectionFilterType(CharacterCollectionFilterType(button->Index()));
        onCharacterFilter.Raise(CharacterCollectionFilterType(_characterFilter));
    }
}
