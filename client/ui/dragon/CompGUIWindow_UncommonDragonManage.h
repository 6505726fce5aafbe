/*
 * Declares a dragon list that is set up by its opener and redrawn from the player's data. Param
 * says which team and mode it serves and which dragons are barred; the two lists hold what may be
 * shown and what is shown now. Tabs, filter and order affect the second list only.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/dragons/FilterUtil.h"
#include "client/ui/dragon/AlignUtil.h"
#include "client/ui/framework/CompGUIWindow.h"

class CompGUIEvolSetFilterDropdown;
class CompGUIManageEvolSetItem;
class CompGUIScrollPooling;
class CompGUIStateGroup;
class CompGUITabGroup;
class DropDown;
class Gauge;
class JShow3DPrefab;
class Label;

/// All great dragons, owned ones first, the power of the player's team for one mode, and how well he masters dragons.
class CompGUIWindow_UncommonDragonManage : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::UncommonDragonManage;
    // The defaults describe the campaign with nothing barred, so an opener sets just what differs.
    struct Param {
        ModeId modeId = ModeId::Campaign;
        std::string teamPresetId = WorldId::Campaign;
        // Empty bars no element; otherwise cards of this element don't react to a tap.
        std::string unusableAttributeId;
        std::vector<std::string> unusableEvolSetIds;
        std::string unusableMessageStrId;
        // Drops the dragons of unusableEvolSetIds from the list; when false they stay in it.
        bool hideUnusableEvolSet = false;
    };

    Param param;  // from its opener

    void Enter(bool isBack) override;
    void Exit() override;
    void Refresh();

    void OnStart() override;

private:
    void OnSelectSubTab(int32_t index);
    void OnClickDeckSetting();
    void OnEvolSetItemButtonClicked(Ref<CompGUIManageEvolSetItem> item);

    bool IsListed(const DataEvolutionSet& line) const;
    void FillChoices();
    void DrawCard(CompGUIManageEvolSetItem& item, const DataEvolutionSet* line) const;
    void ShowFirst() const;
    void UpdateDragonMastery();

    Ref<CompGUIScrollPooling> scrollPoolingSimple;
    // May be null, which Refresh checks before use.
    Ref<CompGUIStateGroup> hasUncommonStateGroup;  // HasUncommon, NoUncommon
    Ref<Label> teamPowerText, currentCntText, maxCntText, dragonMateryLevel, dragonMateryPoint, dragonMateryDesc,
        dragonMateryTitle;
    Ref<Gauge> dragonMasteryGauge;
    Ref<JShow3DPrefab> firstModel;     // the first dragon of the list, at full size
    Ref<CompGUITabGroup> subTabGroup;  // by EvolSetFilterGroup
    Ref<CompGUIEvolSetFilterDropdown> filterDropdown;
    Ref<DropDown> alignDropdown;  // by CharSortingDropType

    // Pointers to lines owned by the player's store; _shown is drawn from _all at each Refresh.
    AlignUtil::Lines _all, _shown;
    EvolSetFilterGroup _filterGroup = EvolSetFilterGroup::All;
    CharSortingDropType _alignType = CharSortingDropType::PowerDesc;
    // Ends in Exit, and with it the listening for player levels.
    Lease _entered;

    FIELDS(CompGUIWindow_UncommonDragonManage, scrollPoolingSimple, hasUncommonStateGroup, teamPowerText,
           currentCntText, maxCntText, subTabGroup, filterDropdown, alignDropdown, dragonMateryLevel, dragonMateryPoint,
           dragonMateryDesc, dragonMateryTitle, dragonMasteryGauge, firstModel);
    ACTIONS(CompGUIWindow_UncommonDragonManage, OnSelectSubTab, OnClickDeckSetting, OnEvolSetItemButtonClicked);
};
