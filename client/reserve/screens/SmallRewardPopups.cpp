/*
 * Drives several reward popups. The comeback popup looks up its ticket on enabling, follows its
 * count and switches between two panels. The halidom popup writes its rewards into a single item
 * and watches its own fade. The others close, raise an event or lead to the shop.
 */
#include "client/reserve/screens/SmallRewardPopups.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/shop/CompGUIWindow_Shop.h"
#include "engine/canvas/Canvas.h"

COMPONENT(CompGUIPopComebackReward);
COMPONENT(CompGUIPopRewardHalidom);

void CompGUIPopComebackReward::OnEnable() {
    _comebackTicket = MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(comebackTicketId);
    // The cast gives null for a missing asset as well as for one that is not countable, so neither
    // is listened to.
    if (const auto* ticket = dynamic_cast<const AssetCountable*>(_comebackTicket.get()))
        Listen(ticket->OnApplied_CountChanged_Safe, &CompGUIPopComebackReward::OnComebackTicketCountChanged);
    // Called once by hand, so that the panels are right before the first change arrives.
    OnComebackTicketCountChanged();
}

void CompGUIPopComebackReward::OnComebackTicketCountChanged() {
    const auto* ticket = dynamic_cast<const AssetCountable*>(_comebackTicket.get());
    // One panel excludes the other: a count of 1 shows the button, while 0 or no countable ticket
    // shows the cooldown.
    const bool hasTicket = ticket && ticket->Count() >= 1;
    Show(comebackButtonPanel, hasTicket);
    Show(coolTimePanel, !hasTicket);
}

void CompGUIPopComebackReward::OnDoubleComebackButtonClicked(bool isDouble) {
    Apply(doubleRewardButtonStateGroup, isDouble ? "Off" : "On");
}

void CompGUIPopRewardHalidom::Set(const std::vector<std::shared_ptr<const Asset>>& rewards) const {
    // An empty list leaves the item as it was.
    for (const auto& reward : rewards) tempAssetItem->SetAndRefresh(reward);
}

void CompGUIPopRewardHalidom::OnFrame() {
    // Without a CanvasGroup there is no fade to read, and the popup stays.
    const auto group = GetComponent<CanvasGroup>();
    if (group && group->alpha <= 0) Object().SetActive(false);
}

namespace {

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
        // The tab is chosen in the callback, which receives the shop window itself.
        ShowWindow<CompGUIWindow_Shop>([](auto& shop) { shop.tabType = CompGUIWindow_Shop::TabType::Key; });
    }

    FIELDS(CompGUIWindow_AdBuff);
    ACTIONS(CompGUIWindow_AdBuff, OnClickBuy);
};
COMPONENT(CompGUIWindow_AdBuff);

}  // namespace
