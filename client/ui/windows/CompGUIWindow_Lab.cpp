#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/CompGUIWindowManager.h"

/// Two windows, whose tabs lead from one to the other. They tell what is brewed there.
struct CompGUIWindow_Lab : CompGUIWindow {
    void Enter(bool) override {}
    void OnHudTabSelected(int32_t index) override {
        CompGUIWindowManager::Instance()->Change_Window(index == 0 ? WindowId::Lab0 : WindowId::Lab1, false);
    }
    FIELDS(CompGUIWindow_Lab);
};
COMPONENT(CompGUIWindow_Lab);
