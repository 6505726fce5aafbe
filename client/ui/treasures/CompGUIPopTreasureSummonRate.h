#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/treasures/GUIWindow_TreasureSummon.h"

class CompGUIScrollPooling;
struct SubTableItem_EvolutionSet;
struct SubTableItem_Item;

/// All that a hunt may bring, with the chances that the server rolls by.
class CompGUIPopTreasureSummonRate : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::PopTreasureSummonRate;

    /// One line: the treasures of a dragon, or an item.
    struct RateEntry {
        const SubTableItem_EvolutionSet* evolutionSet = nullptr;
        const SubTableItem_Item* itemTable = nullptr;
        int64_t weight = 0;
        float rate = 0;  // percent
    };
    /// For this player, now.
    static std::vector<RateEntry> BuildEntries(int32_t groupId);

    /// That it begins with. One that doesn't exist is the normal one.
    void SetInitialGroupId(int32_t groupId);

    void Open() override;
    void OnDisable() override;

private:
    using TabType = GUIWindow_TreasureSummon::TabType;

    void RefreshPopup(bool forceSelect);
    void RenderCurrentTab();
    void OnTabSelected(int32_t index);

    Ref<CompGUITabGroup> tabGroup;
    Ref<CompGUIScrollPooling> rtContent;

    TabType tabType = TabType::GroupId_1000;
    int32_t initialGroupId = GUIWindow_TreasureSummon::NormalGroupId;
    bool hasOpened = false;

    FIELDS(CompGUIPopTreasureSummonRate, tabGroup, rtContent);
    ACTIONS(CompGUIPopTreasureSummonRate, OnTabSelected);
};
