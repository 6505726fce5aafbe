#pragma once

#include "client/net/commands/EventCommands.h"
#include "client/ui/framework/CompGUIWindow.h"

class CompGUITabGroup;
class Label;
class RelayShopGroup;

/// The trails of offers of an event, each on its tab.
class CompGUIWindow_RelayShop : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::RelayShop;

    /// Before it is entered.
    void SetData(int64_t eventId, std::vector<RelayEventInfo> eventInfos);

    void Enter(bool isBack) override;
    void BeginDay() override { StartRoutine(CR_BeginDay()); }
    void OnFrame() override;

private:
    Routine CR_BeginDay();
    void Refresh();
    void OnSelectTab(int32_t index);
    void OnChangeEventInfo(RelayEventInfo info);
    void RefreshRemindTime();

    Ref<CompGUITabGroup> tabGroup;
    std::vector<Ref<RelayShopGroup>> shopTypeList;  // the first is for trails of type 1
    Ref<Label> eventRemindText;
    int64_t _eventId = 0;
    std::vector<RelayEventInfo> _eventInfos;
    float _checkTime = 0;  // seconds until the time is written again

    FIELDS(CompGUIWindow_RelayShop, tabGroup, shopTypeList, eventRemindText);
    ACTIONS(CompGUIWindow_RelayShop, OnSelectTab);
};
