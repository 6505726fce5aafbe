#include "client/ui/framework/CompGUIWindow.h"

namespace {

/// The current window while none is open. It shows nothing, and does nothing.
class CompGUIWindow_Empty : public CompGUIWindow {
public:
    void Enter(bool /*isBack*/) override {}

    FIELDS(CompGUIWindow_Empty);
};
COMPONENT(CompGUIWindow_Empty);

}  // namespace
