#pragma once

#include "client/ui/framework/CompGUIWindow.h"

class Button;
class CompGUITabGroup;
class Image;
class Label;
class PlayerData;
class TimeSpan;
struct DataHotTimeItem;
struct DataShopItem;

/// Tickets lead to the treasures of dragons. One hunt is always open, and a boost of the day marks others.
class GUIWindow_TreasureSummon : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::TreasureSummon;

    enum class TabType { GroupId_1000, GroupId_2000, GroupId_3000, GroupId_4000, GroupId_5000 };

    // Hunts, which the rows call groups, and their tabs

    static constexpr int32_t NormalGroupId = 1000;
    static constexpr int32_t PickupGroupIds[] = {2000, 3000, 4000, 5000};

    struct VisibleGroups {
        std::vector<int32_t> ids{NormalGroupId};
        const DataHotTimeItem* boost = nullptr;  // that marks the others; null while none runs

        bool Has(TabType tab) const;
    };
    static VisibleGroups GetVisibleGroupIds(const PlayerData& player);
    static int32_t GetGroupId(TabType type) { return (int32_t(type) + 1) * 1000; }
    /// The first for any other group.
    static TabType GetTabType(int32_t groupId);
    static int32_t GetTicketItemId(int32_t groupId);
    static std::string_view GetTicketAssetId(int32_t groupId);

    /// Shows the tabs of the open hunts and chooses `tab`, or the first where that has closed. True when the screen
    /// has to draw it; else the choice was told to the tabs' listener.
    static bool RefreshTabs(const Ref<CompGUITabGroup>& tabs, TabType& tab, const VisibleGroups& open,
                            bool forceSelect);

    // Dragons

    static bool Owns(std::string_view dragonId);
    /// The stall keeps back the treasures of dragons that are still unheard of.
    static bool ShouldShowTreasureShopItem(const DataShopItem& item);

    /// Whole hours, beyond a day too.
    static std::string FormatEventRemainTime(TimeSpan remain);

    void Enter(bool /*isBack*/) override { RefreshWindow(true); }
    void OnEnable() override;
    void OnDisable() override;

private:
    void RefreshWindow(bool forceSelect);
    void RefreshCurrentTab(const VisibleGroups& open);
    void ShowTime(const DataHotTimeItem* boost);
    Routine RequestSummon(int32_t multiple);
    void OnTabSelected(int32_t index);
    void OnOpenRatePopup();
    void OnOpenShopPopup();

    Ref<CompGUITabGroup> tabGroup;
    Ref<Label> titleTexts, subTitleText;
    Ref<Image> contentBG, contentFrontImage;
    Ref<Label> eventTime;
    Ref<GameObject> dateGroup;
    Ref<Button> btnOne, btnMultiple;
    Ref<Image> costOneImage, costMultipleImage;

    TabType tabType = TabType::GroupId_1000;
    bool isRequesting = false;
    std::string _shownArt;  // of these two pictures, so that each is loaded once

    FIELDS(GUIWindow_TreasureSummon, tabGroup, titleTexts, subTitleText, contentBG, contentFrontImage, eventTime,
           dateGroup, btnOne, btnMultiple, costOneImage, costMultipleImage);
    ACTIONS(GUIWindow_TreasureSummon, RequestSummon, OnTabSelected, OnOpenRatePopup, OnOpenShopPopup);
};
