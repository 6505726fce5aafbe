/*
 * Shows a dragon's treasure as the page for DragonDock::Treasure, where Set draws the dragon held
 * in the inherited dataCharacter and the two click actions open the detail panel or the upgrade
 * popup.
 */
#pragma once

#include "client/ui/dragon/CompGUIDragonDetailBasic.h"

class Button;
class CompGUIDragonTreasureDetail;
class CompGUIStateGroup;
class DragonTreasureEffectView;

/// The treasure that belongs to a dragon, and its levels.
class CompGUIDragonTreasure : public CompGUIDragonDetailBasic {
public:
    DragonDock DockType() const override { return DragonDock::Treasure; }
    void Set() override;
    /// False when it is closed already.
    bool CloseDetailPanel();

    // Closes the panel along with the page, so it isn't still open when the page comes back.
    void OnDisable() override { CloseDetailPanel(); }

private:
    void ShowItem(std::string_view lineId);
    void OnClickTreasureDetail();
    void OnClickTreasureUpgrade();

    Ref<Label> treasureLevelText, treasureAmountText;
    Ref<Image> treasureIcon;
    // The effects at the present level and at the one after it.
    Ref<DragonTreasureEffectView> currentView, nextView;
    Ref<CompGUIDragonTreasureDetail> treasureDetail;
    Ref<CompGUIStateGroup> levelStateGroup;  // Normal, Max
    Ref<Button> polish;

    FIELDS(CompGUIDragonTreasure, treasureLevelText, treasureAmountText, treasureIcon, currentView, nextView,
           treasureDetail, levelStateGroup, polish);
    ACTIONS(CompGUIDragonTreasure, OnClickTreasureDetail, OnClickTreasureUpgrade);
};
