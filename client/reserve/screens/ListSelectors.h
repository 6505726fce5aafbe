#pragma once

// What lets the player choose the order and the filter of a list. The list's screen applies them.

#include "client/data/player/dragons/FilterUtil.h"
#include "client/ui/dragon/AlignUtil.h"
#include "client/ui/dragon/ListSelectors.h"
#include "client/ui/framework/Screen.h"

class DropDown;

/// An element, or all.
class CompGUIAttributeDropdown : public Component {
public:
    Event<std::string_view /*attributeId*/> OnSelected;  // empty for all

    void OnAwake() override;

private:
    void OnChange(int32_t index);

    Ref<DropDown> dropdown;
    std::vector<std::string> _attributeIds;

    FIELDS(CompGUIAttributeDropdown, OnSelected, dropdown);
    ACTIONS(CompGUIAttributeDropdown, OnChange);
};

class CompGUICharAlignDropdown : public Component {
public:
    Event<CharSortingDropType> OnSelected;

    static std::string Get_AlignDropString(CharSortingDropType type);

    void OnAwake() override;

private:
    void OnChange(int32_t index) { OnSelected.Raise(CharSortingDropType(index)); }

    Ref<DropDown> dropdown;

    FIELDS(CompGUICharAlignDropdown, dropdown);
    ACTIONS(CompGUICharAlignDropdown, OnChange);
};

/// Order and filter of the player's dragons.
class CompGUIPopCharAlignFilter : public Component {
public:
    /// What Refresh does. An init makes its buttons anew, with every order as it was at first.
    enum RefreshFlag {
        AlignInit = 1,
        FilterInit = 2,
        CharInit = 4,
        AlignRefresh = 8,
        FilterRefresh = 16,
        CharRefresh = 32,
        AllInit = 7,
        AllRefresh = 56,
        All = INT32_MAX
    };

    Event<CharSortingDropType> onAlign;
    Event<EvolSetFilterType> onFilter;

    std::shared_ptr<const DataTeamPreset> dataTeamPreset;
    std::vector<Ref<const DataEvolutionSet>> dataEvolSetList;

    void Refresh(int32_t flags = All);
    /// For another list, with all buttons anew.
    void SetList(std::shared_ptr<const DataTeamPreset> team, FilterUtil::Lines lines);
    /// For all of the player's own lines that are not common. The buttons stay.
    void SetList(std::shared_ptr<const DataTeamPreset> team);
    /// Without an event.
    void SetFilterType(EvolSetFilterType type);
    void Open() { Object().SetActive(true); }
    void Close() { Object().SetActive(false); }

    void OnAwake() override { Refresh(); }

private:
    void AlignValueChange(Ref<CompGUICharAlignTemplateItem> button);
    void FilterValueChange(Ref<CompGUICharAlignTemplateItem> button);

    ChoicePanel alignPanel, filterPanel;

    FIELDS(CompGUIPopCharAlignFilter, alignPanel, filterPanel);
    ACTIONS(CompGUIPopCharAlignFilter, AlignValueChange, FilterValueChange);
};
