#include "client/ui/framework/CompGUIWindow.h"

/// Tells what waits at the end of that pass.
struct CompGUIWindow_LegendarySpecialPass : CompGUIWindow {
    void Enter(bool) override {}
    FIELDS(CompGUIWindow_LegendarySpecialPass);
};
COMPONENT(CompGUIWindow_LegendarySpecialPass);
