#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/data/player/actions/ActionItem.h"

/// Runs the actions of the player's screens on his data.
class JAction : public JCoreSingleton<JAction> {
public:
    /// True for Success. After Fail the action tells why; after Error the client starts anew.
    static bool Run(ActionItem& action);
    static bool Run(ActionItem&& action) { return Run(action); }
    static bool Run(ActionItem& action, DateTime utc);

    /// Copies of those that have succeeded in this frame, in their order.
    const ActionList& ActionItemList() const { return _actionItemList; }

    void OnStart() override;

private:
    Routine CR_ClearEachFrame();

    ActionList _actionItemList;
    FIELDS(JAction);
};
