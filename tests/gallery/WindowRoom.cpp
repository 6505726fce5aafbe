/*
 * Sets up a small place in which full-screen windows can be opened, and two windows to open there.
 * WindowRoom brings up the window manager and holds on to it and the HUD for as long as it lives;
 * Visit then asks the manager for a window, whose Enter fills it.
 */
#include "client/reserve/framework/AssetGroups.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/framework/widgets/CompToolTipManager.h"

namespace {

/// A field under the HUD, from which full-screen windows open.
class WindowRoom : public Component {
public:
    // Create has to come before Instance is used. Both objects are remembered so that OnDestroy
    // can take them down with the room.
    void OnAwake() override {
        CompGUIWindowManager::Create();
        _manager = CompGUIWindowManager::Instance()->Object();
        _hud = CompGUIHUD::Instance()->Object();
    }
    void OnDestroy() override { Destroy(_manager), Destroy(_hud); }

private:
    void Visit(WindowId id, std::string path) {
        CompGUIWindowManager::Instance()->Change_Window(id, path, true, false);
    }

    void OpenTrinkets() { Show(trinkets); }

    Ref<GameObject> trinkets;
    // Found in OnAwake and not linked by a template, hence absent from FIELDS.
    Ref<GameObject> _manager, _hud;

    FIELDS(WindowRoom, trinkets);
    ACTIONS(WindowRoom, Visit, OpenTrinkets);
};
COMPONENT(WindowRoom);

/// Its tabs stand in the HUD.
class SampleBagWindow : public CompGUIWindow {
public:
    void Enter(bool /*isBack*/) override {
        // Names and amounts are two parallel lists: the second name, Asset_Gem, goes with 2400.
        // Both must have the same length.
        purse->SetAndRefresh({"Asset_Gold", "Asset_Gem", "Asset_PvpCoin", "Asset_CherryCoin", "Asset_LunarLuckCoin"},
                             {1'250'000, 2400, 80, 12, 365});
        stones->SetAndRefresh({"Asset_AwakenStone", "Asset_FireEssence", "Asset_WaterEssence"}, {3, 40, 25});
    }

private:
    /// As if the button were held.
    void OnClickHelp(Ref<GameObject> button) { CompToolTipManager::Instance()->OpenTooltip({}, 10001, button, false); }

    Ref<CompGUIAssetItemGroup> purse, stones;

    FIELDS(SampleBagWindow, purse, stones);
    ACTIONS(SampleBagWindow, OnClickHelp);
};
COMPONENT(SampleBagWindow);

/// It has tabs of its own.
class SampleLairWindow : public CompGUIWindow {
public:
    // Starts at the first tab on every entry, also when the player comes back.
    void Enter(bool /*isBack*/) override { tabGroup->Select_Tab(0); }

private:
    void OnSelectTab(int32_t index) {
        // Marks the tabs after the chosen one: with four tabs, choosing 1 marks 2 and 3, and
        // choosing the last clears all.
        for (int32_t i = 0; i < tabGroup->TabButtonCount(); ++i) tabGroup->Get_TabButton(i)->RefreshNoti(i > index);
    }

    Ref<CompGUITabGroup> tabGroup;

    FIELDS(SampleLairWindow, tabGroup);
    ACTIONS(SampleLairWindow, OnSelectTab);
};
COMPONENT(SampleLairWindow);

}  // namespace
