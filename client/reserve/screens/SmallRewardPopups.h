#pragma once

#include <memory>

#include "engine/Component.h"

class Asset;
class CompGUIAssetItem;
class CompGUIStateGroup;

/// Rewards for who comes back, once or twice, as long as he has a ticket for that.
class CompGUIPopComebackReward : public Component {
public:
    void OnEnable() override;

private:
    void OnDoubleComebackButtonClicked(bool isDouble);
    void OnComebackTicketCountChanged();

    std::string comebackTicketId;                         // an asset
    Ref<GameObject> comebackButtonPanel;                  // while he has a ticket
    Ref<GameObject> coolTimePanel;                        // until he has one again
    Ref<CompGUIStateGroup> doubleRewardButtonStateGroup;  // On: another one can be had
    std::shared_ptr<const Asset> _comebackTicket;

    FIELDS(CompGUIPopComebackReward, comebackTicketId, comebackButtonPanel, coolTimePanel,
           doubleRewardButtonStateGroup);
    ACTIONS(CompGUIPopComebackReward, OnDoubleComebackButtonClicked);
};

/// Goes when it has faded out.
class CompGUIPopRewardHalidom : public Component {
public:
    /// The last one is shown.
    void Set(const std::vector<std::shared_ptr<const Asset>>& rewards) const;

    void OnFrame() override;

private:
    Ref<CompGUIAssetItem> tempAssetItem;

    FIELDS(CompGUIPopRewardHalidom, tempAssetItem);
};
