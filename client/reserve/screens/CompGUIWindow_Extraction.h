#pragma once

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/EvolSetFilterType.h"
#include "client/ui/dragon/AlignUtil.h"
#include "client/ui/framework/CompGUIWindow.h"

class CompGUIEvolSetFilterDropdown;
class CompGUIExtractionDeckItem;
class CompGUIExtractionEvolSetItem;
class CompGUIPopCharAlignFilter;
class CompGUIScrollPooling;
class CompElementGroup;
class Label;

/// Which copies of his dragons a player could give away. What that would bring isn't settled, so nothing is taken, and
/// no button leads here.
class CompGUIWindow_Extraction : public CompGUIWindow {
public:
    std::vector<std::string> selectedEvolSetIdList;  // one for each copy

    void Enter(bool isBack) override;
    void Exit() override;
    void Refresh();

    void OnDisable() override;

private:
    void OnDeckItemclicked(Ref<CompGUIExtractionDeckItem> item);
    void OnFilterDropDownSelected(EvolSetFilterType type);
    void OnAlignDropDownValueChanged(CharSortingDropType type);
    void ShowChosen();
    void ShowLines();
    /// It enters the first time that it is shown, and then just stands there.
    void OnRefreshEvolSetItem(CompGUIExtractionEvolSetItem& row, const DataEvolutionSet* line) const;

    Ref<CompElementGroup> deckItemContainer;
    Ref<CompGUIEvolSetFilterDropdown> filterDropdown;
    Ref<CompGUIPopCharAlignFilter> charAlignFilter;
    Ref<GameObject> tipGo;  // while nothing is chosen
    Ref<Label> alignText;
    Ref<CompGUIScrollPooling> scrollPooling;
    std::string teamPresetId = WorldId::Campaign;

    EvolSetFilterType filterType = {};
    CharSortingDropType sortingType = CharSortingDropType::PowerDesc;
    std::shared_ptr<const DataTeamPreset> currentDataTeamPreset;

    FIELDS(CompGUIWindow_Extraction, deckItemContainer, filterDropdown, charAlignFilter, tipGo, alignText,
           scrollPooling, teamPresetId);
    ACTIONS(CompGUIWindow_Extraction, OnDeckItemclicked);
};
