// Small panels about rewards, which only templates name

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/CompGUIWindow_Shop.h"
#include "engine/canvas/Canvas.h"

namespace {

/// Rewards for who comes back, once or twice.
class CompGUIPopComebackReward : public Component {
    void OnDoubleComebackButtonClicked(bool isDouble) { Apply(doubleRewardButtonStateGroup, isDouble ? "Off" : "On"); }

    Ref<CompGUIStateGroup> doubleRewardButtonStateGroup;  // On: another one can be had
    FIELDS(CompGUIPopComebackReward, doubleRewardButtonStateGroup);
    ACTIONS(CompGUIPopComebackReward, OnDoubleComebackButtonClicked);
};
COMPONENT(CompGUIPopComebackReward);

/// Goes when it has faded out.
class CompGUIPopRewardHalidom : public Component {
public:
    void OnFrame() override {
        const auto group = GetComponent<CanvasGroup>();
        if (group && group->alpha <= 0) Object().SetActive(false);
    }

    FIELDS(CompGUIPopRewardHalidom);
};
COMPONENT(CompGUIPopRewardHalidom);

class CompGUIPopSpecialStageReward : public Component {
    void OnClickClose() { Object().SetActive(false); }

    FIELDS(CompGUIPopSpecialStageReward);
    ACTIONS(CompGUIPopSpecialStageReward, OnClickClose);
};
COMPONENT(CompGUIPopSpecialStageReward);

/// Its screen hides it.
class CompGUIPopStartCharReward : public Component {
    void OnClickClose() { onClose.Raise(); }

    Event<> onClose;
    FIELDS(CompGUIPopStartCharReward, onClose);
    ACTIONS(CompGUIPopStartCharReward, OnClickClose);
};
COMPONENT(CompGUIPopStartCharReward);

/// Leads to the shop. It grants no boosts.
class CompGUIWindow_AdBuff : public CompGUIWindow {
public:
    void Enter(bool) override {}

private:
    void OnClickBuy() {
        if (!CompGUIWindowManager::Check_ContentUnlock(ContentId::Shop)) return;
        ShowWindow<CompGUIWindow_Shop>([](auto& shop) { shop.tabType = CompGUIWindow_Shop::TabType::Key; });
    }

    FIELDS(CompGUIWindow_AdBuff);
    ACTIONS(CompGUIWindow_AdBuff, OnClickBuy);
};
COMPONENT(CompGUIWindow_AdBuff);

}  // namespace
