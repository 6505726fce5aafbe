// Parts of passes that their templates fill.

#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/reserve/motion/UIAnimations.h"
#include "client/reserve/screens/CompGUIPassTier.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"

COMPONENT(CompGUIPassTier);

namespace {

/// Tells when the server's day begins, by the device's clock.
struct CompGUIPopOnlinePassDesc : Component {
    void OnAwake() override {
        // The empty argument is time zero, the start of the server's day; the result is the same
        // moment as a time of day on the device.
        const TimeSpan begin = JTimer::Get_DeviceTimeOfDay({});
        // Two digits each: 9 hours and 5 minutes read 09:05. The text is set once, on waking, not
        // at each opening.
        descText->text =
            Text(StringId::Str_UI_OnlinePass_TipText, Format("{0:00}:{1:00}", {begin.Hours(), begin.Minutes()}));
        closeButton->onClick.Add(this, [this] { Object().SetActive(false); });
    }

    Ref<Label> descText;
    Ref<Button> closeButton;
    FIELDS(CompGUIPopOnlinePassDesc, descText, closeButton);
};
COMPONENT(CompGUIPopOnlinePassDesc);

// Has no method of its own, so its labels, slider and state group keep what the template gives
// them unless other code sets them.
struct CompGUISpecialPassDailyCheckItem : Component {
    Ref<CompGUIStateGroup> completeStateGroup;
    Ref<Label> nameText, coinText, curCountText, targetCountText;
    Ref<Slider> progressSlider;
    FIELDS(CompGUISpecialPassDailyCheckItem, completeStateGroup, nameText, coinText, curCountText, targetCountText,
           progressSlider);
};
COMPONENT(CompGUISpecialPassDailyCheckItem);

}  // namespace
