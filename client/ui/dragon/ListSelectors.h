#pragma once

// What lets the player choose the order and the filter of a list. The list's screen applies them.

#include "client/data/player/dragons/FilterUtil.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/windows/CollectionFilterTypes.h"

class CompGUIStateGroup;
class DropDown;

/// How an order of the list is called.
std::string SortName(std::string_view order);

/// A button of the panels below.
class CompGUICharAlignTemplateItem : public Component, public HasLayoutRole {
public:
    void Set(int32_t place, const std::string& name);
    void SetLook(bool isActive, bool isDescending) const;
    int32_t Index() const { return _index; }

    LayoutRole RoleInLayout() const override { return LayoutRole::Tile; }

private:
    Ref<Label> nameText;
    Ref<CompGUIStateGroup> activeGroup;  // active, inactive
    Ref<CompGUIStateGroup> alignGroup;   // descending, ascending; none for a filter
    int32_t _index = 0;

    FIELDS(CompGUICharAlignTemplateItem, nameText, activeGroup, alignGroup);
};

/// Buttons of which one is chosen.
struct ChoicePanel {
    Ref<CompElementGroup> elementGroup;
    int32_t index = 0;

    /// An empty name hides its button. All orders are as at first.
    void Build(const std::vector<std::string>& names);
    void Choose(int32_t chosen);
    /// For orders: a second tap on the chosen one turns it round. Gives twice the button, and one more when it is.
    int32_t ChooseOrder(int32_t tapped);
    /// By that number.
    void ShowOrder(int32_t order);

    FIELDS(ChoicePanel, elementGroup, index);

private:
    uint32_t _turned = 0;  // a bit for each button
};

/// The filters, each with how many dragons it lets through.
class CompGUIEvolSetFilterDropdown : public Component {
public:
    Event<EvolSetFilterType> OnSelected;

    void Select(EvolSetFilterType type);
    void SetList(const DataTeamPreset& team, FilterUtil::Lines lines);

private:
    static std::string GetRichText(Color nameColor, const std::string& name, Color countColor, int32_t count);
    void OnChange(int32_t index) { OnSelected.Raise(EvolSetFilterType(index)); }

    Ref<DropDown> dropdown;
    Color nameColor = Color::Hex(0x4a2f4e), countColor = Color::Hex(0x6d5069);                  // in the list
    Color selectedNameColor = Color::Hex(0x4a2f4e), selectedCountColor = Color::Hex(0x6d5069);  // on the field

    FIELDS(CompGUIEvolSetFilterDropdown, dropdown, nameColor, countColor, selectedNameColor, selectedCountColor);
    ACTIONS(CompGUIEvolSetFilterDropdown, OnChange);
};

/// Order and filter of the collection, which shows dragons or outfits.
class CompGUIPopCollectionFilter : public Component {
public:
    Event<int32_t> onCharacterAlign;  // by the collection window's orders
    Event<CharacterCollectionFilterType> onCharacterFilter;
    Event<SkinCollectionFilterType> onSkinFilter;

    void CharacterCollectionRefresh(int32_t order);
    /// Outfits have one order only.
    void SkinCollectionRefresh();
    // Without an event
    void SetCharacterCollectionFilterType(CharacterCollectionFilterType type);
    void SetSkinCollectionFilterType(SkinCollectionFilterType type);
    void Open() { Object().SetActive(true); }
    void Close() { Object().SetActive(false); }

private:
    void AlignValueChange(Ref<CompGUICharAlignTemplateItem> button);
    void FilterValueChange(Ref<CompGUICharAlignTemplateItem> button);

    ChoicePanel alignPanel, filterPanel;
    bool _showsSkins = false;
    int32_t _characterFilter = 0, _skinFilter = 0;

    FIELDS(CompGUIPopCollectionFilter, alignPanel, filterPanel);
    ACTIONS(CompGUIPopCollectionFilter, AlignValueChange, FilterValueChange);
};
