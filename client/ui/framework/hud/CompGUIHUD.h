#pragma once

#include "client/DOduradira/Util/Scene/LayerType.h"
#include "client/ui/shop/CompGUIWindow_Shop.h"
#include "engine/values/OrderedSet.h"

class Button;
class CompGUIAssetItem;
class CompGUIHUDItem;
class CompGUITabGroup;
class PopBuyWithGems;

/// The bar above all screens: the back button, the tabs of the present window, and the player's wealth. What it shows
/// is up to the CompGUIHUDSetter that began to run last. It outlives scenes, but not a reset.
class CompGUIHUD : public Component {
public:
    struct OptionData {
        bool showTabPanel = false, showBackButton = true;
        std::vector<std::string> showHudAssetIds;
        std::vector<std::string> excludeAddButtonAssetIds;  // counters without their plus
        float widestCount = 170;

        FIELDS(OptionData, showTabPanel, showBackButton, showHudAssetIds, excludeAddButtonAssetIds, widestCount);
    };

    /// Makes it when there is none. Empty while the services are down.
    static Ref<CompGUIHUD> Instance();
    static void Create();

    Ref<CompGUITabGroup> TabGroup() const { return tabGroup; }
    /// Shown or not, for what flies to it. Empty for an asset that has none.
    Ref<CompGUIAssetItem> CounterOf(std::string_view assetId) const;

    /// Shown at the next Refresh.
    void Set_Option(OptionData options) { _optionData = std::move(options); }
    void Refresh();

    bool ActiveView() const { return view->IsActive(); }
    void SetActiveView(bool isActive) { view->SetActive(isActive); }
    bool ActiveBackButton() const;
    void SetActiveBackButton(bool isActive);

    // It is hidden while anybody's tag is set. Tags are not counted.
    void AddHideTag(std::string_view tag);
    void RemoveHideTag(std::string_view tag);
    void ClearHideTag();

    // Only the latest is called.
    void Add_BackButtonEvent(Callback<> action) { _backButtonEventList.push_back(std::move(action)); }
    void Remove_BackButtonEvent(const Callback<>& action);
    void OnBackButtonClicked();

    /// The plus of a counter: to the shop, if that is open to the player, or to the sale of tickets.
    void OnAssetAddButtonClicked(Ref<CompGUIAssetItem> item);
    /// Whether it is open to the player or not.
    static void GoToShop(CompGUIWindow_Shop::TabType type);

    /// Of the object and all below it.
    static void SetLayer(Ref<GameObject> object, LayerType layer);

    void OnAwake() override;
    void OnStart() override { Refresh(); }

private:
    void RefreshHideTag() { SetActiveView(_hideTagHashSet.empty()); }

    Ref<GameObject> view;
    Ref<Button> backButton;
    Ref<GameObject> tabButtonPanel;
    Ref<CompGUITabGroup> tabGroup;
    Ref<GameObject> wealthPanel;
    Ref<PopBuyWithGems> buyPop;
    std::vector<Ref<CompGUIHUDItem>> compGUIHUDItemList;

    std::vector<Callback<>> _backButtonEventList;
    OptionData _optionData;
    OrderedSet<std::string> _hideTagHashSet;

    FIELDS(CompGUIHUD, view, backButton, tabButtonPanel, tabGroup, wealthPanel, buyPop, compGUIHUDItemList);
    ACTIONS(CompGUIHUD, OnAssetAddButtonClicked);
};

/// On a screen or popup: how the HUD looks while it runs. When the last one goes, the HUD stays as it is.
///
///     CompGUIWindow_Clan : CompGUIHUDSetter
///       optionData.showHudAssetIds = Asset_Gold | Asset_Gem
class CompGUIHUDSetter : public Component {
public:
    CompGUIHUD::OptionData optionData;

    /// After a change of the options.
    static void Refresh();

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(CompGUIHUDSetter, optionData);
};
